#pragma once

#include "app/Prelude.h"

#include <cstdint>
#include <map>
#include <optional>
#include <set>

namespace cfg {
struct GameCurrency;
}

namespace Vornet {
struct CurrencyRecord;
}

namespace AppLogic {

/// The balances of one scope: the account, or one map. Each is kept under its row's id, in the width of that row.
class CurrencyArchive {
public:
    CurrencyArchive() = default;
    explicit CurrencyArchive(const CurrencyRecord& record);
    CurrencyRecord ToRecord() const;

    /// None until the currency is first credited.
    std::optional<int64_t> Balance(const GameCurrency& currency) const;
    /// The balance stops at the limits of its width.
    void Change(const GameCurrency& currency, int64_t amount);
    /// Credits a starting amount, unless this scope has had it. Tells whether it did.
    bool ApplyDefaultValue(const GameCurrency& currency, int64_t amount);

private:
    std::map<int, int> _int32CurrencyMap;
    std::map<int, int64_t> _int64CurrencyMap;
    std::set<int> _defaultValueAppliedCurrencySet;
};

} // namespace AppLogic
