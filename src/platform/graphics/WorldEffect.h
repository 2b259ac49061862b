#pragma once

#include "platform/core/Curve.h"
#include "platform/graphics/Renderer.h"
#include "platform/ui/pictures/Sprite.h"

#include <memory>

namespace Platform {

/// Smoke, sparks or coins: sprites that face the camera, thrown from the object's place.
/// Nobody waits for it, and its chance is its own.
class WorldEffect final : public Renderer {
public:
    AssetLink<Sprite> Picture; // none: round dots
    int Count = 12;
    float Duration = 0; // seconds over which they start; 0: all at once
    bool Loop = false;
    bool PlayWhenEnabled = true;
    float Life = 1; // seconds
    float Speed = 2; // at the start, metres a second
    float Spread = 30; // degrees away from the object's up; 180: every way
    Vec3 Area{0}; // the box in which they start
    float Weight = 0; // times gravity; below 0 they rise
    float Size = 0.4f; // metres
    Curve SizeOverLife; // factor, from time 0 to 1; without keys 1
    std::vector<Colour> ColourOverLife{Colour{}, Colour{}, Colour{1, 1, 1, 0}}; // evenly spaced

    template <class F> void Fields(F& f)
    {
        Renderer::Fields(f);
        FIELDS(f, Picture, Count, Duration, Loop, PlayWhenEnabled, Life, Speed, Spread, Area, Weight, Size,
            SizeOverLife, ColourOverLife);
    }

    WorldEffect();
    ~WorldEffect() override;

    void Play(); // from the beginning
    void Stop(); // no more start; those in the air live on
    bool IsPlaying() const;
    int LivingCount() const;

    Mesh* SharedMesh() const override;
    Mat4 MeshToWorld() const override;

protected:
    void Enabled() override;
    void Disabled() override;
    Material* DefaultMaterial() const override;
    void PrepareFor(const Camera& camera) override;

private:
    struct Look;

    float Now() const;
    template <class Visit> void ForEachLiving(Visit visit) const;

    // A particle's whole flight follows from its number and its age, so an effect that isn't drawn costs nothing.
    bool _hasBegun = false;
    double _begunAt = 0;
    float _stoppedAt = 0;
    uint64_t _seed = 0;
    std::unique_ptr<Look> _look;
};

} // namespace Platform
