#include "content/pictures/Sheets.h"

#include "content/ContentBuild.h"
#include "platform/host/Workers.h"
#include "platform/ui/pictures/SpriteSheet.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <tuple>
#include <utility>

namespace Content {

namespace {

using Platform::Vec2;

constexpr Texels LargestSheet{4096, 2048};
constexpr Texels LargestShared{1024, 512}; // a larger picture gets a sheet of its own, which goes with it
constexpr int Gutter = 4; // repeats a picture's edge, so that its neighbours stay out of its first mipmaps

struct Picture : SheetPicture {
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

void ArrangeOnto(std::vector<Sheet>& sheets, std::vector<Picture> pictures)
{
    // Every page mixes the kit with icons: these come first, so that they share a sheet and are drawn in one call.
    std::ranges::sort(pictures, {}, [](const Picture& p) {
        const std::string_view address = p.Address;
        const bool isCommon = address.starts_with("pictures/kit/") || address.starts_with("pictures/icons/");
        return std::tuple(!isCommon, -p.Cell().y, address);
    });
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
std::vector<Sheet> Arrange(const std::vector<SheetPicture>& pictures, const ContentBuild& build)
{
    Platform::OrderedMap<const std::string*, std::vector<Picture>> byBundle;
    for (const SheetPicture& picture : pictures)
        byBundle[build.BundleFor(picture.Address)].push_back({picture});

    std::vector<Sheet> sheets;
    for (auto& [bundle, own] : byBundle)
        ArrangeOnto(sheets, std::move(own));
    return sheets;
}

void DrawOnto(std::span<uint8_t> sheet, int sheetWidth, const Picture& picture)
{
    const std::string image = picture.Draw();
    const Texels size = picture.Drawn;
    for (int y = -Gutter; y < size.y + Gutter; ++y) {
        for (int x = -Gutter; x < size.x + Gutter; ++x) {
            const uint8_t* from = Platform::AsBytes(image).data()
                + 4 * (std::clamp(y, 0, size.y - 1) * size.x + std::clamp(x, 0, size.x - 1));
            uint8_t* to = &sheet[4 * ((picture.Corner.y + y) * sheetWidth + picture.Corner.x + x)];
            for (int channel = 0; channel < 3; ++channel)
                to[channel] = static_cast<uint8_t>((from[channel] * from[3] + 127) / 255);
            to[3] = from[3];
        }
    }
}

std::string DrawSheet(const Sheet& sheet)
{
    Platform::Bytes texels(size_t{4} * sheet.Size.x * sheet.Size.y);
    Platform::Workers workers(Platform::Workers::Mode::Threads);
    const auto draw = [&](int index) { DrawOnto(texels, sheet.Size.x, sheet.Pictures[index]); };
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

void PackOntoSheets(ContentBuild& build, const std::string& path, const std::vector<SheetPicture>& pictures)
{
    for (int number = 0; const Sheet& sheet : Arrange(pictures, build)) {
        const std::string name = path + std::to_string(++number);
        std::string inputs = "sheet 1";
        for (const Picture& picture : sheet.Pictures) {
            const std::string sprite = SpriteText(picture, sheet, name);
            inputs += sprite + picture.Inputs;
            build.Pack(picture.Address, "json", sprite);
        }
        build.Try("pictures",
            [&] { build.WriteResource(name, build.Cached(name, inputs, [&] { return DrawSheet(sheet); })); });
    }
}

} // namespace Content
