/*
 * Guards a step that would leave the live schedule with unsaved edits. Without edits the step runs
 * before the call returns; otherwise it waits in the dialog's two answers, one for saving and one
 * for discarding.
 */
#include "fleet/ui/ScheduleEdits.h"

#include "app/App.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "framework/localization/UiUtility.h"
#include "ui/messages/GameMessageManager.h"

namespace AppLogic {

void SettleScheduleEditsThen(std::function<void()> next)
{
    FlightScheduleManager& schedule = App::Instance().FlightScheduleManager();
    if (!schedule.CurrentSimLevelScheduleModel().IsAlteredButNotSaved)
        return next();
    // The step comes last in both answers, so it sees the schedule already written to the archive
    // or reset from it.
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
        .OnConfirm = save,
        .OnCancel = discard});
}

} // namespace AppLogic
