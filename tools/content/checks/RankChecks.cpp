/*
 * Tests the tables behind the leaderboard, one function for each group of them. CheckRank fetches
 * the tables once and runs the four checks, which share no state and could run in any order.
 * Within the milestones and the place rewards the order of the rows matters, as each row is
 * compared with its position or with the row before it.
 */
#include "content/checks/RankChecks.h"

#include "config/TableManager.h"
#include "config/rows/AllRows.h"
#include "content/ContentBuild.h"
#include "liveops/rank/RankManager.h"
#include "liveops/rank/RankRewardResultPage.h"
#include "platform/core/Text.h"

using namespace AppLogic;

namespace Content {
namespace {

void CheckSettings(ContentBuild& build, const Tables& tables)
{
    const std::string file = "tables/TbRankConfig.json: ";
    const auto& config = tables.TbRankConfig;
    // The field's name travels with its value so that the refusal can point at the exact setting.
    for (const auto& [field, value] :
        {std::pair{"RankRefreshDays", config->RankRefreshDays}, {"RankRobotTime", config->RankRobotTime},
            {"RankTimeFix1", config->RankTimeFix1}, {"RankOfflineTime", config->RankOfflineTime}}) {
        if (value < 1)
            build.Refuse(file + field, "must be at least 1");
    }
    if (config->RankTimeFix2 <= 0)
        build.Refuse(file + "RankTimeFix2", "must be above 0");

    // No buff for this employee is accepted here; only one of another type is refused.
    const EmployeeBuffInfo* buff = tables.TbEmployeeBuff.GetById(RankManager::DoublePointEmployeeId);
    if (buff && buff->BuffType != EmployeeBuffType::RankDoublePoint)
        build.Refuse(
            Fill("tables/TbEmployeeBuff.json: row {0}", buff->Id), "ends with each season: it must double points");
}

void CheckRivals(ContentBuild& build, const Tables& tables)
{
    int64_t rivals = 0;
    for (const RankInitInfo& band : tables.TbRankInit.DataList()) {
        // The sum runs over all bands, because the rivals share one list of names. Bands of 30 and
        // 69 rivals need at least 99 names.
        rivals += band.RobotNum;
        if (band.RankRangeMin < 1 || band.RankRangeMax < band.RankRangeMin)
            build.Refuse(Fill("tables/TbRankInit.json: row {0}", band.Id), "its range must rise from at least 1");
    }
    if (std::ssize(tables.TbRobotName.DataList()) < rivals)
        build.Refuse("tables/TbRobotName.json", Fill("has fewer names than the {0} rivals", rivals));
    for (const RankVolatilityInfo& band : tables.TbRankVolatility.DataList()) {
        if (band.Weight <= 0)
            build.Refuse(Fill("tables/TbRankVolatility.json: row {0}", band.Id), "its weight must be above 0");
    }
}

void CheckPhases(ContentBuild& build, const std::vector<RankPhaseRewardInfo>& phases)
{
    const std::string file = "tables/TbRankPhaseReward.json";
    // The empty test guards the access to the last row.
    if (phases.empty() || !phases.back().Rewards)
        build.Refuse(file, "must end with a row that pays a currency");
    int before = 0;
    for (const RankPhaseRewardInfo& phase : phases) {
        const std::string row = Fill("{0}: row {1}", file, phase.Id);
        // The exchange hands back the previous points and stores the current ones in one step. As
        // it starts from 0, the first row must be above 0. For 10, 30, 20, 25 only the 20 is
        // refused, since 25 is compared with 20 and not with 30.
        if (phase.Points <= std::exchange(before, phase.Points))
            build.Refuse(row, "its points must rise");
        const bool paysCash = phase.GameItemReward && dynamic_cast<const GameItemDynamicCash*>(&*phase.GameItemReward);
        // A row that pays a currency may carry no item, and a row without one must carry dynamic
        // cash. So both together are refused, and so is neither.
        if (phase.Rewards ? static_cast<bool>(phase.GameItemReward) : !paysCash)
            build.Refuse(row, "must pay one currency, or dynamic cash");
    }
}

void CheckPlaces(ContentBuild& build, const std::vector<RankRewardInfo>& places)
{
    int expected = 0;
    for (const RankRewardInfo& place : places) {
        const std::string row = Fill("tables/TbRankReward.json: row {0}", place.Id);
        // Ids must run 1, 2, 3 without a gap, in table order. The expected number rises with each
        // row, whether it matched or not, so after 1, 2, 4 a following 5 is refused as well.
        if (place.Id != ++expected)
            build.Refuse(row, Fill("must have the id {0}", expected));
        if (place.Rewards.size() > RankRewardResultPage::MostRewards)
            build.Refuse(row, "has more rewards than the page shows");
        // The last row is recognised by its address, which works because the loop goes by
        // reference. It must stay in the table with an empty reward list.
        if (&place == &places.back() && !place.Rewards.empty())
            build.Refuse(row, "the last row is never paid");
    }
}

} // namespace

void CheckRank(ContentBuild& build)
{
    const Tables& tables = TableManager::Tables();
    CheckSettings(build, tables);
    CheckRivals(build, tables);
    CheckPhases(build, tables.TbRankPhaseReward.DataList());
    CheckPlaces(build, tables.TbRankReward.DataList());
}

} // namespace Content
