#include "platform/graphics/drawing/RendererDrawer.h"

#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/MeshBatches.h"
#include "platform/graphics/Renderer.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <tuple>

namespace Platform {
namespace {

constexpr float PoseMargin = 0.5f; // metres that an animation may reach beyond its mesh's bounds
constexpr size_t MatrixVectors = std::tuple_size_v<PackedMatrix>;

} // namespace

bool RendererDrawer::Item::SharesDrawWith(const Item& other) const
{
    return Look == other.Look && Look->EnableInstancing && Shape == other.Shape && SubMeshIndex == other.SubMeshIndex
        && IsMirrored == other.IsMirrored && IsDissolving == other.IsDissolving;
}

void RendererDrawer::Collect(std::span<Renderer* const> renderers, const Frustum& frustum, const DrawView& view)
{
    _items.clear();
    for (const Renderer* renderer : renderers) {
        Mesh* mesh = renderer->SharedMesh();
        if (!mesh || mesh->Data().Indices.empty() || !view.Shows(renderer->Object().Layer()))
            continue;
        if ((view.IsShadowPass && !renderer->CastsShadowNow()) || (renderer->Moves && !view.ShowsWhatMoves))
            continue;
        const Mat4 toWorld = renderer->MeshToWorld();
        const Bounds box = mesh->LocalBounds().Transformed(toWorld);
        if (!frustum.Touches({box.Min - PoseMargin, box.Max + PoseMargin}))
            continue;

        for (int part = 0; part < mesh->SubMeshCount(); ++part) {
            const Material* material = renderer->SharedMaterial(part);
            if (!material || (view.IsShadowPass && !material->Shader().CastsShadow))
                continue;
            const Blending blend = material->Shader().Blend;
            const float nearness = blend == Blending::Opaque ? 0 : -glm::dot(frustum.Near().Normal, box.Centre());
            _items.push_back(
                {blend, nearness, material, mesh, part, IsMirrored(toWorld), renderer->IsDissolving(), renderer});
        }
    }
    std::ranges::sort(_items, {}, [](const Item& item) {
        return std::tie(
            item.Blend, item.Nearness, item.Look, item.Shape, item.SubMeshIndex, item.IsMirrored, item.IsDissolving);
    });
}

void RendererDrawer::Draw(const DrawView& view, bool opaque)
{
    for (auto first = _items.begin(); first != _items.end();) {
        const auto end =
            std::find_if(first + 1, _items.end(), [&](const Item& item) { return !item.SharesDrawWith(*first); });
        if ((first->Blend == Blending::Opaque) == opaque)
            DrawTogether({first, end}, view);
        first = end;
    }
}

void RendererDrawer::DrawTogether(std::span<const Item> items, DrawView view)
{
    const Item& first = items.front();
    view.Options.Dissolves = first.IsDissolving;
    const auto& inputs = _shaders.Use(*first.Look, view, /*isBatched=*/false, first.IsMirrored).InstanceInputs();

    _instanceData.clear();
    for (const Item& item : items) {
        const PackedMatrix matrix = PackMatrix(item.Source->MeshToWorld());
        _instanceData.insert(_instanceData.end(), matrix.begin(), matrix.end());
        for (const ShaderVariant::Input& input : inputs) {
            const Vec4* own = item.Source->Values.Find(input.Id);
            _instanceData.push_back(own ? *own : ValueOf(input.Id, *item.Look, view));
        }
    }

    first.Shape->Bind();
    _instanceBuffer.Fill(_instanceData);
    const size_t vectors = MatrixVectors + inputs.size();
    const auto locationOf = [&](size_t index) -> GLuint {
        return index < MatrixVectors ? ShaderVariant::ObjectLocation + index : inputs[index - MatrixVectors].Location;
    };
    for (size_t index = 0; index < vectors; ++index)
        PointAttribute(locationOf(index), 4, GL_FLOAT, vectors * sizeof(Vec4), index * sizeof(Vec4), /*divisor=*/1);

    const SubMesh part = first.Shape->SubMeshAt(first.SubMeshIndex);
    DrawTriangles(part.FirstIndex, part.IndexCount, items.size());
    for (size_t index = 0; index < vectors; ++index)
        glDisableVertexAttribArray(locationOf(index));
}

} // namespace Platform
