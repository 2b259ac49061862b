#include "Screen.h"

#include "platform/ui/UiTweens.h"
#include "platform/ui/text/Label.h"

#include <gmock/gmock.h>

using namespace Platform;
using testing::ElementsAre;

TEST(UiRect, AWiderWindowGivesMoreUnitsAndCornersKeepToTheirEdges)
{
    Screen screen({.ScreenWidth = 1000, .ScreenHeight = 1170});
    screen.Show(R"(
        { "name": "Corner", "components": { "UiRect": { "Anchor": "TopRight", "Position": [-40, -88], "Size": [200, 72] } } },
        { "name": "Strip", "components": { "UiRect": { "Anchor": "StretchBottom", "Size": [-80, 100] } } })");

    EXPECT_THAT(screen.Box("Corner"), ElementsAre(880, 1090, 100, 36));
    EXPECT_THAT(screen.Box("Strip"), ElementsAre(20, 0, 960, 50));
    EXPECT_EQ(screen.Get<UiRect>("Strip").Width(), 1920);
}

TEST(UiRect, FollowsItsObjectAndCarriesItsChildrenAtOnce)
{
    Screen screen;
    screen.Show(R"(
        { "name": "Panel", "components": { "UiRect": { "Anchor": "BottomLeft", "Size": 100 } },
          "children": [ { "name": "Tip", "components": { "UiRect": { "Anchor": "Right", "Size": 10 } } } ] })");
    UiRect& panel = screen.Get<UiRect>("Panel");

    panel.Object().SetPosition({0, 0, 0});
    panel.SetWidth(300);
    EXPECT_EQ(screen.Object("Tip").Position(), Vec3(300, 50, 0));
    screen.Step();
    EXPECT_EQ(panel.Position(), Vec2(540, 1170));

    MoveX(panel, 40, {.Seconds = 0.2f});
    screen.Play(0.3f);
    EXPECT_THAT(screen.Box("Panel"), ElementsAre(40, 1170, 300, 100));
}

TEST(Layout, RowsShareTheirRoom)
{
    struct Case {
        std::string Row, Second;
        std::vector<int> SecondBox;
    };
    const Case cases[] = {
        {R"("Align": "BottomLeft")", R"("UiRect": { "Size": 50 })", {130, 10, 50, 50}},
        {R"("Align": "TopRight")", R"("UiRect": { "Size": 50 })", {440, 140, 50, 50}},
        {R"("Align": "Centre")", R"("UiRect": { "Size": 50 })", {285, 75, 50, 50}},
        {R"("Spread": true, "Stretch": true)", R"("UiRect": {})", {130, 10, 360, 180}},
        {R"("Align": "Top")", R"("UiRect": { "Size": 50 }, "LayoutElement": { "Flexible": [1, -1] })",
            {130, 140, 360, 50}},
        {R"("Align": "Top")", R"("LayoutElement": { "Smallest": [10, 50], "Preferred": [900, 50] })",
            {130, 140, 360, 50}},
        {R"("Align": "Left")", R"("UiRect": { "Size": 50 }, "LayoutElement": { "Ignore": true })", {225, 75, 50, 50}},
    };
    for (const Case& c : cases) {
        Screen screen;
        screen.Show(R"({ "components": { "UiRect": { "Anchor": "BottomLeft", "Size": [500, 200] },
                                         "UiRow": { "Padding": 10, "Spacing": 20, )"
            + c.Row + R"( } },
            "children": [ { "components": { "UiRect": { "Size": 100 } } },
                          { "active": false, "components": { "UiRect": { "Size": 100 } } },
                          { "name": "Second", "components": { )"
            + c.Second + " } } ] }");
        EXPECT_EQ(screen.Box("Second"), c.SecondBox) << c.Row << " " << c.Second;
    }
}

TEST(Layout, APanelGrowsWithItsTextUpToItsLimit)
{
    Screen screen;
    screen.Show(R"(
        { "name": "Panel",
          "components": { "UiRect": { "Anchor": "Bottom", "Size": [400, 0] }, "UiColumn": { "Padding": 20, "Stretch": true },
                          "SizeFitter": { "VerticalFit": "PreferredSizeWithMaxLimit", "MaxHeightLimit": 300 } },
          "children": [ { "name": "Text", "components": { "Label": { "Size": 40, "Wrap": true, "Text": "Gate" } } } ] })");
    UiRect& panel = screen.Get<UiRect>("Panel");
    Label& text = screen.Get<Label>("Text");
    EXPECT_FLOAT_EQ(panel.Height(), 90);

    text.SetText("Your airport kept working all night");
    RebuildNow(panel);
    EXPECT_EQ(text.LineCount(), 2);
    EXPECT_FLOAT_EQ(panel.Height(), 146);

    text.SetText(std::string(200, 'm'));
    screen.Step();
    EXPECT_FLOAT_EQ(panel.Height(), 300);
}
