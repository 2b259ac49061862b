/*
 * Describes the facilities of a zone and what each of their levels costs, needs and provides.
 * FacilityInfo holds the fixed part and FacilityUpgradeInfo the levels; the two share an id and
 * point at each other.
 */
#pragma once

#include "config/ConfigBean.h"
#include "config/enums/FacilityType.h"
#include "config/enums/ZoneEnums.h"
#include "config/rows/Buffs.h"
#include "config/rows/Conditions.h"
#include "config/rows/Currency.h"

#include <string>
#include <vector>

namespace cfg {

struct DevZoneInfo;
struct FacilityInfo;

/// One level of a facility. Its upgrade takes no time.
struct FacilityLevelInfo {
    static constexpr int TypeId = -1607626521;

    // Agrees with the place in LevelData, which starts at level 1.
    int Level = 0;
    std::vector<GameCurrencyNum> UpgradeCost;
    int ContributeScoreToDevZone = 0; // of this level alone, not a sum
    std::vector<OneOf<ConditionBase>> UnlockConditions;
    std::vector<OneOf<ConsumeInfo>> ConsumeList;
    // Order matters, as only the first figure of a kind counts. Each entry is written as its type
    // id and then its fields.
    std::vector<OneOf<BuffInfo>> BuffList;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Level, UpgradeCost, ContributeScoreToDevZone, UnlockConditions, ConsumeList, BuffList);
    }
};

struct FacilityUpgradeInfo {
    static constexpr int TypeId = -2075250113;

    int Id = 0;
    const FacilityInfo* Id_Ref = nullptr;
    // Level n is at index n - 1, so level 3 is LevelData[2]. Level 0 has no entry and must not be
    // used as an index.
    std::vector<FacilityLevelInfo> LevelData; // level 1 first

    template <class F> void Fields(F& f)
    {
        f("Id", Id, Id_Ref);
        FIELDS(f, LevelData);
    }
};

/// One facility inside a zone: a desk, a bench, a generator.
struct FacilityInfo {
    static constexpr int TypeId = -1778557703;

    int Id = 0;
    // Points back at the row that points here. Writing and TextOf both skip it, or they would go
    // round forever.
    const FacilityUpgradeInfo* Id_Ref = nullptr;
    int DevZone = 0;
    const DevZoneInfo* DevZone_Ref = nullptr;
    int Sort = 0;
    FacilityType Type{};
    std::string IdtName;
    std::string IdtDescription;
    int DefaultLevel = 0; // 0: not built
    std::vector<SimObjectUiPropertyType> SimobjectUiPropertyList;
    bool UsedForCustomerEfficiency = false;
    std::string IconPath;

    template <class F> void Fields(F& f)
    {
        f("Id", Id, Id_Ref);
        f("DevZone", DevZone, DevZone_Ref);
        FIELDS(f, Sort, Type, IdtName, IdtDescription, DefaultLevel, SimobjectUiPropertyList, UsedForCustomerEfficiency,
            IconPath);
    }
};

} // namespace cfg
