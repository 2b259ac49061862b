#pragma once

#include "app/Prelude.h"

namespace AppLogic {

/// Litter and its cleaner. At rest: the floor stays clean.
class SimInteractablePropManager {
public:
    void Tick() { }
};

} // namespace AppLogic
