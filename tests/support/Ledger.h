#pragma once

#include "config/TableManager.h"
#include "config/rows/GameItems.h"
#include "records/GameRecord.h"

#include <map>
#include <string>

/// A record as a flat list of whole numbers: "SimSystemRecord/DevZoneRecords/105/Level" is 4. Balances go by their
/// currency's name; a text, or a member of a set, ends its path and counts 1. Left out are zeros, fractions
/// (which are all times), and what only tells when the record was saved.
class Ledger {
public:
    using Entries = std::map<std::string, int64_t>;

    static Entries Of(Vornet::GameRecord record)
    {
        record.recordId = 0;
        record.dateTime = {};
        record.transactionName = {};
        record.AccountSystemRecord.LastSyncTime = 0;
        Ledger ledger;
        ledger.Enter("", record);
        return std::move(ledger._entries);
    }

private:
    template <class T> void Enter(const std::string& path, const T& value)
    {
        if constexpr (Platform::HasFields<T>) {
            auto enterField = [&](const char* name, const auto& field) { Enter(path + name + "/", field); };
            Platform::ReadFields(value, enterField);
        } else if constexpr (!std::is_floating_point_v<T>) {
            if (value != T{})
                _entries[path] = static_cast<int64_t>(value);
        }
    }

    void Enter(const std::string& path, const std::string& text) { Enter(path + text + "/", !text.empty()); }
    void Enter(const std::string& path, const Vornet::RecordText& text) { Enter(path, std::string(text)); }

    void Enter(const std::string& path, const Vornet::RecordIdSet& ids)
    {
        for (const int id : ids)
            Enter(path, std::to_string(id));
    }

    template <class Element> void Enter(const std::string& path, const Vornet::RecordList<Element>& list)
    {
        for (size_t index = 0; index < list.size(); ++index)
            Enter(path + std::to_string(index) + "/", list[index]);
    }

    template <class Value, class Key> void Enter(const std::string& path, const Vornet::RecordMap<Value, Key>& map)
    {
        for (const auto& [key, value] : map)
            Enter(path + std::to_string(static_cast<int>(key)) + "/", value);
    }

    void Enter(const std::string& path, const Vornet::CurrencyRecord& balances)
    {
        const auto enterAll = [&](const auto& amounts) {
            for (const auto& [id, amount] : amounts)
                Enter(path + Platform::ToString(AppLogic::TableManager::Tables().TbGameCurrency.Get(id).CurrencyType)
                        + "/",
                    amount);
        };
        enterAll(balances.Int32CurrencyRecord);
        enterAll(balances.Int64CurrencyRecord);
    }

    Entries _entries;
};
