/*
 * Declares the effects that let a button answer to the pointer. A base class keeps three flags,
 * set by pointer and selection events, and derives a single state from them; its subclass for
 * scaling turns that state into a size, with numbers from its own config or from a shared asset. A
 * subclass supplies `Init` for the look at rest and `DoStateTransition` for each change. The
 * greying mask is independent of these states and is switched by its own setter.
 */
#pragma once

#include "platform/content/Asset.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Component.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Pointer.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/Sprite.h"

namespace Vornet {

// The values serve as indices into the scales in `ButtonEffect_Scale::TargetScale`, so a state
// that is added or moved needs the same change there.
enum class ButtonEffectState { Normal, Pressed, Hover, Selected, Disabled };

/// Follows what the pointer does to the button on its object or above it, for subclasses that show it.
class ButtonEffect : public Platform::Component, public Platform::PointerListener {
public:
    // While true, a selected button shows `Hover` or `Normal` by the pointer alone, and
    // `SelectedScale` has no effect.
    bool IgnoreHasSelection = true;

    template <class F> void Fields(F& f) { FIELDS(f, IgnoreHasSelection); }

    ButtonEffectState CurrentState() const { return _currentState; }
    void SetPointerEnterAction(std::function<void()> action) { _pointerEnterAction = std::move(action); } // on a press
    // Runs when another state gives way to `Normal`, but not when the effect is enabled, which
    // sets that state directly.
    void SetNormalAction(std::function<void()> action) { _normalAction = std::move(action); }

    // Each event changes only its own flag: a pointer that leaves while down keeps the button
    // `Pressed` until it is released.
    void PointerDown() override { Set(_isPointerDown, true); }
    void PointerUp() override { Set(_isPointerDown, false); }
    void PointerEntered() override { Set(_isPointerInside, true); }
    void PointerExited() override { Set(_isPointerInside, false); }
    void Selected() override { Set(_hasSelection, true); }
    void Deselected() override { Set(_hasSelection, false); }

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Focused(bool focused) override;

    // Called each time the effect is enabled, to take on the normal look without a transition.
    virtual void Init() = 0;
    // Called only when the two states differ.
    virtual void DoStateTransition(ButtonEffectState oldState, ButtonEffectState newState) = 0;

    // Set in `Created`, so a subclass that overrides it must call the base version before using
    // the button.
    Platform::Link<Platform::Button> _targetButton;

private:
    void Set(bool& flag, bool value);
    // Clears the flags only; `_currentState` follows at the next `Set` or when the effect is
    // enabled again.
    void InstantClearState() { _isPointerDown = _isPointerInside = _hasSelection = false; }
    ButtonEffectState EvaluateState() const;

    ButtonEffectState _currentState = ButtonEffectState::Normal;
    bool _isPointerDown = false, _isPointerInside = false, _hasSelection = false;
    std::function<void()> _pointerEnterAction, _normalAction;
};

struct ButtonEffect_ScaleConfig {
    // The defaults suit multiplying. If they were added, an object of scale 1 would rest at 2.
    Platform::Vec3 NormalScale{1}, PressedScale{0.95f}, HoverScale{1.05f}, SelectedScale{1.1f}, DisabledScale{1};
    float TransitionDuration = 0.1f;
    bool MultiplyScale = true; // otherwise the state's scale is added to the object's own

    template <class F> void Fields(F& f)
    {
        FIELDS(
            f, NormalScale, PressedScale, HoverScale, SelectedScale, DisabledScale, TransitionDuration, MultiplyScale);
    }
};

/// Scales that several buttons share.
class ButtonEffect_ScaleConfigAsset final : public Platform::Asset {
public:
    // Two defaults differ from a button's own config: a press shrinks to 0.8, not 0.95, and
    // hovering grows to 1.1, not 1.05.
    ButtonEffect_ScaleConfig Config{.PressedScale = Platform::Vec3(0.8f), .HoverScale = Platform::Vec3(1.1f)};

    template <class F> void Fields(F& f) { FIELDS(f, Config); }
};

/// Gives a button a scale for each state.
class ButtonEffect_Scale final : public ButtonEffect {
public:
    bool UseConfig = false; // that of the asset, in place of its own
    Platform::AssetLink<ButtonEffect_ScaleConfigAsset> ConfigAsset;
    ButtonEffect_ScaleConfig Config;

    template <class F> void Fields(F& f)
    {
        ButtonEffect::Fields(f);
        FIELDS(f, UseConfig, ConfigAsset, Config);
    }

protected:
    void Created() override;
    void Init() override;
    void DoStateTransition(ButtonEffectState oldState, ButtonEffectState newState) override;

private:
    // With `UseConfig` on, `ConfigAsset` must be linked, as it is read without a test. The choice
    // is made at each call, so a switch counts from the next transition.
    const ButtonEffect_ScaleConfig& EffectiveConfig() const { return UseConfig ? ConfigAsset->Config : Config; }
    Platform::Vec3 TargetScale(ButtonEffectState state) const;

    Platform::Vec3 _originScale{1};
    Platform::TweenSlot _tween;
};

/// Lays a grey mask over the button on its object or above it.
class ButtonEffect_Graying final : public Platform::Component {
public:
    Platform::AssetLink<Platform::Sprite> MaskSprite; // none: the button's own
    Platform::Colour MaskColor{0, 0, 0, 0.38f};

    template <class F> void Fields(F& f)
    {
        FIELDS(f, MaskSprite, MaskColor);
        // Passed under a name of its own, without the underscore of the member.
        f("IsGrayed", _isGrayed);
    }

    bool IsGrayed() const { return _isGrayed; }
    // Changes the mask alone; whether the button is interactable stays as it was.
    void SetIsGrayed(bool isGrayed);

protected:
    void Created() override;

private:
    void RefreshMask();

    bool _isGrayed = false;
    Platform::Link<Platform::Picture> _mask;
};

} // namespace Vornet
