/*
 * Binds a pooled step to its actor and, on Stop, returns it to its pool.
 */
#include "crowd/ai/CrowdActorAi.h"

#include "crowd/actor/CrowdActor.h"

#include <utility>

namespace AppLogic {

void CrowdActorAi::Start(CrowdActor& owner)
{
    _owner = &owner;
    Init();
}

void CrowdActorAi::Stop()
{
    std::vector<CrowdActorAi*>* home = std::exchange(_home, nullptr);
    if (!home)
        return;
    if (_owner && _owner->Ai() == this)
        _owner->SetAi(nullptr);
    // Runs while _owner is still set, because steps use it to clean up.
    OnStop();
    _owner = nullptr;
    EndUse();
    home->push_back(this);
}

} // namespace AppLogic
