/*
 * Walks each row of each table and checks the references, enumerators, text ids, addresses and
 * bare ids in it. CheckTableFields makes a new RowWalk for every row; Walk takes a value apart
 * through ForEachPart, which hands named fields back to the call operator and so leads down to the
 * single values. The operator stores the name before it goes on, because the checks of strings and
 * ints judge by the name of the field, and reports use it too.
 */
#include "content/checks/TableChecks.h"

#include "config/format/FieldKinds.h"
#include "config/rows/AllRows.h"

namespace Content {
namespace {

using namespace cfg;
using Platform::Fill;

/// Walks one row. A field's name tells whether it holds a text id, an address, or an id that loading doesn't resolve.
class RowWalk {
public:
    RowWalk(const TableCheck& check, std::string_view table) : _check(check), _table(table) { }

    template <class T> void operator()(const char* name, const T& value, const auto&... companion)
    {
        // The first field that can be printed names the row in reports; later ones find _row
        // filled and leave it alone. Fields of other types can't be given to Fill, hence the test
        // at compile time.
        if constexpr (std::is_convertible_v<T, Platform::FillArgument>) {
            if (_row.empty())
                _row = Fill("{0}", value);
        }
        _field = name;
        (CheckReference(value, companion), ...);
        // A companion is the row, or the list of rows, that loading resolved for this key.
        // CheckReference has then settled the value, and walking it as well would judge the same
        // key twice.
        if constexpr (sizeof...(companion) == 0)
            Walk(value);
    }

    template <class T> void Walk(const T& value)
    {
        if constexpr (Platform::NamedEnum<T>) {
            if (!NamesOf(value).NameOf(static_cast<int>(value)))
                Refuse(Fill("{0} is none of its values", value));
        } else if constexpr (std::is_same_v<T, std::string>) {
            CheckTextOrAddress(value);
        } else if constexpr (std::is_same_v<T, int>) {
            if (!IsKnownId(value))
                RefuseKey(value);
        } else {
            // The parts of a list come without a name and keep that of the list, so each int in
            // TaskIds is looked up as a task.
            ForEachPart(value, *this, [&](const auto& part) { Walk(part); });
        }
    }

private:
    void Refuse(std::string_view why) const { _check.Refuse(_table, _row, _field, why); }
    void RefuseKey(const Platform::FillArgument& key) const { Refuse(Fill("there is no row {0}", key)); }

    template <class Key, class Row> void CheckReference(const Key& key, const Row* row) const
    {
        // A feature that sells nothing, and a passenger without a bag, name row 0.
        const bool mayBeNone =
            std::is_same_v<Row, LuggageInfo> || (std::is_same_v<Row, GoodsItemInfo> && _table.ends_with("Config"));
        // Where none is allowed, key 0 passes without a row; a key of 7 without one is refused
        // there too.
        if (!row && !(mayBeNone && key == Key{}))
            RefuseKey(key);
    }

    // An optional key that isn't set refers to nothing and passes.
    template <class Key, class Row> void CheckReference(const std::optional<Key>& key, const Row* row) const
    {
        if (key)
            CheckReference(*key, row);
    }

    // Needs one entry in rows for each key, at the same index and null where no row was found.
    template <class Row> void CheckReference(const std::vector<int>& keys, const std::vector<const Row*>& rows) const
    {
        for (std::size_t i = 0; i < keys.size(); ++i)
            CheckReference(keys[i], rows[i]);
    }

    // An int in a field that isn't named here counts as a plain number and passes. A new field
    // with an id that loading doesn't resolve must be added, or its ids go unchecked.
    bool IsKnownId(int id) const
    {
        const Tables& tables = _check.Tables;
        if (_field.ends_with("UIContainerList"))
            return tables.TbGoodsUIContainer.GetOrDefault(id);
        if (_field == "SimLevelId" || _field == "LevelId")
            return tables.TbSimLevel.GetOrDefault(id);
        if (_field == "GoodsItemId")
            return tables.TbGameGoods.GetOrDefault(id);
        if (_field == "AssistantId")
            return tables.TbEmployeeBuff.GetById(id);
        if (_field == "GrowthFundGradeId")
            return tables.TbGrowthFundGrade.GetOrDefault(id);
        if (_field == "ContainedRegionIds")
            return tables.TbAirRouteRegion.GetOrDefault(id);
        if (_field == "TaskIds")
            return tables.TbChapterTask.GetOrDefault(id);
        return true;
    }

    void CheckTextOrAddress(const std::string& value) const
    {
        if (value.empty())
            return;
        // The match is by case and by position in the name. A string whose field fits neither this
        // nor the pattern for addresses isn't looked up.
        const bool isText = _field.starts_with("Idt") || _field.ends_with("Idt") || _field.ends_with("IDT")
            || _field == "Name" || _field == "Desc";
        if (isText && !_check.HasText(value))
            Refuse("there is no text " + value);
        const bool isAddress = _field.ends_with("Path") || _field == "Icon";
        if (isAddress && !_check.HasAsset(value))
            Refuse("there is no asset " + value);
    }

    const TableCheck& _check;
    std::string_view _table;
    std::string _row; // the value of its first field
    // Only a view of the name given to the call operator, which must live as long as that field is
    // walked.
    std::string_view _field;
};

} // namespace

void CheckTableFields(const TableCheck& check)
{
    ForEachField(check.Tables, [&](const char* name, const auto& table) {
        for (const auto& row : table.DataList())
            RowWalk(check, name).Walk(row);
    });
}

} // namespace Content
