#pragma once

#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(BattlePassRecordVersion, int, NoVersion, Init);
NAMED_ENUM(BattlePassState, int, Uninitialized = -1, Locked, Preview, Activation, Settlement, Cooling);

/// One season pass. Collected rewards are pass levels, from 1.
struct BattlePassRecord {
    int Level = 0;
    int CurrExp = 0;
    double ActivationTimestamp = 0;
    BattlePassState CurrState = BattlePassState::Locked;
    RecordIdSet CollectedRewards_Free;
    RecordIdSet CollectedRewards_Premium;
    RecordIdSet CollectedRewards_Luxury;
    bool HasUnlockedPremium = false;
    bool HasUnlockedLuxury = false;
    RecordIdSet CollectedExtraRewards_Free = std::set<int>(); // these three are unused, always empty
    RecordIdSet CollectedExtraRewards_Premium = std::set<int>();
    RecordIdSet CollectedExtraRewards_Luxury = std::set<int>();

    template <class F> void Fields(F& f)
    {
        f("Level", Level);
        f("CurrExp", CurrExp);
        f("ActivationTimestamp", ActivationTimestamp);
        f("CurrState", CurrState);
        f("CollectedRewards_Free", CollectedRewards_Free);
        f("CollectedRewards_Premium", CollectedRewards_Premium);
        f("CollectedRewards_Luxury", CollectedRewards_Luxury);
        f("HasUnlockedPremium", HasUnlockedPremium);
        f("HasUnlockedLuxury", HasUnlockedLuxury);
        f("CollectedExtraRewards_Free", CollectedExtraRewards_Free);
        f("CollectedExtraRewards_Premium", CollectedExtraRewards_Premium);
        f("CollectedExtraRewards_Luxury", CollectedExtraRewards_Luxury);
    }
};

struct BattlePassSystemRecord {
    BattlePassRecordVersion Version = BattlePassRecordVersion::NoVersion;
    RecordMap<BattlePassRecord> BattlePassRecordDict; // by pass id

    template <class F> void Fields(F& f)
    {
        f("Version", Version);
        f("BattlePassRecordDict", BattlePassRecordDict);
    }
};

} // namespace Vornet
