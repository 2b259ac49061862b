#include "content/ContentBuild.h"
#include "content/TextFiles.h"
#include "content/packages/Packages.h"
#include "content/sounds/Score.h"
#include "content/texts/Texts.h"
#include "framework/FrameworkHost.h"
#include "framework/assets/AssetPathRef.h"
#include "framework/assets/Manifest.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "platform/sound/SoundClip.h"

#include <gmock/gmock.h>

#include <fstream>

using namespace Content;
using namespace Platform;
using namespace Vornet;
using testing::ElementsAre;

namespace {

using Sources = std::map<std::string, std::string>;

/// Two maps that share a bench, and a page.
const Sources Airport = {
    {"bundles.json", R"({"BuiltIn": ["scenes/Launch"], "One": ["scenes/One"], "Two": ["scenes/Two"], "Core": [""]})"},
    {"packages.json", R"({"Map_1": ["One"], "Map_2": ["Two"]})"},
    {"addresses.json", R"({"Seat": "props/Bench"})"},
    {"configs/BuildRuntimeConfig.json", "{}"},
    {"configs/LocalizationConfig.json", R"({"FallbackLanguage": "en", "EnableLanguages": ["en", "zh-Hant"]})"},
    {"configs/LocalizationFontConfig.json", R"({"FontTypes": {"Main": {"FontStyles": {"Plain": {}}}}})"},
    {"texts/en.json", R"({"Count": "{0} of {1}"})"},
    {"texts/zh-Hant.json", R"({"Count": "{1} 之 {0}"})"},
    {"pages/Help.json", R"({"components": {"UiRect": {}, "Label": {},
        "LocalizationText": {"IDT": "Count", "FontTypeName": "Main", "FontStyleName": "Plain"}}})"},
    {"props/Bench.json", "{}"},
    {"scenes/Launch.json", R"({"children": []})"},
    {"scenes/One.json", R"({"children": [{"template": "props/Bench", "name": "FirstBench"}]})"},
    {"scenes/Two.json", R"({"children": [{"template": "props/Bench"}]})"},
};

class BuiltContent : public testing::Test {
protected:
    ~BuiltContent() override { std::filesystem::remove_all(folder); }

    std::vector<std::string> Build(const Sources& sources)
    {
        for (const auto& [name, text] : sources) {
            std::filesystem::create_directories((folder / "sources" / name).parent_path());
            std::ofstream(folder / "sources" / name) << text;
        }
        FrameworkHost tool;
        ContentBuild build(folder / "sources", folder / "built");
        for (const auto step : {BuildConfigs, BuildTexts, BuildTrees, CheckEverythingLoads, BuildManifest, CheckTexts})
            step(build);
        build.Finish();
        return build.Refusals();
    }

    void Launch()
    {
        ASSERT_THAT(Build(Airport), ElementsAre());
        host.emplace(HostOptions{.ContentFolder = folder / "built"});
        RegisterFrameworkTypes((*host)->Types());
        GameAssetHelper::Init();
    }

    template <class T> void Await(Task<T> task)
    {
        const Running<> running = Start(AsTask(std::move(task)));
        ASSERT_TRUE(host->PlayUntil([&] { return !running.IsRunning(); }, 1));
    }

    const std::filesystem::path folder = testing::TempDir() + "airport-packages-" + std::to_string(getpid());
    std::optional<TestHost> host;
};

} // namespace

TEST_F(BuiltContent, ASharedBundleStaysUntilItsLastPackageGoes)
{
    Launch();
    const AssetPathRef benchRef("props/Bench");
    EXPECT_TRUE(benchRef.IsValid());
    EXPECT_FALSE(AssetPathRef("props/Table").IsValid());
    EXPECT_EQ(benchRef.FindGameAsset<Template>(), nullptr);

    Await(GameAssetHelper::LoadScenePackage("Map_1", LoadMode::Add, "Map_1_One"));
    const Ref<Template> bench = benchRef.FindGameAsset<Template>();
    ASSERT_TRUE(bench);
    EXPECT_EQ(bench, GameAssetHelper::FindAsset<Template>("Seat"));
    EXPECT_EQ(bench, GameAssetHelper::FindAsset<Template>(benchRef.GetAssetGuid()));
    EXPECT_EQ(GameAssetHelper::FindAsset<SoundClip>("Seat"), nullptr);
    EXPECT_TRUE(GameAssetHelper::FindAsset<Template>("UIPages_Help"));
    EXPECT_TRUE((*host)->Scenes().Named("FirstBench"));

    Await(GameAssetHelper::LoadPackage("Map_2"));
    Await(GameAssetHelper::LoadPackage("Map_2")); // requests aren't counted
    Await(GameAssetHelper::UnloadSceneAsync("Map_1_One"));
    GameAssetHelper::UnloadGameAssetPackage("Map_1");
    host->Step();
    EXPECT_FALSE((*host)->Scenes().Named("FirstBench"));
    EXPECT_FALSE((*host)->Assets().IsBundleOpen("One"));
    EXPECT_TRUE(bench);

    GameAssetHelper::UnloadGameAssetPackage("Map_2");
    host->Step();
    EXPECT_FALSE(bench);
}

