#include "Screen.h"

#include "platform/content/Assets.h"
#include "platform/graphics/Geometry.h"
#include "platform/ui/UiSystem.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/drawing/UiBatch.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/UiParticles.h"

#include <gmock/gmock.h>

using namespace Platform;

TEST(Picture, FillsItsNineSlicesUpToAStraightCut)
{
    struct Case {
        FillDirection Direction;
        float Fill;
        size_t Quads;
        Rect Covered;
    };
    const Case cases[] = {
        {FillDirection::Right, 7, 9, {{0, 0}, {200, 100}}},
        {FillDirection::Right, 0.5f, 6, {{0, 0}, {100, 100}}},
        {FillDirection::Right, 0.05f, 3, {{0, 0}, {10, 100}}},
        {FillDirection::Left, 0.25f, 6, {{150, 0}, {200, 100}}},
        {FillDirection::Up, 0.9f, 9, {{0, 0}, {200, 90}}},
        {FillDirection::Down, 0.1f, 3, {{0, 90}, {200, 100}}},
        {FillDirection::Right, 0.0009f, 0},
        {FillDirection::Right, std::nanf(""), 0},
    };
    Screen screen;
    screen->Assets().Add(
        "test/frame", R"({ "Kind": "Sprite", "Texels": [0, 0, 1, 1], "Size": 50, "LowBorder": 20, "HighBorder": 20 })");
    screen.Show(R"({ "name": "Bar", "components": { "UiRect": { "Anchor": "BottomLeft", "Size": [200, 100] },
                                                    "Picture": { "Sprite": "test/frame" } } })");
    Picture& picture = screen.Get<Picture>("Bar");

    for (const Case& c : cases) {
        picture.Direction = c.Direction;
        picture.SetFillAmount(c.Fill);
        const UiBatch& batch = UiSystem::Get().Batch();
        Bounds covered;
        for (const UiBatch::Vertex& vertex : batch.Vertices())
            covered.Include(Vec3(glm::round(vertex.Pixel), 0));

        EXPECT_EQ(batch.QuadCount(), c.Quads) << c.Fill;
        EXPECT_TRUE(c.Quads == 0 || c.Covered == Rect(covered.Min, covered.Max)) << c.Fill;
    }
}

TEST(Picture, AShiftedSpriteWrapsRoundWithinItsOwnPartOfTheSheet)
{
    Screen screen;
    screen->Assets().Add("test/stripes", R"({ "Kind": "Sprite", "Texels": [0.5, 0, 1, 1], "Size": 50 })");
    screen.Show(R"({ "name": "Band", "components": { "UiRect": { "Anchor": "BottomLeft", "Size": 200 },
                                                     "Picture": { "Sprite": "test/stripes" } } })");
    screen.Get<Picture>("Band").TextureOffset = {1.25f, 0};

    std::vector<std::pair<float, float>> pixelsAndTexels;
    const auto corners = UiSystem::Get().Batch().Vertices();
    for (size_t i = 0; i < corners.size(); i += 2)
        pixelsAndTexels.emplace_back(std::round(corners[i].Pixel.x), corners[i].Texel.x);
    EXPECT_EQ(pixelsAndTexels, (decltype(pixelsAndTexels){{0, 0.625f}, {150, 1}, {150, 0.5f}, {200, 0.625f}}));
}

TEST(Slider, ShowsItsValueWithinItsRangeByCuttingAPictureOrNarrowingARect)
{
    Screen screen;
    screen.Show(R"({ "components": { "UiRect": { "Size": 200 } }, "children": [
        { "name": "Cut", "components": { "Slider": { "Min": 10, "Max": 20 } },
          "children": [ { "name": "FillRect", "components": { "UiRect": { "Stretch": true }, "Picture": {} } } ] },
        { "name": "Narrowed", "components": { "Slider": { "Min": 10, "Max": 20 } },
          "children": [ { "name": "FillRect", "components": { "UiRect": { "Stretch": true } } } ] } ] })");
    Slider &cut = screen.Get<Slider>("Cut"), &narrowed = screen.Get<Slider>("Narrowed");

    for (const auto& [value, share] : {std::pair(12.5f, 0.25f), {99, 1}, {std::nanf(""), 0}, {15, 0.5f}}) {
        cut.SetValue(value);
        narrowed.SetValue(value);
        screen.Step();
        EXPECT_EQ(cut.FillRect->Object().Get<Picture>()->FillAmount(), share) << value;
        EXPECT_EQ(narrowed.FillRect->Width(), 200 * share) << value;
    }
}

TEST(UiParticles, TellOfTheFirstArrivalAndTheEndUnlessCleared)
{
    Screen screen;
    screen.Show(R"(
        { "name": "Coins", "components": { "UiParticles": { "Life": 0.95, "EmitSeconds": 0.5 } },
          "children": [ { "name": "Attractor", "components": { "UiRect": {} } } ] },
        { "name": "Sparks", "components": { "UiParticles": { "Life": 0.25, "Count": 1 } } })");
    std::vector<std::string> heard;
    for (const std::string name : {"Coins", "Sparks"}) {
        UiParticles& particles = screen.Get<UiParticles>(name);
        particles.FirstArrived.Add([&heard, name] { heard.push_back(name + " arrived"); });
        particles.Stopped.Add([&heard, name] { heard.push_back(name + " stopped"); });
        particles.Play();
    }

    screen.Play(0.9f);
    EXPECT_THAT(heard, testing::ElementsAre("Sparks stopped"));
    screen.Play(0.1f);
    EXPECT_EQ(heard.back(), "Coins arrived");
    screen.Play(0.5f);
    EXPECT_THAT(heard, testing::ElementsAre("Sparks stopped", "Coins arrived", "Coins stopped"));

    screen.Get<UiParticles>("Coins").Play();
    screen.Object("Coins").SetActive(false);
    screen.Play(2);
    EXPECT_EQ(heard.size(), 3u);
}
