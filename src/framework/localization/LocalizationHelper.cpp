/*
 * Decides on the current language and keeps it in the run state. It is worked out on first use,
 * from the saved setting or the device, and then kept, so `LocalizationConfig` must be ready
 * before anything asks. Later changes go through `SetCurrentLanguage`, which also saves and
 * announces them.
 */
#include "framework/localization/LocalizationHelper.h"

#include "framework/localization/LocalizationConfig.h"
#include "framework/messages/MessageSystem.h"
#include "framework/utility/GameSettingsPrefs.h"
#include "platform/host/Device.h"
#include "platform/host/Host.h"

#include <algorithm>

namespace Vornet {

namespace {

constexpr std::string_view LanguageSetting = "LocalizationHelper.CurrentLanguage";

struct Choice {
    std::string Language; // empty until it is first asked for
};

std::string_view TwoLetterCode(std::string_view language)
{
    // "zh-Hant" gives "zh"; without a dash `find` returns `npos` and the whole tag stays. The
    // result is a view into the argument.
    return language.substr(0, language.find('-'));
}

} // namespace

const std::string& LocalizationHelper::CurrentLanguage()
{
    std::string& current = Platform::RunState<Choice>().Language;
    if (current.empty()) {
        const std::string saved = GameSettingsPrefs::GetString(LanguageSetting);
        // A saved language is matched too, as the build may no longer offer it. The result isn't
        // saved, so the device's language decides until the player chooses.
        current = GetBestLanguage(saved.empty() ? GetCultureInfoBySystemLanguage() : saved);
    }
    return current;
}

void LocalizationHelper::SetCurrentLanguage(std::string_view language)
{
    const auto& offered = LocalizationConfig::Instance().EnableLanguages;
    if (std::ranges::find(offered, language) == offered.end() || language == CurrentLanguage())
        return;

    // Stored before the send, because handlers run inside it and read the new language from here.
    Platform::RunState<Choice>().Language = language;
    GameSettingsPrefs::SetString(LanguageSetting, language);
    MessageSystem::Send(CurrentLanguageChangedEvent{});
}

std::string LocalizationHelper::GetBestLanguage(std::string_view target)
{
    const LocalizationConfig& config = LocalizationConfig::Instance();
    const std::string* best = &config.FallbackLanguage;
    for (const std::string& offered : config.EnableLanguages) {
        if (offered == target)
            return offered;
        // No early return, as an exact match may still follow. With "pt-BR" and "pt-PT" offered,
        // "pt" ends at "pt-PT".
        if (TwoLetterCode(offered) == TwoLetterCode(target))
            best = &offered;
    }
    return *best;
}

std::string LocalizationHelper::GetCultureInfoBySystemLanguage()
{
    using enum Platform::SystemLanguage;
    static constexpr std::pair<Platform::SystemLanguage, const char*> Cultures[] = {{Chinese, "zh-Hant"},
        {ChineseSimplified, "zh-Hant"}, {ChineseTraditional, "zh-Hant"}, {English, "en"}, {French, "fr"},
        {German, "de"}, {Indonesian, "id"}, {Italian, "it"}, {Japanese, "ja"}, {Korean, "ko"}, {Portuguese, "pt"},
        {Russian, "ru"}, {Spanish, "es"}};

    // The tag found needn't be an offered one; `CurrentLanguage` passes it through
    // `GetBestLanguage`.
    for (const auto& [language, culture] : Cultures) {
        if (language == Platform::Host::Current().Device().Language)
            return culture;
    }
    return LocalizationConfig::Instance().FallbackLanguage;
}

} // namespace Vornet
