#pragma once

#include <cstdint>
#include <span>

namespace cfg {
struct ExCashData;
}

namespace AppLogic {

struct DevZoneUpgradeAccelerateRangeData;

/// What raises all income of a map.
struct IncomeBoosts {
    float ManagerBonus = 0; // a fraction: 0.1 adds a tenth
    float DoubleIncomeFactor = 1; // 1 while it isn't active
};

struct DayIncome {
    int64_t Total = 0;
    int64_t WithoutDoubleIncome = 0;
};

/// The arithmetic of the airport's money. Precision and rounding are part of each rule: players see the last digit.
namespace SimFormulas {

constexpr int HoursPerDay = 24;
constexpr double SecondsPerDay = 86400;

/// An amount after the satisfaction multiple; halves go to the even amount.
int WithCashMultiple(int amount, float multiple);
/// One payment after the boosts, each product rounded down.
int BoostedPayment(int amount, IncomeBoosts boosts);
DayIncome BoostedDayIncome(int64_t amount, IncomeBoosts boosts);

/// Passengers that one service point handles in a simulated hour. `simTimeScale`: simulated seconds in a real one.
float CustomerEfficiency(float realSecondsPerService, double simTimeScale);
int64_t DayTrade(float customerEfficiency, int settlementAmount);

/// What the map earns in so many real minutes.
int64_t DynamicCash(int64_t dayIncome, double simTimeScale, float minutes);
int ExtraCash(int64_t dayIncome, const cfg::ExCashData& tiers);

struct Absence {
    double Seconds = 0; // as far as they count
    double DoubleIncomeSeconds = 0; // left when it began; negative when it had run out
    float PaidShare = 0;
    float RandomFactor = 1;
};

/// The time in which double income still ran counts twice.
int64_t OfflineCash(int64_t dayIncome, double simTimeScale, const Absence& absence);
int OfflineOrderResources(int assignedShifts, int shifts, int periods, int least, int most);

/// Seconds that one ad takes off an upgrade. The last range serves where none fits.
float AccelerateSeconds(float remainingSeconds, std::span<const DevZoneUpgradeAccelerateRangeData> ranges);
/// Diamonds for every minute begun; at least one.
int CompleteAtOnceCost(float remainingSeconds, float costFactor);

} // namespace SimFormulas

} // namespace AppLogic
