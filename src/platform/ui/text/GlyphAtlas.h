#pragma once

#include "platform/graphics/Texture.h"
#include "platform/ui/text/GlyphImage.h"

#include <vector>

namespace Platform {

class Typeface;

/// The one texture that holds the glyphs being shown. Those of the game's texts come drawn from the content build;
/// any other, as in a player's name, is drawn by a worker and appears some frames later.
class GlyphAtlas {
public:
    struct Place {
        Rect Ems; // from the pen
        Rect Texels;
    };

    static GlyphAtlas& Get();

    GlyphAtlas();

    /// None while there is nothing to draw. Valid until the next call.
    const Place* Find(const Typeface& face, uint32_t index);

    /// Starts anew once a glyph has found no room. True: no place that it has given holds any more.
    bool EmptyIfFull();

    /// For drawing code: sends the device what has been added, and binds the texture.
    void Bind(int unit);

private:
    struct FaceGlyphs {
        const Typeface* Face;
        GlyphImages Images;
        std::vector<uint16_t> Slots; // by glyph index: 1 + its index in `_places`; 0: not on the sheet
    };

    struct Added {
        const GlyphImage* Image;
        PixelSize Corner;
    };

    FaceGlyphs& GlyphsOf(const Typeface& face);
    void DrawLater(const Typeface& face, uint32_t index);
    bool Add(const GlyphImage& image);

    Texture _sheet; // only on the device: `_faces` keep the images
    std::vector<Added> _unsent;
    std::vector<FaceGlyphs> _faces;
    std::vector<Place> _places;
    PixelSize _pen{0}; // glyphs stand on shelves, from the left
    int _shelfHeight = 0;
    bool _isFull = false;
};

} // namespace Platform
