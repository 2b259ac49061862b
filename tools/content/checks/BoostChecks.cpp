/*
 * Compares the settings of the boosts with each other, with constants in the code and with the
 * scenes that have to carry them out. Most rules are a condition handed to Require, which names
 * the field. The extra guests take a longer way: the waves in their flow graph are added up, and
 * each wave's key is looked for among the spawners of every map.
 */
#include "content/checks/BoostChecks.h"

#include "content/ContentBuild.h"
#include "crowd/spawn/CrowdSpawner.h"
#include "liveops/boosts/GameAdditionalFeatureConfig.h"
#include "liveops/boosts/GameAdditionalFeatureManager.h"
#include "platform/scene/SceneObject.h"
#include "progression/guides/TutorialNodes.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace Content {
namespace {

using namespace AppLogic;

// `holds` is the rule as it ought to be, not the breach. The arguments are built before the call,
// so `why` must make sense to compute even when the rule holds.
void Require(ContentBuild& build, bool holds, std::string_view field, std::string_view why)
{
    if (!holds)
        build.Refuse(fmt::format("configs/GameAdditionalFeatureConfig.json, {}", field), why);
}

void CheckTimes(ContentBuild& build, GameAdditionalFeatureConfig& config)
{
    // Fields calls this with the name and value of each field. Other types than int drop out at
    // compile time, and of the ints only names ending in "CD" or "Duration" are held to the
    // minimum, so a new waiting time needs such a name to be covered.
    auto check = [&]<class Value>(std::string_view field, const Value& seconds) {
        if constexpr (std::is_same_v<Value, int>) {
            if (field.ends_with("CD") || field.ends_with("Duration"))
                Require(build, seconds >= 1, field, "must be at least 1");
        }
    };
    config.Fields(check);
}

void CheckKey(ContentBuild& build, const std::string& key)
{
    const auto answers = [&](const CrowdSpawner* spawner) {
        return spawner->SpawnMethod == CrowdSpawnMethod::SpawnedByPassword && spawner->CrowdSpawnPassword == key;
    };
    for (const std::string& address : build.TreeAddresses("scenes/SimLevel_")) {
        const SceneObject* scene = build.Tree(address);
        // Exactly one spawner must answer: none and two are refused alike. A scene that could not
        // be read is passed over.
        if (scene && std::ranges::count_if(scene->AllBelow<CrowdSpawner>(), answers) != 1)
            build.Refuse(address, fmt::format("needs one spawner with the key \"{}\", for the extra guests", key));
    }
}

void CheckExtraGuests(ContentBuild& build, const GameAdditionalFeatureConfig& config)
{
    // Waves of 5 and 10 guests call for an ExtraCrowdNum of 15. Without a graph the sum stays 0,
    // and any other number is refused.
    int guests = 0;
    if (const TutorialFlowGraphModel* graph = config.ExtraCrowdFlowGraphModel.Get()) {
        for (const auto& step : graph->Steps) {
            if (const auto* wave = dynamic_cast<const SpawnByPasswordNode*>(step.get())) {
                guests += wave->CrowdNum;
                CheckKey(build, wave->Password);
            }
        }
    }
    Require(build, guests == config.ExtraCrowdNum, "ExtraCrowdNum", fmt::format("the graph brings {} guests", guests));
}

} // namespace

void CheckBoosts(ContentBuild& build)
{
    GameAdditionalFeatureConfig& config = GameAdditionalFeatureConfig::Instance();
    CheckTimes(build, config);
    CheckExtraGuests(build, config);
    Require(build, config.ShopExtraCashMaxTriggerTimesInDay == config.ExtraCashTriggerFromShopMaxTimesInDay,
        "ShopExtraCashMaxTriggerTimesInDay", "must equal ExtraCashTriggerFromShopMaxTimesInDay");
    // A 24th has no exact decimal or binary form, so the product may miss 1 by a thousandth. With
    // a constant of 24, 0.0417 gives 1.0008 and passes, while 0.04 gives 0.96 and is refused.
    Require(build,
        std::abs(config.InvestMultiple * GameAdditionalFeatureManager::InvestmentsInADaysIncome - 1) <= 0.001f,
        "InvestMultiple", "must be a 24th, or the page promises another reward than is paid");
    Require(build, config.InvestRewardMultiple > 1, "InvestRewardMultiple", "must be above 1");
    Require(build, config.InvestMaxOffers >= 1, "InvestMaxOffers", "must be at least 1, or none pays what it promised");
}

} // namespace Content
