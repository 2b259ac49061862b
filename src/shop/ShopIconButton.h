#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"
#include "platform/ui/pictures/Picture.h"

#include <functional>

namespace Platform {
class Template;
} // namespace Platform

namespace AppLogic {

/// A round button whose icon a table names: an offer on the main page.
class ShopIconButton final : public Component {
public:
    Link<Picture> Icon;

    template <class F> void Fields(F& f) { FIELDS(f, Icon); }

    static SceneObject& Create(
        Template& look, SceneObject& parent, std::string_view iconPath, std::function<void()> onClick);
};

} // namespace AppLogic
