/*
 * Gives the game one entry to rewarded videos and forwards to the handler that Init chooses from
 * the config: the simulated one or the phone's. The handler, the last ad network and the last
 * revenue share one state. Before Init the handler is null, so readiness reads false and a show
 * does nothing.
 */
#include "app/sdk/SdkAdManager.h"

#include "app/sdk/AppConfig.h"
#include "app/sdk/SdkAdDummyHandler.h"
#include "app/sdk/SdkAdGooglePlayHandler.h"
#include "app/sdk/SdkAnalyticsManager.h"
#include "app/sdk/SdkAppManager.h"
#include "platform/core/KeyValueText.h"
#include "platform/core/RunState.h"

namespace AppLogic {

namespace {

struct SdkAdState {
    // Points to an object that RunState holds; it isn't owned here.
    ISdkAdHandler* Handler = nullptr;
    std::string RewardAdPlatform;
    std::optional<AdRevenueJsonInfo> LastRevenue;
};

SdkAdState& Ads()
{
    return RunState<SdkAdState>();
}

} // namespace

void SdkAdManager::Init()
{
    if (AppConfig::Instance().useDevelopmentHandlers)
        Ads().Handler = &RunState<SdkAdDummyHandler>();
    else
        Ads().Handler = &SdkAdGooglePlayHandler::Instance();
    Ads().Handler->Init();
    SdkAppManager::InitAdMediationSDK();
}

bool SdkAdManager::IsRewardVideoReady()
{
    return Ads().Handler && Ads().Handler->IsRewardVideoReady();
}

void SdkAdManager::ShowRewardVideo(std::string_view sceneId, std::function<void()> onWatched)
{
    if (Ads().Handler)
        Ads().Handler->ShowRewardVideo(sceneId, std::move(onWatched));
}

void SdkAdManager::ShowMediationDebugger()
{
    if (Ads().Handler)
        Ads().Handler->ShowMediationDebugger();
}

const std::string& SdkAdManager::RewardAdPlatform()
{
    return Ads().RewardAdPlatform;
}

void SdkAdManager::SetRewardAdPlatform(std::string_view adPlatform)
{
    Ads().RewardAdPlatform = adPlatform;
}

const AdRevenueJsonInfo* SdkAdManager::LastAdRevenue()
{
    // Null until a first revenue has been read. The pointer leads into the shared state, where the
    // next revenue overwrites the value.
    return Ads().LastRevenue ? &*Ads().LastRevenue : nullptr;
}

void SdkAdManager::OnAdRevenuePaid(std::string_view json)
{
    auto revenue = FromJsonText<AdRevenueJsonInfo>(json);
    // Unreadable text leaves the last revenue and network as they were.
    if (!revenue)
        return;

    // 2500 becomes 2.5. Dividing before the value is stored gives LastAdRevenue and analytics the
    // same unit.
    revenue->value /= 1000;
    Ads().LastRevenue = revenue;
    SetRewardAdPlatform(revenue->ad_source);
    SdkAnalyticsManager::OnAdRevenuePaid(revenue->value);
}

} // namespace AppLogic
