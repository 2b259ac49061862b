/*
 * Gives the box that the camera should frame around this object, either with its own size and
 * offset or with a size from the shared preset list.
 */
#include "sim/camera/SimMainCameraFocusBox.h"

#include "platform/core/Log.h"
#include "platform/core/Text.h"
#include "platform/scene/SceneObject.h"
#include "sim/SimConfig.h"

namespace AppLogic {

namespace {

Bounds BoxAround(const Vec3& centre, const Vec3& size)
{
    return {centre - size / 2.0f, centre + size / 2.0f};
}

} // namespace

Bounds SimMainCameraFocusBox::Bounds() const
{
    return UsePreset ? GetPresetBounds(BoxSizePresetIndex) : BoxAround(Object().Position() + CenterOffset, CustomSize);
}

Bounds SimMainCameraFocusBox::GetPresetBounds(int index) const
{
    const std::vector<Vec3>& presets = SimConfig::Instance().CameraFocusBoxSizeList;
    if (index < 0 || index >= std::ssize(presets)) {
        Log::Error(Fill("镜头聚焦预设包围盒大小索引越界，index:{0}", index));
        // A wrong index is logged and still yields a usable box, one unit wide around the object.
        return BoxAround(Object().Position(), Vec3(1));
    }
    const Vec3& size = presets[index];
    // Raised by half its height, so a preset stands on its base: a height of 4 reaches from 0 to 4
    // above the offset position.
    return BoxAround(Object().Position() + PresetCenterOffset + Vec3(0, size.y / 2, 0), size);
}

} // namespace AppLogic
