/*
 * Builds and runs the language panel inside the settings page. InitLanguagePanel makes a button
 * for each enabled language; opening marks the current one, and taps only move the mark.
 * ConfirmLanguage applies the marked language and closes, while the close buttons just close.
 * Opening and closing share one motion slot, and a request made while it is running is dropped.
 */
#include "app/pages/settings/SettingPage.h"

#include "app/pages/settings/OptionCells.h"
#include "framework/localization/LocalizationConfig.h"
#include "framework/localization/LocalizationHelper.h"
#include "platform/host/Host.h"
#include "platform/motion/Sequence.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/UiTweens.h"
#include "platform/ui/controls/Button.h"

namespace AppLogic {

static constexpr float PanelSeconds = 0.5f;
static constexpr float SmallPanel = 0.5f;
static constexpr Motion PanelFade{.Seconds = PanelSeconds, .Easing = Ease::Linear};

void SettingPage::InitLanguagePanel()
{
    for (const std::string& language : LocalizationConfig::Instance().EnableLanguages) {
        SceneObject& copy = Host::Current().Scenes().Copy(*_languageButtonTemplate, _transLanguageBtns.Get());
        // The copy is named after its language code, which tells the buttons apart in the scene.
        copy.SetName(language);
        _languageBtns.emplace_back(copy.Get<LanguageBtn>())->Init(language, [this](const std::string& picked) {
            SelectLanguage(picked);
        });
    }
    _btnConfirmLanguage->OnClick([this] { ConfirmLanguage(); });
    _btnCloseLanguage->OnClick([this] { CloseLanguagePanel(); });
    _btnCloseLanguageBG->OnClick([this] { CloseLanguagePanel(); });
}

void SettingPage::OpenLanguagePanel()
{
    if (IsClosingOrOpening())
        return;
    SelectLanguage(LocalizationHelper::CurrentLanguageCode());
    // Alpha goes to 0 before the panel is activated, so it doesn't flash at full strength before
    // the fade starts.
    _objLanguagePanel->Alpha = 0;
    _objLanguagePanel->Object().SetActive(true);
    _panelMotion =
        Sequence()
            .Then(Scale(*_languageMainLayer, SmallPanel, 1, {.Seconds = PanelSeconds, .Easing = Ease::OutBack}))
            .With(Fade(*_objLanguagePanel, 1, PanelFade));
}

void SettingPage::SelectLanguage(const std::string& language)
{
    _currSelectedLanguage = language;
    // Every button is set, not just the picked one, so the former mark goes out. A code that
    // matches no button leaves none marked.
    for (const Link<LanguageBtn>& button : _languageBtns)
        button->SetSelectState(button->Language() == language);
}

void SettingPage::ConfirmLanguage()
{
    // Tested here as well as in CloseLanguagePanel; otherwise a tap during the motion would change
    // the language while the closing was refused.
    if (IsClosingOrOpening())
        return;
    LocalizationHelper::SetCurrentLanguage(_currSelectedLanguage);
    CloseLanguagePanel();
}

void SettingPage::CloseLanguagePanel()
{
    if (IsClosingOrOpening())
        return;
    _panelMotion = Sequence()
                       .Then(Scale(*_languageMainLayer, SmallPanel, {.Seconds = PanelSeconds, .Easing = Ease::InBack}))
                       .With(Fade(*_objLanguagePanel, 0, PanelFade))
                       .OnEnd([this] { _objLanguagePanel->Object().SetActive(false); });
}

} // namespace AppLogic
