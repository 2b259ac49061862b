#include "platform/ui/Canvas.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/Graphics.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/ScreenMap.h"
#include "platform/ui/UiSystem.h"

#include <glm/gtc/matrix_transform.hpp>

namespace Platform {

Vec2 ScreenPixels()
{
    return glm::max(Graphics::Current().ScreenSize(), 1);
}

Canvas* RootCanvasOf(const SceneObject& object)
{
    Canvas* outermost = nullptr;
    for (const SceneObject* above = &object; above; above = above->Parent())
        if (Canvas* canvas = above->Get<Canvas>())
            outermost = canvas;
    return outermost;
}

float Canvas::ScreenScale()
{
    const Vec2 scales = ScreenPixels() / LeastSize;
    return std::min(scales.x, scales.y);
}

bool Canvas::IsRoot() const
{
    return RootCanvasOf(Object()) == this;
}

std::optional<Mat4> Canvas::WorldToClip() const
{
    if (Kind != CanvasKind::World)
        return glm::scale(Mat4(1), Vec3(2 * ScreenScale() / ScreenPixels(), 0)) * Object().ToLocal();
    const Camera* camera = Camera::Main();
    return camera ? std::optional(camera->WorldToClip()) : std::nullopt;
}

void Canvas::FitScreen()
{
    if (Kind == CanvasKind::World || !IsRoot())
        return;
    // The tighter axis is exactly the least size, whatever the division leaves over.
    const Vec2 size = glm::max(ScreenPixels() / ScreenScale(), LeastSize);
    if (OwnRect().Size() != size)
        OwnRect().SetSize(size);
}

void Canvas::Created()
{
    UiElement::Created();
    FitScreen();
}

void Canvas::Enabled()
{
    UiSystem::Get()._canvases.push_back(this);
}

void Canvas::Disabled()
{
    std::erase(UiSystem::Get()._canvases, this);
}

} // namespace Platform
