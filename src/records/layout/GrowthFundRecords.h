#pragma once

#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(GrowthFundSystemVersion, int, NoVersion, Init);

struct GrowthFundGradeRecord {
    RecordIdSet RewardAppliedTargetIdSet;

    template <class F> void Fields(F& f) { f("RewardAppliedTargetIdSet", RewardAppliedTargetIdSet); }
};

struct GrowthFundRecord {
    RecordMap<GrowthFundGradeRecord> GradeRecords; // by grade id

    template <class F> void Fields(F& f) { f("GradeRecords", GradeRecords); }
};

struct GrowthFundSystemRecord {
    GrowthFundSystemVersion GrowthFundVersion = GrowthFundSystemVersion::NoVersion;
    RecordMap<GrowthFundRecord> SimLevelGrowthFundRecords; // by map id
    RecordIdSet PurchasedGradeIdSet;

    template <class F> void Fields(F& f)
    {
        f("GrowthFundVersion", GrowthFundVersion);
        f("SimLevelGrowthFundRecords", SimLevelGrowthFundRecords);
        f("PurchasedGradeIdSet", PurchasedGradeIdSet);
    }
};

} // namespace Vornet
