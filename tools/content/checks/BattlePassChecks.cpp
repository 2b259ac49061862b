/*
 * Follows each season pass from its table row to everything it leans on: the zone that unlocks it,
 * its levels and their rewards, the goods that sell its two paid tracks, the pictures of those
 * tracks and the star rates of its map. The map's id ties these together, so most rules compare an
 * id found elsewhere with the LevelId of the pass. References between rows are followed without a
 * test, which is why this step is one of those that wait for tables without refusals.
 */
#include "content/checks/BattlePassChecks.h"

#include "config/TableManager.h"
#include "config/rows/Goods.h"
#include "config/rows/SeasonPass.h"
#include "config/rows/Zones.h"
#include "content/ContentBuild.h"
#include "liveops/battlepass/BattlePassModel.h"
#include "platform/core/Text.h"
#include "shop/ShopUIConfig.h"

#include <algorithm>
#include <set>

using namespace AppLogic;

namespace Content {
namespace {

// A zone that does not exist and one that belongs to another map both give null, so callers need a
// single test for "not a zone of this map".
const DevZoneInfo* ZoneOfMap(int zoneId, int mapId)
{
    const DevZoneInfo* zone = TableManager::Tables().TbDevZone.GetOrDefault(zoneId);
    return zone && zone->Level == mapId ? zone : nullptr;
}

bool IsPayable(const BattlePassRewardModel& reward)
{
    // A reward is either a currency or an item, never both and never neither. A currency must have
    // an amount above 0; an item must be dynamic cash or an aircraft.
    if (!reward.Reward)
        return reward.Reward_Currency && reward.Reward_Currency->Num > 0;
    return !reward.Reward_Currency
        && (reward.Reward->Is<GameItemDynamicCash>() || reward.Reward->Is<GameItemAircraft>());
}

void CheckLevels(ContentBuild& build, const std::string& where, const BattlePassInfo& pass)
{
    if (pass.LevelsData.empty())
        build.Refuse(where, "needs levels");
    // The rows are judged by way of the model, so that level numbers and rewards are those that
    // BattlePassModel makes of them.
    const BattlePassModel model(pass);
    for (const BattlePassLevelModel& level : model.LevelsData) {
        if (level.ExpRequired < 1 || level.DiamondRequired < 1)
            build.Refuse(where, Fill("level {0} needs ExpNeeded and DiamondNeeded above 0", level.Level()));
        if (!std::ranges::all_of(level.Rewards, IsPayable))
            build.Refuse(
                where, Fill("level {0} must pay one currency, dynamic cash or aircraft a track", level.Level()));
    }
}

void CheckTrack(ContentBuild& build, const std::string& where, const GoodsItemInfo& goods, int mapId, int grade)
{
    // A negative Quantity is what counts as unlimited, so 0 is refused like any positive number.
    if (goods.PaymentType != GoodsPaymentType::IAP || goods.Quantity >= 0)
        build.Refuse(where, Fill("goods {0} must be paid in the store, and unlimited", goods.Id));

    // All tracks from all contents of the goods are gathered before comparing, since one right
    // track among others is not enough. For map 2 and grade 1 the list must be exactly {(2, 1)};
    // {(2, 1), (2, 2)} and an empty list are both refused.
    std::vector<std::pair<int, int>> unlocked;
    for (const auto* content : goods.GoodsContentList_Ref) {
        for (const OneOf<GameItem>& item : content->GameItemContent) {
            if (const auto* track = item->As<GameItemBattlePass>())
                unlocked.emplace_back(track->SimLevelId, track->BattlePassType);
        }
    }
    if (unlocked != std::vector{std::pair(mapId, grade)})
        build.Refuse(where, Fill("goods {0} must unlock track {1} of map {2}, and no other", goods.Id, grade, mapId));

    const auto* images = ShopUIConfig::Instance().BattlePassImageDict.Find(mapId);
    if (!images || !images->Find(grade))
        build.Refuse("configs/ShopUIConfig.json", Fill("BattlePassImageDict lacks track {0} of map {1}", grade, mapId));
}

void CheckDrops(ContentBuild& build, const SimLevelStarDropInfo& drops)
{
    const std::string where = Fill("tables/TbBattlePass_DropStarDevZone.json: row {0}", drops.SimLevelId);
    for (const auto& [zoneId, rate] : drops.DevZoneStarDropConfigMap) {
        const DevZoneInfo* zone = ZoneOfMap(zoneId, drops.SimLevelId);
        if (!zone)
            build.Refuse(where, Fill("the map has no zone {0}", zoneId));
        else if (rate < 0 || (rate > 1 && zone->Type != DevZoneType::Terminal))
            build.Refuse(where, Fill("the rate of zone {0} is out of range", zoneId));
    }
}

} // namespace

void CheckBattlePasses(ContentBuild& build)
{
    const Tables& tables = TableManager::Tables();
    std::set<int> maps;
    for (const BattlePassInfo& pass : tables.TbBattlePass.DataList()) {
        const std::string where = Fill("tables/TbBattlePass.json: row {0}", pass.Id);
        // The insertion fails when an earlier row had the same map, so the later row is the one
        // refused.
        if (!maps.insert(pass.LevelId).second)
            build.Refuse(where, "its map has a pass already");
        // Rows of this table are found by the id of the map, not by that of the pass.
        if (!tables.TbBattlePassDropStarDevZone.GetOrDefault(pass.LevelId))
            build.Refuse(where, "its map needs a row in TbBattlePass_DropStarDevZone");
        if (pass.OpenDays < 1 || pass.ClosingDays < 0 || pass.ReopenCD < 0)
            build.Refuse(where, "must be open for a day at least, and no length may be negative");
        // Another kind of condition gives null here and is refused with the same words as a zone
        // of another map.
        const auto* unlock = pass.DevZoneUnlockRequired->As<Condition_DevZoneLevel>();
        if (!unlock || !ZoneOfMap(unlock->Id, pass.LevelId))
            build.Refuse(where, "must be unlocked by a zone of its map");
        CheckLevels(build, where, pass);
        CheckTrack(build, where, *pass.PremiumGradeGoodsItemId_Ref, pass.LevelId, /*grade=*/1);
        CheckTrack(build, where, *pass.LuxuryGradeGoodsItemId_Ref, pass.LevelId, /*grade=*/2);
    }
    for (const SimLevelStarDropInfo& drops : tables.TbBattlePassDropStarDevZone.DataList())
        CheckDrops(build, drops);
    // The page and the bubble are required only once at least one pass exists.
    for (const char* address : {"pages/BattlePassPage", "bubbles/BattlePassStar"}) {
        if (!maps.empty() && !build.Tree(address))
            build.Refuse(Fill("{0}.json", address), "the season pass needs it");
    }
}

} // namespace Content
