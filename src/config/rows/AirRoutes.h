/*
 * Describes the air routes of each map as plain rows linked by ids. A map names its regions and
 * holds its slots, a region names its locations, and a location holds its own levels. Where an id
 * has a `_Ref` beside it, both go to the visitor in one call; the pointer starts out null and is
 * not part of the written bytes. The order of calls in Fields is the order in the file.
 */
#pragma once

#include "config/enums/AircraftQualityType.h"
#include "config/rows/Currency.h"
#include "platform/core/OrderedMap.h"

#include <string>
#include <vector>

namespace cfg {

struct DevZoneInfo;
struct SimLevelInfo;

// Carries no level number: its position in LevelInfoList is the level.
struct AirRouteLocationLevelInfo {
    // WriteValue doesn't write this id, since it puts type ids only before members of a family.
    static constexpr int TypeId = -1462700362;

    int NextLevelExpRequire = 0;
    int SlotTicketPriceBonus = 0; // for flights to this location
    int MapTicketPriceBonus = 0; // for every flight of the map

    template <class F> void Fields(F& f) { FIELDS(f, NextLevelExpRequire, SlotTicketPriceBonus, MapTicketPriceBonus); }
};

/// One destination.
struct AirRouteLocationInfo {
    static constexpr int TypeId = -1206431286;

    int Id = 0;
    std::string NameIdt;
    AircraftQualityType QualityType{};
    std::string IconPath;
    GameCurrencyNum SignCost; // the price of assigning it to a slot
    int SafetyDiffculty = 0;
    int SatisfactionDiffculty = 0;
    std::vector<AirRouteLocationLevelInfo> LevelInfoList; // level 0 first

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id, NameIdt, QualityType, IconPath, SignCost, SafetyDiffculty, SatisfactionDiffculty, LevelInfoList);
    }
};

struct AirRouteRegionInfo {
    static constexpr int TypeId = -387553463;

    int Id = 0;
    std::string NameIdt;
    int UnlockSimLevelScore = 0; // a global rating
    bool IsDefaultUnlock = false;
    std::vector<int> ContainedLocationIds;
    std::vector<const AirRouteLocationInfo*> ContainedLocationIds_Ref;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id, NameIdt, UnlockSimLevelScore, IsDefaultUnlock);
        // Must stay last, as the ids follow the four plain fields in the file.
        f("ContainedLocationIds", ContainedLocationIds, ContainedLocationIds_Ref);
    }
};

/// The route of one terminal.
struct AirRouteSlotInfo {
    static constexpr int TypeId = -736605421;

    int BindSimTerminalZoneId = 0;
    const DevZoneInfo* BindSimTerminalZoneId_Ref = nullptr;
    int DefaultLocationId = 0;
    const AirRouteLocationInfo* DefaultLocationId_Ref = nullptr;

    template <class F> void Fields(F& f)
    {
        // Zone 3 with default location 300 is written as 0x03 0x81 0x2C: two numbers and nothing
        // for the pointers.
        f("BindSimTerminalZoneId", BindSimTerminalZoneId, BindSimTerminalZoneId_Ref);
        f("DefaultLocationId", DefaultLocationId, DefaultLocationId_Ref);
    }
};

/// The route network of one map.
struct AirRouteMapInfo {
    static constexpr int TypeId = -537775101;

    int Id = 0;
    const SimLevelInfo* Id_Ref = nullptr;
    std::string NameIdt;
    // Ids without pointers, unlike ContainedLocationIds, so the regions have to be looked up.
    std::vector<int> ContainedRegionIds;
    Platform::OrderedMap<int, AirRouteSlotInfo> ContainedAirRouteSlots; // by slot id

    template <class F> void Fields(F& f)
    {
        f("Id", Id, Id_Ref);
        FIELDS(f, NameIdt, ContainedRegionIds, ContainedAirRouteSlots);
    }
};

} // namespace cfg
