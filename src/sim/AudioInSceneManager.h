#pragma once

#include "app/Prelude.h"

namespace AppLogic {

/// The sounds that belong to places on the map. At rest: the map is silent.
class AudioInSceneManager {
public:
    void Init() { }
    void Clear() { }
    void Update() { }
};

} // namespace AppLogic
