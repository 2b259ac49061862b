/*
 * Declares the bubble's button and the rect that moves; the handlers run the animation between
 * Enabled and Disabled.
 */
#pragma once

#include "app/Prelude.h"
#include "platform/motion/Tween.h"
#include "platform/ui/controls/Button.h"
#include "ui/pages/WorldUIElement.h"

namespace AppLogic {

/// Waves over a manager who waits to be hired.
class EmployeeActorBubble final : public WorldUIElement {
public:
    Link<Button> btnCheck;
    Link<SceneObject> rectBubble;

    template <class F> void Fields(F& f)
    {
        WorldUIElement::Fields(f);
        FIELDS(f, btnCheck, rectBubble);
    }

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    // Holds the endless sequence, so that Disabled has something to stop.
    TweenSlot _bubbleSeq;
};

} // namespace AppLogic
