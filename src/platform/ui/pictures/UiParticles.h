#pragma once

#include "platform/ui/Handlers.h"
#include "platform/ui/UiGraphic.h"
#include "platform/ui/pictures/Sprite.h"

#include <cstdint>

namespace Platform {

/// Sprites that burst from the pivot of its rect and then fly to an attractor; without one they fade where they are.
/// Game logic waits for its events, so they come at the same times whether or not anything is drawn.
class UiParticles final : public UiGraphic {
public:
    int Count = 8;
    float EmitSeconds = 0.3f; // from the first particle to the last
    float Life = 0.9f; // seconds; a particle arrives as its life ends
    float Size = 84;
    float EndSize = 64;
    float Scatter = 140; // how far they burst
    float Spin = 0; // degrees over a life, either way
    bool Unscaled = true;
    bool PlayWhenEnabled = false;
    OptionalLink<UiRect> Attractor;

    Handlers<> FirstArrived;
    Handlers<> Stopped;

    void SetSprite(Sprite* sprite) { _sprite = sprite; }

    /// Starts anew, also while it plays.
    void Play();
    bool IsPlaying() const { return _isPlaying; }
    void Clear(); // sends no event, and neither does switching it off

    /// Moves all that play, once a frame.
    static void AdvanceAll();

    void Draw(UiBatch& batch, const Rect& area) const override;

    template <class F> void Fields(F& f)
    {
        UiGraphic::Fields(f);
        f("Sprite", _sprite);
        FIELDS(f, Count, EmitSeconds, Life, Size, EndSize, Scatter, Spin, Unscaled, PlayWhenEnabled, Attractor);
    }

protected:
    void Enabled() override;
    void Disabled() override { Clear(); }

private:
    void Advance();
    float BirthOf(int particle) const;

    AssetLink<Sprite> _sprite;
    bool _isPlaying = false;
    bool _hasArrived = false;
    float _age = 0;
    int64_t _startFrame = 0;
};

} // namespace Platform
