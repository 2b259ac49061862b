/*
 * Stands in for the ad SDK: readiness is drawn at random in an endless task, and a video is a
 * question on AdsDummyCanvas whose answer decides about the reward.
 */
#include "app/sdk/SdkAdDummyHandler.h"

#include "app/sdk/AdsDummyCanvas.h"
#include "framework/console/GameConsole.h"
#include "framework/utility/GameUtility.h"
#include "platform/tasks/Running.h"

namespace AppLogic {

void SdkAdDummyHandler::Init()
{
    Start(VaryReadiness());
}

Task<> SdkAdDummyHandler::VaryReadiness()
{
    for (;;) {
        // About 82 of 100 draws make a video ready, and each result holds for three real seconds.
        _isRewardVideoReady = GameUtility::RandomUniform() < 0.82f;
        co_await RealSeconds(3);
    }
}

void SdkAdDummyHandler::ShowMediationDebugger()
{
    MLog::Log("The mediation debugger is not available in this environment");
}

void SdkAdDummyHandler::ShowSplash(std::string_view sceneId)
{
    MLog::Log("ShowSplash " + std::string(sceneId));
}

void SdkAdDummyHandler::PlayRewardVideo()
{
    AdsDummyCanvas::Ask(PhoneTopic::Video, [this](PhoneOutcome outcome) {
        if (outcome == PhoneOutcome::Succeeds)
            GrantReward();
    });
}

} // namespace AppLogic
