#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"
#include "ui/widgets/SimpleAnimation.h"

namespace Platform {
class Template;
}

namespace AppLogic {

class TrashBubble;

/// One piece of litter, with its broom, its arrow and its bubble. It comes from a pool: remember one as a `Ref`.
class TrashObject final : public Component {
public:
    static constexpr std::string_view SpawnClip = "TrashSpawn", CleanClip = "TrashClean", ArrowClip = "Arrow";

    Link<SceneObject> TrashObjRoot, BroomRoot, FX_Smoke, Arrow;
    Link<SimpleAnimation> Animation, ArrowAnimation;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, TrashObjRoot, BroomRoot, FX_Smoke, Arrow);
        f("_simpleAnimation", Animation);
        f("_arrowAnimation", ArrowAnimation);
    }

    void Init(const Template& model, SceneObject& spot);
    bool IsActive() const { return _isActive; } // it can be tapped
    SceneObject& RefTransform() const { return *_refTransform; } // its spot

    void ShowArrow();
    /// Puts another bubble behind its own, which waits for a tap.
    void KeepBubbleBefore(SceneObject& other) const;
    /// Sweeps it away and lets the coins leap. It can't be tapped from the call on.
    Task<> PlayClean();
    /// Returns it and its model to their pools, which ends a sweep.
    void Release();

private:
    void StopArrow();
    void Deactivate(bool isAnimated);

    bool _isActive = false;
    Ref<TrashBubble> _trashBubble;
    Ref<SceneObject> _trashObj, _refTransform;
};

} // namespace AppLogic
