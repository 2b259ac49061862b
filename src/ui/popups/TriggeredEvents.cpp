#include "ui/popups/TriggeredEvents.h"

#include "app/App.h"
#include "app/account/InAppReviewManager.h"
#include "app/states/FeaturePageStates.h"
#include "liveops/rank/RankManager.h"
#include "progression/guides/TutorialManager.h"

namespace AppLogic {

void TriggeredEventOfflineEarning::OnActive()
{
    AppStateMachine::Instance().GoTo(AppStateId::OfflineEarningsState, /*pushToStack=*/false);
}

void TriggeredEventSevenDaySignIn::OnActive()
{
    SevenDaySignInDayState::TryGoTo(/*pushToStack=*/true);
}

void TriggeredEventOnlineDuration::OnActive()
{
    OnlineDurationState::TryGoTo(/*pushToStack=*/true);
}

void TriggeredEventInAppReview::OnActive()
{
    App::Instance().InAppReviewManager().PopAskReviewPopup();
}

void TriggeredEventLastRoundRankingReward::OnActive()
{
    RankState::TryGoTo(/*pushToStack=*/true);
    App::Instance().RankManager().OpenRankRewardResultPage(_rewards);
}

void TriggeredEventFlowGraphLowPriority::OnActive()
{
    App::Instance().TutorialManager().StartFlowGraph(_graphName, [event = Ref(*this)] {
        if (event)
            event->Complete();
    });
}

bool TriggeredEventTutorial::IsFinished() const
{
    return TutorialManager::IsGuideCompleted(_guideId);
}

void TriggeredEventTutorial::OnUpdate(bool isActive)
{
    TutorialManager& tutorial = App::Instance().TutorialManager();
    if (isActive && !_isShown && tutorial.CheckGuideShowCondition(_guideId)) {
        _isShown = true;
        tutorial.StartGuide(_guideId);
    }
}

} // namespace AppLogic
