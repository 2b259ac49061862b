/*
 * Drives the map camera with simulated fingers, a mouse wheel and zone pages, and checks where it
 * ends up. Positions are compared on the ground plane: a pixel is projected to the ground before a
 * gesture and looked up again after it, which shows whether the map followed the finger. The tests
 * play on for a second or more before they measure, because glides, focus moves and the pull back
 * to the boundary take time. The later ones cover the scripted zoom, which takes input away for
 * its duration and has to give it back.
 */
#include "Airport.h"
#include "Hands.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/GroundBounds.h"
#include "platform/host/Input.h"
#include "platform/ui/UiRect.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/camera/SimMainCameraFocusBox.h"
#include "support/TestHostUi.h"

using namespace Airport;

namespace {

// The middle of a screen 1080 pixels wide and 2340 high.
constexpr Vec2 Middle{540, 1170};

SimMainCamera& MapCamera()
{
    return *TheSim().MainCamera;
}

GroundBounds& Boundary()
{
    return *MapCamera().Object().Get<GroundBounds>();
}

Vec3 GroundAt(Vec2 pixel)
{
    return Camera::Main()->ScreenToGround(pixel, 0);
}

/// Moves each finger from its first pixel to its second within ten frames, holds still if told so, and lifts them.
void Swipe(TestGame& game, const std::vector<std::pair<Vec2, Vec2>>& fingers, float holdSeconds)
{
    // Events for all fingers go out before the single step, so a pinch reaches the game as one
    // movement within a frame. Ids start at 1 and stay the same from Down to Up.
    const auto send = [&](PointerAction action, float share) {
        for (int id = 0; const auto& [from, to] : fingers)
            game->Input().Send({action, glm::mix(from, to, share), ++id});
        game.Step();
    };
    send(PointerAction::Down, 0);
    for (int frame = 1; frame <= 10; ++frame)
        send(PointerAction::Move, static_cast<float>(frame) / 10);
    // Resting before the lift takes the speed out of the drag; with 0 the finger leaves while
    // moving and the camera glides on.
    if (holdSeconds > 0)
        game.Play(holdSeconds);
    send(PointerAction::Up, 1);
}

/// The pixels that a box covers.
Rect OnScreen(const Bounds& box)
{
    const Camera& camera = *Camera::Main();
    const Bounds clip = box.Transformed(camera.WorldToClip());
    const Vec2 half = Vec2(camera.PixelWidth(), camera.PixelHeight()) / 2.0f;
    // Clip space runs from -1 to 1, so adding one and multiplying by half the size gives pixels:
    // at a width of 1080, 0 becomes 540 and 0.5 becomes 810.
    return {(Vec2(clip.Min) + 1.0f) * half, (Vec2(clip.Max) + 1.0f) * half};
}

TEST(MapCamera, TheGroundFollowsAFingerAndGlidesOnAfterAFlick)
{
    TestGame game;
    const Vec2 target = Middle + Vec2(200, -150);
    const Vec3 grabbed = GroundAt(Middle);

    Swipe(game, {{Middle, target}}, /*holdSeconds=*/0.2f);
    game.Play(2);
    EXPECT_LT(glm::distance(GroundAt(target), grabbed), 0.01f);
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState)) << "a drag chooses no zone";

    Swipe(game, {{target, Middle}}, /*holdSeconds=*/0);
    game.Play(5);
    const Vec2 glided = Vec2(Camera::Main()->WorldToScreen(grabbed)) - Middle;
    // The flick goes 200 pixels left and 150 up, so the glide has to carry the grabbed point
    // beyond the middle in that same direction.
    EXPECT_LT(glided.x, -50);
    EXPECT_GT(glided.y, 40);
}

