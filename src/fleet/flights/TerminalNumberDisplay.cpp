/*
 * Writes a terminal's boarded passengers over its capacity, such as "12/40", and fades the label
 * in and out. Init comes first, since it stores the terminal id that RefreshData looks up in the
 * flight schedule. With no current capacity the label fades out and its text stays as it was.
 */
#include "fleet/flights/TerminalNumberDisplay.h"

#include "app/App.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "platform/core/Text.h"
#include "platform/ui/UiTweens.h"
#include "platform/ui/text/Label.h"
#include "sim/zones/DevZoneModel.h"

namespace AppLogic {

void TerminalNumberDisplay::Init(const DevZoneModel& devZoneModel)
{
    _terminalId = devZoneModel.Id();
    RefreshData();
}

void TerminalNumberDisplay::RefreshData()
{
    const FlightScheduleManager& schedule = App::Instance().FlightScheduleManager();
    if (const auto capacity = schedule.GetTerminalCurrentActionCapacity(_terminalId))
        _textNumber->SetText(Fill("{0}/{1}", schedule.GetBoardingPassengerNumber(_terminalId), *capacity));
    else
        HideTerminalNumberDisplay(/*needShowAgain=*/false);
}

void TerminalNumberDisplay::ShowTerminalNumberDisplay()
{
    _fade = Fade(*_canvasGroup, 1, {.Seconds = 1});
}

void TerminalNumberDisplay::HideTerminalNumberDisplay(bool needShowAgain)
{
    _fade = Fade(*_canvasGroup, 0, {.Seconds = 1});
    if (!needShowAgain)
        return;
    // Reset waits for the fade-out to end, so the number doesn't jump to 0 while it can still be
    // seen.
    _fade.OnEnd([this] {
        ResetNumberText();
        ShowTerminalNumberDisplay();
    });
}

void TerminalNumberDisplay::ResetNumberText()
{
    _textNumber->SetText("0");
}

} // namespace AppLogic
