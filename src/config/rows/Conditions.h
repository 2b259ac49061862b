#pragma once

#include "config/ConfigBean.h"
#include "platform/core/Fields.h"

namespace cfg {

struct DevZoneInfo;

/// What must hold before something unlocks. A list of conditions holds when every one does.
struct ConditionBase : ConfigBean {
    using Members =
        Family<struct Condition_DevZoneLevel, struct Condition_SelfDevZoneLevel, struct Condition_GlobalLevel,
            struct Condition_SimLevelScore, struct Condition_GlobalGachaTimes, struct Condition_GoodsItemSoldOut>;
};

/// A zone of the current map has reached a level.
struct Condition_DevZoneLevel : MemberOf<ConditionBase, 128188527> {
    int Id = 0;
    const DevZoneInfo* Id_Ref = nullptr;
    int Level = 0;

    template <class F> void Fields(F& f)
    {
        f("Id", Id, Id_Ref);
        FIELDS(f, Level);
    }
};

/// The owner's zone has reached a level.
struct Condition_SelfDevZoneLevel : MemberOf<ConditionBase, 1653263323> {
    int Level = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Level); }
};

/// The global rating has reached a level.
struct Condition_GlobalLevel : MemberOf<ConditionBase, 1647272533> {
    int Level = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Level); }
};

/// The global rating has reached a score, whichever map is named.
struct Condition_SimLevelScore : MemberOf<ConditionBase, 389254489> {
    int SimLevelId = 0;
    int TargetScore = 0;

    template <class F> void Fields(F& f) { FIELDS(f, SimLevelId, TargetScore); }
};

/// `GachaTimes` draws were made, in both gacha versions together.
struct Condition_GlobalGachaTimes : MemberOf<ConditionBase, 867237555> {
    int GachaTimes = 0;

    template <class F> void Fields(F& f) { FIELDS(f, GachaTimes); }
};

struct Condition_GoodsItemSoldOut : MemberOf<ConditionBase, 1620661725> {
    int GoodsItemId = 0;

    template <class F> void Fields(F& f) { FIELDS(f, GoodsItemId); }
};

} // namespace cfg
