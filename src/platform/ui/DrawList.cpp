#include "platform/ui/DrawList.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/Mask.h"
#include "platform/ui/UiGraphic.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/controls/Control.h"

#include <algorithm>
#include <tuple>

namespace Platform {

std::span<const DrawList::Item> DrawList::Collect(std::span<Canvas* const> canvases)
{
    _items.clear();
    _screen = ScreenPixels();
    for (const Canvas* canvas : canvases) {
        const std::optional<Mat4> worldToClip = canvas->IsRoot() ? canvas->WorldToClip() : std::nullopt;
        if (!worldToClip)
            continue;
        _worldToClip = *worldToClip;
        Add(canvas->Object(), {.Kind = canvas->Kind, .Clip = {{0, 0}, _screen}});
    }

    const auto place = [](const Item& item) { return std::tuple(item.Around.Kind, item.Around.Order, item.Sequence); };
    if (!std::ranges::is_sorted(_items, {}, place))
        std::ranges::sort(_items, {}, place);
    return _items;
}

void DrawList::Add(const SceneObject& object, Surroundings around)
{
    if (const UiRect* rect = object.Get<UiRect>()) {
        const UiRect::Parts& parts = rect->OwnParts();
        if (const Canvas* canvas = IfOn(parts.OwnCanvas))
            around.Order = canvas->Order.value_or(around.Order);
        if (const UiGroup* group = IfOn(parts.Group)) {
            around.Alpha *= Clamp01(group->Alpha);
            around.BlocksTouches &= group->BlocksTouches;
        }
        if (const GreyEffect* grey = IfOn(parts.Grey))
            around.Grey = std::max(around.Grey, Clamp01(grey->Factor));

        const bool isListed = IfOn(parts.Graphic) || IfOn(parts.OwnControl);
        const Mask* mask = IfOn(parts.Cut);
        if (isListed || mask) {
            const ScreenMap map = ScreenMap::Of(_worldToClip, object.ToWorld(), _screen);
            if (isListed)
                _items.push_back({rect, map, around, _items.size()});
            if (const Rect area = rect->PlacedRect(); mask)
                around.Clip = Overlap(around.Clip, map.Around({area.Min - mask->Overhang, area.Max + mask->Overhang}));
        }
    }
    for (const SceneObject* child : object.Children())
        if (child->OwnActive())
            Add(*child, around);
}

} // namespace Platform
