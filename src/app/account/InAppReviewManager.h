#pragma once

#include "app/Prelude.h"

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
    void OnAskReviewPopupCancelByUser();
    void CompleteEvent();

    Ref<TriggeredEventInAppReview> _triggeredEvtInAppReview;
};

} // namespace AppLogic
