#pragma once

#include "app/Prelude.h"

#include <vector>

namespace Platform {
class SceneObject;
}

namespace AppLogic {

class Luggage;

/// Takes bags from their pools and gives them back.
class LuggageManager {
public:
    /// None when the table has no such bag, or its template is missing or no bag.
    static Luggage* Spawn(int luggageId, SceneObject& parent);
    static void Despawn(Luggage& luggage);
    static const std::vector<Ref<Luggage>>& AllLuggageList();

    static void OnExitSimLevel();
};

} // namespace AppLogic
