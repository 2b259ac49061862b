#include "content/pictures/Pictures.h"

#include "content/ContentBuild.h"
#include "platform/host/Workers.h"
#include "platform/ui/pictures/SpriteSheet.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <stb_image.h>

#include <algorithm>
#include <sstream>
#include <utility>

namespace Content {

namespace {

using Platform::Vec2;
using Texels = glm::ivec2;

constexpr Texels LargestSheet{4096, 2048};
constexpr Texels LargestShared{1024, 512}; // a larger picture gets a sheet of its own, which goes with it
constexpr float LongestSide = 4000;
constexpr Vec2 IconSize{256};
constexpr Texels IconTexels{160}; // about the largest at which one is shown
constexpr int Gutter = 4; // repeats a picture's edge, so that its neighbours stay out of its first mipmaps

struct Picture {
    SourceFile File;
    std::string Svg;
    Vec2 Size{0};
    Vec2 LowBorder{0}, HighBorder{0};
    Texels Drawn{0};
    Texels Corner{0}; // on its sheet

    Texels Cell() const { return (Drawn + 2 * Gutter + 7) / 8 * 8; }
};

/// Pictures stand on shelves, from the left.
struct Sheet {
    std::vector<Picture> Pictures;
    Texels Size{0};
    Texels Pen{0};

