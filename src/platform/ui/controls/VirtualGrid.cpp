#include "platform/ui/controls/VirtualGrid.h"

#include "platform/core/Numbers.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Mask.h"

#include <algorithm>
#include <ranges>
#include <utility>

namespace Platform {

namespace {

constexpr float Tolerance = 0.01f;
constexpr float FlickSeconds = 0.15f; // how far ahead a flick is followed before the nearest row is chosen
constexpr Motion Snapping{.Seconds = 0.25f, .Easing = Ease::OutCubic, .Unscaled = true};

} // namespace

void VirtualGrid::Rebuild(bool keepPosition)
{
    // On a page that has only just been made, the viewport's size is not worked out yet.
    const Canvas* canvas = Object().OnSelfOrAbove<Canvas>();
    RebuildNow(canvas ? canvas->OwnRect() : OwnRect());

    const float offset = keepPosition ? Offset() : 0;
    _jump.Stop();
    for (GridCell* cell : std::exchange(_visible, {}))
        PutAway(*cell);
    _count = SourceCount();
    Arrange();
    SetOffset(Snap && _count > 0 ? RestingOffsetOf(keepPosition ? NearestSlotTo(offset) : 0) : offset);
    ShowCellsInView();
}

void VirtualGrid::Refresh()
{
    for (GridCell* cell : std::vector(_visible))
        if (cell->_index >= 0 && cell->_index < _source->Count())
            _source->Fill(*cell, cell->_index);
}

bool VirtualGrid::IsVisible(int index) const
{
    return std::ranges::find(_visible, index, &GridCell::Index) != _visible.end();
}

int VirtualGrid::IndexAtPosition() const
{
    const int slot = FirstSlotInViewAt(Offset());
    return _period > 0 ? IndexOf(slot) : std::min(slot, static_cast<int>(_count) - 1);
}

float VirtualGrid::FromMiddle(const GridCell& cell) const
{
    return AreaOf(SlotOf(cell)).Centre()[Axis()] - Offset() - _arrangedFor[Axis()] / 2;
}

void VirtualGrid::JumpTo(int index, const Motion& motion, std::function<void()> onEnd)
{
    float goal = _count > 0 ? RestingOffsetOf(std::clamp(index, 0, static_cast<int>(_count) - 1)) : 0;
    if (_period > 0)
        goal += std::round((Offset() - goal) / _period) * _period;
    ScrollTo(goal, motion, std::move(onEnd));
}

void VirtualGrid::ScrollTo(float offset, const Motion& motion, std::function<void()> onEnd)
{
    _jump = Vary(Offset(), Confined(offset), motion, [this](float step) { SetOffset(step); }).For(*this);
    if (onEnd)
        _jump.OnEnd(std::move(onEnd));
}

void VirtualGrid::SnapTo(int slot)
{
    ScrollTo(RestingOffsetOf(slot), Snapping, [this, index = IndexOf(slot)] { Snapped.Call(index); });
}

void VirtualGrid::DragBegan(Vec2 point)
{
    _jump.Stop();
    ScrollView::DragBegan(point);
    DragStarted.Call();
}

void VirtualGrid::DragEnded()
{
    ScrollView::DragEnded();
    if (Snap && _count > 0)
        SnapTo(NearestSlotTo(Offset() + Speed() * FlickSeconds));
}

void VirtualGrid::WheelTurned(float notches)
{
    if (!Snap || _count == 0)
        return ScrollView::WheelTurned(notches);
    if (_jump.IsAlive())
        return;
    const float row = AreaOf(NearestSlotTo(Offset())).Size()[Axis()] + Spacing[Axis()];
    DragStarted.Call();
    SnapTo(NearestSlotTo(Offset() - glm::sign(notches) * row));
}

int VirtualGrid::IndexOf(int slot) const
{
    const int count = static_cast<int>(_count);
    return (slot % count + count) % count;
}

Rect VirtualGrid::AreaOf(int slot) const
{
    Vec2 shift(0);
    shift[Axis()] = static_cast<float>(RepeatOf(slot)) * _period;
    const Rect& area = _places[IndexOf(slot)].Area;
    return {area.Min + shift, area.Max + shift};
}

template <class RowEdge> int VirtualGrid::FirstSlotBeyond(float offset, RowEdge edgeOf) const
{
    const int repeat = _period > 0 ? Truncate(std::floor((offset - LeadingPadding()[Axis()]) / _period)) : 0;
    const float inRound = offset - static_cast<float>(repeat) * _period;
    const auto first = std::ranges::upper_bound(_places, inRound, {}, edgeOf);
    return repeat * static_cast<int>(_count) + static_cast<int>(first - _places.begin());
}

int VirtualGrid::FirstSlotInViewAt(float offset) const
{
    return FirstSlotBeyond(offset, &Place::RowEnd);
}

float VirtualGrid::RestingOffsetOf(int slot) const
{
    const Rect area = AreaOf(slot);
    return RestsAt == GroupAlignment::Start ? area.Min[Axis()] - LeadingPadding()[Axis()]
                                            : area.Centre()[Axis()] - _arrangedFor[Axis()] / 2;
}

int VirtualGrid::NearestSlotTo(float offset) const
{
    const float middleOfFirst = _places[0].Area.Centre()[Axis()] - RestingOffsetOf(0);
    const int slot = FirstSlotInViewAt(offset + middleOfFirst - Spacing[Axis()] / 2);
    return _period > 0 ? slot : std::min(slot, static_cast<int>(_count) - 1);
}

template <class HasLeft> void VirtualGrid::PutAwayIf(HasLeft hasLeft)
{
    std::erase_if(_visible, [&](GridCell* cell) {
        if (!hasLeft(*cell))
            return false;
        PutAway(*cell);
        return true;
    });
}

void VirtualGrid::LateUpdate()
{
    if (_count > 0 && (OwnRect().Size() != _arrangedFor || Content->Size() != _contentSize)) {
        const float offset = Offset();
        _count = std::min(_count, SourceCount()); // the data may have shrunk without a `Rebuild`
        Arrange();
        PutAwayIf([&](const GridCell& cell) { return cell._index >= static_cast<int>(_count); });
        for (GridCell* cell : _visible)
            PutInPlace(*cell);
        SetOffset(offset);
        ShowCellsInView();
    }
    ScrollView::LateUpdate();
}

size_t VirtualGrid::SourceCount() const
{
    return _source ? static_cast<size_t>(std::max(_source->Count(), 0)) : 0;
}

void VirtualGrid::Arrange()
{
    _arrangedFor = OwnRect().Size();
    _places.clear();
    float end = LeadingPadding()[Axis()];
    while (_places.size() < _count)
        end = ArrangeRow(_places.empty() ? end : end + Spacing[Axis()]);
    _period = Loop && _count > 0 ? end - LeadingPadding()[Axis()] + Spacing[Axis()] : 0;
    end += Padding.Both(Axis()) - LeadingPadding()[Axis()];

    const float shift = Align == GroupAlignment::Centre && !Loop ? std::max(_arrangedFor[Axis()] - end, 0.0f) / 2 : 0;
    for (Place& place : _places) {
        place.Area.Min[Axis()] += shift;
        place.Area.Max[Axis()] += shift;
        place.RowEnd += shift;
    }

    _contentSize = _arrangedFor;
    _contentSize[Axis()] = end;
    Content->SetAnchor(Anchor::TopLeft);
    Content->SetSize(_contentSize);
    Content->SetPosition(Content->Position() * (Axis() == Upright ? Vec2(0, 1) : Vec2(1, 0)));
}

float VirtualGrid::ArrangeRow(float start)
{
    const UiAxis scroll = Axis();
    const UiAxis row = scroll == Upright ? Across : Upright;
    const size_t first = _places.size();

    float spare = _arrangedFor[row] - Padding.Both(row) + Spacing[row];
    float shares = 0;
    float end = start;
    while (_places.size() < _count) {
        const CellSize cell = _source->SizeOf(static_cast<int>(_places.size()));
        const Vec2 size(cell.Width, cell.Height);
        if (_places.size() > first && size[row] + Spacing[row] > spare + Tolerance)
            break;
        _places.push_back({{{0, 0}, size}, cell.Share});
        spare -= size[row] + Spacing[row];
        shares += cell.Share;
        end = std::max(end, start + size[scroll]);
    }

    Vec2 pen;
    pen[scroll] = start;
    pen[row] = LeadingPadding()[row] + (shares <= 0 && Align == GroupAlignment::Centre ? spare / 2 : 0);
    for (Place& place : _places | std::views::drop(first)) {
        Vec2 size = place.Area.Size();
        size[row] += shares > 0 ? std::max(spare, 0.0f) * place.Share / shares : 0;
        place.Area = {pen, pen + size};
        place.RowEnd = end;
        pen[row] += size[row] + Spacing[row];
    }
    return end;
}

void VirtualGrid::ShowCellsInView()
{
    const Mask* mask = IfOn(OwnRect().OwnParts().Cut);
    const float overhang = mask ? mask->Overhang[Axis()] : 0;
    const float from = Offset() - overhang;
    const float to = from + _arrangedFor[Axis()] + 2 * overhang;
    const int first = FirstSlotInViewAt(from);
    const int end = FirstSlotBeyond(to - Tolerance, [&](const Place& place) { return place.Area.Min[Axis()]; });
    const auto isKnown = [count = static_cast<int>(SourceCount())](int index) { return index < count; };

    PutAwayIf(
        [&](const GridCell& cell) { return SlotOf(cell) < first || SlotOf(cell) >= end || !isKnown(cell._index); });
    const size_t shown = _visible.size();
    for (int slot = first; slot < end && std::ssize(_visible) < end - first; ++slot)
        if (isKnown(IndexOf(slot))
            && std::ranges::none_of(_visible, [&](GridCell* cell) { return SlotOf(*cell) == slot; }))
            Show(slot);
    if (_visible.size() != shown)
        SortForDrawing();
}

void VirtualGrid::Show(int slot)
{
    const int index = IndexOf(slot);
    GridCell& cell = TakeCell(_source->TemplateOf(index));
    cell._index = index;
    cell._repeat = RepeatOf(slot);
    _visible.insert(
        std::ranges::upper_bound(_visible, slot, {}, [&](GridCell* other) { return SlotOf(*other); }), &cell);
    PutInPlace(cell);
    cell.Object().SetActive(true);
    _source->Fill(cell, index);
}

GridCell& VirtualGrid::TakeCell(const Template& origin)
{
    const auto sibling = std::ranges::find(_made, &origin, &MadeCell::Origin);
    const std::string_view type = sibling != _made.end() ? sibling->Cell->TypeText() : std::string_view();
    for (const auto& [cell, madeFrom] : _made)
        if (cell->_index < 0 && (madeFrom == &origin || (!type.empty() && cell->TypeText() == type)))
            return *cell;

    SceneObject& object = Host::Current().Scenes().Copy(origin, &Content->Object());
    return *_made.emplace_back(&object.GetOrAdd<GridCell>(), &origin).Cell;
}

void VirtualGrid::PutInPlace(GridCell& cell) const
{
    const Rect area = AreaOf(SlotOf(cell));
    UiRect& rect = cell.Object().GetOrAdd<UiRect>();
    rect.SetAnchors({0, 1}, {0, 1});
    rect.SetSize(area.Size());
    rect.SetPosition(Vec2(area.Min.x, -area.Max.y) + area.Size() * rect.Pivot());
}

void VirtualGrid::PutAway(GridCell& cell)
{
    cell._index = -1;
    cell.Object().SetActive(false);
}

void VirtualGrid::SortForDrawing()
{
    std::vector<GridCell*> cells = _visible;
    std::ranges::sort(cells, {}, [&](const GridCell* cell) { return std::pair(cell->DrawPriority(), SlotOf(*cell)); });
    for (int place = 0; GridCell * cell : cells)
        cell->Object().SetSiblingIndex(place++);
}

} // namespace Platform
