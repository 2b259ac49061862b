#include "crowd/actor/ActorAnim.h"

#include "crowd/Chance.h"
#include "platform/core/Log.h"

namespace AppLogic {

bool ActorAnimGroup::AnimConfig::Suits(std::string_view tag, bool firstPlay) const
{
    return Anim && (IsFirstRandom || !firstPlay) && std::ranges::find(Anim->TagList, tag) != Anim->TagList.end();
}

void ActorAnimGroup::Init(std::span<const ActorAnim> animations)
{
    for (AnimConfig& entry : AnimConfigList) {
        const auto found = std::ranges::find(animations, entry.Name, &ActorAnim::Name);
        entry.Anim = found == animations.end() ? nullptr : &*found;
        if (!entry.Anim)
            Log::Error("动画组[ " + Name + " ]中的动画[ " + entry.Name + " ]不存在！");
    }
}

const ActorAnimGroup::AnimConfig* ActorAnimGroup::GetRandomAnim(std::string_view needTag, bool firstPlay) const
{
    return RandomByWeight(AnimConfigList,
        [&](const AnimConfig& entry) { return entry.Suits(needTag, firstPlay) ? entry.RandomWeight : 0; });
}

} // namespace AppLogic
