/*
 * Keeps the launch's clock and the bar's position in one record in RunState. Start clears the
 * record, each later step is timed against the one before and sent on the bus, and End reports its
 * own step before it shuts the record.
 */
#include "app/launch/AppLaunchStepStatistic.h"

#include "framework/messages/MessageSystem.h"
#include "platform/core/Log.h"
#include "platform/core/RunState.h"
#include "platform/core/Text.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"

namespace AppLogic {

namespace {

struct LaunchSteps {
    // Empty until the first step, which therefore goes out without a LastDuration.
    std::optional<double> FirstTime;
    double LastTime = 0;
    float Progress = 0;
    bool IsEnd = false;
};

/// None for the steps that leave the bar where it is.
std::optional<float> ProgressAt(AppLaunchStepType step)
{
    // The values rise in the order of the enum, so steps reported in that order never move the bar
    // back.
    switch (step) {
    case AppLaunchStepType::LoadGameCoreAssetPackage:
        return 0.25f;
    case AppLaunchStepType::InitApp:
        return 0.4f;
    case AppLaunchStepType::OpenSimLevel:
        return 0.5f;
    case AppLaunchStepType::InitSimLevel_EntryLevelPost:
        return 0.8f;
    case AppLaunchStepType::StartCloseAppLaunchUi:
        return 1.0f;
    default:
        return std::nullopt;
    }
}

} // namespace

void AppLaunchStepStatistic::Start()
{
    RunState<LaunchSteps>() = {};
    SetCurrentStep(AppLaunchStepType::Start);
}

void AppLaunchStepStatistic::SetCurrentStep(AppLaunchStepType step)
{
    LaunchSteps& steps = RunState<LaunchSteps>();
    if (steps.IsEnd)
        return;

    const double now = Host::Current().Clock().RealSeconds();
    AppLoadingAnalysisEvent event{step};
    if (steps.FirstTime) {
        event.LastDuration = now - steps.LastTime;
        event.TotalDuration = now - *steps.FirstTime;
    } else
        steps.FirstTime = now;
    steps.LastTime = now;
    // Stored before the event is sent, because listeners ask for CurrentProgress while they handle
    // it.
    steps.Progress = ProgressAt(step).value_or(steps.Progress);

    MessageSystem::Send(event);
    Log::Info(Fill("当前游戏启动总耗时[ {0:F3} ]秒---上一阶段耗时[ {1:F3} ]秒---当前阶段[ {2} ]", event.TotalDuration,
        event.LastDuration.value_or(0), step));
}

void AppLaunchStepStatistic::End()
{
    // Must come before the flag is set, or this step would be ignored too.
    SetCurrentStep(AppLaunchStepType::End);
    RunState<LaunchSteps>().IsEnd = true;
}

float AppLaunchStepStatistic::CurrentProgress()
{
    return RunState<LaunchSteps>().Progress;
}

} // namespace AppLogic
