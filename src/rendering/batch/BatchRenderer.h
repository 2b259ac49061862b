#pragma once

#include "rendering/batch/DrawGroupKeys.h"

#include <array>
#include <span>
#include <vector>

namespace Vornet {

/// One copy of a mesh in the batch renderer, held by whoever added it.
struct RendererInstance {
    int Slot = -1;
    explicit operator bool() const { return Slot >= 0; }
};

struct BaseCullingData {
    uint8_t LodLevel = 0;
    bool IsLastLod = true; // it also stands in for every level beyond its own
    bool IsVisible = false;
    Platform::Bounds Bounds; // in the world

    bool IsShownAt(int lod) const { return IsVisible && (LodLevel == lod || (IsLastLod && lod > LodLevel)); }
};

/// Draws the static meshes of the map as instances. Copies that share a draw group are cut into commands, and each
/// command has a window of the platform's batch buffer for its matrices.
class BatchRenderer {
public:
    static constexpr int MaxInstanceCount = 10000;
    static constexpr int MaxSubMeshCount = 2;
    static constexpr int MaxDrawCommandCount = 2000;
    static constexpr int InstanceGpuDataSize = 96; // bytes of a window for each object

    /// The one that answers the screen's culling calls.
    static BatchRenderer& Current();

    explicit BatchRenderer(Platform::MeshBatches& batches);
    BatchRenderer(const BatchRenderer&) = delete;
    BatchRenderer& operator=(const BatchRenderer&) = delete;
    ~BatchRenderer();

    /// The copy starts hidden, at the origin. There is one material for each sub-mesh. Throws when a limit is reached.
    RendererInstance AddRendererInstance(
        Platform::Mesh* mesh, std::span<Platform::Material* const> materials, Platform::BatchFilter filterSettings);
    int InstanceCount() const { return _instanceCount; }

    // What is asked of an instance without a slot does nothing
    void RemoveRendererInstance(RendererInstance& instance);
    void SetObjectToWorld(RendererInstance instance, const Platform::Mat4& objectToWorld);
    void SetVisible(RendererInstance instance, bool isVisible);
    void SetLod(RendererInstance instance, int lodLevel, bool isLastLod);

    int CurrentLodLevel() const { return _currentLodLevel; }
    void SetCurrentLodLevel(int lodLevel);

private:
    struct DrawSubMesh {
        int GroupKeyIndex = -1;
        int DrawCommandIndex = -1;
    };

    struct Instance {
        Platform::BatchMeshId BatchMeshID{}; // none: the slot is free
        std::array<DrawSubMesh, MaxSubMeshCount> SubMeshes;
        Platform::PackedMatrix ObjectToWorld = Platform::PackMatrix(Platform::Mat4(1));
        Platform::Bounds LocalBounds;
        bool IsNegativeScale = false;
    };

    struct DrawObject {
        int GroupKeyIndex;
        int Slot;
        friend auto operator<=>(const DrawObject&, const DrawObject&) = default;
    };

    struct DrawCommand {
        std::span<const DrawObject> Objects;
        Platform::BatchId BatchID{};
        bool IsDirty = true;
    };

    int TakeLowestFreeSlot();
    void AddSubMesh(Instance& instance, int index, Platform::Material& material, Platform::BatchFilter filterSettings);
    void SetNegativeScale(Instance& instance, bool isNegativeScale);
    void NoteShadowChange(int slot) const;

    void OnPerformCulling(const Platform::Frustum& view, Platform::BatchDrawOutput& output);
    void RebuildDrawCommand();
    void ListDrawObjects();
    void UpdateGpuBuffer();

    Platform::MeshBatches& _batches;
    DrawGroupKeys _keys;
    std::vector<Instance> _instances;
    std::vector<BaseCullingData> _cullingData; // apart, since every view reads all of it
    int _instanceCount = 0;
    int _minNullInstanceIndex = 0;
    int _currentLodLevel = 0;

    bool _needRebuildDrawCommand = false;
    std::vector<DrawObject> _drawObjects; // by key, then by slot
    std::vector<DrawCommand> _drawCommands;
};

} // namespace Vornet
