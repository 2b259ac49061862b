/*
 * Checks how the performance manager chooses quality, level of detail and draw interval. The
 * fixture gives it an empty configuration, so its defaults apply. RunMap supplies the cameras and
 * hooks the manager into the frame loop, after which the tests just run frames, change the view
 * and read the outcome.
 */
#include "framework/FrameworkHost.h"
#include "framework/performance/PerformanceManager.h"
#include "framework/utility/GameSettingsPrefs.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Graphics.h"
#include "platform/host/FrameLoop.h"
#include "platform/host/Input.h"
#include "platform/scene/SceneObject.h"

#include <gtest/gtest.h>

using namespace Platform;
using namespace Vornet;

namespace {

class Governor : public testing::Test {
protected:
    Governor() { host.Configure("PerformanceConfig", "{}"); }

    // Returns the virtual camera, which the tests zoom or move to provoke a reaction.
    VirtualCamera& RunMap()
    {
        auto& view = *host.Make(R"({"components": {"VirtualCamera": {}}})").Get<VirtualCamera>();
        PerformanceManager::Init();
        PerformanceManager::SetCurrentCamera(host.Make(R"({"components": {"Camera": {}}})").Get<Camera>());
        PerformanceManager::SetCurrentVirtualCamera(&view);
        host->FrameLoop().InsertAfter(Phase::Update, "map", &PerformanceManager::Update);
        return view;
    }

    FrameworkHost host;
};

} // namespace

TEST_F(Governor, OnlyThePlayersChoiceOfQualityIsSaved)
{
    GameSettingsPrefs::SetInt("PerformanceManager.QualityLevel", 5);
    PerformanceManager::Init();
    // The saved 5 comes out as level 2, but that correction must not overwrite the preference.
    EXPECT_EQ(PerformanceManager::CurrQualityLevelIndex(), 2);
    EXPECT_EQ(GameSettingsPrefs::GetInt("PerformanceManager.QualityLevel"), 5);

    PerformanceManager::SetQualityLevel(0);
    host.Relaunch();
    PerformanceManager::Init();
    EXPECT_EQ(Graphics::Current().QualityLevel(), 0);
}

TEST_F(Governor, DetailFollowsTheZoomButCharactersStayCoarseAtAPoorRate)
{
    std::pair<int, int> detail; // of characters and scene
    PerformanceManager::SetLodTargets({[&](int lod) { detail.first = lod; }, [&](int lod) { detail.second = lod; }});
    VirtualCamera& view = RunMap();
    // Runs three seconds at the given rate before zooming, for example 75 frames of 0.04 s at 25
    // fps, so that the manager has that rate behind it when the size changes.
    const auto zoom = [&](float size, int fps) {
        for (int frame = 0; frame < 3 * fps; ++frame)
            host->Step(1.0f / fps);
        view.Lens.OrthographicSize = size;
        host.Step(2);
        return detail;
    };

    // The detail changes between sizes 11.9 and 12. At 25 fps even size 5 refines just the scene,
    // and the characters stay at 1.
    EXPECT_EQ(zoom(12, 60), std::pair(1, 1));
    EXPECT_EQ(zoom(11.9f, 60), std::pair(0, 0));
    EXPECT_EQ(zoom(30, 25), std::pair(1, 1));
    EXPECT_EQ(zoom(5, 25), std::pair(1, 0));
}

TEST_F(Governor, AnIdleViewIsDrawnEverySecondFrameUntilSomethingStirs)
{
    VirtualCamera& view = RunMap();
    // Switching demand rendering off must come last: nothing switches it on again, so a later
    // round would not get back to an interval of 2.
    const std::function<void()> stirs[] = {
        [&] { view.Object().SetPosition({0.01f, 0, 0}); },
        [&] { host->Input().PressKey(Key::Other); },
        [] { PerformanceManager::SetDemandRenderingEnable(false); },
    };
    for (const auto& stir : stirs) {
        // The interval is still 1 after 7.5 seconds of rest and 2 after 8.5, so the limit lies
        // between them.
        host.Play(7.5f);
        EXPECT_EQ(Graphics::Current().DrawInterval(), 1);
        host.Play(1);
        EXPECT_EQ(Graphics::Current().DrawInterval(), 2);

        stir();
        host.Step();
        EXPECT_EQ(Graphics::Current().DrawInterval(), 1);
        // Matters for the round that pressed the key, so that it isn't held down during the next
        // rest.
        host->Input().ReleaseKey(Key::Other);
    }
}
