#pragma once

#include "framework/config/ConfigBase.h"
#include "platform/core/Fields.h"

#include <vector>

namespace Vornet {

/// The frame rates on offer, and at which zoom things are drawn coarser.
struct PerformanceConfig : GameConfig<PerformanceConfig> {
    std::vector<int> TargetFPSList{40, 50, 60};
    std::vector<float> SwitchLodFromCameraSize{12}; // ascending; each one that is reached is a level
    std::vector<std::string> MeshLodAssetSuffix{"_Lod"}; // one for each coarser level of the scene's meshes

    template <class F> void Fields(F& f) { FIELDS(f, TargetFPSList, SwitchLodFromCameraSize, MeshLodAssetSuffix); }
};

} // namespace Vornet
