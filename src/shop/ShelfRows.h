#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

namespace AppLogic {

/// Lays its active children out in rows from the upper left, and is as high as they are. A child without a width of its
/// own takes a whole row.
class ShelfRows final : public Component {
public:
    float Width = 0, Spacing = 16;

    template <class F> void Fields(F& f) { FIELDS(f, Width, Spacing); }

    void Arrange();

private:
    void Update() override { Arrange(); } // a cell may hide itself
};

} // namespace AppLogic
