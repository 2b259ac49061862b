#pragma once

#include "platform/core/Text.h"

#include <memory>
#include <stdexcept>
#include <string_view>

namespace Vornet {

struct GameRecord;

/// The bytes or the text are not a save that this build can read.
class RecordFormatError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

Platform::Bytes EncodeGameRecord(const GameRecord& record);

/// None for the null record. Bytes after the record are ignored, unless they show that it has lost parts. Throws
/// `RecordFormatError`.
std::unique_ptr<GameRecord> DecodeGameRecord(Platform::ByteView bytes);

/// The bytes behind the Base64 text of a cloud save. Throws `RecordFormatError`.
Platform::Bytes BytesOfSaveText(std::string_view text);

} // namespace Vornet
