/*
 * Declares one page whose code is split in two: the options and the account in one source file,
 * the language panel in the other. Both halves share _panelMotion, which the panel uses as a lock
 * and which opening the page resets.
 */
#pragma once

#include "app/Prelude.h"
#include "app/pages/settings/OptionCells.h"
#include "platform/content/Asset.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Template.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/controls/Button.h"
#include "ui/pages/UIPage.h"

#include <optional>

namespace AppLogic {

/// Sound, light, picture quality, language and the player's account. Every option takes effect at once.
class SettingPage final : public UIPage {
public:
    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, _btnClose, _btnCloseBG, _optionMusic, _optionSounds, _optionDayNight, _optionPerformance,
            _optionLanguage, _optionRedemptionCode, _optionSupport, _btnService, _btnPrivacy, _btnAccountDelete);
        // Keys written out by hand differ from their members' names, as _ibjLanguageMainLayer does
        // from _languageMainLayer. Renaming a member must leave its key as it is.
        f("btnUpload", _btnUpload);
        f("btnLogin", _btnLogin);
        FIELDS(f, _objLanguagePanel);
        f("_ibjLanguageMainLayer", _languageMainLayer);
        FIELDS(f, _transLanguageBtns);
        f("LanguageButtonTemplate", _languageButtonTemplate);
        FIELDS(f, _btnConfirmLanguage, _btnCloseLanguage, _btnCloseLanguageBG);
    }

    bool OnMobileNativeBackEvent() override;

protected:
    void Created() override;
    void OnOpenBefore() override;

private:
    void RefreshData();

    // The language panel
    void InitLanguagePanel();
    void OpenLanguagePanel();
    void SelectLanguage(const std::string& language);
    void ConfirmLanguage();
    void CloseLanguagePanel();
    // Opening, confirming and closing the panel all return early while this holds, so quick taps
    // can't start two motions against each other.
    bool IsClosingOrOpening() const { return _panelMotion.IsAlive(); }

    // The cloud
    void CompareWithCloudNowAndThen();
    void Login();
    void OnLoginSuccess();

    Link<Button> _btnClose, _btnCloseBG, _btnService, _btnPrivacy, _btnAccountDelete, _btnUpload, _btnLogin;
    Link<OptionSwitch2Cell> _optionMusic, _optionSounds;
    Link<OptionSwitch3Cell> _optionDayNight, _optionPerformance;
    Link<OptionSingleCell> _optionLanguage, _optionRedemptionCode, _optionSupport;

    Link<UiGroup> _objLanguagePanel;
    Link<SceneObject> _languageMainLayer, _transLanguageBtns;
    AssetLink<Template> _languageButtonTemplate;
    Link<Button> _btnConfirmLanguage, _btnCloseLanguage, _btnCloseLanguageBG;
    // Filled once by InitLanguagePanel, with one button for each enabled language.
    std::vector<Link<LanguageBtn>> _languageBtns;
    // Set by SelectLanguage on each pick and on opening the panel, so closing without confirming
    // changes nothing in the game.
    std::string _currSelectedLanguage; // applied on confirming
    TweenSlot _panelMotion;

    // Empty until the first comparison, which therefore never has to wait for the interval.
    std::optional<double> _lastSyncCloudTime; // real seconds
};

} // namespace AppLogic
