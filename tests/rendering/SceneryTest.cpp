/*
 * Draws small scenes, described in JSON, on a test screen and judges them by the colour at points
 * of the floor plan. The fixture's group holds one roof as a mesh record and one as a child
 * renderer, which the tests move, hide and highlight. Flip books and glows are watched too, some
 * of them over time. Instance and object counts of the shared renderer and scenes show that
 * nothing is drawn twice or left behind.
 */
#include "platform/content/Assets.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/Texture.h"
#include "platform/scene/Layers.h"
#include "platform/scene/Scenes.h"
#include "rendering/RenderingTypes.h"
#include "rendering/batch/StaticMeshGroup.h"
#include "rendering/effects/FlipBook.h"
#include "rendering/effects/ModelHighlightPreview.h"
#include "support/TestHostScreen.h"

#include <gtest/gtest.h>

using namespace Platform;
using namespace Vornet;

namespace {

class Scenery : public testing::Test, public TestHostScreen {
protected:
    Scenery() { RegisterRenderingTypes(Host::Current().Types()); }

    /// A record at the origin and a renderer "Art" at x 6, both red roofs 4 m up.
    SceneObject& MakeGroup()
    {
        return Make(R"({ "components": { "StaticMeshGroup": { "NeedUpdateTransform": true, "AllMeshes": [
            { "MeshInfoList": [{ "Mesh": "red" }], "LocalPosition": [0, 4, 0], "LocalRotation": [90, 0, 0],
              "LocalScale": [2, 2, 2] } ] } }, "children": [)"
            + RedRoof("Art", {6, 4, 0}) + "] }");
    }

    bool HasRoofAt(float x, float z)
    {
        const bool isDrawn = LooksLike(ColourAt(x, z), SunlitRed);
        // The shadow of a roof falls 3.5 m back along x and 2 m on along z. That spot must be dark
        // just when the roof is seen, so a roof without a shadow, or the reverse, fails here
        // whatever the caller expects.
        EXPECT_TRUE(LooksLike(ColourAt(x - 3.5f, z + 2), isDrawn ? ShadedFloor : SunlitFloor)) << x << ", " << z;
        return isDrawn;
    }
};

TEST_F(Scenery, AGroupDrawsItsRecordsAndRenderersInOneCallAndFollowsThem)
{
    SceneObject& group = MakeGroup();
    SceneObject& art = *group.Child("Art");
    EXPECT_TRUE(HasRoofAt(0, 0) && HasRoofAt(6, 0));
    EXPECT_EQ(BatchRenderer::Current().InstanceCount(), 2);
    EXPECT_EQ(Graphics::Current().DrawCalls(), 2); // the other is the floor

    art.SetActive(false);
    EXPECT_FALSE(HasRoofAt(6, 0));
    art.SetActive(true);
    art.SetLocalScale(Vec3(4));
    EXPECT_TRUE(HasRoofAt(5, 1.5f));

    group.SetLocalPosition({0, 0, -6});
    // The mirrored parent carries its child from x 6 to -6.
    group.SetLocalScale({-1, 1, 1});
    EXPECT_TRUE(HasRoofAt(0, -6) && HasRoofAt(-6, -6));
    EXPECT_FALSE(HasRoofAt(0, 0));

    group.SetActive(false);
    EXPECT_FALSE(HasRoofAt(0, -6) || HasRoofAt(-6, -6));
    group.SetActive(true);
    EXPECT_TRUE(HasRoofAt(0, -6));
    group.Destroy();
    EXPECT_FALSE(HasRoofAt(0, -6) || HasRoofAt(-6, -6));
    EXPECT_EQ(BatchRenderer::Current().InstanceCount(), 0);
}

TEST_F(Scenery, ABatchedRendererFollowsItsObjectToAnotherLayer)
{
    SceneObject& art = *MakeGroup().Child("Art");
    // The camera leaves out the UI layer, so a batched copy that kept its old layer would stay
    // visible.
    Camera::Main()->CullingMask = ~(1 << Layers::UI);

    art.SetLayer(Layers::UI);
    EXPECT_FALSE(HasRoofAt(6, 0));
    art.SetLayer(Layers::Sim);
    EXPECT_TRUE(HasRoofAt(6, 0));
    EXPECT_EQ(BatchRenderer::Current().InstanceCount(), 2);
}

