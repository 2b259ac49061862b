#pragma once

#include "config/Tables.h"
#include "content/tables/TableFiles.h"

namespace Content {

/// What the game takes for granted about its tables, and loading doesn't enforce.
struct TableCheck {
    const cfg::Tables& Tables;
    std::function<bool(std::string_view id)> HasText;
    std::function<bool(std::string_view address)> HasAsset;
    Refusal OnBreach;

    void Run() const;

    void Refuse(
        std::string_view table, const Platform::FillArgument& row, std::string_view field, std::string_view why) const;
};

/// Every reference has its row, every text and address exists, every enumerator has a name.
void CheckTableFields(const TableCheck& check);
/// Zones and facilities: their levels, prices, stars, conditions and power.
void CheckZoneTables(const TableCheck& check);

} // namespace Content
