#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(AccountRecordVersion, int, NoVersion, Init);

/// The balances of one scope, by currency row id. A currency without an entry counts as 0.
struct CurrencyRecord {
    RecordMap<int> Int32CurrencyRecord;
    RecordMap<std::int64_t> Int64CurrencyRecord;
    RecordMap<double> DoubleCurrencyRecord; // unused, always null
    RecordIdSet DefaultValueAppliedCurrencySet; // currencies whose starting amount has been credited

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Int32CurrencyRecord, Int64CurrencyRecord, DoubleCurrencyRecord, DefaultValueAppliedCurrencySet);
    }
};

struct AccountSystemRecord {
    AccountRecordVersion AccountVersion = AccountRecordVersion::NoVersion;
    CurrencyRecord AccountCurrencyRecord;
    RecordMap<CurrencyRecord> SimLevelCurrencyRecord; // by map id
    bool IsNoAds = false;
    double FirstLoginTimeStamp = 0; // unused
    RecordMap<int> ManagerNumDic; // employee buff id to count, zeros included
    std::int64_t LastSyncTime = 0; // Unix seconds of the last daily check
    std::int64_t FirstLoginTime = 0; // and of the first; 0: none yet
    bool IsSocialLogined = false;
    int GlobalRating = 0; // only read to compare a cloud save with the running game

    template <class F> void Fields(F& f)
    {
        FIELDS(f, AccountVersion, AccountCurrencyRecord, SimLevelCurrencyRecord, IsNoAds, FirstLoginTimeStamp,
            ManagerNumDic, LastSyncTime, FirstLoginTime, IsSocialLogined, GlobalRating);
    }
};

} // namespace Vornet
