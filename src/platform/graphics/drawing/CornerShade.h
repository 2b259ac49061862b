#pragma once

#include "platform/graphics/drawing/HeightMap.h"
#include "platform/graphics/gl/Gl.h"

namespace Platform {

/// The soft darkening at the foot of things, which parts a sunlit wall from its floor: a plan of the ground that
/// says how much of the sky the scenery hides from each place.
class CornerShade {
public:
    static constexpr int Resolution = 1536;

    CornerShade();

    /// The scenery as seen from straight above.
    HeightMap& Heights() { return _heights; }

    /// Works out the part around where the heights have just been drawn.
    void Update();

    void Bind(int unit);

private:
    HeightMap _heights{{0, 1, 0}, Resolution};
    GlProgram _program;
    GlName _texture{GlName::Kind::Texture};
    GlName _framebuffer{GlName::Kind::Framebuffer};
    GlName _vertexArray{GlName::Kind::VertexArray};
};

} // namespace Platform
