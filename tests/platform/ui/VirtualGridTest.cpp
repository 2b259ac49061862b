#include "Screen.h"

#include "platform/content/Assets.h"
#include "platform/scene/Template.h"
#include "platform/ui/controls/VirtualGrid.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

using namespace Platform;
using testing::ElementsAre;

namespace {

/// Cells of 100 x 100, 10 apart, in a viewport of 340 x 250. Each is named after its index.
struct VirtualGridTest : testing::Test, GridSource {
    VirtualGridTest()
    {
        Page->Assets().Add("test/Cell", R"({ "components": { "UiRect": {} } })");
        Page.Show(R"({ "name": "Grid",
            "components": { "UiRect": { "Anchor": "BottomLeft", "Size": [340, 250] }, "VirtualGrid": { "Spacing": 10 } },
            "children": [ { "name": "Content", "components": { "UiRect": {} } } ] })");
        Grid().Init(*this);
    }

    VirtualGrid& Grid() { return Page.Get<VirtualGrid>("Grid"); }
    std::pair<int, int> Visible()
    {
        return {Grid().VisibleCells().front()->Index(), Grid().VisibleCells().back()->Index()};
    }

    int Count() const override { return Cells; }
    CellSize SizeOf(int index) const override { return {100, 100, index == Wide ? 1.0f : 0}; }
    const Template& TemplateOf(int) const override { return Host::Current().Assets().Get<Template>("test/Cell"); }
    void Fill(GridCell& cell, int index) override { cell.Object().SetName(std::to_string(index)); }

    Screen Page;
    int Cells = 3000;
    int Wide = -1;
};

} // namespace

TEST_F(VirtualGridTest, OnlyWhatIsInViewHasACell)
{
    Grid().Rebuild();
    EXPECT_EQ(Visible(), std::pair(0, 8));
    EXPECT_THAT(Page.Box("4"), ElementsAre(110, 40, 100, 100));

    bool hasArrived = false;
    Grid().JumpTo(1501, {.Seconds = 0.5f}, [&] { hasArrived = true; });
    Page.Play(0.6f);

    EXPECT_TRUE(hasArrived);
    EXPECT_EQ(Grid().IndexAtPosition(), 1500);
    EXPECT_THAT(Page.Box("1501"), ElementsAre(110, 150, 100, 100));
    EXPECT_LE(Page.Object("Content").Children().size(), 12u);
}

TEST_F(VirtualGridTest, KeepsItsPlaceWhenDataOrViewportChange)
{
    Grid().Rebuild();
    Grid().JumpTo(30);
    Grid().Rebuild(/*keepPosition=*/true);
    EXPECT_EQ(Visible(), std::pair(30, 38));

    Grid().OwnRect().SetHeight(500);
    Page.Step();
    EXPECT_EQ(Visible(), std::pair(30, 44));

    Cells = 20;
    Grid().Rebuild(/*keepPosition=*/true);
    EXPECT_EQ(Visible(), std::pair(6, 19));

    Cells = 10; // and nobody has said so
    Grid().OwnRect().SetHeight(250);
    Page.Step();
    EXPECT_EQ(Visible(), std::pair(3, 9));

    Cells = 0;
    Grid().Rebuild();
    EXPECT_TRUE(Grid().VisibleCells().empty());
    EXPECT_EQ(Grid().IndexAtPosition(), -1);
}

TEST_F(VirtualGridTest, SpareRoomCentresARowOrGoesToTheCellsThatShareIt)
{
    Cells = 2;
    Grid().Align = GroupAlignment::Centre;
    Grid().Rebuild();
    EXPECT_THAT(Page.Box("0"), ElementsAre(65, 75, 100, 100));

    Wide = 1;
    Grid().Rebuild();
    EXPECT_THAT(Page.Box("1"), ElementsAre(110, 75, 230, 100));
}

TEST_F(VirtualGridTest, SidewaysTheCellsFillColumns)
{
    Grid().Direction = ScrollDirection::Sideways;
    Grid().Rebuild();
    Grid().JumpTo(11);

    EXPECT_EQ(Visible(), std::pair(10, 17));
    EXPECT_THAT(Page.Box("13"), ElementsAre(110, 40, 100, 100));
}

TEST_F(VirtualGridTest, ACarouselLoopsJumpsTheShorterWayAndSnapsToItsMiddle)
{
    Cells = 3;
    Grid().OwnRect().SetSize({500, 100});
    Grid().Direction = ScrollDirection::Sideways;
    Grid().RestsAt = GroupAlignment::Centre;
    Grid().Loop = Grid().Snap = true;
    std::string story;
    Grid().DragStarted.Add([&] { story += "drag "; });
    Grid().Snapped.Add([&](int index) { story += std::to_string(index) + " "; });
    const auto inView = [&] {
        std::string cells;
        for (const GridCell* cell : Grid().VisibleCells())
            cells += fmt::format("{}:{} ", cell->RepeatIndex(), cell->Index());
        return cells;
    };

    Grid().Rebuild();
    EXPECT_EQ(inView(), "-1:1 -1:2 0:0 0:1 0:2 ");
    EXPECT_THAT(Page.Box("0"), ElementsAre(200, 0, 100, 100));
    EXPECT_NEAR(Grid().FromMiddle(*Grid().VisibleCells()[1]), -110, 0.01f);

    Grid().JumpTo(2);
    EXPECT_EQ(inView(), "-1:0 -1:1 -1:2 0:0 0:1 ");

    for (const float way : {-50, -60, 170}) {
        Grid().DragBegan({0, 0});
        Grid().Dragged({way, 0});
        Grid().DragEnded();
        Page.Play(0.3f);
        EXPECT_NEAR(Grid().FromMiddle(*Grid().VisibleCells()[2]), 0, 0.01f);
    }
    Grid().WheelTurned(-1);
    Page.Play(0.3f);
    EXPECT_EQ(story, "drag 2 drag 0 drag 1 drag 2 ");
}