TEST(MapCamera, StaysInsideItsBoundaryAndZoomRange)
{
    TestGame game;
    const Vec3 start = MapCamera().FinalOffset();

    // Eight swipes of 800 pixels ask for far more than the map allows, so the boundary decides
    // where the camera stops.
    for (int swipes = 0; swipes < 8; ++swipes)
        Swipe(game, {{Middle - Vec2(0, 400), Middle + Vec2(0, 400)}}, /*holdSeconds=*/0);
    game.Play(5);
    const Vec3 corner = MapCamera().FinalOffset();
    EXPECT_GT(glm::distance(corner, start), 10);
    EXPECT_LT(glm::distance(corner, start), 40);

    game->Input().Send({PointerAction::Move, Middle});
    // Turning the wheel down zooms out to 35 and turning it up zooms in to 5. Twenty frames are
    // enough to reach either limit, and the exact comparison shows that the size stops there.
    for (const auto [notches, size] : {std::pair(-3.0f, 35.0f), std::pair(3.0f, 5.0f)}) {
        for (int frame = 0; frame < 20; ++frame) {
            game->Input().TurnWheel(notches);
            game.Step();
        }
        EXPECT_EQ(Camera::Main()->Lens.OrthographicSize, size);
    }
}

TEST(MapCamera, APinchZoomsAboutTheFingers)
{
    TestGame game;
    const Vec2 centre = Middle + Vec2(100, 200);
    const Vec3 between = GroundAt(centre);
    const float size = MapCamera().Size();

    const Vec2 spread{100, 0};
    // The fingers go from 200 to 400 pixels apart, which doubles the scale and so halves the
    // orthographic size.
    Swipe(game, {{centre - spread, centre - 2.0f * spread}, {centre + spread, centre + 2.0f * spread}}, 0.2f);
    game.Play(2);

    EXPECT_NEAR(MapCamera().Size(), size / 2, 0.01f);
    EXPECT_LT(glm::distance(GroundAt(centre), between), 1);
}

TEST(MapCamera, FramesEveryZoneBetweenSheetAndTopBar)
{
    for (const PixelSize screen : {PixelSize(1080, 2340), PixelSize(1920, 1080)}) {
        TestGame game({.Host = {.ScreenWidth = screen.x, .ScreenHeight = screen.y}});
        for (const DevZoneModel* zone : TheSim().DevZoneModels().List()) {
            SCOPED_TRACE(testing::Message() << "zone " << zone->Id() << ", width " << screen.x);
            ASSERT_TRUE(Perform(game, ZonePageHands::OpenZone(zone->Id())));
            game.Play(1.1f);

            // Pixel heights grow upwards, so the free strip runs from the sheet's upper edge to
            // the top bar's lower one.
            const float sheet = Ui::Find("RectMainWindow")->Get<UiRect>()->ScreenRect().Max.y;
            const float topBar = Ui::Find("CameraFocusMask")->Get<UiRect>()->ScreenRect().Min.y;
            const Rect box = OnScreen(zone->Controller()->FocusBox()->Bounds());
            EXPECT_GE(box.Min.y, sheet - 1);
            EXPECT_LE(box.Max.y, topBar + 1);
            EXPECT_GE(box.Min.x, -1);
            EXPECT_LE(box.Max.x, screen.x + 1);
            // Fitting inside is not enough, as a camera too far away would manage that too: the
            // box must fill 85 percent of the strip in at least one direction.
            EXPECT_GT(std::max(box.Size().x / screen.x, box.Size().y / (topBar - sheet)), 0.85f);
        }
    }
}

TEST(MapCamera, IsHeldByAZonePageAndGoesBackAfterIt)
{
    TestGame game;
    const Vec3 before = MapCamera().FinalOffset();
    const float size = MapCamera().Size();

    ASSERT_TRUE(Perform(game, ZonePageHands::OpenZone(CheckIn)));
    game.Play(1.1f);
    // The page holds the map still while it is open, and closing it must restore both that freedom
    // and the earlier view.
    EXPECT_TRUE(MapCamera().DisableMoves());
    game.PressBack();
    game.Play(1.1f);

    EXPECT_FALSE(MapCamera().DisableMoves());
    EXPECT_LT(glm::distance(MapCamera().FinalOffset(), before), 0.01f);
    EXPECT_NEAR(MapCamera().Size(), size, 0.01f);
}

