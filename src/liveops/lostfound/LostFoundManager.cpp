#include "liveops/lostfound/LostFoundManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "config/TableManager.h"
#include "crowd/Chance.h"
#include "framework/messages/MessageSystem.h"
#include "framework/time/AppTimeUtil.h"
#include "framework/utility/ListExtensions.h"
#include "liveops/lostfound/LostFoundConfig.h"
#include "liveops/lostfound/LostFoundPerformanceController.h"
#include "platform/core/Numbers.h"
#include "platform/host/Clock.h"
#include "platform/scene/Scenes.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"
#include "sim/SimManager.h"
#include "ui/messages/MainPageTipsEvent.h"

#include <algorithm>

namespace AppLogic {

namespace {

using enum LostFoundSystemState;

const LostFoundConfig& Config()
{
    return LostFoundConfig::Instance();
}

void WithdrawTip()
{
    MessageSystem::Send(MainPageTipsEvent{.Type = MainPageTipType::LostFound});
}

} // namespace

void LostFoundManager::Init()
{
    Enter(Ready, Config().LaterRefreshNPCTimeWhenLogin);
}

void LostFoundManager::Enter(LostFoundSystemState state, int seconds)
{
    _currentState = state;
    _stateEndTime = AppTimeUtil::GetNow() + seconds;
}

bool LostFoundManager::IsUnlock() const
{
    return App::Instance().AccountManager().GlobalRating() >= Config().UnlockRating;
}

void LostFoundManager::Tick()
{
    if (!_stage || (_checkTimer += FrameTime().Unscaled) < 1)
        return;
    _checkTimer = 0;
    if (!IsUnlock() || AppTimeUtil::GetNow() < _stateEndTime)
        return;

    switch (_currentState) {
    case Ready:
        return TryStartEvent();
    case WaitingForPlayerClick:
    case TaskInProgress:
        return StartCooldown(Config().CooldownOnFail);
    case InCooldown:
        return Enter(Ready, 0);
    case WaitingPlayerAccept:
    case WaitingClaim:
        return; // the page has no deadline
    }
}

void LostFoundManager::TryStartEvent()
{
    if (_triggeredTimes >= Config().DailyShowCountMax_Normal)
        return;

    Enter(WaitingForPlayerClick, Config().MaxWaitingTimeForClickNPC);
    {
        RecordTransaction transaction(ETransactionName::LostFoundTrigger, /*isEssential=*/true);
        ++_triggeredTimes;
    }
    const float percent = Config().CashRewardDayIncomeProportion + RandomIn(Config().CashRewardDayIncomeFluctuate);
    const auto dayIncome = static_cast<float>(SimManager::Instance().DayTotalIncomeWithoutDoubleIncome());
    _cashReward = Truncate<int64_t>(percent * dayIncome / 100);
    _currNpcData = &RandomElement(TableManager::Tables().TbLostFoundNpc.DataList());
    _currLostItemData = &RandomElement(TableManager::Tables().TbLostFoundLostItem.DataList());

    _stage->StartNewPerformance(*_currNpcData);
    MessageSystem::Send(MainPageTipsEvent{MainPageTipType::LostFound, 1, _currLostItemData->IconPath});
}

void LostFoundManager::StartCooldown(int seconds)
{
    Enter(InCooldown, seconds);
    if (_stage)
        _stage->Dispose(/*needAnim=*/true);
    WithdrawTip();
}

float LostFoundManager::RemainingTaskTime() const
{
    const double left = _currentState == TaskInProgress ? _stateEndTime - AppTimeUtil::GetNow() : 0;
    return static_cast<float>(std::max(left, 0.0));
}

std::optional<Vec3> LostFoundManager::CurrnetActorPosition() const
{
    return _currentState == WaitingForPlayerClick && _stage ? _stage->FirstActorPosition() : std::nullopt;
}

int64_t LostFoundManager::CashReward(bool isAdClaim) const
{
    return isAdClaim ? Floor<int64_t>(static_cast<float>(_cashReward) * Config().AdRewardMultiple) : _cashReward;
}

bool LostFoundManager::SetWaitingForPlayerAccept()
{
    if (_currentState == WaitingForPlayerClick)
        _currentState = WaitingPlayerAccept;
    return _currentState == WaitingPlayerAccept;
}

bool LostFoundManager::SetWaitingClaim()
{
    if (_currentState == TaskInProgress) {
        _currentState = WaitingClaim;
        _stage->RefreshWorldUI();
    }
    return _currentState == WaitingClaim;
}

void LostFoundManager::AcceptTask()
{
    if (_currentState != WaitingPlayerAccept)
        return;
    Enter(TaskInProgress, Config().TaskDuration);
    _stage->RefreshWorldUI();
    _stage->SpawnLostItem(*_currLostItemData);
    WithdrawTip();
}

void LostFoundManager::RejectTask()
{
    if (_currentState == WaitingPlayerAccept)
        StartCooldown(Config().CooldownOnFail);
}

bool LostFoundManager::ClaimReward(bool isAdClaim)
{
    if (_currentState != WaitingClaim)
        return false;

    RecordTransaction transaction(ETransactionName::LostFoundTrigger, /*isEssential=*/true);
    const int64_t amount = CashReward(isAdClaim);
    App::Instance().AccountManager().AddCurrency(GameCurrencyType::Cash, amount, /*isSendMessage=*/false);
    AnalyticsManager::OnCashGet("lost_found_rewards", amount);
    StartCooldown(Config().CooldownOnSuccess);
    AnalyticsManager::OnMapEvent("lost property", isAdClaim ? "ad" : "normal");
    return true;
}

void LostFoundManager::ResetOnDayPass()
{
    RecordTransaction transaction(ETransactionName::LostFoundTrigger, /*isEssential=*/true);
    _triggeredTimes = 0;
}

void LostFoundManager::OnEnterLevel()
{
    _stage = Host::Current().Scenes().First<LostFoundPerformanceController>();
}

void LostFoundManager::OnExitLevel()
{
    StartCooldown(Config().CooldownOnFail);
    if (auto* stage = std::exchange(_stage, {}).Get())
        stage->Dispose(/*needAnim=*/false);
}

void LostFoundManager::Load(const GameRecord& record)
{
    const LostFoundRecord& saved = record.LostFoundRecord;
    _triggeredTimes = saved.Version == LostFoundRecordVersion::NoVersion ? 0 : std::max(saved.TodayTriggerTimes, 0);
}

void LostFoundManager::Save(GameRecord& record)
{
    record.LostFoundRecord = {.Version = LostFoundRecordVersion::Init, .TodayTriggerTimes = _triggeredTimes};
}

} // namespace AppLogic
