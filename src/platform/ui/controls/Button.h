#pragma once

#include "platform/ui/controls/Control.h"
#include "platform/ui/pictures/Sprite.h"

namespace Platform {

/// Tells its handlers of a click. The picture on its object is its face, which it exchanges while it is pressed or
/// not interactable; a child named "Caption" sinks with the face.
class Button final : public Control {
public:
    Handlers<> Clicked;

    void OnClick(std::function<void()> handler) { Clicked.Add(std::move(handler)); }

    /// A click from code; nothing happens while it takes no input.
    void Press();

    void PointerDown() override;
    void PointerUp() override;
    void PointerClicked() override { Press(); }

    template <class F> void Fields(F& f)
    {
        Control::Fields(f);
        f("PressedSprite", _pressedSprite);
        f("DisabledSprite", _disabledSprite);
        f("DisabledTextColour", _disabledTextColour);
    }

protected:
    void Enabled() override { ShowState(); }
    void Disabled() override { _pointersDown = 0; }
    void InteractableChanged() override { ShowState(); }

private:
    void ShowState();
    void ShowCaption(SceneObject& caption, float depth);

    AssetLink<Sprite> _pressedSprite;
    AssetLink<Sprite> _disabledSprite;
    std::optional<Colour> _disabledTextColour; // of the caption's own labels
    int _pointersDown = 0;
    float _captionDepth = 0;
};

} // namespace Platform
