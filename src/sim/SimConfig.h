#pragma once

#include "app/Prelude.h"
#include "config/rows/Currency.h"
#include "crowd/CrowdConfig.h"
#include "fleet/flights/FlightScheduleConfig.h"
#include "framework/config/ConfigBase.h"
#include "platform/core/OrderedMap.h"

#include <array>
#include <map>
#include <string>
#include <vector>

namespace Platform {
class Material;
}

namespace AppLogic {

class CrowdFlowGraph;

/// The settings of one map.
struct SimLevelConfig {
    int Id = 0;
    int DefaultSimLevelScore = 1; // where its upgrade counter starts
    int InitSimTime = 0; // simulated minutes on its clock at the first entry
    double SimTimeSpeed = 60; // real seconds of a simulated hour
    int TipSettlementTime = 0; // the minute of the hour at which tips are paid
    AssetLink<AppLogic::CrowdFlowGraph> CrowdFlowGraph;
    OrderedMap<GameCurrencyType, std::string> DefaultSimLevelCurrency; // starting amounts, in decimal
    float SimFlowAccelerate = 1; // multiplies the service time of check-in and security

    /// Simulated seconds in a real second of a game that is neither paused nor sped up.
    double StandardSimTimeScale() const { return 3600 / SimTimeSpeed; }

    friend bool operator==(const SimLevelConfig& a, const SimLevelConfig& b) { return a.Id == b.Id; }

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id, DefaultSimLevelScore, InitSimTime, SimTimeSpeed, TipSettlementTime, CrowdFlowGraph,
            DefaultSimLevelCurrency, SimFlowAccelerate);
    }
};

/// What one ad takes off an upgrade whose remaining time lies in a range. All in minutes.
struct DevZoneUpgradeAccelerateRangeData {
    std::array<int, 2> TimeRange{}; // from the first, up to but without the second
    int AccelerateTime = 0;

    template <class F> void Fields(F& f) { FIELDS(f, TimeRange, AccelerateTime); }
};

/// The list of maps and the tuning of the simulation.
struct SimConfig final : GameConfig<SimConfig>, CrowdConfig {
    // The season pass
    bool EnableBattlePassSystem = false;
    int BattlePassStarExp = 1; // points of one star
    int BattlePassStarDropLimitPerDevZone = 10;
    float StarDropOffsetScale = 20; // how far dropped stars scatter
    float BattlePassAutoCollectInterval = 2; // seconds

    // The quest line
    bool EnableChapterTaskSystem = true;
    GameCurrencyNum ExtraReward{GameCurrencyType::Diamond, 10};
    int ExtraRewardSystemThreshold = 5;
    std::array<int, 2> ExtraRewardThreshold{1, 3}, ExtraRewardThreshold_noAds{1, 3};
    int ExtraRewardRefuseThreshold = 3;
    Vec2 HandShowGlobalLevel{1, 30}; // the global ratings at which its hand shows
    float HandShowDuration = 1.5f; // seconds of the hand that points at a task
    float HandShowInterval = 2; // and between two of its rounds

    // Maps
    int firstLevelId = 1;
    std::vector<SimLevelConfig> SimLevelConfigs;
    std::string SimLevelGameAssetPackagePrefix = "SimScene_Level_";
    std::string SimRuntimeLevelPrefix = "SimLevel_";
    std::string SimArtLevelPrefix = "SimArtLevel_";
    std::vector<Vec3> CameraFocusBoxSizeList{Vec3(1)};
    int CrowdMaxCount = 1000;
    OrderedMap<int, int> CrowdSpawnCycleTimeDic; // simulated minutes, by map id

    AppLogic::FlightScheduleConfig FlightScheduleConfig;

    // Zone upgrades
    float DevZoneUpgradeCompleteAtOnceCostFactor = 5; // diamonds for each minute left
    int DevZoneUpgradeAccelerateCd = 30; // seconds between two ads
    int DevZoneUpgradeAccelerateTimesLimit = 3; // ads for one upgrade
    std::vector<DevZoneUpgradeAccelerateRangeData> DevZoneUpgradeAccelerateRangeDatas;
    int ExtraGlobalRating070 = 50; // makes up to saves of the first versioned format

    // Satisfaction
    int SatisfactionUnlockLevel = 0; // the global rating from which it counts
    float CashMultiple_Satisfied = 0;
    float CashMultiple_Passed = 0;
    float CashMultiple_Angry = 0;

    // The pulse on the chosen zone or facility
    AssetLink<Material> ModelHighlightMaterial;
    Colour ModelHighlightColor;
    float ModelHighlightAlpha = 0.05f;
    float ModelHighlightBreathInterval = 0.8f;
    std::vector<std::string> NeedModelHighlightShaderList;

    void AfterLoad() override { ResolveAnimations(); }

    /// None when the map isn't configured.
    static const SimLevelConfig* GetLevelConfig(int levelId);
    std::map<int, const SimLevelConfig*> SimLevelConfigMap() const; // throws when two maps share an id
    std::vector<const SimLevelConfig*> SimLevelConfigList() const; // in order of id

    std::string SimScenePackageName(int levelId) const;
    std::string SimRuntimeLevelName(int levelId) const;
    // The aliases of a map's two scenes
    std::string SimRuntimeLevelPath(int levelId) const;
    std::string SimArtLevelPath(int levelId) const;

    // Of the current map
    int GetCrowdSpawnCycleTime() const; // simulated minutes; throws without an entry
    double CrowdSpawnCycleTime_RealTime() const;

    template <class F> void Fields(F& f)
    {
        CrowdConfig::Fields(f);
        FIELDS(f, EnableBattlePassSystem, BattlePassStarExp, BattlePassStarDropLimitPerDevZone, StarDropOffsetScale,
            BattlePassAutoCollectInterval, EnableChapterTaskSystem, ExtraReward, ExtraRewardSystemThreshold,
            ExtraRewardThreshold, ExtraRewardThreshold_noAds, ExtraRewardRefuseThreshold, HandShowGlobalLevel,
            HandShowDuration, HandShowInterval, firstLevelId, SimLevelConfigs, SimLevelGameAssetPackagePrefix,
            SimRuntimeLevelPrefix, SimArtLevelPrefix, CameraFocusBoxSizeList, CrowdMaxCount, CrowdSpawnCycleTimeDic,
            FlightScheduleConfig, DevZoneUpgradeCompleteAtOnceCostFactor, DevZoneUpgradeAccelerateCd,
            DevZoneUpgradeAccelerateTimesLimit, DevZoneUpgradeAccelerateRangeDatas, ExtraGlobalRating070,
            SatisfactionUnlockLevel, CashMultiple_Satisfied, CashMultiple_Passed, CashMultiple_Angry,
            ModelHighlightMaterial, ModelHighlightColor, ModelHighlightAlpha, ModelHighlightBreathInterval,
            NeedModelHighlightShaderList);
    }
};

} // namespace AppLogic
