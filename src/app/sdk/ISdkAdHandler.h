#pragma once

#include "app/Prelude.h"

#include <functional>
#include <string>
#include <string_view>
#include <utility>

namespace AppLogic {

/// Shows the videos of `SdkAdManager`, and remembers the one that is running.
class ISdkAdHandler {
public:
    virtual ~ISdkAdHandler() = default;

    virtual void Init() { }
    virtual bool IsRewardVideoReady() = 0;
    virtual void ShowMediationDebugger() = 0;

    void ShowRewardVideo(std::string_view sceneId, std::function<void()> onWatched)
    {
        _rewardVideoId = sceneId;
        _adVideoCallback = std::move(onWatched);
        PlayRewardVideo();
    }

    const std::string& RewardVideoId() const { return _rewardVideoId; }

protected:
    virtual void PlayRewardVideo() = 0;

    void GrantReward()
    {
        // Cleared first: the reward may ask for the next video.
        _rewardVideoId.clear();
        if (const auto callback = std::exchange(_adVideoCallback, nullptr))
            callback();
    }

private:
    std::string _rewardVideoId;
    std::function<void()> _adVideoCallback;
};

} // namespace AppLogic
