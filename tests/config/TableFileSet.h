#pragma once

#include "config/Tables.h"
#include "config/format/RowWriter.h"
#include "config/format/TableByteReader.h"
#include "config/rows/AllRows.h"

#include <map>

/// The least files that load: no rows, or one of defaults. A test replaces those that it cares about.
struct TableFileSet {
    std::vector<std::string> Names; // in the order of loading
    std::map<std::string, Platform::Bytes> Files;

    TableFileSet()
    {
        cfg::ForEachField(cfg::Tables(), [&]<class Table>(const char* name, const Table&) {
            Names.push_back(name);
            if constexpr (cfg::IsInstance<Table, cfg::SingleRowTable>)
                Put<typename Table::Stored>(name, {{}});
            else
                (*this)[name] = {0};
        });
    }

    Platform::Bytes& operator[](std::string_view table) { return Files[cfg::Tables::FileNameOf(table)]; }
    template <class Row> void Put(std::string_view table, const std::vector<Row>& rows)
    {
        (*this)[table] = cfg::WriteRows(rows);
    }

    cfg::Tables Load() const
    {
        return cfg::Tables([this](const std::string& file) { return cfg::TableByteReader(Files.at(file)); });
    }
};
