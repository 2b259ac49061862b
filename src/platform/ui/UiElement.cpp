#include "platform/ui/UiElement.h"

#include "platform/scene/SceneObject.h"

namespace Platform {

UiRect& UiElement::OwnRect() const
{
    if (UiRect* known = _rect.Get())
        return *known;

    UiRect* rect = Object().Get<UiRect>();
    if (!rect) {
        rect = &Object().Add<UiRect>();
        rect->_authored.Stretch = true;
        rect->AfterLoad();
    }
    _rect = rect;
    const_cast<UiElement*>(this)->Join(rect->_parts);
    return *rect;
}

} // namespace Platform
