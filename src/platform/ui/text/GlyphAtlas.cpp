/*
 * Gives glyphs their places on one square texture, filled from left to right in shelves. Find
 * answers from the slots, else places an image that is at hand, else has a worker draw it and
 * returns null until that is done. New places are only noted, and Bind sends their texels to the
 * device. When the sheet is full, EmptyIfFull drops the places but keeps the images, so they can
 * be placed again without being drawn again.
 */
#include "platform/ui/text/GlyphAtlas.h"

#include "platform/content/Assets.h"
#include "platform/core/RunState.h"
#include "platform/host/Host.h"
#include "platform/host/Workers.h"
#include "platform/ui/text/Typeface.h"

#include <algorithm>
#include <utility>

namespace Platform {

namespace {

constexpr int Side = 2048;

} // namespace

GlyphAtlas& GlyphAtlas::Get()
{
    return RunState<GlyphAtlas>();
}

GlyphAtlas::GlyphAtlas() : _sheet({Side, Side}, TextureFormat::R8, TextureFilter::Linear, nullptr)
{
}

const GlyphAtlas::Place* GlyphAtlas::Find(const Typeface& face, uint32_t index)
{
    FaceGlyphs& glyphs = GlyphsOf(face);
    if (index < glyphs.Slots.size() && glyphs.Slots[index] != 0)
        return &_places[glyphs.Slots[index] - 1];

    // The empty image put in here marks the glyph as asked for, so later calls don't start another
    // job. A glyph without an outline stays empty and keeps giving null.
    const auto [image, isNew] = glyphs.Images.try_emplace(index);
    if (isNew)
        DrawLater(face, index);
    if (image->second.Field.empty() || !Add(image->second))
        return nullptr;
    glyphs.Slots.resize(std::max<size_t>(glyphs.Slots.size(), index + 1));
    // Add has just appended the place, so the size is its index plus one: the first place gets 1,
    // and 0 stays free for "not on the sheet".
    glyphs.Slots[index] = static_cast<uint16_t>(_places.size());
    return &_places.back();
}

bool GlyphAtlas::EmptyIfFull()
{
    if (!std::exchange(_isFull, false))
        return false;

    for (FaceGlyphs& glyphs : _faces)
        glyphs.Slots.clear();
    _places.clear();
    // These corners belong to the old arrangement and would overwrite glyphs of the new one.
    _unsent.clear();
    _pen = {0, 0};
    _shelfHeight = 0;
    return true;
}

void GlyphAtlas::Bind(int unit)
{
    _sheet.Bind(unit);
    for (const auto& [image, corner] : _unsent)
        _sheet.SendPart(corner, {image->Bounds.Width, image->Bounds.Height}, image->Field);
    _unsent.clear();
}

GlyphAtlas::FaceGlyphs& GlyphAtlas::GlyphsOf(const Typeface& face)
{
    if (const auto found = std::ranges::find(_faces, &face, &FaceGlyphs::Face); found != _faces.end())
        return *found;
    // Without a resource the face starts with no images, and each glyph goes to a worker.
    const std::string packed = Host::Current().Assets().ResourceBytes(Typeface::GlyphsPath(face.Name())).value_or("");
    return _faces.emplace_back(&face, UnpackGlyphs(AsBytes(packed)));
}

void GlyphAtlas::DrawLater(const Typeface& face, uint32_t index)
{
    Workers& workers = Host::Current().Workers();
    const auto image = std::make_shared<GlyphImage>();
    const Job job =
        workers.Run([image, file = face.File(), index] { *image = GlyphImage::Draw(AsBytes(*file), index); });
    // Looks the face up again, since `_faces` may have grown and moved in the meantime. The
    // typeface itself is held by reference and must live until then.
    workers.Then(job, [image, &face, index] { Get().GlyphsOf(face).Images[index] = std::move(*image); });
}

bool GlyphAtlas::Add(const GlyphImage& image)
{
    const PixelSize size(image.Bounds.Width, image.Bounds.Height);
    // Starts the next shelf, above which the tallest glyph of the last one decides: at x = 2030 a
    // glyph 40 wide would end at 2070, past 2048, so the pen returns to 0 and moves on by the
    // shelf's height.
    if (_pen.x + size.x > Side)
        _pen = {0, _pen.y + std::exchange(_shelfHeight, 0)};
    if (_pen.y + size.y > Side) {
        _isFull = true;
        return false;
    }

    // Keeps a pointer into the face's map, whose elements stay where they are when others are
    // added.
    _unsent.push_back({&image, _pen});

    // From the middles of the outermost texels, so that no neighbour shows.
    const Vec2 topLeft(image.Bounds.Left + 0.5f, image.Bounds.Top - 0.5f);
    const Vec2 span = Vec2(size) - 1.0f;
    const Vec2 first = Vec2(_pen) + 0.5f;
    constexpr float em = GlyphImage::TexelsPerEm;
    // Ems run upwards but rows run downwards, so the lower corner is paired with the last row. A
    // 10 by 12 image at the sheet's origin gets texels from (0.5, 11.5) to (9.5, 0.5), divided by
    // Side.
    _places.push_back({{(topLeft - Vec2(0, span.y)) / em, (topLeft + Vec2(span.x, 0)) / em},
        {(first + Vec2(0, span.y)) / float{Side}, (first + Vec2(span.x, 0)) / float{Side}}});
    _pen.x += size.x;
    _shelfHeight = std::max(_shelfHeight, size.y);
    return true;
}

} // namespace Platform
