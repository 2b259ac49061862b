#pragma once

#include "platform/content/Asset.h"
#include "platform/core/Fields.h"
#include "platform/core/Math.h"

#include <memory>
#include <string>

namespace Platform {

class SpriteSheet;

/// A picture: a part of a sheet that it shares with others.
class Sprite final : public Asset {
public:
    std::string SheetPath;
    Rect Texels; // texture coordinates of the lower left and the upper right corner; sheets lie top row first
    Vec2 Size{0}; // canvas units
    Vec2 LowBorder{0}; // left and bottom, of the nine slices
    Vec2 HighBorder{0};
    Rect InnerTexels; // the middle slice, of which a sheet may hold less than `Size` says

    bool HasBorder() const { return LowBorder != Vec2(0) || HighBorder != Vec2(0); }
    SpriteSheet& Sheet() const;

    /// Lets go of the pixels early. They are read again if the sprite is drawn once more.
    void ReleaseTexture() { _sheet.reset(); }

    template <class F> void Fields(F& f) { FIELDS(f, SheetPath, Texels, Size, LowBorder, HighBorder, InnerTexels); }

private:
    mutable std::shared_ptr<SpriteSheet> _sheet;
};

} // namespace Platform
