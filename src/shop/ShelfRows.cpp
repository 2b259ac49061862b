#include "shop/ShelfRows.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/Layout.h"
#include "platform/ui/UiRect.h"

namespace AppLogic {

void ShelfRows::Arrange()
{
    Vec2 corner{0}; // y down
    float height = 0;
    for (const SceneObject* child : Object().Children()) {
        if (!child->OwnActive())
            continue;
        UiRect& cell = *child->Get<UiRect>();
        const Vec2 size{cell.AuthoredSize().x > 0 ? cell.AuthoredSize().x : Width, cell.AuthoredSize().y};
        if (corner.x + size.x > Width)
            corner = {0, height + Spacing};
        cell.SetAnchors({0, 1}, {0, 1});
        cell.SetSize(size);
        cell.SetPosition({corner.x + size.x * cell.Pivot().x, -corner.y - size.y * (1 - cell.Pivot().y)});
        corner.x += size.x + Spacing;
        height = std::max(height, corner.y + size.y);
    }
    Object().Get<LayoutElement>()->Preferred = {Width, height};
}

} // namespace AppLogic
