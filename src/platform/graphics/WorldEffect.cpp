#include "platform/graphics/WorldEffect.h"

#include "platform/core/Random.h"
#include "platform/core/RunState.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/Texture.h"
#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/pictures/Sprite.h"
#include "platform/ui/pictures/SpriteSheet.h"

#include <cmath>

namespace Platform {
namespace {

constexpr float Gravity = 9.81f;
constexpr float Never = std::numeric_limits<float>::infinity();
const PropertyId BaseMap = PropertyIdOf("_BaseMap");

struct EffectChance {
    Random Seeds;
};

Vec3 DirectionInCone(Random& chance, float degrees)
{
    const float up = chance.Float(std::cos(glm::radians(degrees)), 1);
    const float around = glm::radians(chance.Float(0, 360));
    const float outward = std::sqrt(std::max(0.0f, 1 - up * up));
    return {outward * std::cos(around), up, outward * std::sin(around)};
}

/// With the alpha in the place of the glow.
VertexColour ColourAt(const std::vector<Colour>& colours, float share)
{
    const auto at = [&](size_t index) {
        const Colour colour = colours.empty() ? Colour{} : colours[std::min(index, colours.size() - 1)];
        return Vec4(colour.R, colour.G, colour.B, colour.A);
    };
    const float place = share * static_cast<float>(std::max<size_t>(colours.size(), 1) - 1);
    const auto before = static_cast<size_t>(place);
    const Vec4 mixed = glm::mix(at(before), at(before + 1), glm::fract(place));
    const glm::vec<4, uint8_t> bytes(glm::clamp(mixed, 0.0f, 1.0f) * 255.0f + 0.5f);
    return {bytes.r, bytes.g, bytes.b, bytes.a};
}

} // namespace

struct WorldEffect::Look {
    Material Surface{"Particles"};
    Mesh Quads;
    MeshData Filling;

    void AddQuad(const Vec3& centre, const Vec3& right, const Vec3& up, const Rect& texels, VertexColour colour)
    {
        const auto first = static_cast<uint32_t>(Filling.Positions.size());
        for (const uint32_t corner : {0, 1, 2, 0, 2, 3})
            Filling.Indices.push_back(first + corner);
        for (const Vec2 corner : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)}) {
            Filling.Positions.push_back(centre + right * (corner.x - 0.5f) + up * (corner.y - 0.5f));
            Filling.Uvs.push_back(glm::mix(texels.Min, texels.Max, corner));
            Filling.Colours.push_back(colour);
        }
    }
};

WorldEffect::WorldEffect() = default;
WorldEffect::~WorldEffect() = default;

void WorldEffect::Enabled()
{
    Renderer::Enabled();
    if (PlayWhenEnabled)
        Play();
}

void WorldEffect::Disabled()
{
    Renderer::Disabled();
    _hasBegun = false;
}

void WorldEffect::Play()
{
    _hasBegun = true;
    _begunAt = FrameTime().ScaledTotal;
    _stoppedAt = Never;
    _seed = RunState<EffectChance>().Seeds.Int(0, std::numeric_limits<int>::max());
}

void WorldEffect::Stop()
{
    _stoppedAt = std::min(_stoppedAt, Now());
}

float WorldEffect::Now() const
{
    return static_cast<float>(FrameTime().ScaledTotal - _begunAt);
}

bool WorldEffect::IsPlaying() const
{
    return _hasBegun && Now() < std::min(_stoppedAt, Loop ? Never : Duration) + Life;
}

template <class Visit> void WorldEffect::ForEachLiving(Visit visit) const
{
    if (!IsPlaying() || Life <= 0)
        return;

    const float now = Now();
    const float period = Duration > 0 ? Duration : Life;
    const int lastRound = Loop ? static_cast<int>(now / period) : 0;
    const int firstRound = std::max(0, lastRound - static_cast<int>(Life / period) - 1);
    for (int round = firstRound; round <= lastRound; ++round) {
        for (int index = 0; index < Count; ++index) {
            const float start = round * period + Duration * index / Count;
            if (start <= std::min(now, _stoppedAt) && now - start < Life)
                visit(uint64_t(round) * Count + index, now - start);
        }
    }
}

int WorldEffect::LivingCount() const
{
    int count = 0;
    ForEachLiving([&](uint64_t, float) { ++count; });
    return count;
}

void WorldEffect::PrepareFor(const Camera& camera)
{
    if (!_look)
        _look = std::make_unique<Look>();
    Sprite* sprite = Picture.Get();
    _look->Surface.SetKeyword("PICTURE", sprite != nullptr);
    _look->Surface.SetTexture(BaseMap, sprite ? &sprite->Sheet().Pixels() : nullptr);

    MeshData& filling = _look->Filling;
    filling.Clear();
    const Rect texels = sprite ? sprite->Texels : Rect{Vec2(0), Vec2(1)};
    ForEachLiving([&](uint64_t number, float age) {
        Random chance(_seed << 32 ^ number);
        const Vec3 start = Area * Vec3{chance.Float(-0.5f, 0.5f), chance.Float(-0.5f, 0.5f), chance.Float(-0.5f, 0.5f)};
        const Vec3 velocity = DirectionInCone(chance, Spread) * Speed;
        const Vec3 flown = Object().Rotation() * (start + velocity * chance.Float(0.7f, 1) * age);
        const Vec3 fallen(0, Weight * Gravity * age * age / 2, 0);
        const float size = Size * (SizeOverLife.Keys.empty() ? 1 : SizeOverLife.Evaluate(age / Life));
        _look->AddQuad(flown - fallen, camera.Object().Right() * size, camera.Object().Up() * size, texels,
            ColourAt(ColourOverLife, age / Life));
    });
    _look->Quads.SetGeometry(filling.Positions, filling.Indices, filling.Uvs);
    _look->Quads.SetColours(filling.Colours);
}

Mesh* WorldEffect::SharedMesh() const
{
    return _look ? &_look->Quads : nullptr;
}

Mat4 WorldEffect::MeshToWorld() const
{
    Mat4 placed(1);
    placed[3] = Vec4(Object().Position(), 1);
    return placed;
}

Material* WorldEffect::DefaultMaterial() const
{
    return _look ? &_look->Surface : nullptr;
}

} // namespace Platform
