/*
 * Lays out the saved season passes, keyed by pass id under one version, each with its level,
 * state, unlocked tracks and collected rewards.
 */
#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(BattlePassRecordVersion, int, NoVersion, Init);
// Counting starts at -1, so `Locked` is 0 and `Cooling` is 4. A state inserted in between would
// change the numbers of those after it.
NAMED_ENUM(BattlePassState, int, Uninitialized = -1, Locked, Preview, Activation, Settlement, Cooling);

/// One season pass. Collected rewards are pass levels, from 1.
struct BattlePassRecord {
    int Level = 0;
    int CurrExp = 0;
    double ActivationTimestamp = 0;
    BattlePassState CurrState = BattlePassState::Locked;
    // Each track has a set of its own: level 5 collected here leaves level 5 of the premium and
    // luxury tracks open.
    RecordIdSet CollectedRewards_Free;
    RecordIdSet CollectedRewards_Premium;
    RecordIdSet CollectedRewards_Luxury;
    bool HasUnlockedPremium = false;
    bool HasUnlockedLuxury = false;
    // Given an empty set explicitly, while the three sets above keep the default of `RecordIdSet`.
    RecordIdSet CollectedExtraRewards_Free = std::set<int>(); // these three are unused, always empty
    RecordIdSet CollectedExtraRewards_Premium = std::set<int>();
    RecordIdSet CollectedExtraRewards_Luxury = std::set<int>();

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Level, CurrExp, ActivationTimestamp, CurrState, CollectedRewards_Free, CollectedRewards_Premium,
            CollectedRewards_Luxury, HasUnlockedPremium, HasUnlockedLuxury, CollectedExtraRewards_Free,
            CollectedExtraRewards_Premium, CollectedExtraRewards_Luxury);
    }
};

struct BattlePassSystemRecord {
    BattlePassRecordVersion Version = BattlePassRecordVersion::NoVersion;
    RecordMap<BattlePassRecord> BattlePassRecordDict; // by pass id

    template <class F> void Fields(F& f) { FIELDS(f, Version, BattlePassRecordDict); }
};

} // namespace Vornet
