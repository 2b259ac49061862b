#include "content/tables/TableFiles.h"

#include "config/Tables.h"
#include "config/format/RowWriter.h"
#include "config/rows/AllRows.h"
#include "content/tables/LevelRule.h"
#include "platform/content/ReadContent.h"

namespace Content {
namespace {

using namespace cfg;
using Platform::ContentValue;

template <class T> void ReadField(const ContentValue& value, T& field);

template <class Levels> void ReadLevelRule(const ContentValue& value, Levels& levels)
{
    if (!value.IsGiven())
        return;
    if (!levels.empty())
        value.Refuse("stands in place of LevelData, not beside it");

    LevelRule rule;
    Platform::ReadRecord(value, rule);
    try {
        rule.WriteOut(levels);
    } catch (const std::invalid_argument& error) {
        value.Refuse(error.what());
    }
}

template <class Record> void ReadFields(Platform::FieldReader reader, Record& record)
{
    auto read = [&](const char* name, auto& field, auto&...) { ReadField(reader.Take(name), field); };
    record.Fields(read);
    if constexpr (requires { record.LevelData; })
        ReadLevelRule(reader.Take("LevelRule"), record.LevelData);
    reader.RefuseUnknown();
}

template <class Base> void ReadMember(const ContentValue& value, OneOf<Base>& field)
{
    Platform::FieldReader reader(value);
    const ContentValue kind = reader.Take("Kind");
    if (!kind.IsGiven())
        value.Refuse(Platform::Fill("needs the Kind of a {0}", Platform::TypeName<Base>()));

    const bool isKnown = Base::Members::Find([&]<class Member>(std::type_identity<Member>) {
        if (kind.AsText() != Platform::TypeName<Member>())
            return false;
        auto member = std::make_shared<Member>();
        ReadFields(reader, *member);
        field = std::move(member);
        return true;
    });
    if (!isKnown)
        kind.Refuse(Platform::Fill("{0} is no {1}", kind.AsText(), Platform::TypeName<Base>()));
}

/// What the text leaves out keeps its default; only a member of a family has none.
template <class T> void ReadField(const ContentValue& value, T& field)
{
    if constexpr (FamilyField<T>) {
        ReadMember(value, field);
    } else if constexpr (OptionalFamilyField<T>) {
        if (value.IsGiven() && !value.IsNull())
            ReadMember(value, field);
    } else if constexpr (OptionalField<T>) {
        if (value.IsGiven() && !value.IsNull())
            ReadField(value, field.emplace());
    } else if (value.IsGiven()) {
        if constexpr (ListField<T>) {
            for (std::size_t i = 0; i < value.ItemCount(); ++i)
                ReadField(value[i], field.emplace_back());
        } else if constexpr (MapField<T>) {
            for (std::size_t i = 0; i < value.MemberCount(); ++i)
                ReadField(value[i], field[static_cast<int>(Platform::Reading::ReadWholeKey(value[i], value.KeyAt(i)))]);
        } else if constexpr (Platform::HasFields<T>) {
            ReadFields(Platform::FieldReader(value), field);
        } else {
            Platform::ReadContent(value, field);
        }
    }
}

template <class Table> Platform::Bytes Compile(const ContentValue& text)
{
    std::vector<typename Table::Stored> rows;
    if constexpr (IsInstance<Table, SingleRowTable>) {
        if (!text.IsRecord())
            text.Refuse("holds exactly one row, written without a list around it");
        ReadField(text, rows.emplace_back());
    } else {
        ReadField(text, rows);
    }
    return WriteRows(rows);
}

} // namespace

std::string SourceOfTable(std::string_view table)
{
    return Platform::Fill("tables/{0}.json", table);
}

TableFiles CompileTables(const std::function<std::string(const std::string& source)>& readText, const Refusal& refuse)
{
    TableFiles files;
    const auto compile = [&](const char* name, Platform::Bytes (*toBytes)(const ContentValue&)) {
        const std::string source = SourceOfTable(name);
        try {
            const Platform::ContentText text(source, readText(source));
            files.emplace(Tables::FileNameOf(name), toBytes(text.Root()));
        } catch (const Platform::ContentError& error) {
            refuse("", error.what()); // it says where
        } catch (const std::exception& error) {
            refuse(source, error.what());
        }
    };
    ForEachField(Tables(), [&]<class Table>(const char* name, const Table&) { compile(name, &Compile<Table>); });
    return files;
}

} // namespace Content
