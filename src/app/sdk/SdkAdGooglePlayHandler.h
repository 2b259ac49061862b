/*
 * Declares the ad handler that leaves the work to the phone: questions go through Phone::Get and
 * commands through Phone::Call. Only rewarded videos keep state, in the base class, so the other
 * formats are static.
 */
#pragma once

#include "app/sdk/ISdkAdHandler.h"
#include "app/sdk/Phone.h"

namespace AppLogic {

// A declaration is enough here, since a function may be declared with an incomplete return type.
struct SdkAdReport;

NAMED_ENUM(BannerPos, int, Bottom, Top);

/// Lets the phone's ad mediation show the videos.
class SdkAdGooglePlayHandler final : public ISdkAdHandler {
public:
    // The phone's answers come in through this instance, so it must also be the one that showed
    // the video: it holds the callback.
    static SdkAdGooglePlayHandler& Instance();

    bool IsRewardVideoReady() override;
    void ShowMediationDebugger() override;

    // The mediation's other formats. The game itself shows rewarded videos only.
    static void ShowBanner(const std::string& sceneId, BannerPos pos);
    static void HideBanner() { Phone::Call("HideBanner"); }
    static bool IsInterVideoReady() { return Phone::Get<bool>("IsInterstitialReady"); }
    static void ShowInterVideo(const std::string& sceneId) { Phone::Call("ShowInterstitial", sceneId); }
    static bool IsNativeAdReady() { return Phone::Get<bool>("IsNativeAdReady"); }
    static void ShowNativeAd(const std::string& sceneId, int x, int y, int width, int height);
    static void HideNativeAd() { Phone::Call("HideNativeAd"); }
    static void ShowMREC(const std::string& sceneId) { Phone::Call("ShowMREC", sceneId); }
    static void HideMREC() { Phone::Call("HideMREC"); }

    // Called from the answer table in Phone.cpp, with the ad network as text.
    void OnRewardVideoWatched(std::string_view adPlatform);
    void OnRewardVideoShowed(std::string_view adPlatform);
    void OnRewardVideoClicked(std::string_view adPlatform);

private:
    void PlayRewardVideo() override;
    SdkAdReport RunningVideo(std::string_view adPlatform) const;
};

} // namespace AppLogic
