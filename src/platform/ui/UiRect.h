#pragma once

#include "platform/core/Enums.h"
#include "platform/core/Math.h"
#include "platform/scene/Component.h"

#include <optional>

namespace Platform {

class Canvas;
class Control;
class GreyEffect;
class Layout;
class LayoutElement;
class Mask;
class SizeFitter;
class UiGraphic;
class UiGroup;

/// Where in its parent a rect hangs. A preset gives both anchors and the pivot.
NAMED_ENUM(Anchor, int, Centre, Top, Bottom, Left, Right, TopLeft, TopRight, BottomLeft, BottomRight, Stretch,
    StretchTop, StretchMiddle, StretchBottom, StretchLeft, StretchCentre, StretchRight);

/// Where something smaller stands inside a rect.
NAMED_ENUM(Alignment, int, Centre, Top, Bottom, Left, Right, TopLeft, TopRight, BottomLeft, BottomRight);

/// The share of the spare room that lies to the left of and below what is aligned.
Vec2 ShareOf(Alignment alignment);

/// Indexes of a `Vec2`.
enum UiAxis { Across = 0, Upright = 1 };

/// A rectangle of a page, in canvas units with y up. It drives its object's local position, and follows when the
/// object is moved by other means. Its size is the span between its anchors plus the extra size.
///
/// Where the content gives no size for an axis that isn't stretched, the rect is as large as what it holds (text,
/// row, column or sprite), until code sets a size.
class UiRect final : public Component {
public:
    /// From the anchors to the pivot.
    Vec2 Position() const;
    void SetPosition(Vec2 position);
    void SetX(float x) { SetPosition({x, Position().y}); }
    void SetY(float y) { SetPosition({Position().x, y}); }

    Vec2 Size() const;
    Vec2 AuthoredSize() const { return _authored.Size; } // as its text gives it, before any layout
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    void SetSize(Vec2 size); // with the present anchors, like the next two
    void SetWidth(float width) { SetLength(Across, width); }
    void SetHeight(float height) { SetLength(Upright, height); }
    void SetExtraSize(Vec2 extraSize);

    Vec2 AnchorMin() const { return _anchorMin; }
    Vec2 AnchorMax() const { return _anchorMax; }
    Vec2 Pivot() const { return _pivot; }
    void SetAnchors(Vec2 min, Vec2 max); // position and extra size stay, so the rect moves
    void SetPivot(Vec2 pivot);
    void SetAnchor(Anchor preset);
    void StretchToParent();

    Rect LocalRect() const; // around the pivot
    Vec3 WorldPosition() const; // of the pivot
    void SetWorldPosition(const Vec3& position);
    Rect WorldRect() const; // between the world corners; on a screen canvas the world's units are the canvas's
    Rect ScreenRect() const; // pixels from the lower left, on every kind of canvas

    /// The components of this object that the toolkit asks in every frame.
    struct Parts {
        Link<Canvas> OwnCanvas;
        Link<UiGroup> Group;
        Link<Mask> Cut;
        Link<GreyEffect> Grey;
        Link<UiGraphic> Graphic;
        Link<Control> OwnControl;
        Link<Layout> Arrangement;
        Link<LayoutElement> Wishes;
        Link<SizeFitter> Fitter;
    };
    const Parts& OwnParts() const { return _parts; }

    /// The size as last worked out, for walks that have just laid the tree out.
    Rect PlacedRect() const { return {-_pivot * _size, (1.0f - _pivot) * _size}; }

    void AfterLoad() override;

    template <class F> void Fields(F& f)
    {
        f("Anchor", _authored.Preset);
        f("Stretch", _authored.Stretch);
        f("AnchorMin", _authored.AnchorMin);
        f("AnchorMax", _authored.AnchorMax);
        f("Pivot", _authored.Pivot);
        f("Position", _authored.Position);
        f("Size", _authored.Size);
    }

private:
    friend class UiElement;
    friend class LayoutPass;

    struct Authored {
        Anchor Preset = Anchor::Centre;
        bool Stretch = false;
        std::optional<Vec2> AnchorMin, AnchorMax, Pivot;
        Vec2 Position{0};
        Vec2 Size{0}; // on a stretched axis: the extra size, so -80 leaves 40 on both sides
    };

    void SetLength(UiAxis axis, float length);
    const UiRect* ParentRect() const;
    Rect RefreshedParentArea() const;
    void Refresh() const { PlaceIn(RefreshedParentArea()); }
    void PlaceIn(const Rect& parentArea) const;
    void PlaceTree() const;
    bool IsStretched(UiAxis axis) const { return _anchorMin[axis] != _anchorMax[axis]; }

    Authored _authored;
    Parts _parts;
    Vec2 _anchorMin{0.5f}, _anchorMax{0.5f}, _pivot{0.5f};
    Vec2 _extraSize{0};
    mutable Vec2 _position{0};
    mutable Vec2 _size{0};
    mutable Vec2 _placedAt{0}; // the local position that this last gave its object

    std::optional<float> _ownLength[2]; // what it asks of a row or column; none: as much as its content
};

/// Lays out everything below the rect, innermost first, within the call. Outer groups follow at the end of the frame.
void RebuildNow(UiRect& rect);

} // namespace Platform
