#pragma once

#include "config/ConfigBean.h"

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace cfg {

[[noreturn]] void ThrowNoRow(std::string_view table, int key);

/// Rows in file order, found by key. The key is the row's first field of the key's type.
template <class Key, class Row, class StoredRow = Row> class KeyedTable {
public:
    using Stored = StoredRow;

    const std::vector<Stored>& DataList() const { return _dataList; }
    /// For lookups only: it is walked in no particular order.
    const std::unordered_map<Key, const Row*>& DataMap() const { return _dataMap; }

    const Row* GetOrDefault(Key key) const
    {
        const auto found = _dataMap.find(key);
        return found == _dataMap.end() ? nullptr : found->second;
    }

    /// Throws std::out_of_range: "TbCrowdActor: no row 812".
    const Row& Get(Key key) const
    {
        const Row* row = GetOrDefault(key);
        if (!row)
            ThrowNoRow(_name, static_cast<int>(key));
        return *row;
    }

    const Row& operator[](Key key) const { return Get(key); }

private:
    friend class TableLoading;

    std::string_view _name;
    std::vector<Stored> _dataList;
    std::unordered_map<Key, const Row*> _dataMap;
};

/// A keyed table whose rows are members of a family.
template <class Key, class Base> using FamilyTable = KeyedTable<Key, Base, OneOf<Base>>;

/// Rows that are unique both by id and by kind.
template <class Kind, class Row> class TwoIndexTable : public KeyedTable<int, Row> {
public:
    const Row* GetById(int id) const { return this->GetOrDefault(id); }

protected:
    const Row* GetByKind(Kind kind) const
    {
        const auto found = _byKind.find(kind);
        return found == _byKind.end() ? nullptr : found->second;
    }

private:
    friend class TableLoading;

    std::unordered_map<Kind, const Row*> _byKind;
};

/// Exactly one row: `tables.TbRankConfig->RankUnlockLevel`.
template <class Row> class SingleRowTable {
public:
    using Stored = Row;

    const std::vector<Row>& DataList() const { return _dataList; }
    const Row* operator->() const { return &_dataList.at(0); }

private:
    friend class TableLoading;

    std::vector<Row> _dataList;
};

} // namespace cfg