    bool TryAdd(Picture picture)
    {
        const Texels cell = picture.Cell();
        const Texels place = Pen.x + cell.x > LargestSheet.x ? Texels(0, Size.y) : Pen;
        if (!Pictures.empty() && place.y + cell.y > LargestSheet.y)
            return false;
        picture.Corner = place + Gutter;
        Pictures.push_back(std::move(picture));
        Pen = {place.x + cell.x, place.y};
        Size = glm::max(Size, place + cell);
        return true;
    }
};

std::vector<float> NumbersOfRoot(const std::string& svg, std::string_view attribute)
{
    const size_t root = std::min(svg.find("<svg"), svg.size());
    std::string element = svg.substr(root, svg.find('>', root) - root);
    std::ranges::replace(element, '\n', ' ');
    const std::string lead = fmt::format(" {}=\"", attribute);
    const size_t start = element.find(lead);

    std::vector<float> numbers;
    std::istringstream rest(start == element.npos ? "" : element.substr(start + lead.size()));
    for (float number = 0; rest >> number;)
        numbers.push_back(number);
    return numbers;
}

Picture ReadPicture(const SourceFile& file)
{
    Picture picture{file, file.Read()};
    const std::vector<float> width = NumbersOfRoot(picture.Svg, "width");
    const std::vector<float> height = NumbersOfRoot(picture.Svg, "height");
    if (width.empty() || height.empty() || std::min(width[0], height[0]) < 1
        || std::max(width[0], height[0]) > LongestSide)
        throw std::runtime_error(fmt::format("needs a width and a height from 1 to {}", LongestSide));
    if (picture.Svg.find("<text") != std::string::npos)
        throw std::runtime_error("holds text, which can't be translated");
    picture.Size = {width[0], height[0]};
    picture.Drawn = picture.Size == IconSize ? IconTexels : Texels(glm::ceil(picture.Size));

    const std::vector<float> slice = NumbersOfRoot(picture.Svg, "data-slice");
    if (slice.empty())
        return picture;
    if (slice.size() != 4 || std::ranges::min(slice) < 0 || slice[0] + slice[2] > width[0]
        || slice[1] + slice[3] > height[0])
        throw std::runtime_error("data-slice needs a left, top, right and bottom border that fit into the picture");
    picture.LowBorder = {slice[0], slice[3]};
    picture.HighBorder = {slice[2], slice[1]};
    return picture;
}

void ArrangeOnto(std::vector<Sheet>& sheets, std::vector<Picture> pictures)
{
    std::ranges::sort(
        pictures, {}, [](const Picture& p) { return std::pair(-p.Cell().y, std::string_view(p.File.Address)); });
    Sheet shared;
    for (const Picture& picture : pictures) {
        if (picture.Drawn.x > LargestShared.x || picture.Drawn.y > LargestShared.y) {
            sheets.emplace_back().TryAdd(picture);
        } else if (!shared.TryAdd(picture)) {
            sheets.push_back(std::exchange(shared, {}));
            shared.TryAdd(picture);
        }
    }
    if (!shared.Pictures.empty())
        sheets.push_back(std::move(shared));
}

/// Only the pictures of one bundle share a sheet, so that it goes when their bundle is closed.
std::vector<Sheet> Arrange(const std::vector<Picture>& pictures, const ContentBuild& build)
{
    Platform::OrderedMap<const std::string*, std::vector<Picture>> byBundle;
    for (const Picture& picture : pictures)
        byBundle[build.BundleFor(picture.File.Address)].push_back(picture);

    std::vector<Sheet> sheets;
    for (auto& [bundle, own] : byBundle)
        ArrangeOnto(sheets, std::move(own));
    return sheets;
}

void DrawOnto(std::span<uint8_t> sheet, int sheetWidth, const Picture& picture, const ContentBuild& build)
{
    const std::string width = std::to_string(picture.Drawn.x);
    const std::string height = std::to_string(picture.Drawn.y);
    const std::string png = build.Cached(picture.File.Name, width + height + picture.Svg,
        [&] { return ContentBuild::RunTool({"rsvg-convert", "-w", width, "-h", height, picture.File.Path.string()}); });

    Texels size;
    const std::unique_ptr<stbi_uc, decltype(&stbi_image_free)> image(
        stbi_load_from_memory(
            Platform::AsBytes(png).data(), static_cast<int>(png.size()), &size.x, &size.y, nullptr, 4),
        stbi_image_free);
    if (!image || size != picture.Drawn)
        throw std::runtime_error(picture.File.Name + " can't be drawn");

    for (int y = -Gutter; y < size.y + Gutter; ++y) {
        for (int x = -Gutter; x < size.x + Gutter; ++x) {
            const stbi_uc* from =
                image.get() + 4 * (std::clamp(y, 0, size.y - 1) * size.x + std::clamp(x, 0, size.x - 1));
            uint8_t* to = &sheet[4 * ((picture.Corner.y + y) * sheetWidth + picture.Corner.x + x)];
            for (int channel = 0; channel < 3; ++channel)
                to[channel] = static_cast<uint8_t>((from[channel] * from[3] + 127) / 255);
            to[3] = from[3];
        }
    }
}

std::string DrawSheet(const Sheet& sheet, const ContentBuild& build)
{
    Platform::Bytes texels(size_t{4} * sheet.Size.x * sheet.Size.y);
    Platform::Workers workers(Platform::Workers::Mode::Threads);
    const auto draw = [&](int index) { DrawOnto(texels, sheet.Size.x, sheet.Pictures[index], build); };
    workers.ForEach(static_cast<int>(sheet.Pictures.size()), 1, draw).Wait();
    return Platform::SpriteSheet::Pack(sheet.Size.x, sheet.Size.y, texels);
}

std::string SpriteText(const Picture& picture, const Sheet& sheet, const std::string& sheetPath)
{
    const Vec2 topLeft = Vec2(picture.Corner) / Vec2(sheet.Size);
    const Vec2 bottomRight = Vec2(picture.Corner + picture.Drawn) / Vec2(sheet.Size);
    const auto list = [](Vec2 pair) { return nlohmann::json::array({pair.x, pair.y}); };
    return nlohmann::json{{"Kind", "Sprite"}, {"SheetPath", sheetPath},
        {"Texels", {topLeft.x, bottomRight.y, bottomRight.x, topLeft.y}}, {"Size", list(picture.Size)},
        {"LowBorder", list(picture.LowBorder)}, {"HighBorder", list(picture.HighBorder)}}
        .dump();
}

} // namespace

void BuildPictures(ContentBuild& build)
{
    std::vector<Picture> pictures;
    for (const SourceFile& file : build.Files("pictures", ".svg"))
        build.Try(file.Name, [&] { pictures.push_back(ReadPicture(file)); });

    for (int number = 0; const Sheet& sheet : Arrange(pictures, build)) {
        const std::string path = fmt::format("sheets/{}", ++number);
        std::string inputs = "sheet 1";
        for (const Picture& picture : sheet.Pictures) {
            const std::string sprite = SpriteText(picture, sheet, path);
            inputs += sprite + picture.Svg;
            build.Pack(picture.File.Address, "json", sprite);
        }
        build.Try("pictures",
            [&] { build.WriteResource(path, build.Cached(path, inputs, [&] { return DrawSheet(sheet, build); })); });
    }
}

} // namespace Content
