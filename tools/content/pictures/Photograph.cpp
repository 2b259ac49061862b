/*
 * Renders a mesh to an RGBA picture in software, without perspective. Exposed turns the mesh into
 * the camera's space, scales it to samples and has Film keep the nearest surface at each one.
 * Photograph then asks the film for shaded or contour colours and averages 3 x 3 of them into a
 * texel. Every triangle must be exposed before any colour is read, since contours depend on
 * neighbouring samples.
 */
#include "content/pictures/Photograph.h"

#include <algorithm>
#include <array>
#include <numbers>

namespace Content {
namespace {

using namespace Platform;

constexpr int SamplesAcross = 3; // of a texel
// Farther than any surface, so the first triangle at a spot wins; it also marks samples where
// nothing is.
constexpr float Nothing = std::numeric_limits<float>::infinity();

// In the camera's space.
constexpr Vec3 TowardsSun{0.30f, 0.72f, -0.62f};
constexpr Vec3 SunLight{0.33f, 0.31f, 0.25f}, SkyLight{0.78f, 0.78f, 0.81f}, GroundLight{0.76f, 0.72f, 0.78f};
constexpr Vec3 ContourShade{0.46f, 0.39f, 0.54f};

/// The nearest surface at one spot of the picture.
struct Sample {
    float Depth = Nothing;
    Vec3 Normal{0};
    VertexColour Colour;

    Vec3 Paint() const { return Vec3(Colour.R, Colour.G, Colour.B) / 255.0f; }
};

/// All lengths on it are in samples, with y up.
class Film {
public:
    explicit Film(Texels size) : _size(size), _samples(static_cast<size_t>(size.x) * size.y) { }

    void Expose(const std::array<Vec3, 3>& corners, const std::array<Vec3, 3>& normals, VertexColour colour);

    /// Red, green and blue, and 1 where something is; else all 0.
    Vec4 ColourAt(Texels spot, std::span<const Texels> contourReach) const;

private:
    size_t IndexOf(Texels spot) const { return static_cast<size_t>(spot.y) * _size.x + spot.x; }
    const Sample* InFrontOf(Texels spot, std::span<const Texels> reach) const;

