#pragma once

#include "config/Tables.h"
#include "config/format/RowWriter.h"
#include "config/rows/AllRows.h"
#include "platform/content/Assets.h"
#include "support/TestGame.h"

/// Options for a game in which one table holds these rows in place of its own.
template <class Row> TestGameOptions WithRows(std::string_view table, const std::vector<Row>& rows)
{
    const Platform::Bytes bytes = cfg::WriteRows(rows);
    return {.BeforeLaunch = [path = "Data/" + cfg::Tables::FileNameOf(table), bytes](Platform::Host& host) {
        host.Assets().AddResource(path, std::string(bytes.begin(), bytes.end()));
    }};
}
