#pragma once

#include "config/Tables.h"

namespace Vornet {

/// Loads the tables on first use and keeps them for the rest of the run.
class TableManager {
public:
    /// Throws when a file is missing or damaged; the next call then starts again from the first table.
    static const cfg::Tables& Tables();

private:
    static void ReloadTable();
    static cfg::TableByteReader LoadTableByteReader(const std::string& fileName);
};

} // namespace Vornet