    Texels _size;
    std::vector<Sample> _samples;
};

void Film::Expose(const std::array<Vec3, 3>& corners, const std::array<Vec3, 3>& normals, VertexColour colour)
{
    const auto& [a, b, c] = corners;
    // Twice the signed area, positive when p, q, r run counterclockwise with y up.
    const auto area = [](Vec2 p, Vec2 q, Vec2 r) { return (q.x - p.x) * (r.y - p.y) - (q.y - p.y) * (r.x - p.x); };
    const float whole = area(a, b, c);
    // Depth grows away from the camera, so outward triangles that face it come out negative.
    // Leaving here at 0 also keeps the division by `whole` below valid.
    if (whole >= 0)
        return; // it faces away

    const Texels low = glm::clamp(Vec2(glm::min(a, glm::min(b, c))), Vec2(0), Vec2(_size));
    // The upper bound is exclusive: corners from 2.3 to 5.7 cover samples 2 to 5.
    const Texels high = glm::clamp(Vec2(glm::max(a, glm::max(b, c))) + 1.0f, Vec2(0), Vec2(_size));
    for (int y = low.y; y < high.y; ++y) {
        for (int x = low.x; x < high.x; ++x) {
            const Vec2 spot = Vec2(x, y) + 0.5f;
            // The weights of a, b and c at this spot, which add up to 1. Dividing by the negative
            // whole makes all three positive inside the triangle.
            const Vec3 shares = Vec3(area(spot, b, c), area(spot, c, a), area(spot, a, b)) / whole;
            const float depth = glm::dot(shares, Vec3(a.z, b.z, c.z));
            Sample& sample = _samples[IndexOf({x, y})];
            // At equal depth the triangle drawn first stays. The blended normal isn't of unit
            // length; ColourAt normalizes it.
            if (std::min({shares.x, shares.y, shares.z}) >= 0 && depth < sample.Depth)
                sample = {depth, normals[0] * shares.x + normals[1] * shares.y + normals[2] * shares.z, colour};
        }
    }
}

/// The nearest thing within reach that stands well clear of the surface at this spot.
const Sample* Film::InFrontOf(Texels spot, std::span<const Texels> reach) const
{
    const Sample& own = _samples[IndexOf(spot)];
    const Sample* nearest = &own;
    for (const Texels step : reach) {
        // Steps beyond the film's edge read the border samples instead.
        const Sample& other = _samples[IndexOf(glm::clamp(spot + step, Texels(0), _size - 1))];
        if (other.Depth >= nearest->Depth)
            continue;
        // Twice the contour's radius in samples, taken from the first step, which must therefore
        // lie on the full circle.
        const float clearance = 2 * glm::length(Vec2(reach.front()));
        // Measures how far the other point rises above this surface along its normal, so a slanted
        // plane draws no contour on itself. With a radius of 3 the clearance is 6: seen head-on,
        // something 10 nearer counts and something 4 nearer doesn't. Over empty background
        // anything counts.
        if (own.Depth == Nothing || glm::dot(own.Normal, Vec3(step, other.Depth - own.Depth)) > clearance)
            nearest = &other;
    }
    return nearest == &own ? nullptr : nearest;
}

Vec4 Film::ColourAt(Texels spot, std::span<const Texels> contourReach) const
{
    // The contour lies outside the nearer thing, on whatever is behind it, in a darker tone of the
    // nearer thing's own colour.
    if (const Sample* edged = InFrontOf(spot, contourReach))
        return {edged->Paint() * ContourShade, 1};
    const Sample& sample = _samples[IndexOf(spot)];
    if (sample.Depth == Nothing)
        return Vec4(0);

    const Vec3 normal = glm::normalize(sample.Normal);
    // A normal straight up gets the full sky light, one straight down the ground light, and a
    // level one half of each.
    const Vec3 light = glm::mix(GroundLight, SkyLight, normal.y * 0.5f + 0.5f)
        + SunLight * std::max(glm::dot(normal, TowardsSun), 0.0f);
    // A Glow of 255 replaces the light with 1, so the paint shows unshaded. The cap keeps bright
    // spots within a byte later.
    return {glm::min(sample.Paint() * glm::mix(light, Vec3(1), sample.Colour.Glow / 255.0f), 1.0f), 1};
}

/// Steps onto a circle, and onto a smaller one for what is thinner than the contour.
std::vector<Texels> StepsAround(float radius)
{
    std::vector<Texels> steps;
    // The full circle must come first, because InFrontOf measures its clearance by the first step.
    for (const auto& [length, count] : {std::pair(radius, 16), std::pair(radius / 2, 6)}) {
        for (int i = 0; i < count; ++i) {
            const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(count);
            steps.emplace_back(glm::round(Vec2(std::cos(angle), std::sin(angle)) * length));
        }
    }
    return steps;
}

Film Exposed(const MeshData& mesh, const Shot& shot)
{
    const Quat toCamera = Inverse(shot.Turn);
    Bounds seen;
    for (const Vec3& position : mesh.Positions)
        seen.Include(toCamera * position);

    // Leaves the contour and one more texel free on either side: 128 texels with a contour of 1
    // leave 124.
    const Vec2 room = (shot.Size - 2 * (shot.Contour + 1)) / Vec2(seen.Size());
    // With LookAt the scale depends on Height alone, so 128 texels for a height of 2 give 64 to a
    // metre whatever the mesh's size. Without it, the tighter direction decides and the whole mesh
    // fits.
    const float texelsToAMetre = shot.LookAt ? shot.Size.y / shot.Height : std::min(room.x, room.y);
    const Vec3 middle = shot.LookAt ? toCamera * *shot.LookAt : seen.Centre();

    Film film(Texels(shot.Size) * SamplesAcross);
    for (size_t first = 0; first < mesh.Indices.size(); first += 3) {
        std::array<Vec3, 3> corners, normals;
        for (size_t corner = 0; corner < 3; ++corner) {
            const uint32_t vertex = mesh.Indices[first + corner];
            // Puts the chosen middle at the picture's centre. Depth is scaled like x and y, which
            // lets InFrontOf mix them in one vector.
            const Vec3 texel =
                (toCamera * mesh.Positions[vertex] - middle) * texelsToAMetre + Vec3(shot.Size / 2.0f, 0);
            corners[corner] = texel * float{SamplesAcross};
            normals[corner] = toCamera * mesh.Normals[vertex];
        }
        // The first corner's colour paints the whole triangle; only normals are blended.
        film.Expose(corners, normals, mesh.Colours[mesh.Indices[first]]);
    }
    return film;
}

} // namespace

std::string Photograph(const MeshData& mesh, const Shot& shot)
{
    const Film film = Exposed(mesh, shot);
    const std::vector<Texels> contourReach = StepsAround(shot.Contour * SamplesAcross);
    const Texels size = shot.Size;

    std::string texels;
    // The film's y points up, while the picture is written from its top row down.
    for (int y = size.y - 1; y >= 0; --y) {
        for (int x = 0; x < size.x; ++x) {
            Vec4 sum(0);
            for (int i = 0; i < SamplesAcross * SamplesAcross; ++i)
                sum += film.ColourAt(
                    Texels(x, y) * SamplesAcross + Texels(i % SamplesAcross, i / SamplesAcross), contourReach);
            // sum.a counts the covered samples. Dividing by it averages their colour without
            // darkening the edges, and coverage goes into alpha alone: 6 of 9 samples give an
            // alpha of 170. The minimum of 1 avoids dividing by 0 in empty texels.
            const Vec4 colour(Vec3(sum) / std::max(sum.a, 1.0f), sum.a / (SamplesAcross * SamplesAcross));
            for (int channel = 0; channel < 4; ++channel)
                texels += static_cast<char>(std::lround(colour[channel] * 255));
        }
    }
    return texels;
}

} // namespace Content
