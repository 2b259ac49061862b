#pragma once

#include "crowd/actor/CrowdActor.h"
#include "platform/core/RunState.h"

#include <algorithm>

namespace AppLogic {

/// Thousands of passengers outgrow the processor's cache. A pass that jumps about in memory therefore asks early for
/// what it will need of the one whose turn comes a little later.
inline const CrowdActor& SoonAfter(size_t turn, const std::vector<CrowdActor*>& list)
{
    return *list[std::min(turn + 8, list.size() - 1)];
}

/// What all passengers share.
struct CrowdActor::Crowd {
    std::vector<CrowdActor*> AllActorList;
    std::vector<CrowdActor*> AllActorMoveList;
    int AiPassIndex = 0; // whose turn it is; it moves down with the list when somebody is despawned
    int NextNumber = 0;
    Link<SceneObject> Container; // at the origin, so that its children's places are those in the world

    float GlobalMoveSpeedFactor = 1;
    bool IsInAccelerationEffect = false;
};

inline CrowdActor::Crowd& CrowdActor::TheCrowd()
{
    return RunState<Crowd>();
}

} // namespace AppLogic
