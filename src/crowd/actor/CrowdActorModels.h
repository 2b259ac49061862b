#pragma once

#include "app/Prelude.h"
#include "platform/tasks/Task.h"

#include <string_view>

namespace Platform {
class Template;
}

namespace AppLogic {

/// The model templates of all kinds of passenger.
class CrowdActorModels {
public:
    /// Once a run, before the first spawn: finds them, and starts to prepare their animations.
    static void InitAssetReference();
    static Task<> WaitFastSkinAssetInit();

    static const Template* Find(std::string_view actorPrefabPath);
};

} // namespace AppLogic
