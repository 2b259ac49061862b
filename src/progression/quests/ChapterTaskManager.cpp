/*
 * Runs the quest lines from saved records to claimed rewards. Load() must come before Init(),
 * which builds a line per map from the tables and the loaded records and then subscribes to game
 * events. Entering a map selects its line and starts a countdown, after which Tick() opens the
 * tasks. Events then either measure all tasks anew or add one to those that count deeds. Claiming
 * a chapter's reward makes the next one current, and progress changes are announced so that views
 * can redraw.
 */
#include "progression/quests/ChapterTaskManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/ads/AdEventManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "config/TableManager.h"
#include "fleet/AircraftEvents.h"
#include "fleet/flights/FlightEvents.h"
#include "gacha/GachaEvents.h"
#include "orders/board/OrderEvents.h"
#include "platform/core/Random.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "progression/maps/GameLevelManager.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"
#include "shop/GoodsItemManager.h"
#include "sim/SimConfig.h"
#include "sim/SimEvents.h"
#include "sim/SimManager.h"
#include "ui/hints/GameUIHintManager.h"
#include "ui/rewards/RewardUtility.h"

#include <algorithm>

namespace AppLogic {
namespace {

using enum ChapterTaskPhase;

constexpr float OpenTasksAfterSeconds = 2;
constexpr int MostTasksCounted = 1000; // a greater number in a save is damage

/// A task that has reached its target stays there, whatever happens to what it counted.
bool SetProgress(ChapterTaskModelBase& task, int number)
{
    // From here on the task isn't reached yet, so IsReached() in the return below means that it
    // has just become so.
    if (task.IsReached())
        return false;
    // The number may also fall while the task is unreached. With a target of 5, a measured 7 is
    // stored as 5 and an open task becomes ready to collect; one not yet open keeps its phase.
    const int before = std::exchange(task.CurrentNumber, std::min(number, task.TargetNumber()));
    if (task.Phase == InProgress && number >= task.TargetNumber())
        task.Phase = WaitingComplete;
    // The second half catches a task whose number already stood at the target before it opened:
    // only its phase changes, but listeners must still hear of it.
    return task.CurrentNumber != before || task.IsReached();
}

} // namespace

void ChapterTaskManager::Init()
{
    // With the system off no lines are built and no events are heard, and Save() writes the loaded
    // records back.
    if (!SimConfig::Instance().EnableChapterTaskSystem)
        return;
    for (const LevelChapterData& line : TableManager::Tables().TbChaptersData.DataList()) {
        for (const ChapterData& chapter : line.ChaptersData) {
            const auto saved = _loaded.ChapterRecords.find(chapter.Id);
            _questLines[line.Id].emplace_back(
                chapter, saved != _loaded.ChapterRecords.end() ? &saved->second : nullptr);
        }
    }

    // Keeps the loaded count but draws a new threshold, because the threshold isn't saved.
    RestartExtraReward(_currChapterTaskFinishedCounter);

    _subscriptions.Add<DevZoneUpgradeEvent, FacilityUpgradeEvent, FlightScheduleChangeEvent, AircraftUnlockEvent,
        AircraftEquipmentLevelUpEvent, GlobalRatingChangeEvent>([this] {
        // These events only say that something may have changed, so all tasks of the current
        // chapter are measured and silence follows if none moved.
        if (MeasureTasks())
            AnnounceChange();
    });
    _subscriptions.Add<Gacha::GachaRewardApplyEvent, GachaV2::GachaRewardApplyEvent>(
        [this] { CountDeed(ChapterTaskPurpose::GetAircraft); });
    _subscriptions.Add<OrderDeliveredEvent>([this] { CountDeed(ChapterTaskPurpose::DeliverOrder); });
    _subscriptions.Add<LeaveLevelPreEvent>([this] { OnLeaveLevel(); });
    OnEnterLevel(); // the first map was entered before there was a quest line
}

void ChapterTaskManager::OnEnterLevel()
{
    const auto line = _questLines.find(SimManager::Instance().TargetLevelId());
    if (line == _questLines.end())
        return;
    // Points into the map of lines. It stays valid because lines and chapters are added only in
    // Init().
    _currentLine = &line->second;
    _openCountdown = OpenTasksAfterSeconds;
    // Tasks not yet open get their numbers now, but change phase only once the countdown ends.
    MeasureTasks();
    AnnounceChange();
}

void ChapterTaskManager::OnLeaveLevel()
{
    // Cleared before the announcement, so listeners that ask for the current chapter find none.
    _currentLine = nullptr;
    _openCountdown.reset();
    AnnounceChange();
}

void ChapterTaskManager::Tick()
{
    if (!_openCountdown)
        return;
    *_openCountdown -= FrameTime().Scaled;
    if (*_openCountdown <= 0) {
        // Emptied first, so the tasks open once per entry and not on every later frame.
        _openCountdown.reset();
        OpenTasks();
    }
}

ChapterModel* ChapterTaskManager::Current() const
{
    if (!_currentLine)
        return nullptr;
    // Looks for the first unclaimed chapter each time, so setting its claimed flag is all it takes
    // to move on to the next.
    const auto chapter = std::ranges::find(*_currentLine, false, &ChapterModel::IsClaimedChapterReward);
    return chapter != _currentLine->end() ? &*chapter : nullptr;
}

void ChapterTaskManager::OpenTasks()
{
    if (ChapterModel* chapter = Current()) {
        for (ChapterTaskModelBase& task : chapter->Tasks) {
            // Only tasks not yet open are started, so entering the map again reports no second
            // start.
            if (task.Phase == NotOpen) {
                task.Phase = InProgress;
                AnalyticsManager::OnTask(task.Id(), "start");
            }
        }
    }
    // Must follow the opening: a task that already stands at 3 of 3 goes from not open through in
    // progress to waiting in this one call.
    MeasureTasks();
    AnnounceChange();
}

bool ChapterTaskManager::MeasureTasks()
{
    bool hasChanged = false;
    if (ChapterModel* chapter = Current()) {
        // The |= doesn't stop at the first change, so every task is measured.
        for (ChapterTaskModelBase& task : chapter->Tasks)
            hasChanged |= SetProgress(task, task.Measure());
    }
    return hasChanged;
}

void ChapterTaskManager::CountDeed(ChapterTaskPurpose purpose)
{
    ChapterModel* chapter = Current();
    if (!chapter)
        return;
    for (ChapterTaskModelBase& task : chapter->Tasks) {
        // Deeds done before the countdown ends don't count, as the tasks aren't in progress yet.
        if (task.Phase != InProgress || task.Info().Purpose != purpose)
            continue;
        // Essential: nothing else in a save tells of it.
        RecordTransaction transaction(ETransactionName::CompleteChapterTask, /*isEssential=*/true);
        SetProgress(task, task.CurrentNumber + 1);
        AnnounceChange();
    }
}

void ChapterTaskManager::AnnounceChange() const
{
    MessageSystem::Send(ChapterTaskProgressUpdateEvent{});
    MessageSystem::Send(ExtPackContainerUpdateEvent{});
}

bool ChapterTaskManager::ClaimTask(int taskId, SceneObject* flyFrom)
{
    ChapterModel* chapter = Current();
    if (!chapter)
        return false;
    const auto task = std::ranges::find(chapter->Tasks, taskId, &ChapterTaskModelBase::Id);
    // A second claim of the same task ends here, since its phase is complete by then.
    if (task == chapter->Tasks.end() || task->Phase != WaitingComplete)
        return false;

    RecordTransaction transaction(ETransactionName::CompleteChapterTask, /*isEssential=*/true);
    // Asked before the phase changes, because the offer depends on the number of complete tasks
    // and this one would be among them. Passing over an offer sets the counter below zero: with a
    // refuse threshold of 3 and a newly drawn threshold of 4, seven more tasks must be collected.
    if (IsExtraRewardOffered())
        RestartExtraReward(-SimConfig::Instance().ExtraRewardRefuseThreshold);
    else
        ++_currChapterTaskFinishedCounter;
    task->Phase = Complete;
    RewardUtility::Pay({task->Info().Reward}, "task", flyFrom);
    AnalyticsManager::OnTask(taskId, "complete");
    AnnounceChange();
    return true;
}

bool ChapterTaskManager::ClaimChapter(SceneObject* flyFrom)
{
    ChapterModel* chapter = Current();
    if (!chapter || !chapter->AreAllTasksComplete())
        return false;

    RecordTransaction transaction(ETransactionName::StartNewChapter, /*isEssential=*/true);
    // Current() moves on from here, while `chapter` still points to the finished one for its
    // reward.
    chapter->IsClaimedChapterReward = true;
    RewardUtility::Pay({chapter->Info->Reward}, "chapter", flyFrom);
    // Opens the next chapter's tasks at once, without the countdown, and also sends the
    // announcement for this claim.
    OpenTasks();
    App::Instance().GameLevelManager().UpdateHint();
    return true;
}

bool ChapterTaskManager::IsExtraRewardOffered() const
{
    // Both must hold: enough tasks since the last extra reward, and enough collected over all
    // maps.
    return _currChapterTaskFinishedCounter >= _extraRewardThreshold
        && CollectedTaskCount() >= SimConfig::Instance().ExtraRewardSystemThreshold;
}

bool ChapterTaskManager::TryClaimExtraReward(Ref<SceneObject> flyFrom)
{
    if (!IsExtraRewardOffered())
        return false;
    // The reward is paid in the callback, which may run after the page has gone; IfShown()
    // therefore looks at the starting object only then. Until the callback runs the counter is
    // untouched and the offer stands.
    return App::Instance().AdEventManager().TryCallAdEvent(AdEventId::ChapterTaskExtraReward, [this, flyFrom] {
        RestartExtraReward(0);
        RewardUtility::Pay({SimConfig::Instance().ExtraReward}, "task_extra", RewardUtility::IfShown(flyFrom));
        AnnounceChange();
    });
}

int ChapterTaskManager::CollectedTaskCount() const
{
    int count = 0;
    for (const auto& [mapId, line] : _questLines) {
        for (const ChapterModel& chapter : line)
            count += chapter.CountTasks(Complete);
    }
    return count;
}

void ChapterTaskManager::RestartExtraReward(int collectedTasks)
{
    const SimConfig& config = SimConfig::Instance();
    const auto& [least, most] =
        App::Instance().AccountManager().IsNoAds() ? config.ExtraRewardThreshold_noAds : config.ExtraRewardThreshold;
    // Callers pass 0 after a payment, a negative count after a refusal and the loaded count at the
    // start.
    _currChapterTaskFinishedCounter = collectedTasks;
    _extraRewardThreshold = Host::Current().Random().Int(least, most + 1);
}

const ChapterTaskModelBase* ChapterTaskManager::GetChapterTaskInDevZone(int devZoneId) const
{
    using enum ChapterTaskPurpose;
    const ChapterModel* chapter = Current();
    if (!chapter)
        return nullptr;
    for (const ChapterTaskModelBase& task : chapter->Tasks) {
        const ChapterTaskPurpose purpose = task.Info().Purpose;
        // A task not yet open counts if it is short of its target. One that is already there would
        // be ready to collect as soon as it opens, so it is left out.
        const bool isOpen =
            task.Phase == InProgress || (task.Phase == NotOpen && task.CurrentNumber < task.TargetNumber());
        const bool isDoneThere =
            purpose == BuildFacilityInArea || purpose == UpgradeArea || purpose == UpgradeFacilityInArea;
        if (isOpen && isDoneThere && task.Info().DevZoneId == devZoneId)
            return &task;
    }
    return nullptr;
}

int ChapterTaskManager::FinishedChapterCount(int mapId) const
{
    const auto line = _questLines.find(mapId);
    if (line == _questLines.end())
        return 0;
    // Counts claimed rewards: a chapter with all tasks complete but its reward uncollected isn't
    // finished.
    return static_cast<int>(std::ranges::count(line->second, true, &ChapterModel::IsClaimedChapterReward));
}

void ChapterTaskManager::SetTipHandState() const
{
    const Vec2 range = SimConfig::Instance().HandShowGlobalLevel;
    const auto rating = static_cast<float>(App::Instance().AccountManager().GlobalRating());
    // Both ends of the rating range are included, and without a current chapter the hint is off.
    App::Instance().GameUIHintManager().SetPermanentStateHint(
        TipHandHintId, Current() && rating >= range.x && rating <= range.y);
}

void ChapterTaskManager::Load(const GameRecord& record)
{
    _loaded = record.ChapterTaskSystemRecord;
    _loaded.Version = ChapterTaskSystemVersion::Init;
    // A saved 5000 becomes 1000. The lower limit is the value that a refusal sets.
    _currChapterTaskFinishedCounter = std::clamp(
        _loaded.CurrChapterTaskFinishedCounter, -SimConfig::Instance().ExtraRewardRefuseThreshold, MostTasksCounted);
    _loaded.ChapterRecords = std::map<int, ChapterRecord>(_loaded.ChapterRecords); // never null
    for (auto& [chapterId, chapter] : _loaded.ChapterRecords) {
        for (auto& [taskId, task] : chapter.TasksRecord) {
            // Leaves exactly one number, so {4, 0} becomes {4} and an empty list gets a 0.
            task.IntParametersProgress.resize(1);
            task.ChapterTaskType = 0;
        }
    }
}

void ChapterTaskManager::Save(GameRecord& record)
{
    // Starts from what was loaded, so records of chapters that are no longer in the tables
    // survive.
    record.ChapterTaskSystemRecord = _loaded;
    record.ChapterTaskSystemRecord.CurrChapterTaskFinishedCounter = _currChapterTaskFinishedCounter;
    for (const auto& [mapId, line] : _questLines) {
        for (const ChapterModel& chapter : line) {
            // A chapter with all its tasks unopened and its reward unclaimed is skipped, and a
            // loaded record of it stays as it was. One opened task of four is enough to write it.
            if (chapter.IsClaimedChapterReward || chapter.CountTasks(NotOpen) < std::ssize(chapter.Tasks))
                record.ChapterTaskSystemRecord.ChapterRecords[chapter.Id()] = chapter.ToRecord();
        }
    }
}

} // namespace AppLogic
