/*
 * Shifts a picture's texture a little each frame and puts it back when disabled.
 */
#include "ui/widgets/BgScrollerImage.h"

#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/pictures/Picture.h"

namespace Vornet {

using namespace Platform;

void BgScrollerImage::Created()
{
    Component::Created();
    _image = Object().Get<Picture>();
}

void BgScrollerImage::Update()
{
    // `fract` wraps the offset, so 0.95 + 0.1 gives 0.05 and it stays small however long this
    // runs.
    _image->TextureOffset = glm::fract(_image->TextureOffset + velocity * FrameTime().Unscaled);
}

void BgScrollerImage::Disabled()
{
    Component::Disabled();
    if (_image)
        _image->TextureOffset = Vec2(0);
}

} // namespace Vornet
