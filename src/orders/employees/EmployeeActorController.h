#pragma once

#include "app/Prelude.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Component.h"

#include <functional>
#include <string_view>

namespace AppLogic {

/// One manager on a map. It stands where that manager works, and moves the figure between its markers.
class EmployeeActorController final : public Component {
public:
    int EmployeeId = 0;
    Link<SceneObject> EntryPoint, WaitingPoint;

    template <class F> void Fields(F& f) { FIELDS(f, EmployeeId, EntryPoint, WaitingPoint); }

    void WalkIn(std::function<void()> onArrived);
    void WalkOut();
    void ShowAtWork();
    void Hide();

    SceneObject* Figure() const { return _figure.Get(); } // none while the manager isn't on the map

private:
    void ShowAt(const SceneObject& marker);
    void WalkTo(const SceneObject& marker, std::function<void()> onArrived);
    void Play(std::string_view clip) const;

    Ref<SceneObject> _figure;
    TweenSlot _walk;
};

} // namespace AppLogic
