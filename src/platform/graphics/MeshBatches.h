#pragma once

#include "platform/core/Ref.h"
#include "platform/graphics/Geometry.h"

#include <cstddef>
#include <cstdint>
#include <functional>
#include <span>
#include <vector>

namespace Platform {

class Material;
class Mesh;

/// A matrix as shaders read it: its upper three rows, column by column.
using PackedMatrix = std::array<Vec4, 3>;
PackedMatrix PackMatrix(const Mat4& matrix);

// Handles of the batch interface; 0 is none.
enum class BatchMeshId : uint32_t { };
enum class BatchMaterialId : uint32_t { };
enum class BatchId : uint32_t { };

struct BatchLimits {
    int MaxWindowSize = 16384; // bytes of the buffer that one command can see
    int Alignment = 256; // of a window's offset
};

struct BatchFilter {
    int Layer = 0;
    friend auto operator<=>(const BatchFilter&, const BatchFilter&) = default;
};

struct BatchDrawCommand {
    BatchId Batch{};
    BatchMeshId Mesh{};
    BatchMaterialId Material{};
    int SubMeshIndex = 0;
    BatchFilter Filter;
    bool FlipsWinding = false;
    uint32_t VisibleOffset = 0; // into `VisibleInstances`
    uint32_t VisibleCount = 0;
};

struct BatchDrawOutput {
    std::vector<BatchDrawCommand> Commands;
    std::vector<float> VisibleInstances; // places of objects in their command's window, as shaders read them
};

/// Draws many copies of meshes from matrices that its user keeps in one constant buffer.
/// A batch is a window of that buffer, filled with one packed object-to-world matrix after the other.
class MeshBatches {
public:
    static constexpr int MaxObjectsPerCommand = 300;

    struct Window {
        uint32_t Offset = 0;
        uint32_t Size = 0;
    };

    /// Fills the output, which comes empty, with what a view can see.
    using CullingCallback = std::function<void(const Frustum& view, BatchDrawOutput& output)>;

    const BatchLimits& Limits() const { return _limits; }
    void SetLimits(BatchLimits limits) { _limits = limits; } // before the buffer is created

    // Registrations are counted: the same mesh or material gets the same handle until its last one is withdrawn.
    BatchMeshId RegisterMesh(Mesh& mesh);
    void UnregisterMesh(BatchMeshId id);
    BatchMaterialId RegisterMaterial(Material& material);
    void UnregisterMaterial(BatchMaterialId id);
    Mesh* MeshOf(BatchMeshId id) const; // none once it has been unloaded
    Material* MaterialOf(BatchMaterialId id) const;

    void CreateBuffer(size_t size);
    void WriteBuffer(size_t offset, std::span<const std::byte> bytes); // throws beyond its end
    std::span<const std::byte> Buffer() const { return _buffer; }

    /// The part of the buffer that has been written since this was last asked.
    Window TakeWritten();

    BatchId AddBatch(Window window); // throws when the window breaks the limits
    void RemoveBatch(BatchId id);
    Window WindowOf(BatchId id) const;

    void SetCullingCallback(CullingCallback callback) { _cullingCallback = std::move(callback); }

    /// Asks the callback. The answer holds until the next call.
    const BatchDrawOutput& Cull(const Frustum& view);

private:
    template <class T> struct Registration {
        Ref<T> Target;
        int Count = 0;
    };

    template <class T> static uint32_t Register(std::vector<Registration<T>>& list, T& target);

    BatchLimits _limits;
    std::vector<Registration<Mesh>> _meshes;
    std::vector<Registration<Material>> _materials;
    std::vector<std::byte> _buffer;
    Window _written;
    std::vector<Window> _batches;
    std::vector<BatchId> _freeBatches;
    CullingCallback _cullingCallback;
    BatchDrawOutput _output;
};

} // namespace Platform
