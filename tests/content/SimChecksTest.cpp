/*
 * Spoils four settings in the shared config objects, runs the simulation check and expects a
 * refusal for each. The last expectation guards the neighbours that were left alone.
 */
#include "content/checks/SimChecks.h"

#include "app/GameTypes.h"
#include "content/ContentBuild.h"
#include "sim/OfflineEarningsConfig.h"
#include "sim/SimConfig.h"
#include "support/TestHost.h"

#include <gmock/gmock.h>

#include <fstream>

using namespace AppLogic;
using testing::Contains;
using testing::ContainsRegex;

TEST(SimChecks, RefuseSettingsWithWhichTheAirportEarnsNothing)
{
    TestHost host;
    RegisterGameTypes(host->Types());
    SimConfig& sim = SimConfig::Instance();
    sim.CashMultiple_Passed = 0;
    // Only map 2 loses its entry; map 1 keeps its own and must not be named.
    sim.CrowdSpawnCycleTimeDic.Remove(2);
    sim.SimLevelConfigs.front().TipSettlementTime = 60;
    OfflineEarningsConfig::Instance().Offline_B1 = 0;

    const std::filesystem::path folder = host->Options().HomeFolder;
    // The mistakes are in the config objects, so the sources need no more than an empty bundle
    // list.
    std::ofstream(folder / "bundles.json") << "{}";
    Content::ContentBuild build(folder, folder / "output");
    Content::CheckSimulation(build);

    for (const char* refusal :
        {"CashMultiple_Passed", "map 2, CrowdSpawnCycleTimeDic", "map 1, TipSettlementTime", "Offline_B1"})
        EXPECT_THAT(build.Refusals(), Contains(ContainsRegex(refusal)));
    EXPECT_THAT(build.Refusals(), testing::Not(Contains(ContainsRegex("CashMultiple_Angry|map 1, CrowdSpawn"))));
}
