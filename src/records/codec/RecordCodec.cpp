#include "records/codec/RecordCodec.h"

#include "records/GameRecord.h"
#include "records/codec/RecordReader.h"
#include "records/codec/RecordWriter.h"

namespace Vornet {

Platform::Bytes EncodeGameRecord(const GameRecord& record)
{
    return RecordWriter::Encode(record);
}

std::unique_ptr<GameRecord> DecodeGameRecord(Platform::ByteView bytes)
{
    if (!bytes.empty() && bytes[0] == Wire::AbsentRecord)
        return nullptr;
    if (!bytes.empty() && bytes[0] == 0) // what a file system leaves of a file that it has lost: zeros
        throw RecordFormatError("The record has no members");
    return std::make_unique<GameRecord>(RecordReader::Decode<GameRecord>(bytes));
}

Platform::Bytes BytesOfSaveText(std::string_view text)
{
    auto bytes = Platform::FromBase64(text);
    if (!bytes)
        throw RecordFormatError(Platform::Fill("A save text of {0} characters is not Base64", text.size()));
    return std::move(*bytes);
}

} // namespace Vornet
