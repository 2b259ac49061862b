#pragma once

#include "app/Prelude.h"
#include "platform/content/Asset.h"
#include "platform/scene/Template.h"

#include <span>
#include <vector>

namespace AppLogic {

/// A prop that hangs on a named node of a passenger's model.
struct ActorSlotEffect {
    std::string SlotName;
    std::vector<AssetLink<Template>> AssetList;

    template <class F> void Fields(F& f) { FIELDS(f, SlotName, AssetList); }
};

/// One clip that passengers can play.
struct ActorAnim {
    std::string Name; // the clip's
    float PlaySpeed = 1;
    bool IsMoveAnim = false; // a walk, which plays as fast as the passenger moves
    float MoveSpeed = 2.2f; // at which a walk plays at speed 1
    std::vector<std::string> TagList; // the kinds of passenger that it suits
    std::vector<ActorSlotEffect> EffectList;

    template <class F> void Fields(F& f) { FIELDS(f, Name, PlaySpeed, IsMoveAnim, MoveSpeed, TagList, EffectList); }

    float GetPlaySpeedByMoveSpeed(float moveSpeed) const { return IsMoveAnim ? moveSpeed / MoveSpeed : PlaySpeed; }
};

/// Animations that can stand in for each other.
struct ActorAnimGroup {
    struct AnimConfig {
        std::string Name;
        bool IsFirstRandom = true; // may be drawn when the group starts
        bool IsRepeatRandom = false; // when its clip ends, another is drawn
        int RandomWeight = 1;
        const ActorAnim* Anim = nullptr; // found by `Init`

        template <class F> void Fields(F& f) { FIELDS(f, Name, IsFirstRandom, IsRepeatRandom, RandomWeight); }

        bool Suits(std::string_view tag, bool firstPlay) const;
    };

    std::string Name;
    bool IsRandomAnim = false; // draws again now and then
    Vec2 RandomAnimInterval{3, 15}; // seconds
    float RandomAnimProbability = 0.3f;
    std::vector<AnimConfig> AnimConfigList;
    std::vector<ActorSlotEffect> EffectList;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Name, IsRandomAnim, RandomAnimInterval, RandomAnimProbability, AnimConfigList, EffectList);
    }

    void Init(std::span<const ActorAnim> animations);
    /// By weight; none when no entry suits the tag.
    const AnimConfig* GetRandomAnim(std::string_view needTag, bool firstPlay) const;
};

} // namespace AppLogic
