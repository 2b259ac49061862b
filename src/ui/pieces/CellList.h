#pragma once

#include "app/Prelude.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"

namespace AppLogic {

/// Keeps a copy of one template for each row of a short list, below its own object. Long lists use a `VirtualGrid`.
class CellList final : public Component {
public:
    AssetLink<Template> Cell;

    template <class F> void Fields(F& f) { FIELDS(f, Cell); }

    /// Calls `fill(T&, row)` for each row, with that component of its cell. Cells are reused, so set their handlers
    /// in `fill` rather than adding to them. Spare cells are hidden.
    template <class T, class Rows, class Filler> void Show(Rows&& rows, Filler&& fill)
    {
        SetCount(static_cast<size_t>(std::ranges::distance(rows)));
        for (size_t index = 0; auto&& row : rows)
            fill(At<T>(index++), row);
    }

    void SetCount(size_t count);
    size_t Count() const { return _count; }
    template <class T> T& At(size_t index) const { return *_cells.at(index)->template Get<T>(); }

private:
    std::vector<Ref<SceneObject>> _cells;
    size_t _count = 0;
};

} // namespace AppLogic
