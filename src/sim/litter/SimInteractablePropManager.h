#pragma once

#include "app/Prelude.h"

#include <cstdint>
#include <functional>

namespace Platform {
class Component;
}

namespace AppLogic {

/// Litter and its cleaner. At rest: the floor stays clean.
class SimInteractablePropManager {
public:
    void Tick() { }
    void OnLevelEnter() { }
    void OnLevelLeave() { }
    void TryCleanTrash(Platform::Component& /*litter*/, const std::function<void(int64_t cash)>& /*onSuccess*/) { }
};

} // namespace AppLogic
