#pragma once

#include <cstdint>

namespace Platform {

/// Owns one object of the graphics device, made on first use. It may outlive the display: then it frees nothing.
class GlName {
public:
    enum class Kind : uint8_t { Buffer, Texture, VertexArray, Framebuffer, Renderbuffer, Program };

    explicit GlName(Kind kind) : _kind(kind) { }
    GlName(const GlName&) = delete;
    GlName& operator=(const GlName&) = delete;
    ~GlName() { Free(); }

    unsigned Get();
    bool Exists() const;
    void Free();

    /// The display calls this as it closes, which takes every object with it.
    static void ForgetAll();

private:
    Kind _kind;
    unsigned _name = 0;
    uint32_t _device = 0;
};

} // namespace Platform
