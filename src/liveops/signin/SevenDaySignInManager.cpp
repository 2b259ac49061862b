/*
 * Keeps the progress of the sign-in calendar: the day reached, the purchase, and which rewards are
 * claimed on each track. ResetOnDayPass moves the day on, TryClaimReward and TryClaimLoopReward
 * pay, and UnlockPurchaseReward opens the bought track. Each of these changes the state inside a
 * record transaction, sends an event for the screens and then updates the red dot. Load has to
 * come before Init, which reads the loaded state for the red dot.
 */
#include "liveops/signin/SevenDaySignInManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/ads/AdEventManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/states/FeaturePageStates.h"
#include "config/TableManager.h"
#include "framework/console/GameConsole.h"
#include "framework/time/AppTimeUtil.h"
#include "platform/core/Numbers.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"
#include "shop/GoodsItemManager.h"
#include "ui/hints/GameUIHintManager.h"
#include "ui/rewards/RewardUtility.h"

#include <imgui.h>

namespace AppLogic {

void TriggeredEventSevenDaySignIn::OnActive()
{
    SevenDaySignInDayState::TryGoTo(/*pushToStack=*/true);
}

void SevenDaySignInManager::Init()
{
    GameConsole::AddDebug("七日签到", [this] { DrawDebugPanel(); });
    UpdateRedDot();
    // A player who is past the level at launch counts as told, so a later rating change doesn't
    // announce the unlock again.
    _hasAnnouncedUnlock = IsUnlock();
    _subscriptions.Add<GlobalRatingChangeEvent>([this] {
        // The flag is set only once IsUnlock holds, because the left side is tested first. Rating
        // changes below the level leave it alone, and the first one at or above it goes on.
        if (!IsUnlock() || std::exchange(_hasAnnouncedUnlock, true))
            return;
        TryOpenFirstDay();
        MessageSystem::Send(SevenDaySignInSystemUnlockEvent{});
    });
}

bool SevenDaySignInManager::IsUnlock() const
{
    return App::Instance().AccountManager().GlobalRating()
        >= TableManager::Tables().TbSevenDaySignInConfig->SignInUnlockLevel;
}

void SevenDaySignInManager::TryOpenFirstDay()
{
    // A day above 0 means that the calendar is already running, so a second call can't skip a day.
    if (!IsUnlock() || _currentSignInDay > 0)
        return;
    // The wish to pop up the page stays set until TryTriggerSevenDaySignIn queues it. It isn't
    // saved.
    _firstUnlockWaitingPop = true;
    ResetOnDayPass();
}

// Moves on one day per call without comparing dates, so the caller has to make sure that a day has
// passed. Missed days aren't made up for: from day 3 the next call leads to day 4, however long
// the gap was.
void SevenDaySignInManager::ResetOnDayPass()
{
    if (!IsUnlock())
        return;

    RecordTransaction transaction(ETransactionName::SevenDaySignInNewDay, /*isEssential=*/true);
    _lastSignInDateTime = AppTimeUtil::GetNowSecond();
    // The daily gift has one flag for all days, so it has to be cleared here to be claimable
    // again. The flags of the calendar's days stay.
    _rewardClaimedLoop = false;
    // The sum is made in double, where adding 1 to the largest int can't overflow.
    _currentSignInDay = Truncate(_currentSignInDay + 1.0);
    MessageSystem::Send(SevenDaySignInSignInEvent{});
    UpdateRedDot();
}

const std::vector<SevenDaySignInInfo>& SevenDaySignInManager::Days()
{
    return TableManager::Tables().TbSevenDaySignIn.DataList();
}

Reward SevenDaySignInManager::RewardOf(const SevenDaySignInInfo& day, SignInRewardType type)
{
    // The order has to match the values of SignInRewardType, as the type is used as the index.
    // _rewardClaimed is indexed the same way.
    const std::array tracks{&day.FreeReward, &day.WatchAdReward, &day.PurchaseReward};
    const SevenDaySignInRewardInfo& reward = *tracks.at(static_cast<size_t>(type));
    // A track gives a single reward a day: further entries of the list would be neither shown nor
    // paid.
    return RewardsOf(reward.GameCurrencyReward, reward.GameItemReward).at(0);
}

Rewards SevenDaySignInManager::LoopRewards()
{
    const auto& gift = TableManager::Tables().TbSevenDaySignInLoop.DataList().at(0).LoopSignInReward;
    return RewardsOf(gift.GameCurrencyReward, gift.GameItemReward);
}

Rewards SevenDaySignInManager::GetPurchaseAllRewardData()
{
    Rewards rewards;
    for (const SevenDaySignInInfo& day : Days())
        rewards.push_back(RewardOf(day, SignInRewardType::Purchase));
    // The days are gathered one by one first, so that SummedUp can merge what several of them
    // give.
    return SummedUp(rewards);
}

SignInRewardState SevenDaySignInManager::GetSignInRewardState(
    const SevenDaySignInInfo& day, SignInRewardType type) const
{
    return SignInRewardStateOf(
        _currentSignInDay >= day.Day, _rewardClaimed.at(static_cast<size_t>(type)).contains(day.Id));
}

// Adds the purchase to what GetSignInRewardState says. With day 5 reached and nothing bought, the
// bought reward of day 3 is UnClaimed there but can't be claimed here.
bool SevenDaySignInManager::CanClaim(const SevenDaySignInInfo& day, SignInRewardType type) const
{
    return GetSignInRewardState(day, type) == SignInRewardState::UnClaimed
        && (type != SignInRewardType::Purchase || _isPurchased);
}

bool SevenDaySignInManager::HasRewardToClaim(const SevenDaySignInInfo& day) const
{
    using enum SignInRewardType;
    return CanClaim(day, Free) || CanClaim(day, WatchAd) || CanClaim(day, Purchase);
}

bool SevenDaySignInManager::CanClaimReward() const
{
    return GetSignInLoopRewardState() == SignInRewardState::UnClaimed
        || std::ranges::any_of(Days(), [this](const auto& day) { return HasRewardToClaim(day); });
}

bool SevenDaySignInManager::TryClaimReward(int id, SignInRewardType type, Ref<SceneObject> flyFrom)
{
    const SevenDaySignInInfo& day = TableManager::Tables().TbSevenDaySignIn.Get(id);
    if (!CanClaim(day, type))
        return false;
    if (type == SignInRewardType::WatchAd) {
        // The callback runs later and holds the row by reference, so the table must not be
        // reloaded in the meantime. The result is that of TryCallAdEvent and doesn't mean that the
        // reward has been paid.
        return App::Instance().AdEventManager().TryCallAdEvent(AdEventId::SevenDaySignIn,
            [this, &day, type, flyFrom] { DistributeReward(day, type, RewardUtility::IfShown(flyFrom)); });
    }
    DistributeReward(day, type, flyFrom);
    return true;
}

void SevenDaySignInManager::DistributeReward(
    const SevenDaySignInInfo& day, SignInRewardType type, Ref<SceneObject> flyFrom)
{
    using enum GameCurrencyType;
    // Tested again because the state may have changed while the video played. Without it, two
    // pending callbacks for the same reward would pay twice.
    if (!CanClaim(day, type))
        return;

    RecordTransaction transaction(ETransactionName::SevenDaySignInClaimReward, /*isEssential=*/true);
    // The claim is marked before the event goes out, so that listeners who ask for the state
    // already see the reward as claimed.
    _rewardClaimed[static_cast<size_t>(type)].insert(day.Id);
    const Rewards rewards{RewardOf(day, type)};
    RewardUtility::Pay(rewards, /*dataAnalysisSource=*/{}, flyFrom);
    RewardUtility::Report(rewards, "seven_sign_rewards",
        {Cash, Diamond, AircraftFragmentNormal, AircraftFragmentRare, AircraftFragmentEpic, AircraftFragmentLegend,
            Wrench, SliverWrench, GoldenWrench});
    AnalyticsManager::OnSevenDaySignInRewardApplied(day.Day, type);
    MessageSystem::Send(SevenDaySignInClaimRewardEvent{});
    UpdateRedDot();
}

bool SevenDaySignInManager::TryClaimLoopReward(Ref<SceneObject> flyFrom)
{
    if (GetSignInLoopRewardState() != SignInRewardState::UnClaimed)
        return false;

    RecordTransaction transaction(ETransactionName::SevenDaySignInClaimReward, /*isEssential=*/true);
    _rewardClaimedLoop = true;
    RewardUtility::Pay(LoopRewards(), /*dataAnalysisSource=*/{}, flyFrom);
    MessageSystem::Send(SevenDaySignInClaimRewardEvent{});
    UpdateRedDot();
    return true;
}

// Only starts the buying. The track stays locked until UnlockPurchaseReward is called.
void SevenDaySignInManager::StartPurchase()
{
    if (!_isPurchased) {
        App::Instance().GoodsItemManager().StartPurchaseGoodsItem(
            TableManager::Tables().TbSevenDaySignInConfig->PremiumGoodsID, /*showRewardsDialog=*/false);
    }
}

// Bought rewards of days already reached become claimable at once, so the red dot may light up
// here.
void SevenDaySignInManager::UnlockPurchaseReward()
{
    RecordTransaction transaction(ETransactionName::SevenDaySignInUnlockPurchase, /*isEssential=*/true);
    _isPurchased = true;
    MessageSystem::Send(SevenDaySignInUnlockPurchaseEvent{});
    UpdateRedDot();
}

// Queues the event whose OnActive opens the page. While the calendar is locked, the waiting flag
// is left as it is.
void SevenDaySignInManager::TryTriggerSevenDaySignIn()
{
    if (!IsUnlock())
        return;
    _triggeredEventSevenDaySignIn.Queue();
    _firstUnlockWaitingPop = false;
}

void SevenDaySignInManager::TryPopFirstUnlockSevenDaySignInPage()
{
    if (_firstUnlockWaitingPop)
        TryTriggerSevenDaySignIn();
}

void SevenDaySignInManager::UpdateRedDot() const
{
    App::Instance().GameUIHintManager().SetPermanentStateHint(HintId, CanClaimReward());
}

void SevenDaySignInManager::DrawDebugPanel()
{
    if (ImGui::Button("模拟七日签到系统过日"))
        ResetOnDayPass();
    if (ImGui::Button("重置七日签到系统")) {
        RecordTransaction transaction(ETransactionName::SevenDaySignInNewDay, /*isEssential=*/true);
        // An empty record replaces the whole state, purchase included. The step after it then
        // opens a day, but only if the rating allows the calendar.
        Load(GameRecord{});
        ResetOnDayPass();
    }
}

void SevenDaySignInManager::Load(const GameRecord& record)
{
    const SevenDaySignInRecord& saved = record.SevenDaySignInRecord;
    _lastSignInDateTime = saved.LastSignInDateTime;
    // A negative saved day counts as 0, so that the next step leads to day 1: -2 becomes 0 and
    // then 1, where it would otherwise become -1.
    _currentSignInDay = std::max(0, saved.CurrentSignInDay);
    _isPurchased = saved.IsPurchased;
    _rewardClaimedLoop = saved.RewardClaimedLoop;
    // The sets go in by track: free, video, purchase. Save unpacks them in the same order, and
    // swapping two in one place would mix up the claims.
    _rewardClaimed = {saved.RewardClaimedFree, saved.RewardClaimedWatchAd, saved.RewardClaimedPurchase};
}

void SevenDaySignInManager::Save(GameRecord& record)
{
    const auto& [free, watchAd, purchase] = _rewardClaimed;
    record.SevenDaySignInRecord = {.Version = SevenDayRecordVersion::Init,
        .LastSignInDateTime = _lastSignInDateTime,
        .CurrentSignInDay = _currentSignInDay,
        .IsPurchased = _isPurchased,
        .RewardClaimedLoop = _rewardClaimedLoop,
        .RewardClaimedFree = free,
        .RewardClaimedWatchAd = watchAd,
        .RewardClaimedPurchase = purchase};
}

} // namespace AppLogic
