#include "platform/ui/UiRect.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/ScreenMap.h"

namespace Platform {

namespace {

Rect AnchorsOf(Anchor preset)
{
    switch (preset) {
    case Anchor::Stretch:
        return {{0, 0}, {1, 1}};
    case Anchor::StretchTop:
        return {{0, 1}, {1, 1}};
    case Anchor::StretchMiddle:
        return {{0, 0.5f}, {1, 0.5f}};
    case Anchor::StretchBottom:
        return {{0, 0}, {1, 0}};
    case Anchor::StretchLeft:
        return {{0, 0}, {0, 1}};
    case Anchor::StretchCentre:
        return {{0.5f, 0}, {0.5f, 1}};
    case Anchor::StretchRight:
        return {{1, 0}, {1, 1}};
    default: // the other presets are listed like the alignments
        const Vec2 point = ShareOf(static_cast<Alignment>(preset));
        return {point, point};
    }
}

} // namespace

Vec2 ShareOf(Alignment alignment)
{
    static constexpr Vec2 shares[] = {
        {0.5f, 0.5f}, {0.5f, 1}, {0.5f, 0}, {0, 0.5f}, {1, 0.5f}, {0, 1}, {1, 1}, {0, 0}, {1, 0}};
    const auto index = static_cast<size_t>(alignment);
    return shares[index < std::size(shares) ? index : 0];
}

void UiRect::AfterLoad()
{
    const Rect anchors = AnchorsOf(_authored.Stretch ? Anchor::Stretch : _authored.Preset);
    _anchorMin = _authored.AnchorMin.value_or(anchors.Min);
    _anchorMax = _authored.AnchorMax.value_or(anchors.Max);
    _pivot = _authored.Pivot.value_or(anchors.Centre());
    _position = _authored.Position;
    _extraSize = _authored.Size;
    for (const UiAxis axis : {Across, Upright})
        if (!IsStretched(axis) && _extraSize[axis] != 0)
            _ownLength[axis] = _extraSize[axis];
}

Vec2 UiRect::Position() const
{
    Refresh();
    return _position;
}

void UiRect::SetPosition(Vec2 position)
{
    _position = position;
    _placedAt = Object().LocalPosition();
    Refresh();
}

Vec2 UiRect::Size() const
{
    Refresh();
    return _size;
}

void UiRect::SetSize(Vec2 size)
{
    SetWidth(size.x);
    SetHeight(size.y);
}

void UiRect::SetLength(UiAxis axis, float length)
{
    _extraSize[axis] = length - RefreshedParentArea().Size()[axis] * (_anchorMax - _anchorMin)[axis];
    _ownLength[axis] = length;
    PlaceTree();
}

void UiRect::SetExtraSize(Vec2 extraSize)
{
    _extraSize = extraSize;
    for (const UiAxis axis : {Across, Upright})
        _ownLength[axis] = IsStretched(axis) ? std::nullopt : std::optional(extraSize[axis]);
    PlaceTree();
}

void UiRect::SetAnchors(Vec2 min, Vec2 max)
{
    Refresh();
    _anchorMin = min;
    _anchorMax = max;
    PlaceTree();
}

void UiRect::SetPivot(Vec2 pivot)
{
    Refresh();
    _pivot = pivot;
    PlaceTree();
}

void UiRect::SetAnchor(Anchor preset)
{
    const Rect anchors = AnchorsOf(preset);
    SetAnchors(anchors.Min, anchors.Max);
    SetPivot(anchors.Centre());
}

void UiRect::StretchToParent()
{
    SetAnchors({0, 0}, {1, 1});
    SetPosition({0, 0});
    SetExtraSize({0, 0});
}

Rect UiRect::LocalRect() const
{
    Refresh();
    return PlacedRect();
}

Vec3 UiRect::WorldPosition() const
{
    Refresh();
    return Object().Position();
}

void UiRect::SetWorldPosition(const Vec3& position)
{
    Refresh();
    Object().SetPosition(position);
    Refresh();
}

Rect UiRect::WorldRect() const
{
    const Rect local = LocalRect();
    const Mat4& toWorld = Object().ToWorld();
    return ScreenMap{toWorld[3], toWorld[0], toWorld[1]}.Around(local);
}

Rect UiRect::ScreenRect() const
{
    const Rect local = LocalRect();
    const Canvas* canvas = RootCanvasOf(Object());
    const std::optional<Mat4> worldToClip = canvas ? canvas->WorldToClip() : std::nullopt;
    return worldToClip ? ScreenMap::Of(*worldToClip, Object().ToWorld(), ScreenPixels()).Around(local) : Rect{};
}

// An object without a rect only groups: what hangs below it is anchored to the next rect above.
const UiRect* UiRect::ParentRect() const
{
    const SceneObject* parent = Object().Parent();
    return parent ? parent->OnSelfOrAbove<UiRect>() : nullptr;
}

Rect UiRect::RefreshedParentArea() const
{
    const UiRect* parent = ParentRect();
    return parent ? parent->LocalRect() : Rect{};
}

void UiRect::PlaceIn(const Rect& parentArea) const
{
    const Vec2 anchorPoint = parentArea.Min + parentArea.Size() * glm::mix(_anchorMin, _anchorMax, _pivot);
    const Vec3 found = Object().LocalPosition();
    _size = parentArea.Size() * (_anchorMax - _anchorMin) + _extraSize;
    if (Vec2(found) != _placedAt)
        _position = Vec2(found) - anchorPoint; // somebody has moved the object itself

    _placedAt = anchorPoint + _position;
    if (Vec2(found) != _placedAt)
        Object().SetLocalPosition({_placedAt, found.z});
}

void UiRect::PlaceTree() const
{
    const auto placeChildren = [](const auto& self, const SceneObject& object, const Rect& area) -> void {
        for (const SceneObject* child : object.Children()) {
            const UiRect* rect = child->Get<UiRect>();
            if (rect)
                rect->PlaceIn(area);
            self(self, *child, rect ? rect->PlacedRect() : area);
        }
    };
    placeChildren(placeChildren, Object(), LocalRect());
}

} // namespace Platform
