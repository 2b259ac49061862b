#pragma once

#include "framework/config/ConfigBase.h"
#include "platform/core/Fields.h"

#include <string>
#include <vector>

namespace Vornet {

struct UILayerConfig {
    std::string LayerName;
    int SortingOrder = 0; // its pages lie just above this

    template <class F> void Fields(F& f) { FIELDS(f, LayerName, SortingOrder); }
};

/// The layers in which pages lie.
class UIConfig final : public ConfigBase<UIConfig> {
public:
    std::vector<UILayerConfig> LayerSetting;

    template <class F> void Fields(F& f) { FIELDS(f, LayerSetting); }
};

} // namespace Vornet
