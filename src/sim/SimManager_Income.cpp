/*
 * Pays out trade and tips, and estimates what a simulated day would earn. Actual payments are
 * computed at the moment they fall due, with the boosts of that moment. The estimates are cached
 * as three pairs, with and without double income, and replaced together every few seconds. Offers
 * that pay for a stretch of time build on the figure without double income, so an active boost
 * doesn't raise them.
 */
#include "sim/SimManager.h"
#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "config/TableManager.h"
#include "config/rows/Maps.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "framework/console/GameConsole.h"
#include "framework/messages/MessageSystem.h"
#include "orders/doubleincome/DoubleIncomeManager.h"
#include "platform/core/Log.h"
#include "platform/core/Text.h"
#include "platform/host/Clock.h"
#include "records/RecordTransaction.h"
#include "sim/SimConfig.h"
#include "sim/SimEvents.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/FacilityModel.h"
#include "sim/zones/InteractionPointOwner.h"

namespace AppLogic {
namespace {

using SimFormulas::HoursPerDay;

constexpr float DataStatisticsTickInterval = 5; // scaled seconds

// The member pointer lets one loop add up different fields, whole numbers or fractions, as float.
template <class Figure> float SumOf(std::span<DevZoneModel* const> zones, Figure DevZoneModel::* figure)
{
    float sum = 0;
    for (const DevZoneModel* zone : zones)
        sum += static_cast<float>(zone->*figure);
    return sum;
}

int64_t WholePassengersPerDay(float perHour)
{
    // Truncated before the multiplication: 10.9 passengers an hour make 240 a day, not 261.
    return Truncate<int64_t>(perHour) * HoursPerDay;
}

} // namespace

IncomeBoosts SimManager::CurrentBoosts()
{
    const App& app = App::Instance();
    const DoubleIncomeManager& doubleIncome = app.DoubleIncomeManager();
    // While double income isn't active, the factor is 1 and leaves the product unchanged.
    return {.ManagerBonus = app.AccountManager().GetCurrentEmployeeBuffFactor(EmployeeBuffType::SimRevenue),
        .DoubleIncomeFactor = doubleIncome.IsActive() ? doubleIncome.BuffFactor() : 1};
}

// A guest visits one till of a zone, and pays there for all that the zone offers: every till asks the zone's total.
int SimManager::EvaluateTradeIncome(const InteractionPointOwner& target) const
{
    // Satisfaction is rounded first, then the boosts apply. An amount of 5 at a multiple of 1.5
    // gives 7.5 and goes to 8; a double income factor of 2 alone then pays 16, not 15.
    const int amount =
        SimFormulas::WithCashMultiple(target.GetTotalSettlementAmount(), target.GetSatisfactionCashMultiple());
    return SimFormulas::BoostedPayment(amount, CurrentBoosts());
}

std::optional<int> SimManager::OnTradeSettlement(InteractionPointOwner& target)
{
    const int amount = EvaluateTradeIncome(target);
    // Leaving here means no transaction, no event and no analytics entry for an empty payment.
    if (amount < 1)
        return std::nullopt;

    // Stays open until the method returns, so it spans the new balance and whatever the event's
    // listeners do.
    RecordTransaction transaction(ETransactionName::TradeSettlement, /*isEssential=*/false);
    App::Instance().AccountManager().AddCurrency(GameCurrencyType::Cash, amount);
    MessageSystem::Send(TradeSettlementEvent{&target, amount});
    AnalyticsManager::OnCashGet("airport_trade_rewards", amount);
    return amount;
}

void SimManager::OnUpdateTip(int oldValue, int newValue)
{
    // Kept by differences: a zone going from 30 to 50 adds 20. Each change must be reported once,
    // with the true old value, or the total drifts.
    _totalTip += newValue - oldValue;
    MessageSystem::Send(TotalTipUpdateEvent{oldValue, newValue});
}

int SimManager::EvaluateTipIncome() const
{
    return _totalTip < 1 ? 0 : SimFormulas::BoostedPayment(_totalTip, CurrentBoosts());
}

// The alarms are set once, at start-up, so a map switch keeps the minute.
void SimManager::AddTipAlarms()
{
    // One alarm for each hour, at the minute of the target map. That map's config is null before
    // the first entry, so Init calls this only after it.
    for (int hour = 0; hour < HoursPerDay; ++hour)
        AddSimTimeAlarm(hour, TargetLevelConfig().TipSettlementTime, [this] { TipSettlement(); });
}

void SimManager::TipSettlement()
{
    // Evaluated when the alarm goes off, so it pays the current map's tips with the boosts then
    // active.
    const int amount = EvaluateTipIncome();
    if (amount < 1)
        return;

    RecordTransaction transaction(ETransactionName::TipSettlement, /*isEssential=*/false);
    App::Instance().AccountManager().AddCurrency(GameCurrencyType::Cash, amount);
    MessageSystem::Send(TipSettlementEvent{amount});
    AnalyticsManager::OnCashGet("airport_tips_rewards", amount);
}

void SimManager::LevelInit_DataStatistics()
{
    if (_isInit) // during the first entry, the flight schedule can't be asked yet
        UpdateIncomeData();
}

void SimManager::Tick_DataStatistics()
{
    _dataStatisticsTickTimer += FrameTime().Scaled;
    // The timer counts scaled time, so it stands still while the game is paused.
    if (_dataStatisticsTickTimer >= DataStatisticsTickInterval) {
        // Starting again from 0 drops any excess, so one long frame causes a single refresh.
        _dataStatisticsTickTimer = 0;
        UpdateIncomeData();
    }
}

void SimManager::UpdateIncomeData()
{
    const FlightIncome flights = App::Instance().FlightScheduleManager().EvaluateFinalAircraftIncomeEstimated();
    _dayAircraftIncome = {flights.Total, flights.WithoutDoubleIncome};
    _dayTradeIncome = EvaluateDayTradeIncome();
    _dayTipIncome = EvaluateDayTipIncome();
}

DayIncome SimManager::EvaluateDayTradeIncome() const
{
    int64_t sum = 0;
    for (const DevZoneModel* zone : _devZoneModels.List()) {
        // Only built zones that settle trade count; the facilities below pass the same test.
        if (zone->IsBuilt() && zone->IsTradeSettlement_Cache)
            sum += SimFormulas::DayTrade(zone->TotalCustomerEfficiency, zone->TotalSettlementAmount);
    }
    for (const FacilityModel* facility : _facilityModels.List()) {
        if (facility->IsBuilt() && facility->IsTradeSettlement_Cache)
            sum += SimFormulas::DayTrade(facility->CustomerEfficiency, facility->GetTotalSettlementAmount());
    }
    // The boosts apply once to the whole sum, not to each payment, so this remains an estimate of
    // what single payments add up to.
    return SimFormulas::BoostedDayIncome(sum, CurrentBoosts());
}

DayIncome SimManager::EvaluateDayTipIncome() const
{
    // Tips are paid once an hour, so zones with 30 and 20 make 50 an hour and 1200 a day before
    // boosts.
    int64_t perHour = 0;
    for (const DevZoneModel* zone : _devZoneModels.List()) {
        if (zone->IsBuilt())
            perHour += zone->TipsIncome;
    }
    return SimFormulas::BoostedDayIncome(perHour * HoursPerDay, CurrentBoosts());
}

int64_t SimManager::DayTotalIncome() const
{
    return DayAircraftIncome() + DayTradeIncome() + DayTipIncome();
}

int64_t SimManager::DayTotalIncomeWithoutDoubleIncome() const
{
    return _dayAircraftIncome.WithoutDoubleIncome + _dayTradeIncome.WithoutDoubleIncome
        + _dayTipIncome.WithoutDoubleIncome;
}

int64_t SimManager::EvaluateDynamicCashByRealTime(float minutes) const
{
    // Uses the map's standard scale instead of SimTimeScale, so pausing or speeding up the game
    // doesn't change the amount.
    return SimFormulas::DynamicCash(
        DayTotalIncomeWithoutDoubleIncome(), TargetLevelConfig().StandardSimTimeScale(), minutes);
}

int SimManager::EvaluateExtraCashAmount() const
{
    const auto& table = TableManager::Tables().TbExCash;
    const ExCashData* tiers = table.GetOrDefault(_targetLevelId);
    if (!tiers) {
        Log::Error(Fill("无法获取关卡ID为：{0} 的额外现金表", _targetLevelId));
        // A map without its own row is logged and falls back to row 1, so the caller still gets an
        // amount.
        tiers = &table.Get(1);
    }
    return SimFormulas::ExtraCash(DayTotalIncomeWithoutDoubleIncome(), *tiers);
}

int64_t SimManager::GetPassengerAmount(bool isLog) const
{
    const float perHour = SumOf(_devZoneModels.OfType(DevZoneType::Arrival), &DevZoneModel::TotalCustomerFlow);
    if (isLog)
        MLog::Log(Fill("乘客客流:{0} = 检票区下总顾客效率之和:{1} * 24", WholePassengersPerDay(perHour), perHour));
    return WholePassengersPerDay(perHour);
}

int64_t SimManager::GetCheckinAmount(bool isLog) const
{
    // Zones are added before the fraction is cut: two halls with 10.6 each make 21.2, so 21 an
    // hour and 504 a day. Cutting each hall first would give 480.
    const float perHour =
        SumOf(_devZoneModels.OfType(DevZoneType::CheckInHall), &DevZoneModel::TotalCustomerEfficiency);
    if (isLog)
        MLog::Log(Fill("检票效率:{0} = 检票区下总顾客效率之和:{1} * 24", WholePassengersPerDay(perHour), perHour));
    return WholePassengersPerDay(perHour);
}

int64_t SimManager::GetSecurityAmount(bool isLog) const
{
    const float perHour = SumOf(_devZoneModels.OfType(DevZoneType::Security), &DevZoneModel::TotalCustomerEfficiency);
    if (isLog)
        MLog::Log(Fill("安检效率:{0} = 安检区下总顾客效率之和:{1} * 24", perHour * HoursPerDay, perHour));
    return WholePassengersPerDay(perHour);
}

} // namespace AppLogic
