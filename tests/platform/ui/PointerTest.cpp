#include "Screen.h"

#include "platform/content/Types.h"
#include "platform/graphics/Gestures.h"
#include "platform/host/Input.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/ScrollView.h"
#include "platform/ui/controls/TextInput.h"
#include "platform/ui/controls/Toggle.h"
#include "support/TestHostUi.h"

using namespace Platform;

namespace {

constexpr Vec2 Middle{540, 1170};

void Finger(Screen& screen, PointerAction action, Vec2 fromMiddle = {0, 0}, int id = 1)
{
    screen->Input().Send({action, Middle + fromMiddle, id});
    screen.Step();
}

void Swipe(Screen& screen, Vec2 from, Vec2 to)
{
    Finger(screen, PointerAction::Down, from);
    Finger(screen, PointerAction::Move, to);
    Finger(screen, PointerAction::Up, to);
}

struct Building final : Component, Selectable {
    int Taps = 0;
    SceneObject* Opens = nullptr;

    void Selected() override
    {
        ++Taps;
        if (Opens)
            Opens->SetActive(true);
    }
};

} // namespace

TEST(Pointer, TheTopmostThingThatTakesTouchesGetsTheTap)
{
    const std::string button = R"({ "name": "Btn", "components": { "UiRect": { "Size": 40 }, "Button": {} } })";
    const std::string paper = R"({ "components": { "Picture": { "TakesTouches": true } } })";
    const auto within = [](const std::string& components, const std::string& child) {
        return R"({ "components": { )" + components + R"( }, "children": [)" + child + "] }";
    };
    const std::pair<std::string, bool> cases[] = {
        {paper + "," + button, true},
        {button + "," + paper, false},
        {button + R"(, { "components": { "Picture": {} } })", true},
        {button + "," + within(R"("UiGroup": { "BlocksTouches": false })", paper), true},
        {within(R"("UiGroup": { "TakesInput": false })", button), false},
        {within(R"("Canvas": { "Order": 1 })", button) + "," + paper, true},
        {within(R"("UiRect": { "Size": 80 }, "Mask": {})", button), false},
    };
    for (const auto& [children, clicks] : cases) {
        Screen screen;
        screen.Show(children);
        bool clicked = false;
        screen.Get<Button>("Btn").OnClick([&] { clicked = true; });

        Swipe(screen, {45, 0}, {45, 0}); // beside its picture, but within the least touch area

        EXPECT_EQ(clicked, clicks) << children;
    }
}

TEST(Pointer, AClickNeedsTheSameWorkingControlFromDownToUp)
{
    Screen screen;
    screen.Show(R"({ "name": "Page", "components": { "UiGroup": {} },
        "children": [ { "name": "Btn", "components": { "UiRect": { "Size": 200 }, "Button": {} } } ] })");
    int clicks = 0;
    screen.Get<Button>("Btn").OnClick([&] { ++clicks; });

    Swipe(screen, {0, 0}, {300, 0});
    Swipe(screen, {300, 0}, {0, 0});
    Finger(screen, PointerAction::Down);
    screen.Get<UiGroup>("Page").TakesInput = false;
    screen.Step();
    EXPECT_FALSE(Ui::Press("Btn"));
    screen.Get<UiGroup>("Page").TakesInput = true;
    Finger(screen, PointerAction::Up);
    EXPECT_EQ(clicks, 0);

    Swipe(screen, {0, 0}, {60, 0});
    EXPECT_EQ(clicks, 1);

    // Two fingers claim at once, and the first claim takes the page away.
    screen.Get<Button>("Btn").OnClick([&] { screen.Object("Page").Destroy(); });
    for (const PointerAction action : {PointerAction::Down, PointerAction::Up})
        for (const int id : {1, 2})
            screen->Input().Send({action, Middle, id});
    screen.Step();
    EXPECT_EQ(clicks, 2);
}

TEST(Pointer, APriceTakesNoSecondTapOnWhatLayAboveItUntilJustNow)
{
    Screen screen;
    screen.Show(R"({ "name": "Price", "components": { "UiRect": { "Size": 200 }, "Button": {}, "SecondTapGuard": {} } },
        { "name": "Page", "components": { "Button": {} } })");
    SceneObject& page = screen.Object("Page");
    page.Get<Button>()->OnClick([&] { page.SetActive(false); });
    int bought = 0;
    screen.Get<Button>("Price").OnClick([&] { ++bought; });

    Swipe(screen, {0, 0}, {20, 0}); // a tap that drifts a little
    Ui::TapAt(Middle); // before the next frame
    for (int longFrames = 0; longFrames < 2; ++longFrames)
        screen->Step(/*unscaledSeconds=*/1.0f);
    screen.Play(0.4f);
    Ui::TapAt(Middle);
    EXPECT_EQ(bought, 0);

    screen.Play(0.7f);
    Ui::TapAt(Middle);
    Ui::TapAt(Middle);
    EXPECT_EQ(bought, 2);

    page.SetActive(true);
    Ui::TapAt(Middle + Vec2(300, 0)); // closes it
    screen.Play(0.3f);
    Ui::TapAt(Middle); // again on the price, as before
    EXPECT_EQ(bought, 3);
}

