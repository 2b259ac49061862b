#pragma once

#include "framework/config/ConfigBase.h"
#include "platform/core/Fields.h"
#include "platform/core/OrderedMap.h"

#include <map>

namespace Platform {
class ContentValue;
}

namespace Vornet {

/// The languages that the build offers.
struct LocalizationConfig : GameConfig<LocalizationConfig> {
    std::string FallbackLanguage;
    std::vector<std::string> EnableLanguages; // in the order of the settings page

    template <class F> void Fields(F& f) { FIELDS(f, FallbackLanguage, EnableLanguages); }
};

/// Every text in every language. The content build writes it from content/texts/.
struct LocalizationStringConfig : GameConfig<LocalizationStringConfig> {
    /// Text id to its texts, one for each column.
    struct Table : std::map<std::string, std::vector<std::string>, std::less<>> {
        void Read(const Platform::ContentValue& value);
    };

    Platform::OrderedMap<std::string, int> LanguageCodeIndexMap; // language to column
    Table StringMap;

    /// Where the table has no such cell: the default text, or the id itself when that is empty.
    std::string GetText(std::string_view id, std::string_view language, std::string_view defaultText = {}) const;
    std::string GetCurrentText(std::string_view id, std::string_view defaultText = {}) const;

    /// Every distinct character of one language's texts, in order of first use.
    std::string GetCharacterSet(std::string_view language) const;

    template <class F> void Fields(F& f) { FIELDS(f, LanguageCodeIndexMap, StringMap); }

private:
    const std::string* Cell(const std::vector<std::string>& row, std::string_view language) const;
};

} // namespace Vornet
