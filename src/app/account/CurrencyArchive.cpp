#include "app/account/CurrencyArchive.h"

#include "config/rows/GameItems.h"
#include "records/layout/AccountRecords.h"

#include <algorithm>
#include <limits>

namespace AppLogic {

namespace {

template <class Whole> std::optional<int64_t> EntryOf(const std::map<int, Whole>& balances, int id)
{
    const auto entry = balances.find(id);
    return entry == balances.end() ? std::nullopt : std::optional<int64_t>(entry->second);
}

template <class Whole> void AddSaturating(Whole& balance, int64_t amount)
{
    if (__builtin_add_overflow(balance, amount, &balance))
        balance = amount > 0 ? std::numeric_limits<Whole>::max() : std::numeric_limits<Whole>::min();
}

/// Only a damaged save holds one, and no income would pay it off.
template <class Whole> void ForgiveDebts(std::map<int, Whole>& balances)
{
    for (auto& [id, balance] : balances)
        balance = std::max<Whole>(balance, 0);
}

} // namespace

CurrencyArchive::CurrencyArchive(const CurrencyRecord& record)
    : _int32CurrencyMap(record.Int32CurrencyRecord),
      _int64CurrencyMap(record.Int64CurrencyRecord),
      _defaultValueAppliedCurrencySet(record.DefaultValueAppliedCurrencySet)
{
    ForgiveDebts(_int32CurrencyMap);
    ForgiveDebts(_int64CurrencyMap);
}

CurrencyRecord CurrencyArchive::ToRecord() const
{
    return {
        .Int32CurrencyRecord = _int32CurrencyMap,
        .Int64CurrencyRecord = _int64CurrencyMap,
        .DefaultValueAppliedCurrencySet = _defaultValueAppliedCurrencySet,
    };
}

std::optional<int64_t> CurrencyArchive::Balance(const GameCurrency& currency) const
{
    if (currency.ValueType == GameCurrencyValueType::Int)
        return EntryOf(_int32CurrencyMap, currency.Id);
    return EntryOf(_int64CurrencyMap, currency.Id);
}

void CurrencyArchive::Change(const GameCurrency& currency, int64_t amount)
{
    if (currency.ValueType == GameCurrencyValueType::Int)
        AddSaturating(_int32CurrencyMap[currency.Id], amount);
    else
        AddSaturating(_int64CurrencyMap[currency.Id], amount);
}

bool CurrencyArchive::ApplyDefaultValue(const GameCurrency& currency, int64_t amount)
{
    const bool isFirstTime = _defaultValueAppliedCurrencySet.insert(currency.Id).second;
    if (isFirstTime)
        Change(currency, amount);
    return isFirstTime;
}

} // namespace AppLogic
