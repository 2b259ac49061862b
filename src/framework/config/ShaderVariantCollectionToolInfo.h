#pragma once

#include "framework/config/ConfigBase.h"
#include "platform/core/Fields.h"

#include <vector>

namespace Vornet {

/// The shaders that a launch may warm up.
struct ShaderVariantCollectionToolInfo : GameConfig<ShaderVariantCollectionToolInfo> {
    std::vector<std::string> ShaderPathList;

    template <class F> void Fields(F& f) { FIELDS(f, ShaderPathList); }
};

} // namespace Vornet
