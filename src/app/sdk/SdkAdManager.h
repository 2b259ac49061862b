#pragma once

#include "app/Prelude.h"

#include <functional>
#include <string>
#include <string_view>

namespace AppLogic {

/// What one impression has earned.
struct AdRevenueJsonInfo {
    double value = 0; // the SDK sends thousandths; dollars once it is stored
    std::string ad_source;
    std::string ad_format;
    std::string ad_unit_name;

    template <class F> void Fields(F& f) { FIELDS(f, value, ad_source, ad_format, ad_unit_name); }
};

/// Shows rewarded videos through the SDK. Until `Init` no video is ready.
class SdkAdManager {
public:
    static void Init();
    static bool IsRewardVideoReady();
    /// `onWatched` runs only when the video was watched to its end; a second show replaces it.
    static void ShowRewardVideo(std::string_view sceneId, std::function<void()> onWatched);
    static void ShowMediationDebugger();

    /// The ad network of the SDK's last answer.
    static const std::string& RewardAdPlatform();
    static void SetRewardAdPlatform(std::string_view adPlatform);
    static const AdRevenueJsonInfo* LastAdRevenue();
    static void OnAdRevenuePaid(std::string_view json);
};

} // namespace AppLogic
