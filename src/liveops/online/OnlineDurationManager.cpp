/*
 * Counts play time in whole seconds and turns it into rewards. Tick feeds AddSeconds, which
 * announces thresholds as they are crossed; GetRewardState derives a reward's state from the time,
 * the claimed sets and the store pack, and TryClaimReward relies on that state before paying. Free
 * and video rewards end in DistributeReward, which pays, reports and refreshes the red dot, while
 * the pack goes through the store. ResetOnDayPass starts the count and the claims afresh.
 */
#include "liveops/online/OnlineDurationManager.h"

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
#include "ui/hints/GameUIHintManager.h"
#include "ui/rewards/RewardUtility.h"

#include <imgui.h>

namespace AppLogic {

void TriggeredEventOnlineDuration::OnActive()
{
    OnlineDurationState::TryGoTo(/*pushToStack=*/true);
}

void OnlineDurationManager::Init()
{
    GameConsole::AddDebug("在线奖励", [this] { DrawDebugPanel(); });
    UpdateRedDot();
    // A player who is already past the required rating counts as told, so the next rating change
    // does not announce the unlock again.
    _hasAnnouncedUnlock = IsUnlock();
    _subscriptions.Add<GlobalRatingChangeEvent>([this] {
        // The flag is set just when the first test has passed. The first change that reaches the
        // required rating therefore gets through, and later ones return here.
        if (!IsUnlock() || std::exchange(_hasAnnouncedUnlock, true))
            return;
        _firstUnlockWaitingPop = true;
        MessageSystem::Send(OnlineDurationSystemUnlockEvent{});
    });
}

bool OnlineDurationManager::IsUnlock() const
{
    return App::Instance().AccountManager().GlobalRating() >= TableManager::Tables().TbOnlineDurationConfig->OnlineOpen;
}

void OnlineDurationManager::Tick(float frameTime)
{
    constexpr int SecondsBetweenSaves = 30;
    _checkTimer += frameTime;
    if (_checkTimer < 1)
        return;
    // The remainder is dropped, so a single long frame, say of 5 seconds, counts as one second of
    // play.
    _checkTimer = 0;
    AddSeconds(1);

    if (++_saveTimer >= SecondsBetweenSaves) {
        _saveTimer = 0;
        RecordTransaction transaction(ETransactionName::OnlineDurationTimeSave, /*isEssential=*/true);
    }
}

void OnlineDurationManager::AddSeconds(int seconds)
{
    // The sum is made in double because adding two ints near the upper limit could overflow, which
    // is undefined.
    _accumulatedOnlineDuration = Truncate(static_cast<double>(_accumulatedOnlineDuration) + seconds);
    // The old mark is read and moved up in one step, so the same threshold is not announced twice.
    // For a row at 300, going from 299 to 300 passes the test below, and going from 300 to 301
    // fails it as 300 < 300 is false. A jump of several minutes works the same way.
    const int announced = std::exchange(_announcedDuration, _accumulatedOnlineDuration);
    const auto hasOpened = [&](const auto& row) {
        return announced < row.Time && row.Time <= _accumulatedOnlineDuration;
    };
    // However many rows open in one step, a single message goes out. Video rewards are absent
    // because claims open them, not time.
    if (std::ranges::any_of(GetAllFreeRewardList(), hasOpened) || hasOpened(GetOnlineDurationPurchaseReward())) {
        MessageSystem::Send(OnlineDurationUnlockRewardEvent{});
        UpdateRedDot();
    }
}

// Before the unlock, the time adds up over the days.
void OnlineDurationManager::ResetOnDayPass()
{
    if (!IsUnlock())
        return;

    RecordTransaction transaction(ETransactionName::OnlineDurationNewDay, /*isEssential=*/true);
    // A video still running keeps the old number, and OnVideoWatched tells by it that the day has
    // changed.
    ++_day;
    _lastSignInDateTime = AppTimeUtil::GetNowSecond();
    // The announced mark goes back together with the time. Left at yesterday's value, it would
    // silence today's thresholds until that value was passed.
    _accumulatedOnlineDuration = _announcedDuration = 0;
    _rewardClaimedFree.clear();
    _rewardClaimedAd.clear();
    // Sent after the reset, so listeners that read the state again see the new day.
    MessageSystem::Send(OnlineDurationNewDayEvent{});
    UpdateRedDot();
}

const std::vector<OnlineDurationFreeRewardData>& OnlineDurationManager::GetAllFreeRewardList()
{
    return TableManager::Tables().TbOnlineDurationFreeReward.DataList();
}

const std::vector<OnlineDurationAdRewardData>& OnlineDurationManager::GetALlAdRewardList()
{
    return TableManager::Tables().TbOnlineDurationAdReward.DataList();
}

const OnlineDurationPurchaseRewardData& OnlineDurationManager::GetOnlineDurationPurchaseReward()
{
    return TableManager::Tables().TbOnlineDurationPurchaseReward.DataList().at(0);
}

Reward OnlineDurationManager::RewardOf(const OnlineDurationRewardInfo& info)
{
    // The first reward built from the currency and item columns is the one used. A row must yield
    // at least one.
    return RewardsOf(info.GameCurrencyReward, info.GameItemReward).at(0);
}

// Can be null, which GetRewardState tests for.
const GoodsItemModel* OnlineDurationManager::Pack()
{
    return App::Instance().GoodsItemManager().TryGetGoodsItemModel(
        TableManager::Tables().TbOnlineDurationConfig->OnlinePurchaseGoodsId);
}

int OnlineDurationManager::FreeRewardClaimedCount() const
{
    // Counts table rows, not the size of the set, so a saved id that is no longer in the table
    // adds nothing.
    const auto isClaimed = [this](const auto& row) { return _rewardClaimedFree.contains(row.Id); };
    return static_cast<int>(std::ranges::count_if(GetAllFreeRewardList(), isClaimed));
}

OnlineRewardState OnlineDurationManager::GetRewardState(OnlineRewardType type, int id) const
{
    const Tables& tables = TableManager::Tables();
    switch (type) {
    case OnlineRewardType::Free:
        return SignInRewardStateOf(_accumulatedOnlineDuration >= tables.TbOnlineDurationFreeReward.Get(id).Time,
            _rewardClaimedFree.contains(id));
    case OnlineRewardType::WatchAd:
        // Opened by the number of free rewards collected, not by time: a row with Number 3 opens
        // at the third free claim.
        return SignInRewardStateOf(
            FreeRewardClaimedCount() >= tables.TbOnlineDurationAdReward.Get(id).Number, _rewardClaimedAd.contains(id));
    case OnlineRewardType::Purchase:
        return SignInRewardStateOf(
            Pack() && _accumulatedOnlineDuration >= tables.TbOnlineDurationPurchaseReward.Get(id).Time,
            Pack() && !Pack()->IsAvailable());
    }
    return OnlineRewardState::Lock;
}

bool OnlineDurationManager::CanClaimReward() const
{
    // The pack is left out, so an open pack alone does not light the red dot.
    const auto anyWaits = [this](const auto& rows, OnlineRewardType type) {
        return std::ranges::any_of(
            rows, [&](const auto& row) { return GetRewardState(type, row.Id) == OnlineRewardState::UnClaimed; });
    };
    return anyWaits(GetAllFreeRewardList(), OnlineRewardType::Free)
        || anyWaits(GetALlAdRewardList(), OnlineRewardType::WatchAd);
}

bool OnlineDurationManager::TryClaimReward(OnlineRewardType type, int id, Ref<SceneObject> flyFrom)
{
    // For a purchase this also guarantees that Pack() is not null below, since a missing pack is
    // not open.
    if (GetRewardState(type, id) != OnlineRewardState::UnClaimed)
        return false;

    const App& app = App::Instance();
    if (type == OnlineRewardType::Purchase)
        return app.GoodsItemManager().StartPurchaseGoodsItem(Pack()->Id(), /*showRewardsDialog=*/true);
    if (type == OnlineRewardType::WatchAd)
        return app.AdEventManager().TryCallAdEvent(AdEventId::OnlineDurationReward,
            [this, id, day = _day, flyFrom] { OnVideoWatched(id, day, RewardUtility::IfShown(flyFrom)); });

    const OnlineDurationFreeRewardData& row = TableManager::Tables().TbOnlineDurationFreeReward.Get(id);
    RecordTransaction transaction(ETransactionName::OnlineDurationClaimReward, /*isEssential=*/true);
    // Marked before paying, because DistributeReward sends the claim event and updates the red
    // dot, and both need to find this reward claimed.
    _rewardClaimedFree.insert(id);
    DistributeReward(row.FreeReward, flyFrom);
    AnalyticsManager::OnOnlineDurationRewardApplied(row.Time);
    return true;
}

// One that ends after midnight still pays, and leaves the new day's marks alone.
void OnlineDurationManager::OnVideoWatched(int id, int day, Ref<SceneObject> flyFrom)
{
    RecordTransaction transaction(ETransactionName::OnlineDurationClaimReward, /*isEssential=*/true);
    // On the same day the insert decides: the first video for an id pays, a second one finds the
    // id present and pays nothing. If a video began on day 0 and _day is now 1, the first test
    // holds and the insert is skipped.
    if (day != _day || _rewardClaimedAd.insert(id).second)
        DistributeReward(TableManager::Tables().TbOnlineDurationAdReward.Get(id).AdReward, flyFrom);
}

void OnlineDurationManager::DistributeReward(const OnlineDurationRewardInfo& reward, Ref<SceneObject> flyFrom)
{
    const Rewards rewards{RewardOf(reward)};
    RewardUtility::Pay(rewards, /*dataAnalysisSource=*/{}, flyFrom);
    RewardUtility::Report(rewards, "online_time_rewards", {GameCurrencyType::Cash, GameCurrencyType::Diamond});
    MessageSystem::Send(OnlineDurationClaimRewardEvent{});
    UpdateRedDot();
}

void OnlineDurationManager::TryPopFirstUnlockOnlineDurationPage()
{
    // The flag is cleared as it is read, so one unlock queues the page once however often this is
    // called.
    if (std::exchange(_firstUnlockWaitingPop, false))
        _triggeredEventOnlineDuration.Queue();
}

void OnlineDurationManager::UpdateRedDot() const
{
    App::Instance().GameUIHintManager().SetPermanentStateHint(HintId, CanClaimReward());
}

void OnlineDurationManager::DrawDebugPanel()
{
    if (ImGui::Button("模拟在线奖励系统过日"))
        ResetOnDayPass();
    if (ImGui::Button("在线时长+50秒"))
        AddSeconds(50);
    if (ImGui::Button("在线时长+5分钟"))
        AddSeconds(300);
}

void OnlineDurationManager::Load(const GameRecord& record)
{
    const OnlineDurationRecord& saved = record.OnlineDurationRecord;
    _lastSignInDateTime = saved.LastSignInDateTime;
    _accumulatedOnlineDuration = std::max(0, saved.AccumulatedOnlineDuration);
    // With 300 saved, the mark is 299, so the next second announces a row at 300. With 0 saved it
    // is -1, which covers a row at 0 too.
    _announcedDuration = _accumulatedOnlineDuration - 1; // what opened in the saved second is news to this run
    _rewardClaimedFree = saved.RewardClaimedFree;
    _rewardClaimedAd = saved.RewardClaimedAd;
}

void OnlineDurationManager::Save(GameRecord& record)
{
    // The announced mark and the day number stay out of the record: Load derives the one, and the
    // other matters just to videos started in this run.
    record.OnlineDurationRecord = {.Version = OnlineDurationRecordVersion::Init,
        .LastSignInDateTime = _lastSignInDateTime,
        .AccumulatedOnlineDuration = _accumulatedOnlineDuration,
        .RewardClaimedFree = _rewardClaimedFree,
        .RewardClaimedAd = _rewardClaimedAd};
}

} // namespace AppLogic