TEST_F(BuiltContent, AnUnreadableBundleFailsItsWaiterAndCanBeTriedAgain)
{
    Launch();
    std::filesystem::rename(folder / "built/AssetBundles/One", folder / "aside");
    Await(GameAssetHelper::LoadPackage("Map_1"));
    EXPECT_TRUE(host->TookError("游戏资产包[Map_1]加载失败！AssetBundle[One]"));
    EXPECT_TRUE(host->TookError("The bundle One can't be read"));
    host->Step();
    EXPECT_FALSE((*host)->Assets().IsBundleOpen("Core"));

    std::filesystem::rename(folder / "aside", folder / "built/AssetBundles/One");
    Await(GameAssetHelper::LoadScenePackage("Map_1", LoadMode::Add, "Map_1_One"));
    EXPECT_TRUE((*host)->Scenes().Named("FirstBench"));
}

TEST_F(BuiltContent, WhatCantBeLoadedSaysWhy)
{
    Launch();
    Await(GameAssetHelper::LoadPackage("Map_3"));
    EXPECT_TRUE(host->TookError("游戏资产包[Map_3]，不存在！"));
    Await(GameAssetHelper::LoadSceneAsync("Map_3_Three", LoadMode::Add));
    EXPECT_TRUE(host->TookError("资产别名[Map_3_Three]不存在"));
    Await(GameAssetHelper::LoadSceneAsync("Map_1_One", LoadMode::Add));
    EXPECT_TRUE(host->TookError("没有找到名为[scenes/One]的场景"));
    Await(GameAssetHelper::UnloadSceneAsync("Map_1_One"));
    EXPECT_TRUE(host->TookError("此场景没有被加载过[scenes/One]"));

    AssetBundleRuntimeConfig::Instance().Manifest->Init(/*enableCdn=*/true);
    Await(GameAssetHelper::LoadPackage("Map_1"));
    EXPECT_TRUE(host->TookError("remote delivery"));
}

TEST(Scores, NotesSoundAtTheirPitchAndStepAndALoopWrapsRound)
{
    EXPECT_NEAR(FrequencyOf("Bb3"), 233.08, 0.01);
    EXPECT_NEAR(FrequencyOf("F#5"), 739.99, 0.01);
    EXPECT_THROW(FrequencyOf("H4"), std::runtime_error);

    Score score{.Seconds = 2, .Step = 1, .Loop = true};
    score.Voices = {{.Synth = "synth 1.5 sine x2 vol 0.6", .Notes = {". | A3"}}};
    const std::vector<float> samples = Render(score);

    std::vector<int> wavesPerHalfSecond(4);
    for (size_t i = 1; i < samples.size(); ++i)
        wavesPerHalfSecond.at(2 * i / SoundClip::Rate) += samples[i - 1] < 0.3f && samples[i] >= 0.3f;
    EXPECT_THAT(wavesPerHalfSecond, ElementsAre(220, 0, 220, 220));

    score.HalfRate = true;
    const std::vector<float> half = Render(score);
    ASSERT_EQ(half.size(), samples.size() / 2);
    for (size_t i = 0; i < half.size(); ++i)
        ASSERT_NEAR(half[i], samples[2 * i], 0.01) << i;

    score.Voices.push_back(score.Voices.front());
    EXPECT_THROW(Render(score), std::runtime_error); // too loud
    score.Voices.back().Notes = {". | A3ppp"};
    EXPECT_NEAR(std::ranges::max(Render(score)) / std::ranges::max(samples), 1.25, 0.01);
}
