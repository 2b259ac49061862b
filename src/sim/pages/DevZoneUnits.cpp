#include "sim/pages/DevZoneUnits.h"

#include "app/App.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Numbers.h"
#include "platform/core/Text.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/UiParticles.h"
#include "platform/ui/text/Label.h"
#include "progression/quests/ChapterTaskManager.h"
#include "sim/SimManager.h"
#include "sim/pages/DevZoneCells.h"
#include "sim/zones/DevZoneModel.h"

namespace AppLogic {

void ZoneProgressUnit::Show(const DevZoneModel& zone)
{
    _levelsFill->SetFillAmount(static_cast<float>(zone.TotalLevel) / static_cast<float>(zone.TotalMaxLevel));
    _levelsText->SetText(Fill("{0}/{1}", zone.TotalLevel, zone.TotalMaxLevel));
    RefreshRattingRatio(SimManager::Instance().GetDevZoneRatingRatio(zone.Id()));
}

void ZoneProgressUnit::RefreshRattingRatio(float ratio)
{
    _ratingFill->SetFillAmount(ratio);
    _ratingText->SetText(Fill("{0}%", Floor(ratio * 100)));
    _ratingCaption->SetText(
        UiUtility::GetText(ratio < 1 ? "DevZoneOperatePage_NextStar" : "DevZoneOperatePage_AllStars"));
    _pulse = Scale(_ratingText->Object(), 1, 1.2f, {.Seconds = 0.318f, .Shape = &_pulseCurve, .Unscaled = true});
}

void ZoneProgressUnit::Celebrate() const
{
    _fxGlint->Play();
    _fxRing->Play();
}

void ZoneFiguresUnit::Show(const DevZoneModel& zone) const
{
    const bool isTerminal = zone.Info().Type == DevZoneType::Terminal;
    _normalStyle->SetActive(!isTerminal);
    _terminalStyle->SetActive(isTerminal);
    if (isTerminal) {
        ShowFlight(zone.Id());
        ShowTerminalFigures(zone);
    } else {
        ShowCells(zone);
    }
}

void ZoneFiguresUnit::ShowCells(const DevZoneModel& zone) const
{
    const auto& types = zone.Info().DevzoneUiPropertyList;
    for (size_t i = 0; i < _cells.size(); ++i) {
        _cells[i]->Object().SetActive(i < types.size());
        if (i < types.size())
            _cells[i]->SetData(zone.GetEntireZonePropertyDisplayData(types[i]), zone.CurrentSatisfaction());
    }
}

void ZoneFiguresUnit::ShowFlight(int terminalId) const
{
    const FlightScheduleManager& schedule = App::Instance().FlightScheduleManager();
    const std::optional<TerminalFlight> flight = schedule.GetTerminalCurrentFlight(terminalId);
    if (!flight) {
        _flightInfo->SetText(UiUtility::GetText("UI_Terminal_PlaneFree"));
        for (const Link<Label>& figure : {_ticketPrice, _passengers, _totalIncome})
            figure->SetText(UiUtility::GetText("UI_PropertyName_TerminalFree"));
        return;
    }
    _flightInfo->SetText(Fill("{0}:00 {1}", flight->DepartureHour, UiUtility::GetText(flight->AircraftNameIdt)));
    _ticketPrice->SetText(std::to_string(flight->TicketPrice));
    _passengers->SetText(Fill("{0}/{1}", schedule.GetBoardingPassengerNumber(terminalId), flight->PassengerCapacity));
    _totalIncome->SetText(std::to_string(schedule.GetTerminalCurrentActionIncome(terminalId, /*isEstimate=*/true)));
}

void ZoneFiguresUnit::ShowTerminalFigures(const DevZoneModel& zone) const
{
    const auto& types = zone.Info().DevzoneUiPropertyList;
    for (size_t i = 0; i < std::size(_terminalFigures); ++i) {
        PropertyDisplayData data{.PropertyName = "----", .PropertyCurrentValueStr = "----"};
        if (i < types.size())
            data = zone.GetEntireZonePropertyDisplayData(types[i]);
        _terminalFigures[i].Name->SetText(data.PropertyName);
        _terminalFigures[i].Value->SetText(data.PropertyCurrentValueStr);
        _terminalFigures[i].Icon->SetSprite(data.PropertyIcon);
        _terminalFigures[i].Icon->Object().SetActive(data.PropertyIcon != nullptr);
    }
}

void SelectedTargetUnit::Show(const SimObjectModel& model) const
{
    _name->SetText(UiUtility::GetText(model.NameIdt()));
    _description->SetText(UiUtility::GetText(model.DescIdt()));
    _icon->SetSprite(FindIcon(model.IconPath()));
    _bgNormal->SetActive(!IsSpecialFacility(model));
    _bgSpecial->SetActive(IsSpecialFacility(model));

    const auto& types = model.GetSelfPropertyDisplayWhenSelected();
    for (size_t i = 0; i < _cells.size(); ++i) {
        _cells[i]->Object().SetActive(i < types.size());
        if (i < types.size())
            _cells[i]->SetData(model.GetSelfPropertyDisplayData(types[i]));
    }
    for (size_t i = 0; i < _dividers.size(); ++i)
        _dividers[i]->SetActive(i + 1 < types.size());
}

void ChapterTaskUnit::Show(const DevZoneModel& zone) const
{
    const ChapterTaskModelBase* task = App::Instance().ChapterTaskManager().GetChapterTaskInDevZone(zone.Id());
    _panel->SetActive(task != nullptr);
    if (!task)
        return;
    _description->SetText(task->GetTaskDescription_short());
    _slider->SetValue(ChapterTaskExtension::GetProgress(*task));
    _progress->SetText(ChapterTaskExtension::GetProcessDesc(*task));
}

} // namespace AppLogic
