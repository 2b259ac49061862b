/*
 * Drives the window in which a schedule is edited: its buttons save, close or lead on to the
 * flight schedule, and its list shows the idle aircraft. Closing and leading on both pass through
 * SettleEditsThen, which holds the next step back until pending changes are saved or reset. The
 * save button writes to the archive at once, without a question.
 */
#include "fleet/ui/ScheduleEditWindow.h"

#include "app/App.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "fleet/ui/FleetStates.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

void ScheduleEditWindow::SettleEditsThen(std::function<void()> next) const
{
    FlightScheduleManager& schedule = App::Instance().FlightScheduleManager();
    if (!schedule.CurrentSimLevelScheduleModel().IsAlteredButNotSaved)
        return next();
    // Both answers capture next by value, so it is still there when the player answers after this
    // function has returned. Each settles the schedule first, so next finds no pending edits.
    const auto save = [&schedule, next] {
        schedule.ApplyCurrentLevelScheduleToArchive();
        next();
    };
    const auto discard = [&schedule, next] {
        schedule.ResetScheduleFormArchive();
        next();
    };
    GameMessageManager::OpenMessageDialogPage({.TitleType = TitleIconType::ExclamationMark,
        .Title = UiUtility::GetText("General_SaveNoticeTitle"),
        .Content = UiUtility::GetText("AirplaneSchedule_Close_Tips"),
        .ConfirmText = UiUtility::GetText("General_Save"),
        .CancelText = UiUtility::GetText("General_ExitWithoutSave"),
        .IsShowCancel = true,
        .AskedBy = Object().OnSelfOrAbove<UIPage>()->ID(),
        .OnConfirm = save,
        .OnCancel = discard});
}

void ScheduleEditWindow::Created()
{
    OnClickWithSound(*BtnSave, [this] {
        App::Instance().FlightScheduleManager().ApplyCurrentLevelScheduleToArchive();
        Finished.Call();
    });
    OnClickWithSound(*BtnCloseEditWindow, [this] { SettleEditsThen([this] { Finished.Call(); }); });
    for (const Link<Button>& button : {BtnGo, BtnTextGo}) {
        OnClickWithSound(*button, [this] { SettleEditsThen([] { FlightScheduleState::Get().OnBtnGoClick(); }); });
    }
}

void ScheduleEditWindow::Refresh(int selectedSpecialtyId, int minLevel)
{
    std::vector<AircraftModel*> idle;
    App::Instance().AircraftManager().GetVudaAircraftAtCurrentLevel(idle);
    RectEmptyUnit->SetActive(idle.empty());
    EditCellScroller->Object().SetActive(!idle.empty());
    // The emptiness tests above come first because this hands the vector's contents over.
    if (!idle.empty())
        EditCellScroller->SetData(std::move(idle), selectedSpecialtyId, minLevel);
}

} // namespace AppLogic
