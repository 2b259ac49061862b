/*
 * Asks the player for a store review when the global rating lands on a configured value. `Init`
 * subscribes to rating changes, a matching change puts one event in the pop-up queue, and the
 * queue later calls `PopAskReviewPopup`. The dialog's callbacks then finish the job: a yes starts
 * the store's review, and closing completes the queued event. The subscription is dropped after a
 * yes, or once no asking rating lies ahead.
 */
#include "app/account/InAppReviewManager.h"

#include "app/App.h"
#include "app/account/AccountConfig.h"
#include "app/account/AccountManager.h"
#include "app/sdk/SdkAppManager.h"
#include "framework/localization/UiUtility.h"
#include "framework/messages/MessageSystem.h"
#include "sim/SimManager.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/popups/TriggeredEventManager.h"
#include "ui/popups/TriggeredEvents.h"

#include <algorithm>

namespace AppLogic {

namespace {

const std::vector<int>& AskingRatings()
{
    return AccountConfig::Instance().InAppReviewPopLevelList;
}

int Rating()
{
    return App::Instance().AccountManager().GlobalRating();
}

// Compares with the last entry only, so the list must be ascending: with 3, 5, 8 a rating of 5
// gives true and 8 gives false.
bool IsAskingRatingAhead()
{
    return !AskingRatings().empty() && Rating() < AskingRatings().back();
}

} // namespace

void InAppReviewManager::Init()
{
    if (App::Instance().SimManager().TargetLevelId() == 1 && IsAskingRatingAhead())
        _ratingChanges = MessageSystem::Subscribe<GlobalRatingChangeEvent>([this] { OnGlobalRatingChange(); });
}

// Only an exact match asks: with 3 and 5 listed, a step from 4 to 6 queues nothing.
void InAppReviewManager::OnGlobalRatingChange()
{
    // One question at a time, so that every answer completes the event that asked.
    if (_triggeredEvtInAppReview || std::ranges::find(AskingRatings(), Rating()) == AskingRatings().end())
        return;
    _triggeredEvtInAppReview =
        App::Instance().TriggeredEventManager().AddTriggeredEvent(TriggeredEventInAppReview::New());
}

void InAppReviewManager::PopAskReviewPopup()
{
    GameMessageManager::OpenMessageDialogPage({
        .Title = UiUtility::GetText("Evaluation_title"),
        .Content = UiUtility::GetText("Evaluation_txt"),
        .ConfirmText = UiUtility::GetText("Evaluation_btn1"),
        .CancelText = UiUtility::GetText("Evaluation_btn2"),
        .IsShowCancel = true,
        .OnConfirm = [this] { PopInAppReview(); },
        .OnClose = [this] { OnAskReviewPopupClose(); },
    });
}

void InAppReviewManager::PopInAppReview()
{
    _ratingChanges.Reset();
    SdkAppManager::RequestStoreReview();
}

// However the question ends, also when another dialog takes its place, the pop-up queue goes on.
void InAppReviewManager::OnAskReviewPopupClose()
{
    // The field is emptied before `Complete` runs, so whatever that sets off already finds no
    // question open.
    if (TriggeredEventInAppReview* question = std::exchange(_triggeredEvtInAppReview, nullptr).Get())
        question->Complete();
    if (!IsAskingRatingAhead())
        _ratingChanges.Reset();
}

} // namespace AppLogic
