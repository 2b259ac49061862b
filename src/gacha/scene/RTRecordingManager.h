#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

namespace AppLogic {

/// Draws models into textures for the gacha's pages. At rest: there is nothing to draw.
class RTRecordingManager final : public Component {
public:
    void Init() { }
};

} // namespace AppLogic
