#pragma once

#include "platform/graphics/MeshBatches.h"
#include "platform/graphics/drawing/ShaderCache.h"

namespace Platform {

/// Draws the commands that the batches' culling callback answers with.
class BatchDrawer {
public:
    BatchDrawer(ShaderCache& shaders, MeshBatches& batches) : _shaders(shaders), _batches(batches) { }

    /// Picks and orders what the next draws show.
    void Collect(const Frustum& frustum, const DrawView& view);

    /// Draws the commands with opaque materials, or else all others.
    void Draw(const DrawView& view, bool opaque);

private:
    struct Item {
        const BatchDrawCommand* Command;
        const Material* Look;
        Mesh* Shape;
    };

    void UploadMatrices();
    void DrawCommand(const BatchDrawCommand& command, const Material& material, Mesh& mesh, const DrawView& view);

    ShaderCache& _shaders;
    MeshBatches& _batches;
    std::vector<Item> _items;
    size_t _uploadedSize = 0;
    GlName _matrices{GlName::Kind::Buffer};
    GlBuffer _visibleInstances;
};

} // namespace Platform
