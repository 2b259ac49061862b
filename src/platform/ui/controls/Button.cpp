#include "platform/ui/controls/Button.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"

namespace Platform {

namespace {

constexpr float PressedDepth = 8;
constexpr float DisabledDepth = 12; // the whole lip

} // namespace

void Button::Press()
{
    if (TakesInput())
        Clicked.Call();
}

void Button::PointerDown()
{
    ++_pointersDown;
    ShowState();
}

void Button::PointerUp()
{
    _pointersDown = std::max(_pointersDown - 1, 0);
    ShowState();
}

void Button::ShowState()
{
    Sprite* face = !IsInteractable() ? _disabledSprite.Get() : _pointersDown > 0 ? _pressedSprite.Get() : nullptr;
    if (Picture* picture = Object().Get<Picture>())
        picture->SetOverrideSprite(face);
    if (SceneObject* caption = Object().Child("Caption"))
        ShowCaption(*caption, !face ? 0 : IsInteractable() ? PressedDepth : DisabledDepth);
}

void Button::ShowCaption(SceneObject& caption, float depth)
{
    if (UiRect* rect = caption.Get<UiRect>(); rect && depth != _captionDepth)
        rect->SetY(rect->Position().y + _captionDepth - depth);
    _captionDepth = depth;

    for (const SceneObject* child : caption.Children())
        if (Label* label = child->Get<Label>())
            label->SetOverrideColour(IsInteractable() ? std::nullopt : _disabledTextColour);
}

} // namespace Platform
