/*
 * Zooms the camera out and expects the scenery and the skinned meshes to go from level 0 to level
 * 1 together. It then compares vertex counts, since a coarser level is of use only if its meshes
 * are lighter.
 */
#include "platform/content/Assets.h"
#include "platform/graphics/Mesh.h"
#include "rendering/batch/BatchRenderer.h"
#include "rendering/skinned/FastSkinMeshStateManager.h"
#include "sim/Airport.h"
#include "sim/camera/SimMainCamera.h"

using namespace Airport;

TEST(LevelOfDetail, ZoomingOutChoosesTheCoarserSceneryAndGuests)
{
    TestGame game;
    // Runs 300 frames of a sixtieth, five seconds of game time, so that the camera and the levels
    // have time to settle before they are read.
    const auto playSmoothly = [&] { // at 30 frames a second the guests stay coarse
        for (int frame = 0; frame < 300; ++frame)
            game->Step(1.f / 60);
    };
    playSmoothly();
    SimMainCamera& camera = *TheSim().MainCamera;
    for (const auto& [size, level] : {std::pair{8.f, 0}, {14.f, 1}}) {
        camera.FocusCameraOnPosition(camera.FinalOffset(), size);
        playSmoothly();
        EXPECT_EQ(BatchRenderer::Current().CurrentLodLevel(), level);
        EXPECT_EQ(FastSkinMeshStateManager::GlobalLodIndex(), level);
    }
    for (const std::string model : {"models/scenery/grove", "models/bay/palm", "models/rooms/arrivals-hall"})
        EXPECT_LT(
            game->Assets().Get<Mesh>(model + "_Lod").VertexCount(), game->Assets().Get<Mesh>(model).VertexCount());
}
