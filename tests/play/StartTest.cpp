#include "framework/audio/AudioConfig.h"
#include "platform/content/Assets.h"
#include "platform/host/Device.h"
#include "platform/host/Preferences.h"
#include "platform/scene/Scenes.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"
#include "support/TestGame.h"

#include <gmock/gmock.h>

using namespace AppLogic;

namespace {

float VolumeOf(std::string_view sound)
{
    for (const SoundSource* source : Host::Current().Scenes().All<SoundSource>()) {
        if (source->IsPlaying() && source->Clip.Get()->Address() == sound)
            return source->Volume;
    }
    return 0;
}

TEST(Start, TheGameSpeaksThePlayersLanguageElseTheDevicesElseEnglish)
{
    const struct {
        SystemLanguage Device;
        const char* Chosen;
        const char* Title;
    } cases[] = {
        {SystemLanguage::ChineseSimplified, "", "設定"}, {SystemLanguage::German, "", "Settings"},
        {SystemLanguage::ChineseTraditional, "en", "Settings"},
        {SystemLanguage::English, "zh-Hans", "設定"}, // chosen in a build that offered it
    };
    for (const auto& start : cases) {
        TestGame game({.BeforeLaunch = [&](Host& host) {
            host.Device().Language = start.Device;
            host.Preferences().SetText("settings_LocalizationHelper.CurrentLanguage", start.Chosen);
        }});

        game.Tap("_btnSetting");

        EXPECT_EQ(game.Text("SettingPage/Main/Title"), start.Title) << ToString(start.Device);
    }
}

TEST(Start, TheLaunchMusicFadesOutAndThenTheMapsFadesIn)
{
    TestGame game({.WaitsForLaunch = false});
    const auto loudness = [](float volume, float full) {
        return volume == 0 ? "off" : (volume < full ? "low" : "full");
    };
    const AudioConfig& audio = AudioConfig::Instance();

    std::vector<std::string> heard; // launch music, then map music
    game.PlayUntil([&] {
        const std::string now = Fill("{0} {1}", loudness(VolumeOf("sounds/LoginBGM"), audio.LoginBGMVolume),
            loudness(VolumeOf("sounds/MainBGM"), audio.MainBGMVolume));
        if (heard.empty() || heard.back() != now)
            heard.push_back(now);
        return now == "off full";
    });

    EXPECT_THAT(
        heard, testing::ElementsAre("off off", "low off", "full off", "low off", "off off", "off low", "off full"));
}

TEST(Start, TheBuildsTargetAndBranchChooseAmongTheVariantsOfAConfiguration)
{
    const std::pair<const char*, const char*> builds[] = {
        {R"({"_gameBranch": "A"})", "50"},
        {R"({"_gameBranch": "B"})", "222"},
        {R"({"_gameBranch": "B", "_sdkTarget": "Android_GooglePlay"})", "333"},
    };
    for (const auto& build : builds) {
        TestGame game({.BeforeLaunch = [&](Host& host) {
            Assets& assets = host.Assets();
            assets.AddResource("BuildRuntimeConfig", build.first);
            assets.AddResource("GameConfigs/AccountConfig_B", R"({"DefaultAccountCurrency": {"Diamond": "222"}})");
            assets.AddResource(
                "GameConfigs/AccountConfig_Android_GooglePlay", R"({"DefaultAccountCurrency": {"Diamond": "333"}})");
        }});

        EXPECT_EQ(game.Text("TopInfoPage/Diamonds"), build.second) << build.first;
    }
}

} // namespace

TEST(TestVerbs, GivenStarsOutliveARestartAndADayLaterThePlayerIsHome)
{
    TestGame game;
    game.ReachRating(2);
    game.KillAndRestart();
    EXPECT_EQ(game.Account().GlobalRating(), 2);

    game.PassDays();
    EXPECT_TRUE(game.IsIn(AppLogic::AppStateId::Sim_MainPageState));
    EXPECT_THROW(game.IsShown("MainPage/NoSuchButton"), std::invalid_argument);
}
