#include "sim/SimManager.h"
#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "app/states/AppStateMachine.h"
#include "config/rows/Zones.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "framework/console/GameConsole.h"
#include "framework/time/AppTimeUtil.h"
#include "orders/board/OrderManager.h"
#include "orders/doubleincome/DoubleIncomeManager.h"
#include "orders/employees/EmployeeIds.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/host/Host.h"
#include "records/RecordTransaction.h"
#include "sim/OfflineEarningsConfig.h"
#include "sim/SimConfig.h"
#include "ui/popups/TriggeredEventManager.h"
#include "ui/popups/TriggeredEvents.h"

#include <algorithm>

namespace AppLogic {
namespace {

/// Gives a terminal what its flights would have brought in so many periods.
void PayOrderResources(int mapId, int terminalId, int periods)
{
    const App& app = App::Instance();
    std::vector<int> aircraftByShift;
    app.FlightScheduleManager().SyncSingleTerminalScheduleArchive(mapId, terminalId, aircraftByShift);
    const auto shifts = static_cast<int>(aircraftByShift.size());
    const auto assigned = shifts - static_cast<int>(std::ranges::count(aircraftByShift, -1));
    if (assigned == 0)
        return;

    const OfflineEarningsConfig& config = OfflineEarningsConfig::Instance();
    const int most = app.AccountManager().IsEmployeeBuffBought(EmployeeId::OfflineCap)
        ? config.OfflineOrderRewardMaxCount_Manager
        : config.OfflineOrderRewardMaxCount_Default;
    const int amount =
        SimFormulas::OfflineOrderResources(assigned, shifts, periods, config.OfflineOrderRewardMinEarn, most);
    if (mapId == app.SimManager().TargetLevelId())
        app.OrderManager().SpawnOrderResource(terminalId, amount);
    else
        app.OrderManager().SpawnOrderResource(mapId, terminalId, amount);
    MLog::Log(
        Fill("[离线航站楼订单资源收益] 航站楼{0} 排班了{1}架飞机 排班率{2:P0} 产出了 {3} 材料，最终产出{4}个订单资源",
            terminalId, assigned, static_cast<double>(assigned) / shifts, periods, amount));
}

} // namespace

void SimManager::StampLastUpdate()
{
    if (_targetLevelRecordState)
        _targetLevelRecordState->LastUpdateAppNow = AppTimeUtil::GetNow();
}

void SimManager::UpdateOfflineEarningsTimeData()
{
    const OfflineEarningsConfig& config = OfflineEarningsConfig::Instance();
    const bool isOffered = static_cast<bool>(_triggeredEventOfflineEarning); // such an offer may only grow
    if (!isOffered)
        _offlineRandomFactor = Host::Current().Random().Float(config.Offline_C1.x, config.Offline_C1.y);

    SimLevelRecordState& clock = TargetLevelRecordState();
    const double now = AppTimeUtil::GetNow();
    const double away = now - clock.LastUpdateAppNow;
    const bool hasNeverRun = clock.LastUpdateAppNow < 1;
    if (hasNeverRun || away < 0)
        return;

    const double doubledBefore = isOffered ? std::clamp(_realDoubleIncomeOfflineTime, 0.0, clock.OfflineTime) : 0;
    const double doubleIncomeLeft = App::Instance().DoubleIncomeManager().BuffEndTime() - clock.LastUpdateAppNow;
    _realDoubleIncomeOfflineTime = doubledBefore + std::max(doubleIncomeLeft, 0.0);
    _lastAbsence = away;
    clock.OfflineTime += away;
    clock.LastUpdateAppNow = now;
    MLog::Log(Fill("离线时间增加：{0}，累计离线时间：{1}, 当前时间:{2}", away, clock.OfflineTime, now));
    if (clock.OfflineTime < config.Offline_Triggertime)
        clock.OfflineTime = 0; // short absences don't add up
}

bool SimManager::IsOfflineEarningDue() const
{
    return TargetLevelRecordState().OfflineTime >= OfflineEarningsConfig::Instance().Offline_Triggertime;
}

void SimManager::TryTriggerCurrentSimLevelOfflineEarning()
{
    if (IsOfflineEarningDue() && !_triggeredEventOfflineEarning) {
        _triggeredEventOfflineEarning =
            App::Instance().TriggeredEventManager().AddTriggeredEvent(TriggeredEventOfflineEarning::New());
    }
}

void SimManager::SetOfflineEarningTriggeredEvtComplete()
{
    if (TriggeredEventOfflineEarning* event = _triggeredEventOfflineEarning.Get())
        event->Complete();
    _triggeredEventOfflineEarning.Reset();
}

double SimManager::GetMaxOfflineTime() const
{
    const OfflineEarningsConfig& config = OfflineEarningsConfig::Instance();
    const double bonus =
        Truncate(App::Instance().AccountManager().GetCurrentEmployeeBuffFactor(EmployeeBuffType::OfflineMaxTime));
    return std::min<double>(config.OfflineEarningsBaseMaxTime + bonus, config.OfflineEarningsMaxTime);
}

OfflineEarningsInfo SimManager::GetOfflineEarningsInfo() const
{
    OfflineEarningsInfo offer;
    offer.MaxOfflineTime = GetMaxOfflineTime();
    offer.RealOfflineTime = TargetLevelRecordState().OfflineTime;
    offer.OfflineTime = std::min(offer.RealOfflineTime, offer.MaxOfflineTime);
    // Double income is counted by its own time, whether or not some of it is left now
    const int64_t dayIncome = DayTotalIncomeWithoutDoubleIncome();
    offer.BaseCashIncome = SimFormulas::OfflineCash(dayIncome, TargetLevelConfig().StandardSimTimeScale(),
        {.Seconds = offer.OfflineTime,
            .DoubleIncomeSeconds = _realDoubleIncomeOfflineTime,
            .PaidShare = OfflineEarningsConfig::Instance().Offline_B1,
            .RandomFactor = _offlineRandomFactor});
    return offer;
}

void SimManager::SettlementOfflineEarnings(float incomeMultiplier, SceneObject& flyStartTransform)
{
    SetOfflineEarningTriggeredEvtComplete();
    const App& app = App::Instance();
    const auto amount =
        Truncate<int64_t>(static_cast<double>(GetOfflineEarningsInfo().BaseCashIncome) * incomeMultiplier);
    {
        RecordTransaction transaction(ETransactionName::OfflineEarnings, /*isEssential=*/true);
        // The counter hears of it when the icons land
        app.AccountManager().AddCurrency(GameCurrencyType::Cash, amount, /*isSendMessage=*/false);
        if (IsOfflineEarningDue()) // a second claim would get the least amount of cargo again
            SettlementOfflineEarnings_Order();
        TargetLevelRecordState().OfflineTime = 0;
    }
    if (amount >= 1) {
        MLog::Log(Fill("离线收益结算现金：{0}", amount));
        app.CurrencyEffectHelper->FlyItem(GameCurrencyType::Cash, {.Start = &flyStartTransform});
        AnalyticsManager::OnCashGet("offline_cash_rewards", amount);
    }
    AppStateMachine::Instance().GoTo(AppStateId::Sim_MainPageState, /*pushToStack=*/false);
}

void SimManager::SettlementOfflineEarnings_Order()
{
    const int periods =
        Floor(GetOfflineEarningsInfo().OfflineTime / OfflineEarningsConfig::Instance().OfflineOrderRewardProductivity);
    for (const auto& [mapId, clock] : _levelRecordStates) {
        for (const DevZoneInfo* zone : GetTargetLevelDevZoneInfo(mapId)) {
            if (zone->Type == DevZoneType::Terminal && GetDevZoneCurrentState(zone->Id) == DevZoneState::Operational)
                PayOrderResources(mapId, zone->Id, periods);
        }
    }
}

} // namespace AppLogic
