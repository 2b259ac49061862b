#pragma once

#include <array>
#include <functional>
#include <vector>

namespace AppLogic {
class ScriptedPlayer;
}

/// The pace that the economy is designed for: where the scripted player stands, minute by minute and day by day.
namespace Pace {

struct Milestone {
    int Minute;
    double LevelsBought, Stars, IncomePerMinute, Aircraft;
};

inline constexpr std::array<Milestone, 11> Plan{{
    {1, 5, 3, 420, 3},
    {3, 14, 5, 650, 5},
    {5, 27, 10, 1'400, 5},
    {10, 58, 19, 2'500, 7},
    {15, 80, 24, 3'900, 7},
    {20, 98, 29, 5'200, 8},
    {30, 124, 37, 7'000, 8},
    {45, 152, 45, 9'900, 9},
    {60, 176, 54, 15'000, 9},
    {90, 228, 66, 23'000, 11},
    {120, 246, 76, 31'000, 11},
}};

/// The first day is those two hours. Each later one has three visits.
struct Evening {
    int Day;
    double Stars, Map, SeasonLevel;
};

inline constexpr std::array<Evening, 9> PlanOfDays{{
    {1, 76, 1, 6},
    {2, 105, 2, 1},
    {3, 115, 2, 4},
    {4, 122, 2, 6},
    {5, 129, 2, 8},
    {7, 140, 2, 11},
    {10, 153, 2, 16},
    {14, 168, 2, 20},
    {21, 182, 2, 20},
}};

inline constexpr double Tolerance = 1.0 / 3;

/// Where the player really stands at the plan's minutes up to the last, for which `playTo` is called with each whole
/// minute. The income is what comes in during the minute before and the minute after.
std::vector<Milestone> Measure(
    const AppLogic::ScriptedPlayer& player, int lastMinute, const std::function<void(int)>& playTo);

} // namespace Pace
