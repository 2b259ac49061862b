/*
 * Checks the lost and found settings, then the rows for owners and items with their models, and
 * last the stage on each map of TbSimLevel. CheckLostFound runs these in turn; they share no state
 * but `build`, which collects the refusals.
 */
#include "content/checks/LostFoundChecks.h"

#include "config/TableManager.h"
#include "config/rows/LostAndFound.h"
#include "config/rows/Maps.h"
#include "content/ContentBuild.h"
#include "content/checks/MapContents.h"
#include "crowd/actor/Luggage.h"
#include "liveops/lostfound/LostFoundConfig.h"
#include "liveops/lostfound/LostFoundPerformanceController.h"
#include "platform/core/Text.h"

#include <algorithm>

using namespace AppLogic;

namespace Content {

namespace {

void CheckSettings(ContentBuild& build, const LostFoundConfig& config)
{
    const std::string file = "configs/LostFoundConfig.json";
    const Vec2 range = config.CashRewardDayIncomeFluctuate;
    // Tests the worst case, whichever end of the range is the lower: a share of 0.1 with a range
    // from -0.2 to 0.2 can fall to -0.1 and is refused, while exactly 0 passes.
    if (config.CashRewardDayIncomeProportion + std::min(range.x, range.y) < 0)
        build.Refuse(file, "the reward's share can fall below 0");
    // The smallest of the four speaks for all, so one value below 1 is enough for the refusal.
    if (std::min(
            {config.MaxWaitingTimeForClickNPC, config.TaskDuration, config.CooldownOnFail, config.CooldownOnSuccess})
        < 1)
        build.Refuse(file, "every duration and cool-down must be at least 1");
}

void CheckCast(ContentBuild& build, const Tables& tables)
{
    if (tables.TbLostFoundNpc.DataList().empty() || tables.TbLostFoundLostItem.DataList().empty())
        build.Refuse("tables/TbLostFoundNpc.json, TbLostFoundLostItem.json", "each needs a row");
    for (const LostFoundLostItemData& item : tables.TbLostFoundLostItem.DataList()) {
        const SceneObject* model = build.Tree(item.PrefabPath);
        if (!model || !model->Get<Luggage>())
            build.Refuse(item.PrefabPath, "a lost item needs a Luggage on its root");
    }
}

} // namespace

void CheckLostFound(ContentBuild& build)
{
    const Tables& tables = TableManager::Tables();
    CheckSettings(build, LostFoundConfig::Instance());
    CheckCast(build, tables);
    for (const auto& map : tables.TbSimLevel.DataList()) {
        const auto stages = AllOnMap<LostFoundPerformanceController>(build, map.Id);
        // The size is tested first, so stages[0] is read just when there is exactly one stage.
        if (stages.size() != 1 || stages[0]->NpcTransList.empty() || stages[0]->LostItemTransList.empty())
            build.Refuse(Fill("map {0}", map.Id), "needs one props/lostfound/Stage, with spots for owners and items");
    }
}

} // namespace Content
