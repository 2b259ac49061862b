#include "platform/walking/Splines.h"

#include "platform/content/ReadContent.h"

#include <algorithm>
#include <stdexcept>

namespace Platform {
namespace {

constexpr int PiecesOfACurve = 32;
constexpr float CosineOfACorner = 0.9f; // pieces that meet at more than 25 degrees

Vec3 BezierPoint(const BezierKnot& from, const BezierKnot& to, float t)
{
    const Vec3 leaving = from.Position + from.Rotation * from.TangentOut;
    const Vec3 arriving = to.Position + to.Rotation * to.TangentIn;
    const float u = 1 - t;
    return u * u * u * from.Position + 3 * u * u * t * leaving + 3 * u * t * t * arriving + t * t * t * to.Position;
}

} // namespace

void BezierKnot::Read(const ContentValue& value)
{
    if (value.IsList())
        ReadContent(value, Position);
    else
        ReadRecord(value, *this);
}

SplinePath::SplinePath(std::span<const SplineSlice> slices)
{
    for (const auto& [knots, toWorld] : slices)
        for (size_t i = 0; i < knots.size(); ++i)
            AddCurve(knots[i], knots[std::min(i + 1, knots.size() - 1)], toWorld);
}

/// From a knot to itself, only its position is added.
void SplinePath::AddCurve(const BezierKnot& from, const BezierKnot& to, const Mat4& toWorld)
{
    for (int piece = 0; piece < (&from == &to ? 1 : PiecesOfACurve); ++piece) {
        const float t = static_cast<float>(piece) / PiecesOfACurve;
        const Vec3 up = Blend(from.Rotation, to.Rotation, t) * Vec3(0, 1, 0);
        AddSample(toWorld * Vec4(BezierPoint(from, to, t), 1), glm::normalize(Vec3(toWorld * Vec4(up, 0))));
    }
}

void SplinePath::AddSample(const Vec3& position, const Vec3& up)
{
    if (_samples.empty()) {
        _samples.push_back({.Position = position, .Up = up});
        return;
    }
    const Sample last = _samples.back();
    if (const float step = glm::distance(last.Position, position); step > 0)
        _samples.push_back({position, (position - last.Position) / step, up, last.Distance + step});
}

/// Midway between the two pieces that meet there, but at a corner or an end that of the piece which asks.
Vec3 SplinePath::TangentAt(size_t sample, const Vec3& ofPiece) const
{
    if (sample == 0 || sample + 1 == _samples.size())
        return ofPiece;
    const Vec3 &arriving = _samples[sample].Tangent, &leaving = _samples[sample + 1].Tangent;
    return glm::dot(arriving, leaving) < CosineOfACorner ? ofPiece : glm::normalize(arriving + leaving);
}

SplinePath::Sample SplinePath::At(float fraction) const
{
    if (_samples.size() < 2)
        return _samples.empty() ? Sample{} : _samples.front();

    const double distance = Clamp01(fraction) * _samples.back().Distance;
    const auto after = std::ranges::lower_bound(_samples.begin() + 1, _samples.end(), distance, {}, &Sample::Distance);
    const Sample& before = after[-1];
    const auto share = static_cast<float>((distance - before.Distance) / (after->Distance - before.Distance));
    const auto end = static_cast<size_t>(after - _samples.begin());
    const Vec3 tangent = glm::mix(TangentAt(end - 1, after->Tangent), TangentAt(end, after->Tangent), share);
    return {glm::mix(before.Position, after->Position, share), glm::normalize(tangent),
        glm::normalize(glm::mix(before.Up, after->Up, share)), distance};
}

SplinePath Splines::Path() const
{
    std::vector<SplineSlice> slices;
    for (const Spline& spline : List)
        slices.push_back({spline, Object().ToWorld()});
    return SplinePath(slices);
}

SplinePath Splines::Path(size_t index) const
{
    return SplinePath(Slice(index, 0, List.at(index).size()));
}

SplineSlice Splines::Slice(size_t index, size_t firstKnot, size_t knotCount) const
{
    const std::span<const BezierKnot> knots = List.at(index);
    if (firstKnot > knots.size() || knotCount > knots.size() - firstKnot)
        throw std::out_of_range("A slice runs past the end of a spline of " + Object().Path());
    return {knots.subspan(firstKnot, knotCount), Object().ToWorld()};
}

} // namespace Platform
