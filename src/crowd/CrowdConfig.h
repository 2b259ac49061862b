#pragma once

#include "config/enums/CrowdEnums.h"
#include "crowd/actor/ActorAnim.h"
#include "platform/core/OrderedMap.h"
#include "platform/ui/pictures/Sprite.h"

namespace AppLogic {

/// What guests wear in place of their model's own, each colour by turns: lists of 5, 7 and 9 make 315 looks.
struct GuestColours {
    std::vector<Colour> Skin, Hair, Shirt;

    template <class F> void Fields(F& f) { FIELDS(f, Skin, Hair, Shirt); }
};

/// The crowd's part of `SimConfig`.
struct CrowdConfig {
    static const CrowdConfig& Current();

    AssetLink<Template> CrowdActorBasePrefab;
    AppLogic::GuestColours GuestColours;
    AssetLink<Template> CrowdSpawnerEffect_IntervalSpawn;

    // Vehicles
    AssetLink<Template> CrowdSpawnerEffect_Vehicle;
    std::vector<AssetLink<Template>> CrowdSpawnerEffect_PrivateCarConfigList, CrowdSpawnerEffect_TaxiConfigList,
        CrowdSpawnerEffect_BusConfigList, CrowdSpawnerEffect_VICarConfigList;
    Vec2 CrowdSpawningInterval_vehicle{0.5f, 1.2f}; // the least seconds between two passengers of a large, a small wave
    float CrowdSpawnerEffect_CarSpeed = 5; // metres a second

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
        FIELDS(f, CrowdActorBasePrefab, GuestColours, CrowdSpawnerEffect_IntervalSpawn, ActorAnimTagList, ActorAnimList,
            ActorAnimGroupList, CrowdActorMoveAnimGroup, CrowdActorMoveEndAnimGroup, LuggageCrowdActorMoveAnimGroup,
            LuggageCrowdActorMoveEndAnimGroup, InteractionClickAccelerateTime, SadBubbleAppearingProbability,
            EmojiIconDict, PostponeUnlockLevel, MaxCoexistCount_Level, MaxCoexistCount_Devzone, PostponeProbability,
            PostponeDuration);
        FIELDS(f, CrowdSpawnerEffect_Vehicle, CrowdSpawnerEffect_PrivateCarConfigList,
            CrowdSpawnerEffect_TaxiConfigList, CrowdSpawnerEffect_BusConfigList, CrowdSpawnerEffect_VICarConfigList,
            CrowdSpawningInterval_vehicle, CrowdSpawnerEffect_CarSpeed);
    }

    /// Once the fields are read: lets the entries of every group find their animations.
    void ResolveAnimations();
    const ActorAnimGroup* FindActorAnimGroup(std::string_view name) const;
};

} // namespace AppLogic
