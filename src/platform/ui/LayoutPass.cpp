#include "platform/ui/LayoutPass.h"

#include "platform/core/RunState.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Mask.h"
#include "platform/ui/UiGraphic.h"

#include <algorithm>

namespace Platform {

namespace {

FitMode FitOf(const UiRect& rect, UiAxis axis)
{
    const SizeFitter* fitter = IfOn(rect.OwnParts().Fitter);
    if (!fitter)
        return FitMode::Unconstrained;
    return axis == Across ? fitter->HorizontalFit : fitter->VerticalFit;
}

bool StaysOutOfLine(const UiRect& rect)
{
    const LayoutElement* element = IfOn(rect.OwnParts().Wishes);
    return element && element->Ignore;
}

} // namespace

void RebuildNow(UiRect& rect)
{
    RunState<LayoutPass>().Run(rect);
}

void LayoutPass::Run(UiRect& root)
{
    const UiRect* above = root.ParentRect();
    const bool isInOuterLine = above && &above->Object() == root.Object().Parent()
        && IfOn(above->OwnParts().Arrangement) && !StaysOutOfLine(root);
    const Rect outerArea = root.RefreshedParentArea();

    _nodes.clear();
    Collect(root.Object(), 0, false);
    for (const UiAxis axis : {Across, Upright}) {
        for (size_t index = _nodes.size(); index-- > 0;)
            _nodes[index].Asks = Measure(index, axis);

        for (size_t index = 0; index < _nodes.size(); ++index) {
            const Node& node = _nodes[index];
            const Rect parentArea = index == 0 ? outerArea : _nodes[node.Parent].Rect->PlacedRect();
            const bool keepsGivenWidth = index == 0 && isInOuterLine && axis == Across
                && above->OwnParts().Arrangement->Axis() == Upright && above->OwnParts().Arrangement->Stretch;
            if (!node.IsInLine && !keepsGivenWidth)
                Fit(node, parentArea, axis);
            node.Rect->PlaceIn(parentArea);

            if (const Layout* layout = IfOn(node.Rect->_parts.Arrangement))
                layout->Axis() == axis ? ArrangeAlong(index, *layout) : ArrangeAthwart(index, *layout, axis);
        }
    }
}

void LayoutPass::Collect(const SceneObject& object, size_t parent, bool isLinedUp)
{
    UiRect* rect = object.Get<UiRect>();
    const size_t index = _nodes.size();
    if (rect) {
        Node& node = _nodes.emplace_back();
        node.Rect = rect;
        node.Parent = parent;
        node.IsInLine = isLinedUp && !StaysOutOfLine(*rect);
    }

    const bool linesUp = rect && IfOn(rect->_parts.Arrangement);
    for (const SceneObject* child : object.Children())
        if (child->OwnActive())
            Collect(*child, rect ? index : parent, linesUp);

    if (rect)
        _nodes[index].End = _nodes.size();
}

template <class Visit> void LayoutPass::ForEachInLine(size_t index, Visit visit)
{
    for (size_t child = index + 1; child < _nodes[index].End; child = _nodes[child].End)
        if (_nodes[child].IsInLine)
            visit(*_nodes[child].Rect, _nodes[child].Asks);
}

LayoutPass::Wish LayoutPass::Measure(size_t index, UiAxis axis)
{
    const UiRect& rect = *_nodes[index].Rect;
    const FitMode fit = FitOf(rect, axis);
    const std::optional<float> own = fit == FitMode::Unconstrained ? rect._ownLength[axis] : std::nullopt;
    if (!_nodes[index].IsInLine && fit == FitMode::Unconstrained && rect.IsStretched(axis) && !rect._parts.Arrangement)
        return {}; // nobody will ask
    Wish wish = own ? Wish{*own, *own, 0, true} : MeasureContent(index, axis);

    if (const LayoutElement* element = IfOn(rect._parts.Wishes);
        element && (element->Priority > 0 || wish.Preferred <= 0)) {
        if (element->Preferred[axis] >= 0)
            wish = {0, element->Preferred[axis], 0, wish.IsOwn};
        if (element->Smallest[axis] >= 0)
            wish.Smallest = element->Smallest[axis];
        wish.Preferred = std::max(wish.Preferred, wish.Smallest);
        wish.Flexible = std::max(element->Flexible[axis], 0.0f);
    }

    if (fit == FitMode::MinSize)
        wish.Preferred = wish.Smallest;
    if (fit == FitMode::PreferredSizeWithMaxLimit) {
        const SizeFitter& fitter = *rect._parts.Fitter;
        wish.Preferred = std::min(wish.Preferred, axis == Across ? fitter.MaxWidthLimit : fitter.MaxHeightLimit);
        wish.Smallest = std::min(wish.Smallest, wish.Preferred);
    }
    return wish;
}

LayoutPass::Wish LayoutPass::MeasureContent(size_t index, UiAxis axis)
{
    const UiRect& rect = *_nodes[index].Rect;
    if (const Layout* layout = IfOn(rect._parts.Arrangement))
        return MeasureLine(index, *layout, axis);

    // A window would like to show all of what lies behind it, but can do with any less.
    if (rect._parts.Cut && index + 1 < _nodes[index].End)
        return {0, _nodes[index + 1].Asks.Preferred};

    const UiGraphic* graphic = rect._parts.Graphic.Get();
    if (!graphic)
        return {};
    const float length = graphic->PreferredLength(axis, rect._size.x);
    return {axis == Across && graphic->CanNarrow() ? 0 : length, length};
}

LayoutPass::Wish LayoutPass::MeasureLine(size_t index, const Layout& layout, UiAxis axis)
{
    Wish all;
    float gap = 0;
    ForEachInLine(index, [&](const UiRect&, const Wish& child) {
        if (layout.Axis() == axis) {
            all.Smallest += gap + child.Smallest;
            all.Preferred += gap + child.Preferred;
            gap = layout.Spacing;
        } else {
            all.Smallest = std::max(all.Smallest, child.Smallest);
            all.Preferred = std::max(all.Preferred, child.Preferred);
        }
    });
    return {all.Smallest + layout.Padding.Both(axis), all.Preferred + layout.Padding.Both(axis)};
}

void LayoutPass::Fit(const Node& node, const Rect& parentArea, UiAxis axis)
{
    UiRect& rect = *node.Rect;
    if (FitOf(rect, axis) != FitMode::Unconstrained || (!rect._ownLength[axis] && !rect.IsStretched(axis)))
        rect._extraSize[axis] = node.Asks.Preferred - (parentArea.Size() * (rect._anchorMax - rect._anchorMin))[axis];
}

void LayoutPass::ArrangeAlong(size_t index, const Layout& layout)
{
    const UiAxis axis = layout.Axis();
    const auto spread = [&](const Wish& wish) { return layout.Spread && !wish.IsOwn ? Wish{0, 0, 1} : wish; };

    Wish all;
    float room = _nodes[index].Rect->_size[axis] - layout.Padding.Both(axis) + layout.Spacing;
    ForEachInLine(index, [&](const UiRect&, const Wish& asked) {
        const Wish wish = spread(asked);
        all.Smallest += wish.Smallest;
        all.Preferred += wish.Preferred;
        all.Flexible += wish.Flexible;
        room -= layout.Spacing;
    });

    const float granted = all.Preferred > room ? Clamp01((room - all.Smallest) / (all.Preferred - all.Smallest)) : 1;
    const float spare = room - glm::mix(all.Smallest, all.Preferred, granted);
    const float sparePerWeight = all.Flexible > 0 ? std::max(spare, 0.0f) / all.Flexible : 0;
    const float leftOver = spare - sparePerWeight * all.Flexible;

    // A row runs up its axis, a column down.
    const float lowest = layout.Padding.Low(axis) + leftOver * ShareOf(layout.Align)[axis];
    const float highest = _nodes[index].Rect->_size[axis] - layout.Padding.Both(axis) + lowest - leftOver;
    float used = 0;
    ForEachInLine(index, [&](UiRect& child, const Wish& asked) {
        const Wish wish = spread(asked);
        const float length = glm::mix(wish.Smallest, wish.Preferred, granted) + sparePerWeight * wish.Flexible;
        Give(child, axis, axis == Across ? lowest + used : highest - used - length, length);
        used += length + layout.Spacing;
    });
}

void LayoutPass::ArrangeAthwart(size_t index, const Layout& layout, UiAxis axis)
{
    const float room = _nodes[index].Rect->_size[axis] - layout.Padding.Both(axis);
    ForEachInLine(index, [&](UiRect& child, const Wish& wish) {
        const bool fills = wish.Flexible > 0 || (layout.Stretch && !wish.IsOwn);
        const float length = fills ? room : std::max(std::min(wish.Preferred, room), wish.Smallest);
        Give(child, axis, layout.Padding.Low(axis) + (room - length) * ShareOf(layout.Align)[axis], length);
    });
}

void LayoutPass::Give(UiRect& rect, UiAxis axis, float low, float length)
{
    rect._anchorMin[axis] = rect._anchorMax[axis] = 0;
    rect._extraSize[axis] = length;
    rect._position[axis] = low + length * rect._pivot[axis];
    rect._placedAt = rect.Object().LocalPosition();
}

} // namespace Platform
