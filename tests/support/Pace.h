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
    {1, 5, 3, 350},
    {3, 14, 5, 550},
    {5, 27, 9, 1'050},
    {10, 58, 19, 2'250},
    {15, 80, 23, 4'100},
    {20, 98, 29, 5'000},
    {30, 124, 37, 7'400},
    {50, 159, 47, 11'300},
    {60, 176, 54, 14'000},
    {90, 228, 68, 25'000},
    {120, 246, 76, 31'000},
}};

inline constexpr double Tolerance = 1.0 / 3;

/// Where the player really stands at the plan's minutes up to the last, for which `playTo` is called with each whole
/// minute. The income is what comes in during the minute before and the minute after.
std::vector<Milestone> Measure(
    const AppLogic::ScriptedPlayer& player, int lastMinute, const std::function<void(int)>& playTo);

} // namespace Pace
