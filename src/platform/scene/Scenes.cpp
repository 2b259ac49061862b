/*
 * Loads, unloads and searches scenes and brings new objects into them. The first entry of
 * `_scenes` holds the kept objects and stays; loaded scenes follow in order of loading. A new tree
 * is entered with `ComponentLife`, hung in its place and only then activated, so its hooks find it
 * where it belongs. Unloading destroys the roots first and then buries the scene.
 */
#include "platform/scene/Scenes.h"

#include "platform/content/Assets.h"
#include "platform/host/FrameLoop.h"
#include "platform/host/Host.h"
#include "platform/scene/ComponentLife.h"
#include "platform/scene/Template.h"

#include <algorithm>

namespace Platform {
namespace {

size_t CountObjects(const std::vector<SceneObject*>& objects)
{
    size_t count = objects.size();
    for (const SceneObject* object : objects)
        count += CountObjects(object->Children());
    return count;
}

} // namespace

Scenes::Scenes() : _life(std::make_unique<ComponentLife>())
{
    // `KeptScene` takes the front entry, and the loops that unload scenes stop at a size of 1, so
    // this one must remain first.
    _scenes.push_back(std::make_unique<Scene>("Kept"));
}

Scenes::~Scenes() = default;

// The address is taken by value, since the coroutine goes on after the caller's string may be
// gone. `LoadNow` looks the template up again after the wait and can still give null.
Task<Scene*> Scenes::Load(std::string address, LoadMode mode)
{
    if (!Host::Current().Assets().Contains(address))
        co_return nullptr;
    co_await NextArrivals();
    co_return LoadNow(address, mode);
}

Scene* Scenes::LoadNow(std::string_view address, LoadMode mode)
{
    const Template* original = Host::Current().Assets().Find<Template>(address);
    if (!original)
        return nullptr;
    // Built before anything is unloaded, so a template that fails to build leaves the old scenes
    // standing.
    std::unique_ptr<SceneObject> tree = original->Build();

    while (mode == LoadMode::Replace && _scenes.size() > 1)
        UnloadNow(*_scenes.back());
    Scene& scene = *_scenes.emplace_back(std::make_unique<Scene>(std::string(address)));

    // All roots stand in the scene before the first hook runs, and all have `Created` before the first is enabled.
    for (SceneObject* root : std::vector(tree->Children())) {
        // `Hang` takes each root out of the built tree, which is why the loop runs over a copy of
        // the list. `MarkActivity` only sets flags; the hooks wait for the single call after the
        // loop.
        _life->EnterTree(*root);
        root->Hang(nullptr, &scene);
        root->MarkActivity(true);
    }
    _life->CatchUpTrees(scene.Roots());
    return &scene;
}

Task<> Scenes::Unload(Ref<Scene> scene)
{
    co_await NextArrivals();
    // Asked only after the wait, in which the scene may have been unloaded by someone else.
    if (scene)
        UnloadNow(*scene);
}

void Scenes::UnloadNow(Scene& scene)
{
    DestroyRoots(scene);
    scene.EndLife();
    // Searched after the roots are destroyed, because their hooks may have changed `_scenes`.
    const auto owner = std::ranges::find(_scenes, &scene, &std::unique_ptr<Scene>::get);
    _life->Bury(std::move(*owner));
    _scenes.erase(owner);
}

void Scenes::DestroyRoots(Scene& scene)
{
    // The list is read anew in each round, as hooks may add or remove roots. `Destroy` returns at
    // once for a root already being destroyed, and without the `Unhang` after it the loop would
    // not end.
    while (!scene.Roots().empty()) {
        SceneObject& root = *scene.Roots().front();
        root.Destroy();
        root.Unhang(); // one whose own destruction asked for this is still hanging there
    }
}

Scene* Scenes::Loaded(std::string_view address) const
{
    const auto found = std::ranges::find(_scenes, address, &Scene::Address);
    return found == _scenes.end() ? nullptr : found->get();
}

// A refused parent throws before the object is entered, and the pointer then frees it. Without a
// parent it goes to the oldest loaded scene, or to the kept one if none is loaded. Callers must
// refresh its activity afterwards.
SceneObject& Scenes::Adopt(std::unique_ptr<SceneObject> object, SceneObject* parent)
{
    if (parent && parent->HasEndedLife())
        throw std::logic_error(object->Name() + " can't hang below the destroyed " + parent->Name());
    _life->EnterTree(*object);
    object->Hang(parent, _scenes.size() > 1 ? _scenes[1].get() : &KeptScene());
    return *object.release();
}

SceneObject& Scenes::Make(std::string name, SceneObject* parent)
{
    SceneObject& object = Adopt(std::make_unique<SceneObject>(std::move(name)), parent);
    if (parent)
        object.SetLayer(parent->Layer());
    object.RefreshActivity();
    return object;
}

SceneObject& Scenes::Copy(const Template& original, SceneObject* parent)
{
    SceneObject& copy = Adopt(original.Build(parent), parent);
    copy.RefreshActivity();
    return copy;
}

SceneObject& Scenes::Copy(const Template& original, SceneObject* parent, const Vec3& position, const Quat& rotation)
{
    SceneObject& copy = Adopt(original.Build(parent), parent);
    // A world place can be turned into a local one only below the parent, and it must be set
    // before the hooks run.
    copy.SetPlace(position, rotation);
    copy.RefreshActivity();
    return copy;
}

void Scenes::KeepAlive(SceneObject& object)
{
    if (object.IsDestroyed())
        return;
    // `SetParent` keeps the world place and refreshes the activity, which `Hang` alone would not
    // do. The object is then a root and merely changes its scene.
    object.SetParent(nullptr);
    object.Hang(nullptr, &KeptScene());
}

Component* Scenes::First(TypeTest test, Inactive inactive) const
{
    // Most often there is one or none, and then no order needs to be found.
    Component* first = nullptr;
    size_t count = 0;
    // Judges each list by its first component and counts all of it. With a count of 1 the answer
    // is clear, unless that one is inactive and only active ones are wanted; then, as with
    // several, the ordered search decides.
    for (const auto& instances : _life->ByType()) {
        if (!instances.empty() && test(*instances.front())) {
            first = instances.front();
            count += instances.size();
        }
    }
    if (count == 0 || (count == 1 && (inactive == Inactive::Too || first->Object().IsActive())))
        return first;

    first = nullptr;
    Search(test, inactive, [&](Component& found) {
        first = &found;
        return false;
    });
    return first;
}

SceneObject* Scenes::Named(std::string_view name) const
{
    for (const auto& scene : _scenes)
        for (const SceneObject* root : scene->Roots())
            if (SceneObject* found = root->FirstBelowNamed(name))
                return found;
    return nullptr;
}

size_t Scenes::ObjectCount() const
{
    size_t count = 0;
    for (const auto& scene : _scenes)
        count += CountObjects(scene->Roots());
    return count;
}

// Kept objects go last, so they outlive the loaded scenes; their scene itself stays.
void Scenes::DestroyAll()
{
    while (_scenes.size() > 1)
        UnloadNow(*_scenes.back());
    DestroyRoots(KeptScene());
}

} // namespace Platform
