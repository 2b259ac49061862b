#pragma once

#include "app/Prelude.h"
#include "platform/motion/Tween.h"
#include "platform/scene/BoxShape.h"
#include "platform/scene/Component.h"
#include "platform/ui/controls/Pointer.h"

namespace Platform {
class Template;
} // namespace Platform

namespace AppLogic {

/// The shell of a figure, which fades its model in and out. It comes from a pool: remember one as a `Ref`.
class LostFoundActor final : public Component {
public:
    void Init(const Template& model);
    /// Returns model and shell to their pools, at once or when they have faded.
    void Dispose(bool needAnim);

private:
    Tween Fade(float to);

    Ref<SceneObject> _objNPC;
    float _fadeAmount = 0;
    TweenSlot _fading;
};

/// The shell of the lost item, which takes the tap. It comes from a pool too.
class LostFoundItemActor final : public Component, public Selectable {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _transSpawnItemRoot, _clickArea); }

    void Init(const Template& model);
    void Dispose();
    void Selected() override;

private:
    void Update() override;

    Link<SceneObject> _transSpawnItemRoot;
    Link<BoxShape> _clickArea;
    Ref<SceneObject> _currItem;
};

} // namespace AppLogic
