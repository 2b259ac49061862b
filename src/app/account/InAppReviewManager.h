#pragma once

#include "app/Prelude.h"
#include "framework/messages/MessageSystem.h"

namespace AppLogic {

class TriggeredEventInAppReview;

/// Asks the player at certain ratings whether they like the game, and on a yes starts the store's review.
class InAppReviewManager {
public:
    void Init();
    /// The pop-up queue calls this when the question's turn has come.
    void PopAskReviewPopup();

private:
    void OnGlobalRatingChange();
    void PopInAppReview();
    void OnAskReviewPopupClose();

    Ref<TriggeredEventInAppReview> _triggeredEvtInAppReview;
    Subscription _ratingChanges;
};

} // namespace AppLogic