TEST(Pointer, APriceWaitsUntilWhoTapsOnAndOnHasPaused)
{
    struct Tap {
        float SecondsLater;
        Vec2 FromMiddle;
    };
    const Vec2 price{0, 0}, paper{0, 120}, beside{150, 0}, farAway{300, 0};
    const std::tuple<const char*, std::vector<Tap>, int> cases[] = {
        {"taps on", {{0, price}, {0.5f, price}, {0.5f, price}, {0.5f, price}}, 0},
        {"pauses", {{0, price}, {0.5f, price}, {0.5f, price}, {0.7f, price}}, 1},
        {"slips off once", {{0, price}, {0.2f, paper}, {0.4f, price}}, 0},
        {"uses both thumbs", {{0, price}, {0.2f, farAway}, {0.4f, price}}, 0},
        {"insists on the price", {{0, beside}, {0.4f, price}, {0.4f, price}}, 1},
        {"has a quick second thumb", {{0, farAway}, {0.1f, price}, {0.3f, price}}, 0},
        {"has seen the price", {{0, farAway}, {0.3f, price}}, 1},
    };
    for (const auto& [player, taps, purchases] : cases) {
        Screen screen;
        screen.Show(R"({ "components": { "Picture": { "TakesTouches": true } } },
            { "name": "Price", "components": { "UiRect": { "Size": 200 }, "Button": {}, "SecondTapGuard": {} } },
            { "name": "Page", "components": { "Button": {} } })");
        screen.Get<Button>("Page").OnClick([&] { screen.Object("Page").SetActive(false); });
        int bought = 0;
        screen.Get<Button>("Price").OnClick([&] { ++bought; });

        for (const Tap& tap : taps) {
            screen.Play(tap.SecondsLater);
            Ui::TapAt(Middle + tap.FromMiddle);
        }
        EXPECT_EQ(bought, purchases) << "by who " << player;
    }
}

TEST(Pointer, APriceTakesTapsOnAndOnFromWhoCanOnlyMeanIt)
{
    Screen screen;
    screen.Show(R"({ "name": "Price", "components": { "UiRect": { "Size": 200 }, "Button": {}, "SecondTapGuard": {} } },
        { "name": "Page", "components": { "UiGroup": {}, "Button": {} } })");
    SceneObject& page = screen.Object("Page");
    int bought = 0;
    screen.Get<Button>("Price").OnClick([&] { ++bought; });
    const auto closePageAndTapOn = [&](Vec2 fromMiddle, int taps) {
        page.SetActive(true);
        page.Get<UiGroup>()->TakesInput = true;
        Ui::TapAt(Middle + fromMiddle);
        page.Get<UiGroup>()->TakesInput = false; // while it closes
        screen.Play(0.15f);
        Ui::TapAt(Middle); // too early, or the second half of a double click
        screen.Play(0.05f);
        page.SetActive(false);
        for (int tap = 0; tap < taps; ++tap) {
            screen.Play(0.25f);
            Ui::TapAt(Middle);
        }
    };

    closePageAndTapOn({300, 0}, 2); // where nothing is for sale
    EXPECT_EQ(bought, 2);
    for (const int expected : {3, 4}) { // beside the price that was paid just before
        closePageAndTapOn({150, 0}, 2);
        EXPECT_EQ(bought, expected);
    }
    closePageAndTapOn({0, 0}, 3); // above it, so that these may still be meant for the page
    EXPECT_EQ(bought, 4);
    screen.Play(0.25f);
    Ui::TapAt(Middle);
    EXPECT_EQ(bought, 5);
}

