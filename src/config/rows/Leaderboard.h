#pragma once

#include "config/ConfigBean.h"
#include "config/rows/Currency.h"
#include "config/rows/GameItems.h"
#include "platform/core/OrderedMap.h"

#include <optional>
#include <string>
#include <vector>

namespace cfg {

/// The settings of the leaderboard, whose generated rivals are called robots.
struct RankSystemConfig {
    static constexpr int TypeId = 848255909;

    int RankUnlockLevel = 0;
    int RankRefreshDays = 0; // the length of a season
    int RankNum = 0;
    int RankRobotTime = 0; // seconds between two robot updates
    int RankTimeFix1 = 0;
    float RankTimeFix2 = 0; // the time factor is RankTimeFix2 ^ (online time / RankTimeFix1)
    Platform::OrderedMap<int, int> RankAreaPoint; // by the zone's new level
    Platform::OrderedMap<int, int> RankFacilityPoint; // by the facility's new level
    Platform::OrderedMap<int, int> RankAircraftPoint; // by the aircraft's new rank
    Platform::OrderedMap<int, int> RankAircraftFacilityPoint; // by the type of equipment
    int RankOfflineTime = 0; // minutes
    GameCurrencyNum RenameConsumption;
    Platform::OrderedMap<int, int> RankBoxPoint1; // by the draw's number in its slot group
    Platform::OrderedMap<int, int> RankBoxPoint2;
    Platform::OrderedMap<int, int> RankBoxPoint3;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, RankUnlockLevel, RankRefreshDays, RankNum, RankRobotTime, RankTimeFix1, RankTimeFix2, RankAreaPoint,
            RankFacilityPoint, RankAircraftPoint, RankAircraftFacilityPoint, RankOfflineTime, RenameConsumption,
            RankBoxPoint1, RankBoxPoint2, RankBoxPoint3);
    }
};

/// A group of robots with which a season starts, and their scores.
struct RankInitInfo {
    static constexpr int TypeId = 1538005298;

    int Id = 0;
    int RobotNum = 0;
    int RankRangeMin = 0;
    int RankRangeMax = 0; // excluded

    template <class F> void Fields(F& f) { FIELDS(f, Id, RobotNum, RankRangeMin, RankRangeMax); }
};

struct RobotNameInfo {
    static constexpr int TypeId = -1783980965;

    int Id = 0;
    std::string Name; // a text id

    template <class F> void Fields(F& f) { FIELDS(f, Id, Name); }
};

/// How the robots' scores grow while the player's place lies in a band.
struct RankVolatilityInfo {
    static constexpr int TypeId = 1307473607;

    int Id = 0;
    int RankRangeMin = 0;
    int RankRangeMax = 0; // included
    float Weight = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Id, RankRangeMin, RankRangeMax, Weight); }
};

/// A milestone of a season's score.
struct RankPhaseRewardInfo {
    static constexpr int TypeId = 1868363396;

    int Id = 0;
    int Points = 0;
    std::optional<GameCurrencyNum> Rewards;
    NoneOrOneOf<GameItem> GameItemReward; // granted when there is no currency

    template <class F> void Fields(F& f) { FIELDS(f, Id, Points, Rewards, GameItemReward); }
};

/// The reward for a final place. The last row only bounds the board and is never paid.
struct RankRewardInfo {
    static constexpr int TypeId = -2016520495;

    int Id = 0; // the place
    std::vector<GameCurrencyNum> Rewards;

    template <class F> void Fields(F& f) { FIELDS(f, Id, Rewards); }
};

} // namespace cfg
