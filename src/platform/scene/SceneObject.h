#pragma once

#include "platform/core/Math.h"
#include "platform/scene/Component.h"

#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace Platform {

class Scene;
class Template;

enum class Keep { World, Local }; // what stays the same when a parent changes

/// A named node of a scene: a place in space, ordered children, and components.
/// Names are data: route groups, bone slots and guide targets are found by them, so copying never changes them.
class SceneObject final : public Referable {
public:
    explicit SceneObject(std::string name = {});
    ~SceneObject() override;

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }

    // Hierarchy
    SceneObject* Parent() const { return _parent; }
    void SetParent(SceneObject* parent, Keep keep = Keep::World); // none: a root of the same scene
    const std::vector<SceneObject*>& Children() const { return _children; }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    std::string Path() const; // the names from its root down, for messages
    bool IsBelow(const SceneObject& ancestor) const; // also true for the object itself
    Scene* OwnScene() const; // the loaded scene that holds it

    // Activity
    bool OwnActive() const { return _ownActive; }
    bool IsActive() const { return _isActive; } // in the hierarchy
    void SetActive(bool active); // sends Enabled and Disabled through the subtree at once
    uint32_t Deactivations() const { return _deactivations; } // how often it has stopped being active

    // Layers: see Layers.h
    int Layer() const { return _layer; }
    void SetLayer(int layer) { _layer = layer; }
    void SetLayerOfTree(int layer);

    /// Runs Disabled and Destroyed at once; the memory is freed at the end of the frame.
    void Destroy();
    bool IsDestroyed() const { return _isDestroyed; }

    // Components
    template <class T> T& Add(); // a registered type
    Component& Add(const std::type_info& registeredType);
    void Remove(Component& component);
    const std::vector<std::unique_ptr<Component>>& Components() const { return _components; }

    // Searches: the object itself first, parent before children, components in order of adding; inactive ones count
    template <class T> T* Get() const; // on this object
    template <class T> T& GetOrAdd();
    template <class T> T* OnSelfOrAbove() const;
    template <class T> T* FirstBelow(bool activeOnly = false) const;
    template <class T> std::vector<T*> AllBelow(bool activeOnly = false) const;
    SceneObject* Child(std::string_view path) const; // "Panel/BtnClose"; ".." goes up, "\\" separates too
    SceneObject* FirstBelowNamed(std::string_view name) const;
    std::vector<SceneObject*> AllBelowNamed(std::string_view name) const;

    // Transform
    const Vec3& LocalPosition() const { return _localPosition; }
    const Quat& LocalRotation() const { return _localRotation; }
    const Vec3& LocalScale() const { return _localScale; }
    const Vec3& LocalEuler() const; // as it was set, also beyond 360 degrees
    void SetLocalPosition(const Vec3& position);
    void SetLocalRotation(const Quat& rotation);
    void SetLocalScale(const Vec3& scale);
    void SetLocalEuler(const Vec3& degrees);
    Vec3 Position() const;
    Quat Rotation() const;
    Vec3 Scale() const; // world scale with its sign, for mirrored meshes
    void SetPosition(const Vec3& position);
    void SetRotation(const Quat& rotation);
    void SetPlace(const Vec3& position, const Quat& rotation);
    Vec3 Forward() const { return Rotation() * Vec3(0, 0, 1); }
    Vec3 Right() const { return Rotation() * Vec3(1, 0, 0); }
    Vec3 Up() const { return Rotation() * Vec3(0, 1, 0); }
    const Mat4& ToWorld() const;
    Mat4 ToLocal() const;
    Vec3 PointToWorld(const Vec3& local) const;
    Vec3 PointToLocal(const Vec3& world) const;
    uint32_t PlacementVersion() const; // changes with every move of this object or an ancestor
    bool HasMoved() const; // this object or any ancestor, since ClearMoved
    void ClearMoved();

private:
    friend class ComponentLife;
    friend class Pools;
    friend class Scenes;
    friend class Template;
    friend class TreeBuilder;

    template <class T, class Visit> bool VisitBelow(bool activeOnly, Visit&& visit) const; // false: stopped
    Component& Attach(const DescribedType& type); // no hook runs
    void Hang(SceneObject* parent, Scene* scene); // no hook runs
    void Unhang();
    std::vector<SceneObject*>* Siblings() const;
    void MarkActivity(bool isParentActive);
    void RefreshActivity();
    void EndUseOfTree();

    std::string _name;
    SceneObject* _parent = nullptr;
    Scene* _scene = nullptr; // of a root
    std::vector<SceneObject*> _children; // owned
    std::vector<std::unique_ptr<Component>> _components;
    int _layer = 0;
    bool _ownActive = true;
    bool _isActive = false;
    bool _isDestroyed = false;
    uint32_t _deactivations = 0;

    Link<const Template> _pooledFrom;
    bool _isInPool = false;

    Vec3 _localPosition{0};
    Quat _localRotation{1, 0, 0, 0};
    Vec3 _localScale{1};
    mutable Vec3 _localEuler{0};
    mutable bool _eulerIsCurrent = true;

    // World placement is worked out when it is read: `_version` goes up with every own change, and a reader compares
    // its parent's world version with the one that it was last derived from.
    mutable Mat4 _toWorld{1};
    uint32_t _version = 1;
    mutable uint32_t _derivedVersion = 0;
    mutable uint32_t _derivedParentWorld = 0;
    mutable uint32_t _worldVersion = 0;
    uint32_t _clearedWorld = 0;
};

} // namespace Platform

#include "platform/scene/SceneObject.inl"
