/*
 * Turns one solid into a triangle mesh. SurfaceOf picks a generator by the solid's form, and that
 * lays out flat faces or rings of vertices around the origin and feeds them to a SurfaceBuilder.
 * The builder takes the winding from the vertex normals, so a generator must get its normals
 * pointing outwards but may list corners in either direction. Turning and moving the result into
 * the model's space comes last, once the builder has given up its surface.
 */
#include "content/models/Surface.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <numbers>

namespace Content {

using Platform::Vec2;
using Platform::Vec3;

namespace {

using Vertex = Surface::Vertex;
using Ring = std::vector<Vertex>;

constexpr float Pi = std::numbers::pi_v<float>;
// Boxes with a smaller Round get plain sharp edges: 0.02 makes six flat faces, 0.025 already a
// rounded box.
constexpr float SmallestVisibleRounding = 0.025f;

/// Collects triangles, joining equal vertices and dropping triangles without area.
class SurfaceBuilder {
public:
    // The cross product is compared with the sum of the three normals, and b and c change places
    // when the two disagree. Callers thus rely on their normals alone for the winding.
    void AddTriangle(const Vertex& a, const Vertex& b, const Vertex& c)
    {
        const Vec3 facing = glm::cross(b.Position - a.Position, c.Position - a.Position);
        // This length is twice the area. Skins that shrink to a point or repeat a ring yield such
        // slivers on purpose, and returning before IndexOf keeps their vertices out of the
        // surface.
        if (glm::length(facing) < 1e-6f)
            return;
        const bool isOutward = glm::dot(facing, a.Normal + b.Normal + c.Normal) > 0;
        // IndexOf appends to Vertices but leaves Indices alone, so the end iterator taken here
        // stays valid.
        _surface.Indices.insert(
            _surface.Indices.end(), {IndexOf(a), IndexOf(isOutward ? b : c), IndexOf(isOutward ? c : b)});
    }

    /// A flat face with corners in order around it, of a solid that holds `inside`.
    void AddFace(const std::vector<Vec3>& corners, Vec3 inside = Vec3(0))
    {
        // The first three corners must not lie on one line, or there is no normal to normalize.
        // `inside` must lie off the face's plane, or the product below is zero and the corner
        // order decides the side.
        Vec3 normal = glm::normalize(glm::cross(corners[1] - corners[0], corners[2] - corners[0]));
        if (glm::dot(normal, corners[0] - inside) < 0)
            normal = -normal;
        // A fan from the first corner: four corners give 0-1-2 and 0-2-3. This suits convex faces
        // only.
        for (size_t i = 2; i < corners.size(); ++i)
            AddTriangle({corners[0], normal}, {corners[i - 1], normal}, {corners[i], normal});
    }

    /// Spans a skin over closed rings of equal length, each joined to the next.
    void AddSkin(const std::vector<Ring>& rings)
    {
        for (size_t r = 1; r < rings.size(); ++r) {
            const Ring& lower = rings[r - 1];
            const Ring& upper = rings[r];
            for (size_t i = 0; i < lower.size(); ++i) {
                // The last vertex joins back to the first, so rings needn't repeat their start.
                const size_t next = (i + 1) % lower.size();
                AddTriangle(lower[i], lower[next], upper[next]);
                AddTriangle(lower[i], upper[next], upper[i]);
            }
        }
    }

    // Ends the builder's use: _indices would still point at vertices that have moved out.
    Surface Take() { return std::move(_surface); }

private:
    uint32_t IndexOf(const Vertex& vertex)
    {
        // Positions are compared in steps of 0.0001 and normals in steps of 0.001, so 0.12341 and
        // 0.12344 both become 1234. The normal is part of the key so that hard edges keep separate
        // vertices for their two sides.
        std::array<long, 6> key;
        for (int axis = 0; axis < 3; ++axis) {
            key[axis] = std::lround(vertex.Position[axis] * 1e4f);
            key[axis + 3] = std::lround(vertex.Normal[axis] * 1e3f);
        }
        // The size is read before the vertex is appended, which makes it the index of the new one.
        const auto [entry, isNew] = _indices.try_emplace(key, static_cast<uint32_t>(_surface.Vertices.size()));
        if (isNew)
            _surface.Vertices.push_back(vertex);
        return entry->second;
    }

