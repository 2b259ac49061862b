#pragma once

#include "platform/core/Text.h"

#include <functional>
#include <map>

namespace Content {

/// The binary files of the tables, by file name.
using TableFiles = std::map<std::string, Platform::Bytes>;

/// Hears of a breach. `where` names file, row and field.
using Refusal = std::function<void(std::string_view where, std::string_view why)>;

/// "tables/TbDevZone.json"
std::string SourceOfTable(std::string_view table);

/// Turns the text of each table into its file. A table whose text is refused gets none.
TableFiles CompileTables(const std::function<std::string(const std::string& source)>& readText, const Refusal& refuse);

} // namespace Content
