#include "platform/ui/controls/VirtualGrid.h"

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
    SetOffset(offset);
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
    const float offset = Offset();
    const auto first =
        std::ranges::partition_point(_places, [&](const Place& place) { return place.RowEnd <= offset; });
    return static_cast<int>(std::min(first - _places.begin(), std::ssize(_places) - 1));
}

void VirtualGrid::JumpTo(int index, const Motion& motion, std::function<void()> onEnd)
{
    float goal = 0;
    if (!_places.empty())
        goal = _places[std::clamp<ptrdiff_t>(index, 0, std::ssize(_places) - 1)].Area.Min[Axis()]
            - LeadingPadding()[Axis()];
    _jump =
        Vary(Offset(), std::clamp(goal, 0.0f, Range()), motion, [this](float offset) { SetOffset(offset); }).For(*this);
    if (onEnd)
        _jump.OnEnd(std::move(onEnd));
}

void VirtualGrid::DragBegan(Vec2 point)
{
    _jump.Stop();
    ScrollView::DragBegan(point);
}

void VirtualGrid::LateUpdate()
{
    if (_count > 0 && (OwnRect().Size() != _arrangedFor || Content->Size() != _contentSize)) {
        const float offset = Offset();
        _count = std::min(_count, SourceCount()); // the data may have shrunk without a `Rebuild`
        Arrange();
        PutAwayOutside(0, static_cast<int>(_count));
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
    end += Padding.Both(Axis()) - LeadingPadding()[Axis()];

    const float shift = Align == GroupAlignment::Centre ? std::max(_arrangedFor[Axis()] - end, 0.0f) / 2 : 0;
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
    const auto indexWhere = [&](auto liesBefore) {
        return static_cast<int>(std::ranges::partition_point(_places, liesBefore) - _places.begin());
    };
    const int first = indexWhere([&](const Place& place) { return place.RowEnd <= from; });
    const int end = std::min(
        indexWhere([&](const Place& place) { return place.Area.Min[Axis()] < to; }), static_cast<int>(SourceCount()));

    PutAwayOutside(first, end);
    if (std::ssize(_visible) >= end - first)
        return;
    for (int index = first; index < end; ++index)
        if (!IsVisible(index))
            Show(index);
    SortForDrawing();
}

void VirtualGrid::Show(int index)
{
    GridCell& cell = TakeCell(_source->TemplateOf(index));
    cell._index = index;
    _visible.insert(std::ranges::upper_bound(_visible, index, {}, &GridCell::Index), &cell);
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
    const Rect& area = _places[cell._index].Area;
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

void VirtualGrid::PutAwayOutside(int first, int end)
{
    std::erase_if(_visible, [&](GridCell* cell) {
        const bool hasLeft = cell->_index < first || cell->_index >= end;
        if (hasLeft)
            PutAway(*cell);
        return hasLeft;
    });
}

void VirtualGrid::SortForDrawing()
{
    std::vector<GridCell*> cells = _visible;
    std::ranges::sort(cells, {}, [](const GridCell* cell) { return std::pair(cell->DrawPriority(), cell->Index()); });
    for (int place = 0; GridCell * cell : cells)
        cell->Object().SetSiblingIndex(place++);
}

} // namespace Platform
