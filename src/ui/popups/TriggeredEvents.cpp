#include "ui/popups/TriggeredEvents.h"

#include "app/App.h"
#include "app/account/InAppReviewManager.h"
#include "app/states/FeaturePageStates.h"
#include "sim/SimManager.h"

namespace AppLogic {

void TriggeredEventOfflineEarning::OnActive()
{
    if (!SimManager::Instance().IsOfflineEarningDue()) // it was queued for the map that has been left since
        return Complete();
    AppStateMachine::Instance().GoTo(AppStateId::OfflineEarningsState, /*pushToStack=*/false);
}

void TriggeredEventInAppReview::OnActive()
{
    App::Instance().InAppReviewManager().PopAskReviewPopup();
}

} // namespace AppLogic
