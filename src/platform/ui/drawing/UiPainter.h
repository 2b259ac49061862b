#pragma once

#include "platform/graphics/gl/Gl.h"

namespace Platform {

class UiBatch;

/// Sends a batch of quads to the graphics device.
class UiPainter {
public:
    UiPainter();

    void Paint(const UiBatch& batch);

private:
    void Upload(const UiBatch& batch);

    GlProgram _program;
    GlName _layout{GlName::Kind::VertexArray};
    GlBuffer _vertices;
    GlBuffer _indices{GL_ELEMENT_ARRAY_BUFFER};
    size_t _indexedQuads = 0;
};

} // namespace Platform
