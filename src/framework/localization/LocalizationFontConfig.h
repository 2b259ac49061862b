#pragma once

#include "framework/assets/AssetPathRef.h"
#include "framework/config/ConfigBase.h"
#include "platform/core/OrderedMap.h"
#include "platform/ui/text/TextStyle.h"

namespace Vornet {

/// The font that serves a language.
struct FontGenerateSetting {
    AssetPathRef FontAsset;

    template <class F> void Fields(F& f) { FIELDS(f, FontAsset); }
};

/// Outline and underlay of a kind of label, which a language may have its own way.
struct FontStyle {
    Platform::TextStyle DefaultMaterialSettingPreset;
    Platform::OrderedMap<std::string, Platform::TextStyle> LanguageMaterialSettingPresets;

    const Platform::TextStyle& GetMaterialSettingPreset(std::string_view language) const
    {
        const Platform::TextStyle* own = LanguageMaterialSettingPresets.Find(language);
        return own ? *own : DefaultMaterialSettingPreset;
    }

    template <class F> void Fields(F& f) { FIELDS(f, DefaultMaterialSettingPreset, LanguageMaterialSettingPresets); }
};

/// A font, one for all or one for each language, with its styles.
struct FontType {
    bool IsLanguageFont = false;
    Platform::OrderedMap<std::string, FontStyle> FontStyles;
    FontGenerateSetting DefaultFontGenerateSetting;
    Platform::OrderedMap<std::string, FontGenerateSetting> LanguageFontGenerateSettings;

    /// None when a language font has nothing for this language.
    const AssetPathRef* GetFontAsset(std::string_view language) const
    {
        const auto* setting =
            IsLanguageFont ? LanguageFontGenerateSettings.Find(language) : &DefaultFontGenerateSetting;
        return setting ? &setting->FontAsset : nullptr;
    }

    template <class F> void Fields(F& f)
    {
        FIELDS(f, IsLanguageFont, FontStyles, DefaultFontGenerateSetting, LanguageFontGenerateSettings);
    }
};

/// The font types that labels name.
struct LocalizationFontConfig : GameConfig<LocalizationFontConfig> {
    Platform::OrderedMap<std::string, FontType> FontTypes;

    const FontStyle* FindStyle(std::string_view typeName, std::string_view styleName) const
    {
        const FontType* type = FontTypes.Find(typeName);
        return type ? type->FontStyles.Find(styleName) : nullptr;
    }

    template <class F> void Fields(F& f) { FIELDS(f, FontTypes); }
};

} // namespace Vornet
