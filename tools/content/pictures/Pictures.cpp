#include "content/pictures/Pictures.h"

#include "content/ContentBuild.h"
#include "content/pictures/Sheets.h"
#include "platform/core/Text.h"

#include <fmt/format.h>
#include <stb_image.h>

#include <algorithm>
#include <cstring>
#include <numeric>
#include <ranges>
#include <sstream>

namespace Content {

namespace {

using Platform::Vec2;

constexpr float LongestSide = 4000;
constexpr Vec2 IconSize{256};
constexpr Texels IconTexels{160}; // about the largest at which one is shown
constexpr int PlainLinesKept = 16; // enough to keep the borders apart in the first mipmaps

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

std::string DrawSvg(const SourceFile& file, Texels drawn, const ContentBuild& build)
{
    const std::string width = std::to_string(drawn.x);
    const std::string height = std::to_string(drawn.y);
    const std::string png = build.Cached(file.Name, width + height + file.Read(),
        [&] { return ContentBuild::RunTool({"rsvg-convert", "-w", width, "-h", height, file.Path.string()}); });

    Texels size;
    const std::unique_ptr<stbi_uc, decltype(&stbi_image_free)> image(
        stbi_load_from_memory(
            Platform::AsBytes(png).data(), static_cast<int>(png.size()), &size.x, &size.y, nullptr, 4),
        stbi_image_free);
    if (!image || size != drawn)
        throw std::runtime_error(file.Name + " can't be drawn");
    return {image.get(), image.get() + 4 * size.x * size.y};
}

/// The columns (axis 0) or rows of a sliced picture that its sheet must hold: a plain middle is stretched from a few.
std::vector<int> LinesToKeep(const std::string& image, Texels size, int axis, int firstInner, int endInner)
{
    const Texels step(4, 4 * size.x);
    const auto isLikeTheMiddle = [&](int line) {
        const int middle = (firstInner + endInner) / 2;
        return std::ranges::all_of(std::views::iota(0, size[1 - axis]), [&](int along) {
            const char* start = image.data() + along * step[1 - axis];
            return std::memcmp(start + line * step[axis], start + middle * step[axis], 4) == 0;
        });
    };

    std::vector<int> lines(size[axis]);
    std::iota(lines.begin(), lines.end(), 0);
    if (endInner - firstInner > PlainLinesKept
        && std::ranges::all_of(std::views::iota(firstInner, endInner), isLikeTheMiddle))
        lines.erase(lines.begin() + firstInner + PlainLinesKept, lines.begin() + endInner);
    return lines;
}

void CutOutPlainMiddle(SheetPicture& picture)
{
    const std::string image = picture.Draw();
    const Texels size = picture.Drawn, low = glm::ceil(picture.LowBorder), high = glm::ceil(picture.HighBorder);
    const std::vector<int> columns = LinesToKeep(image, size, 0, low.x, size.x - high.x);
    const std::vector<int> rows = LinesToKeep(image, size, 1, high.y, size.y - low.y);

    std::string kept;
    for (const int y : rows)
        for (const int x : columns)
            kept.append(image, 4 * (y * size.x + x), 4);
    picture.Drawn = {columns.size(), rows.size()};
    picture.Draw = [kept] { return kept; };
}

SheetPicture ReadPicture(const SourceFile& file, const ContentBuild& build)
{
    const std::string svg = file.Read();
    SheetPicture picture{.Address = file.Address, .Inputs = svg};
    const std::vector<float> width = NumbersOfRoot(svg, "width");
    const std::vector<float> height = NumbersOfRoot(svg, "height");
    if (width.empty() || height.empty() || std::min(width[0], height[0]) < 1
        || std::max(width[0], height[0]) > LongestSide)
        throw std::runtime_error(fmt::format("needs a width and a height from 1 to {}", LongestSide));
    if (svg.find("<text") != std::string::npos)
        throw std::runtime_error("holds text, which can't be translated");
    picture.Size = {width[0], height[0]};
    const std::vector<float> slice = NumbersOfRoot(svg, "data-slice");
    picture.Drawn = picture.Size == IconSize && slice.empty() ? IconTexels : Texels(glm::ceil(picture.Size));
    picture.Draw = [file, drawn = picture.Drawn, &build] { return DrawSvg(file, drawn, build); };

    if (slice.empty())
        return picture;
    if (slice.size() != 4 || std::ranges::min(slice) < 0 || slice[0] + slice[2] > width[0]
        || slice[1] + slice[3] > height[0])
        throw std::runtime_error("data-slice needs a left, top, right and bottom border that fit into the picture");
    picture.LowBorder = {slice[0], slice[3]};
    picture.HighBorder = {slice[2], slice[1]};
    CutOutPlainMiddle(picture);
    return picture;
}

} // namespace

void BuildPictures(ContentBuild& build)
{
    std::vector<SheetPicture> pictures;
    for (const SourceFile& file : build.Files("pictures", ".svg"))
        build.Try(file.Name, [&] { pictures.push_back(ReadPicture(file, build)); });
    PackOntoSheets(build, pictures);
}

} // namespace Content
