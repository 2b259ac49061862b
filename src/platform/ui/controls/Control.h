#pragma once

#include "platform/ui/Handlers.h"
#include "platform/ui/UiElement.h"
#include "platform/ui/controls/Pointer.h"

namespace Platform {

/// Something that answers the finger, on its own rect and on at least 96 x 96 units. One to an object.
class Control : public UiElement, public PointerListener {
public:
    static constexpr float LeastTouchSize = 96;

    /// The control's own flag. Without it the control is still shown, and still keeps touches from what lies behind.
    bool IsInteractable() const { return _isInteractable; }
    void SetInteractable(bool interactable);

    /// Working, interactable, and in no group that takes no input.
    bool TakesInput() const;

    template <class F> void Fields(F& f) { f("Interactable", _isInteractable); }

protected:
    virtual void InteractableChanged() { }
    void Join(UiRect::Parts& parts) override { parts.OwnControl = this; }

private:
    bool _isInteractable = true;
};

/// For a control that costs something: it takes no tap that may be meant for what lay there until just now.
class SecondTapGuard final : public Component { };

/// For one that undoes the tap which brings it up, or leads away: so near that tap it takes none in its first moment.
class MomentGuard final : public Component {
public:
    float Seconds = 0.5f;

    template <class F> void Fields(F& f) { FIELDS(f, Seconds); }
};

/// False below a group that takes no input.
bool GroupsTakeInput(const SceneObject& object);

} // namespace Platform
