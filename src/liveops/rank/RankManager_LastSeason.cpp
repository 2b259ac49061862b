#include "liveops/rank/RankManager.h"

#include "app/App.h"
#include "app/states/FeaturePageStates.h"
#include "config/TableManager.h"
#include "config/rows/Leaderboard.h"
#include "framework/localization/UiUtility.h"
#include "liveops/rank/RankRewardResultPage.h"
#include "records/RecordTransaction.h"
#include "ui/pages/UIManager.h"
#include "ui/rewards/RewardUtility.h"

namespace AppLogic {
namespace {

void OpenResultPage(RewardsData offer)
{
    App::Instance()
        .UIManager()
        .OpenPage(UIPageId::RankRewardResultPage)
        .As<RankRewardResultPage>()
        .Init(std::move(offer));
}

} // namespace

void TriggeredEventLastRoundRankingReward::OnActive()
{
    RankState::TryGoTo(/*pushToStack=*/true);
    OpenResultPage(_rewards);
}

// The last row stands for all places below.
int RankManager::LastRewardedPlace()
{
    return static_cast<int>(std::ssize(TableManager::Tables().TbRankReward.DataList())) - 1;
}

bool RankManager::CheckHaveRankReward() const
{
    const int rank = GetYesterdayRank();
    return _isUnlock && rank >= 1 && rank <= LastRewardedPlace()
        && TableManager::Tables().TbRankReward.GetOrDefault(rank) && !_runningRank->IsYesterdayTakeReward;
}

bool RankManager::TryTriggerLastRoundRankReward(bool appendToTriggerEvent)
{
    _isOfferDue = false;
    if (!CheckHaveRankReward())
        return false;

    const int rank = GetYesterdayRank();
    RewardsData offer{.Rank = rank,
        .Description = UiUtility::GetText("Rewards_Rank_Desc", std::to_string(rank)),
        .Rewards = TableManager::Tables().TbRankReward.Get(rank).Rewards,
        .OnGet = [this, rank, season = _season] { TakeLastRoundReward(rank, season); },
        .OnClose = [this] { CompleteTriggeredEventLastRoundRankingReward(); }};
    if (!appendToTriggerEvent)
        OpenResultPage(std::move(offer));
    else
        _triggeredEventLastRoundRankingReward.Queue(std::move(offer));
    return true;
}

// An offer may outlast its season: then it still pays, and the newer reward stays due.
void RankManager::TakeLastRoundReward(int rank, int season)
{
    if (season <= _lastPaidSeason)
        return;

    const Rewards rewards = RewardsOf(TableManager::Tables().TbRankReward.Get(rank).Rewards);
    {
        using enum GameCurrencyType;
        RecordTransaction transaction(ETransactionName::RankRewardTake, /*isEssential=*/true);
        _lastPaidSeason = season;
        if (season == _season)
            _runningRank->IsYesterdayTakeReward = true;
        RewardUtility::Pay(rewards, /*dataAnalysisSource=*/{});
        RewardUtility::Report(
            rewards, "airport_rank_rewards", {Diamond, Widget, AdvancedWidget, Wrench, SliverWrench, GoldenWrench});
    }
    MessageSystem::Send(RankRewardTakeEvent{});
    CompleteTriggeredEventLastRoundRankingReward();
}

void RankManager::CompleteTriggeredEventLastRoundRankingReward()
{
    _triggeredEventLastRoundRankingReward.Complete();
}

void RankManager::EnterRankPage()
{
    App::Instance().UIManager().OpenPage(UIPageId::RankPage);
    TryTriggerLastRoundRankReward(/*appendToTriggerEvent=*/false);
}

void RankManager::ExitRankPage()
{
    using enum UIPageId;
    for (const UIPageId page : {ChangeNamePop, RankRewardResultPage, RankRewardTipsPopPage, RankPage})
        App::Instance().UIManager().TryClosePage(page);
}

} // namespace AppLogic
