#include "app/App.h"

#include "framework/performance/PerformanceManager.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Gestures.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/UiTweens.h"
#include "platform/ui/pictures/Picture.h"

namespace AppLogic {

Task<> App::CameraFadeIn(float fadeTime, Colour colour)
{
    CameraFadeInOutImage->SetColour(colour);
    CameraFadeInOutImage->Object().SetActive(true);
    co_await Fade(*CameraFadeInOutImage, 0, 1, {.Seconds = fadeTime});
}

Task<> App::CameraFadeOut(float fadeTime, Colour colour)
{
    CameraFadeInOutImage->SetColour(colour);
    CameraFadeInOutImage->Object().SetActive(true);
    co_await Fade(*CameraFadeInOutImage, 0, {.Seconds = fadeTime});
    CameraFadeInOutImage->Object().SetActive(false);
}

void App::SetMiniGameCamera(VirtualCamera& camera, bool isActive, uint32_t cullingMask)
{
    camera.SetPriority(isActive ? VirtualCamera::InUse : VirtualCamera::NotInUse);
    if (isActive)
        PerformanceManager::SetCurrentVirtualCamera(&camera);
    MainCamera->CullingMask = static_cast<int>(cullingMask);
}

void App::ReplaceWorldUiRootCanvas(const SceneObject& camera)
{
    constexpr float Distance = 50;
    WorldUiRootCanvas->Object().SetPlace(camera.Position() + camera.Forward() * Distance, camera.Rotation());
}

int App::ViewportPixelWidth() const
{
    return MainCamera->PixelWidth();
}

int App::ViewportPixelHeight() const
{
    return MainCamera->PixelHeight();
}

void App::SetRootCanvasInteractable(bool interactable)
{
    UiRootCanvasGroup->TakesInput = interactable;
    UiRootCanvasGroup->BlocksTouches = interactable;
}

void App::SetTouchActive(bool active)
{
    TouchController->SwitchOn(active);
}

} // namespace AppLogic
