#pragma once

#include "app/Prelude.h"
#include "config/rows/SeasonPass.h"
#include "records/layout/BattlePassRecords.h"
#include "ui/rewards/Reward.h"

#include <array>
#include <optional>
#include <vector>

namespace AppLogic {

NAMED_ENUM(BattlePassRewardType, int, Free, Premium, Luxury);

constexpr std::array BattlePassTracks{
    BattlePassRewardType::Free, BattlePassRewardType::Premium, BattlePassRewardType::Luxury};

/// What one track pays at one level: its item, or else its currency.
struct BattlePassRewardModel {
    bool HasBeenCollected = false;
    int BattlePassLevelRequired = 0;
    std::optional<GameCurrencyNum> Reward_Currency;
    NoneOrOneOf<GameItem> Reward;

    AppLogic::Reward Prize() const { return Reward ? AppLogic::Reward(Reward) : Reward_Currency.value(); }
};

struct BattlePassLevelModel {
    int ExpRequired = 0, DiamondRequired = 0; // to reach it from the level before
    std::array<BattlePassRewardModel, BattlePassTracks.size()> Rewards;

    int Level() const { return Rewards.front().BattlePassLevelRequired; }
    BattlePassRewardModel& RewardOf(BattlePassRewardType track) { return Rewards[static_cast<size_t>(track)]; }
    const BattlePassRewardModel& RewardOf(BattlePassRewardType track) const
    {
        return Rewards[static_cast<size_t>(track)];
    }
};

/// The season pass of one map.
struct BattlePassModel {
    const int Id, LevelId;
    const double ActivationTime, SettlementTime, CoolingTime; // seconds
    const int LevelCap;
    const BattlePassInfo& Info;
    std::vector<BattlePassLevelModel> LevelsData;

    bool HasUnlockedPremium = false, HasUnlockedLuxury = false;
    int Level = 0;
    int CurrExp = 0;
    double ActivationTimestamp = 0; // all three phases are measured from it
    BattlePassState CurrState = BattlePassState::Uninitialized;

    explicit BattlePassModel(const BattlePassInfo& info);
    /// Brings whatever is out of range into it.
    void Restore(const BattlePassRecord& saved, double now);
    BattlePassRecord ToRecord() const;
    void Reset();

    bool IsOpen() const { return CurrState == BattlePassState::Activation || CurrState == BattlePassState::Settlement; }
    /// Seconds from the stamp to the end of the present phase; none for a state without an end.
    std::optional<double> PhaseEnd() const;

    bool IsMaxLevel() const { return Level >= LevelCap; }
    int ExpRequired() const { return IsMaxLevel() ? 0 : LevelsData[Level].ExpRequired; }
    int DiamondRequired() const { return IsMaxLevel() ? 0 : LevelsData[Level].DiamondRequired; }

    bool HasTrack(BattlePassRewardType track) const;
    /// The rewards of a level that are collected, or not, on the tracks that the player has.
    int CountRewards(const BattlePassLevelModel& level, bool isCollected) const;
    int CountReachedRewards(bool isCollected) const;
};

} // namespace AppLogic
