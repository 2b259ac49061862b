#pragma once

#include "platform/content/Asset.h"
#include "platform/core/Math.h"
#include "platform/scene/Component.h"
#include "rendering/batch/BatchRenderer.h"

#include <vector>

namespace Platform {
class MeshRenderer;
}

namespace Vornet {

/// One level of detail of a mesh copy.
struct MeshInfo {
    Platform::AssetLink<Platform::Mesh> Mesh;
    std::vector<Platform::AssetLink<Platform::Material>> Materials; // none: the scenery's lit one
    Vornet::RendererInstance RendererInstance;

    template <class F> void Fields(F& f) { FIELDS(f, Mesh, Materials); }

    std::vector<Platform::Material*> FindMaterials() const;
};

/// A mesh copy without a scene object of its own, placed in its group's space.
struct VirtualStaticMesh {
    std::vector<MeshInfo> MeshInfoList; // entry i is drawn at level i, the last one also beyond
    Platform::Vec3 LocalPosition{0};
    Platform::Quat LocalRotation{1, 0, 0, 0};
    Platform::Vec3 LocalScale{1};

    template <class F> void Fields(F& f) { FIELDS(f, MeshInfoList, LocalPosition, LocalRotation, LocalScale); }

    Platform::Mat4 ToGroup() const;
};

/// Hands scenery to the batch renderer: its own records, and the lit mesh renderers that are below it when it wakes.
/// Those renderers go on deciding where their mesh stands and whether it shows.
class StaticMeshGroup final : public Platform::Component {
public:
    bool NeedUpdateTransform = false; // the records follow when the group moves
    std::vector<VirtualStaticMesh> AllMeshes;

    template <class F> void Fields(F& f) { FIELDS(f, NeedUpdateTransform, AllMeshes); }

protected:
    void Created() override;
    void Enabled() override;
    void LateUpdate() override;
    void Disabled() override;
    void Destroyed() override;

private:
    struct TakenRenderer {
        Platform::Link<Platform::MeshRenderer> Source;
        Platform::Ref<Platform::Mesh> Mesh;
        Platform::Ref<Platform::Material> Material;
        int Layer = 0;
        Platform::Mat4 ObjectToWorld{1};
        RendererInstance Instance;
        RendererInstance FarInstance; // of the mesh's coarser form, if it has one
    };

    void TakeRenderersBelow();
    static TakenRenderer Take(Platform::MeshRenderer& renderer);
    static void Follow(TakenRenderer& taken);
    static void GiveBack(TakenRenderer& taken);
    void UpdateAllTransform();
    void UpdateVisibility(bool isVisible);

    std::vector<TakenRenderer> _taken;
};

} // namespace Vornet
