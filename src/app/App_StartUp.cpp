#include "app/AppManagers.h"

#include "app/SaveMessages.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/launch/AppLaunchPage.h"
#include "app/launch/AppLaunchStepStatistic.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "app/sdk/SdkAdManager.h"
#include "app/sdk/SdkAppManager.h"
#include "crowd/nav/NavMeshQueryManager.h"
#include "framework/audio/AudioConfig.h"
#include "framework/audio/AudioManager.h"
#include "framework/messages/MessageSystem.h"
#include "gacha/GachaConfig.h"
#include "gacha/scene/RTRecordingManager.h"
#include "platform/core/Numbers.h"
#include "platform/graphics/Camera.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/host/Preferences.h"
#include "platform/tasks/Running.h"
#include "platform/ui/Canvas.h"
#include "records/RecordManager.h"
#include "rendering/skinned/ActorShadowsManager.h"
#include "ui/messages/GameMessageManager.h"

namespace AppLogic {

namespace {

constexpr Colour CloudWhite{1, 0.992f, 0.973f}; // the launch fades through the colour of its curtain

constexpr std::string_view PrivacyConsentKey = "PrivacyPolicyAccepted";

Task<> AskForPrivacyConsent()
{
    const auto hasConsent = [] { return Host::Current().Preferences().GetInt(PrivacyConsentKey) == 1; };
    if (!hasConsent())
        UIManager::Instance().OpenPage(UIPageId::PrivacyPopupPage);
    co_await Until(hasConsent);
}

Task<> ChangeToMapMusic()
{
    const float fadeOutTime = AudioConfig::Instance().LoginBGMFadeOutTime;
    AudioManager::MuteBGM(AudioBgmLayerId::LoginBGM, fadeOutTime);
    co_await RealSeconds(fadeOutTime);
    App::PlayMapMusic();
}

Task<> ReportFirstFrameRate()
{
    co_await RealSeconds(10);
    AnalyticsManager::HubUserSetOnce("first_loading_fps", std::to_string(Truncate(1 / FrameTime().Unscaled)));
}

} // namespace

void App::AgreePrivacyByUser()
{
    Host::Current().Preferences().SetInt(PrivacyConsentKey, 1);
}

AppLaunchPage& App::InitAppLaunchUi()
{
    AppLaunchStepStatistic::SetCurrentStep(AppLaunchStepType::InitAppLaunchUi);
    UIPreloadManager().Init(*UiRootCanvas);
    UIManager().Init(*UiRootCanvas, *WorldUiRootCanvas, UiCamera.Get(), UIPreloadManager());
    auto& page = UIManager().OpenPage(UIPageId::AppLaunchPage).As<AppLaunchPage>();

    const AudioConfig& audio = AudioConfig::Instance();
    AudioManager::SetBgmLayer(
        AudioBgmLayerId::LoginBGM, AudioClipName::LoginBGM, audio.LoginBGMFadeInTime, audio.LoginBGMVolume);
    return page;
}

Task<> App::Init()
{
    AppLaunchStepStatistic::SetCurrentStep(AppLaunchStepType::InitApp);
    SdkAppManager::InitLogin();
    co_await AskForPrivacyConsent();
    co_await NextFrame();

    RecordManager::Load();
    SaveMessages::TellOfUnusableSave();
    InitBeforeMap();
    co_await SimManager().Init();
    co_await NextFrame();

    InitAfterMap();
    co_await NextFrame();

    InitAds();
    AccountManager().CheckDay();
    SevenDaySignInManager().TryOpenFirstDay();
}

void App::InitBeforeMap()
{
    TriggeredEventManager().Init();
    GameUIHintManager().Init();
    AccountManager().Init();
    AircraftManager().Init();
    AdEventManager().Init();
    ActorShadowsManager->DirectDrawInit();
    GameMessageManager::Init();
    GoodsItemManager().Init();
    BattlePassManager().Init();
    NavMeshQueryManager::Init(/*slots=*/2000, /*searchesPerFrame=*/10, /*stepsPerSearch=*/10);
}

void App::InitAfterMap()
{
    AirRouteManager().Init();
    SimManager().LevelInit_DataStatistics();
    EmployeeManager().Init();
    if (GachaConfig::Instance().IsOpenV2System)
        GachaManagerV2().Init();
    else
        GachaManager().Init();
    FullScreenPopupManager().Init();
    ShopManager().Init();
    FlightScheduleManager().Init();
    OrderManager().Init();
    GameAdditionalFeatureManager().Init();
    RTRecordingManager->Init();
    ChapterTaskManager().Init();
    GrowthFundManager().Init();
    SimManager().InitHighlight();
    TutorialManager().Init();
    CurrencyEffectHelper->Init();
    InAppReviewManager().Init();
    SevenDaySignInManager().Init();
    OnlineDurationManager().Init();
    RankManager().Init();
    DoubleIncomeManager().Init();
    TurntableManager().Init();
    GameLevelManager().Init();
    LostFoundManager().Init();
    NoviceThreeDaySignInManager().Init();
}

// A beginner sees no video before a guide has ended.
void App::InitAds()
{
    if (TutorialManager::IsGuideCompleted(WelcomeGuide))
        SdkAdManager::Init();
    else
        MessageSystem::Register<GuideEndEvent>(this, &App::DelayAdManagerInit);
}

void App::DelayAdManagerInit(const GuideEndEvent&)
{
    MessageSystem::UnRegister<GuideEndEvent>(this, &App::DelayAdManagerInit);
    SdkAdManager::Init();
}

Task<> App::StartCloseAppLaunchUi()
{
    AppLaunchStepStatistic::SetCurrentStep(AppLaunchStepType::CloseAppLaunchUi);
    Start(ChangeToMapMusic());
    co_await CameraFadeIn(0.2f, CloudWhite);

    UIManager().ClosePage(UIPageId::AppLaunchPage);
    _initCompleted = true;
    QueueStartUpPopups();
    AnalyticsManager::InitPost();
    AddDebugPanel();
    SdkAppManager::SynCompareStorage();
    AnalyticsManager::OnGameStart();
    Start(ReportFirstFrameRate());
}

void App::QueueStartUpPopups()
{
    SimManager().TryTriggerCurrentSimLevelOfflineEarning();
    if (SevenDaySignInManager().CanClaimReward())
        SevenDaySignInManager().TryTriggerSevenDaySignIn();
    RankManager().TryTriggerLastRoundRankReward(/*appendToQueue=*/true);
    FullScreenPopupManager().OnTrigger_Login();
    FullScreenPopupManager().TryPopup();
}

Task<> App::EndCloseAppLaunchUi()
{
    return CameraFadeOut(0.45f, CloudWhite);
}

void App::PlayMapMusic()
{
    AudioManager::SetBgmLayer(
        AudioBgmLayerId::Sim, AudioClipName::MainBGM, 0.3f, AudioConfig::Instance().MainBGMVolume);
}

} // namespace AppLogic
