#include "liveops/rank/RankManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "config/TableManager.h"
#include "config/rows/Leaderboard.h"
#include "fleet/AircraftModel.h"
#include "liveops/rank/RankPointsPage.h"
#include "platform/core/Log.h"
#include "platform/core/Text.h"
#include "records/RecordTransaction.h"
#include "sim/zones/DevZoneModel.h"
#include "ui/hints/GameUIHintManager.h"
#include "ui/pages/UIManager.h"
#include "ui/rewards/RewardUtility.h"

#include <algorithm>

namespace AppLogic {
namespace {

const std::vector<RankPhaseRewardInfo>& Phases()
{
    return TableManager::Tables().TbRankPhaseReward.DataList();
}

int PointsFor(const OrderedMap<int, int>& table, int key)
{
    const int* points = table.Find(key);
    return points ? *points : 0;
}

} // namespace

void RankManager::AddPlayerRankScore(int addScore)
{
    const bool isDoubled =
        App::Instance().AccountManager().GetCurrentEmployeeBuffFactor(EmployeeBuffType::RankDoublePoint) > 0;
    Log::Info(isDoubled ? "isDoubleRankPoints True" : "isDoubleRankPoints False");
    SetPlayerRankScore(PlayerRankScore() + int64_t{addScore} * (isDoubled ? 2 : 1));
}

void RankManager::DoubleRankPoint()
{
    SetPlayerRankScore(int64_t{PlayerRankScore()} * 2);
}

void RankManager::SetPlayerRankScore(int64_t score)
{
    if (PlayerIndex() < 0)
        return;

    const PlayerScoreAddEvent change{PlayerRankScore(), Truncate(static_cast<double>(score))};
    {
        RecordTransaction transaction(ETransactionName::RankPlayerScoreAdd, /*isEssential=*/true);
        _runningRank->PlayerRankScore = _rankItemModelList[PlayerIndex()].ShowScore = change.NewValue;
        UpdateRankChange();
    }
    MessageSystem::Send(change);
    UpdateRedPoint();
}

int RankManager::DoublePointCanRank() const
{
    const int64_t doubled = int64_t{PlayerRankScore()} * 2;
    const auto staysAhead = [&](const RankModel& row) { return !row.IsPlayer && row.ShowScore >= doubled; };
    return 1 + static_cast<int>(std::ranges::count_if(_rankItemModelList, staysAhead));
}

void RankManager::OnDevUpgrade(const Component& upgradeButton, const SimObjectModel& model)
{
    const auto* zone = dynamic_cast<const DevZoneModel*>(&model);
    const bool isStillToCome = zone && !zone->IsOperational();
    const int boughtLevel = model.Level() + (isStillToCome ? 1 : 0);
    if (const int* points = (zone ? Config().RankAreaPoint : Config().RankFacilityPoint).Find(boughtLevel))
        EarnPoints(upgradeButton, *points);
}

void RankManager::OnLevelUpAircraft(const Component& button, int aircraftEquipmentType)
{
    EarnPoints(button, PointsFor(Config().RankAircraftFacilityPoint, aircraftEquipmentType));
}

void RankManager::OnRankUpAircraft(const Component& button, const AircraftModel& aircraftModel)
{
    EarnPoints(button, PointsFor(Config().RankAircraftPoint, aircraftModel.Rank));
}

void RankManager::OnGachaOpen(const Component& button, int drawNumber, int boxType)
{
    if (!_isUnlock)
        return;
    const std::array boxes{&Config().RankBoxPoint1, &Config().RankBoxPoint2, &Config().RankBoxPoint3};
    if (boxType < 1 || boxType > std::ssize(boxes))
        return Log::Error(Fill("Invalid boxType: {0}", boxType));
    const int* points = boxes[boxType - 1]->Find(drawNumber);
    if (!points)
        return Log::Error(Fill("Invalid draw number: {0} for boxType: {1}", drawNumber, boxType));
    if (*points >= 1)
        EarnPoints(button, *points);
}

void RankManager::EarnPoints(const Component& button, int points)
{
    if (!_isUnlock)
        return;
    const float oldProcess = GetProceePerfect();
    AddPlayerRankScore(points);

    UIManager& ui = App::Instance().UIManager();
    ui.TryOpenPage(UIPageId::RankPointsPage, /*needAnim=*/false);
    ui.GetPage<RankPointsPage>(UIPageId::RankPointsPage)->ShowProgressAnim(button.Object(), oldProcess);
}

const RankPhaseRewardInfo* RankManager::GetCurrentPhaseDataInfo() const
{
    const auto next =
        std::ranges::find_if(Phases(), [&](const auto& row) { return !_rankRewardPhase.contains(row.Id); });
    return next == Phases().end() ? nullptr : &*next;
}

const RankPhaseRewardInfo& RankManager::GetBigRewardData()
{
    return Phases().back();
}

bool RankManager::IsCanTaskReward() const
{
    const RankPhaseRewardInfo* phase = GetCurrentPhaseDataInfo();
    return _runningRank && phase && PlayerRankScore() >= phase->Points;
}

// After the last milestone the figures stay on it.
RankManager::PhaseProgress RankManager::GetPhaseProgress() const
{
    const RankPhaseRewardInfo* next = GetCurrentPhaseDataInfo();
    const RankPhaseRewardInfo* phase = next ? next : &GetBigRewardData();
    const int64_t before = phase == Phases().data() ? 0 : std::prev(phase)->Points;
    return {.Earned = std::max<int64_t>(0, PlayerRankScore() - before), .Needed = phase->Points - before};
}

std::string RankManager::GetProceeDisplayString() const
{
    const auto [earned, needed] = GetPhaseProgress();
    return Fill("{0}/{1}", earned, needed);
}

float RankManager::GetProceePerfect() const
{
    const auto [earned, needed] = GetPhaseProgress();
    return needed > 0 ? static_cast<float>(earned) / static_cast<float>(needed) : 0;
}

bool RankManager::RankPhaseTakeReward(Ref<SceneObject> flyFrom)
{
    if (!IsCanTaskReward())
        return false;

    const RankPhaseRewardInfo* phase = GetCurrentPhaseDataInfo();
    const Rewards rewards = RewardsOf(phase->Rewards, phase->GameItemReward);
    {
        using enum GameCurrencyType;
        RecordTransaction transaction(ETransactionName::RankPhaseTakeReward, /*isEssential=*/true);
        _rankRewardPhase.insert(phase->Id);
        RewardUtility::Pay(rewards, /*dataAnalysisSource=*/{}, flyFrom);
        RewardUtility::Report(
            rewards, "airport_rank_point_rewards", {Cash, Diamond, Gold, Wrench, SliverWrench, GoldenWrench});
    }
    MessageSystem::Send(RankPhaseTakeRewardEvent{});
    UpdateRedPoint();
    return true;
}

void RankManager::UpdateRedPoint() const
{
    App::Instance().GameUIHintManager().SetPermanentStateHint(PhaseRewardHintId, IsCanTaskReward());
}

} // namespace AppLogic
