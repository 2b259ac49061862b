/*
 * Turns table files into linked rows in two passes. The first takes the tables in the order of
 * Fields, reads each file's rows and indexes them by key. The second walks the records and points
 * each companion at the row its key names, which has to wait until all tables are filled. Indexes
 * and companions are raw pointers to the rows, so the row vectors must not grow or be replaced
 * afterwards.
 */
#include "config/Tables.h"

#include "config/format/RowReader.h"
#include "config/rows/AllRows.h"

#include <algorithm>
#include <cctype>

namespace cfg {

using Platform::Fill;

/// Fills the tables of each shape from their files.
class TableLoading {
public:
    TableLoading(std::string_view table, TableByteReader bytes) : _table(table), _bytes(std::move(bytes)) { }

    template <class Key, class Row, class Stored> void Load(KeyedTable<Key, Row, Stored>& table)
    {
        table._name = _table;
        // A negative row count is taken as 0 and gives an empty table.
        ReadRows(table._dataList, std::max(ReadRowCount(), 0));
        Index(table._dataList, table._dataMap);
    }

    template <class Kind, class Row> void Load(TwoIndexTable<Kind, Row>& table)
    {
        Load(static_cast<KeyedTable<int, Row>&>(table));
        // The kind index points into the rows that the call above has read. A kind that occurs
        // twice fails the load just as a duplicate id does.
        Index(table.DataList(), table._byKind);
    }

    template <class Row> void Load(SingleRowTable<Row>& table)
    {
        if (ReadRowCount() != 1)
            throw TableFormatError(Fill("{0}: table mode=one, but size != 1", _table));
        ReadRows(table._dataList, 1);
    }

private:
    /// Adds to an error where in the file it happened.
    auto Located(auto read)
    {
        try {
            return read();
        } catch (const TableFormatError& error) {
            // The field is the one that RowReader entered last, so an error inside a nested record
            // carries the inner field's name.
            throw TableFormatError(
                Fill("{0}: byte {1}, field {2}: {3}", _table, _bytes.Position(), _rows.Field(), error.what()));
        }
    }

    int ReadRowCount()
    {
        return Located([&] { return _bytes.ReadSize(); });
    }

    template <class Stored> void ReadRows(std::vector<Stored>& rows, int count)
    {
        Located([&] {
            // The count is checked against the bytes left before memory is set aside for it.
            rows.resize(_rows.CheckCount(count));
            for (Stored& row : rows)
                _rows.Read(row);
        });
    }

    template <class Stored, class Key, class Row>
    void Index(const std::vector<Stored>& rows, std::unordered_map<Key, const Row*>& index) const
    {
        index.reserve(rows.size());
        for (const Stored& stored : rows) {
            // A family's member is seen here as its base, so the key must be among the base's own
            // fields.
            WithRow(stored, [&](const Row& row) {
                const auto [field, key] = KeyOf<Key>(row);
                if (!index.emplace(key, &row).second) {
                    // The size counts the rows accepted so far: with keys 5, 7, 5 the third
                    // emplace fails at size 2 and the error names row 3.
                    throw TableFormatError(
                        Fill("{0}: row {1}, field {2}: duplicate key {3}", _table, index.size() + 1, field, key));
                }
            });
        }
    }

    template <class Key> static std::pair<const char*, Key> KeyOf(const auto& row)
    {
        std::pair<const char*, Key> key{};
        ForEachField(row, [&]<class T>(const char* name, const T& value, auto&...) {
            // The type must match exactly, so an enum key is found even behind int fields. The
            // null name means that no key is found yet, which keeps later fields of the same type
            // from replacing the first.
            if constexpr (std::is_same_v<T, Key>) {
                if (!key.first)
                    key = {name, value};
            }
        });
        return key;
    }

    std::string_view _table;
    TableByteReader _bytes;
    RowReader _rows{_bytes};
};

namespace {

/// Points every companion at the row that its key names, or at none. Nothing else changes rows that are read.
class Resolver {
public:
    explicit Resolver(const Tables& tables) : _tables(tables) { }

    template <class T> void operator()(const char*, const T& value) { Resolve(value); }
    template <class Key, class Companion> void operator()(const char*, const Key& key, Companion& companion)
    {
        Find(key, companion);
    }

    template <class T> void Resolve(const T& value)
    {
        // A record's fields come back through operator(), which fills a companion or goes deeper.
        // Companions themselves are not followed, so rows that name each other can't cause an
        // endless walk.
        ForEachPart(value, *this, [&](const auto& part) { Resolve(part); });
    }

private:
    /// Each row type has one table, so the companion's type tells where to look.
    template <class Key, class Row> void Find(const Key& key, const Row*& companion) const
    {
        ForEachField(_tables, [&]<class Table>(const char*, const Table& table) {
            // Key and row type must both match. A key without a row gives a null companion, not an
            // error.
            if constexpr (std::is_same_v<Table, KeyedTable<Key, Row>> || std::is_same_v<Table, FamilyTable<Key, Row>>)
                companion = table.GetOrDefault(key);
        });
    }

    template <class Key, class Row> void Find(const std::optional<Key>& key, const Row*& companion) const
    {
        if (key)
            Find(*key, companion);
    }

    template <class Row> void Find(const std::vector<int>& keys, std::vector<const Row*>& companions) const
    {
        for (const int key : keys)
            Find(key, companions.emplace_back());
    }

    const Tables& _tables;
};

} // namespace

// Defined here because AllRows.h completes the row types, which the row vectors need for their
// destruction.
Tables::Tables() = default;
Tables::~Tables() = default;

Tables::Tables(const Loader& loader)
{
    // For tables with two indexes the TwoIndexTable overload of Load wins, being the nearer base,
    // so the kind index is filled too.
    auto load = [&](const char* name, auto& table) { TableLoading(name, loader(FileNameOf(name))).Load(table); };
    Fields(load);

    Resolver resolver(*this);
    ForEachField(*this, [&](const char*, const auto& table) { resolver.Resolve(table.DataList()); });
}

std::string Tables::FileNameOf(std::string_view tableName)
{
    std::string name = "idlegame_";
    // The unsigned type keeps the argument of std::tolower from being negative, which it doesn't
    // allow.
    for (const unsigned char letter : tableName)
        name += static_cast<char>(std::tolower(letter));
    return name;
}

void ThrowNoRow(std::string_view table, int key)
{
    throw std::out_of_range(Fill("{0}: no row {1}", table, key));
}

} // namespace cfg
