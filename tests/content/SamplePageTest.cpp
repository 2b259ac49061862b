/*
 * Draws a sample page offscreen, with a grid of 500 rows scrolled to a cut row, and judges it by
 * single pixels, by the number of draw calls and by allocations. The page has to be made before
 * anything is looked up, since the grid, the button and the screen are all reached through the
 * current host. The button is pressed last, because the colours before and after are compared at
 * the same spot.
 */
#include "app/GameTypes.h"
#include "platform/content/Assets.h"
#include "platform/content/Types.h"
#include "platform/graphics/Graphics.h"
#include "platform/host/Input.h"
#include "platform/scene/Template.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "support/Allocations.h"
#include "support/TestHost.h"
#include "support/TestHostUi.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

using namespace Platform;

namespace {

struct IconList : GridSource {
    int Count() const override { return 500; }
    CellSize SizeOf(int) const override { return {900, 144, 1}; }
    const Template& TemplateOf(int) const override { return Host::Current().Assets().Get<Template>("ui/ListRow"); }

    // Icons repeat every four rows, so row 5 shows the desk again; every text goes through a
    // label, which brings letters and digits of several kinds into the picture.
    void Fill(GridCell& cell, int index) override
    {
        const std::string icons[] = {"passenger", "desk", "coffee-bar", "plane"};
        const SceneObject& row = cell.Object();
        row.FirstBelowNamed("Icon")->Get<Picture>()->SetSprite(
            &Host::Current().Assets().Get<Sprite>("pictures/icons/" + icons[index % 4]));
        row.FirstBelowNamed("Name")->Get<Label>()->SetText("Gate " + std::to_string(index));
        row.FirstBelowNamed("Detail")->Get<Label>()->SetText("Quickly boxes jam and five wizards, 0123456789");
    }
};

/// 0xRRGGBB of the screen, at a distance in pixels from the upper left corner of a rect.
int ColourAt(std::string_view path, Vec2 rightAndDown)
{
    const Rect area = Ui::Find(path)->Get<UiRect>()->ScreenRect();
    const PixelSize screen = Graphics::Current().ScreenSize();
    // Screen rects count upwards from the bottom and picture rows downwards from the top. On a
    // screen 1000 high, a rect whose Max.y is 900 begins at row 100.
    const PixelSize pixel = Vec2(area.Min.x, static_cast<float>(screen.y) - area.Max.y) + rightAndDown;
    const std::vector<uint8_t> picture = Graphics::Current().TakePicture();
    // Three bytes to a pixel. Only an index past the end of the picture throws; a distance beyond
    // the right edge lands in the next row.
    const uint8_t* rgb = &picture.at(3 * (pixel.y * screen.x + pixel.x));
    return rgb[0] << 16 | rgb[1] << 8 | rgb[2];
}

} // namespace

TEST(SamplePage, IsDrawnInTheKitsColoursWithFewCalls)
{
    TestHost host({.Kind = HostKind::Offscreen});
    AppLogic::RegisterGameTypes(host->Types());
    host->Assets().OpenBundleNow("Core");
    std::ifstream file("tests/content/SamplePage.json");
    // The braces build one string from the whole file, the empty second iterator marking its end.
    host.Make({std::istreambuf_iterator<char>(file), {}});
    IconList list;
    VirtualGrid& grid = *Ui::Find("Grid")->Get<VirtualGrid>();
    grid.Init(list);
    grid.Rebuild();
    grid.SetOffset(1040); // half a row is cut off
    Graphics::Current().DrawFrame();
    host.Step(2);

    std::filesystem::create_directories("out");
    EXPECT_TRUE(Graphics::Current().SavePicture("out/sample-page.png"));
    EXPECT_LE(Graphics::Current().DrawCalls(), 8);
    EXPECT_EQ(ColourAt("Grid", {900, 3}), 0xFBF1E0) << "the row";
    // A negative distance down looks 3 pixels above the grid, where an unmasked row would show.
    EXPECT_EQ(ColourAt("Grid", {900, -3}), 0xFFFDF8) << "paper, where the mask cuts the row";
    EXPECT_EQ(ColourAt("BtnUpgrade", {4, 4}), 0xFFFDF8) << "paper, beyond the round corner";
    EXPECT_EQ(ColourAt("BtnUpgrade", {100, 4}), 0xFFBE3D) << "the face";

    // The page has already been stepped and nothing changes, so a further frame must get by
    // without the heap.
    EXPECT_EQ(CountAllocations([&] { host.Step(); }), 0u);

    // No release is sent, so the button is still held down when the colours are read.
    host->Input().Send({PointerAction::Down, Ui::Find("BtnUpgrade")->Get<UiRect>()->ScreenRect().Centre()});
    host.Step();
    EXPECT_EQ(ColourAt("BtnUpgrade", {100, 4}), 0xFFFDF8) << "paper, where the face has sunk";
    EXPECT_EQ(ColourAt("BtnUpgrade", {100, 12}), 0xF2A928) << "the pressed face";
}
