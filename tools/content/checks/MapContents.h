#pragma once

#include "content/ContentBuild.h"
#include "platform/scene/SceneObject.h"
#include "sim/SimConfig.h"

namespace Content {

/// The components of one class in both scenes of a map.
template <class T> std::vector<T*> AllOnMap(ContentBuild& build, int mapId)
{
    const AppLogic::SimConfig& config = AppLogic::SimConfig::Instance();
    std::vector<T*> all;
    for (const std::string& prefix : {config.SimRuntimeLevelPrefix, config.SimArtLevelPrefix}) {
        if (const Platform::SceneObject* scene = build.Tree("scenes/" + prefix + std::to_string(mapId)))
            std::ranges::copy(scene->AllBelow<T>(), std::back_inserter(all));
    }
    return all;
}

} // namespace Content
