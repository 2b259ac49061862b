/*
 * Draws a batch with one shader and one vertex buffer, call by call in the batch's order, so later
 * quads cover earlier ones. `Paint` sets the uniforms, has `Upload` fill the buffers, then gives
 * each call its scissor rect and sheet. `Upload` leaves the vertex array bound, which the draws
 * rely on until `Paint` unbinds it.
 */
#include "platform/ui/drawing/UiPainter.h"

#include "platform/graphics/Texture.h"
#include "platform/ui/drawing/UiBatch.h"
#include "platform/ui/pictures/SpriteSheet.h"
#include "platform/ui/text/GlyphAtlas.h"

namespace Platform {

namespace {

// The locations must match those in `Upload`. Pixels become -1 to 1: 250 of 1000 gives -0.5. As
// shares of 255, the paint kinds 0, 128 and 255 are 0, about 0.5 and 1, which the fragment shader
// tells apart at 0.25 and 0.75.
constexpr std::string_view VertexShader = R"(
layout(location = 0) in vec2 aPixel;
layout(location = 1) in vec2 aTexel;
layout(location = 2) in vec4 aColour;
layout(location = 3) in vec3 aKindGreyEdge;
layout(location = 4) in float aSharpness;
uniform vec2 uScreen;
out vec2 vTexel;
out vec4 vColour;
flat out vec4 vLook;

void main()
{
    gl_Position = vec4(aPixel / uScreen * 2.0 - 1.0, 0.0, 1.0);
    vTexel = aTexel;
    vColour = vec4(aColour.rgb * aColour.a, aColour.a);
    vLook = vec4(aKindGreyEdge, aSharpness);
})";

// Colours are multiplied by their alpha throughout, as are the sheets, so that mipmaps get no dark rims.
constexpr std::string_view FragmentShader = R"(
uniform sampler2D uSheet;
uniform sampler2D uGlyphs;
in vec2 vTexel;
in vec4 vColour;
flat in vec4 vLook;
out vec4 oColour;

void main()
{
    vec4 colour = vColour;
    if (vLook.x > 0.75)
        colour *= clamp((textureLod(uGlyphs, vTexel, 0.0).r - vLook.z) * vLook.w + 0.5, 0.0, 1.0);
    else if (vLook.x > 0.25)
        colour *= texture(uSheet, vTexel, -0.5);
    // What is drained pales a little, towards the lavender of locked things
    float pale = mix(dot(colour.rgb, vec3(0.299, 0.587, 0.114)), colour.a, 0.22);
    oColour = vec4(mix(colour.rgb, pale * vec3(0.97, 0.94, 1.0), vLook.y), colour.a);
})";

constexpr int SheetUnit = 0;
constexpr int GlyphUnit = 1;

} // namespace

UiPainter::UiPainter() : _program("pages", VertexShader, FragmentShader)
{
}

void UiPainter::Paint(const UiBatch& batch)
{
    const Vec2 screen = ScreenPixels();
    // `glUniform` calls act on the program in use, so this comes first.
    _program.Use();
    glUniform2f(_program.Uniform("uScreen"), screen.x, screen.y);
    glUniform1i(_program.Uniform("uSheet"), SheetUnit);
    glUniform1i(_program.Uniform("uGlyphs"), GlyphUnit);
    GlyphAtlas::Get().Bind(GlyphUnit);
    Upload(batch);

    glViewport(0, 0, static_cast<int>(screen.x), static_cast<int>(screen.y));
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    // The shader's colours already contain their alpha; `GL_SRC_ALPHA` here would apply it twice
    // and darken soft edges.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_SCISSOR_TEST);

    const auto calls = batch.Calls();
    for (size_t index = 0; index < calls.size(); ++index) {
        const UiBatch::Call& call = calls[index];
        // A call ends where the next begins. With 25 quads and calls from 0 and 10, the first
        // draws 10 and the last 15.
        const size_t end = index + 1 < calls.size() ? calls[index + 1].FirstQuad : batch.QuadCount();
        // Rounding the edges, not the size, keeps neighbours flush: 0 to 10.6 and 10.6 to 20.4
        // become 0 to 11 and 11 to 20.
        const PixelSize low = glm::round(call.Clip.Min);
        const PixelSize high = glm::round(call.Clip.Max);
        glScissor(low.x, low.y, high.x - low.x, high.y - low.y);
        (call.Sheet ? call.Sheet->Pixels() : Texture::White()).Bind(SheetUnit);
        DrawTriangles(call.FirstQuad * 6, (end - call.FirstQuad) * 6);
    }

    // A scissor left on would also limit later clears.
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_BLEND);
    glBindVertexArray(0);
}

void UiPainter::Upload(const UiBatch& batch)
{
    using Vertex = UiBatch::Vertex;
    using Ink = UiBatch::Ink;

    // Bound first, because the vertex array records the attribute pointers and the index buffer
    // set below.
    glBindVertexArray(_layout.Get());
    _vertices.Fill(batch.Vertices());
    PointAttribute(0, 2, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, Pixel));
    PointAttribute(1, 2, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, Texel));
    PointAttribute(2, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), offsetof(Vertex, Look) + offsetof(Ink, Colour));
    // One attribute reads `Kind`, `Grey` and `Edge` together, so they must stay adjacent and in
    // this order in `Ink`.
    PointAttribute(3, 3, GL_UNSIGNED_BYTE, sizeof(Vertex), offsetof(Vertex, Look) + offsetof(Ink, Kind));
    PointAttribute(4, 1, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, Look) + offsetof(Ink, Sharpness));

    // The indices are the same for any batch, so they are only rebuilt when too few. 100 quads
    // make room for 200, and batches up to that size reuse them.
    if (_indexedQuads >= batch.QuadCount())
        return;
    _indexedQuads = batch.QuadCount() * 2;
    std::vector<uint32_t> indices;
    for (uint32_t first = 0; first < _indexedQuads * 4; first += 4)
        indices.insert(indices.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
    _indices.Fill(indices);
}

} // namespace Platform
