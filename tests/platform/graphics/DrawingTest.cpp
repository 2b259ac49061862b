#include "platform/content/Assets.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/RenderTexture.h"
#include "platform/graphics/Texture.h"
#include "platform/graphics/WorldEffect.h"
#include "platform/graphics/drawing/SceneTarget.h"
#include "platform/graphics/shaders/Shaders.h"
#include "platform/scene/Layers.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/pictures/SpriteSheet.h"
#include "support/TestHostScreen.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <sstream>

using namespace Platform;

namespace {

class Drawing : public testing::Test, public TestHostScreen { };

TEST_F(Drawing, AShadowComesMovesAndGoesWithWhatCastsIt)
{
    for (int quality = 0; quality < 3; ++quality) {
        Graphics::Current().SetQualityLevel(quality);
        EXPECT_TRUE(LooksLike(ColourAt(-3.5f, 2), SunlitFloor));

        SceneObject& roof = Make(RedRoof("Roof", {0, 4, 0}));
        EXPECT_TRUE(LooksLike(ColourAt(0, 0), SunlitRed));
        EXPECT_TRUE(LooksLike(ColourAt(-3.5f, 2), ShadedFloor));

        roof.SetPosition({5, 4, 0});
        roof.SetLocalScale({-2, 2, 2});
        EXPECT_TRUE(LooksLike(ColourAt(5, 0), SunlitRed));
        EXPECT_TRUE(LooksLike(ColourAt(-3.5f, 2), SunlitFloor));
        EXPECT_TRUE(LooksLike(ColourAt(1.5f, 2), ShadedFloor));

        roof.Destroy();
        EXPECT_TRUE(LooksLike(ColourAt(1.5f, 2), SunlitFloor));
    }
}

TEST_F(Drawing, EqualRenderersShareOneCallAndStillSceneryNeedsNoneForItsShadow)
{
    for (float x = -8; x <= 8; ++x)
        Make(RedRoof("Roof", {x, 1, x}));

    Graphics::Current().DrawFrame();
    EXPECT_EQ(Graphics::Current().DrawCalls(), 6);
    Graphics::Current().DrawFrame();
    EXPECT_EQ(Graphics::Current().DrawCalls(), 2);
}

TEST_F(Drawing, WhatMovesRedrawsOnlyItsOwnPatchOfShadowAlsoFarFromTheOrigin)
{
    Make(
        R"({ "at": [120, 0, 0], "turn": [90, 0, 0], "scale": 20, "components": { "MeshRenderer": { "Mesh": "square" } } })");
    Camera::Main()->Object().SetPosition({120, 30, 0});
    SceneObject &east = Make(RedRoof("East", {120, 4, 0})), &west = Make(RedRoof("West", {-120, 4, 0}));
    for (SceneObject* mover : {&east, &west})
        mover->Get<MeshRenderer>()->Moves = true;
    EXPECT_TRUE(LooksLike(ColourAt(116.5f, 2), ShadedFloor));
    EXPECT_TRUE(LooksLike(ColourAt(121.15f, 0), SunlitFloor));

    east.SetPosition({122, 4, 0});
    west.SetPosition({-122, 4, 0});
    Graphics::Current().DrawFrame();
    EXPECT_EQ(Graphics::Current().DrawCalls(), 5); // the view and the eastern patch two each, the western one
    EXPECT_TRUE(LooksLike(ColourAt(116.5f, 2), SunlitFloor));
    EXPECT_TRUE(LooksLike(ColourAt(118.5f, 2), ShadedFloor));
}

TEST_F(Drawing, ATintedMeshIgnoresTheHour)
{
    Material tinted("TintedMesh");
    auto& plate =
        *Make(R"({ "at": [0, 1, 0], "turn": [90, 0, 0], "components": { "MeshRenderer": { "Mesh": "square" } } })")
             .Get<MeshRenderer>();
    plate.SetSharedMaterial(&tinted);
    Graphics::Current().Globals().SetColour(PropertyIdOf("_NightColor"), {0.2f, 0.2f, 0.2f, 1});
    EXPECT_TRUE(LooksLike(ColourAt(0, 0), SunlitFloor));

    plate.Values.SetColour(PropertyIdOf("_BaseColor"), {0, 0.5f, 1, 1});
    EXPECT_TRUE(LooksLike(ColourAt(0, 0), SunlitFloor * Vec3(0, 0.5f, 1)));
}

TEST_F(Drawing, AMeshDissolvesByItsFadeAmountAndItsTwinStays)
{
    Graphics::Current().SetQualityLevel(0); // smooth edges aren't quite red
    Make(RedRoof("Twin", {5, 1, 5}));
    SceneObject& roof = Make(RedRoof("Roof", {0, 1, 0}));
    roof.SetLocalScale(Vec3(8));
    const auto redAt = [&](float amount) {
        roof.Get<MeshRenderer>()->Values.SetFloat(PropertyIdOf("_FadeAmount"), amount);
        const std::vector<uint8_t> picture = Graphics::Current().TakePicture();
        int red = 0;
        for (size_t green = 1; green < picture.size(); green += 3)
            red += picture[green] < 10;
        return red;
    };

    EXPECT_NEAR(redAt(1), 6800, 50);
    EXPECT_NEAR(redAt(0.55f), 3600, 1500);
    EXPECT_NEAR(redAt(0), 400, 20);
}

TEST_F(Drawing, SamplesAreGivenBackWithTheSmoothEdges)
{
    SceneTarget target(/*canTakeSamples=*/true); // as on a graphics card
    const auto buffersWhen = [&](bool hasSmoothEdges) {
        target.Begin({200, 200}, hasSmoothEdges, Camera::Meadow);
        target.End();
        int count = 0;
        for (GLuint name = 1; name < 100; ++name)
            count += glIsRenderbuffer(name);
        return count;
    };

    const int atFirst = buffersWhen(false);
    EXPECT_EQ(buffersWhen(true), atFirst + 1);
    EXPECT_EQ(buffersWhen(false), atFirst);
    EXPECT_EQ(glGetError(), GL_NO_ERROR);
}

TEST(Shaders, DeclareNoMoreInputsThanEveryDeviceHas)
{
    for (const ShaderSource& shader : AllShaders()) {
        std::istringstream text(fmt::format("{}{}", VertexPrelude, shader.Vertex));
        int inputs = -1; // aObject and the matrix never come together
        for (std::string line; std::getline(text, line);)
            inputs += line.starts_with("in ") || line.starts_with("layout(location");
        EXPECT_LE(inputs, 16) << shader.Name;
    }
}

TEST_F(Drawing, ASecondCameraFilmsItsLayerIntoATextureWithDepth)
{
    RenderTexture film({30, 30});
    Camera& camera = *Make(R"({ "at": [500, 30, 0], "turn": [90, 0, 0],
        "components": { "Camera": { "IsMain": false, "OrthographicSize": 4, "Background": "#0000FF" } } })")
                          .Get<Camera>();
    camera.CullingMask = 1 << Layers::GachaCinematic;
    camera.Target = film;
    Make(RedRoof("Filmed", {502, 2, 0})).SetLayer(Layers::GachaCinematic);
    Make(RedRoof("Unseen", {498, 2, 0}));
    Make(R"({ "layer": "GachaCinematic", "at": [502, 1, 0], "turn": [90, 0, 0], "scale": 4,
        "components": { "MeshRenderer": { "Mesh": "square" } } })");

    Material screen("FlipBook");
    SceneObject& shown = Make(RedRoof("Screen", {0, 1, 0}));
    shown.SetLocalScale(Vec3(16));
    shown.Get<MeshRenderer>()->SetSharedMaterial(&screen);
    for (const int side : {30, 64}) {
        film.Resize({side, side});
        screen.SetTexture(PropertyIdOf("_BaseMap"), &film.Colours());
        EXPECT_TRUE(LooksLike(ColourAt(4, 0), SunlitRed));
        EXPECT_TRUE(LooksLike(ColourAt(4, 3), SunlitFloor));
        EXPECT_TRUE(LooksLike(ColourAt(-4, 0), {0, 0, 255}));
    }
}

