/*
 * Draws SVG files as raw square textures and packs them under the files' addresses. Each drawing
 * goes from rsvg-convert as a PNG through stb_image to plain bytes, with four channels for
 * textures and one for masks.
 */
#include "content/pictures/Masks.h"

#include "content/ContentBuild.h"
#include "platform/core/Text.h"

#include <stb_image.h>

namespace Content {
namespace {

std::string Draw(const SourceFile& file, int channels)
{
    const std::string png = ContentBuild::RunTool({"rsvg-convert", file.Path.string()});

    int width = 0, height = 0;
    const std::unique_ptr<stbi_uc, decltype(&stbi_image_free)> texels(
        stbi_load_from_memory(
            Platform::AsBytes(png).data(), static_cast<int>(png.size()), &width, &height, nullptr, channels),
        stbi_image_free);
    // Decoding failed, or the sides differ, as with 64 x 32. The unique_ptr frees the texels on
    // this path too.
    if (!texels || width != height)
        throw std::runtime_error("can't be drawn as a square");
    return {texels.get(), texels.get() + width * height * channels};
}

/// Each colour is multiplied by its alpha, as the shaders blend.
std::string DrawColours(const SourceFile& file)
{
    std::string texels = Draw(file, 4);
    for (size_t at = 0; at < texels.size(); at += 4) {
        // The bytes must be read as unsigned, since a char may hold 200 as -56. With alpha 128,
        // 200 becomes 100; alpha itself stays.
        for (size_t channel = at; channel < at + 3; ++channel)
            texels[channel] =
                static_cast<char>(static_cast<uint8_t>(texels[channel]) * static_cast<uint8_t>(texels[at + 3]) / 255);
    }
    return texels;
}

} // namespace

void BuildTextures(ContentBuild& build)
{
    for (const SourceFile& file : build.Files("textures", ".svg")) {
        build.Try(file.Name, [&] {
            // The inputs change with the SVG's text but not with the drawing code, unless the
            // number is raised too.
            const std::string inputs = "colours 2 " + file.Read();
            build.Pack(file.Address, "colours", build.Cached(file.Name, inputs, [&] { return DrawColours(file); }));
        });
    }
}

void BuildMasks(ContentBuild& build)
{
    for (const SourceFile& file : build.Files("scenes", ".svg")) {
        build.Try(file.Name, [&] {
            const std::string inputs = "mask 2 " + file.Read();
            // With one channel, stb_image keeps the brightness and drops alpha.
            build.Pack(file.Address, "mask", build.Cached(file.Name, inputs, [&] { return Draw(file, 1); }));
        });
    }
}

} // namespace Content
