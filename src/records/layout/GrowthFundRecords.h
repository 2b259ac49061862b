/*
 * Stores which growth fund rewards have been applied, by map, then by grade, then as a set of
 * target ids.
 */
#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(GrowthFundSystemVersion, int, NoVersion, Init);

struct GrowthFundGradeRecord {
    RecordIdSet RewardAppliedTargetIdSet;

    template <class F> void Fields(F& f) { FIELDS(f, RewardAppliedTargetIdSet); }
};

struct GrowthFundRecord {
    RecordMap<GrowthFundGradeRecord> GradeRecords; // by grade id

    template <class F> void Fields(F& f) { FIELDS(f, GradeRecords); }
};

struct GrowthFundSystemRecord {
    GrowthFundSystemVersion GrowthFundVersion = GrowthFundSystemVersion::NoVersion;
    RecordMap<GrowthFundRecord> SimLevelGrowthFundRecords; // by map id
    // Kept beside the maps and not inside them, so a purchased grade is recorded once, whatever
    // the number of maps.
    RecordIdSet PurchasedGradeIdSet;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, GrowthFundVersion, SimLevelGrowthFundRecords, PurchasedGradeIdSet);
    }
};

} // namespace Vornet
