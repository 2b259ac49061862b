#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "app/pages/GlobalRatingUpPage.h"
#include "config/TableManager.h"
#include "config/rows/Facilities.h"
#include "config/rows/Zones.h"
#include "sim/SimConfig.h"
#include "sim/SimManager.h"
#include "ui/pages/UIManager.h"

#include <imgui.h>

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

void SimManager::BuildUpDevZoneRatingModels()
{
    const Tables& tables = TableManager::Tables();
    _devZoneRatingModels.clear();
    for (const DevZoneInfo& zone : tables.TbDevZone.DataList()) {
        Score score;
        score.Add(tables.TbDevZoneUpgrade.Get(zone.Id).LevelData, SavedLevel(zone));
        for (const FacilityInfo* facility : FacilitiesOf(zone.Id))
            score.Add(tables.TbFacilityUpgrade.Get(facility->Id).LevelData, SavedLevel(*facility));
        _devZoneRatingModels.try_emplace(zone.Id, zone.RatingTargetScoreList, score.Current, score.Max);
    }
    App::Instance().AccountManager().RegisterGlobalRatingProvider(*this);
}

void SimManager::OnDevZoneRatingChange(int devZoneId, int scoreDelta)
{
    if (!_devZoneRatingModels.at(devZoneId).UpdateScore(scoreDelta))
        return;

    // The page announces the new rating when its star arrives in the top bar
    const App& app = App::Instance();
    app.AccountManager().EvaluateGlobalRating(/*sendRatingChangeEvent=*/false);
    auto& page = dynamic_cast<GlobalRatingUpPage&>(app.UIManager().OpenPage(UIPageId::GlobalRatingUpPage));
    page.SetEndTarget(app.CurrencyEffectHelper->GetGlobalRatingTarget());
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

const DevZoneRatingModel* SimManager::GetDevZoneRatingModel(int devZoneId) const
{
    const auto found = _devZoneRatingModels.find(devZoneId);
    return found == _devZoneRatingModels.end() ? nullptr : &found->second;
}

float SimManager::GetDevZoneRatingRatio(int devZoneId) const
{
    const DevZoneRatingModel* zone = GetDevZoneRatingModel(devZoneId);
    return zone ? zone->Ratio() : 0;
}

void SimManager::OnGMConsoleDraw()
{
    for (const auto& [id, zone] : _devZoneRatingModels) {
        ImGui::Text("区域%d  评级 %d/%d  分数 %d/%d", id, zone.CurrentRating(), zone.MaxRating(), zone.CurrentScore(),
            zone.MaxScore());
    }
}

void SimManager::InitSimLevelUpgradeCounterPart()
{
    _simLevelUpgradeCounters.clear();
    for (const SimLevelConfig& map : SimConfig::Instance().SimLevelConfigs) {
        int levelsGained = 0;
        for (const DevZoneInfo* zone : GetTargetLevelDevZoneInfo(map.Id)) {
            levelsGained += SavedLevel(*zone) - (zone->InitBuilt ? 1 : 0);
            for (const FacilityInfo* facility : FacilitiesOf(zone->Id))
                levelsGained += SavedLevel(*facility) - facility->DefaultLevel;
        }
        _simLevelUpgradeCounters.try_emplace(map.Id, map.DefaultSimLevelScore + levelsGained);
    }
}

int SimManager::CurrentSimLevelUpgradeCounter() const
{
    const auto found = _simLevelUpgradeCounters.find(_targetLevelId);
    return found == _simLevelUpgradeCounters.end() ? 0 : found->second;
}

void SimManager::ChangeSimLevelUpgradeCounter(int levelDelta)
{
    const int counter = _simLevelUpgradeCounters.at(_targetLevelId) += levelDelta;
    AnalyticsManager::OnSimLevelUpgradeCounterUserSet(_targetLevelId, counter);
}

} // namespace AppLogic