TEST_F(Scenery, AHighlightBreathesOverItsArtAndKeepsToIt)
{
    Material highlight("Highlight");
    ModelHighlightPreview::Init({&highlight, {0, 0, 1, 1}, /*Alpha=*/0, /*BreathInterval=*/100, {"a/StaticMesh.glsl"}});
    SceneObject& group = MakeGroup();
    const auto isBlueAt = [&](float x, float z) { return ColourAt(x, z).b > 200 && ColourAt(x, z).r < 50; };

    ModelHighlightPreview::Show(group, false);
    const size_t objectCount = Host::Current().Scenes().ObjectCount();
    // Showing the same group again must reuse the first highlight, not lay a second one over it.
    ModelHighlightPreview::Show(group, false);
    EXPECT_EQ(Host::Current().Scenes().ObjectCount(), objectCount);
    EXPECT_TRUE(isBlueAt(0, 0) && isBlueAt(6, 0));

    group.Child("Art")->SetLocalPosition({6, 4, 5});
    EXPECT_TRUE(isBlueAt(6, 5));
    // At 99 of an interval of 100 the blue has nearly faded to the alpha of 0; at 198 it is almost
    // back.
    Host::Current().Step(0, 99);
    EXPECT_TRUE(LooksLike(ColourAt(0, 0), SunlitRed));
    Host::Current().Step(0, 99);
    EXPECT_TRUE(isBlueAt(0, 0));

    ModelHighlightPreview::HideAll();
    EXPECT_TRUE(HasRoofAt(0, 0));
    ModelHighlightPreview::Resets();
    // The count dates from when the highlight was shown, so three fewer means that its objects are
    // gone and not merely hidden.
    EXPECT_EQ(Host::Current().Scenes().ObjectCount(), objectCount - 3);
}

TEST_F(Scenery, FlipBooksShareOneMeshAndAClockThatRestsOutOfSight)
{
    SceneObject& map = Make(R"({ "components": { "FlipBookManager": { "playSpeed": 1, "row": 2, "col": 4 } },
        "children": [ { "name": "Book", "repeat": 100,
                        "components": { "FlipBook": { "flipBookInfo": { "startIndex": 4, "frameCount": 3 } } } } ] })");
    Play(1.5f);
    const MeshData& merged = map.Get<MeshRenderer>()->SharedMesh()->Data();
    ASSERT_EQ(merged.Uvs.size(), 400u);
    // After 1.5 s at speed 1 one frame has passed, so cell 4 + 1 = 5 shows, in the second column
    // of the lower row: its corner is (0.25, 0). Entry 398 = 99 x 4 + 2 is the opposite corner in
    // the last book, one cell of 0.25 x 0.5 further.
    EXPECT_EQ(merged.Uvs[0], Vec2(0.25f, 0));
    EXPECT_EQ(merged.Uvs[398], Vec2(0.5f, 0.5f));

    // Out of the camera's sight a second passes without effect; a running clock would show cell 6,
    // at u 0.5.
    map.SetLocalPosition({100, 0, 0});
    Play(1);
    EXPECT_EQ(merged.Uvs[0], Vec2(0.25f, 0));

    for (SceneObject* book : map.Children())
        book->SetActive(false);
    Step();
    EXPECT_TRUE(merged.Positions.empty());

    map.Child("Book")->SetActive(true);
    map.Destroy();
    FlipBookManager::UnregisterAll();
    EXPECT_EQ(Host::Current().Scenes().First<FlipBookManager>(), nullptr);
}

TEST_F(Scenery, TheFirstCellOfAFlipBookIsTheTopOfItsPicture)
{
    Texture greenAboveNothing(1, 2, TextureFormat::Rgba8, TextureFilter::Nearest);
    // Bytes 1 and 3 are the green and the alpha of the first pixel; the second stays empty.
    greenAboveNothing.Pixels()[1] = greenAboveNothing.Pixels()[3] = 255;
    Material atlas("FlipBook");
    atlas.SetTexture(PropertyIdOf("_BaseMap"), &greenAboveNothing);
    SceneObject& map = Make(R"({ "components": { "FlipBookManager": { "row": 2 }, "MeshRenderer": {} },
        "children": [ { "at": [3, 1, 0], "turn": [90, 0, 0], "components": { "FlipBook": {} } } ] })");
    map.Get<MeshRenderer>()->SetSharedMaterial(&atlas);

    EXPECT_TRUE(LooksLike(ColourAt(3, 0), {0, 255, 0}));
}

TEST_F(Scenery, AGlowTakesItsColourFromItsOwnObject)
{
    Host::Current().Assets().Add("glow", R"({ "Kind": "Material", "Shader": "Glow" })");
    Make(
        R"({ "at": [0, 1, 0], "turn": [90, 0, 0], "components": { "MeshRenderer": { "Mesh": "square", "Materials": ["glow"] },
        "ControlMaterialFX": { "LightColor": "#00FF00", "Breath_Rate": 0 } } })");

    EXPECT_TRUE(LooksLike(ColourAt(0, 0), {0, 255, 0}));
}

TEST_F(Scenery, AGlowThatFadesBeforeItsCornersStillShinesAtItsCentre)
{
    Host::Current().Assets().Add("glow", R"({ "Kind": "Material", "Shader": "Glow" })");
    const auto ground = ColourAt(0, 0);
    Make(
        R"({ "at": [0, 1, 0], "turn": [90, 0, 0], "scale": 8, "components": { "MeshRenderer": { "Mesh": "square", "Materials": ["glow"] },
        "ControlMaterialFX": { "LightColor": "#00FF00", "Breath_Rate": 0, "FadeDist": 3 } } })");

    EXPECT_FALSE(LooksLike(ColourAt(0, 0), ground));
    // At scale 8 the square reaches 4 m out, so 3.5 is still on it but past the fade at 3.
    EXPECT_TRUE(LooksLike(ColourAt(3.5f, 0), ground));
}

} // namespace
