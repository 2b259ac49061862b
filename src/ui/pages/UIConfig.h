#pragma once

#include "framework/config/ConfigBase.h"

#include <string>
#include <vector>

namespace Vornet {

struct UILayerConfig {
    std::string LayerName;
    int SortingOrder = 0; // its pages lie just above this

    template <class F> void Fields(F& f)
    {
        f("LayerName", LayerName);
        f("SortingOrder", SortingOrder);
    }
};

/// The layers in which pages lie.
class UIConfig final : public ConfigBase<UIConfig> {
public:
    std::vector<UILayerConfig> LayerSetting;

    template <class F> void Fields(F& f) { f("LayerSetting", LayerSetting); }
};

} // namespace Vornet
