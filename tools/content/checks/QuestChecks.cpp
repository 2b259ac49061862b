/*
 * Works out the most that each map can give and refuses quests that ask for more. CheckQuests goes
 * through TbGameLevelMap in table order while adding up stars, so the order of the rows stands for
 * the order in which maps are played. For each chapter task, CheckTask first tests the shape of
 * the row and then compares its target with GreatestTarget, which draws on the counting functions
 * above it. The settings of the extra reward are tested once, before the maps.
 */
#include "content/checks/QuestChecks.h"

#include "config/TableManager.h"
#include "config/rows/Aircraft.h"
#include "config/rows/Chapters.h"
#include "config/rows/Facilities.h"
#include "config/rows/Orders.h"
#include "config/rows/Zones.h"
#include "content/ContentBuild.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "platform/core/Text.h"
#include "sim/SimConfig.h"

#include <algorithm>
#include <limits>
#include <set>

using namespace AppLogic;

namespace Content {
namespace {

using enum ChapterTaskPurpose;

// Each rating target of a zone on the map gives one star, and the order rating gives one fewer
// than it has steps. Zones with 3 and 5 targets and an order list of 4 steps make 3 + 5 + 3 = 11.
int64_t StarsOf(int mapId)
{
    const Tables& tables = TableManager::Tables();
    int64_t stars = 0;
    for (const DevZoneInfo& zone : tables.TbDevZone.DataList()) {
        if (zone.Level == mapId)
            stars += std::ssize(zone.RatingTargetScoreList);
    }
    const SimLevelOrderRatingInfo* orders = tables.TbSimLevelOrderRating.GetOrDefault(mapId);
    // The signed size matters here: an empty list gives -1, which is lifted to 0, where an
    // unsigned size would wrap to a huge number.
    return stars + (orders ? std::max<int64_t>(std::ssize(orders->RatingMaxExpList) - 1, 0) : 0);
}

int64_t AircraftThatReach(int level)
{
    const Tables& tables = TableManager::Tables();
    return std::ranges::count_if(tables.TbAircraft.DataList(), [&](const AircraftInfo& aircraft) {
        const AircraftQualityData* ladder = tables.TbAircraftUpgrade.GetOrDefault(aircraft.QualityType);
        // An aircraft starts at level 1 and gains the level caps of all its equipment at the last
        // rank. Caps of 10, 10 and 20 give a top level of 41. Without a ladder it stays at 1, so
        // asking for level 1 counts such aircraft as well.
        int64_t topLevel = 1;
        if (ladder && !ladder->RankDatas.empty()) {
            for (const int cap : ladder->RankDatas.back().EquipmentsLevelCap)
                topLevel += cap;
        }
        return topLevel >= level;
    });
}

int64_t FacilitiesThatReach(const ChapterTaskData& task, int level)
{
    const Tables& tables = TableManager::Tables();
    return std::ranges::count_if(tables.TbFacility.DataList(), [&](const FacilityInfo& facility) {
        // A facility counts if it is of the task's zone and type and has at least as many rows of
        // level data as the level asked for. The upgrade row is fetched last, so only facilities
        // that match need one.
        return facility.DevZone == task.DevZoneId && facility.Type == task.FacilityType
            && std::ssize(tables.TbFacilityUpgrade.Get(facility.Id).LevelData) >= level;
    });
}

// The second parameter and the zone are read here without a test. That relies on CheckTask, which
// returns early when the number of parameters is wrong or a needed zone is missing, so call this
// only after those tests.
int64_t GreatestTarget(const ChapterTaskData& task, int64_t stars)
{
    const Tables& tables = TableManager::Tables();
    switch (task.Purpose) {
    case BuildFacilityInArea:
        return FacilitiesThatReach(task, 1);
    case UpgradeFacilityInArea:
        return FacilitiesThatReach(task, task.IntParameterList[1]);
    case UpgradeArea:
        return std::ssize(tables.TbDevZoneUpgrade.Get(*task.DevZoneId).LevelData);
    case PlayerLevelReach:
        return stars;
    case ScheduledAircraftNumberReach:
        // Flights are limited by the shifts of the schedule and by the number of aircraft,
        // whichever is lower. A zone that isn't a terminal gives 0, which refuses any target, as
        // parameters start at 1.
        return task.DevZoneId_Ref->Type == DevZoneType::Terminal
            ? std::min<int64_t>(FlightScheduleManager::ScheduleShiftCount, AircraftThatReach(1))
            : 0;
    case UpgradeAircraft:
        return AircraftThatReach(task.IntParameterList[1]);
    default:
        // Other purposes have no limit known here, and no int parameter can exceed this value.
        return std::numeric_limits<int>::max();
    }
}

void CheckTask(ContentBuild& build, const ChapterTaskData& task, int mapId, int64_t stars)
{
    const std::string where = Fill("tables/TbChapterTask.json: row {0}", task.TaskId);
    const ChapterTaskPurpose purpose = task.Purpose;
    // The first half relies on the order in which the purposes are declared. A new one placed
    // before UpgradeFacilityInArea would need a zone too.
    const bool needsZone = purpose <= UpgradeFacilityInArea || purpose == ScheduledAircraftNumberReach;
    const bool needsLevel = purpose == UpgradeFacilityInArea || purpose == UpgradeAircraft;
    const int parameters = purpose == BuildArea ? 0 : needsLevel ? 2 : 1;

    if (task.BriefDescIDT.empty())
        build.Refuse(where, "needs a BriefDescIDT");
    if (needsZone && (!task.DevZoneId_Ref || task.DevZoneId_Ref->Level != mapId))
        return build.Refuse(where, Fill("needs a zone of map {0}", mapId));
    // The count and the values must be right before the limit is worked out, so this returns
    // instead of going on.
    if (std::ssize(task.IntParameterList) != parameters
        || std::ranges::any_of(task.IntParameterList, [](int number) { return number < 1; }))
        return build.Refuse(where, Fill("needs {0} parameters above 0", parameters));
    // The first parameter is the target and the second, if there is one, the level. A task to
    // bring 3 facilities to level 5 is refused when only 2 in its zone have five levels. BuildArea
    // has no parameters, so the guard keeps its empty list from being read.
    if (parameters > 0 && task.IntParameterList[0] > GreatestTarget(task, stars))
        build.Refuse(where, Fill("map {0} reaches {1} at most", mapId, GreatestTarget(task, stars)));
}

void CheckExtraReward(ContentBuild& build)
{
    const SimConfig& config = SimConfig::Instance();
    // Both ranges, with and without ads, follow the same rule: they start at 1 or more and may
    // have equal ends.
    for (const auto& [least, most] : {config.ExtraRewardThreshold, config.ExtraRewardThreshold_noAds}) {
        if (least < 1 || most < least)
            build.Refuse("configs/SimConfig.json: ExtraRewardThreshold", "needs a range above 0");
    }
    if (config.ExtraReward.Num < 1 || config.ExtraRewardRefuseThreshold < 0)
        build.Refuse("configs/SimConfig.json: ExtraReward", "must pay, and a refusal can't bring it sooner");
}

} // namespace

void CheckQuests(ContentBuild& build)
{
    CheckExtraReward(build);
    const Tables& tables = TableManager::Tables();
    // The set outlives the loop over the maps, so a chapter id may not be used again on another
    // map either.
    std::set<int> chapterIds;
    int64_t stars = 0; // of the maps so far
    for (const GameLevelMapData& map : tables.TbGameLevelMap.DataList()) {
        const std::string where = Fill("tables/TbGameLevelMap.json: row {0}", map.Id);
        if (!tables.TbSimLevel.GetOrDefault(map.Id))
            build.Refuse(where, "there is no such map");
        // This must come before the map's own stars are added, since a locked map can't help to
        // unlock itself. The tasks further down are tested after the addition and may count on
        // them.
        if (!map.DefaultUnlock && map.UnlockRequireGrade > stars)
            build.Refuse(where, Fill("the maps before it give only {0} stars", stars));
        if (!map.DefaultUnlock && map.UnlockRequireAircraftCount > AircraftThatReach(1))
            build.Refuse(where, "asks for more aircraft than there are");
        stars += StarsOf(map.Id);

        const LevelChapterData* line = tables.TbChaptersData.GetOrDefault(map.Id);
        const int64_t chapters = line ? std::ssize(line->ChaptersData) : 0;
        // A map without a chapter row has 0 chapters, so no number can satisfy this and the map is
        // refused here. Skipping it below therefore hides nothing.
        if (map.RewardRequireTaskChapterCount < 1 || map.RewardRequireTaskChapterCount > chapters)
            build.Refuse(where, Fill("its reward must ask for 1 to {0} chapters", chapters));
        if (!line)
            continue;
        for (const ChapterData& chapter : line->ChaptersData) {
            const std::string place = Fill("tables/TbChaptersData.json: chapter {0}", chapter.Id);
            if (!chapterIds.insert(chapter.Id).second)
                build.Refuse(place, "the id is used twice");
            // The set drops repeated ids, so a smaller size than the list's means that a task
            // stands twice.
            if (chapter.TaskIds.empty()
                || std::set(chapter.TaskIds.begin(), chapter.TaskIds.end()).size() != chapter.TaskIds.size())
                build.Refuse(place, "needs tasks, each once");
            for (const int taskId : chapter.TaskIds)
                CheckTask(build, tables.TbChapterTask.Get(taskId), map.Id, stars);
        }
    }
}

} // namespace Content
