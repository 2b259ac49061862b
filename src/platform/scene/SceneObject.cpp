/*
 * Keeps the tree of scene objects consistent: where each one hangs, whether it is active, and how
 * components and whole subtrees come and go. An object stands in at most one list, its parent's
 * children or the roots of a scene, and a move means leaving one list for another. The active
 * state is stored in each object and pushed down from the point of change; `ComponentLife` is
 * asked to catch up only after that, so hooks meet a finished state. Destruction follows the same
 * order and hands the memory to `ComponentLife` instead of freeing it on the spot.
 */
#include "platform/scene/SceneObject.h"

#include "platform/content/Types.h"
#include "platform/host/Host.h"
#include "platform/scene/ComponentLife.h"
#include "platform/scene/Scenes.h"

#include <algorithm>
#include <array>
#include <stdexcept>

namespace Platform {
namespace {

ComponentLife& Life()
{
    return Host::Current().Scenes().Life();
}

// Depth first, the object itself before its children. A test that returns false throughout
// therefore visits the whole tree.
template <class Test> SceneObject* FirstBelowWhere(const SceneObject& object, const Test& test)
{
    if (test(object))
        return const_cast<SceneObject*>(&object);
    for (const SceneObject* child : object.Children())
        if (SceneObject* found = FirstBelowWhere(*child, test))
            return found;
    return nullptr;
}

} // namespace

SceneObject::SceneObject(std::string name) : _name(std::move(name))
{
}

// Components go while the children still exist. The object doesn't take itself out of its parent's
// list, so it has to be unhung before it is deleted on its own.
SceneObject::~SceneObject()
{
    _components.clear();
    for (SceneObject* child : _children)
        delete child;
}

// Null for an object that hangs nowhere, such as the root of a freshly built template.
std::vector<SceneObject*>* SceneObject::Siblings() const
{
    if (_parent)
        return &_parent->_children;
    return _scene ? &_scene->_roots : nullptr;
}

// Only a root stores its scene; a child finds it through its parent, so a subtree moves without a
// change to its descendants. Either a parent or a scene must be given, or there is no list to
// join.
void SceneObject::Hang(SceneObject* parent, Scene* scene)
{
    Unhang();
    _parent = parent;
    _scene = parent ? nullptr : scene;
    Siblings()->push_back(this);
    // The new parent's world version may happen to equal the old one's; without this step
    // `ToWorld` would then keep the old matrix.
    ++_version;
}

void SceneObject::Unhang()
{
    if (auto* siblings = Siblings())
        std::erase(*siblings, this);
    _parent = nullptr;
    _scene = nullptr;
}

void SceneObject::SetParent(SceneObject* parent, Keep keep)
{
    if (_isDestroyed || parent == _parent)
        return;
    // `IsBelow` is also true for the object itself, so this refuses a cycle of any length, even
    // hanging an object below itself.
    if (parent && (parent->HasEndedLife() || parent->IsBelow(*this)))
        throw std::logic_error(Path() + " can't hang below " + parent->Path());

    // These derive from the old parent, so they are read before the move.
    const Vec3 position = Position(), scale = Scale();
    const Quat rotation = Rotation();
    Hang(parent, OwnScene());
    if (keep == Keep::World) {
        SetPlace(position, rotation);
        const Vec3 parentScale = parent ? parent->Scale() : Vec3(1);
        // A parent flattened on one axis would mean a division by zero; the local scale then stays
        // as it was. Otherwise a world scale of 2 below a parent of scale 4 becomes a local 0.5.
        if (parentScale.x * parentScale.y * parentScale.z != 0)
            SetLocalScale(scale / parentScale);
    }
    RefreshActivity();
}

int SceneObject::SiblingIndex() const
{
    const auto* siblings = Siblings();
    return siblings ? static_cast<int>(std::ranges::find(*siblings, this) - siblings->begin()) : 0;
}

void SceneObject::SetSiblingIndex(int index)
{
    auto* siblings = Siblings();
    if (!siblings)
        return;
    std::erase(*siblings, this);
    // The size is read after the removal: in a list of four, index 9 is clamped to 3, which is
    // again the last place.
    siblings->insert(siblings->begin() + std::clamp(index, 0, static_cast<int>(siblings->size())), this);
}

std::string SceneObject::Path() const
{
    return _parent ? _parent->Path() + "/" + _name : _name;
}

bool SceneObject::IsBelow(const SceneObject& ancestor) const
{
    return this == &ancestor || (_parent && _parent->IsBelow(ancestor));
}

Scene* SceneObject::OwnScene() const
{
    return _parent ? _parent->OwnScene() : _scene;
}

void SceneObject::SetActive(bool active)
{
    _ownActive = active;
    RefreshActivity();
}

// Stops at the first object whose state stays the same, because what lies below depends on its
// ancestors only through that state. It runs no hook; `RefreshActivity` does that once the whole
// subtree is marked.
void SceneObject::MarkActivity(bool isParentActive)
{
    const bool isActive = isParentActive && _ownActive && !_isDestroyed;
    if (std::exchange(_isActive, isActive) == isActive)
        return;
    if (!isActive)
        ++_deactivations;
    for (SceneObject* child : _children)
        child->MarkActivity(isActive);
}

void SceneObject::RefreshActivity()
{
    const bool wasActive = _isActive;
    // A root is treated as if below an active parent while it stands in a scene, so a tree outside
    // of any scene is inactive.
    MarkActivity(_parent ? _parent->_isActive : _scene != nullptr);
    if (_isActive != wasActive)
        Life().CatchUpTrees(std::array{this});
}

void SceneObject::SetLayerOfTree(int layer)
{
    _layer = layer;
    for (SceneObject* child : _children)
        child->SetLayerOfTree(layer);
}

void SceneObject::Destroy()
{
    // Makes a second call harmless, also one that comes from a hook while the first is still
    // running.
    if (std::exchange(_isDestroyed, true))
        return;
    // The flag is already set, so this marks the whole subtree inactive and `Disabled` comes
    // before `Destroyed`.
    RefreshActivity();
    Life().DestroyTree(*this);
    // It leaves its list only now, so that the hooks could still reach its parent and scene.
    Unhang();
    Life().Bury(std::unique_ptr<SceneObject>(this));
}

void SceneObject::EndUseOfTree()
{
    EndUse();
    for (const auto& component : _components)
        component->EndUse();
    for (SceneObject* child : _children)
        child->EndUseOfTree();
}

Component& SceneObject::Attach(const DescribedType& type)
{
    // Held here until the check has passed, so a type that is no component is freed when this
    // throws.
    std::unique_ptr<Referable> made = type.Make();
    if (!dynamic_cast<Component*>(made.get()))
        throw std::logic_error(std::string(type.Name) + " is no component");
    Component& component = *_components.emplace_back(static_cast<Component*>(made.release()));
    component._object = this;
    component._type = &type;
    return component;
}

Component& SceneObject::Add(const std::type_info& registeredType)
{
    if (HasEndedLife())
        throw std::logic_error("The destroyed object " + _name + " takes no component");
    Component& component = Attach(Host::Current().Types().Get(registeredType));
    if (!OwnScene())
        return component; // added in `AfterLoad`: it comes to life with its tree
    // `Attach` runs no hook, so a component added to a tree in a scene has to be entered and
    // caught up here.
    Life().Enter(component);
    Life().CatchUp(component);
    return component;
}

void SceneObject::Remove(Component& component)
{
    Life().Destroy(component);
    // Looked up only after `Destroy`, whose hooks may change the list; a component that is already
    // gone from it needs nothing more.
    const auto owner = std::ranges::find(_components, &component, &std::unique_ptr<Component>::get);
    if (owner == _components.end())
        return;
    Life().Bury(std::move(*owner));
    _components.erase(owner);
}

// Works off one name per call: "Panel/BtnClose" finds "Panel" here and asks it for "BtnClose". An
// empty name stays in place, so a leading slash starts at this object and not at its root. ".." on
// a root gives null.
SceneObject* SceneObject::Child(std::string_view path) const
{
    const size_t separator = path.find_first_of("/\\");
    const std::string_view name = path.substr(0, separator);

    SceneObject* next = nullptr;
    if (name.empty() || name == ".")
        next = const_cast<SceneObject*>(this);
    else if (name == "..")
        next = _parent;
    else if (const auto found = std::ranges::find(_children, name, &SceneObject::Name); found != _children.end())
        next = *found;
    return next && separator != std::string_view::npos ? next->Child(path.substr(separator + 1)) : next;
}

SceneObject* SceneObject::FirstBelowNamed(std::string_view name) const
{
    return FirstBelowWhere(*this, [&](const SceneObject& object) { return object._name == name; });
}

std::vector<SceneObject*> SceneObject::AllBelowNamed(std::string_view name) const
{
    std::vector<SceneObject*> all;
    // The test never accepts, so the search goes on to the end and collects parents before
    // children.
    FirstBelowWhere(*this, [&](const SceneObject& object) {
        if (object._name == name)
            all.push_back(const_cast<SceneObject*>(&object));
        return false;
    });
    return all;
}

} // namespace Platform
