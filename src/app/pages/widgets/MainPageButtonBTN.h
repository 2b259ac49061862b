#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Pointer.h"
#include "platform/ui/text/Label.h"

#include <functional>

namespace AppLogic {

/// An entry of the main page's dock. It lights up under the finger; the page puts it out again.
class MainPageButtonBTN final : public Component, public PointerListener {
public:
    bool IsCommingSoon = false;

    template <class F> void Fields(F& f) { FIELDS(f, IsCommingSoon, _button, _vudaImage, _selectedImage, _textName); }

    void SetButtonClick(std::function<void()> action) { _buttonPressedAction = std::move(action); }
    void SetSelectState(bool isSelected);

    void PointerDown() override { SetSelectState(true); }

protected:
    void Created() override;

private:
    Link<Button> _button;
    Link<SceneObject> _vudaImage, _selectedImage; // the ground at rest, and while it is selected
    Link<Label> _textName;
    std::function<void()> _buttonPressedAction;
};

} // namespace AppLogic
