#pragma once

#include "app/sdk/ISdkAdHandler.h"

namespace AppLogic {

/// Lets the phone's ad mediation show the videos.
class SdkAdGooglePlayHandler final : public ISdkAdHandler {
public:
    static SdkAdGooglePlayHandler& Instance();

    bool IsRewardVideoReady() override;
    void ShowMediationDebugger() override;

    void OnRewardVideoWatched(std::string_view adPlatform);
    void OnRewardVideoShowed(std::string_view adPlatform);
    void OnRewardVideoClicked(std::string_view adPlatform);

private:
    void PlayRewardVideo() override;
    template <class Event> void Report(std::string_view adPlatform);
};

} // namespace AppLogic
