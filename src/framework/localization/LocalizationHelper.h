#pragma once

#include <string>
#include <string_view>

namespace Vornet {

struct CurrentLanguageChangedEvent { };

/// The current language. A language is named by its tag, such as "en" or "zh-Hant".
class LocalizationHelper {
public:
    static void Init() { CurrentLanguage(); }

    /// At first the offered language that best matches the player's saved choice, or else the device's.
    static const std::string& CurrentLanguage();
    static const std::string& CurrentLanguageCode() { return CurrentLanguage(); }

    /// Saves the choice and sends `CurrentLanguageChangedEvent`; nothing for the current one or one that isn't offered.
    static void SetCurrentLanguage(std::string_view language);

    /// The target if it is offered, else the last offered variant of the same language, else the fallback.
    static std::string GetBestLanguage(std::string_view target);
    static std::string GetCultureInfoBySystemLanguage();
};

} // namespace Vornet
