#pragma once

#include "platform/ui/UiElement.h"

namespace Platform {

class ContentValue;

/// Free room inside the edges of a rect.
struct Insets {
    float Left = 0, Top = 0, Right = 0, Bottom = 0;

    /// The room at the low end of an axis (left, bottom), and at both ends together.
    float Low(UiAxis axis) const { return axis == Across ? Left : Bottom; }
    float Both(UiAxis axis) const { return axis == Across ? Left + Right : Top + Bottom; }

    /// One number for all, [sides, top and bottom], or [left, top, right, bottom].
    void Read(const ContentValue& value);
};

/// Lines up the active children of its rect. A child gets what its `LayoutElement` asks, else its own size, else what
/// its content needs. Spare room goes to the flexible ones; where room is short, texts and inner rows give way.
class Layout : public UiElement {
public:
    Insets Padding;
    float Spacing = 0;
    Alignment Align = Alignment::Centre;
    bool Spread = false; // the children without a length of their own share the room equally
    bool Stretch = false; // and those without a breadth of their own are as broad as the row or column

    virtual UiAxis Axis() const = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Padding, Spacing, Align, Spread, Stretch); }

protected:
    void Join(UiRect::Parts& parts) override { parts.Arrangement = this; }
};

/// From left to right.
class UiRow final : public Layout {
public:
    UiAxis Axis() const override { return Across; }
};

/// From top to bottom.
class UiColumn final : public Layout {
public:
    UiAxis Axis() const override { return Upright; }
};

/// What a rect asks of the row or column around it. Below 0 means no wish. Holds over the rect's own size and its
/// content while `Priority` is above 0; otherwise it only counts where they ask for nothing.
class LayoutElement final : public UiElement {
public:
    bool Ignore = false; // stays out of the line and keeps its own anchors
    Vec2 Smallest{-1};
    Vec2 Preferred{-1};
    Vec2 Flexible{-1}; // its weight when spare room is shared
    int Priority = 1;

    template <class F> void Fields(F& f) { FIELDS(f, Ignore, Smallest, Preferred, Flexible, Priority); }

protected:
    void Join(UiRect::Parts& parts) override { parts.Wishes = this; }
};

NAMED_ENUM(FitMode, int, Unconstrained, MinSize, PreferredSize, PreferredSizeWithMaxLimit);

/// Keeps its rect as large as its content, whatever size was set, and if wanted no larger than a limit.
class SizeFitter final : public UiElement {
public:
    FitMode HorizontalFit = FitMode::Unconstrained;
    FitMode VerticalFit = FitMode::Unconstrained;
    float MaxWidthLimit = 0;
    float MaxHeightLimit = 0;

    template <class F> void Fields(F& f) { FIELDS(f, HorizontalFit, VerticalFit, MaxWidthLimit, MaxHeightLimit); }

protected:
    void Join(UiRect::Parts& parts) override { parts.Fitter = this; }
};

} // namespace Platform
