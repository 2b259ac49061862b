/*
 * Lays out the saved state of several smaller features: extra cash, investment, and shop and
 * free-cheat triggers. `GameAdditionalFeatureSystemRecord` gathers them under one version, and the
 * obsolete form beside it covers a part of the same state. Each `Fields` passes its record's
 * members to a visitor in the order of their declaration.
 */
#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(GameAdditionalFeatureRecordVersion, int, NoVersion, Init);

struct GameFeatureExtraCashRecord {
    // In these records the mark stands on types made only of numbers, flags, enums and other
    // marked types. `GameAdditionalFeatureSystemRecord` holds a text and doesn't carry it.
    static constexpr bool IsRaw = true;

    double LastTriggerTimeStamp = 0;
    int ShopTriggerTimesInDay = 0;
    double ShopExtraCashLastTriggerTimeStamp = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, LastTriggerTimeStamp, ShopTriggerTimesInDay, ShopExtraCashLastTriggerTimeStamp);
    }
};

struct GameFeatureInvestRecord {
    static constexpr bool IsRaw = true;

    double LastTriggerTimeStamp = 0;
    double LastInvestTimeStamp = 0; // the game clock in the device's time zone
    std::int64_t InvestmentBase = 0;
    bool InvestRewardClaimed = false; // true while no investment runs

    template <class F> void Fields(F& f)
    {
        FIELDS(f, LastTriggerTimeStamp, LastInvestTimeStamp, InvestmentBase, InvestRewardClaimed);
    }
};

struct GameAdditionalFeatureSystemRecord {
    RecordText VersionStr; // always null
    // Starts as `NoVersion`, so a record that was never filled can be told from one whose values
    // are really 0.
    GameAdditionalFeatureRecordVersion Version = GameAdditionalFeatureRecordVersion::NoVersion;
    GameFeatureExtraCashRecord ExtraCashRecord;
    int ShopDiamondTriggerCountInDay = 0;
    GameFeatureInvestRecord InvestRecord;
    double FreeCheatLastTriggerTimeStamp = 0;

    template <class F> void Fields(F& f)
    {
        // A new member has to be named here too, or the visitor never gets it.
        FIELDS(f, VersionStr, Version, ExtraCashRecord, ShopDiamondTriggerCountInDay, InvestRecord,
            FreeCheatLastTriggerTimeStamp);
    }
};

/// The earlier form: never filled, and read only when `GameAdditionalFeatureSystemRecord` has no version.
struct GameAdditionalFeatureSystemRecordObsolete {
    static constexpr bool IsRaw = true;

    GameAdditionalFeatureRecordVersion Version = GameAdditionalFeatureRecordVersion::NoVersion;
    int FreeGachaBoxFeatureTriggerCount = 0; // unused
    // Shares its type with the current form, so a change to `GameFeatureExtraCashRecord` alters
    // both layouts.
    GameFeatureExtraCashRecord ExtraCashRecord;
    int ShopDiamondTriggerCountInDay = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Version, FreeGachaBoxFeatureTriggerCount, ExtraCashRecord, ShopDiamondTriggerCountInDay);
    }
};

} // namespace Vornet
