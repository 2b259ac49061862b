/*
 * Holds the state of quest tasks and chapters, built from table rows and, where there is one, a
 * saved record. A task's purpose decides how its number is measured, which icon it has and where
 * it leads. Measure() only reads the game; the caller stores the result in CurrentNumber and moves
 * the phase. The models keep pointers to their rows, so the tables must outlive them, while saved
 * records are read only during construction.
 */
#include "progression/quests/ChapterModel.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/states/FeaturePageStates.h"
#include "config/TableManager.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Text.h"
#include "sim/SimManager.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/FacilityModel.h"

#include <algorithm>

namespace AppLogic {
namespace {

using enum ChapterTaskPurpose;

// Only for tasks that name a zone, as DevZoneId is optional and its value is taken unchecked.
DevZoneModel& ZoneOf(const ChapterTaskData& task)
{
    return SimManager::Instance().DevZoneModels().Get(task.DevZoneId.value());
}

int CountFacilities(const ChapterTaskData& task, int level)
{
    return static_cast<int>(std::ranges::count_if(ZoneOf(task).FacilityModelList(), [&](const FacilityModel* facility) {
        return facility->Info().Type == task.FacilityType && facility->IsBuilt() && facility->Level() >= level;
    }));
}

int CountAircraft(int level)
{
    const AircraftManager& fleet = App::Instance().AircraftManager();
    return static_cast<int>(std::ranges::count_if(fleet.GetAllAircraftModel(), [&](const AircraftModel* aircraft) {
        return fleet.IsAircraftUnlocked(aircraft->Id) && aircraft->Level() >= level;
    }));
}

/// Of the task's facilities that lack the level, the one that is nearest to it.
const FacilityModel* NextFacility(const ChapterTaskData& task, int level)
{
    // With levels 1, 3 and 5 and a wanted level of 4 this picks the 3. The strict comparison keeps
    // the first of equals, and the result is null when no facility of the type is below the level.
    const FacilityModel* next = nullptr;
    for (const FacilityModel* facility : ZoneOf(task).FacilityModelList()) {
        const bool isShort = facility->Info().Type == task.FacilityType && facility->Level() < level;
        if (isShort && (!next || facility->Level() > next->Level()))
            next = facility;
    }
    return next;
}

} // namespace

ChapterTaskModelBase::ChapterTaskModelBase(const ChapterTaskData& info, const ChapterTaskRecord* saved)
    : _info(&info), _isRestored(saved != nullptr)
{
    // A task without a record keeps the defaults: not open, with a count of 0.
    if (!saved)
        return;
    // Relies on NotOpen being the lowest phase and Complete the highest. A saved phase outside
    // that range is ignored and the task starts as not open.
    if (saved->TaskPhase >= ChapterTaskPhase::NotOpen && saved->TaskPhase <= ChapterTaskPhase::Complete)
        Phase = saved->TaskPhase;
    // A reached task takes its number from the table, so a saved 3 shows as 5 of 5 if the target
    // is now 5. An unreached one is clamped: a saved 9 becomes 5, and the phase moves on only when
    // progress is next set.
    if (IsReached())
        CurrentNumber = TargetNumber();
    else if (!saved->IntParametersProgress.empty())
        CurrentNumber = std::clamp(saved->IntParametersProgress.front(), 0, TargetNumber());
}

ChapterTaskRecord ChapterTaskModelBase::ToRecord() const
{
    ChapterTaskRecord record{Phase, {CurrentNumber}, static_cast<int>(_info->Purpose)};
    // A task that didn't come from a save writes a second number, so a count of 2 gives {2, 0}
    // rather than {2}. The constructor reads only the first.
    if (!_isRestored)
        record.IntParametersProgress.push_back(0);
    return record;
}

int ChapterTaskModelBase::TargetNumber() const
{
    // Building an area has no number in the table. Measure() returns the zone's level for it, so
    // level 1 fulfils it.
    return _info->Purpose == BuildArea ? 1 : _info->IntParameterList.at(0);
}

int ChapterTaskModelBase::RequiredLevel() const
{
    // These two purposes hold the count first and the level second: {3, 5} asks for three at level
    // 5. For the others level 1 is enough.
    const bool namesLevel = _info->Purpose == UpgradeFacilityInArea || _info->Purpose == UpgradeAircraft;
    return namesLevel ? _info->IntParameterList.at(1) : 1;
}

int ChapterTaskModelBase::Measure() const
{
    switch (_info->Purpose) {
    case BuildArea:
    case UpgradeArea:
        return ZoneOf(*_info).Level();
    case BuildFacilityInArea:
    case UpgradeFacilityInArea:
        return CountFacilities(*_info, RequiredLevel());
    case PlayerLevelReach:
        return App::Instance().AccountManager().GlobalRating();
    case ScheduledAircraftNumberReach:
        return App::Instance().FlightScheduleManager().GetCommittedAircraftCount(_info->DevZoneId.value());
    case UpgradeAircraft:
        return CountAircraft(RequiredLevel());
    case DeliverOrder:
    case GetAircraft:
        // Leads to the stored count, so measuring such a task and storing the result leaves its
        // number as it was.
        break;
    }
    return CurrentNumber;
}

std::string ChapterTaskModelBase::GetTaskDescription_short() const
{
    // Tasks without a zone pass an empty name, which keeps the level in the third place of the
    // text.
    const std::string zone = _info->DevZoneId_Ref ? UiUtility::GetText(_info->DevZoneId_Ref->IdtName) : "";
    return Fill(UiUtility::GetText(_info->BriefDescIDT), TargetNumber(), zone, RequiredLevel());
}

std::string ChapterTaskModelBase::IconPath() const
{
    switch (_info->Purpose) {
    case BuildFacilityInArea:
    case UpgradeFacilityInArea:
        for (const FacilityModel* facility : ZoneOf(*_info).FacilityModelList()) {
            if (facility->Info().Type == _info->FacilityType)
                return facility->IconPath();
        }
        // Without a facility of that type the zone's own icon is used, as for the area tasks.
        break;
    case BuildArea:
    case UpgradeArea:
        break;
    case PlayerLevelReach:
        return "pictures/icons/star";
    case ScheduledAircraftNumberReach:
        return "pictures/icons/schedule";
    case UpgradeAircraft:
        return "pictures/icons/plane";
    case DeliverOrder:
        return "pictures/icons/orders";
    case GetAircraft:
        return "pictures/icons/suitcase";
    }
    return ZoneOf(*_info).IconPath();
}

void ChapterTaskModelBase::Redirect() const
{
    const auto goTo = [](AppStateId state) { FeaturePageState::TryGoTo(state, /*pushToStack=*/false); };
    switch (_info->Purpose) {
    case BuildArea:
    case UpgradeArea:
        return SimManager::Instance().SelectDevZone(ZoneOf(*_info));
    case BuildFacilityInArea:
    case UpgradeFacilityInArea: {
        const FacilityModel* facility = NextFacility(*_info, RequiredLevel());
        // When no facility is below the level, only the zone is selected and -1 stands for no
        // facility.
        return SimManager::Instance().SelectDevZone(ZoneOf(*_info), facility ? facility->Id() : -1);
    }
    case PlayerLevelReach:
        return goTo(AppStateId::RatingHelpState);
    case ScheduledAircraftNumberReach:
        return goTo(AppStateId::Sim_FlightScheduleState);
    case UpgradeAircraft:
        return goTo(AppStateId::Sim_AircraftListPage);
    case DeliverOrder:
        return goTo(AppStateId::OrderPageState);
    case GetAircraft:
        return goTo(AppStateId::GachaSystemState);
    }
}

std::string ChapterTaskExtension::GetProcessDesc(const ChapterTaskModelBase& task)
{
    return Fill("{0}/{1}", task.CurrentNumber, task.TargetNumber());
}

float ChapterTaskExtension::GetProgress(const ChapterTaskModelBase& task)
{
    return static_cast<float>(task.CurrentNumber) / static_cast<float>(task.TargetNumber());
}

ChapterModel::ChapterModel(const ChapterData& info, const ChapterRecord* saved)
    : Info(&info), IsClaimedChapterReward(saved && saved->IsClaimedChapterReward)
{
    for (const int taskId : info.TaskIds) {
        // Tasks follow the order of the row's ids, which TasksByUrgency() relies on for ties. A
        // task that the save lacks starts fresh, even in a saved chapter.
        const bool isSaved = saved && saved->TasksRecord.contains(taskId);
        Tasks.emplace_back(
            TableManager::Tables().TbChapterTask.Get(taskId), isSaved ? &saved->TasksRecord.at(taskId) : nullptr);
    }
}

ChapterRecord ChapterModel::ToRecord() const
{
    ChapterRecord record{Id(), std::map<int, ChapterTaskRecord>(), IsClaimedChapterReward};
    for (const ChapterTaskModelBase& task : Tasks)
        record.TasksRecord[task.Id()] = task.ToRecord();
    return record;
}

int ChapterModel::CountTasks(ChapterTaskPhase phase) const
{
    // Compares the exact phase, so tasks waiting to be collected don't count as complete.
    return static_cast<int>(std::ranges::count(Tasks, phase, &ChapterTaskModelBase::Phase));
}

std::vector<const ChapterTaskModelBase*> ChapterModel::TasksByUrgency() const
{
    std::vector<const ChapterTaskModelBase*> tasks;
    for (const ChapterTaskModelBase& task : Tasks)
        tasks.push_back(&task);
    std::ranges::sort(tasks, {}, [](const ChapterTaskModelBase* task) {
        // False sorts before true, so with A complete, B in progress and C waiting the order is C,
        // B, A. The address comes last because the sort isn't stable: all tasks lie in one vector,
        // so it restores the chapter's order. The pointers hold only as long as Tasks isn't
        // resized.
        return std::tuple(task->Phase != ChapterTaskPhase::WaitingComplete, task->IsReached(), task);
    });
    return tasks;
}

} // namespace AppLogic
