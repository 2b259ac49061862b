/*
 * Spoils several boost settings at once, runs CheckBoosts a single time and expects a refusal for
 * each of them. One setting that was left alone must not be refused, which shows that the check
 * doesn't simply reject everything.
 */
#include "content/checks/BoostChecks.h"

#include "app/GameTypes.h"
#include "content/ContentBuild.h"
#include "liveops/boosts/GameAdditionalFeatureConfig.h"
#include "progression/guides/TutorialNodes.h"
#include "support/TestHost.h"

#include <gmock/gmock.h>

#include <fstream>

using namespace AppLogic;
using testing::Contains;
using testing::ContainsRegex;

TEST(BoostChecks, RefuseBoostsThatNeverWaitOrBreakTheirPromise)
{
    TestHost host;
    RegisterGameTypes(host->Types());
    GameAdditionalFeatureConfig& config = GameAdditionalFeatureConfig::Instance();
    config.FreeCheatPostponeCD = config.CrowdActorSpeedUpDuration = 0;
    // The configuration gets a bare pointer to this graph, so the graph must live until
    // CheckBoosts has returned.
    TutorialFlowGraphModel graph;
    auto wave = std::make_unique<SpawnByPasswordNode>();
    // The refusal quotes this number, as "brings 7 guests".
    wave->CrowdNum = 7;
    graph.Steps.push_back(std::move(wave));
    config.ExtraCrowdFlowGraphModel = &graph;
    config.ShopExtraCashMaxTriggerTimesInDay = 3;
    config.InvestMultiple = 0.042f;
    config.InvestRewardMultiple = 1;
    config.InvestMaxOffers = 0;

    const std::filesystem::path folder = host->Options().HomeFolder;
    // The folder starts without content, so this gives the build an empty bundle list. The
    // temporary stream closes at the end of the statement, before the build can read the file.
    std::ofstream(folder / "bundles.json") << "{}";
    Content::ContentBuild build(folder, folder / "output");
    Content::CheckBoosts(build);

    for (const char* refusal : {"FreeCheatPostponeCD", "CrowdActorSpeedUpDuration", "brings 7 guests",
             "ShopExtraCashMaxTriggerTimesInDay", "InvestMultiple", "InvestRewardMultiple", "InvestMaxOffers"})
        EXPECT_THAT(build.Refusals(), Contains(ContainsRegex(refusal)));
    EXPECT_THAT(build.Refusals(), testing::Not(Contains(ContainsRegex("ShopExtraCashCD"))));
}
