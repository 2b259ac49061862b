#include "liveops/battlepass/BattlePassModel.h"

#include <algorithm>
#include <cmath>

namespace AppLogic {
namespace {

constexpr double SecondsPerDay = 86400;

/// By track.
constexpr std::array CollectedRewards{&BattlePassRecord::CollectedRewards_Free,
    &BattlePassRecord::CollectedRewards_Premium, &BattlePassRecord::CollectedRewards_Luxury};

} // namespace

BattlePassModel::BattlePassModel(const BattlePassInfo& info)
    : Id(info.Id),
      LevelId(info.LevelId),
      ActivationTime(info.OpenDays * SecondsPerDay),
      SettlementTime(info.ClosingDays * SecondsPerDay),
      CoolingTime(info.ReopenCD),
      LevelCap(static_cast<int>(info.LevelsData.size())),
      Info(info)
{
    for (int level = 1; const BattlePassLevelData& row : info.LevelsData) {
        LevelsData.push_back({row.ExpNeeded, row.DiamondNeeded,
            {{{false, level, row.RewardFreeCurrency, row.RewardFree},
                {false, level, row.RewardPremiumCurrency, row.RewardPremium},
                {false, level, row.RewardLuxuryCurrency, row.RewardLuxury}}}});
        ++level;
    }
}

void BattlePassModel::Restore(const BattlePassRecord& saved, double now)
{
    using enum BattlePassState;
    Level = std::clamp(saved.Level, 0, LevelCap);
    CurrExp = std::max(saved.CurrExp, 0);
    // A stamp in the future stays: moving it would let a wrong clock end the season.
    ActivationTimestamp = std::isfinite(saved.ActivationTimestamp) ? saved.ActivationTimestamp : now;
    CurrState = saved.CurrState >= Locked && saved.CurrState <= Cooling ? saved.CurrState : Uninitialized;
    HasUnlockedPremium = saved.HasUnlockedPremium;
    HasUnlockedLuxury = saved.HasUnlockedLuxury;
    for (BattlePassLevelModel& level : LevelsData) {
        for (size_t track = 0; track < level.Rewards.size(); ++track)
            level.Rewards[track].HasBeenCollected = (saved.*CollectedRewards[track]).contains(level.Level());
    }
}

BattlePassRecord BattlePassModel::ToRecord() const
{
    BattlePassRecord record{.Level = Level,
        .CurrExp = CurrExp,
        .ActivationTimestamp = ActivationTimestamp,
        .CurrState = CurrState,
        .HasUnlockedPremium = HasUnlockedPremium,
        .HasUnlockedLuxury = HasUnlockedLuxury};
    for (size_t track = 0; track < CollectedRewards.size(); ++track) {
        std::set<int> collected;
        for (const BattlePassLevelModel& level : LevelsData) {
            if (level.Rewards[track].HasBeenCollected)
                collected.insert(level.Level());
        }
        record.*CollectedRewards[track] = std::move(collected);
    }
    return record;
}

void BattlePassModel::Reset()
{
    Level = CurrExp = 0;
    HasUnlockedPremium = HasUnlockedLuxury = false;
    for (BattlePassLevelModel& level : LevelsData) {
        for (BattlePassRewardModel& reward : level.Rewards)
            reward.HasBeenCollected = false;
    }
}

std::optional<double> BattlePassModel::PhaseEnd() const
{
    switch (CurrState) {
    case BattlePassState::Activation:
        return ActivationTime;
    case BattlePassState::Settlement:
        return ActivationTime + SettlementTime;
    case BattlePassState::Cooling:
        return ActivationTime + SettlementTime + CoolingTime;
    default:
        return std::nullopt;
    }
}

bool BattlePassModel::HasTrack(BattlePassRewardType track) const
{
    if (track == BattlePassRewardType::Free)
        return true;
    return track == BattlePassRewardType::Premium ? HasUnlockedPremium : HasUnlockedLuxury;
}

int BattlePassModel::CountRewards(const BattlePassLevelModel& level, bool isCollected) const
{
    return static_cast<int>(std::ranges::count_if(BattlePassTracks, [&](BattlePassRewardType track) {
        return HasTrack(track) && level.RewardOf(track).HasBeenCollected == isCollected;
    }));
}

int BattlePassModel::CountReachedRewards(bool isCollected) const
{
    int count = 0;
    for (int index = 0; index < Level; ++index)
        count += CountRewards(LevelsData[index], isCollected);
    return count;
}

} // namespace AppLogic
