#pragma once

#include "platform/core/Math.h"
#include "platform/scene/Component.h"

#include <span>
#include <vector>

namespace Platform {

class ContentValue;

/// A point that a spline runs through. Without tangents it is a corner, and content may give just its position.
struct BezierKnot {
    Vec3 Position{0};
    Vec3 TangentIn{0}, TangentOut{0}; // in the knot's own frame
    Quat Rotation{1, 0, 0, 0};

    template <class F> void Fields(F& f) { FIELDS(f, Position, TangentIn, TangentOut, Rotation); }
    void Read(const ContentValue& value);
};

using Spline = std::vector<BezierKnot>;

/// A run of a spline's knots, where they lie in the world. It is good until that spline is changed.
struct SplineSlice {
    std::span<const BezierKnot> Knots;
    Mat4 ToWorld{1};
};

/// One way along some slices in order, measured in the world and read by fraction of its length.
class SplinePath {
public:
    explicit SplinePath(std::span<const SplineSlice> slices);
    explicit SplinePath(const SplineSlice& slice) : SplinePath(std::span(&slice, 1)) { }

    float Length() const { return _samples.empty() ? 0 : static_cast<float>(_samples.back().Distance); }
    Vec3 Position(float fraction) const { return At(fraction).Position; }
    Vec3 Tangent(float fraction) const { return At(fraction).Tangent; } // of length 1
    Vec3 Up(float fraction) const { return At(fraction).Up; }

private:
    struct Sample {
        Vec3 Position{0};
        Vec3 Tangent{0, 0, 1}; // of the piece that ends here
        Vec3 Up{0, 1, 0};
        double Distance = 0;
    };

    void AddCurve(const BezierKnot& from, const BezierKnot& to, const Mat4& toWorld);
    void AddSample(const Vec3& position, const Vec3& up);
    Vec3 TangentAt(size_t sample, const Vec3& ofPiece) const;
    Sample At(float fraction) const;

    std::vector<Sample> _samples;
};

/// Splines in their object's space: `"Splines": { "Splines": [ [ [0, 0, 0], [4, 0, 0] ] ] }`.
class Splines final : public Component {
public:
    std::vector<Spline> List; // may be edited at any time

    template <class F> void Fields(F& f) { f("Splines", List); }

    /// The way over all of them, or over one, as they lie now.
    SplinePath Path() const;
    SplinePath Path(size_t index) const;

    /// `knotCount` knots of one spline. Throws when it hasn't got them.
    SplineSlice Slice(size_t index, size_t firstKnot, size_t knotCount) const;
};

} // namespace Platform
