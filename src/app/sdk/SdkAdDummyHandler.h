#pragma once

#include "app/sdk/ISdkAdHandler.h"
#include "platform/tasks/Task.h"

namespace AppLogic {

/// Simulates videos with a panel, for development without the SDK. Now and then none is ready.
class SdkAdDummyHandler final : public ISdkAdHandler {
public:
    void Init() override;
    bool IsRewardVideoReady() override { return _isRewardVideoReady; }
    void ShowMediationDebugger() override;
    static void ShowSplash(std::string_view sceneId);

private:
    void PlayRewardVideo() override;
    Task<> VaryReadiness();

    bool _isRewardVideoReady = false;
};

} // namespace AppLogic
