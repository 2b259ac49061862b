#include "liveops/rank/RankManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/states/MainPageState.h"
#include "config/TableManager.h"
#include "config/rows/Leaderboard.h"
#include "framework/console/GameConsole.h"
#include "framework/time/AppTimeUtil.h"
#include "framework/utility/ListExtensions.h"
#include "liveops/online/OnlineDurationManager.h"
#include "platform/core/Numbers.h"
#include "platform/core/Random.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"
#include "shop/GoodsItemManager.h"
#include "sim/SimManager.h"

#include <algorithm>
#include <cmath>

namespace AppLogic {
namespace {

void SortRobots(std::vector<RankModel>& robots)
{
    std::ranges::sort(robots, std::greater(), &RankModel::ShowScore);
}

std::vector<RankModel> GenerateRobots()
{
    const Tables& tables = TableManager::Tables();
    std::vector<RobotNameInfo> names = tables.TbRobotName.DataList();
    Shuffle(names);

    const int64_t alreadyShown = AppTimeUtil::GetNowSecond() - 100;
    std::vector<RankModel> robots;
    for (const RankInitInfo& band : tables.TbRankInit.DataList()) {
        for (int i = 0; i < band.RobotNum; ++i) {
            const int score = Host::Current().Random().Int(band.RankRangeMin, band.RankRangeMax);
            robots.push_back({names.at(robots.size()).Name, score, score, alreadyShown});
        }
    }
    SortRobots(robots);
    return robots;
}

} // namespace

const RankSystemConfig& RankManager::Config()
{
    return TableManager::Tables().TbRankConfig.DataList().front();
}

void RankManager::Init()
{
    _isUnlock = _hasRankSystemUnlock;
    if (_isUnlock) {
        BuildUpRankModels();
        RankOfflineCalc();
    } else if (IsMeetUnlockCondition()) {
        _wasUnlockedAtLaunch = true;
        UnlockRankSystem();
    } else {
        _ratingChange = MessageSystem::Subscribe<GlobalRatingChangeEvent>([this](const GlobalRatingChangeEvent&) {
            if (!_isUnlock && IsMeetUnlockCondition())
                UnlockRankSystem();
        });
    }
    GameConsole::AddDebug("排行榜系统", [this] { DrawDebugPanel(); }, /*priority=*/28000);
}

bool RankManager::IsMeetUnlockCondition()
{
    return App::Instance().AccountManager().GlobalRating() >= Config().RankUnlockLevel;
}

void RankManager::UnlockRankSystem()
{
    _isUnlock = _hasRankSystemUnlock = true;
    StartNewRank();
    MessageSystem::Send(RankSystemUnlockEventData{});
}

void RankManager::StartNewRank()
{
    RankArchive season{.PlayerRankList = GenerateRobots()};
    season.LastRank = season.CurRank = static_cast<int>(season.PlayerRankList.size()) + 1;
    if (_runningRank) {
        season.YesterdayRank = _runningRank->YesterdayRank;
        season.IsYesterdayTakeReward = _runningRank->IsYesterdayTakeReward;
    }
    {
        RecordTransaction transaction(ETransactionName::NewRankStart, /*isEssential=*/true);
        _rankRewardPhase.clear();
        _refreshDayCount = 0;
        _runningRank = std::move(season);
    }
    BuildUpRankModels();
    MessageSystem::Send(NewRankStartEvent{});
}

void RankManager::EndRank()
{
    AnalyticsManager::OnRankSystemSettle(_runningRank->CurRank, _runningRank->PlayerRankScore);
    {
        RecordTransaction transaction(ETransactionName::RankEnd, /*isEssential=*/true);
        *_runningRank = {.YesterdayRank = GetPlayerNowRank()};
        ++_season;
        App::Instance().AccountManager().RemoveEmployeeBuff(DoublePointEmployeeId);
    }
    _rankItemModelList.clear();
    MessageSystem::Send(NewRankEndEvent{});
}

void RankManager::ResetOnDayPass(int days)
{
    // The launch's day check counts the days of absence, which lie before a board that has only just opened.
    if (!_isUnlock || (_wasUnlockedAtLaunch && !App::Instance().InitCompleted()))
        return;

    _isOfferDue = true;
    _refreshDayCount = Truncate(static_cast<double>(_refreshDayCount) + days);
    if (_refreshDayCount >= Config().RankRefreshDays) {
        EndRank();
        StartNewRank();
        MessageSystem::Send(ExtPackContainerUpdateEvent{}); // the season's manager can be hired again
    }
}

double RankManager::GetRankTimeLeft() const
{
    const int wholeDays = std::max(0, Config().RankRefreshDays - 1 - _refreshDayCount);
    return AppTimeUtil::GetSecondsToNextDay() + wholeDays * 86400.0;
}

void RankManager::BuildUpRankModels()
{
    _rankItemModelList = _runningRank->PlayerRankList;
    _rankItemModelList.push_back({.ShowScore = _runningRank->PlayerRankScore, .IsPlayer = true});
    SortModelList();
    UpdateRedPoint();
}

// A tie goes to the player. Robots that are level keep one order, so that their rows don't swap at every refresh.
void RankManager::SortModelList()
{
    const auto standing = [](const RankModel& row) {
        return std::tuple(row.GetScore(), row.IsPlayer, std::string_view(row.PlayerName));
    };
    std::ranges::sort(_rankItemModelList, std::greater(), standing);
}

int RankManager::PlayerIndex() const
{
    const RankModel* player = GetPlayerRankModel();
    return player ? static_cast<int>(player - _rankItemModelList.data()) : -1;
}

const RankModel* RankManager::GetPlayerRankModel() const
{
    const auto row = std::ranges::find_if(_rankItemModelList, &RankModel::IsPlayer);
    return row == _rankItemModelList.end() ? nullptr : &*row;
}

std::span<const RankModel> RankManager::GetRankModelList() const
{
    return std::span(_rankItemModelList).first(_rankItemModelList.empty() ? 0 : _rankItemModelList.size() - 1);
}

int RankManager::GetRobortsNum() const
{
    return _runningRank ? static_cast<int>(_runningRank->PlayerRankList.size()) : 0;
}

int RankManager::ShowTimeInterval() const
{
    return Config().RankRobotTime / (GetRobortsNum() + 1);
}

void RankManager::Tick()
{
    if (!_isUnlock || GetRobortsNum() == 0)
        return;
    _updateCounter += FrameTime().Scaled;
    if (_updateCounter < 1)
        return;
    _updateCounter = 0;

    if (_isOfferDue && MainPageState::IsUndisturbed())
        TryTriggerLastRoundRankReward(/*appendToTriggerEvent=*/true);
    if (++_rankTimeCount >= Config().RankRobotTime) {
        _rankTimeCount = 0;
        UpdateSimData();
    }
    if (++_rankUITimeCount >= ShowTimeInterval()) {
        _rankUITimeCount = 0;
        UpdateRankChange();
        MessageSystem::Send(RankFakerPlayerChangeEvent{});
    }
}

void RankManager::UpdateRankChange()
{
    SortModelList();
    const int change = GetPlayerNowRank() - _runningRank->CurRank;
    if (change == 0)
        return;

    RecordTransaction transaction(ETransactionName::RankChange, /*isEssential=*/true);
    _runningRank->LastRank = std::exchange(_runningRank->CurRank, GetPlayerNowRank());
    MessageSystem::Send(RankChangeEvent{change});
}

// A robot step. Each robot shows its new score one interval after the one above it.
void RankManager::UpdateSimData()
{
    RecordTransaction transaction(ETransactionName::RankScoreChange, /*isEssential=*/true);
    const float weight = GetRankFixCoefficient(), timeFix = CalculateTimeFixCoefficient();
    int64_t changeTime = AppTimeUtil::GetNowSecond();
    for (RankModel& robot : _runningRank->PlayerRankList) {
        robot.LastShowScore = robot.ShowScore;
        robot.ShowScore = Ceiling(static_cast<float>(robot.ShowScore) * weight * timeFix);
        robot.ScoreChangeTime = changeTime;
        changeTime += ShowTimeInterval();
    }
    SortRobots(_runningRank->PlayerRankList);
    BuildUpRankModels();
}

float RankManager::GetRankFixCoefficient() const
{
    const int rank = GetPlayerNowRank();
    for (const RankVolatilityInfo& band : TableManager::Tables().TbRankVolatility.DataList()) {
        if (band.RankRangeMin <= rank && rank <= band.RankRangeMax)
            return band.Weight;
    }
    return 1;
}

float RankManager::CalculateTimeFixCoefficient()
{
    const auto online = static_cast<float>(App::Instance().OnlineDurationManager().AccumulatedOnlineDuration());
    const float factor = std::pow(Config().RankTimeFix2, online / static_cast<float>(Config().RankTimeFix1));
    const float rounded = std::nearbyint(factor * 100) / 100;
    return std::isfinite(rounded) ? rounded : 1;
}

void RankManager::RankOfflineCalc()
{
    const SimManager& sim = App::Instance().SimManager();
    const double absence = std::min(sim.LastAbsence(), sim.GetMaxOfflineTime());
    const int steps = Floor(static_cast<float>(absence / (Config().RankOfflineTime * 60.0) / Config().RankRobotTime));
    if (steps < 1)
        return;

    RecordTransaction transaction(ETransactionName::RankScoreChange, /*isEssential=*/true);
    for (int step = 0; step < steps; ++step)
        UpdateSimData();
}

void RankManager::Load(const GameRecord& record)
{
    const RankSystemRecord& saved = record.RankRecord;
    _hasRankSystemUnlock = saved.RankSystemVersion != RankSystemVersion::NoVersion && saved.HasRankSystemUnlock;
    if (!_hasRankSystemUnlock)
        return;

    _rankRewardPhase = {saved.RankRewardPhase.begin(), saved.RankRewardPhase.end()};
    _refreshDayCount = std::max(0, saved.RefreshDayCount);
    const RankRecord& season = saved.RankRecord;
    _runningRank = {.PlayerRankScore = std::max(0, season.PlayerRankScore),
        .YesterdayRank = season.YesterdayRank,
        .IsYesterdayTakeReward = season.IsYesterdayTakeReward,
        .LastRank = std::max(0, season.LastRank),
        .CurRank = std::max(0, season.CurRank)};
    for (const PlayerRankRecord& robot : season.FakerPlayerRankRecord) {
        _runningRank->PlayerRankList.push_back({std::string(robot.PlayerName), std::max(0, robot.ShowScore),
            std::max(0, robot.LastShowScore), robot.ScoreChangeTime});
    }
}

void RankManager::Save(GameRecord& record)
{
    record.RankRecord = {.RankSystemVersion = RankSystemVersion::Init,
        .HasRankSystemUnlock = _hasRankSystemUnlock,
        .RankRewardPhase = std::vector(_rankRewardPhase.begin(), _rankRewardPhase.end()),
        .RefreshDayCount = _refreshDayCount};
    if (!_runningRank)
        return;

    std::vector<PlayerRankRecord> robots;
    for (const RankModel& robot : _runningRank->PlayerRankList)
        robots.push_back({robot.PlayerName, robot.ShowScore, robot.LastShowScore, robot.ScoreChangeTime});
    record.RankRecord.RankRecord = {.FakerPlayerRankRecord = std::move(robots),
        .PlayerRankScore = _runningRank->PlayerRankScore,
        .YesterdayRank = _runningRank->YesterdayRank,
        .IsYesterdayTakeReward = _runningRank->IsYesterdayTakeReward,
        .LastRank = _runningRank->LastRank,
        .CurRank = _runningRank->CurRank};
}

} // namespace AppLogic
