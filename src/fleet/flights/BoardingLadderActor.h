#pragma once

#include "app/Prelude.h"
#include "platform/graphics/WorldEffect.h"
#include "platform/motion/TimelinePlayer.h"

namespace AppLogic {

/// The steps that roll up to an aircraft's door.
class BoardingLadderActor final : public Component {
public:
    Link<TimelinePlayer> animIn, animOut;
    OptionalLink<WorldEffect> particleShockSmoke, particleCrowdSpawn;

    template <class F> void Fields(F& f) { FIELDS(f, animIn, animOut, particleShockSmoke, particleCrowdSpawn); }

    void PlayInAnim() { animIn->Play(); }
    Tween PlayOutAnim() { return animOut->Play(); }

    void PlaySpawnCrowdEffect()
    {
        if (particleCrowdSpawn)
            particleCrowdSpawn->Play();
    }

    void PlayShockSmoke()
    {
        if (particleShockSmoke)
            particleShockSmoke->Play();
    }
};

} // namespace AppLogic
