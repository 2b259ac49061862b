/*
 * Runs the cycle of the lucky wheel: unlock by rating, a running phase, a cool-down, then the next
 * group. Init either rebuilds the saved group or waits for the rating, and Update ticks about once
 * a second to change phases. Phases are worked out from the group's start time and the device's
 * clock. StartGroup and BuildUpTurntableModels lead into each other when a saved group has run
 * out, until one is current. Phase events show or hide the wheel and its bubble in the level, and
 * the red point gathers what is waiting for the player.
 */
#include "liveops/turntable/TurntableManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "config/TableManager.h"
#include "framework/console/GameConsole.h"
#include "framework/time/AppTimeUtil.h"
#include "liveops/turntable/TurntablePage.h"
#include "liveops/turntable/TurntableWheel.h"
#include "liveops/turntable/TurntableWheelBubble.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"
#include "ui/hints/GameUIHintManager.h"
#include "ui/pages/UIManager.h"

#include <imgui.h>

#include <algorithm>

namespace AppLogic {

namespace {

constexpr int WheelHint = 1200;
constexpr int64_t Minute = 60;

const std::vector<TurntableWheelRewardInfo>& Groups()
{
    return TableManager::Tables().TbTurntableWheelReward.DataList();
}

int64_t CycleSecondsOf(const TurntableWheelRewardInfo& group)
{
    // Both times are in minutes: a LifeTime of 60 and a CD of 30 give 3600 + 1800 = 5400 seconds.
    return group.LifeTime * Minute + group.CD * Minute;
}

/// The most demanding group that the rating reaches, of equals the later one; else the first.
int GetPerfectGroupIdByPlayerLevel()
{
    const int rating = App::Instance().AccountManager().GlobalRating();
    const TurntableWheelRewardInfo* best = nullptr;
    for (const TurntableWheelRewardInfo& group : Groups()) {
        // With required levels 0, 10, 10 and 30 and a rating of 20, the third group wins: the last
        // is out of reach, and the equal sign lets the third replace the second.
        if (group.RequireLevel <= rating && (!best || group.RequireLevel >= best->RequireLevel))
            best = &group;
    }
    return (best ? *best : Groups().at(0)).GroupId;
}

} // namespace

void TurntableManager::Init()
{
    // Subscribed before the models are built below, so that the events sent while building are
    // heard too.
    _subscriptions.Add<TurntableSystemUnlockEventData, TurntableCycleStartEvent, TurntableCloseEvent,
        TurntableWheelModelBuildUpEvent>([this] { SetTurntableWheelShowOrHide(); });
    _subscriptions.Add<AccountManager::CurrencyChangedEvent>(
        [this](const AccountManager::CurrencyChangedEvent& change) {
            if (change.Type == GameCurrencyType::TurntableRaffleTicket)
                RefreshRedPoint();
        });
    GameConsole::AddDebug("转盘", [this] { DrawDebugPanel(); });

    // Load has to have run by now, or a player who has unlocked the wheel would be treated as new.
    if (_hasTurntableSystemUnlock)
        return BuildUpTurntableModels();
    _whileLocked = MessageSystem::Subscribe<GlobalRatingChangeEvent>([this] { UnlockOnceRated(); });
    // The rating may already be high enough, and then no change event need come to unlock the
    // wheel.
    UnlockOnceRated();
}

void TurntableManager::UnlockOnceRated()
{
    if (_hasTurntableSystemUnlock
        || App::Instance().AccountManager().GlobalRating() < TableManager::Tables().TbTurntableConfig->WheelEnable)
        return;

    _whileLocked.Reset();
    _hasTurntableSystemUnlock = true;
    InitTurntableWheelPart();
    MessageSystem::Send(TurntableSystemUnlockEventData{});
}

void TurntableManager::InitTurntableWheelPart()
{
    StartGroup(AppTimeUtil::GetTimeStampNow(), ETransactionName::TurnTableWheelStart);
}

/// Groups keep to a fixed grid of time, however long the player was away.
void TurntableManager::StartNextTurntableGroup()
{
    int64_t allCycles = 0;
    for (const TurntableWheelRewardInfo& group : Groups())
        allCycles += CycleSecondsOf(group);

    const int64_t now = AppTimeUtil::GetTimeStampNow();
    int64_t start = _runningTurntableWheel.TurntableGroupStartTimestamp;
    // Drops whole rounds of all groups after a long absence. With cycles of 3600 and 5400 seconds
    // a round is 9000. From start 0 at now 31000, the remainder is 4000, so start becomes 27000
    // and few steps are left.
    if (start + allCycles < now)
        start = now - (now - start) % allCycles;
    // Continues the example: after a group of 3600 the next starts at 30600 and has already run
    // for 400 seconds. The cap at now serves a jump out of a group that hasn't ended, since
    // BuildUpTurntableModels doesn't accept a start in the future. If the new group is over as
    // well, building it leads back here for another step.
    StartGroup(std::min(start + CycleSecondsOf(*_rewardInfo), now), ETransactionName::TurntableGroupChange);
}

void TurntableManager::StartGroup(int64_t startTimestamp, ETransactionName name)
{
    const int groupId = GetPerfectGroupIdByPlayerLevel();
    {
        RecordTransaction transaction(name, /*isEssential=*/true);
        // Replaces the whole record of the old group. The spin count isn't named, so it falls back
        // to its default along with the finished rewards.
        _runningTurntableWheel = {.TurntableGroupId = groupId,
            .TurntableGroupStartTimestamp = startTimestamp,
            .FinishedProcessWheelIds = std::set<int>()};
        BuildUpTurntableModels();
    }
    _currentPhase = TurntablePhase::Running; // if it starts in its cool-down, until the next tick
    MessageSystem::Send(TurntableCycleStartEvent{groupId});
}

void TurntableManager::BuildUpTurntableModels()
{
    const Tables& tables = TableManager::Tables();
    const int64_t now = AppTimeUtil::GetTimeStampNow(), start = _runningTurntableWheel.TurntableGroupStartTimestamp;
    const auto* group = tables.TbTurntableWheelReward.GetOrDefault(_runningTurntableWheel.TurntableGroupId);
    const bool isBefore1970 = start < 0 && now >= 0; // unless the device's clock stands there too
    // A group that is gone from the tables, or a start that the clock hasn't reached, as after
    // setting the clock back, can't be continued. A fresh group starts now, and its own build
    // passes the time checks.
    if (!group || isBefore1970 || start > now)
        return InitTurntableWheelPart();

    // From here on IsBaseFunctionValid holds. The time stamps below read this pointer, so it has
    // to be set before the phase is worked out.
    _rewardInfo = group;
    // Spans handed out by ProcessRewardModels are no longer valid after this, so nobody may keep
    // one across a change of group.
    _processRewardModelList.clear();
    for (const ProcessRewardInfo& reward : tables.TbTurntableProcessReward.Get(group->GroupId).ProcessRewardList)
        _processRewardModelList.push_back({&reward});
    UpdateAllProcessRewardModels();

    using enum TurntablePhase;
    // With a start of 0, a LifeTime of 60 and a CD of 30, the wheel runs up to 3599, cools down
    // from 3600 to 5399 and is Closing from 5400.
    _currentPhase = now < CloseTimeStamp() ? Running : now < CoolDownEndStamp() ? CoolDown : Closing;
    // Moves straight on from a group found in Closing instead of waiting for Update. The event
    // below then names the group that is current after that.
    TickTurntable();
    MessageSystem::Send(TurntableWheelModelBuildUpEvent{CurrentGroupId()});
}

void TurntableManager::Update()
{
    // Counts only once a group exists. Unscaled time keeps the ticks coming when the game's time
    // is slowed or paused.
    if (IsBaseFunctionValid() && (_updateCounter += FrameTime().Unscaled) >= 1) {
        _updateCounter = 0;
        TickTurntable();
    }
}

void TurntableManager::TickTurntable()
{
    if (SecondsToNextPhase() > 0)
        return;
    // Running always passes through CoolDown, even with a CD of 0. The next group then starts one
    // tick later.
    if (_currentPhase != TurntablePhase::Running)
        return StartNextTurntableGroup();
    _currentPhase = TurntablePhase::CoolDown;
    MessageSystem::Send(TurntableCloseEvent{CurrentGroupId()});
}

int64_t TurntableManager::CloseTimeStamp() const
{
    return _runningTurntableWheel.TurntableGroupStartTimestamp + _rewardInfo->LifeTime * Minute;
}

int64_t TurntableManager::CoolDownEndStamp() const
{
    return CloseTimeStamp() + _rewardInfo->CD * Minute;
}

int64_t TurntableManager::SecondsToNextPhase() const
{
    if (_currentPhase == TurntablePhase::Running)
        return CloseTimeStamp() - AppTimeUtil::GetTimeStampNow();
    if (_currentPhase == TurntablePhase::CoolDown)
        return CoolDownEndStamp() - AppTimeUtil::GetTimeStampNow();
    // Closing has no time left, so the next tick starts another group.
    return 0;
}

void TurntableManager::ResetOnDayPass()
{
    if (!IsBaseFunctionValid())
        return;
    {
        RecordTransaction transaction(ETransactionName::TurntableDailyWheelReset, /*isEssential=*/true);
        // Only the videos are counted by day. The number of free spins used runs on for the whole
        // game.
        _adsWatchNum = 0;
    }
    RefreshRedPoint();
    MessageSystem::Send(TurntableDailyWheelReset{});
}

void TurntableManager::OnEnterLevel()
{
    // A level without a wheel gets no bubble either, and the reference stays empty for
    // SetTurntableWheelShowOrHide.
    _objTurntableWheel = Host::Current().Scenes().First<TurntableWheel>();
    if (!_objTurntableWheel)
        return;
    _worldUITurntableWheelBubble =
        UIManager::Instance()
            .OpenWorldUI(WorldUIId::TurntableWheelBubble, _objTurntableWheel->GetBubbleRoot(),
                /*needAnim=*/true, /*needFollowTransform=*/true)
            .As<TurntableWheelBubble>();
    SetTurntableWheelShowOrHide();
}

void TurntableManager::OnExitLevel()
{
    _objTurntableWheel.Reset();
    // The reference is emptied before the bubble is closed, so code that runs during the closing
    // no longer finds it here.
    if (TurntableWheelBubble* bubble = std::exchange(_worldUITurntableWheelBubble, {}).Get())
        UIManager::Instance().CloseWorldUI(*bubble);
}

void TurntableManager::SetTurntableWheelShowOrHide()
{
    // Phase events also arrive outside a level. They can be skipped, as OnEnterLevel applies the
    // current phase itself.
    if (!_objTurntableWheel || !_worldUITurntableWheelBubble)
        return;
    const bool isShow = _currentPhase == TurntablePhase::Running;
    _objTurntableWheel->Object().SetActive(isShow);
    _worldUITurntableWheelBubble->SetBtnShowOrHide(isShow);
}

void TurntableManager::EnterTurntablePage()
{
    if (!IsBaseFunctionValid())
        return;
    // Has to be cleared before the refresh, which reads it. The red point stays on if there is
    // another reason for it.
    _firstSignInRedPoint = false;
    RefreshRedPoint();
    _turntablePageCache = UIManager::Instance().OpenPage(UIPageId::TurntablePage).As<TurntablePage>();
}

void TurntableManager::ExitTurntablePage()
{
    if (TurntablePage* page = std::exchange(_turntablePageCache, {}).Get())
        UIManager::Instance().ClosePage(*page);
}

bool TurntableManager::IsTurntableRotating() const
{
    return _turntablePageCache && _turntablePageCache->IsTurntableRotating();
}

bool TurntableManager::CheckWheelHaveRedPoint() const
{
    const auto unclaimed = std::ranges::count(
        _processRewardModelList, TurntableProcessRewardState::UnClaimed, &TurntableProcessRewardModel::State);
    // One reason is enough: the page not yet opened in this run, a free spin, a ticket or an
    // unclaimed process reward.
    return IsBaseFunctionValid()
        && (_firstSignInRedPoint || CanPay(WheelPayment::Free) || GetRaffleTickets() > 0 || unclaimed > 0);
}

void TurntableManager::RefreshRedPoint() const
{
    App::Instance().GameUIHintManager().SetPermanentStateHint(WheelHint, CheckWheelHaveRedPoint());
}

void TurntableManager::DrawDebugPanel()
{
    if (!IsBaseFunctionValid())
        return;
    if (ImGui::Button("跳转到下一个转盘活动"))
        StartNextTurntableGroup();
    // Moving the start back has the effect of time passing. The phase follows on a later tick, not
    // at once.
    if (ImGui::Button("模拟转盘活动时间流逝1小时"))
        _runningTurntableWheel.TurntableGroupStartTimestamp -= 60 * Minute;
    if (ImGui::Button("模拟转盘活动时间流逝1分钟"))
        _runningTurntableWheel.TurntableGroupStartTimestamp -= Minute;
}

void TurntableManager::Load(const GameRecord& record)
{
    // A record without a version holds no wheel data, so the defaults are used. Save writes a
    // version, which makes the next Load accept it.
    const bool isSaved = record.TurntableRecord.TurntableVersion != TurntableSystemVersion::NoVersion;
    const TurntableRecord saved = isSaved ? record.TurntableRecord : TurntableRecord{};
    _hasTurntableSystemUnlock = saved.HasTurntableSystemUnlock;
    _adsWatchNum = saved.AdsWatchNum;
    _freeUseWheelCount = saved.FreeUseWheelCount;
    _runningTurntableWheel = saved.TurntableWheelRecord;
}

void TurntableManager::Save(GameRecord& record)
{
    record.TurntableRecord = {.TurntableVersion = TurntableSystemVersion::Init,
        .HasTurntableSystemUnlock = _hasTurntableSystemUnlock,
        .AdsWatchNum = _adsWatchNum,
        .TurntableWheelRecord = _runningTurntableWheel,
        .FreeUseWheelCount = _freeUseWheelCount};
}

} // namespace AppLogic
