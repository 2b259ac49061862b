#include "records/codec/RecordCodec.h"

#include "records/GameRecord.h"
#include "records/codec/RecordReader.h"
#include "records/codec/RecordWriter.h"

namespace Vornet {

namespace {

/// True when zeros amid the bytes have ended a list or a text too soon: the rest then reads as a smaller record, with
/// bytes left over behind it that no longer belong to anything.
bool HasLostParts(const GameRecord& record, Platform::ByteView bytes)
{
    const Platform::Bytes whole = EncodeGameRecord(record);
    return whole.size() < bytes.size() && !std::ranges::equal(whole, bytes.first(whole.size()));
}

} // namespace

Platform::Bytes EncodeGameRecord(const GameRecord& record)
{
    return RecordWriter::Encode(record);
}

std::unique_ptr<GameRecord> DecodeGameRecord(Platform::ByteView bytes)
{
    if (!bytes.empty() && bytes[0] == Wire::AbsentRecord)
        return nullptr;

    RecordReader reader(bytes);
    auto record = std::make_unique<GameRecord>(reader.Next<GameRecord>());
    if (!reader.IsAtEnd() && HasLostParts(*record, bytes))
        throw RecordFormatError("Parts of the record are missing");
    return record;
}

Platform::Bytes BytesOfSaveText(std::string_view text)
{
    auto bytes = Platform::FromBase64(text);
    if (!bytes)
        throw RecordFormatError(Platform::Fill("A save text of {0} characters is not Base64", text.size()));
    return std::move(*bytes);
}

} // namespace Vornet
