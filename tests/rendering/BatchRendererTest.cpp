/*
 * Checks how copies of a mesh are grouped into draw commands, culled and written to the instance
 * buffer. The fixture adds one square per call, culls against a fixed box and reads the result
 * from the device: how many copies a command draws, or where they stand according to the buffer
 * itself. Since the helpers cull anew, a change made between two calls shows in the second.
 */
#include "rendering/batch/BatchRenderer.h"

#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "support/TestHost.h"

#include <glm/gtc/matrix_transform.hpp>
#include <gmock/gmock.h>

#include <cstring>

using namespace Platform;
using namespace Vornet;
using testing::ElementsAre;

namespace {

class Batches : public testing::Test {
protected:
    RendererInstance Add(const Mat4& place = Mat4(1), int layer = 0)
    {
        Material* const material = &Material::Default();
        const RendererInstance instance = Renderer.AddRendererInstance(&Square, {&material, 1}, {layer});
        Renderer.SetObjectToWorld(instance, place);
        Renderer.SetVisible(instance, true);
        return instance;
    }

    static Mat4 At(float x) { return glm::translate(Mat4(1), {x, 0, 0}); }

    /// Looks at the box of 10 metres to each side of the origin.
    const BatchDrawOutput& Cull()
    {
        return Device.Cull(Frustum::Of(glm::orthoLH_NO(-10.f, 10.f, -10.f, 10.f, -10.f, 10.f)));
    }

    std::vector<uint32_t> VisibleCounts()
    {
        std::vector<uint32_t> counts;
        for (const BatchDrawCommand& command : Cull().Commands)
            counts.push_back(command.VisibleCount);
        return counts;
    }

    /// The x of every visible copy, as a shader would read it.
    std::vector<float> VisiblePlaces()
    {
        const BatchDrawOutput& output = Cull();
        std::vector<float> places;
        for (const BatchDrawCommand& command : output.Commands) {
            // A command owns VisibleCount entries from VisibleOffset on; an entry is the place of
            // a copy within the window of its batch, so it is multiplied by the matrix size.
            for (const float object :
                std::span(output.VisibleInstances).subspan(command.VisibleOffset, command.VisibleCount)) {
                PackedMatrix matrix;
                const size_t offset =
                    Device.WindowOf(command.Batch).Offset + sizeof matrix * static_cast<size_t>(object);
                std::memcpy(&matrix, &Device.Buffer()[offset], sizeof matrix);
                // Packed column by column without the constant bottom row, the translation starts
                // at the tenth number, the y of the third vector.
                places.push_back(matrix[2].y);
            }
        }
        return places;
    }

    TestHost Host;
    Mesh Square{MeshData::Quad()};
    MeshBatches Device;
    BatchRenderer Renderer{Device};
};

TEST_F(Batches, CopiesAreGroupedByLayerAndWindingAndCutToTheWindow)
{
    for (int copy = 0; copy < 171; ++copy)
        Add();
    Add(At(0), /*layer=*/2);
    const RendererInstance mirrored = Add(glm::scale(Mat4(1), {-1, 1, 1}));

    // A window takes 170 copies here, so the 171st needs a command of its own.
    EXPECT_THAT(VisibleCounts(), ElementsAre(170, 1, 1, 1));
    EXPECT_EQ(Cull().Commands[2].Filter.Layer, 2);
    EXPECT_TRUE(Cull().Commands[3].FlipsWinding);

    Device.SetLimits({.MaxWindowSize = 65536, .Alignment = 16});
    Renderer.SetObjectToWorld(mirrored, Mat4(1));
    for (int copy = 0; copy < 130; ++copy)
        Add();
    // With the new limits 171 + 130 copies and the one no longer mirrored make 302, cut into 300
    // and 2; layer 2 keeps its own.
    EXPECT_THAT(VisibleCounts(), ElementsAre(300, 2, 1));
}

TEST_F(Batches, AViewGetsWhatTouchesItAlsoWhenItIsLongAndTurned)
{
    // The stretch is along the square's own y and the turn lays it along x, so a copy centred
    // outside the box at 14 still reaches in.
    const Mat4 longAlongX = glm::scale(glm::rotate(At(14), glm::radians(90.0f), {0, 0, 1}), {1, 10, 1});
    Add(At(-30));
    Add(At(10.5f));
    Add(longAlongX);
    Renderer.SetVisible(Add(At(1)), false);
    Add(At(2), /*layer=*/1);

    EXPECT_THAT(VisiblePlaces(), ElementsAre(10.5f, 14, 2));
}

TEST_F(Batches, TheLastLevelOfDetailStandsInForAllBeyondIt)
{
    for (int lod = 0; lod < 3; ++lod)
        Renderer.SetLod(Add(At(lod)), lod, /*isLastLod=*/lod == 2);

    for (const auto& [level, shown] : {std::pair(0, 0), {1, 1}, {2, 2}, {5, 2}}) {
        Renderer.SetCurrentLodLevel(level);
        EXPECT_THAT(VisiblePlaces(), ElementsAre(shown));
    }
}

TEST_F(Batches, OnlyTheCommandOfAMovedCopyIsWrittenAgain)
{
    Add(At(1));
    const RendererInstance moving = Add(At(2), /*layer=*/1);
    Cull();
    Device.TakeWritten();

    Cull();
    EXPECT_EQ(Device.TakeWritten().Size, 0u);

    Renderer.SetObjectToWorld(moving, At(3));
    EXPECT_THAT(VisiblePlaces(), ElementsAre(1, 3));
    EXPECT_EQ(Device.TakeWritten().Size, sizeof(PackedMatrix));
}

TEST_F(Batches, SlotsAndKeysAreUsedAgain)
{
    Add();
    // A new layer needs a new group key, and nearly twice MaxCount of them fit just because
    // removal gives keys back.
    for (int layer = 1; layer < 2 * int{DrawGroupKeys::MaxCount}; ++layer) {
        RendererInstance instance = Add(At(0), layer);
        ASSERT_EQ(instance.Slot, 1);
        Renderer.RemoveRendererInstance(instance);
        Renderer.RemoveRendererInstance(instance);
    }
    EXPECT_EQ(Renderer.InstanceCount(), 1);
    EXPECT_THAT(VisibleCounts(), ElementsAre(1));
}

TEST_F(Batches, WhatIsBeyondALimitIsRefusedAndTheRestIsDrawn)
{
    EXPECT_FALSE(Renderer.AddRendererInstance(nullptr, {}, {}));
    EXPECT_TRUE(Host.TookError("Mesh is null"));

    const std::vector<Material*> three(3, &Material::Default());
    Renderer.AddRendererInstance(&Square, three, {});
    EXPECT_EQ(Cull().Commands.size(), 2u);

    // On top of the two groups above, 2998 layers make 3000, and the next new group is refused.
    for (int layer = 1; layer <= 2998; ++layer)
        Add(At(0), layer);
    EXPECT_THROW(Add(At(0), 3000), std::length_error);
    EXPECT_EQ(Renderer.InstanceCount(), 2999);

    // Layer 0 has its group already, so here the instance limit is the one that is hit.
    while (Renderer.InstanceCount() < BatchRenderer::MaxInstanceCount)
        Add();
    EXPECT_THROW(Add(), std::length_error);
    EXPECT_EQ(Cull().Commands.size(), 2000u);
    EXPECT_TRUE(Host.TookError("DrawCommand count exceeds the limit."));
}

} // namespace
