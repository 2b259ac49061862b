#pragma once

#include "app/Prelude.h"

#include <optional>

namespace AppLogic {

NAMED_ENUM(AppLaunchStepType, int, Start, StartLoadGameMainScene, StartLoadAppLaunchAsset, InitAppLaunchUi,
    LoadGameCoreAssetPackage, InitApp, OpenSimLevel, InitSimLevel_EntryLevelPost, StartCloseAppLaunchUi,
    CloseAppLaunchUi, End);

/// Sent on the bus with every step of the launch. Real seconds.
struct AppLoadingAnalysisEvent {
    AppLaunchStepType Step = AppLaunchStepType::Start;
    std::optional<double> LastDuration;
    double TotalDuration = 0;
};

/// Times the steps of the launch, and knows how far the launch page's bar should stand.
class AppLaunchStepStatistic {
public:
    static void Start();
    static void SetCurrentStep(AppLaunchStepType step); // ignored after `End`
    static void End();

    static float CurrentProgress(); // 0 to 1
};

} // namespace AppLogic
