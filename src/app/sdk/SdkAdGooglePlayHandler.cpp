/*
 * Plays rewarded videos through the phone and handles what comes back. A show leaves as a call
 * with the scene's id. The answers arrive later through the three On methods, which record the ad
 * network and then grant the reward or report to analytics. The id kept by the base class links
 * the two directions.
 */
#include "app/sdk/SdkAdGooglePlayHandler.h"

#include "app/sdk/SdkAdManager.h"
#include "app/sdk/SdkAnalyticsManager.h"
#include "platform/core/RunState.h"

namespace AppLogic {

SdkAdGooglePlayHandler& SdkAdGooglePlayHandler::Instance()
{
    return RunState<SdkAdGooglePlayHandler>();
}

bool SdkAdGooglePlayHandler::IsRewardVideoReady()
{
    return Phone::Get<bool>("IsRewardVideoReady");
}

void SdkAdGooglePlayHandler::ShowMediationDebugger()
{
    Phone::Call("ShowMediationDebugger");
}

void SdkAdGooglePlayHandler::PlayRewardVideo()
{
    // The base class has stored the id just before this call, in ShowRewardVideo.
    Phone::Call("ShowRewardVideo", RewardVideoId());
}

void SdkAdGooglePlayHandler::ShowBanner(const std::string& sceneId, BannerPos pos)
{
    Phone::Call("ShowBanner", PhoneMap{{"sceneId", sceneId}, {"pos", ToString(pos)}});
}

void SdkAdGooglePlayHandler::ShowNativeAd(const std::string& sceneId, int x, int y, int width, int height)
{
    using std::to_string;
    Phone::Call("ShowNativeAd",
        PhoneMap{{"sceneId", sceneId}, {"x", to_string(x)}, {"y", to_string(y)}, {"width", to_string(width)},
            {"height", to_string(height)}});
}

// The id is empty once GrantReward has run, so a report has to be built before that.
SdkAdReport SdkAdGooglePlayHandler::RunningVideo(std::string_view adPlatform) const
{
    return {std::string(adPlatform), std::string(SdkAnalyticsManager::RewardedVideo), RewardVideoId()};
}

void SdkAdGooglePlayHandler::OnRewardVideoWatched(std::string_view adPlatform)
{
    // The network is stored before the reward is granted, so that the reward's callback can
    // already read it from SdkAdManager.
    SdkAdManager::SetRewardAdPlatform(adPlatform);
    GrantReward();
}

void SdkAdGooglePlayHandler::OnRewardVideoShowed(std::string_view adPlatform)
{
    SdkAdManager::SetRewardAdPlatform(adPlatform);
    SdkAnalyticsManager::OnAdShow(RunningVideo(adPlatform));
}

void SdkAdGooglePlayHandler::OnRewardVideoClicked(std::string_view adPlatform)
{
    SdkAdManager::SetRewardAdPlatform(adPlatform);
    SdkAnalyticsManager::OnAdClick(RunningVideo(adPlatform));
}

} // namespace AppLogic
