/*
 * Plans flights and buys aircraft improvements by pressing the game's own pages. NextFlight and
 * NextImprovement choose one step from the current models, and Plan and Buy carry it out with
 * taps. The two public coroutines alternate between choosing and tapping, since each step changes
 * what is best next. The same choosers answer whether there is anything to do, so a question and
 * its chore can't disagree.
 */
#include "app/autoplay/FleetHands.h"

#include "app/App.h"
#include "app/autoplay/Hands.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "fleet/ui/AircraftInfoPage.h"
#include "fleet/ui/FlightSchedulePage.h"
#include "sim/zones/DevZoneModel.h"
#include "ui/pages/UIManager.h"

#include <algorithm>

namespace AppLogic {
namespace {

// A terminal after the first asks for no more aircraft once it has this many.
constexpr int FlightsAtALaterTerminal = 3;

// One step of planning. The aircraft belongs to the fleet and is only pointed at.
struct Flight {
    const AircraftModel* Aircraft;
    int Column; // of its terminal, on the schedule page
    int Shift;
};

// One purchase: a level for the given equipment, or a rank if none is given.
struct Improvement {
    const AircraftModel* Aircraft;
    std::optional<AircraftEquipmentType> Equipment; // none: a rank
};

FlightScheduleManager& Schedule()
{
    return App::Instance().FlightScheduleManager();
}

const std::vector<AircraftModel*>& AllAircraft()
{
    return App::Instance().AircraftManager().GetAllAircraftModel();
}

std::optional<int> NextEmptyShift(const std::vector<int>& table)
{
    for (int hoursOn = 0; hoursOn < FlightScheduleManager::ScheduleShiftCount; ++hoursOn) {
        // Starts at the next shift and wraps round, so the soonest empty one wins. With 24 shifts
        // and 22 next, the order is 22, 23, 0, 1 and so on.
        const int shift = (Schedule().NextShiftIndex() + hoursOn) % FlightScheduleManager::ScheduleShiftCount;
        if (table[static_cast<size_t>(shift)] == FlightScheduleManager::NoAircraft)
            return shift;
    }
    return std::nullopt;
}

// Fills the terminals in page order. The first takes idle aircraft without a limit, and later ones
// draw theirs from the first, so an aircraft only ever moves away from the first terminal.
std::optional<Flight> NextFlight()
{
    const auto& terminals = Schedule().CurrentSimLevelScheduleModel().TerminalDataInSimLevel;
    for (int column = 0; column < std::ssize(terminals); ++column) {
        const auto& terminal = terminals[column];
        const std::optional<int> shift = NextEmptyShift(terminal.ScheduleTable);
        const bool wantsMore =
            column == 0 || Schedule().GetCurrentAssignedAircraftCount(terminal.TerminalId) < FlightsAtALaterTerminal;
        // A closed, full or sufficiently served terminal is skipped, and the search goes on with
        // the next.
        if (!terminal.DevZoneModel->IsOperational() || !shift || !wantsMore)
            continue;

        // An empty optional equals only that of an unassigned aircraft, so one comparison below
        // serves both cases.
        const auto comesFrom = column == 0 ? std::nullopt : std::optional(terminals.front().TerminalId);
        for (const AircraftModel* aircraft : AllAircraft()) {
            if (aircraft->IsUnlocked && aircraft->AssignedTerminalId == comesFrom
                && Schedule().ValidateAssignAircraft(terminal.TerminalId, aircraft->Id))
                return Flight{aircraft, column, *shift};
        }
    }
    return std::nullopt;
}

/// The first tap selects a slot; one more would empty it.
Task<bool> SelectSlot(const FlightSchedulePage& page, int column, int shift)
{
    if (page.CurrentSelectedColumnIndex() == column && page.CurrentSelectedRowIndex() == shift)
        co_return true;
    // Rows are shifts and columns are terminals, so the shift is the first index.
    co_return co_await Hands::Press(page.ShiftRows[shift]->Slots[column]->btnClick);
}

/// The hour goes to the first of the idle aircraft. One that moves is the only one.
Task<bool> Plan(const FlightSchedulePage& page, Flight flight)
{
    if (flight.Aircraft->AssignedTerminalId) {
        // Copied before the taps, because emptying the slot changes the aircraft's assignment.
        // Column 0 is right here, as NextFlight moves aircraft only out of the first terminal.
        const int shift = flight.Aircraft->AssignedScheduleIndex;
        // Selects the slot, then presses it once more to empty it, which makes the aircraft idle
        // and available for the new hour.
        if (!co_await SelectSlot(page, 0, shift) || !co_await Hands::Press(page.ShiftRows[shift]->Slots[0]->btnClick))
            co_return false;
    }
    co_return co_await SelectSlot(page, flight.Column, flight.Shift)
        && co_await Hands::Press("EditCellScroller/IdleAircraft");
}

// A possible rank is returned as soon as it is met, even if a cheaper level was seen before it.
// Otherwise the cheapest level in the whole fleet wins.
std::optional<Improvement> NextImprovement()
{
    const AircraftEquipmentModel* cheapest = nullptr;
    for (const AircraftModel* aircraft : AllAircraft()) {
        if (!aircraft->IsUnlocked)
            continue;
        const std::array equipments{
            &aircraft->TicketPriceEquipment, &aircraft->PassengerCapacityEquipment, &aircraft->CargoCapacityEquipment};
        if (std::ranges::all_of(equipments, &AircraftEquipmentModel::IsMaxLevel)
            && AircraftManager::CanRankUpAircraft(*aircraft))
            return Improvement{aircraft, std::nullopt};

        for (const AircraftEquipmentModel* equipment : equipments) {
            if (IsEquipmentUsable(equipment->EquipmentType) && AircraftManager::CanLevelUpAircraftEquipment(*equipment)
                && (!cheapest || equipment->NextLevelCosts->front().Num < cheapest->NextLevelCosts->front().Num))
                cheapest = equipment;
        }
    }
    return cheapest ? std::optional(Improvement{&cheapest->BelongedAircraft, cheapest->EquipmentType}) : std::nullopt;
}

/// Leafs to the end of the list, and from there back to its start.
Task<bool> LeafTo(const AircraftInfoPage& page, const AircraftModel* aircraft)
{
    for (const Ref<Button> arrow : {Ref<Button>(page.btnNextAircraft), Ref<Button>(page.btnPreviousAircraft)}) {
        // The fleet's size limits the presses, so a list that never ends can't trap the loop. If
        // the aircraft is found going forward, the second arrow is not pressed at all.
        for (size_t leaves = 0; leaves < AllAircraft().size() && page.ShownAircraft() != aircraft; ++leaves) {
            if (!arrow->Object().IsActive() || !co_await Hands::Press(arrow))
                break;
        }
    }
    co_return page.ShownAircraft() == aircraft;
}

// Does nothing unless the page shows the right aircraft, since the buttons act on the one shown.
Task<bool> Buy(const AircraftInfoPage& page, Improvement improvement)
{
    if (!co_await LeafTo(page, improvement.Aircraft))
        co_return false;
    if (!improvement.Equipment) {
        // Closes the rank page at the end, so the next purchase starts from the info page again.
        co_return co_await Hands::Press(page.rankUpBtn) && co_await Hands::Press("AircraftStarUpPage/rankUpBtn")
            && co_await Hands::Press("AircraftStarUpPage/BtnClose");
    }
    co_return co_await Hands::Press(page.ButtonOf(*improvement.Equipment).btn)
        && co_await Hands::Press(page.aircraftFacilityUpgradeBtn->facilityUpgradeBtn);
}

} // namespace

bool FleetHands::HasFlightToPlan()
{
    return NextFlight().has_value();
}

Task<> FleetHands::PlanFlights()
{
    if (!co_await Hands::Press("MainPage/BtnScheduleSystem") || !co_await Hands::Press("FlightSchedulePage/BtnEdit"))
        co_return;

    // Fetched after the presses above, which open the page.
    const auto& page = *UIManager::Instance().GetPage<FlightSchedulePage>(UIPageId::FlightSchedulePage);
    // One turn per aircraft at most, which ends the loop even if a plan doesn't take effect.
    for (size_t planned = 0; planned < AllAircraft().size(); ++planned) {
        const std::optional<Flight> flight = NextFlight();
        if (!flight || !co_await Plan(page, *flight))
            break;
    }
    // Reached after a failed step too, so the flights planned before it are still saved.
    co_await Hands::Press(page.EditWindow->BtnSave);
}

bool FleetHands::HasImprovementToBuy()
{
    return NextImprovement().has_value();
}

Task<> FleetHands::BuyImprovements()
{
    // Bounds one visit. Whatever is left keeps HasImprovementToBuy true for a later one.
    constexpr int MostInOneGo = 40;
    if (!co_await Hands::Press("MainPage/BtnAircraftSystem") || !co_await Hands::Press("GridAircraft/Card"))
        co_return;

    const auto* page = UIManager::Instance().GetPage<AircraftInfoPage>(UIPageId::AircraftInfoPage);
    for (int bought = 0; page && bought < MostInOneGo; ++bought) {
        // Chosen anew each time, as the last purchase changed both the funds and the next costs.
        const std::optional<Improvement> improvement = NextImprovement();
        if (!improvement || !co_await Buy(*page, *improvement))
            break;
    }
}

} // namespace AppLogic
