#pragma once

#include "platform/ui/UiGraphic.h"
#include "platform/ui/pictures/Sprite.h"

namespace Platform {

/// Where a filling picture grows to.
NAMED_ENUM(FillDirection, int, Right, Left, Up, Down);

/// Shows a sprite, in nine slices where it has a border, and filled along one direction. Without one: a plain quad.
class Picture final : public UiGraphic {
public:
    FillDirection Direction = FillDirection::Right;
    bool FillCentre = true;
    bool KeepAspect = false; // a sprite without a border keeps its shape, in the middle of the rect
    std::optional<float> Corner; // the left border's length in canvas units, which the other borders follow
    Vec2 TextureOffset{0}; // shifts a sprite without a border by shares of itself, wrapping round

    Sprite* OwnSprite() const { return _sprite.Get(); }
    void SetSprite(Sprite* sprite) { _sprite = sprite; }
    void SetOverrideSprite(Sprite* sprite) { _overrideSprite = sprite; }
    Sprite* ShownSprite() const { return _overrideSprite ? _overrideSprite.Get() : _sprite.Get(); }

    float FillAmount() const { return Clamp01(_fillAmount); }
    void SetFillAmount(float amount) { _fillAmount = amount; } // clamped to 0 to 1; not-a-number is 0

    float PreferredLength(UiAxis axis, float width) const override;
    void Draw(UiBatch& batch, const Rect& area) const override;

    template <class F> void Fields(F& f)
    {
        UiGraphic::Fields(f);
        f("Sprite", _sprite);
        f("Fill", _fillAmount);
        FIELDS(f, Direction, FillCentre, KeepAspect, Corner);
    }

private:
    void DrawSliced(UiBatch& batch, const Sprite& sprite, const Rect& area) const;
    void DrawShifted(UiBatch& batch, const Sprite& sprite, const Rect& area) const;
    void DrawFilled(UiBatch& batch, Rect quad, Rect texels, const Rect& whole) const;

    AssetLink<Sprite> _sprite;
    Ref<Sprite> _overrideSprite;
    float _fillAmount = 1;
};

} // namespace Platform
