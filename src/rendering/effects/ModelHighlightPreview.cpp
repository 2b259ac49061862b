/*
 * Lays pulsing copies of chosen art over the art itself. Init() comes first: it stores the
 * material and the shader names that select meshes, and prepares a paused tween. Show() finds or
 * builds a target's copy, activates it and restarts the tween, which changes the one shared
 * material, so visible copies pulse together. The copies are remembered in the run's state until
 * Resets() destroys them.
 */
#include "rendering/effects/ModelHighlightPreview.h"

#include "platform/core/RunState.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "platform/host/Host.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Scenes.h"
#include "rendering/batch/StaticMeshGroup.h"

#include <algorithm>

namespace Vornet {

using namespace Platform;

namespace {

constexpr float TowardsCamera = 0.15f; // metres
const PropertyId BaseColor = PropertyIdOf("_BaseColor");

struct ModelHighlightPreviewState {
    Link<SceneObject> PreviewTarget;
    Link<SceneObject> Preview;
};

struct Previews {
    AssetLink<Material> HighlightMaterial;
    TweenSlot Breath;
    std::vector<std::string> ShaderNames;
    Link<SceneObject> Root;
    std::vector<ModelHighlightPreviewState> Built;
    // The copy shown last, and the only one that isHideLast switches off.
    Link<SceneObject> Current;
};

struct Original {
    Mesh* Shape;
    SceneObject* Object;
    // Stays the identity for a mesh renderer; a group's record puts its own placement here.
    Mat4 MeshToObject{1};
};

Previews& State()
{
    return RunState<Previews>();
}

// Turns "Art/Lit.shader" into "Lit". A name without slash or dot passes unchanged, as rfind's npos
// plus one wraps to 0 and npos as a length means the rest.
std::string_view Stem(std::string_view path)
{
    const std::string_view name = path.substr(path.rfind('/') + 1);
    return name.substr(0, name.rfind('.'));
}

bool NeedsHighlight(const Material* material)
{
    return material && std::ranges::count(State().ShaderNames, Stem(material->Shader().Name)) > 0;
}

std::vector<Original> CollectOriginals(SceneObject& target)
{
    std::vector<Original> originals;
    for (const MeshRenderer* renderer : target.AllBelow<MeshRenderer>()) {
        if (renderer->SharedMesh() && NeedsHighlight(renderer->SharedMaterial()))
            originals.push_back({renderer->SharedMesh(), &renderer->Object()});
    }
    // Records have no renderer of their own, so the loop above misses them. Only the first level
    // is copied, and one matching material is enough to copy the whole mesh.
    for (const StaticMeshGroup* group : target.AllBelow<StaticMeshGroup>()) {
        for (const VirtualStaticMesh& record : group->AllMeshes) {
            const MeshInfo* nearest = record.MeshInfoList.empty() ? nullptr : &record.MeshInfoList.front();
            if (nearest && nearest->Mesh && std::ranges::any_of(nearest->FindMaterials(), NeedsHighlight))
                originals.push_back({nearest->Mesh.Get(), &group->Object(), record.ToGroup()});
        }
    }
    return originals;
}

SceneObject* BuildPreview(SceneObject& target)
{
    const std::vector<Original> originals = CollectOriginals(target);
    // Nothing is remembered for such a target, so the next Show() searches it again.
    if (originals.empty())
        return nullptr;

    Scenes& scenes = Host::Current().Scenes();
    Previews& state = State();
    if (!state.Root) {
        state.Root = scenes.Make("ModelHighlightPreviewRoot");
        scenes.KeepAlive(*state.Root);
    }

    SceneObject& preview = scenes.Make(target.Name(), state.Root.Get());
    for (const Original& original : originals) {
        auto& copy = scenes.Make(std::string(original.Shape->Name()), &preview).Add<HighlightRenderer>();
        copy.Original = original.Object;
        copy.MeshToOriginal = original.MeshToObject;
        copy.SetSharedMesh(original.Shape);
        copy.SetSharedMaterial(state.HighlightMaterial.Get());
    }
    // Comes after the loop so that the copies below get the target's layer too.
    preview.SetLayerOfTree(target.Layer());
    state.Built.push_back({target, preview});
    return &preview;
}

SceneObject* PreviewOf(SceneObject& target)
{
    for (const auto& built : State().Built) {
        if (built.PreviewTarget.Get() == &target)
            return built.Preview.Get();
    }
    return BuildPreview(target);
}

} // namespace

void ModelHighlightPreview::Init(const Settings& settings)
{
    Previews& state = State();
    state.HighlightMaterial = settings.Material;
    // Stored in the form NeedsHighlight() compares, so a path and a bare name match alike.
    for (const std::string& name : settings.ShaderNames)
        state.ShaderNames.emplace_back(Stem(name));

    const Motion breathing{
        .Seconds = settings.BreathInterval, .Unscaled = true, .Rounds = Motion::Endless, .BackAndForth = true};
    // Only alpha moves, from the colour's own to the setting's and back. The material is looked up
    // at each step, as it may be gone by then.
    state.Breath = Vary(settings.Colour.A, settings.Alpha, breathing, [colour = settings.Colour](float alpha) {
        if (Material* material = State().HighlightMaterial.Get())
            material->SetColour(BaseColor, {colour.R, colour.G, colour.B, alpha});
    });
    state.Breath.Pause();
}

void ModelHighlightPreview::Highlight(std::span<SceneObject* const> artObjects)
{
    HideAll();
    // With isHideLast set, each call would hide the object before it and only the last would
    // remain.
    for (SceneObject* object : artObjects)
        Show(*object, /*isHideLast=*/false);
}

void ModelHighlightPreview::Show(SceneObject& target, bool isHideLast)
{
    SceneObject* preview = PreviewOf(target);
    // A target with nothing to highlight leaves the previous copy and the tween as they are.
    if (!preview)
        return;

    Previews& state = State();
    // Hiding comes before activating, since the last copy may be this same one.
    if (isHideLast && state.Current)
        state.Current->SetActive(false);
    preview->SetActive(true);
    state.Current = preview;
    // Each showing starts the pulse from the colour's own alpha.
    state.Breath.SetProgress(0);
    state.Breath.Resume();
}

void ModelHighlightPreview::HideAll()
{
    for (const auto& built : State().Built)
        built.Preview->SetActive(false);
    State().Breath.Pause();
}

void ModelHighlightPreview::Resets()
{
    for (const auto& built : State().Built)
        built.Preview->Destroy();
    // Forgetting the copies makes the next Show() build new ones and keeps HideAll() from reaching
    // destroyed objects.
    State().Built.clear();
}

Mesh* HighlightRenderer::SharedMesh() const
{
    // Once the original is gone there is no mesh to draw.
    return Original ? MeshRenderer::SharedMesh() : nullptr;
}

// Needs a living Original. Its matrix is read at each call, which is how the copy follows movement
// and scaling.
Mat4 HighlightRenderer::MeshToWorld() const
{
    Mat4 toWorld = Original->ToWorld() * MeshToOriginal;
    if (const Camera* camera = Camera::Main())
        toWorld[3] -= Vec4(camera->Forward() * TowardsCamera, 0);
    return toWorld;
}

} // namespace Vornet
