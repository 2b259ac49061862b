/*
 * Runs the configuration checks against the real content, first as it is and then with one mistake
 * at a time. BreachesAfter opens the content, lets the caller spoil a loaded configuration in
 * memory and returns the refusals as text. The files themselves stay as they are.
 */
#include "content/checks/AppChecks.h"

#include "app/GameTypes.h"
#include "app/launch/AppLaunchConfig.h"
#include "app/pages/ParticleImageGainEffect.h"
#include "app/sdk/AppConfig.h"
#include "app/utility/GameCurrencyUIConfig.h"
#include "content/ContentBuild.h"
#include "framework/console/GameConsoleConfig.h"
#include "platform/ui/pictures/Sprite.h"
#include "sim/SimConfig.h"
#include "sim/pages/DevZoneUIConfig.h"
#include "support/TestHost.h"

#include <gmock/gmock.h>

using namespace AppLogic;

namespace {

/// What the checks say about the game's configuration after this change.
std::string BreachesAfter(void (*change)())
{
    // Each call sets up its own host. The types are registered before the bundle is opened, and
    // the change comes after that, so that it edits the loaded instances and isn't overwritten by
    // them.
    TestHost host;
    RegisterGameTypes(host->Types());
    host->Assets().OpenBundleNow("Core");
    change();

    Content::ContentBuild build("content", host->Options().HomeFolder + "/output");
    Content::CheckAppConfigs(build);
    // One refusal a line. Without refusals the text stays empty, which is what the test asks of
    // the untouched configuration.
    std::string breaches;
    for (const std::string& refusal : build.Refusals())
        breaches += refusal + "\n";
    return breaches;
}

// Mistakes in a store's own configuration go through here, as AppConfig::Instance() isn't asked
// for a particular store. Call it only from within a change, when the bundle is open.
AppConfig& StoreBuild()
{
    return *AppConfig::GetInstance(GameBuildSdkTargetType::Android_GooglePlay);
}

} // namespace

TEST(AppChecks, TheConfigurationIsSoundAndEachMistakeIsNamed)
{
    EXPECT_EQ(BreachesAfter([] { }), "");

    // The changes are plain function pointers, so their lambdas can't capture anything. A breach
    // is only part of the expected text, and other refusals may stand beside it.
    const std::pair<void (*)(), const char*> mistakes[] = {
        {[] { GameCurrencyUIConfig::Instance().CurrencySpriteDict = {}; }, "has no icon for Diamond"},
        {[] { CurrencyGainEffectConfig::Instance().CurrencyGainEffectDic = {}; }, "lacks RankPoints"},
        {[] { DevZoneUIConfig::Instance().DevZonePagePropertyUI = {}; }, "DevZonePagePropertyUI: lacks"},
        {[] { AppLaunchConfig::Instance().LoadTips = {}; }, "LoadTips: is empty"},
        {[] { AppLaunchConfig::Instance().LoadTips = {"Tip_0"}; }, "Tip_0"},
        {[] { SimConfig::Instance().firstLevelId = 7; }, "firstLevelId"},
        {[] { GameConsoleConfig::Instance().IsDebug = true; }, "IsDebug"},
        {[] { AppConfig::Instance().acceptEveryRedemptionCode = true; }, "acceptEveryRedemptionCode"},
        {[] { StoreBuild().mediationSdkKey = "key"; }, "GooglePlay.json: mediationSdkKey"},
    };
    for (const auto& [change, breach] : mistakes)
        EXPECT_THAT(BreachesAfter(change), testing::HasSubstr(breach));
}