TEST_F(Drawing, TheFloorDarkensAtTheFootOfThings)
{
    SceneObject& table = Make(RedRoof("Table", {0, 1, 0}));
    EXPECT_LT(ColourAt(1.15f, 0).g, SunlitFloor.y - 10);
    EXPECT_TRUE(LooksLike(ColourAt(2.5f, 0), SunlitFloor));

    table.Get<MeshRenderer>()->CastsShadow = false;
    EXPECT_TRUE(LooksLike(ColourAt(1.15f, 0), SunlitFloor));
    EXPECT_TRUE(LooksLike(ColourAt(-1.5f, 0.5f), SunlitFloor));
}

TEST_F(Drawing, NightDarkensAllButWhatGlowsOrLiesInLamplight)
{
    MeshData lampShape = MeshData::Quad();
    lampShape.Colours.assign(4, {250, 200, 100, 255});
    Mesh lamp(lampShape);
    Make(RedRoof("Lamp", {5, 1, 5})).Get<MeshRenderer>()->SetSharedMesh(&lamp);
    Texture litInTheEast(2, 1, TextureFormat::R8, TextureFilter::Nearest);
    litInTheEast.Pixels()[1] = 255;

    PropertyValues& globals = Graphics::Current().Globals();
    globals.SetColour(PropertyIdOf("_NightColor"), {0.5f, 0.5f, 1, 1});
    globals.SetFloat(PropertyIdOf("_NightRatio"), 1);
    EXPECT_TRUE(LooksLike(ColourAt(5, 5), {250, 200, 100}));

    globals.SetTexture(PropertyIdOf("_MaskMap"), &litInTheEast);
    globals.SetFloat(PropertyIdOf("_MaskHalfLength"), 10);
    EXPECT_TRUE(LooksLike(ColourAt(-5, -5), {130, 126, 248}));
    EXPECT_TRUE(LooksLike(ColourAt(5, -5), SunlitFloor));
    EXPECT_TRUE(LooksLike(ColourAt(5, 5), {250, 200, 100}));
}

