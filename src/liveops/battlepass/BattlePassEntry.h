#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

namespace AppLogic {

/// The season pass's entry on the main page. At rest: hidden.
class BattlePassEntry final : public Component {
public:
    void SetData(bool /*forceHide*/) { }
};

} // namespace AppLogic
