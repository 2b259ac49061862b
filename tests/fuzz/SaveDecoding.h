#pragma once

#include "records/GameRecord.h"
#include "records/codec/RecordCodec.h"

/// What holds for any bytes: they are refused, or give a record that survives being saved and loaded unchanged.
inline bool IsRefusedOrStable(Platform::ByteView bytes)
{
    using namespace Vornet;
    std::unique_ptr<GameRecord> record;
    try {
        record = DecodeGameRecord(bytes);
    } catch (const RecordFormatError&) {
        return true;
    }
    if (!record)
        return true;

    const Platform::Bytes saved = EncodeGameRecord(*record);
    return EncodeGameRecord(*DecodeGameRecord(saved)) == saved;
}
