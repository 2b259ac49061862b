/*
 * Applies the language to a label, once when the component is enabled and again at each language
 * change while it stays so. The bus calls `UpdateLocalization` directly, which takes font, style
 * and text from the configurations.
 */
#include "framework/localization/LocalizationText.h"

#include "framework/localization/LocalizationConfig.h"
#include "framework/localization/LocalizationFontConfig.h"
#include "framework/localization/LocalizationHelper.h"
#include "framework/messages/MessageSystem.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/text/Label.h"

namespace Vornet {

void LocalizationText::Enabled()
{
    MessageSystem::Register<CurrentLanguageChangedEvent>(this, &LocalizationText::UpdateLocalization);
    // Catches up with changes that were sent while it wasn't registered.
    UpdateLocalization();
}

void LocalizationText::Disabled()
{
    // The bus holds a bare pointer to this component, so the registration must not outlive it.
    // Receiver and method must match those registered.
    MessageSystem::UnRegister<CurrentLanguageChangedEvent>(this, &LocalizationText::UpdateLocalization);
}

const std::string& LocalizationText::Language() const
{
    return IsForceUseLanguage ? ForceUseLanguage : LocalizationHelper::CurrentLanguageCode();
}

std::string LocalizationText::GetText() const
{
    return LocalizationStringConfig::Instance().GetText(IDT, Language());
}

void LocalizationText::UpdateLocalization()
{
    if (!IsWorking())
        return;
    const LocalizationFontConfig& fonts = LocalizationFontConfig::Instance();
    const FontStyle* style = fonts.FindStyle(FontTypeName, FontStyleName);
    auto* label = Object().Get<Platform::Label>();
    if (!style || !label)
        return;

    // `At` can count on the type, since `FindStyle` found it above. Without a font for the
    // language the label keeps its old one, and style and text still follow.
    const AssetPathRef* fontAsset = fonts.FontTypes.At(FontTypeName).GetFontAsset(Language());
    if (auto* font = fontAsset ? fontAsset->FindGameAsset<Platform::Font>() : nullptr)
        label->SetFont(font);
    if (!IgnoreMaterialPreset)
        label->SetStyle(style->GetMaterialSettingPreset(Language()));
    if (UseIDT && !IDT.empty())
        label->SetText(GetText());
}

} // namespace Vornet
