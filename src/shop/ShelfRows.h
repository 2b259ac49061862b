#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

namespace AppLogic {

/// Lays its active children out in full rows, and is as high as they are. Cells of one width share their rows evenly:
/// four where three fit stand two by two. A child without a width of its own takes a whole row.
class ShelfRows final : public Component {
public:
    float Width = 0, Spacing = 16;

    template <class F> void Fields(F& f) { FIELDS(f, Width, Spacing); }

    void Arrange();

private:
    int CellsInFirstRow(int cells, float cellWidth) const;
    void Update() override { Arrange(); } // a cell may hide itself
};

} // namespace AppLogic
