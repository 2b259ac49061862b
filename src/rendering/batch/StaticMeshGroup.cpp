/*
 * Registers static scenery with the batch renderer and keeps the registrations in step with their
 * sources. Created() adds an instance for each detail level of the records, then takes over the
 * plain mesh renderers below the object. LateUpdate() polls the taken renderers through Follow(),
 * while the records move only if NeedUpdateTransform is set. Enabled() and Disabled() switch both
 * kinds, and Destroyed() removes the instances.
 */
#include "rendering/batch/StaticMeshGroup.h"

#include "platform/content/Assets.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/Renderer.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

namespace Vornet {

using namespace Platform;

namespace {

// One submesh is required because Take() registers a single material, and no bones because an
// instance is placed by one matrix. What fails here stays with its own renderer.
bool IsPlainScenery(const MeshRenderer& renderer)
{
    const Mesh* mesh = renderer.SharedMesh();
    const Material* material = renderer.SharedMaterial();
    return renderer.CastsShadow && mesh && mesh->SubMeshCount() == 1 && mesh->Data().Bones.empty() && material
        && material->Shader().Name == StaticMeshShaderName;
}

} // namespace

std::vector<Material*> MeshInfo::FindMaterials() const
{
    // The default is repeated per submesh: a mesh with three submeshes gives three pointers, no
    // mesh gives an empty list.
    if (Materials.empty())
        return std::vector<Material*>(Mesh ? Mesh->SubMeshCount() : 0, &Material::Default());
    std::vector<Material*> found;
    for (const auto& material : Materials)
        found.push_back(material.Get());
    return found;
}

Mat4 VirtualStaticMesh::ToGroup() const
{
    // Scale applies first, then rotation, then position: unrotated, x = 1 with scale 2 and
    // position 5 lands at 7.
    return glm::scale(glm::translate(Mat4(1), LocalPosition) * glm::mat4_cast(LocalRotation), LocalScale);
}

void StaticMeshGroup::Created()
{
    BatchRenderer& batches = BatchRenderer::Current();
    for (VirtualStaticMesh& record : AllMeshes) {
        int lod = 0;
        for (MeshInfo& info : record.MeshInfoList) {
            info.RendererInstance =
                batches.AddRendererInstance(info.Mesh.Get(), info.FindMaterials(), {Object().Layer()});
            // Levels follow the list order: three entries become 0, 1 and 2, and only 2 is marked
            // last.
            batches.SetLod(info.RendererInstance, lod++, &info == &record.MeshInfoList.back());
        }
    }
    // Places the records once even if NeedUpdateTransform is false, so it must follow the loop
    // that creates their instances.
    UpdateAllTransform();
    TakeRenderersBelow();
}

void StaticMeshGroup::TakeRenderersBelow()
{
    for (MeshRenderer* renderer : Object().AllBelow<MeshRenderer>()) {
        // A renderer that finds another group on its way up is left to that group, so nested
        // groups don't register it twice.
        if (renderer->Object().OnSelfOrAbove<StaticMeshGroup>() == this && IsPlainScenery(*renderer))
            _taken.push_back(Take(*renderer));
    }
}

StaticMeshGroup::TakenRenderer StaticMeshGroup::Take(MeshRenderer& renderer)
{
    Mesh* const mesh = renderer.SharedMesh();
    Material* const material = renderer.SharedMaterial();
    const int layer = renderer.Object().Layer();
    BatchRenderer& batches = BatchRenderer::Current();
    TakenRenderer taken{
        renderer, mesh, material, layer, Mat4(1), batches.AddRendererInstance(mesh, {&material, 1}, {layer})};
    // The coarser mesh is found by address: "Tree" looks for "Tree_Lod". Without one, FarInstance
    // stays empty.
    if (Mesh* const far = Host::Current().Assets().Find<Mesh>(mesh->Address() + "_Lod")) {
        taken.FarInstance = batches.AddRendererInstance(far, {&material, 1}, {layer});
        batches.SetLod(taken.Instance, 0, /*isLastLod=*/false);
        batches.SetLod(taken.FarInstance, 1, /*isLastLod=*/true);
    }
    renderer.SetBatched(true);
    return taken;
}

void StaticMeshGroup::Enabled()
{
    UpdateVisibility(true);
}

void StaticMeshGroup::LateUpdate()
{
    if (NeedUpdateTransform && Object().HasMoved())
        UpdateAllTransform();
    for (TakenRenderer& taken : _taken)
        Follow(taken);
}

void StaticMeshGroup::Disabled()
{
    UpdateVisibility(false);
}

void StaticMeshGroup::Destroyed()
{
    for (VirtualStaticMesh& record : AllMeshes) {
        for (MeshInfo& info : record.MeshInfoList)
            BatchRenderer::Current().RemoveRendererInstance(info.RendererInstance);
    }
    for (TakenRenderer& taken : _taken)
        GiveBack(taken);
}

void StaticMeshGroup::Follow(TakenRenderer& taken)
{
    // Without an instance there is nothing to place or show.
    if (!taken.Instance)
        return;
    MeshRenderer* source = taken.Source.Get();
    // The instances were added with the old mesh and material. Unlike after a layer change, the
    // renderer isn't taken again.
    if (!source || taken.Mesh.Get() != source->SharedMesh() || taken.Material.Get() != source->SharedMaterial()) {
        GiveBack(taken);
        return;
    }
    // The layer is set when an instance is added, so a change needs new ones. Take() also resets
    // the remembered matrix, so the comparison below doesn't judge them by the old place.
    if (taken.Layer != source->Object().Layer()) {
        GiveBack(taken);
        taken = Take(*source);
    }

    BatchRenderer& batches = BatchRenderer::Current();
    const bool isShown = source->IsWorking();
    // A hidden source may move without updates. The remembered matrix is still the last one sent,
    // so the difference shows up once it works again.
    if (isShown && source->Object().ToWorld() != taken.ObjectToWorld) {
        taken.ObjectToWorld = source->Object().ToWorld();
        batches.SetObjectToWorld(taken.Instance, taken.ObjectToWorld);
        batches.SetObjectToWorld(taken.FarInstance, taken.ObjectToWorld);
    }
    batches.SetVisible(taken.Instance, isShown);
    batches.SetVisible(taken.FarInstance, isShown);
}

void StaticMeshGroup::GiveBack(TakenRenderer& taken)
{
    BatchRenderer::Current().RemoveRendererInstance(taken.Instance);
    BatchRenderer::Current().RemoveRendererInstance(taken.FarInstance);
    // The source can be gone before its instances are.
    if (taken.Source)
        taken.Source->SetBatched(false);
}

void StaticMeshGroup::UpdateAllTransform()
{
    // Clears the flag that LateUpdate() tests, so one move causes one update.
    Object().ClearMoved();
    for (const VirtualStaticMesh& record : AllMeshes) {
        const Mat4 objectToWorld = Object().ToWorld() * record.ToGroup();
        for (const MeshInfo& info : record.MeshInfoList)
            BatchRenderer::Current().SetObjectToWorld(info.RendererInstance, objectToWorld);
    }
}

void StaticMeshGroup::UpdateVisibility(bool isVisible)
{
    for (const VirtualStaticMesh& record : AllMeshes) {
        for (const MeshInfo& info : record.MeshInfoList)
            BatchRenderer::Current().SetVisible(info.RendererInstance, isVisible);
    }
    for (TakenRenderer& taken : _taken) {
        if (isVisible) {
            // Follow() asks the source whether it is working, so enabling the group doesn't reveal
            // a renderer that is switched off.
            Follow(taken);
        } else {
            BatchRenderer::Current().SetVisible(taken.Instance, false);
            BatchRenderer::Current().SetVisible(taken.FarInstance, false);
        }
    }
}

} // namespace Vornet
