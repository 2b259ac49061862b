#pragma once

#include "app/Prelude.h"
#include "platform/motion/StateAnimator.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace AppLogic {

/// One pool's box. Its animator has the states "Fall", "Loop" (it stands open) and "Empty" (it stands closed).
class GachaBoxController final : public Component {
public:
    static constexpr float OpenSeconds = 1.62f;

    int PoolId = 0;
    Link<TimelinePlayer> director; // the opening

    template <class F> void Fields(F& f) { FIELDS(f, PoolId, animatorGachaBox, director, particleOpenBox); }

    /// Ends once that share of the fall has been seen, or the box does something else.
    Task<> PlayFall(float untilProgress);
    void StartFall();
    Task<> PlayOpen();
    void PlayLoop();
    void SetBoxOpen(bool isOpen);

private:
    Link<StateAnimator> animatorGachaBox;
    Link<SceneObject> particleOpenBox; // holds the steps of the opening's sparks
};

} // namespace AppLogic
