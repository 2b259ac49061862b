#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "rendering/batch/BatchRenderer.h"
#include "support/Bench.h"

#include <glm/gtc/matrix_transform.hpp>

#include <deque>

using namespace Platform;
using namespace Vornet;

namespace {

/// 10000 copies of 50 meshes on a field of 100 by 100 metres, of which a view sees half.
void Cull(benchmark::State& state)
{
    MeshBatches batches;
    BatchRenderer renderer(batches);
    Material material;
    Material* const materials[] = {&material};
    std::deque<Mesh> meshes;
    while (meshes.size() < 50)
        meshes.emplace_back(MeshData::Quad());

    for (int copy = 0; copy < BatchRenderer::MaxInstanceCount; ++copy) {
        const RendererInstance instance = renderer.AddRendererInstance(&meshes[copy % meshes.size()], materials, {});
        const int cell = copy * 7919 % BatchRenderer::MaxInstanceCount;
        renderer.SetObjectToWorld(instance, glm::translate(Mat4(1), {cell % 100, 0, cell / 100}));
        renderer.SetVisible(instance, true);
    }

    const Frustum view = Frustum::Of(glm::orthoLH_NO(15.0f, 85.0f, -10.0f, 10.0f, 15.0f, 85.0f));
    for (auto _ : state)
        benchmark::DoNotOptimize(batches.Cull(view).VisibleInstances.size());
}
BENCHMARK(Cull);

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured& measured)
{
    return {{"Culling 10000 static meshes", measured.Milliseconds("Cull"), "ms", 0.5}};
}
