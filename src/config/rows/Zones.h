#pragma once

#include "config/ConfigBean.h"
#include "config/enums/FacilityType.h"
#include "config/enums/ZoneEnums.h"
#include "config/rows/Buffs.h"
#include "config/rows/Conditions.h"
#include "config/rows/Currency.h"

#include <optional>
#include <string>
#include <vector>

namespace cfg {

struct DevZoneInfo;

/// A wish of the zone's guests: enough facilities of a type at a level.
struct SatisfactionlevelInfo {
    static constexpr int TypeId = 1827875134;

    FacilityType TargetFacilityType{};
    int TargetCount = 0;
    int TargetLevel = 0;

    template <class F> void Fields(F& f) { FIELDS(f, TargetFacilityType, TargetCount, TargetLevel); }
};

/// One level of a zone: what it takes to reach it, and what holds while it lasts.
struct DevZoneLevelInfo {
    static constexpr int TypeId = 2097447161;

    int Level = 0;
    int UpgradeTime = 0; // seconds of the game clock; below 1: at once
    std::vector<GameCurrencyNum> UpgradeCost;
    int ContributeScoreToDevZone = 0; // of this level alone, not a sum
    std::vector<OneOf<ConditionBase>> UnlockConditions;
    std::vector<OneOf<ConsumeInfo>> ConsumeList;
    std::vector<OneOf<BuffInfo>> BuffList;
    std::vector<SatisfactionlevelInfo> SatisfactoryConditions;
    std::vector<SatisfactionlevelInfo> PassingConditions;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Level, UpgradeTime, UpgradeCost, ContributeScoreToDevZone, UnlockConditions, ConsumeList, BuffList,
            SatisfactoryConditions, PassingConditions);
    }
};

struct DevZoneUpgradeInfo {
    static constexpr int TypeId = -2027330095;

    int Id = 0;
    const DevZoneInfo* Id_Ref = nullptr;
    std::vector<DevZoneLevelInfo> LevelData; // level 1 first

    template <class F> void Fields(F& f)
    {
        f("Id", Id, Id_Ref);
        FIELDS(f, LevelData);
    }
};

/// One development zone: a hall, a shop, a terminal.
struct DevZoneInfo {
    static constexpr int TypeId = -493803097;

    int Id = 0;
    const DevZoneUpgradeInfo* Id_Ref = nullptr;
    int Level = 0; // the id of its map, not a level of the zone
    DevZoneType Type{};
    std::vector<int> RatingTargetScoreList; // the score of each star, rising
    std::string IdtName;
    std::string IdtDescription;
    bool InitBuilt = false;
    std::vector<int> ActiveDependent; // zones that must be built first
    std::vector<const DevZoneInfo*> ActiveDependent_Ref;
    std::optional<int> SwitchGroup; // the zone pages step through the zones of one group
    std::optional<int> SwitchNumber; // none sorts first
    std::vector<DevZoneUiPropertyType> DevzoneUiPropertyList;
    std::vector<SimObjectUiPropertyType> SimobjectUiPropertyList;
    std::string IconPath;
    std::string ThumbnailPath;
    std::string TitleIconPath;
    std::optional<int> OrderInDataStatisticsPage;
    int UnlockProcessBarPriority = 0; // the unbuilt zone with the lowest shows the unlock bar

    template <class F> void Fields(F& f)
    {
        f("Id", Id, Id_Ref);
        FIELDS(f, Level, Type, RatingTargetScoreList, IdtName, IdtDescription, InitBuilt);
        f("ActiveDependent", ActiveDependent, ActiveDependent_Ref);
        FIELDS(f, SwitchGroup, SwitchNumber, DevzoneUiPropertyList, SimobjectUiPropertyList, IconPath, ThumbnailPath,
            TitleIconPath, OrderInDataStatisticsPage, UnlockProcessBarPriority);
    }
};

} // namespace cfg
