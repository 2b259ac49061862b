/*
 * Wires the settings rows straight to the managers that own the values, and handles login, upload
 * and cloud comparison. Created connects the callbacks once; OnOpenBefore then reads the current
 * values back into the rows, so the page keeps no copy of them. A successful login records the
 * flag, reports it and refreshes the account buttons. Closing goes back through the app's state
 * machine.
 */
#include "app/pages/settings/SettingPage.h"

#include "app/App.h"
#include "app/SaveMessages.h"
#include "app/account/AccountManager.h"
#include "app/pages/settings/OptionCells.h"
#include "app/sdk/ISdkAppHandler.h"
#include "app/states/AppStateMachine.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/console/GameConsole.h"
#include "framework/localization/UiUtility.h"
#include "framework/performance/PerformanceManager.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/controls/Button.h"
#include "records/RecordManager.h"
#include "records/RecordTransaction.h"
#include "sim/scene/DayNightManager.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

namespace {

constexpr double CloudCompareInterval = 30; // seconds

void Close()
{
    AppStateMachine::Instance().RevertToPreviousState();
}

void OpenTerms()
{
    MLog::Log("打开服务条款  目前还没有链接");
    ISdkAppHandler::ShowUserProtocol();
}

void OpenPrivacyPolicy()
{
    MLog::Log("打开隐私协议  目前还没有链接");
    ISdkAppHandler::ShowPrivacyPolicy();
}

bool IsLogined()
{
    // Both are needed: user info from the SDK and the flag that OnLoginSuccess records. Login and
    // upload buttons are shown by this same test, so exactly one of them is active after a
    // refresh.
    return SdkAppManager::UserInfo() && App::Instance().AccountManager().IsSocialLogined;
}

void Upload()
{
    // Without a login nothing happens and nothing is said. With one, a false result from the
    // upload is told to the player as trying too often.
    if (IsLogined() && !RecordManager::UploadCloudSave())
        SaveMessages::Tell(UiUtility::GetText("Operation_Frequent"));
}

} // namespace

void SettingPage::Created()
{
    UIPage::Created();
    _btnClose->OnClick(&Close);
    _btnCloseBG->OnClick(&Close);

    _optionMusic->Init(&AudioManager::SetBgmEnabled);
    _optionSounds->Init(&AudioManager::SetSoundEnabled);
    _optionDayNight->Init(/*isImgSwitch=*/true, &DayNightManager::SetDayNightSetting);
    _optionPerformance->Init(/*isImgSwitch=*/false, &PerformanceManager::SetQualityLevel);
    _optionLanguage->Init([this] { OpenLanguagePanel(); });
    _optionRedemptionCode->Init([] { UIManager::Instance().OpenPage(UIPageId::CDKeyPop); });
    _optionSupport->Init(&SdkAppManager::FeedBack);

    _btnService->OnClick(&OpenTerms);
    _btnPrivacy->OnClick(&OpenPrivacyPolicy);
    _btnAccountDelete->OnClick([] { UIManager::Instance().OpenPage(UIPageId::ConfirmDeletePop); });
    OnClickWithSound(*_btnLogin, [this] { Login(); });
    OnClickWithSound(*_btnUpload, &Upload);
    InitLanguagePanel();
}

void SettingPage::OnOpenBefore()
{
    UIPage::OnOpenBefore();
    RefreshData();
    // A panel motion left from the last visit must stop before the panel is hidden. While it is
    // alive, OpenLanguagePanel returns at once.
    _panelMotion.Stop();
    _objLanguagePanel->Object().SetActive(false);
    CompareWithCloudNowAndThen();
}

bool SettingPage::OnMobileNativeBackEvent()
{
    // Back closes the innermost layer first: the language panel if it is active, otherwise the
    // page. During the panel's motion CloseLanguagePanel does nothing, so the press has no effect.
    if (_objLanguagePanel->Object().OwnActive())
        CloseLanguagePanel();
    else
        Close();
    return false;
}

void SettingPage::RefreshData()
{
    _optionMusic->RefreshOptionState(AudioManager::IsBgmEnabled());
    _optionSounds->RefreshOptionState(AudioManager::IsSoundEnabled());
    _optionDayNight->RefreshOptionState(DayNightManager::DayNightSettingType());
    _optionPerformance->RefreshOptionState(PerformanceManager::CurrQualityLevelIndex());
    _btnUpload->Object().SetActive(IsLogined());
    _btnLogin->Object().SetActive(!IsLogined());
}

void SettingPage::CompareWithCloudNowAndThen()
{
    if (!SdkAppManager::IsOpenedCloudActive())
        SdkAppManager::ActiveOpenCloud(true);

    const double now = Host::Current().Clock().RealSeconds();
    // The first opening has no earlier time and so compares at once. After a comparison at 100 s,
    // an opening at 130 s is skipped, since 30 is not above the interval, while one at 131 s
    // compares again.
    if (_lastSyncCloudTime && now - *_lastSyncCloudTime <= CloudCompareInterval)
        return;
    // The time is noted when the comparison starts, not when it ends, so reopening the page during
    // a slow one starts no second.
    _lastSyncCloudTime = now;
    SdkAppManager::SynCompareStorage();
}

void SettingPage::Login()
{
    if (IsLogined())
        return;
    SdkAppManager::Login(
        [page = Ref<SettingPage>(this)](std::string_view) {
            if (page)
                page->OnLoginSuccess();
        },
        [](std::string_view message) { SaveMessages::Tell(UiUtility::GetText("Binding_Failed", message)); });
}

void SettingPage::OnLoginSuccess()
{
    {
        RecordTransaction transaction(ETransactionName::LogInSuccess, /*isEssential=*/true);
        App::Instance().AccountManager().IsSocialLogined = true;
    }
    SaveMessages::Tell(UiUtility::GetText("Binding_Success"), &SdkAppManager::SynCompareStorage);
    RefreshData();
}

} // namespace AppLogic
