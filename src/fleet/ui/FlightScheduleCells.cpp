#include "fleet/ui/FlightScheduleCells.h"

#include "app/App.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Text.h"
#include "sim/zones/DevZoneModel.h"

#include <algorithm>
#include <climits>
#include <cmath>

namespace AppLogic {
namespace {

bool Suits(const AircraftModel& aircraft, int specialtyId)
{
    return aircraft.HasSpecialty() && aircraft.CurrentSpecialtyData->Id == specialtyId;
}

bool CanBuild(DevZoneModel& zone)
{
    return zone.CheckUpgradeConsume() && zone.CheckUpgradeCost() && zone.CheckAndUpdateNextLvUnlockCondition();
}

} // namespace

void FlightScheduleTerminalTab::SetData(const FlightSchedulePageTerminalModel* terminal, bool isEditMode)
{
    Object().SetActive(terminal != nullptr);
    if (!terminal)
        return;
    const FlightScheduleManager& schedule = App::Instance().FlightScheduleManager();
    const bool isBuilt = terminal->DevZoneModel->IsBuilt();
    const std::string name = TerminalShortName(terminal->TerminalId);

    textTerminalName->SetText(name);
    textToBuildPage->SetText(UiUtility::GetText("AirplaneSchedule_UnlockTips", name));
    ShowSpecialtyIcon(*imgSpecialty, schedule.GetTerminalSpecialtyData(terminal->TerminalId));
    textScheduledNumber->SetText(Fill("<size=40><color=#00F7B3>{0}</color></size>/{1}",
        isBuilt ? schedule.GetCurrentAssignedAircraftCount(terminal->TerminalId) : 0,
        FlightScheduleManager::ScheduleShiftCount));

    greyMask->Factor = isBuilt ? 0 : 1;
    objLock->SetActive(!isBuilt);
    objPlaneIcon->SetActive(isBuilt);
    objEditModeLayer->SetActive(isEditMode);
    btnUnassign->Object().SetActive(isBuilt);
    btnShowToBuildBtn->SetInteractable(!isBuilt);
    objCanBuildRedPoint->SetActive(!isBuilt && CanBuild(*terminal->DevZoneModel));
}

void FlightScheduleSlot::UpdateData(const FlightScheduleSlotModel* slot, bool isEditMode, int selectedSpecialtyId)
{
    Object().SetActive(slot != nullptr);
    if (!slot)
        return;
    const bool isLocked = slot->IsLocked;
    const AircraftModel* aircraft = isLocked ? nullptr : slot->AircraftModel;
    rectBgLock->SetActive(isLocked);
    rectBgEmpty->SetActive(!isLocked && !aircraft);
    imgBgQuality->Object().SetActive(aircraft != nullptr);
    imgSelect->SetActive(!isLocked && slot->Selected);
    btnClick->SetInteractable(!isLocked);
    btnUnassign->Object().SetActive(aircraft && isEditMode);
    btnCheck->Object().SetActive(aircraft && isEditMode);
    if (!aircraft)
        return;

    imgBgQuality->SetSprite(AircraftManager::GetFlightSchedulePageSmallBg(aircraft->QualityType()));
    imgRim->SetColour(AircraftManager::GetQualityColor(aircraft->QualityType()));
    imgAircraft->SetSprite(AircraftManager::GetAircraftDefaultImage(aircraft->Id));
    ShowSpecialtyIcon(*imgSpecialtyIcon, isEditMode ? aircraft->CurrentSpecialtyData : nullptr);
    specialtyGrey->Factor = Suits(*aircraft, selectedSpecialtyId) ? 0 : 1;
}

void FlightScheduleEditWindowCell::Created()
{
    btnClick->OnClick([this] { _chosen->Call(*_aircraft); });
}

void FlightScheduleEditWindowCell::SetData(
    const AircraftModel& aircraft, int selectedSpecialtyId, int minLevel, Handlers<const AircraftModel&>& chosen)
{
    _aircraft = &aircraft;
    _chosen = &chosen;
    imgBg->SetSprite(AircraftManager::GetFlightSchedulePageBigBg(aircraft.QualityType()));
    imgRim->SetColour(AircraftManager::GetQualityColor(aircraft.QualityType()));
    imgAircraft->SetSprite(AircraftManager::GetAircraftDefaultImage(aircraft.Id));
    textLevel->SetText(Fill("Lv:{0}", aircraft.Level()));
    textMinLevel->SetText(Fill("Lv:{0}", minLevel));
    const bool isRefused = aircraft.Level() < minLevel;
    refusedGrey->Factor = isRefused ? 1 : 0;
    objMinLevel->SetActive(isRefused);

    const bool suits = Suits(aircraft, selectedSpecialtyId);
    const float factor = suits ? 1 + aircraft.CurrentSpecialtyData->BuffFactor : 1;
    ShowSpecialtyIcon(*imgSpecialtyIcon, aircraft.CurrentSpecialtyData);
    specialtyGrey->Factor = suits ? 0 : 1;
    textSpecialtyPercent->SetText(Fill("{0}%", static_cast<int>(std::floor(factor * 100))));
    textSpecialtyPercent->SetOverrideColour(suits ? std::optional(BonusColour) : std::nullopt);
}

void FlightScheduleEditWindowScroller::Created()
{
    _cellSize = CellSizeOf(*CellTemplate);
    grid->Init(*this);
}

void FlightScheduleEditWindowScroller::SetData(
    std::vector<AircraftModel*> aircraft, int selectedSpecialtyId, int minLevel)
{
    _aircraft = std::move(aircraft);
    _selectedSpecialtyId = selectedSpecialtyId;
    _minLevel = minLevel;
    std::ranges::sort(_aircraft, {}, [&](const AircraftModel* model) {
        const int distance =
            model->HasSpecialty() ? std::abs(model->CurrentSpecialtyData->Id - selectedSpecialtyId) : INT_MAX;
        return std::tuple(
            distance, model->Level() < minLevel, -static_cast<int>(model->QualityType()), -model->Level(), -model->Id);
    });
    grid->Rebuild();
}

void FlightScheduleEditWindowScroller::BringIntoView(const AircraftModel& aircraft)
{
    if (const auto found = std::ranges::find(_aircraft, &aircraft); found != _aircraft.end())
        grid->JumpTo(static_cast<int>(found - _aircraft.begin()));
}

void FlightScheduleEditWindowScroller::Fill(GridCell& cell, int index)
{
    static_cast<FlightScheduleEditWindowCell&>(cell).SetData(
        *_aircraft.at(static_cast<size_t>(index)), _selectedSpecialtyId, _minLevel, Chosen);
}

} // namespace AppLogic