TEST(Pointer, APriceIsNewAgainWhenATapHasOpenedIt)
{
    Screen screen;
    screen->Types().Add<Building>();
    screen.Show(R"({ "name": "Others", "components": { "Button": {} } },
        { "name": "Price", "components": { "UiRect": { "Size": 200 }, "Button": {}, "SecondTapGuard": {} } })");
    const SceneObject& map = screen.Make(R"({ "layer": "Sim", "components": { "Camera": {} },
        "children": [ { "at": [0, 0, 9], "components": { "BoxShape": {}, "Building": {} } } ] })");
    SceneObject &price = screen.Object("Price"), &others = screen.Object("Others");
    int bought = 0;
    price.Get<Button>()->OnClick([&] { ++bought; });
    others.Get<Button>()->OnClick([&] { price.SetActive(true); });
    map.FirstBelow<Building>()->Opens = &price;

    for (const bool isOnMap : {false, true}) {
        screen.Play(1);
        Ui::TapAt(Middle);
        screen.Play(1);
        others.SetActive(!isOnMap);
        price.SetActive(false);
        for (int tap = 0; tap < 5; ++tap) { // the first one opens another offer
            Ui::TapAt(Middle);
            screen.Play(0.25f);
        }
        EXPECT_EQ(bought, isOnMap ? 2 : 1);
    }
}

TEST(Pointer, WhatUndoesATapIsSilentForAMomentOnly)
{
    Screen screen;
    screen.Show(R"({ "name": "Beside", "components": { "Button": {}, "MomentGuard": {} } },
        { "name": "Open", "components": { "Button": {} } })");
    screen.Get<Button>("Open").OnClick([&] { screen.Object("Open").SetActive(false); });
    int closed = 0;
    screen.Get<Button>("Beside").OnClick([&] { ++closed; });

    for (const int expected : {0, 0, 0, 1, 2}) { // without a pause
        Ui::TapAt(Middle);
        EXPECT_EQ(closed, expected);
        screen.Play(0.2f);
    }
}

TEST(Pointer, APriceThatWasScrolledUnderTheFingerTakesATapAtOnce)
{
    Screen screen;
    screen.Show(R"({ "name": "List", "components": { "UiRect": { "Size": 160 }, "ScrollView": { "Inertia": false } },
        "children": [ { "name": "Content", "components": { "UiRect": { "Anchor": "StretchTop", "Size": [0, 480] }, "UiColumn": {} },
            "children": [ { "repeat": 3, "components": { "UiRect": { "Size": 160 }, "Button": {}, "SecondTapGuard": {} } } ] } ] })");
    int bought = 0;
    for (Button* price : screen.Object("List").AllBelow<Button>())
        price->OnClick([&] { ++bought; });

    Ui::TapAt(Middle);
    Swipe(screen, {0, 0}, {0, 160});
    Ui::TapAt(Middle);
    EXPECT_EQ(bought, 2);

    screen->Input().TurnWheel(-1);
    screen.Step();
    Ui::TapAt(Middle);
    EXPECT_EQ(bought, 3);
}

TEST(Pointer, ADragBelongsToTheListWhichGlidesAndSpringsBack)
{
    Screen screen;
    screen.Show(R"({ "name": "List", "components": { "UiRect": { "Size": 600 }, "Mask": {}, "ScrollView": {} },
        "children": [ { "name": "Content", "components": { "UiRect": { "Anchor": "StretchTop", "Size": [0, 1600] }, "Toggle": {} } } ] })");
    ScrollView& list = screen.Get<ScrollView>("List");
    Toggle& toggle = screen.Get<Toggle>("Content");

    Swipe(screen, {0, 0}, {0, 9});
    EXPECT_TRUE(toggle.Value());

    list.Inertia = false;
    Swipe(screen, {0, 0}, {0, 250});
    screen.Play(1);
    EXPECT_TRUE(toggle.Value());
    EXPECT_NEAR(list.Position(), 0.25f, 0.001f);

    list.Inertia = true;
    Swipe(screen, {0, 0}, {0, 250});
    screen.Play(2);
    EXPECT_NEAR(list.Offset(), 1000, 0.1f);

    Swipe(screen, {0, 0}, {0, -250});
    Swipe(screen, {0, 0}, {0, 0}); // stops it, and presses nothing
    const float caughtAt = list.Offset();
    screen.Play(1);
    EXPECT_FLOAT_EQ(list.Offset(), caughtAt);
    EXPECT_TRUE(toggle.Value());
}

TEST(Pointer, ASidewaysListFollowsFingerAndWheelAlongItsOwnAxis)
{
    Screen screen;
    screen.Show(R"({ "name": "List",
        "components": { "UiRect": { "Size": 600 }, "ScrollView": { "Direction": "Sideways", "Inertia": false } },
        "children": [ { "name": "Content", "components": { "UiRect": { "Anchor": "StretchLeft", "Size": [1600, 0] } } } ] })");

    Swipe(screen, {0, 0}, {-250, 100});
    EXPECT_EQ(screen.Box("Content"), (std::vector{-10, 870, 1600, 600}));

    screen->Input().TurnWheel(-100);
    screen.Step();
    EXPECT_FLOAT_EQ(screen.Get<ScrollView>("List").Position(), 1);
}

