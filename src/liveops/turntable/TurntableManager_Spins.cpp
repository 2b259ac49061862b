/*
 * Pays for a wheel spin, draws the prize and grants it, and hands out the extra rewards for
 * reaching a number of spins. Spin and OnWheelAdsReward both end in ApplyWheelReward, which picks
 * the slot, pays, counts, grants and then brings the reward models up to date. The prize is
 * granted before a page shows anything: the returned WheelResultData tells it what to animate. The
 * counts in _runningTurntableWheel steer the next draw.
 */
#include "liveops/turntable/TurntableManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "config/TableManager.h"
#include "crowd/Chance.h"
#include "liveops/turntable/TurntablePage.h"
#include "platform/core/CountUp.h"
#include "platform/core/Log.h"
#include "records/RecordTransaction.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/rewards/RewardUtility.h"

#include <algorithm>

namespace AppLogic {

namespace {

const TurntableConfigInfo& Config()
{
    return TableManager::Tables().TbTurntableConfig.DataList().at(0);
}

// The weight is a pointer to a member, so one function draws by Probability or by Bigprobability.
// Without a draw the first slot is the answer, and an empty list makes at(0) throw. The result
// refers into items, not to a copy.
const TurntableItemInfo& RandomRate(const std::vector<TurntableItemInfo>& items, int TurntableItemInfo::* weight)
{
    if (const auto* item = RandomByWeight(items, [weight](const TurntableItemInfo& it) { return it.*weight; }))
        return *item;
    Log::Warning(" RandomRate total = 0 !!! ");
    return items.at(0);
}

} // namespace

void WheelResultData::ShowInDialog() const
{
    // The prize was granted without a message, so the currency event is sent here. A prize with no
    // currency in it goes out as Cash.
    const auto& amount = TurntableRewardData->CurrencyReward;
    MessageSystem::Send(
        AccountManager::CurrencyChangedEvent{amount ? amount->Type : GameCurrencyType::Cash, /*IsAddCurrency=*/true});
    GameMessageManager::OpenRewardsDialogPage(Granted);
}

int64_t TurntableManager::GetRaffleTickets() const
{
    return App::Instance().AccountManager().GetCurrency(GameCurrencyType::TurntableRaffleTicket);
}

bool TurntableManager::CanPay(WheelPayment payment) const
{
    switch (payment) {
    case WheelPayment::Ad:
        // The count goes up when the spin is paid, so a limit of 3 lets spins through at 0, 1 and
        // 2.
        return _adsWatchNum < Config().ADS;
    case WheelPayment::Free:
        return _freeUseWheelCount < Config().FreeUseCountLimite;
    case WheelPayment::Diamonds:
        return App::Instance().AccountManager().CheckCurrencyCost(GameCurrencyType::Diamond, Config().Costs);
    case WheelPayment::RaffleTickets:
        return GetRaffleTickets() >= 1;
    }
    return false;
}

std::optional<WheelResultData> TurntableManager::Spin(WheelPayment payment)
{
    // An ad spin is refused here because it comes in through OnWheelAdsReward, once the ad has
    // paid for it. On a refusal nothing has been spent or counted.
    if (_currentPhase != TurntablePhase::Running || payment == WheelPayment::Ad || !CanPay(payment))
        return std::nullopt;
    return ApplyWheelReward(payment);
}

void TurntableManager::OnWheelAdsReward()
{
    if (!IsBaseFunctionValid())
        return;
    const WheelResultData result = ApplyWheelReward(WheelPayment::Ad);
    // The prize is already granted here. With no page, or while the wheel turns for another
    // result, it goes straight to the dialog, since PlaySpin would overwrite the result being
    // shown.
    if (_turntablePageCache && !IsTurntableRotating())
        _turntablePageCache->PlaySpin(result);
    else
        result.ShowInDialog();
}

/// The slot of the next spin: by pity, by a guarantee for its number, or by chance.
const TurntableItemInfo& TurntableManager::GetWheelReward() const
{
    const std::vector<TurntableItemInfo>& items = _rewardInfo->TurntableItemList;
    // With ExactlyNum at 10, nine spins without a big prize bring the count to 9, and the tenth is
    // drawn by the big weights. This test goes first, so a guarantee for the same spin is passed
    // over.
    if (_runningTurntableWheel.GuaranteesCount == Config().ExactlyNum - 1)
        return RandomRate(items, &TurntableItemInfo::Bigprobability);

    const auto& guarantees = TableManager::Tables().TbTurntableGuarantees.Get(CurrentGroupId()).GuaranteesItemList;
    // The count holds finished spins, so after 4 of them the guarantee with Id 5 is looked up.
    const auto guarantee =
        std::ranges::find(guarantees, int64_t{GetTurntableWheelCount()} + 1, &GuaranteesItemInfo::Id);
    if (guarantee != guarantees.end()) {
        const auto slot = std::ranges::find(items, guarantee->RewardId, &TurntableItemInfo::Id);
        if (slot == items.end())
            throw std::out_of_range(Fill("TbTurntableGuarantees: no slot {0}", guarantee->RewardId));
        return *slot;
    }

    const TurntableItemInfo& item = RandomRate(items, &TurntableItemInfo::Probability);
    // The first draw just settles whether the prize is big; which big one it is comes from a
    // second draw with its own weights.
    return item.IsBig == 1 ? RandomRate(items, &TurntableItemInfo::Bigprobability) : item;
}

WheelResultData TurntableManager::ApplyWheelReward(WheelPayment payment)
{
    // Chosen before the counts go up: the draw works from the number of finished spins, and
    // counting first would shift pity and guarantees by one.
    const TurntableItemInfo& item = GetWheelReward();
    TurntableWheelRecord& group = _runningTurntableWheel;

    RecordTransaction transaction(ETransactionName::TurntableWheelReward, /*isEssential=*/true);
    Pay(payment);
    CountUp(group.WheelCount);
    CountUp(group.GuaranteesCount);
    if (group.GuaranteesCount >= Config().ExactlyNum || item.IsBig == 1)
        group.GuaranteesCount = 0;
    MessageSystem::Send(WheelCountChangedEvent{});

    // The item lies inside the list's own storage, so its distance from the start is the index:
    // the third slot gives 2.
    WheelResultData result{.TurntableRewardData = &item,
        .Pos = static_cast<int>(&item - _rewardInfo->TurntableItemList.data()),
        .Granted = RewardUtility::Grant(
            RewardsOf(item.CurrencyReward, item.ItemReward), "turntable_rewards", /*isSendMessage=*/false)};

    if (payment != WheelPayment::Free) {
        // An ad spin is reported as one ticket.
        const GameCurrencyNum cost = payment == WheelPayment::Diamonds
            ? GameCurrencyNum{GameCurrencyType::Diamond, Config().Costs}
            : GameCurrencyNum{GameCurrencyType::TurntableRaffleTicket, 1};
        AnalyticsManager::OnTurntableRewardApply(
            CurrentGroupId(), cost.Type, static_cast<int>(cost.Num), group.WheelCount);
    }
    UpdateAllProcessRewardModels();
    MessageSystem::Send(FinishOnceWheelEvent{});
    return result;
}

void TurntableManager::Pay(WheelPayment payment)
{
    AccountManager& account = App::Instance().AccountManager();
    switch (payment) {
    case WheelPayment::Ad:
        CountUp(_adsWatchNum);
        break;
    case WheelPayment::Free:
        CountUp(_freeUseWheelCount);
        break;
    case WheelPayment::Diamonds:
        account.CostCurrency(GameCurrencyType::Diamond, Config().Costs);
        AnalyticsManager::OnGemConsume("turntable_costs", Config().Costs);
        break;
    case WheelPayment::RaffleTickets: {
        const int64_t before = GetRaffleTickets();
        account.CostCurrency(GameCurrencyType::TurntableRaffleTicket, 1);
        MessageSystem::Send(RaffleTicketsChangedEvent{before, GetRaffleTickets()});
        break;
    }
    }
}

void TurntableManager::UpdateAllProcessRewardModels()
{
    using enum TurntableProcessRewardState;
    for (TurntableProcessRewardModel& model : _processRewardModelList) {
        const bool wasLocked = model.State == Lock;
        if (_runningTurntableWheel.FinishedProcessWheelIds.contains(model.Id()))
            model.State = Claimed;
        else
            model.State = GetTurntableWheelCount() >= model.RewardInfo->ContionValue ? UnClaimed : Lock;
        // True just for the update that unlocks the reward: with ContionValue 10 the step from 9
        // to 10 spins sets it, and the next update clears it.
        model.NeedPlayAnim = wasLocked && model.State == UnClaimed;
    }
    RefreshRedPoint();
}

int TurntableManager::GetFirstUnClaimedProcessRewardIndex() const
{
    const auto& models = _processRewardModelList;
    const auto open = std::ranges::find_if(
        models, [](const auto& model) { return model.State != TurntableProcessRewardState::Claimed; });
    // A locked reward counts as open too. With five models all claimed the search ends at 5 and is
    // held to 4; an empty list gives -1.
    return static_cast<int>(std::min(open - models.begin(), std::ssize(models) - 1));
}

void TurntableManager::CloseAllProcessRewardAnim()
{
    for (TurntableProcessRewardModel& model : _processRewardModelList)
        model.NeedPlayAnim = false;
}

bool TurntableManager::ApplyTurntableWheelProcessReward(int rewardId, Ref<SceneObject> flyStart)
{
    const auto model = std::ranges::find(_processRewardModelList, rewardId, &TurntableProcessRewardModel::Id);
    if (model == _processRewardModelList.end() || model->State != TurntableProcessRewardState::UnClaimed)
        return false;
    {
        RecordTransaction transaction(ETransactionName::TurntableWheelProcessRewardChange, /*isEssential=*/true);
        // The id in this set makes the update below say Claimed, and so a second tap is turned
        // down above.
        _runningTurntableWheel.FinishedProcessWheelIds.insert(rewardId);
        const ProcessRewardInfo& info = *model->RewardInfo;
        RewardUtility::Pay(RewardsOf(info.CurrencyReward, info.ItemReward), "turntable_point_rewards", flyStart);
    }
    UpdateAllProcessRewardModels();
    MessageSystem::Send(TurntableClaimedProcessRewardEvent{});
    return true;
}

} // namespace AppLogic
