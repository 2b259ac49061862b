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
    {1, 5, 3, 379},
    {3, 10, 4, 618},
    {5, 18, 5, 651},
    {10, 38, 11, 1'493},
    {15, 49, 14, 1'883},
    {20, 69, 18, 3'615},
    {30, 96, 25, 5'542},
    {50, 130, 34, 9'910},
    {60, 140, 37, 13'136},
    {90, 172, 47, 20'643},
    {120, 194, 55, 29'294},
}};

inline constexpr double Tolerance = 1.0 / 3;

/// Where the player really stands at the plan's minutes up to the last, for which `playTo` is called with each whole
/// minute. The income is what comes in during the minute before and the minute after.
std::vector<Milestone> Measure(
    const AppLogic::ScriptedPlayer& player, int lastMinute, const std::function<void(int)>& playTo);

} // namespace Pace
