/*
 * Stores the local place of an object and derives its world place when it is read. Setters change
 * local values and step `_version`; `ToWorld` compares that and the parent's world version with
 * those its matrix was made from, and rebuilds on a difference. The caches are mutable, so even a
 * const read can write to the object and its ancestors.
 */
#include "platform/scene/SceneObject.h"

#include <glm/matrix.hpp>

namespace Platform {

const Vec3& SceneObject::LocalEuler() const
{
    if (!_eulerIsCurrent) {
        _localEuler = ToEuler(_localRotation);
        _eulerIsCurrent = true;
    }
    return _localEuler;
}

void SceneObject::SetLocalPosition(const Vec3& position)
{
    _localPosition = position;
    ++_version;
}

void SceneObject::SetLocalRotation(const Quat& rotation)
{
    _localRotation = rotation;
    _eulerIsCurrent = false;
    ++_version;
}

void SceneObject::SetLocalScale(const Vec3& scale)
{
    _localScale = scale;
    ++_version;
}

// `SetLocalRotation` marks the angles stale, so they are stored after it: 370 degrees reads back
// as 370, not as 10.
void SceneObject::SetLocalEuler(const Vec3& degrees)
{
    SetLocalRotation(FromEuler(degrees));
    _localEuler = degrees;
    _eulerIsCurrent = true;
}

Vec3 SceneObject::Position() const
{
    return _parent ? Vec3(ToWorld()[3]) : _localPosition;
}

Quat SceneObject::Rotation() const
{
    return _parent ? _parent->Rotation() * _localRotation : _localRotation;
}

// Multiplies axis by axis and leaves rotations between the levels out of account.
Vec3 SceneObject::Scale() const
{
    return _parent ? _parent->Scale() * _localScale : _localScale;
}

void SceneObject::SetPosition(const Vec3& position)
{
    SetLocalPosition(_parent ? _parent->PointToLocal(position) : position);
}

void SceneObject::SetRotation(const Quat& rotation)
{
    SetLocalRotation(_parent ? Inverse(_parent->Rotation()) * rotation : rotation);
}

void SceneObject::SetPlace(const Vec3& position, const Quat& rotation)
{
    SetPosition(position);
    SetRotation(rotation);
}

const Mat4& SceneObject::ToWorld() const
{
    // The parent comes first, because its `_worldVersion` is current only after its own `ToWorld`.
    // If it goes from 4 to 5, this object, derived from 4, rebuilds and steps its own version,
    // which its children notice in turn.
    const Mat4* parentToWorld = _parent ? &_parent->ToWorld() : nullptr;
    const uint32_t parentWorld = _parent ? _parent->_worldVersion : 0;
    if (_derivedVersion != _version || _derivedParentWorld != parentWorld) {
        const Mat4 local = Placement(_localPosition, _localRotation, _localScale);
        _toWorld = parentToWorld ? *parentToWorld * local : local;
        _derivedVersion = _version;
        _derivedParentWorld = parentWorld;
        ++_worldVersion;
    }
    return _toWorld;
}

Mat4 SceneObject::ToLocal() const
{
    // An object scaled to nothing has no inverse; all points then fall onto its origin.
    const Mat4& toWorld = ToWorld();
    return glm::determinant(toWorld) == 0 ? Mat4(0) : glm::inverse(toWorld);
}

Vec3 SceneObject::PointToWorld(const Vec3& local) const
{
    return ToWorld() * Vec4(local, 1);
}

Vec3 SceneObject::PointToLocal(const Vec3& world) const
{
    return ToLocal() * Vec4(world, 1);
}

uint32_t SceneObject::PlacementVersion() const
{
    ToWorld();
    return _worldVersion;
}

// True for a new object until the first `ClearMoved`, since the first derivation already lifts the
// world version from 0 to 1.
bool SceneObject::HasMoved() const
{
    return PlacementVersion() != _clearedWorld;
}

void SceneObject::ClearMoved()
{
    _clearedWorld = PlacementVersion();
}

} // namespace Platform
