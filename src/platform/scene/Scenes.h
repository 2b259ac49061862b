#pragma once

#include "platform/scene/SceneObject.h"
#include "platform/tasks/Task.h"

#include <memory>
#include <string>
#include <vector>

namespace Platform {

class ComponentLife;
class Template;

enum class LoadMode { Add, Replace };
enum class Inactive { Too, No };

/// Root objects that come and go together. The children of a scene's tree are its roots.
class Scene final : public Referable {
public:
    explicit Scene(std::string address) : _address(std::move(address)) { }

    const std::string& Address() const { return _address; }
    const std::vector<SceneObject*>& Roots() const { return _roots; }

private:
    friend class SceneObject;

    std::string _address;
    std::vector<SceneObject*> _roots;
};

/// The loaded scenes and all their objects. Searches go in one order: kept objects, then the scenes in order of
/// loading; roots in order, parent before children, components in order of adding.
class Scenes {
public:
    Scenes();
    ~Scenes();

    /// Ends in the next frame at the earliest, with `Created` and `Enabled` run. None when no open bundle holds it.
    Task<Scene*> Load(std::string address, LoadMode mode);
    Scene* LoadNow(std::string_view address, LoadMode mode);
    /// Ends in the next frame at the earliest, with `Disabled` and `Destroyed` run.
    Task<> Unload(Ref<Scene> scene);
    Scene* Loaded(std::string_view address) const;

    /// An empty, active object. Without a parent it is a root of the oldest loaded scene.
    SceneObject& Make(std::string name, SceneObject* parent = nullptr);
    /// The copy keeps its authored place below the parent, or takes the given one in the world; then its hooks run.
    SceneObject& Copy(const Template& original, SceneObject* parent = nullptr);
    SceneObject& Copy(const Template& original, SceneObject* parent, const Vec3& position, const Quat& rotation);
    /// Makes the object a root that survives scene changes.
    void KeepAlive(SceneObject& object);

    template <class T> std::vector<T*> All(Inactive inactive = Inactive::Too) const
    {
        std::vector<T*> all;
        Search(&IsA<T>, inactive, [&](Component& found) {
            all.push_back(dynamic_cast<T*>(&found));
            return true;
        });
        return all;
    }
    template <class T> T* First(Inactive inactive = Inactive::Too) const
    {
        return dynamic_cast<T*>(First(&IsA<T>, inactive));
    }
    SceneObject* Named(std::string_view name) const;
    size_t ObjectCount() const;

    // For the host and its frame loop
    ComponentLife& Life() { return *_life; }
    void DestroyAll();

private:
    friend class Pools;
    friend class SceneObject;

    using TypeTest = bool (*)(const Component&);
    template <class T> static bool IsA(const Component& component) { return dynamic_cast<const T*>(&component); }

    template <class Visit> void Search(TypeTest test, Inactive inactive, Visit&& visit) const
    {
        for (const auto& scene : _scenes)
            for (const SceneObject* root : scene->Roots())
                if (!root->VisitBelow<Component>(
                        inactive == Inactive::No, [&](Component& found) { return !test(found) || visit(found); }))
                    return;
    }
    Component* First(TypeTest test, Inactive inactive) const;

    Scene& KeptScene() const { return *_scenes.front(); }
    SceneObject& Adopt(std::unique_ptr<SceneObject> object, SceneObject* parent); // no hook runs
    void UnloadNow(Scene& scene);
    static void DestroyRoots(Scene& scene);

    std::vector<std::unique_ptr<Scene>> _scenes; // the first holds the kept objects
    std::unique_ptr<ComponentLife> _life;
};

} // namespace Platform
