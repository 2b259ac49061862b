/*
 * Gives tests a game in which air routes exist. WithRouteRows() adds the table rows before launch,
 * and SwitchRoutesOn() builds linked models from the loaded tables and hands them to the manager.
 * The second therefore needs a running game, and has to be called again after a restart or a
 * change of map.
 */
#pragma once

#include "fleet/Flights.h"
#include "fleet/routes/AirRouteManager.h"
#include "support/TestGameTables.h"

/// A game with air routes, which the shipped tables have no rows for.
namespace Airport {

constexpr int Slot1 = 1, Slot2 = 2;
constexpr int BayTerminal = 209;
constexpr int Beach = 1, Mountains = 2, City = 3, OldTown = 4; // the last lies in the far region
constexpr int NearRegion = 1, FarRegion = 2, FarRegionRating = 60;
constexpr int SignCost = 25;

inline AirRouteManager& Routes()
{
    return App::Instance().AirRouteManager();
}

inline TestGameOptions WithRouteRows()
{
    const auto location = [](int id, const char* nameIdt, const std::string& icon) {
        // A level holds the experience needed to leave it, the ticket bonus for the location's own
        // slot and the bonus for the whole map. At level 0 the city, with id 3, gives 5 * 3 = 15
        // and 1. Reaching the top takes 50 + 60 + 80 = 190; the last level asks for 0, as none
        // follows.
        return AirRouteLocationInfo{.Id = id,
            .NameIdt = nameIdt,
            .QualityType = AircraftQualityType::Rare,
            .IconPath = "pictures/icons/specialty-" + icon,
            .SignCost = {GameCurrencyType::Diamond, SignCost},
            .LevelInfoList = {{50, 5 * id, 1}, {60, 100, 2}, {80, 200, 3}, {0, 300, 4}}};
    };
    // Each element carries the launch hook for one table. The far region belongs to both maps, and
    // slot ids repeat between maps, so a slot is known by its map and id together.
    const std::vector tables{
        WithRows<AirRouteLocationInfo>("TbAirRouteLocation",
            {location(Beach, "AircraftSpecialty_1_Name", "beach"),
                location(Mountains, "AircraftSpecialty_2_Name", "mountains"),
                location(City, "AircraftSpecialty_3_Name", "city"), location(OldTown, "Map_2_Name", "beach")}),
        WithRows<AirRouteRegionInfo>("TbAirRouteRegion",
            {{.Id = NearRegion,
                 .NameIdt = "Map_1_Name",
                 .IsDefaultUnlock = true,
                 .ContainedLocationIds = {Beach, Mountains, City}},
                {.Id = FarRegion,
                    .NameIdt = "Map_2_Name",
                    .UnlockSimLevelScore = FarRegionRating,
                    .ContainedLocationIds = {OldTown}}}),
        WithRows<AirRouteMapInfo>("TbAirRouteMap",
            {{.Id = 1,
                 .ContainedRegionIds = {NearRegion, FarRegion},
                 .ContainedAirRouteSlots = {{Slot1, {.BindSimTerminalZoneId = Terminal1, .DefaultLocationId = Beach}},
                     {Slot2, {.BindSimTerminalZoneId = Terminal2, .DefaultLocationId = Mountains}}}},
                {.Id = 2,
                    .ContainedRegionIds = {FarRegion},
                    .ContainedAirRouteSlots = {{Slot1,
                        {.BindSimTerminalZoneId = BayTerminal, .DefaultLocationId = OldTown}}}}}),
    };
    // The tables are captured by value because the hook runs after this function has returned.
    const auto addAll = [tables](Host& host) {
        for (const TestGameOptions& table : tables)
            table.BeforeLaunch(host);
    };
    return {.BeforeLaunch = addAll, .Save = "ten-minutes"};
}

/// What the game itself never does.
inline void SwitchRoutesOn()
{
    const Tables& tables = TableManager::Tables();
    // The models are built from the bottom up, since regions point to locations and maps to
    // regions.
    AirRouteModels models;
    // The last index of the level list is the top level: 3 for four rows.
    for (const AirRouteLocationInfo& row : tables.TbAirRouteLocation.DataList())
        models.Locations.emplace(row.Id, AirRouteLocationModel{row, static_cast<int>(row.LevelInfoList.size()) - 1});
    for (const AirRouteRegionInfo& row : tables.TbAirRouteRegion.DataList()) {
        AirRouteRegionModel region{row};
        for (const int id : row.ContainedLocationIds)
            region.ContainedLocationModels.push_back(&models.Locations.at(id));
        models.Regions.emplace(row.Id, std::move(region));
    }
    for (const AirRouteMapInfo& row : tables.TbAirRouteMap.DataList()) {
        AirRouteMapModel map{row};
        for (const int id : row.ContainedRegionIds)
            map.ContainedRegionModels.push_back(&models.Regions.at(id));
        for (const auto& [id, slot] : row.ContainedAirRouteSlots) {
            // The terminal is looked up among the zones of the map that is being played, which is
            // why a change of map calls for new models.
            DevZoneModel* terminal = TheSim().DevZoneModels().Find(slot.BindSimTerminalZoneId);
            map.ContainedSlotModelList.push_back({id, row.Id, slot, terminal});
        }
        models.Maps.emplace(row.Id, std::move(map));
    }
    Routes().SwitchOn(std::move(models));
}

} // namespace Airport
