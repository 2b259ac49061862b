#include "ui/popups/TriggeredEvents.h"

#include "app/App.h"
#include "app/account/InAppReviewManager.h"
#include "app/states/FeaturePageStates.h"
#include "liveops/rank/RankManager.h"
#include "sim/SimManager.h"

namespace AppLogic {

void TriggeredEventOfflineEarning::OnActive()
{
    if (!SimManager::Instance().IsOfflineEarningDue()) // it was queued for the map that has been left since
        return Complete();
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

} // namespace AppLogic
