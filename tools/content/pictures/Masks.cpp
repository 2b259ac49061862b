#include "content/pictures/Masks.h"

#include "content/ContentBuild.h"
#include "platform/core/Text.h"

#include <stb_image.h>

namespace Content {
namespace {

constexpr int Side = 512; // texels

std::string Draw(const SourceFile& file)
{
    const std::string side = std::to_string(Side);
    const std::string png = ContentBuild::RunTool({"rsvg-convert", "-w", side, "-h", side, file.Path.string()});

    int width = 0, height = 0;
    const std::unique_ptr<stbi_uc, decltype(&stbi_image_free)> grey(
        stbi_load_from_memory(Platform::AsBytes(png).data(), static_cast<int>(png.size()), &width, &height, nullptr, 1),
        stbi_image_free);
    if (!grey || width != Side || height != Side)
        throw std::runtime_error("can't be drawn");
    return {grey.get(), grey.get() + Side * Side};
}

} // namespace

void BuildMasks(ContentBuild& build)
{
    for (const SourceFile& file : build.Files("scenes", ".svg")) {
        build.Try(file.Name, [&] {
            const std::string inputs = Platform::Fill("mask {0} {1}", Side, file.Read());
            build.Pack(file.Address, "mask", build.Cached(file.Name, inputs, [&] { return Draw(file); }));
        });
    }
}

} // namespace Content
