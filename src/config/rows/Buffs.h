#pragma once

#include "config/ConfigBean.h"
#include "platform/core/Enums.h"
#include "platform/core/Fields.h"

#include <string>

namespace cfg {

NAMED_ENUM(CommonBuffType, int, None, OfflineMaxTime, OfflineProfit, AllProfit, OrderProfit, LikesCollectSpeedBonus,
    AutoCollectLikes, RankPoints);

/// A figure that a level of a zone or facility provides. Only the first of a kind counts: see FirstOf.
struct BuffInfo : ConfigBean {
    using Members = Family<struct BuffInfo_Cash, struct BuffInfo_Tip, struct BuffInfo_Customer, struct BuffInfo_Power,
        struct BuffInfo_MaxCrowdCount, struct BuffInfo_MaxStandCount, struct BuffInfo_InteractionTime,
        struct BuffInfo_InteractionTimeReduction, struct BuffInfo_LikesGenPerSec, struct BuffInfo_LikesStorageCount>;
};

struct BuffInfo_Cash : MemberOf<BuffInfo, -1193656535> {
    int Value = 0; // per finished service

    template <class F> void Fields(F& f) { FIELDS(f, Value); }
};

struct BuffInfo_Tip : MemberOf<BuffInfo, -177035803> {
    int Value = 0; // before the cash multiple

    template <class F> void Fields(F& f) { FIELDS(f, Value); }
};

struct BuffInfo_Customer : MemberOf<BuffInfo, 1488869588> {
    int Value = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Value); }
};

struct BuffInfo_Power : MemberOf<BuffInfo, 1663779791> {
    int Value = 0; // generated

    template <class F> void Fields(F& f) { FIELDS(f, Value); }
};

/// Without this figure the capacity is the number of active interaction points.
struct BuffInfo_MaxCrowdCount : MemberOf<BuffInfo, 279089584> {
    int Value = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Value); }
};

struct BuffInfo_MaxStandCount : MemberOf<BuffInfo, -212207577> {
    int Value = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Value); }
};

struct BuffInfo_InteractionTime : MemberOf<BuffInfo, 890929737> {
    float Value = 0; // real seconds

    template <class F> void Fields(F& f) { FIELDS(f, Value); }
};

struct BuffInfo_InteractionTimeReduction : MemberOf<BuffInfo, -846540246> {
    float Value = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Value); }
};

struct BuffInfo_LikesGenPerSec : MemberOf<BuffInfo, -1700398722> {
    float Value = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Value); }
};

struct BuffInfo_LikesStorageCount : MemberOf<BuffInfo, -1959449350> {
    int Value = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Value); }
};

/// A running cost of a level of a zone or facility.
struct ConsumeInfo : ConfigBean {
    using Members = Family<struct ConsumeInfo_Power>;
};

struct ConsumeInfo_Power : MemberOf<ConsumeInfo, 1215150376> {
    int Value = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Value); }
};

/// How a kind of account-wide bonus is shown.
struct BuffTypeData {
    static constexpr int TypeId = -1032087937;

    int Id = 0;
    CommonBuffType BuffType{};
    std::string Name;
    std::string Desc;
    std::string Icon;

    template <class F> void Fields(F& f) { FIELDS(f, Id, BuffType, Name, Desc, Icon); }
};

} // namespace cfg
