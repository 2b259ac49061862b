#pragma once

#include "platform/core/Math.h"
#include "platform/core/Ref.h"

#include <memory>
#include <vector>

namespace Platform {

class Scenes;
class SceneObject;
class Template;

/// Copies of templates that are used again. `Created` comes once for an instance, `Enabled` and `Disabled` with each
/// use; component state stays, so whoever takes one fills everything anew.
class Pools {
public:
    explicit Pools(Scenes& scenes) : _scenes(scenes) { }

    /// An active instance. Without a parent it is a kept root.
    SceneObject& Take(const Template& original, SceneObject* parent = nullptr);
    SceneObject& Take(const Template& original, SceneObject* parent, const Vec3& position, const Quat& rotation);

    /// Switches the instance off, takes it from its parent and ends the use of its whole tree. It is handed out again
    /// from the next frame on. A second return does nothing; what came from no pool is destroyed.
    void GiveBack(SceneObject& instance);
    void GiveBack(SceneObject& instance, float afterScaledSeconds);

    void EndFrame();

private:
    struct Pool {
        Link<const Template> Original;
        std::vector<Link<SceneObject>> Ready;
        std::vector<Link<SceneObject>> Returned; // in this frame
    };

    SceneObject& TakeSwitchedOff(const Template& original, SceneObject* parent);
    Pool& PoolOf(const Template& original);

    Scenes& _scenes;
    std::vector<Pool> _pools;
};

} // namespace Platform
