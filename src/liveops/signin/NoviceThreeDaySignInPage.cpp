/*
 * Shows the beginner's pack with its days and either the price, the claim button or the countdown
 * to the next day. The page holds no sign-in state: clicks go to the manager, whose events lead
 * back to `Refresh`, which reads everything again. The subscriptions last from opening to closing.
 */
#include "liveops/signin/NoviceThreeDaySignInPage.h"

#include "app/App.h"
#include "app/utility/FormatUtility.h"
#include "config/TableManager.h"
#include "config/rows/ShopPages.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "framework/time/AppTimeUtil.h"
#include "liveops/PremiumPanel.h"
#include "liveops/SignInRewardState.h"
#include "liveops/signin/NoviceThreeDaySignInManager.h"
#include "shop/GoodsItemManager.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {

static NoviceThreeDaySignInManager& SignIn()
{
    return App::Instance().NoviceThreeDaySignInManager();
}

void NoviceThreeDaySignInRewardGroup::SetData(const ThreeDaySignInInfo& day)
{
    const SignInRewardState state = SignIn().GetSignInRewardState(day);
    _textDay->SetText(std::to_string(day.Day));
    _textTitle->SetText(UiUtility::GetText("Discount_Pack_Days", std::to_string(day.Day)));
    _objCanClaimed->SetActive(state == SignInRewardState::UnClaimed);
    // Before the purchase all days show their rewards plainly; the look for locked, claimable or
    // claimed applies only afterwards.
    RewardCell::ShowAll(
        *_transCellRoot, SignIn().RewardsOfDay(day), SignIn().IsPurchased() ? LookOf(state) : RewardState::Shown);
}

void NoviceThreeDaySignInPage::Created()
{
    StatePage::Created();
    OnClickWithSound(*_btnPurchase->Btn, [] { SignIn().StartPurchase(); });
    OnClickWithSound(*_btnClaim, [this] {
        // The claim has to come first, as it may be the one that completes the pack. The page then
        // closes by itself.
        if (SignIn().TryClaimFirstCanClaimReward(_days->Object()) && SignIn().AllRewardIsClaimed()) {
            AudioManager::PlaySound(AudioClipName::CloseUI);
            Leave();
        }
    });
}

void NoviceThreeDaySignInPage::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    // Clearing first keeps a second opening from adding the same handlers twice.
    _subscriptions.Clear();
    // A purchase needs no entry here: `UnlockPurchaseReward` also starts the first day, which
    // sends the new-day event.
    _subscriptions.Add<NoviceThreeDaySignInClaimRewardEvent, NoviceThreeDaySignInNewDayEvent>([this] { Refresh(); });
    _subscriptions.Add<NoviceThreeDaySignInSystemUnlockEvent>([this] {
        // The event is sent for both directions, so the state is checked. A buyer keeps the page
        // even when the pack goes off sale.
        if (!SignIn().IsUnlock() && !SignIn().IsPurchased()) // the offer has expired
            Leave();
    });
    _textClaimCD->Follow(&AppTimeUtil::GetSecondsToNextDay);

    const GoodsItemModel& pack = *SignIn().Pack();
    const auto* container = TableManager::Tables().TbGoodsUIContainer.GetOrDefault(pack.Id());
    const std::optional<float> discount = container ? container->DisplayDiscount : std::nullopt;
    ShowPriceOf(pack, *_btnPurchase);
    // A discount of 0.5 becomes 50 with a percent sign. Without a table row or a value, the text
    // is empty.
    _btnPurchase->SetDiscount(discount ? FormatUtility::FormatNumber(*discount * 100) + "%" : "");
    Refresh();
}

void NoviceThreeDaySignInPage::OnCloseBefore()
{
    StatePage::OnCloseBefore();
    _subscriptions.Clear();
}

void NoviceThreeDaySignInPage::Refresh()
{
    const NoviceThreeDaySignInManager& signIn = SignIn();
    _days->Show<NoviceThreeDaySignInRewardGroup>(
        signIn.Days(), [](auto& group, const auto& day) { group.SetData(day); });
    // Nothing is claimable before the purchase, so exactly one of the three shows: price, claim
    // button or countdown.
    _btnPurchase->Object().SetActive(!signIn.IsPurchased());
    _btnClaim->Object().SetActive(signIn.HasCanClaimReward());
    _objClaimCD->SetActive(signIn.IsPurchased() && !signIn.HasCanClaimReward());
}

} // namespace AppLogic
