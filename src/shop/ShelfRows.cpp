/*
 * Places the active children row by row from the top down. Neighbours of equal authored width form
 * a run, and CellsInFirstRow is asked anew for what is left of it before each row. So five cells
 * where three fit stand as three and two.
 */
#include "shop/ShelfRows.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/Layout.h"
#include "platform/ui/UiRect.h"

#include <algorithm>
#include <ranges>

namespace AppLogic {

// Arrange overwrites the current size, so only the authored width gives the same answer on every
// update.
static float OwnWidthOf(const SceneObject* cell)
{
    return cell->Get<UiRect>()->AuthoredSize().x;
}

// With Width 632, Spacing 16 and cells of 200, 648 / 216 lets 3 fit; four cells then need 2 rows,
// and the first takes 2. `cells` must be at least 1, or the last division is by zero.
int ShelfRows::CellsInFirstRow(int cells, float cellWidth) const
{
    const int fitting = cellWidth > 0 ? std::max(static_cast<int>((Width + Spacing) / (cellWidth + Spacing)), 1) : 1;
    const int rows = (cells + fitting - 1) / fitting;
    return (cells + rows - 1) / rows;
}

void ShelfRows::Arrange()
{
    auto shown = Object().Children() | std::views::filter(&SceneObject::OwnActive);
    float height = 0;
    for (auto next = shown.begin(); next != shown.end();) {
        const float ownWidth = OwnWidthOf(*next), top = height > 0 ? height + Spacing : 0;
        const auto other = std::ranges::find_if(next, shown.end(), [&](auto* o) { return OwnWidthOf(o) != ownWidth; });
        const int count = CellsInFirstRow(static_cast<int>(std::ranges::distance(next, other)), ownWidth);
        // A step is a cell with the gap after it; the added Spacing makes up for the last cell's
        // missing gap.
        const float step = (Width + Spacing) / static_cast<float>(count);

        for (int column = 0; column < count; ++column, ++next) {
            UiRect& cell = *(*next)->Get<UiRect>();
            const Vec2 size{step - Spacing, cell.AuthoredSize().y};
            cell.SetAnchors({0, 1}, {0, 1});
            cell.SetSize(size);
            // Positions count from the parent's top left corner with y upwards, so rows go
            // negative; the pivot term moves from the cell's lower left corner to its pivot.
            cell.SetPosition(Vec2(static_cast<float>(column) * step, -top - size.y) + size * cell.Pivot());
            height = std::max(height, top + size.y);
        }
    }
    Object().Get<LayoutElement>()->Preferred = {Width, height};
}

} // namespace AppLogic