TEST(Pointer, OnlyAStillFingerBesideAllPagesTapsTheNearestBuilding)
{
    Screen screen;
    screen->Types().Add<Building>();
    screen.Show(
        R"({ "components": { "UiRect": { "Position": [0, 200], "Size": 100 }, "Picture": { "TakesTouches": true } } },
           { "name": "Bubble", "active": false, "components": { "Button": {} } })");
    const auto buildings = screen
                               .Make(R"({ "layer": "Sim", "components": { "Camera": {} }, "children": [
        { "at": [[0, 0, 20], [0, 0, 10]], "components": { "BoxShape": { "Size": 4 }, "Building": {} } },
        { "at": [0, 0, 5], "layer": "Default", "components": { "BoxShape": {}, "Building": {} } } ] })")
                               .AllBelow<Building>();

    Swipe(screen, {0, 200}, {0, 200});
    Swipe(screen, {0, 0}, {30, 0});
    Gestures::Current().SwitchOn(false);
    Swipe(screen, {0, 0}, {0, 0});
    Gestures::Current().SwitchOn(true);
    Swipe(screen, {0, 0}, {5, 0});

    SceneObject& bubble = screen.Object("Bubble");
    bubble.SetActive(true);
    bubble.Get<Button>()->OnClick([&] { bubble.Destroy(); });
    for (int click = 0; click < 3; ++click) // the later ones fall where it was
        Swipe(screen, {0, 0}, {0, 0});

    EXPECT_EQ(buildings.at(0)->Taps, 0);
    EXPECT_EQ(buildings.at(1)->Taps, 1);
    EXPECT_EQ(buildings.at(2)->Taps, 0);
}

TEST(Pointer, ABubbleInTheWorldIsPressedThroughTheCameraAndLiesBelowThePages)
{
    Screen screen;
    screen.Show(R"({ "name": "Paper", "active": false, "components": { "Picture": { "TakesTouches": true } } })");
    screen.Make(R"({ "turn": [40, 315, 0], "components": { "Camera": { "OrthographicSize": 11.7 } }, "children": [
        { "at": [0, 0, 50], "scale": 0.02, "components": { "Canvas": { "Kind": "World", "Order": 9 } }, "children": [
            { "name": "Bubble", "components": { "UiRect": { "Position": [100, 0], "Size": 100 }, "Button": {} } } ] } ] })");

    const Rect area = Ui::Find("Bubble")->Get<UiRect>()->ScreenRect();
    EXPECT_LT(glm::distance(area.Centre(), Middle + Vec2(200, 0)), 0.1f);
    EXPECT_NEAR(area.Size().x, 200, 0.1f);
    EXPECT_TRUE(Ui::Press("Bubble"));
    screen.Object("Paper").SetActive(true);
    EXPECT_FALSE(Ui::Press("Bubble"));
}

TEST(TextInput, TakesWholeCharactersUpToItsLimitWhileSelected)
{
    Screen screen;
    screen.Show(R"({ "name": "Field", "components": { "UiRect": { "Size": 200 }, "TextInput": { "Limit": 4 } },
        "children": [ { "name": "TypedText", "components": { "Label": {} } } ] })");
    const auto type = [&](std::string_view text) {
        screen->Input().Type(text);
        screen.Step();
        return Ui::TextOf("Field");
    };

    EXPECT_EQ(type("a"), "");
    ASSERT_TRUE(Ui::Press("Field"));
    EXPECT_EQ(type("ab機😀"), "ab機");
    for (const char* keysOfOneFrame : {"", "x"}) {
        screen->Input().Type(keysOfOneFrame);
        screen->Input().PressKey(Key::Backspace);
    }
    EXPECT_EQ(type(""), "ab");
    Ui::TapAt({0, 0});
    EXPECT_EQ(type("c"), "ab");
}

TEST(TextInput, TellsTheWindowWhereTheTextGoes)
{
    Screen screen;
    screen.Show(R"({ "name": "Field", "components": { "UiRect": { "Size": 200 }, "TextInput": {} },
        "children": [ { "name": "TypedText", "components": { "Label": {} } } ] })");
    const auto place = [&] {
        screen.Step();
        return screen->Input().TextField();
    };

    EXPECT_FALSE(place());
    ASSERT_TRUE(Ui::Press("Field"));
    EXPECT_EQ(place(), (Rect{Middle - 100.0f, Middle + 100.0f}));
    screen.Object("Field").Get<UiRect>()->SetX(50);
    EXPECT_EQ(place()->Centre(), Middle + Vec2(50, 0));
    Ui::TapAt({0, 0});
    EXPECT_FALSE(place());
}
