#include "crowd/CrowdConfig.h"

#include "sim/SimConfig.h"

#include <algorithm>

namespace AppLogic {

const CrowdConfig& CrowdConfig::Current()
{
    return SimConfig::Instance();
}

void CrowdConfig::ResolveAnimations()
{
    for (ActorAnimGroup& group : ActorAnimGroupList)
        group.Init(ActorAnimList);
}

const ActorAnimGroup* CrowdConfig::FindActorAnimGroup(std::string_view name) const
{
    const auto found = std::ranges::find(ActorAnimGroupList, name, &ActorAnimGroup::Name);
    return found == ActorAnimGroupList.end() ? nullptr : &*found;
}

} // namespace AppLogic