TEST_F(Drawing, TransparentThingsBlendFromFarToNearWithTheirOwnValues)
{
    const PropertyId tint = PropertyIdOf("_BaseColor");
    Material glass("Highlight");
    glass.SetColour(tint, {0, 0, 0, 1});
    auto& upper = *Make(RedRoof("Upper", {0, 2, 0})).Get<MeshRenderer>();
    auto& lower = *Make(RedRoof("Lower", {0, 1, 0})).Get<MeshRenderer>();
    upper.SetSharedMaterial(&glass);
    lower.SetSharedMaterial(&glass);
    upper.Values.SetColour(tint, {0, 0, 1, 0.5f});

    EXPECT_TRUE(LooksLike(ColourAt(0, 0), {0, 0, 128}));
}

TEST_F(Drawing, AnEffectShowsItsParticlesWhileTheyLive)
{
    auto& effect = *Make(R"({ "at": [0, 1, 0], "components": { "WorldEffect": { "Count": 4, "Duration": 1, "Loop": true,
        "Life": 0.5, "Speed": 0, "Size": 2, "ColourOverLife": ["#00FF00"] } } })")
                        .Get<WorldEffect>();

    Play(3.1f);
    EXPECT_EQ(effect.LivingCount(), 2);
    EXPECT_TRUE(LooksLike(ColourAt(0, 0), {0, 255, 0}));
    EXPECT_TRUE(LooksLike(ColourAt(0.9f, 0.9f), SunlitFloor));

    effect.Stop();
    EXPECT_TRUE(effect.IsPlaying());
    Play(0.6f);
    EXPECT_FALSE(effect.IsPlaying());
    EXPECT_TRUE(LooksLike(ColourAt(0, 0), SunlitFloor));
}

TEST_F(Drawing, AWorldCanvasLiesOverTheSceneAndIsCutByItsMask)
{
    Make(RedRoof("Roof", {4, 4, 0}));
    Make(R"({ "at": [4, 1, 0], "turn": [90, 0, 0], "scale": 0.01,
        "components": { "UiRect": { "Size": 100 }, "Canvas": { "Kind": "World" }, "Mask": {} },
        "children": [ { "components": { "UiRect": { "Size": 400 }, "Picture": { "Colour": "#00FF00" } } } ] })");

    EXPECT_TRUE(LooksLike(ColourAt(4, 0), {0, 255, 0}));
    EXPECT_TRUE(LooksLike(ColourAt(4.75f, 0), SunlitRed));
}

TEST_F(Drawing, AGradientTintsItsPictureFromTopToBottom)
{
    Make(R"({ "components": { "Canvas": {}, "Picture": { "Colour": "#FFFF80" },
        "Gradient": { "Top": "#FF00FF", "Bottom": "#00FFFF" } } })");

    EXPECT_TRUE(LooksLike(ColourAt(0, 5), {191, 64, 128}));
    EXPECT_TRUE(LooksLike(ColourAt(5, -8), {26, 229, 128}));
}

TEST_F(Drawing, ASpriteSheetArrivesWithAllItsRowsOrIsRefused)
{
    constexpr int Rows = 100;
    Bytes texels;
    for (int row = 0; row < Rows; ++row)
        texels.insert(texels.end(), {0, static_cast<uint8_t>(row * 2), 0, 255});
    const std::string whole = SpriteSheet::Pack(1, Rows, texels);
    const auto cover = [&](const std::string& name, std::string sheet) {
        Assets& assets = Host::Current().Assets();
        assets.AddResource(name, std::move(sheet));
        assets.Add(name, R"({ "Kind": "Sprite", "Texels": [0, 1, 1, 0], "Size": 1, "SheetPath": ")" + name + "\" }");
        Make(R"({ "components": { "Canvas": {}, "Picture": { "Sprite": ")" + name + "\" } } }");
    };

    cover("whole", whole);
    EXPECT_TRUE(LooksLike(ColourAt(0, 9), {0, 10, 0}));
    EXPECT_TRUE(LooksLike(ColourAt(0, -9.6f), {0, 196, 0}));

    cover("cut", whole.substr(0, whole.size() / 2));
    EXPECT_THROW(Graphics::Current().DrawFrame(), std::runtime_error);
}

TEST_F(Drawing, APanelThatThrowsSpoilsNeitherThisFrameNorTheNext)
{
    Graphics::Current().SetConsole([] { throw std::runtime_error("broken panel"); });

    for (int frame = 0; frame < 2; ++frame) {
        EXPECT_TRUE(LooksLike(ColourAt(0, 0), SunlitFloor));
        EXPECT_TRUE(TookError("broken panel"));
    }
}

} // namespace
