#include "platform/graphics/drawing/BatchDrawer.h"

#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"

#include <algorithm>

namespace Platform {
namespace {

// The driver wants every bound range as large as the shader's whole block, however few objects a command has.
constexpr size_t BlockSize = sizeof(PackedMatrix) * MeshBatches::MaxObjectsPerCommand;
constexpr size_t MostWaitingTriangles = 7'500;

} // namespace

void BatchDrawer::Collect(const Frustum& frustum, const DrawView& view)
{
    const BatchDrawOutput& output = _batches.Cull(frustum);
    _visibleInstances.Fill(output.VisibleInstances);
    UploadMatrices();

    _items.clear();
    for (const BatchDrawCommand& command : output.Commands) {
        const Material* material = _batches.MaterialOf(command.Material);
        Mesh* mesh = _batches.MeshOf(command.Mesh);
        if (command.VisibleCount > 0 && view.Shows(command.Filter.Layer) && material && mesh
            && (!view.IsShadowPass || material->Shader().CastsShadow))
            _items.push_back({&command, material, mesh});
    }

    // Small things stand on large ones, and what they cover needn't be shaded.
    std::ranges::sort(_items, {}, [](const Item& item) {
        const Vec3 size = item.Shape->LocalBounds().Size();
        return std::pair(size.x * size.z, item.Command);
    });
}

void BatchDrawer::UploadMatrices()
{
    const std::span<const std::byte> bytes = _batches.Buffer();
    const MeshBatches::Window written = _batches.TakeWritten();
    glBindBuffer(GL_UNIFORM_BUFFER, _matrices.Get());
    if (_uploadedSize != bytes.size()) {
        _uploadedSize = bytes.size();
        glBufferData(GL_UNIFORM_BUFFER, bytes.size() + BlockSize, nullptr, GL_DYNAMIC_DRAW);
    }
    if (written.Size > 0)
        glBufferSubData(GL_UNIFORM_BUFFER, written.Offset, written.Size, &bytes[written.Offset]);
}

void BatchDrawer::Draw(const DrawView& view, bool opaque)
{
    size_t waiting = 0;
    for (const Item& item : _items) {
        if ((item.Look->Shader().Blend == Blending::Opaque) != opaque)
            continue;
        DrawCommand(*item.Command, *item.Look, *item.Shape, view);

        // A software renderer holds all triangles in memory until it has drawn them, and shadows cover the whole map.
        waiting += item.Shape->SubMeshAt(item.Command->SubMeshIndex).IndexCount / 3 * item.Command->VisibleCount;
        if (view.IsShadowPass && waiting > MostWaitingTriangles && IsSoftwareRenderer()) {
            glFinish();
            waiting = 0;
        }
    }
}

void BatchDrawer::DrawCommand(
    const BatchDrawCommand& command, const Material& material, Mesh& mesh, const DrawView& view)
{
    const ShaderVariant& shader = _shaders.Use(material, view, /*isBatched=*/true, command.FlipsWinding);
    mesh.Bind();
    for (const ShaderVariant::Input& input : shader.InstanceInputs()) {
        const Vec4 value = ValueOf(input.Id, material, view);
        glDisableVertexAttribArray(input.Location);
        glVertexAttrib4fv(input.Location, &value.x);
    }

    glBindBufferRange(GL_UNIFORM_BUFFER, 0, _matrices.Get(), _batches.WindowOf(command.Batch).Offset, BlockSize);
    _visibleInstances.Bind();
    PointAttribute(ShaderVariant::ObjectLocation, 1, GL_FLOAT, sizeof(float), command.VisibleOffset * sizeof(float), 1);

    const SubMesh part = mesh.SubMeshAt(command.SubMeshIndex);
    DrawTriangles(part.FirstIndex, part.IndexCount, command.VisibleCount);
}

} // namespace Platform
