#pragma once

#include "config/enums/CrowdEnums.h"
#include "crowd/actor/ActorAnim.h"
#include "platform/core/OrderedMap.h"

namespace Platform {
class Sprite;
}

namespace AppLogic {

/// The crowd's part of `SimConfig`.
struct CrowdConfig {
    static const CrowdConfig& Current();

    AssetLink<Template> CrowdActorBasePrefab;
    AssetLink<Template> CrowdSpawnerEffect_IntervalSpawn;

    // Animation
    std::vector<std::string> ActorAnimTagList;
    std::vector<ActorAnim> ActorAnimList;
    std::vector<ActorAnimGroup> ActorAnimGroupList;
    std::string CrowdActorMoveAnimGroup, CrowdActorMoveEndAnimGroup;
    std::string LuggageCrowdActorMoveAnimGroup, LuggageCrowdActorMoveEndAnimGroup;

    // Bubbles
    float InteractionClickAccelerateTime = 1; // the share of a service that one tap saves
    int SadBubbleAppearingProbability = 30; // percent
    OrderedMap<SimActorLinesEmojiType, AssetLink<Sprite>> EmojiIconDict;

    // Services that come to a halt until the player wakes them
    int PostponeUnlockLevel = 0; // a global rating
    int MaxCoexistCount_Level = 0, MaxCoexistCount_Devzone = 0;
    int PostponeProbability = 0; // percent
    float PostponeDuration = 0; // seconds

    template <class F> void Fields(F& f)
    {
        f("CrowdActorBasePrefab", CrowdActorBasePrefab);
        f("CrowdSpawnerEffect_IntervalSpawn", CrowdSpawnerEffect_IntervalSpawn);
        f("ActorAnimTagList", ActorAnimTagList);
        f("ActorAnimList", ActorAnimList);
        f("ActorAnimGroupList", ActorAnimGroupList);
        f("CrowdActorMoveAnimGroup", CrowdActorMoveAnimGroup);
        f("CrowdActorMoveEndAnimGroup", CrowdActorMoveEndAnimGroup);
        f("LuggageCrowdActorMoveAnimGroup", LuggageCrowdActorMoveAnimGroup);
        f("LuggageCrowdActorMoveEndAnimGroup", LuggageCrowdActorMoveEndAnimGroup);
        f("InteractionClickAccelerateTime", InteractionClickAccelerateTime);
        f("SadBubbleAppearingProbability", SadBubbleAppearingProbability);
        f("EmojiIconDict", EmojiIconDict);
        f("PostponeUnlockLevel", PostponeUnlockLevel);
        f("MaxCoexistCount_Level", MaxCoexistCount_Level);
        f("MaxCoexistCount_Devzone", MaxCoexistCount_Devzone);
        f("PostponeProbability", PostponeProbability);
        f("PostponeDuration", PostponeDuration);
    }

    /// Once the fields are read: lets the entries of every group find their animations.
    void ResolveAnimations();
    const ActorAnimGroup* FindActorAnimGroup(std::string_view name) const;
};

} // namespace AppLogic
