#include "content/pictures/Sheets.h"

#include "content/ContentBuild.h"
#include "platform/host/Workers.h"
#include "platform/ui/pictures/SpriteSheet.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <utility>

namespace Content {

namespace {

using Platform::Vec2;

constexpr Texels LargestSheet{4096, 2048};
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

    std::string Path() const { return "sheets/" + Pictures.front().Address; }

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

/// Every page mixes the kit with icons: these share a sheet, and are drawn in one call. Any other picture stands
/// between those and needs a call anyway, so it gets a sheet of its own, which takes no memory until it is shown.
std::vector<Sheet> Arrange(std::vector<SheetPicture> pictures)
{
    std::ranges::sort(
        pictures, {}, [](const SheetPicture& picture) { return std::pair(-picture.Drawn.y, picture.Address); });
    std::vector<Sheet> sheets;
    Sheet shared;
    for (const SheetPicture& picture : pictures) {
        if (!picture.Address.starts_with("pictures/kit/") && !picture.Address.starts_with("pictures/icons/")) {
            sheets.emplace_back().TryAdd({picture});
        } else if (!shared.TryAdd({picture})) {
            sheets.push_back(std::exchange(shared, {}));
            shared.TryAdd({picture});
        }
    }
    if (!shared.Pictures.empty())
        sheets.push_back(std::move(shared));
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

void OnAllCores(size_t count, const std::function<void(int)>& work)
{
    Platform::Workers workers(Platform::Workers::Mode::Threads);
    workers.ForEach(static_cast<int>(count), 1, work).Wait();
}

std::string DrawSheet(const Sheet& sheet)
{
    Platform::Bytes texels(size_t{4} * sheet.Size.x * sheet.Size.y);
    OnAllCores(sheet.Pictures.size(), [&](int index) { DrawOnto(texels, sheet.Size.x, sheet.Pictures[index]); });
    return Platform::SpriteSheet::Pack(sheet.Size.x, sheet.Size.y, texels);
}

std::string SpriteText(const Picture& picture, const Sheet& sheet)
{
    const auto partOfSheet = [&](Vec2 lowBorder, Vec2 highBorder) {
        const Vec2 topLeft = (Vec2(picture.Corner) + Vec2(lowBorder.x, highBorder.y)) / Vec2(sheet.Size);
        const Vec2 bottomRight =
            (Vec2(picture.Corner + picture.Drawn) - Vec2(highBorder.x, lowBorder.y)) / Vec2(sheet.Size);
        return nlohmann::json::array({topLeft.x, bottomRight.y, bottomRight.x, topLeft.y});
    };
    const auto list = [](Vec2 pair) { return nlohmann::json::array({pair.x, pair.y}); };
    return nlohmann::json{{"Kind", "Sprite"}, {"SheetPath", sheet.Path()}, {"Texels", partOfSheet(Vec2(0), Vec2(0))},
        {"Size", list(picture.Size)}, {"LowBorder", list(picture.LowBorder)}, {"HighBorder", list(picture.HighBorder)},
        {"InnerTexels", partOfSheet(picture.LowBorder, picture.HighBorder)}}
        .dump();
}

} // namespace

void PackOntoSheets(ContentBuild& build, const std::vector<SheetPicture>& pictures)
{
    const std::vector<Sheet> sheets = Arrange(pictures);
    std::vector<std::string> inputs(sheets.size(), "sheet 1"), drawn(sheets.size());
    for (size_t index = 0; index < sheets.size(); ++index) {
        for (const Picture& picture : sheets[index].Pictures) {
            const std::string sprite = SpriteText(picture, sheets[index]);
            inputs[index] += sprite + picture.Inputs;
            build.Pack(picture.Address, "json", sprite);
        }
    }

    build.Try("pictures", [&] {
        OnAllCores(sheets.size(), [&](int index) {
            drawn[index] = build.Cached(sheets[index].Path(), inputs[index], [&] { return DrawSheet(sheets[index]); });
        });
        for (size_t index = 0; index < sheets.size(); ++index)
            build.WriteResource(sheets[index].Path(), drawn[index]);
    });
}

} // namespace Content
