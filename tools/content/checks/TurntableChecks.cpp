#include "content/checks/TurntableChecks.h"

#include "config/TableManager.h"
#include "config/rows/GameItems.h"
#include "config/rows/LuckyWheel.h"
#include "config/rows/Maps.h"
#include "content/ContentBuild.h"
#include "content/checks/MapContents.h"
#include "liveops/turntable/TurntableWheel.h"
#include "platform/core/Text.h"

#include <set>

using namespace AppLogic;

namespace Content {

namespace {

void CheckReward(ContentBuild& build, const std::string& where, const auto& row, bool mayBeAircraft)
{
    const auto& item = row.ItemReward;
    const bool isSound = item ? !row.CurrencyReward
            && (item->template Is<GameItemDynamicCash>() || (mayBeAircraft && item->template Is<GameItemAircraft>()))
                              : row.CurrencyReward.has_value();
    if (!isSound)
        build.Refuse(
            where, Fill("reward {0} must be one currency or minutes of cash; a big one may be an aircraft", row.Id));
}

void CheckGroup(ContentBuild& build, const Tables& tables, const TurntableWheelRewardInfo& group)
{
    const auto rowIn = [&](std::string_view table) { return Fill("tables/{0}.json: row {1}", table, group.GroupId); };
    const std::string where = rowIn("TbTurntableWheelReward");
    if (group.LifeTime < 1 || group.CD < 0)
        build.Refuse(where, "LifeTime must be at least 1, and CD at least 0");

    std::set<int> slots;
    int64_t weight = 0, bigWeight = 0;
    bool hasBig = false;
    for (const TurntableItemInfo& slot : group.TurntableItemList) {
        if (!slots.insert(slot.Id).second)
            build.Refuse(where, Fill("slot {0} is there twice", slot.Id));
        CheckReward(build, where, slot, /*mayBeAircraft=*/slot.IsBig == 1);
        weight += slot.Probability;
        bigWeight += slot.Bigprobability;
        hasBig |= slot.IsBig == 1;
    }
    if (!hasBig)
        build.Refuse(where, "needs a big slot");
    if (weight < 1 || bigWeight < 1)
        build.Refuse(where, "Probability and Bigprobability must each sum to at least 1");

    if (const auto* guarantees = tables.TbTurntableGuarantees.GetOrDefault(group.GroupId)) {
        for (const GuaranteesItemInfo& guarantee : guarantees->GuaranteesItemList) {
            if (!slots.contains(guarantee.RewardId))
                build.Refuse(rowIn("TbTurntableGuarantees"), Fill("there is no slot {0}", guarantee.RewardId));
        }
    } else {
        build.Refuse(rowIn("TbTurntableGuarantees"), "is missing");
    }

    if (const auto* process = tables.TbTurntableProcessReward.GetOrDefault(group.GroupId)) {
        for (const ProcessRewardInfo& reward : process->ProcessRewardList)
            CheckReward(build, rowIn("TbTurntableProcessReward"), reward, /*mayBeAircraft=*/false);
    } else {
        build.Refuse(rowIn("TbTurntableProcessReward"), "is missing");
    }
}

} // namespace

void CheckTurntable(ContentBuild& build)
{
    const Tables& tables = TableManager::Tables();
    if (tables.TbTurntableConfig->ExactlyNum < 1)
        build.Refuse("tables/TbTurntableConfig.json: ExactlyNum", "must be at least 1");
    if (tables.TbTurntableWheelReward.DataList().empty())
        build.Refuse("tables/TbTurntableWheelReward.json", "needs a group");
    for (const TurntableWheelRewardInfo& group : tables.TbTurntableWheelReward.DataList())
        CheckGroup(build, tables, group);

    for (const auto& map : tables.TbSimLevel.DataList()) {
        if (AllOnMap<TurntableWheel>(build, map.Id).size() > 1)
            build.Refuse(Fill("map {0}", map.Id), "has more than one TurntableWheel");
    }
}

} // namespace Content
