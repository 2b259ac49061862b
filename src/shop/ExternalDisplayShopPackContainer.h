#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

namespace AppLogic {

/// The main page's strip of featured packs. At rest: no pack is featured.
class ExternalDisplayShopPackContainer final : public Component {
public:
    void Init() { }
    void RefreshData() { }
};

} // namespace AppLogic
