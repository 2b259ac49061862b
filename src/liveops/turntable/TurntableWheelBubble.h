/*
 * Declares a world UI element with one button; Fields passes on the base's fields before its own.
 */
#pragma once

#include "app/Prelude.h"
#include "platform/ui/controls/Button.h"
#include "ui/pages/WorldUIElement.h"

namespace AppLogic {

class TurntableWheelBubble final : public WorldUIElement {
public:
    template <class F> void Fields(F& f)
    {
        WorldUIElement::Fields(f);
        FIELDS(f, _btnWheel);
    }

    void SetBtnShowOrHide(bool isShow);

protected:
    void Created() override;

private:
    Link<Button> _btnWheel;
};

} // namespace AppLogic
