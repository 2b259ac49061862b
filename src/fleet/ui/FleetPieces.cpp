#include "fleet/ui/FleetPieces.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/utility/GameCurrencyUtility.h"
#include "app/utility/LinqExtension.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "fleet/ui/FleetStates.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "orders/board/OrderManager.h"
#include "platform/core/Text.h"
#include "platform/host/Clock.h"
#include "ui/pieces/Shortage.h"

#include <algorithm>

namespace AppLogic {

void ShowSpecialtyIcon(Picture& picture, const AircraftSpecialtyData* specialty)
{
    picture.Object().SetActive(specialty != nullptr);
    if (specialty)
        picture.SetSprite(AircraftManager::GetSpecialtyIcon(specialty->Id));
}

std::string SpecialtyName(const AircraftSpecialtyData* specialty)
{
    return specialty ? UiUtility::GetText(specialty->NameIdt) : std::string();
}

std::string TerminalShortName(int terminalId)
{
    return UiUtility::GetText(App::Instance().FlightScheduleManager().GetTerminalShortNameIdt(terminalId));
}

void JumpToSourceOfShortage(std::span<const GameCurrencyNum> costs)
{
    using enum GameCurrencyType;
    const auto isDrawn = [](GameCurrencyType type) {
        return type == Widget || type == AdvancedWidget || IsAircraftFragment(type);
    };
    std::vector<GameCurrencyNum> missing;
    GameCurrencyUtility::Check(costs, &missing);
    if (std::ranges::any_of(missing, isDrawn, &GameCurrencyNum::Type))
        AircraftInfoPageState::Get().JumpToGachaSystem();
    else if (std::ranges::count(missing, Gold, &GameCurrencyNum::Type) > 0 && App::Instance().OrderManager().IsUnlock())
        AircraftInfoPageState::Get().JumpToOrderPage();
}

bool TapStreak::GoesOn()
{
    constexpr double SecondsBetween = 0.5;
    const double now = FrameTime().UnscaledTotal;
    return now - std::exchange(_lastTap, now) < SecondsBetween;
}

CellSize CellSizeOf(const Template& cell)
{
    const Vec2 size = cell.Inspect()->Get<UiRect>()->AuthoredSize();
    return {.Width = size.x, .Height = size.y};
}

void AircraftRankStars::SetRank(int rank)
{
    for (int index = 0; const Link<SceneObject>& star : Stars)
        star->SetActive(index++ < rank);
}

void AircraftCostGroup::Show(const GameCurrencyNum& cost)
{
    const GameCurrencyNum balance{cost.Type, App::Instance().AccountManager().GetCurrency(cost.Type)};
    Icon->SetSprite(cost.GetCurrencySprite());
    Value->SetText(Fill("{0}<color=#FFFFFFFF>/{1}</color>", balance.FormatValue(), cost.FormatValue()));
    MarkShortage(*Value, !GameCurrencyUtility::Check(cost));
}

void AircraftCostPanel::Show(std::span<const GameCurrencyNum> costs)
{
    for (size_t index = 0; index < CostGroups.size(); ++index) {
        CostGroups[index]->Object().SetActive(index < costs.size());
        if (index < costs.size())
            CostGroups[index]->Show(costs[index]);
    }
}

std::vector<std::vector<AircraftModel*>> AircraftListCellRow::CutIntoRows(std::span<AircraftModel* const> aircraft)
{
    std::vector<std::vector<AircraftModel*>> rows;
    for (const auto row : Chunk(aircraft, ColumnInRow))
        rows.emplace_back(row.begin(), row.end());
    return rows;
}

void AircraftListCellRow::Created()
{
    for (size_t index = 0; index < Cells.size(); ++index) {
        OnClickWithSound(*Cells[index]->Btn, [this, index] {
            const auto onClick = _onClick; // it may fill this row anew
            onClick(*_aircraft.at(index));
        });
    }
}

void AircraftListCellRow::SetData(const std::vector<AircraftModel*>& aircraft,
    const std::function<void(AircraftCard&, const AircraftModel&)>& show, std::function<void(AircraftModel&)> onClick)
{
    _aircraft = aircraft;
    _onClick = std::move(onClick);
    for (size_t index = 0; index < Cells.size(); ++index) {
        Cells[index]->Object().SetActive(index < aircraft.size());
        if (index < aircraft.size())
            show(*Cells[index], *aircraft[index]);
    }
}

void AircraftListGroupTitleCell::Created()
{
    OnClickWithSound(*BtnTitle, [this] {
        const auto onClick = _onClick; // it may fill this cell anew
        onClick();
    });
}

void AircraftListGroupTitleCell::SetData(std::string_view titleIdt, const Colour& ground)
{
    TextTitle->SetText(UiUtility::GetText(titleIdt));
    Ground->SetColour(ground);
    BtnTitle->SetInteractable(false);
    Chevron->SetActive(false);
}

void AircraftListGroupTitleCell::SetRetractable(bool isRetracted, std::function<void()> onClick)
{
    _onClick = std::move(onClick);
    BtnTitle->SetInteractable(true);
    Chevron->SetActive(true);
    Chevron->SetLocalEuler({0, 0, isRetracted ? 0 : -90});
}

} // namespace AppLogic
