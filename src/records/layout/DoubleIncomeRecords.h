/*
 * Lays out the saved double-income buff, with its end time and activation counters, in a current
 * and an earlier form.
 */
#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(DoubleIncomeRecordVersion, int, NoVersion, Init);

struct DoubleIncomeRecord {
    RecordText VersionStr; // always null
    // `NoVersion` marks a record that was never filled, and it is what makes the earlier form
    // count.
    DoubleIncomeRecordVersion Version = DoubleIncomeRecordVersion::NoVersion;
    double BuffEndTime = 0;
    int ActivationCount = 0;
    int AdsActivationCount = 0;
    // Has no counterpart in the earlier form, which therefore can't supply a value for it.
    int ProcessPointCount = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, VersionStr, Version, BuffEndTime, ActivationCount, AdsActivationCount, ProcessPointCount);
    }
};

/// The earlier form: never filled, and read only when `DoubleIncomeRecord` has no version.
struct DoubleIncomeRecordObsolete {
    static constexpr bool IsRaw = true;

    DoubleIncomeRecordVersion Version = DoubleIncomeRecordVersion::NoVersion;
    double BuffEndTime = 0;
    int ActivationCount = 0;
    int AdsActivationCount = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Version, BuffEndTime, ActivationCount, AdsActivationCount); }
};

} // namespace Vornet
