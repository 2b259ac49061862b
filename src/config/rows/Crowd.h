#pragma once

#include "config/enums/CrowdEnums.h"
#include "platform/core/Fields.h"

#include <string>
#include <vector>

namespace cfg {

struct FloatRange {
    static constexpr int TypeId = -2028306103;

    float Min = 0;
    float Max = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Min, Max); }
};

struct LuggageInfo {
    static constexpr int TypeId = 1949396476;

    int Id = 0;
    std::string PrefabPath;

    template <class F> void Fields(F& f) { FIELDS(f, Id, PrefabPath); }
};

/// One kind of passenger.
struct CrowdActorInfo {
    static constexpr int TypeId = 1134360350;

    int Id = 0;
    float Speed = 0; // metres a second
    float Weight = 0; // among the map's VIP kinds, or among its ordinary ones
    std::string AnimTag;
    bool IsVip = false;
    std::string ActorPrefabPath;
    bool HasLuggage = false;
    int LuggageId = 0;
    const LuggageInfo* LuggageId_Ref = nullptr;
    LuggageSlotType LuggageSlot{};
    bool GivenLuggageWhenCheckIn = false;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id, Speed, Weight, AnimTag, IsVip, ActorPrefabPath, HasLuggage);
        f("LuggageId", LuggageId, LuggageId_Ref);
        FIELDS(f, LuggageSlot, GivenLuggageWhenCheckIn);
    }
};

/// A source of speech bubbles, which shows one at a time. Times are seconds.
struct SimActorLinesContainerInfo {
    static constexpr int TypeId = -1684475626;

    int Id = 0;
    float DisplayDelay = 0;
    float DisplayDuration = 0;
    FloatRange CoolDownDurationRange;

    template <class F> void Fields(F& f) { FIELDS(f, Id, DisplayDelay, DisplayDuration, CoolDownDurationRange); }
};

struct SimActorLinesInfo {
    static constexpr int TypeId = 1368011911;

    int Weight = 0;
    std::string LinesIDT; // empty: the emoji alone
    SimActorLinesEmojiType EmojiType{};

    template <class F> void Fields(F& f) { FIELDS(f, Weight, LinesIDT, EmojiType); }
};

/// Lines of which each bubble draws one by weight.
struct SimActorLinesGroupInfo {
    static constexpr int TypeId = 447915924;

    int Id = 0;
    std::vector<SimActorLinesInfo> LinesInGrp;

    template <class F> void Fields(F& f) { FIELDS(f, Id, LinesInGrp); }
};

} // namespace cfg
