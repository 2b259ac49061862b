#include "fleet/flights/FlightScheduleManager.h"

#include "config/rows/Orders.h"
#include "crowd/CrowdManager.h"
#include "fleet/AircraftEvents.h"
#include "fleet/AircraftModel.h"
#include "fleet/flights/ArrivalsAreaCinematicController.h"
#include "fleet/flights/TerminalNumberDisplay.h"
#include "framework/console/GameConsole.h"
#include "platform/core/Numbers.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "sim/SimEvents.h"
#include "sim/SimManager.h"
#include "sim/zones/AirportTerminalZone.h"
#include "sim/zones/DevZoneModel.h"
#include "ui/pages/UIManager.h"

#include <imgui.h>

#include <algorithm>

namespace AppLogic {

void FlightScheduleManager::Init()
{
    GameConsole::AddDebug("飞机调度", [this] { DrawDebugPanel(); });
}

void FlightScheduleManager::EnterSimLevel()
{
    BuildScheduleModel();
    for (ArrivalsAreaCinematicController* area : Host::Current().Scenes().All<ArrivalsAreaCinematicController>())
        _arrivalsAreas[area->ID] = area;
    InitTerminalNumberDisplays();
    StartSchedule();

    _onZoneUpgrade = MessageSystem::Subscribe<DevZoneUpgradeEvent>([this] { InitTerminalNumberDisplays(); });
    _onAircraftUnlock = MessageSystem::Subscribe<AircraftUnlockEvent>([this] { UpdateCanAssignHint(); });
}

void FlightScheduleManager::LeaveSimLevel()
{
    _onZoneUpgrade.Reset();
    _onAircraftUnlock.Reset();
    _lastShiftRunner.reset();
    _currentShiftRunner.reset();
    _nextShiftRunner.reset();
    _arrivalsFlows.clear();
    _arrivalsAreas.clear();
    for (int shift = 0; shift < ScheduleShiftCount; ++shift)
        OnAircraftActionLifeCycleEnd(shift);
    for (const auto& [terminalId, display] : std::exchange(_numberDisplays, {}))
        if (display)
            UIManager::Instance().CloseWorldUI(*display);
    _currentSimLevelScheduleModel = {};
}

void FlightScheduleManager::Tick()
{
    if (!_currentShiftRunner)
        return;
    UpdateRunners();
    for (AircraftArrivalsAIFlow& flow : _arrivalsFlows)
        flow.Tick();
    std::erase_if(_arrivalsFlows, [](const AircraftArrivalsAIFlow& flow) { return flow.IsFinished(); });
}

void FlightScheduleManager::StartSchedule()
{
    const double now = SimManager::Instance().SimTime();
    const int64_t hour = Floor(now / ShiftDuration); // stops at 32 bits, whatever a save says
    _currentShiftRunner = std::make_unique<FlightShiftRunner>(hour, now, *this);
    _nextShiftRunner = std::make_unique<FlightShiftRunner>(hour + 1, now, *this);
    if (_currentShiftRunner->IsShiftFinished())
        UpdateRunnerOrder(now);
}

void FlightScheduleManager::UpdateRunners()
{
    const double now = SimManager::Instance().SimTime();
    if (_lastShiftRunner) {
        _lastShiftRunner->UpdatePhase(now);
        if (_lastShiftRunner->CurrPhase() == FlightShiftPhase::Closed)
            _lastShiftRunner.reset();
    }
    _currentShiftRunner->UpdatePhase(now);
    if (_currentShiftRunner->IsShiftFinished()) {
        UpdateRunnerOrder(now);
        _currentShiftRunner->UpdatePhase(now);
    }
    _nextShiftRunner->UpdatePhase(now);
}

void FlightScheduleManager::UpdateRunnerOrder(double now)
{
    if (_lastShiftRunner)
        _lastShiftRunner->SwitchPhase(FlightShiftPhase::Closed);
    _lastShiftRunner = std::move(_currentShiftRunner);
    _currentShiftRunner = std::move(_nextShiftRunner);
    _nextShiftRunner = std::make_unique<FlightShiftRunner>(_currentShiftRunner->Hour() + 1, now, *this);
}

bool FlightScheduleManager::IsAircraftExist(int aircraftId) const
{
    return std::ranges::any_of(_terminalActions, [&](const ActionList& actions) {
        return std::ranges::count(actions, aircraftId, &AircraftAction::AircraftId) > 0;
    });
}

bool FlightScheduleManager::IsAnyAircraftExist() const
{
    return !std::ranges::all_of(_terminalActions, &ActionList::empty);
}

const AircraftAction* FlightScheduleManager::CurrentActionAt(int terminalId) const
{
    if (!_currentShiftRunner)
        return nullptr;
    const ActionList& actions = ActionsOf(CurrentShiftIndex());
    const auto found = std::ranges::find(actions, terminalId, &AircraftAction::TerminalId);
    return found == actions.end() ? nullptr : found->get();
}

std::vector<TerminalBroadcast> FlightScheduleManager::BroadcastsOfCurrentShift() const
{
    std::vector<TerminalBroadcast> broadcasts;
    for (const TerminalData& terminal : _currentSimLevelScheduleModel.TerminalDataInSimLevel) {
        if (!terminal.DevZoneModel->IsBuilt())
            continue;
        TerminalBroadcast& broadcast = broadcasts.emplace_back();
        if (terminal.ScheduleAttribute)
            broadcast.TerminalNumber = terminal.ScheduleAttribute->TerminalNumber;
        if (const AircraftAction* action = CurrentActionAt(terminal.TerminalId)) {
            broadcast.AircraftNameIdt = action->CurrentAircraftModel.NameIdt();
            broadcast.IsQueueingToLeave = _currentShiftRunner->CurrPhase() == FlightShiftPhase::FlightQueueToLeave;
        }
    }
    return broadcasts;
}

std::optional<TerminalFlight> FlightScheduleManager::GetTerminalCurrentFlight(int terminalId) const
{
    const AircraftAction* action = CurrentActionAt(terminalId);
    if (!action)
        return std::nullopt;
    const AircraftModel& aircraft = action->CurrentAircraftModel;
    return TerminalFlight{
        action->ShiftIndex, aircraft.NameIdt(), aircraft.AttributeCurrent.TicketPrice, action->AircraftMaxCapacity()};
}

int FlightScheduleManager::GetBoardingPassengerNumber(int terminalId) const
{
    const AircraftAction* action = CurrentActionAt(terminalId);
    return action ? action->BoardingPassengerNumber.value_or(0) : 0;
}

std::optional<int> FlightScheduleManager::GetTerminalCurrentActionCapacity(int terminalId) const
{
    const AircraftAction* action = CurrentActionAt(terminalId);
    return action ? std::optional(action->AircraftMaxCapacity()) : std::nullopt;
}

void FlightScheduleManager::InitTerminalNumberDisplays()
{
    for (const TerminalData& terminal : _currentSimLevelScheduleModel.TerminalDataInSimLevel) {
        if (!terminal.DevZoneModel->IsBuilt() || _numberDisplays.contains(terminal.TerminalId))
            continue;
        const auto& zone =
            dynamic_cast<AirportTerminalZone&>(SimManager::Instance().DevZoneControllers().Get(terminal.TerminalId));
        WorldUIElement& bubble =
            UIManager::Instance().OpenWorldUI(WorldUIId::TerminalNumberDisplay, zone.GetTerminalNumberDisplayPos());
        const Ref<TerminalNumberDisplay> display = bubble.As<TerminalNumberDisplay>();
        display->Init(*terminal.DevZoneModel);
        display->HideTerminalNumberDisplay(/*needShowAgain=*/false);
        _numberDisplays[terminal.TerminalId] = display;
    }
}

void FlightScheduleManager::DrawDebugPanel() const
{
    const auto draw = [](const FlightShiftRunner* runner, const char* whenAbsent) {
        if (!runner) {
            ImGui::TextUnformatted(whenAbsent);
            return;
        }
        ImGui::Text("第%d场 %s", runner->ShiftIndex() + 1, ToString(runner->CurrPhase()).c_str());
        ImGui::ProgressBar(runner->Progress(SimManager::Instance().SimTime()));
    };
    draw(_lastShiftRunner.get(), "没有上一场次数据");
    draw(_currentShiftRunner.get(), "没有当前场次数据");
    draw(_nextShiftRunner.get(), "没有下一场次数据");
    if (ImGui::Button("【调试】 在等候大厅强制刷人"))
        CrowdManager::Instance().SpawnActorToDevZone(DevZoneType::Waiting, 25);
}

} // namespace AppLogic
