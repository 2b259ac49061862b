#pragma once

#include "app/Prelude.h"
#include "platform/graphics/Geometry.h"
#include "platform/scene/Component.h"

namespace AppLogic {

/// What has to be in view when its zone or facility is chosen.
class SimMainCameraFocusBox final : public Component {
public:
    bool UsePreset = true;
    int BoxSizePresetIndex = 0; // into `SimConfig::CameraFocusBoxSizeList`
    Vec3 PresetCenterOffset{0}; // of the preset's base
    Vec3 CustomSize{1};
    Vec3 CenterOffset{0}; // of the custom box's centre

    template <class F> void Fields(F& f)
    {
        FIELDS(f, UsePreset, BoxSizePresetIndex, PresetCenterOffset, CustomSize, CenterOffset);
    }

    Platform::Bounds Bounds() const;
    Platform::Bounds GetPresetBounds(int index) const;
};

} // namespace AppLogic
