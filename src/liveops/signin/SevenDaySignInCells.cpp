/*
 * Draws the cells of the seven day calendar and turns taps on them into claims. A day's cell hands
 * its row to three reward buttons, one for each track, and the last cell shows the daily gift. The
 * cells hold no claim state: they ask SevenDaySignInManager when they are filled and again when
 * they are tapped, so they show old states until they are filled anew.
 */
#include "liveops/signin/SevenDaySignInCells.h"

#include "app/App.h"
#include "framework/localization/UiUtility.h"
#include "liveops/SignInRewardState.h"
#include "liveops/signin/SevenDaySignInManager.h"
#include "ui/messages/GameMessageManager.h"

namespace AppLogic {

void SevenDaySignInRewardBtn::Created()
{
    _button->OnClick([this] { OnBtnClick(); });
}

void SevenDaySignInRewardBtn::SetData(
    const SevenDaySignInInfo& day, SignInRewardType type, std::function<void()> purchaseLockCallback)
{
    // Only the address is kept, so the row has to outlive the button or its next SetData.
    _day = &day;
    _type = type;
    _purchaseLockCallback = std::move(purchaseLockCallback);

    const bool isByVideo = type == SignInRewardType::WatchAd;
    if (isByVideo)
        Init(AdEventId::SevenDaySignIn);
    const SevenDaySignInManager& signIn = App::Instance().SevenDaySignInManager();
    _cell->Show(signIn.RewardOf(day, type), LookOf(signIn.GetSignInRewardState(day, type)),
        isByVideo ? std::optional(ID) : std::nullopt);
}

void SevenDaySignInRewardBtn::OnBtnClick()
{
    SevenDaySignInManager& signIn = App::Instance().SevenDaySignInManager();
    // The lock is tested before the day. With day 2 reached, a tap on the unbought reward of day 5
    // runs the callback, not the hint.
    if (_type == SignInRewardType::Purchase && !signIn.IsPurchased())
        _purchaseLockCallback();
    else if (signIn.CurrentSignInDay() < _day->Day)
        GameMessageManager::AddHintToast(
            {.Description = UiUtility::GetText("SevenDays_Tips", std::to_string(_day->Day))});
    else
        signIn.TryClaimReward(_day->Id, _type, Object());
}

void SevenDaySignInCell_Normal::SetData(
    const SevenDaySignInInfo& day, const std::function<void()>& purchaseLockCallback)
{
    Stop->Show(std::to_string(day.Day), App::Instance().SevenDaySignInManager().CurrentSignInDay() >= day.Day);
    // The free and video buttons can do with an empty callback, since OnBtnClick runs it for the
    // purchase track alone.
    _rewardBtnFree->SetData(day, SignInRewardType::Free, {});
    _rewardBtnWatchAd->SetData(day, SignInRewardType::WatchAd, {});
    _rewardBtnPurchase->SetData(day, SignInRewardType::Purchase, purchaseLockCallback);
}

void SevenDaySignInCell_Loop::Created()
{
    _button->OnClick([this] { App::Instance().SevenDaySignInManager().TryClaimLoopReward(_transRewardBox->Object()); });
}

void SevenDaySignInCell_Loop::Refresh()
{
    const SignInRewardState state = App::Instance().SevenDaySignInManager().GetSignInLoopRewardState();
    RewardCell::ShowAll(*_transRewardBox, SevenDaySignInManager::LoopRewards(), LookOf(state));
    _transRedPoint->SetActive(state == SignInRewardState::UnClaimed);
}

} // namespace AppLogic