TEST(MapCamera, StaysOnTheAirportAfterAWalkThroughTheZones)
{
    TestGame game;
    for (const int id : {CheckIn, Forecourt})
        ASSERT_TRUE(Perform(game, ZonePageHands::OpenZone(id)));
    game.Play(1.1f);
    const auto edge = Boundary().ClosestTo(MapCamera().FinalOffset());
    // The case needs a focus that lies outside the boundary; otherwise going back would have
    // nothing to correct.
    ASSERT_FALSE(edge.WasInside);

    game.PressBack();
    game.Play(1.1f);

    EXPECT_EQ(MapCamera().Size(), 35);
    EXPECT_LT(glm::distance(MapCamera().FinalOffset(), edge.Point), 0.01f);
}

TEST(MapCamera, CanKeepTheCornersOfTheScreenInside)
{
    TestGame game;
    Boundary().Mode = GroundBoundsMode::CameraEdges;
    // This view puts the lower right corner of the screen well outside the boundary, which
    // overshoot() measures as the distance to the nearest allowed point.
    MapCamera().DirectSet({27, 0, 17}, 8);
    const auto overshoot = [] {
        const Vec3 corner = GroundAt({1080, 0});
        return glm::distance(Boundary().ClosestTo(corner).Point, corner);
    };

    // At an elasticity of 1 nothing pulls the view back, and at 0.9 the excess is gone within four
    // seconds.
    Boundary().Elasticity = 1;
    game.Play(2);
    EXPECT_GT(overshoot(), 5);

    Boundary().Elasticity = 0.9f;
    game.Play(4);
    EXPECT_LT(overshoot(), 0.01f);
}

TEST(MapCamera, ADragInAFrameOfNoTimeLeavesNoGlide)
{
    TestGame game;
    game->Input().Send({PointerAction::Down, Middle, 1});
    game.Step();
    game->Input().Send({PointerAction::Move, Middle + Vec2(200, 0), 1});
    // No time passes in this frame, so 200 pixels of movement yield no usable speed, and the lift
    // must not turn them into a glide.
    game->Step(0, 0);
    const Vec3 dragged = MapCamera().FinalOffset();
    game->Input().Send({PointerAction::Up, Middle + Vec2(200, 0), 1});
    game.Play(1);

    EXPECT_LT(glm::distance(MapCamera().FinalOffset(), dragged), 0.01f);
}

TEST(MapCamera, NoTouchGetsThroughTheZoomIn)
{
    TestGame game;
    Start(TheSim().PlayCameraZoomIn(82, 28, 1.5f, 0));
    game.Step(2);
    // The zoom starts at 82, far above the usual maximum of 35, so the normal range cannot apply
    // while it runs and is checked again at the end.
    EXPECT_GT(Camera::Main()->Lens.OrthographicSize, 60);
    EXPECT_FALSE(Ui::Press("_btnSetting"));

    game.Play(1.6f);
    EXPECT_FLOAT_EQ(Camera::Main()->Lens.OrthographicSize, 28);
    EXPECT_EQ(MapCamera().sizeMinMax, Vec2(5, 35));
    EXPECT_TRUE(Ui::Press("_btnSetting"));
}

TEST(MapCamera, AZoomInThatIsStoppedGivesControlBack)
{
    TestGame game;
    const auto zoom = Start(TheSim().PlayCameraZoomIn(82, 28, 1.5f, 0));
    game.Step(2);

    // Stopped midway, the task never reaches its last step, yet input and zoom range must come
    // back all the same.
    zoom.Stop();

    EXPECT_FALSE(MapCamera().isDisableInput);
    EXPECT_EQ(MapCamera().sizeMinMax, Vec2(5, 35));
    EXPECT_TRUE(Ui::Press("_btnSetting"));
}

} // namespace
