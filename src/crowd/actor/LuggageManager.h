#pragma once

#include "app/Prelude.h"

#include <vector>

namespace Platform {
class SceneObject;
}

namespace AppLogic {

class CrowdActor;
class Luggage;
class LuggagePathController;

/// Takes bags from their pools and gives them back.
class LuggageManager {
public:
    /// None when the table has no such bag, or its template is missing or no bag.
    static Luggage* Spawn(int luggageId, SceneObject& parent);
    static void Despawn(Luggage& luggage);
    static const std::vector<Ref<Luggage>>& AllLuggageList();
    /// Puts the passenger's bag, if it has one, on the conveyor.
    static void StoreLuggage(CrowdActor& crowdActor, LuggagePathController& conveyor);

    /// Takes back every bag, which also ends every ride.
    static void OnExitSimLevel();
};

} // namespace AppLogic
