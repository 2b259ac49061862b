#pragma once

#include "platform/core/Math.h"
#include "platform/scene/Component.h"

#include <memory>
#include <vector>

namespace Platform {
class Mesh;
}

namespace Vornet {

/// Gathers the round shadows of a frame's passengers into one mesh, which the renderer on its object draws.
class ActorShadowsManager : public Platform::Component {
public:
    static constexpr size_t MostShadows = 1358;

    ActorShadowsManager();
    ~ActorShadowsManager() override;

    float Width = 1; // along x
    float Height = 1; // along z

    template <class F> void Fields(F& f)
    {
        f("width", Width);
        f("height", Height);
    }

    void DirectDrawInit();
    /// One shadow for this frame, under these feet.
    void Show(const Platform::Vec3& position);
    /// Draws what has been shown since the last call.
    void Tick();

private:
    std::unique_ptr<Platform::Mesh> _shadowMesh;
    std::vector<Platform::Vec3> _vertices;
    // Corners and triangles never change; a frame uses as many as it needs.
    std::vector<Platform::Vec2> _uvs;
    std::vector<uint32_t> _triangles;
};

} // namespace Vornet
