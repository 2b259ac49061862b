/*
 * Keeps the state of the beginner's pack: whether it is bought, which day it has reached and which
 * days are claimed. A purchase counts as the first day, and each later `ResetOnDayPass` adds one.
 * What can be claimed is worked out from those fields and the config table on each request, so it
 * is not stored. Changes are made inside a `RecordTransaction` and announced by events, and the
 * red point follows what is left to claim.
 */
#include "liveops/signin/NoviceThreeDaySignInManager.h"

#include "app/App.h"
#include "config/TableManager.h"
#include "framework/time/AppTimeUtil.h"
#include "platform/core/Numbers.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"
#include "ui/hints/GameUIHintManager.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/rewards/RewardUtility.h"

namespace AppLogic {

void NoviceThreeDaySignInManager::Init()
{
    _wasUnlock = IsUnlock();
    _subscriptions.Add<ExtPackContainerUpdateEvent>([this] {
        // `exchange` returns the old state while storing the new one, so the event goes out only
        // when the pack has really come on or gone off sale, not on each container update.
        if (std::exchange(_wasUnlock, IsUnlock()) != IsUnlock())
            MessageSystem::Send(NoviceThreeDaySignInSystemUnlockEvent{});
    });
    App::Instance().GameUIHintManager().SetPermanentStateHint(HintId, true); // until the page has been seen
}

const GoodsItemModel* NoviceThreeDaySignInManager::Pack()
{
    return App::Instance().GoodsItemManager().TryGetGoodsItemModel(
        TableManager::Tables().TbNoviceThreeDaySignInConfig->PremiumGoodsID);
}

bool NoviceThreeDaySignInManager::IsUnlock() const
{
    return Pack() && Pack()->CurrentLockPhase == GoodsItemLockPhase::Unlocked;
}

const std::vector<ThreeDaySignInInfo>& NoviceThreeDaySignInManager::Days()
{
    return TableManager::Tables().TbNoviceThreeDaySignIn.DataList();
}

Rewards NoviceThreeDaySignInManager::RewardsOfDay(const ThreeDaySignInInfo& day)
{
    Rewards rewards;
    // Each entry gives just its first reward, so an entry has to hold at least one.
    for (const ThreeDaySignInRewardInfo& reward : day.SignReward)
        rewards.push_back(RewardsOf(reward.GameCurrencyReward, reward.GameItemReward).at(0));
    return rewards;
}

SignInRewardState NoviceThreeDaySignInManager::GetSignInRewardState(const ThreeDaySignInInfo& day) const
{
    // A day is reached when the pack is bought and the day counter is at least its number: on day
    // 2, days 1 and 2 are reached and day 3 is not. Days missed by the claimer stay open.
    return SignInRewardStateOf(_isPurchased && _currentSignInDay >= day.Day, _rewardClaimed.contains(day.Id));
}

bool NoviceThreeDaySignInManager::AllRewardIsClaimed() const
{
    return std::ranges::all_of(
        Days(), [this](const auto& day) { return GetSignInRewardState(day) == SignInRewardState::Claimed; });
}

const ThreeDaySignInInfo* NoviceThreeDaySignInManager::FirstClaimableDay() const
{
    // Goes in table order, so the earliest listed day is paid first.
    for (const ThreeDaySignInInfo& day : Days()) {
        if (GetSignInRewardState(day) == SignInRewardState::UnClaimed)
            return &day;
    }
    return nullptr;
}

void NoviceThreeDaySignInManager::ResetOnDayPass()
{
    // Days do not count before the purchase, so the counter stays where it is until then.
    if (!_isPurchased)
        return;

    RecordTransaction transaction(ETransactionName::ThreeDaySignIn, /*isEssential=*/true);
    _lastSignInDateTime = AppTimeUtil::GetNowSecond();
    // The sum is made in double, so adding one cannot overflow an `int`.
    _currentSignInDay = Truncate(_currentSignInDay + 1.0);
    MessageSystem::Send(NoviceThreeDaySignInNewDayEvent{});
    ClosePageCheckRedPoint();
}

void NoviceThreeDaySignInManager::StartPurchase()
{
    if (!_isPurchased && Pack())
        App::Instance().GoodsItemManager().StartPurchaseGoodsItem(Pack()->Id(), /*showRewardsDialog=*/false);
}

void NoviceThreeDaySignInManager::UnlockPurchaseReward()
{
    RecordTransaction transaction(ETransactionName::ThreeDaySignInUnlockPurchase, /*isEssential=*/true);
    // Must be set before `ResetOnDayPass`, which does nothing for a pack that is not bought. That
    // call takes the counter from 0 to 1 and so opens day 1 at once.
    _isPurchased = true;
    ResetOnDayPass();
    MessageSystem::Send(NoviceThreeDaySignInPurchaseEvent{});
}

bool NoviceThreeDaySignInManager::TryClaimFirstCanClaimReward(Ref<SceneObject> flyFrom)
{
    const ThreeDaySignInInfo* day = FirstClaimableDay();
    return day && TryClaimReward(day->Id, flyFrom);
}

bool NoviceThreeDaySignInManager::TryClaimReward(int id, Ref<SceneObject> flyFrom)
{
    const ThreeDaySignInInfo& day = TableManager::Tables().TbNoviceThreeDaySignIn.Get(id);
    // `UnClaimed` is the one state that pays: the day is reached and not yet taken. This check is
    // what keeps a day from being paid twice.
    if (const SignInRewardState state = GetSignInRewardState(day); state != SignInRewardState::UnClaimed) {
        GameMessageManager::AddHintToast(
            {.DescriptionIdt = state == SignInRewardState::Lock ? "Lock IDT" : "Claimed IDT"});
        return false;
    }

    RecordTransaction transaction(ETransactionName::ThreeDaySignInClaimReward, /*isEssential=*/true);
    // The claim is noted in the same transaction as the payment, and before the event, so
    // listeners already see the day as claimed.
    _rewardClaimed.insert(id);
    RewardUtility::Pay(RewardsOfDay(day), /*dataAnalysisSource=*/{}, flyFrom);
    MessageSystem::Send(NoviceThreeDaySignInClaimRewardEvent{});
    ClosePageCheckRedPoint();
    return true;
}

void NoviceThreeDaySignInManager::ClosePageCheckRedPoint() const
{
    // Replaces the hint that `Init` switches on regardless of rewards.
    App::Instance().GameUIHintManager().SetPermanentStateHint(HintId, HasCanClaimReward());
}

void NoviceThreeDaySignInManager::Load(const GameRecord& record)
{
    const NoviceThreeDaySignInRecord& saved = record.NoviceThreeDaySignInRecord;
    // Without a saved version there is nothing to read, and the fields keep their initial values.
    // `Save` writes `Init` as the version, so its records get past this check.
    if (saved.Version == NoviceThreeDayRecordVersion::NoVersion)
        return;
    _lastSignInDateTime = saved.LastSignInDateTime;
    // A negative saved day is raised to 0, the value before the purchase.
    _currentSignInDay = std::max(0, saved.CurrentSignInDay);
    _isPurchased = saved.IsPurchased;
    _rewardClaimed = saved.RewardClaimed;
}

void NoviceThreeDaySignInManager::Save(GameRecord& record)
{
    record.NoviceThreeDaySignInRecord = {.Version = NoviceThreeDayRecordVersion::Init,
        .LastSignInDateTime = _lastSignInDateTime,
        .CurrentSignInDay = _currentSignInDay,
        .IsPurchased = _isPurchased,
        .RewardClaimed = _rewardClaimed};
}

} // namespace AppLogic
