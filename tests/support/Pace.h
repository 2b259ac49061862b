#pragma once

#include <array>
#include <functional>
#include <vector>

namespace AppLogic {
class ScriptedPlayer;
}

/// The pace that the first map's economy is designed for: where the scripted player stands, minute by minute.
namespace Pace {

struct Milestone {
    int Minute;
    double LevelsBought, Stars, IncomePerMinute;
};

inline constexpr std::array<Milestone, 11> Plan{{
    {1, 5, 3, 326},
    {3, 14, 5, 536},
    {5, 25, 7, 716},
    {10, 43, 13, 1'744},
    {15, 58, 17, 2'478},
    {20, 78, 21, 4'105},
    {30, 109, 30, 5'902},
    {50, 141, 37, 8'614},
    {60, 157, 42, 8'368},
    {90, 189, 53, 15'196},
    {120, 213, 58, 23'076},
}};

inline constexpr double Tolerance = 1.0 / 3;

/// Where the player really stands at the plan's minutes up to the last, for which `playTo` is called with each whole
/// minute. The income is what comes in during the minute before and the minute after.
std::vector<Milestone> Measure(
    const AppLogic::ScriptedPlayer& player, int lastMinute, const std::function<void(int)>& playTo);

} // namespace Pace