    Surface _surface;
    std::map<std::array<long, 6>, uint32_t> _indices;
};

// A unit vector with y up: `around` runs from +x towards +z, and `up` from -Pi/2 at the bottom to
// Pi/2 at the top.
Vec3 Direction(float around, float up)
{
    return {std::cos(up) * std::cos(around), std::sin(up), std::cos(up) * std::sin(around)};
}

/// Corners of a circle, so many that its outline strays equally little from the truth at every size.
int CornersOfCircle(float radius, Detail detail)
{
    // The gap between a chord and its arc grows with radius / corners², so corners must grow with
    // the root of the radius. Near, a radius of 0.25 gets 12 corners and a radius of 1 gets 24,
    // both about 0.0085 off. The clamp overrides this for very small and very large circles.
    const float perRoot = detail == Detail::Near ? 24 : 15;
    return std::clamp(static_cast<int>(perRoot * std::sqrt(radius)), detail == Detail::Near ? 6 : 4, 64);
}

void AddSharpBox(SurfaceBuilder& builder, Vec3 half)
{
    // The origin lies in this single face, so a point below it is passed as the inside to make it
    // look up.
    if (half.y == 0) {
        builder.AddFace({{-half.x, 0, -half.z}, {half.x, 0, -half.z}, {half.x, 0, half.z}, {-half.x, 0, half.z}},
            /*inside=*/{0, -1, 0});
        return;
    }
    // Makes the two faces across each axis, spanned by the other two axes.
    for (int axis = 0; axis < 3; ++axis) {
        Vec3 out(0), across(0), along(0);
        out[axis] = half[axis];
        across[(axis + 1) % 3] = half[(axis + 1) % 3];
        along[(axis + 2) % 3] = half[(axis + 2) % 3];
        for (const Vec3 middle : {out, -out})
            builder.AddFace(
                {middle - across - along, middle + across - along, middle + across + along, middle - across + along});
    }
}

/// A ball cut into eighths, each pushed out into its corner.
void AddRoundedBox(SurfaceBuilder& builder, Vec3 half, float round, Detail detail)
{
    // A larger radius would turn half - radius negative and fold the corners over each other.
    const float radius = std::min({round, half.x, half.y, half.z});
    const int steps = detail == Detail::Far || radius < 0.065f ? 1 : radius < 0.15f ? 2 : 3;
    const float stepAngle = Pi / 2 / static_cast<float>(steps);
    constexpr std::array<Vec2, 4> quarters{{{1, 1}, {-1, 1}, {-1, -1}, {1, -1}}};

    // A ring has steps + 1 vertices per quarter, so neighbouring quarters share a direction at
    // their ends and the stretch between them is a flat side. A spread of 0 pulls the four corners
    // in to the vertical axis.
    const auto ringAt = [&](float side, float up, float spread) {
        Ring ring;
        for (int quarter = 0; quarter < 4; ++quarter) {
            const Vec3 corner =
                (half - radius) * Vec3(quarters[quarter].x * spread, side, quarters[quarter].y * spread);
            for (int step = 0; step <= steps; ++step) {
                const Vec3 normal = Direction(static_cast<float>(quarter * steps + step) * stepAngle, up);
                ring.push_back({corner + normal * radius, normal});
            }
        }
        return ring;
    };

    // The first and last rings close the bottom and top. The equator comes twice, with side -1 and
    // then 1, and the skin between those two makes the upright sides.
    std::vector<Ring> rings{ringAt(-1, -Pi / 2, 0)};
    for (int step = -steps; step <= 0; ++step)
        rings.push_back(ringAt(-1, static_cast<float>(step) * stepAngle, 1));
    for (int step = 0; step <= steps; ++step)
        rings.push_back(ringAt(1, static_cast<float>(step) * stepAngle, 1));
    rings.push_back(ringAt(1, Pi / 2, 0));
    builder.AddSkin(rings);
}

template <class VertexAt> Ring RingOf(int corners, VertexAt vertexAt)
{
    Ring ring;
    for (int i = 0; i < corners; ++i)
        ring.push_back(vertexAt(2 * Pi * static_cast<float>(i) / static_cast<float>(corners)));
    return ring;
}

void AddCone(SurfaceBuilder& builder, Vec3 size, Detail detail)
{
    const float foot = size.x, height = size.y, top = size.z;
    // The minimum of 5 matters for Detail::Far alone, since near circles have at least 6 corners.
    const int corners = std::max(CornersOfCircle(std::max(foot, top) * 1.5f, detail), 5); // four make a post thinner
    // How far the side's normals tilt up: 0 for a cylinder, 45 degrees when the foot is wider than
    // the top by the height.
    const float slope = std::atan2(foot - top, height);
    const auto ringAt = [&](float radius, float y, float facingUp) {
        return RingOf(corners, [&](float around) {
            return Vertex{Direction(around, 0) * radius + Vec3(0, y, 0), Direction(around, facingUp)};
        });
    };

    if (height == 0) {
        builder.AddSkin({ringAt(top, 0, Pi / 2), ringAt(0, 0, Pi / 2)});
        return;
    }
    const float low = -height / 2, high = height / 2;
    // The rims come twice, once with the cap's normal and once with the side's, to keep the edge
    // hard. The skin between such twins has no area and is dropped, as is the cap of a cone whose
    // top or foot radius is 0.
    builder.AddSkin({ringAt(0, low, -Pi / 2), ringAt(foot, low, -Pi / 2), ringAt(foot, low, slope),
        ringAt(top, high, slope), ringAt(top, high, Pi / 2), ringAt(0, high, Pi / 2)});
}

void AddBall(SurfaceBuilder& builder, Vec3 radii, Detail detail)
{
    const int corners = CornersOfCircle(std::max({radii.x, radii.y, radii.z}), detail);
    const int bands = corners * 2 / 3;

    std::vector<Ring> rings;
    for (int band = 0; band <= bands; ++band) {
        const float up = Pi * (static_cast<float>(band) / static_cast<float>(bands) - 0.5f);
        rings.push_back(RingOf(corners, [&](float around) {
            const Vec3 direction = Direction(around, up);
            // Dividing by the radii once more gives the normal of an ellipsoid; the bare direction
            // would be right for a sphere only. No radius may be 0.
            return Vertex{direction * radii, glm::normalize(direction / radii)};
        }));
    }
    builder.AddSkin(rings);
}

/// Full height at the back, none at the front.
void AddWedge(SurfaceBuilder& builder, Vec3 half)
{
    const std::array<Vec3, 3> right{half * Vec3(1, -1, -1), half * Vec3(1, 1, -1), half * Vec3(1, -1, 1)};
    const Vec3 across(-2 * half.x, 0, 0);
    // The origin lies on the slanted face and couldn't tell its two sides apart, so a point nearer
    // the back bottom edge serves instead.
    const Vec3 inside = half * Vec3(0, -0.5f, -0.5f);

    builder.AddFace({right[0], right[1], right[2]}, inside);
    builder.AddFace({right[0] + across, right[1] + across, right[2] + across}, inside);
    // In turn the back, the slope and the bottom.
    for (size_t i = 0; i < 3; ++i) {
        const Vec3 from = right[i], to = right[(i + 1) % 3];
        builder.AddFace({from, to, to + across, from + across}, inside);
    }
}

/// The sections with both ends closed, and each corner rounded from the middle of one stretch to that of the next.
std::vector<Section> Smoothed(std::vector<Section> sections, Detail detail)
{
    // Sections with zero radii at both ends let the skin shrink to a point there. The list must
    // hold at least one section.
    sections.insert(sections.begin(), {sections.front().Middle});
    sections.push_back({sections.back().Middle});
    const auto between = [](const Section& a, const Section& b, float share) {
        return Section{glm::mix(a.Middle, b.Middle, share), glm::mix(a.Radii, b.Radii, share)};
    };

    const int steps = detail == Detail::Near ? 5 : 2;
    std::vector<Section> smooth{sections.front()};
    for (size_t i = 1; i + 1 < sections.size(); ++i) {
        const Section from = smooth.back();
        // Each section given is the control point of a quadratic curve that ends halfway to the
        // next, or right at the closing point for the last. Sections A and B thus make two curves,
        // which near have 5 steps each: 11 sections with the start.
        const Section to = between(sections[i], sections[i + 1], i + 2 == sections.size() ? 1 : 0.5f);
        for (int step = 1; step <= steps; ++step) {
            const float share = static_cast<float>(step) / static_cast<float>(steps);
            smooth.push_back(between(between(from, sections[i], share), between(sections[i], to, share), share));
        }
    }
    return smooth;
}

void AddLoft(SurfaceBuilder& builder, const std::vector<Section>& sections, Detail detail)
{
    // The first section alone decides the axis, and x wins if several of its radii are 0.
    const int axis = sections[0].Radii.x == 0 ? 0 : sections[0].Radii.y == 0 ? 1 : 2;
    Vec3 along(0), first(0), second(0);
    along[axis] = sections.back().Middle[axis] > sections.front().Middle[axis] ? 1 : -1;
    first[(axis + 1) % 3] = 1;
    // Flipping this with the direction of the loft keeps the cross product below pointing outwards
    // whichever way the sections run.
    second[(axis + 2) % 3] = along[axis];

    float girth = 0;
    for (const Section& section : sections)
        girth = std::max(girth, glm::dot(section.Radii, Vec3(0.5f)));
    // Rounds up to a multiple of four: 13 becomes 16.
    const int corners = (CornersOfCircle(girth, detail) + 3) / 4 * 4; // left and right alike

    const std::vector<Section> smooth = Smoothed(sections, detail);
    const auto pointOf = [&](size_t i, float around) {
        return smooth[i].Middle + smooth[i].Radii * (first * std::cos(around) + second * std::sin(around));
    };
    std::vector<Ring> rings;
    for (size_t i = 0; i < smooth.size(); ++i) {
        rings.push_back(RingOf(corners, [&](float around) {
            // The closing rings are single points facing along the axis. Returning here also keeps
            // i - 1 and i + 1 within the list below.
            if (i == 0 || i + 1 == smooth.size())
                return Vertex{smooth[i].Middle, i == 0 ? -along : along};
            // A quarter turn further on the oval lies the direction of its tangent here. Crossed
            // with the line between the neighbouring rings, it gives the normal.
            const Vec3 sideways = pointOf(i, around + Pi / 2) - smooth[i].Middle;
            const Vec3 onwards = pointOf(i + 1, around) - pointOf(i - 1, around);
            return Vertex{pointOf(i, around), glm::normalize(glm::cross(sideways, onwards))};
        }));
    }
    builder.AddSkin(rings);
}

} // namespace

Surface SurfaceOf(const Solid& solid, Detail detail)
{
    SurfaceBuilder builder;
    // Boxes and wedges are built from half extents, while cones and balls take Size as it is.
    switch (solid.Form) {
    case Shape::Box:
        if (solid.Round < SmallestVisibleRounding)
            AddSharpBox(builder, solid.Size / 2.0f);
        else
            AddRoundedBox(builder, solid.Size / 2.0f, solid.Round, detail);
        break;
    case Shape::Cone:
        AddCone(builder, solid.Size, detail);
        break;
    case Shape::Ball:
        AddBall(builder, solid.Size, detail);
        break;
    case Shape::Wedge:
        AddWedge(builder, solid.Size / 2.0f);
        break;
    case Shape::Loft:
        AddLoft(builder, solid.Sections, detail);
        break;
    }

    Surface surface = builder.Take();
    // A rotation doesn't mirror, so the winding chosen by the builder still holds.
    for (Vertex& vertex : surface.Vertices)
        vertex = {solid.At + solid.Turn * vertex.Position, solid.Turn * vertex.Normal};
    return surface;
}

} // namespace Content
