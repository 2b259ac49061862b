/*
 * Looks up maps by id, builds the names of their packages and scenes, and reads the crowd cycle of
 * the current map. The lookups return pointers into SimLevelConfigs, so they hold only while that
 * list stays unchanged.
 */
#include "sim/SimConfig.h"

#include "platform/core/Log.h"
#include "platform/core/Text.h"
#include "sim/SimManager.h"

namespace AppLogic {

const SimLevelConfig* SimConfig::GetLevelConfig(int levelId)
{
    // If an id occurs twice the first entry wins here, whereas SimLevelConfigMap throws.
    for (const SimLevelConfig& map : Instance().SimLevelConfigs) {
        if (map.Id == levelId)
            return &map;
    }
    return nullptr;
}

std::map<int, const SimLevelConfig*> SimConfig::SimLevelConfigMap() const
{
    std::map<int, const SimLevelConfig*> byId;
    for (const SimLevelConfig& map : SimLevelConfigs) {
        if (!byId.emplace(map.Id, &map).second)
            throw std::invalid_argument(Fill("SimConfig: two maps have the id {0}", map.Id));
    }
    return byId;
}

std::vector<const SimLevelConfig*> SimConfig::SimLevelConfigList() const
{
    std::vector<const SimLevelConfig*> list;
    // The order by id comes from the map's sorted keys.
    for (const auto& [id, map] : SimLevelConfigMap())
        list.push_back(map);
    return list;
}

std::string SimConfig::SimScenePackageName(int levelId) const
{
    return SimLevelGameAssetPackagePrefix + std::to_string(levelId);
}

std::string SimConfig::SimRuntimeLevelName(int levelId) const
{
    return SimRuntimeLevelPrefix + std::to_string(levelId);
}

std::string SimConfig::SimRuntimeLevelPath(int levelId) const
{
    // With the default prefixes, map 3 gives SimScene_Level_3_SimLevel_3.
    return SimScenePackageName(levelId) + "_" + SimRuntimeLevelName(levelId);
}

std::string SimConfig::SimArtLevelPath(int levelId) const
{
    // With the default prefixes, map 3 gives SimScene_Level_3_SimArtLevel_3.
    return Fill("{0}_{1}{2}", SimScenePackageName(levelId), SimArtLevelPrefix, levelId);
}

int SimConfig::GetCrowdSpawnCycleTime() const
{
    const int levelId = SimManager::Instance().TargetLevelId();
    // Logs the id first, because the lookup below throws without naming the map here.
    if (!CrowdSpawnCycleTimeDic.Contains(levelId))
        Log::Error(Fill("顾客来店周期时长不存在关卡ID ID：{0}", levelId));
    return CrowdSpawnCycleTimeDic.At(levelId);
}

double SimConfig::CrowdSpawnCycleTime_RealTime() const
{
    // The factor 60 turns simulated minutes into the seconds that the conversion takes.
    return SimManager::Instance().SimTimeToRealTime(GetCrowdSpawnCycleTime() * 60.0);
}

} // namespace AppLogic
