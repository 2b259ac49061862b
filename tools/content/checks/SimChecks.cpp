/*
 * Holds the simulation's configs against the tables and the scenes. The numbers of three configs
 * are checked once; then each row of TbSimLevel leads by its id to a spawn cycle, a level config
 * and a runtime scene, in which zones and facilities are matched with their upgrade rows. Breaches
 * go to ContentBuild::Refuse, and a missing entry or scene ends only the check that needs it, so
 * the other maps are still looked at.
 */
#include "content/checks/SimChecks.h"

#include "config/TableManager.h"
#include "config/rows/Facilities.h"
#include "config/rows/Maps.h"
#include "config/rows/Zones.h"
#include "content/ContentBuild.h"
#include "crowd/places/InteractionPoint.h"
#include "platform/core/Text.h"
#include "platform/scene/SceneObject.h"
#include "shop/quickbuy/QuickBuyConfig.h"
#include "sim/OfflineEarningsConfig.h"
#include "sim/SimConfig.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/Facility.h"

using namespace AppLogic;

namespace Content {
namespace {

struct NamedNumber {
    std::string_view Field;
    double Value;
};

// Refuses each number that fails under its own name, such as "configs/SimConfig.json,
// CashMultiple_Angry", and goes on with the rest. Zero fails too.
void RequireAboveZero(ContentBuild& build, std::string_view where, std::initializer_list<NamedNumber> numbers)
{
    for (const auto& [field, value] : numbers) {
        if (value <= 0)
            build.Refuse(Fill("{0}, {1}", where, field), "must be above 0");
    }
}

void CheckEconomy(ContentBuild& build)
{
    const SimConfig& sim = SimConfig::Instance();
    RequireAboveZero(build, "configs/SimConfig.json",
        {{"CashMultiple_Satisfied", sim.CashMultiple_Satisfied}, {"CashMultiple_Passed", sim.CashMultiple_Passed},
            {"CashMultiple_Angry", sim.CashMultiple_Angry}});
    if (sim.DevZoneUpgradeAccelerateRangeDatas.empty())
        build.Refuse("configs/SimConfig.json, DevZoneUpgradeAccelerateRangeDatas", "must not be empty");

    const OfflineEarningsConfig& offline = OfflineEarningsConfig::Instance();
    // The factor 1.0 makes a double of whole numbers: the braces of NamedNumber don't allow an
    // integer variable to be narrowed to one.
    RequireAboveZero(build, "configs/OfflineEarningsConfig.json",
        {{"Offline_Triggertime", 1.0 * offline.Offline_Triggertime},
            {"OfflineEarningsBaseMaxTime", 1.0 * offline.OfflineEarningsBaseMaxTime},
            {"OfflineEarningsMaxTime", 1.0 * offline.OfflineEarningsMaxTime}, {"Offline_B1", offline.Offline_B1},
            {"Offline_C1", offline.Offline_C1.x}, {"Offline_AD", 1.0 * offline.Offline_AD},
            {"OfflineOrderRewardProductivity", 1.0 * offline.OfflineOrderRewardProductivity}});

    const QuickBuyConfig& quickBuy = QuickBuyConfig::Instance();
    RequireAboveZero(build, "configs/QuickBuyConfig.json",
        {{"CompleteCashCostDiamondMultiple", quickBuy.CompleteCashCostDiamondMultiple},
            {"DiamondsRequiredPerItem", quickBuy.DiamondsRequiredPerItem}});
}

void CheckMapSettings(ContentBuild& build, int mapId)
{
    const std::string where = Fill("configs/SimConfig.json, map {0}", mapId);
    const int* cycle = SimConfig::Instance().CrowdSpawnCycleTimeDic.Find(mapId);
    // A map without an entry counts as 0, so one test refuses both a missing cycle and a cycle of
    // 0.
    RequireAboveZero(build, where, {{"CrowdSpawnCycleTimeDic", cycle ? *cycle : 0.0}});

    const SimLevelConfig* map = SimConfig::GetLevelConfig(mapId);
    if (!map) {
        build.Refuse(where, "has no entry in SimLevelConfigs");
        return;
    }
    RequireAboveZero(build, where, {{"SimTimeSpeed", map->SimTimeSpeed}});
    // 0 and 59 are both valid, 60 is not.
    if (map->TipSettlementTime < 0 || map->TipSettlementTime > 59)
        build.Refuse(where + ", TipSettlementTime", "is no minute of an hour");
}

// A level without this kind of buff gives 0, so CheckPlaces can add up both kinds without asking
// which of them is there.
template <class Kind> int PlacesOf(const std::vector<OneOf<BuffInfo>>& buffs)
{
    const Kind* buff = FirstOf<Kind>(buffs);
    return buff ? buff->Value : 0;
}

template <class UpgradeInfo>
void CheckPlaces(ContentBuild& build, std::string_view table, const UpgradeInfo* upgrades, const SceneObject& content)
{
    if (!upgrades)
        return;
    const auto points = std::ssize(content.AllBelow<InteractionPoint>());
    for (const auto& level : upgrades->LevelData) {
        const int places =
            PlacesOf<BuffInfo_MaxCrowdCount>(level.BuffList) + PlacesOf<BuffInfo_MaxStandCount>(level.BuffList);
        // With a crowd count of 4 and a stand count of 3, a level promises 7 places and is refused
        // if there are 6 points. Spare points are fine. Only the first level that falls short is
        // reported, as higher ones would mostly repeat it.
        if (places > points) {
            build.Refuse(Fill("tables/{0}.json, row {1}, level {2}", table, upgrades->Id, level.Level),
                Fill("promises {0} places, but {1} has {2} points", places, content.Path(), points));
            return;
        }
    }
}

void CheckPlacesOnMap(ContentBuild& build, int mapId)
{
    const std::string address = "scenes/" + SimConfig::Instance().SimRuntimeLevelName(mapId);
    const SceneObject* scene = build.Tree(address);
    if (!scene) {
        build.Refuse(address, Fill("map {0} needs this scene", mapId));
        return;
    }
    const Tables& tables = TableManager::Tables();
    // A zone's points are counted below its DevZoneTransform, a facility's below its own object.
    // An id without an upgrade row promises nothing and is passed over by CheckPlaces.
    for (const DevZone* zone : scene->AllBelow<DevZone>()) {
        const DevZoneUpgradeInfo* upgrades = tables.TbDevZoneUpgrade.GetOrDefault(zone->DevZoneId);
        CheckPlaces(build, "TbDevZoneUpgrade", upgrades, zone->DevZoneTransform());
    }
    for (const Facility* facility : scene->AllBelow<Facility>()) {
        const FacilityUpgradeInfo* upgrades = tables.TbFacilityUpgrade.GetOrDefault(facility->FacilityId);
        CheckPlaces(build, "TbFacilityUpgrade", upgrades, facility->Object());
    }
}

} // namespace

void CheckSimulation(ContentBuild& build)
{
    CheckEconomy(build);
    for (const SimLevelInfo& map : TableManager::Tables().TbSimLevel.DataList()) {
        CheckMapSettings(build, map.Id);
        CheckPlacesOnMap(build, map.Id);
    }
}

} // namespace Content
