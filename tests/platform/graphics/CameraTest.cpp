#include "platform/graphics/Camera.h"

#include "platform/graphics/Gestures.h"
#include "platform/graphics/GroundBounds.h"
#include "platform/scene/SceneObject.h"
#include "support/TestHost.h"

#include <gtest/gtest.h>

using namespace Platform;

namespace {

bool IsNear(const Vec3& a, const Vec3& b)
{
    return glm::distance(a, b) < 0.01f;
}

TEST(Camera, ScreenPointsAndWorldPointsLeadToEachOther)
{
    TestHost host;
    auto& camera =
        *host.Make(R"({ "at": [0, 10, -10], "turn": [45, 0, 0], "components": { "Camera": {} } })").Get<Camera>();

    for (const bool orthographic : {true, false}) {
        camera.Lens.Orthographic = orthographic;
        const Vec3 eastAndNorth(1, 0, 2);
        const Vec3 screen = camera.WorldToScreen(eastAndNorth);
        const Vec4 clip = camera.WorldToClip() * Vec4(eastAndNorth, 1);

        EXPECT_TRUE(IsNear(camera.ScreenToGround({540, 1170}, 0), Vec3(0)));
        EXPECT_GT(screen.x, 540);
        EXPECT_GT(screen.y, 1170);
        EXPECT_TRUE(IsNear(camera.ScreenToGround(screen, 0), eastAndNorth));
        EXPECT_NEAR((clip.x / clip.w + 1) * 540, screen.x, 0.1f);
        EXPECT_NEAR((clip.y / clip.w + 1) * 1170, screen.y, 0.1f);
    }
}

TEST(Camera, TakesTheViewOfTheHighestPriorityAtTheEndOfTheFrame)
{
    TestHost host;
    auto& camera = *host.Make(R"({ "components": { "Camera": {} } })").Get<Camera>();
    auto& first = *host.Make(R"({ "at": [1, 2, 3], "components": { "VirtualCamera": { "OrthographicSize": 22 } } })")
                       .Get<VirtualCamera>();
    auto& second =
        *host.Make(R"({ "components": { "VirtualCamera": { "OrthographicSize": 7 } } })").Get<VirtualCamera>();

    second.SetPriority(VirtualCamera::InUse);
    first.SetPriority(VirtualCamera::InUse);
    EXPECT_EQ(camera.Lens.OrthographicSize, 5);
    host.Step();
    EXPECT_EQ(camera.Lens.OrthographicSize, 22);
    EXPECT_EQ(camera.Object().Position(), Vec3(1, 2, 3));

    first.SetPriority(VirtualCamera::NotInUse);
    host.Step();
    EXPECT_EQ(camera.Lens.OrthographicSize, 7);
}

TEST(GroundBounds, PullsPointsOntoItsRectangleOrCircleAndKeepsTheirHeight)
{
    TestHost host;
    auto& bounds = *host.Make(R"({ "components": { "GroundBounds": { "Radius": 5 } }, "children": [
        { "name": "Rectangle", "at": [10, 0, 0], "components": { "BoxShape": { "Size": [4, 1, 8] } } } ] })")
                        .Get<GroundBounds>();

    EXPECT_TRUE(bounds.ClosestTo({11, 7, 3}).WasInside);
    EXPECT_FALSE(bounds.ClosestTo({0, 7, 3}).WasInside);
    EXPECT_TRUE(IsNear(bounds.ClosestTo({0, 7, 9}).Point, {8, 7, 4}));

    bounds.Rectangle = nullptr;
    EXPECT_TRUE(bounds.ClosestTo({0, 7, 3}).WasInside);
    EXPECT_TRUE(IsNear(bounds.ClosestTo({6, 7, 8}).Point, {3, 7, 4}));
}

TEST(Gestures, ASecondFingerPinchesWithoutMakingTheCentreJump)
{
    TestHost host;
    Gestures& gestures = Gestures::Current();
    const auto touch = [&](PointerAction action, Vec2 position, int finger) {
        host->Input().Send({action, position, finger});
        host.Step();
    };

    touch(PointerAction::Down, {100, 100}, 1);
    touch(PointerAction::Move, {200, 100}, 1);
    EXPECT_EQ(gestures.Centre() - gestures.LastCentre(), Vec2(100, 0));

    touch(PointerAction::Down, {400, 100}, 2);
    EXPECT_EQ(gestures.FingerCount(), 2);
    EXPECT_EQ(gestures.LastCentre(), Vec2(300, 100));
    touch(PointerAction::Move, {600, 100}, 2);
    EXPECT_FLOAT_EQ(gestures.PinchRatio(), 0.5f);

    touch(PointerAction::Up, {200, 100}, 1);
    EXPECT_EQ(gestures.LastCentre(), Vec2(600, 100));
    EXPECT_EQ(gestures.PinchRatio(), 1);

    gestures.SwitchOn(false);
    host->Input().TurnWheel(1);
    touch(PointerAction::Down, {100, 100}, 1);
    EXPECT_EQ(gestures.FingerCount(), 0);
    EXPECT_EQ(gestures.Wheel(), 0);
}

TEST(Gestures, AFingerThatBeganOnUiNeverCounts)
{
    TestHost host;
    host.Make(R"({ "components": { "UiRect": {}, "Canvas": {} }, "children": [
        { "components": { "UiRect": { "Size": [200, 200] }, "Picture": { "TakesTouches": true } } } ] })");
    host.Step();

    host->Input().Send({PointerAction::Down, {540, 1170}});
    host.Step();
    EXPECT_TRUE(Gestures::Current().IsPointerOverUi());
    host->Input().Send({PointerAction::Move, {10, 10}});
    host.Step();

    EXPECT_EQ(Gestures::Current().FingerCount(), 0);
    EXPECT_FALSE(Gestures::Current().IsButtonHeld(PointerButton::Left));
}

} // namespace
