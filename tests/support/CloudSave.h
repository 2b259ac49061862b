#pragma once

#include "platform/core/Text.h"
#include "records/GameRecord.h"
#include "records/codec/RecordCodec.h"

/// The text of a cloud slot that another device has uploaded.
inline std::string CloudSave(int rating, int64_t diamonds)
{
    Vornet::GameRecord record{.recordId = 1, .version = Vornet::GameRecordVersion::InitialVersion};
    record.AccountSystemRecord.GlobalRating = rating;
    record.AccountSystemRecord.AccountCurrencyRecord = {
        .Int64CurrencyRecord = {{2, diamonds}}, .DefaultValueAppliedCurrencySet = {2}};
    return Platform::ToBase64(Vornet::EncodeGameRecord(record));
}
