#include "sim/SimManager.h"
#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/pages/GlobalRatingUpPage.h"
#include "config/TableManager.h"
#include "config/rows/Facilities.h"
#include "config/rows/Zones.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Text.h"
#include "sim/SimConfig.h"

#include <imgui.h>

#include <algorithm>

namespace AppLogic {
namespace {

struct Score {
    int Current = 0, Max = 0;

    template <class LevelInfo> void Add(const std::vector<LevelInfo>& levelData, int level)
    {
        if (levelData.empty())
            return;
        Max += levelData.back().ContributeScoreToDevZone;
        if (level >= 1)
            Current += levelData[level - 1].ContributeScoreToDevZone;
    }
};

} // namespace

DevZoneRatingModel SimManager::EvaluateDevZoneRatingAndScore(int devZoneId) const
{
    const Tables& tables = TableManager::Tables();
    const DevZoneInfo* zone = tables.TbDevZone.GetOrDefault(devZoneId);
    const DevZoneUpgradeInfo* zoneUpgrades = tables.TbDevZoneUpgrade.GetOrDefault(devZoneId);
    if (!zone || !zoneUpgrades)
        return {};

    Score score;
    score.Add(zoneUpgrades->LevelData, SavedLevel(*zone));
    for (const FacilityInfo* facility : FacilitiesOf(devZoneId)) {
        if (const FacilityUpgradeInfo* upgrades = tables.TbFacilityUpgrade.GetOrDefault(facility->Id))
            score.Add(upgrades->LevelData, SavedLevel(*facility));
    }
    return {zone->RatingTargetScoreList, score.Current, score.Max};
}

void SimManager::BuildUpDevZoneRatingModels()
{
    ReEvaluateAllSimGlobalRatingProvide();
    App::Instance().AccountManager().RegisterGlobalRatingProvider(*this);
}

void SimManager::ReEvaluateAllSimGlobalRatingProvide()
{
    for (const DevZoneInfo& zone : TableManager::Tables().TbDevZone.DataList())
        _devZoneRatingModels[zone.Id] = EvaluateDevZoneRatingAndScore(zone.Id);
}

void SimManager::OnDevZoneRatingChange(int devZoneId, int scoreDelta)
{
    if (_devZoneRatingModels.at(devZoneId).UpdateScore(scoreDelta) && !_isRaisingEverything)
        GlobalRatingUpPage::CelebrateRise();
}

int SimManager::GetRating() const
{
    int rating = ExtraGlobalRating070();
    for (const auto& [id, zone] : _devZoneRatingModels)
        rating += zone.CurrentRating();
    return rating;
}

int SimManager::ExtraGlobalRating070() const
{
    return _needExtraGlobalRating070 ? SimConfig::Instance().ExtraGlobalRating070 : 0;
}

float SimManager::GetDevZoneRatingRatio(int devZoneId) const
{
    const auto found = _devZoneRatingModels.find(devZoneId);
    return found == _devZoneRatingModels.end() ? 0 : found->second.Ratio();
}

void SimManager::OnGMConsoleDraw()
{
    const auto line = [](const std::string& text) { ImGui::TextUnformatted(text.c_str()); };
    line(Fill("是否享受到0.7.0版本对旧档的额外全局等级的补偿？ ：{0}", _needExtraGlobalRating070));
    if (_needExtraGlobalRating070)
        line(Fill("额外补偿等级：{0}", ExtraGlobalRating070()));
    for (const DevZoneInfo& zone : TableManager::Tables().TbDevZone.DataList()) {
        const DevZoneRatingModel& rating = _devZoneRatingModels.at(zone.Id);
        line(Fill("Id：{0} 区域:{1} ", zone.Id, UiUtility::GetText(zone.IdtName))
            + Fill("当前评级:{0}  当前评分:{1} ", rating.CurrentRating(), rating.CurrentScore()));
    }
}

void SimManager::InitSimLevelUpgradeCounterPart()
{
    _simLevelUpgradeCounters.clear();
    for (const SimLevelConfig* map : SimConfig::Instance().SimLevelConfigList()) {
        int levelsGained = 0;
        for (const DevZoneInfo* zone : GetTargetLevelDevZoneInfo(map->Id)) {
            levelsGained += SavedLevel(*zone) - (zone->InitBuilt ? 1 : 0);
            for (const FacilityInfo* facility : FacilitiesOf(zone->Id))
                levelsGained += SavedLevel(*facility) - facility->DefaultLevel;
        }
        _simLevelUpgradeCounters.try_emplace(map->Id, map->DefaultSimLevelScore + levelsGained);
    }
}

int SimManager::CurrentSimLevelUpgradeCounter() const
{
    const auto found = _simLevelUpgradeCounters.find(_targetLevelId);
    // A spoiled save may hold less than a new map begins with
    return found == _simLevelUpgradeCounters.end() ? 0 : std::max(found->second, 0);
}

void SimManager::ChangeSimLevelUpgradeCounter(int levelDelta)
{
    const int counter = _simLevelUpgradeCounters.at(_targetLevelId) += levelDelta;
    AnalyticsManager::OnSimLevelUpgradeCounterUserSet(_targetLevelId, counter);
}

} // namespace AppLogic
