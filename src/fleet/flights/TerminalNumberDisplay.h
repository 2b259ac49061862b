/*
 * A label in the world that asks the flight schedule for its numbers at each RefreshData, so its
 * owner has to call that again when they change.
 */
#pragma once

#include "app/Prelude.h"
#include "platform/motion/Tween.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/WorldUIElement.h"

namespace AppLogic {

class DevZoneModel;

/// How many passengers have boarded at a terminal.
class TerminalNumberDisplay final : public WorldUIElement {
public:
    template <class F> void Fields(F& f)
    {
        WorldUIElement::Fields(f);
        FIELDS(f, _textNumber, _canvasGroup);
    }

    void Init(const DevZoneModel& devZoneModel);
    void RefreshData();
    void ShowTerminalNumberDisplay();
    void HideTerminalNumberDisplay(bool needShowAgain);
    void ResetNumberText();

private:
    Link<Label> _textNumber;
    Link<UiGroup> _canvasGroup;
    int _terminalId = 0;
    // Both fades share this slot, and the reset of the text hangs on the end of the fade-out
    // stored here.
    TweenSlot _fade;
};

} // namespace AppLogic
