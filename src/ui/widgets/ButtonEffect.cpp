/*
 * Turns pointer and selection events into the states of a button, and lays a mask over a greyed
 * one. Events go through `Set`, which derives the state from the flags and, on a change, runs the
 * callbacks and then `DoStateTransition`, where the scale effect starts its tween. `Created` has
 * to come first, as it finds the button that the later steps read. The greying effect stands apart
 * and only refreshes its mask.
 */
#include "ui/widgets/ButtonEffect.h"

#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/UiSystem.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"

namespace Vornet {

using namespace Platform;

static Button& TargetButtonOf(const Component& effect)
{
    Button* button = effect.Object().OnSelfOrAbove<Button>();
    if (!button)
        throw std::logic_error("Target button is null");
    return *button;
}

void ButtonEffect::Created()
{
    Component::Created();
    _targetButton = TargetButtonOf(*this);
}

void ButtonEffect::Enabled()
{
    Component::Enabled();
    _currentState = ButtonEffectState::Normal;
    Init();
    // An object that is selected already is treated as if the event had just come, so that the
    // flag is set.
    if (UiSystem::Get().SelectedObject() == &Object())
        Selected();
}

void ButtonEffect::Disabled()
{
    Component::Disabled();
    InstantClearState();
}

void ButtonEffect::Focused(bool focused)
{
    if (!focused && _targetButton && _targetButton->TakesInput())
        InstantClearState();
}

// The first match wins: a press outranks selection and hover, so a pointer that is down and inside
// gives `Pressed`, and `Hover` after the release if no selection counts.
ButtonEffectState ButtonEffect::EvaluateState() const
{
    if (!_targetButton->IsInteractable())
        return ButtonEffectState::Disabled;
    if (_isPointerDown)
        return ButtonEffectState::Pressed;
    if (_hasSelection && !IgnoreHasSelection)
        return ButtonEffectState::Selected;
    return _isPointerInside ? ButtonEffectState::Hover : ButtonEffectState::Normal;
}

void ButtonEffect::Set(bool& flag, bool value)
{
    flag = value;
    const ButtonEffectState newState = EvaluateState();
    // Stored before the callbacks run, so they read the new state from `CurrentState`.
    const ButtonEffectState oldState = std::exchange(_currentState, newState);
    if (newState == oldState)
        return;

    if (newState == ButtonEffectState::Normal && _normalAction)
        _normalAction();
    if (newState == ButtonEffectState::Pressed && _pointerEnterAction)
        _pointerEnterAction();
    DoStateTransition(oldState, newState);
}

void ButtonEffect_Scale::Created()
{
    ButtonEffect::Created();
    // Taken before the first scaling. Read later, it could include a state's scale, and the
    // targets would build on that.
    _originScale = Object().LocalScale();
}

void ButtonEffect_Scale::Init()
{
    _tween.Stop();
    Object().SetLocalScale(TargetScale(ButtonEffectState::Normal));
}

Vec3 ButtonEffect_Scale::TargetScale(ButtonEffectState state) const
{
    const ButtonEffect_ScaleConfig& config = EffectiveConfig();
    // In the order of `ButtonEffectState`, whose value is the index.
    const Vec3 scales[] = {
        config.NormalScale, config.PressedScale, config.HoverScale, config.SelectedScale, config.DisabledScale};
    const Vec3 scale = scales[static_cast<size_t>(state)];
    // For an own scale of 2 and a pressed scale of 0.95, multiplying gives 1.9 and adding gives
    // 2.95.
    return config.MultiplyScale ? scale * _originScale : scale + _originScale;
}

void ButtonEffect_Scale::DoStateTransition(ButtonEffectState, ButtonEffectState newState)
{
    _tween.Stop();
    if (_targetButton->IsSwitchedOn())
        _tween =
            Scale(Object(), TargetScale(newState), {.Seconds = EffectiveConfig().TransitionDuration, .Unscaled = true});
    else
        Object().SetLocalScale(_originScale);
}

void ButtonEffect_Graying::Created()
{
    Component::Created();
    RefreshMask();
}

void ButtonEffect_Graying::SetIsGrayed(bool isGrayed)
{
    _isGrayed = isGrayed;
    RefreshMask();
}

void ButtonEffect_Graying::RefreshMask()
{
    SceneObject& button = TargetButtonOf(*this).Object();
    if (!_mask)
        _mask = Host::Current().Scenes().Make("ButtonEffect_Graying_Mask", &button).Add<Picture>();

    const Picture* face = button.Get<Picture>();
    // The button's own sprite is used only if no mask sprite is set and the button has a picture.
    _mask->SetSprite(MaskSprite || !face ? MaskSprite.Get() : face->OwnSprite());
    _mask->SetColour(MaskColor);
    // The mask is itself one of the children, so with four of them it moves to index 3, the last.
    _mask->Object().SetSiblingIndex(static_cast<int>(button.Children().size()) - 1);
    _mask->Object().SetActive(_isGrayed);
}

} // namespace Vornet
