#pragma once

#include "platform/graphics/Geometry.h"
#include "platform/graphics/gl/Gl.h"

namespace Platform {

/// A picture whose edges are smoothed when it is finished, so that one sample a pixel is enough.
class EdgeFilter {
public:
    EdgeFilter();

    /// Makes the picture what the bound frame buffer draws into.
    void AttachPicture(PixelSize size);

    /// Draws the picture smoothly into the bound frame buffer, which is as large.
    void Draw();

private:
    GlProgram _program;
    GlName _picture{GlName::Kind::Texture};
    GlName _vertexArray{GlName::Kind::VertexArray};
};

} // namespace Platform
