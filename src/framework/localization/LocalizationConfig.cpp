/*
 * Fills the text table from content and looks texts up in it. A row holds one id's texts by
 * column, and `LanguageCodeIndexMap` turns a language into the column, so both must come from the
 * same build of the content. Lookups go through `Cell`, which answers null for a gap.
 */
#include "framework/localization/LocalizationConfig.h"

#include "framework/localization/LocalizationHelper.h"
#include "framework/utility/ListExtensions.h"
#include "platform/content/ContentValue.h"
#include "platform/core/Text.h"

#include <set>

namespace Vornet {

void LocalizationStringConfig::Table::Read(const Platform::ContentValue& value)
{
    for (size_t i = 0; i < value.MemberCount(); ++i) {
        const Platform::ContentValue texts = value[i];
        // Texts are appended, so column numbers hold only if the row was empty before.
        std::vector<std::string>& row = (*this)[value.KeyAt(i)];
        for (size_t column = 0; column < texts.ItemCount(); ++column)
            row.push_back(texts[column].AsText());
    }
}

const std::string* LocalizationStringConfig::Cell(const std::vector<std::string>& row, std::string_view language) const
{
    const int* column = LanguageCodeIndexMap.Find(language);
    // With "ja" at column 2, a row of two texts has no such cell. The pointer leads into the row
    // and lasts only while that is unchanged.
    return column && IsInRange(row, *column) ? &row[*column] : nullptr;
}

std::string LocalizationStringConfig::GetText(
    std::string_view id, std::string_view language, std::string_view defaultText) const
{
    const auto row = StringMap.find(id);
    // A cell that exists but is empty counts as found and is returned empty.
    if (const std::string* text = row != StringMap.end() ? Cell(row->second, language) : nullptr)
        return *text;
    return std::string(defaultText.empty() ? id : defaultText);
}

std::string LocalizationStringConfig::GetCurrentText(std::string_view id, std::string_view defaultText) const
{
    return GetText(id, LocalizationHelper::CurrentLanguageCode(), defaultText);
}

std::string LocalizationStringConfig::GetCharacterSet(std::string_view language) const
{
    std::string characters;
    std::set<char32_t> seen;
    // Rows come sorted by id, which settles the order: "abba" and then "bc" give "abc".
    for (const auto& [id, row] : StringMap) {
        const std::string* text = Cell(row, language);
        for (std::string_view rest = text ? *text : std::string_view(); !rest.empty();) {
            const char32_t character = Platform::TakeCodePoint(rest);
            if (seen.insert(character).second)
                Platform::AppendCodePoint(characters, character);
        }
    }
    return characters;
}

} // namespace Vornet
