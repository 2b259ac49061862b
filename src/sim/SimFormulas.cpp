/*
 * Holds the arithmetic for payments, income, offline rewards and upgrade costs as functions
 * without state. Callers pass in the boosts, time scale and config rows. Most of the care goes
 * into where a result is rounded, since that decides the exact amount.
 */
#include "sim/SimFormulas.h"

#include "config/rows/Maps.h"
#include "platform/core/Numbers.h"
#include "sim/SimConfig.h"

#include <algorithm>
#include <cmath>

namespace AppLogic::SimFormulas {
namespace {

/// Without a boost the amount is left alone: single precision would cost a large one its last digits.
template <class Amount> Amount Boosted(Amount amount, float factor)
{
    return factor > 1 ? Floor<Amount>(factor * static_cast<float>(amount)) : amount;
}

} // namespace

int WithCashMultiple(int amount, float multiple)
{
    return RoundHalfEven(multiple * static_cast<float>(amount));
}

int BoostedPayment(int amount, IncomeBoosts boosts)
{
    // Each step rounds down on its own: 105 with a manager bonus of 0.1 becomes 115, and doubling
    // gives 230, not 231.
    return Boosted(Boosted(amount, 1 + boosts.ManagerBonus), boosts.DoubleIncomeFactor);
}

DayIncome BoostedDayIncome(int64_t amount, IncomeBoosts boosts)
{
    const int64_t withManagers = Boosted(amount, 1 + boosts.ManagerBonus);
    return {.Total = Boosted(withManagers, boosts.DoubleIncomeFactor), .WithoutDoubleIncome = withManagers};
}

float CustomerEfficiency(float realSecondsPerService, double simTimeScale)
{
    // Services in a simulated hour. At scale 60, 6 real seconds are 360 simulated ones, which
    // makes 10 services.
    return static_cast<float>(3600 / (simTimeScale * realSecondsPerService));
}

int64_t DayTrade(float customerEfficiency, int settlementAmount)
{
    return Truncate<int64_t>(customerEfficiency * HoursPerDay * static_cast<float>(settlementAmount));
}

int64_t DynamicCash(int64_t dayIncome, double simTimeScale, float minutes)
{
    constexpr double MinutesPerDay = 1440;
    // Scale times income over 1440 is the income of a real minute: at scale 60 a day income of
    // 1440 brings 60 a minute.
    return RoundHalfEven<int64_t>(simTimeScale * static_cast<double>(dayIncome) / MinutesPerDay * minutes);
}

int ExtraCash(int64_t dayIncome, const ExCashData& tiers)
{
    // An empty list throws here. Otherwise the last tier whose threshold is reached wins, so the
    // tiers should rise; an income below them all uses the first.
    const ExCashDataInLevel* tier = &tiers.DatasInSimLevel.at(0);
    for (const ExCashDataInLevel& higher : tiers.DatasInSimLevel) {
        if (higher.IncomeThreshold <= dayIncome)
            tier = &higher;
    }
    const auto income = static_cast<float>(dayIncome);
    return RoundHalfEven(std::pow(income, tier->K2) * (tier->K1 * income));
}

int64_t OfflineCash(int64_t dayIncome, double simTimeScale, const Absence& absence)
{
    // Doubled time is limited to the absence and then counted a second time: 3600 seconds away
    // with 1200 doubled pay like 4800.
    const double doubledSeconds = std::max(0.0, std::min(absence.DoubleIncomeSeconds, absence.Seconds));
    const double realSecondsPerDay = SecondsPerDay / simTimeScale;
    const float paidPerDay = absence.RandomFactor * (absence.PaidShare * static_cast<float>(dayIncome));
    return Truncate<int64_t>((doubledSeconds + absence.Seconds) / realSecondsPerDay * paidPerDay);
}

int OfflineOrderResources(int assignedShifts, int shifts, int periods, int least, int most)
{
    const float share = static_cast<float>(assignedShifts) / static_cast<float>(shifts);
    // With 3 of 4 shifts and 10 periods, 7.5 becomes 7 before the limits apply. The upper limit is
    // applied last, so it wins if the two conflict.
    return std::min(std::max(Floor(share * static_cast<float>(periods)), least), most);
}

float AccelerateSeconds(float remainingSeconds, std::span<const DevZoneUpgradeAccelerateRangeData> ranges)
{
    if (ranges.empty())
        throw std::out_of_range("SimConfig: DevZoneUpgradeAccelerateRangeDatas is empty");
    // Ranges are in minutes and exclude their end, so adjoining ones don't overlap. A time that
    // fits none takes the last entry.
    const auto fitting = std::ranges::find_if(ranges, [&](const DevZoneUpgradeAccelerateRangeData& range) {
        return remainingSeconds >= range.TimeRange[0] * 60.0 && remainingSeconds < range.TimeRange[1] * 60.0;
    });
    return static_cast<float>((fitting != ranges.end() ? *fitting : ranges.back()).AccelerateTime) * 60;
}

int CompleteAtOnceCost(float remainingSeconds, float costFactor)
{
    // Started minutes count in full, and at least one is charged: at factor 5, 61 seconds cost 10
    // diamonds and 0 seconds cost 5.
    const int minutes = std::max(1, Ceiling(remainingSeconds / 60));
    return std::max(1, Truncate(costFactor * static_cast<float>(minutes)));
}

} // namespace AppLogic::SimFormulas
