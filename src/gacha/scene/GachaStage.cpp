/*
 * Keeps a draw scene in the same world as the map but far away from it, and hands the camera over
 * and back. Build has to come before Show, Hide and Scene, which use _scene unchecked; IsShown
 * copes without it. Run and Stop look after a single routine and the fade image it may leave
 * behind.
 */
#include "gacha/scene/GachaStage.h"

#include "app/App.h"
#include "framework/assets/GameAssetHelper.h"
#include "platform/graphics/Camera.h"
#include "platform/host/Host.h"
#include "platform/scene/Layers.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/pictures/Picture.h"
#include "sim/SimManager.h"

namespace AppLogic {

void GachaScene::ResizeBG()
{
    constexpr float UnitsInAMetre = 100;
    const Vec2 pixels(App::Instance().ViewportPixelWidth(), App::Instance().ViewportPixelHeight());
    // Rounded up to whole units before the division, so that no strip at the edge stays bare. A
    // viewport of 1920 by 1080 at a screen scale of 2 gives 960 by 540 units, or 9.6 by 5.4
    // metres, and an orthographic size of 2.7.
    const Vec2 metres = glm::ceil(pixels / Canvas::ScreenScale()) / UnitsInAMetre;
    vCam->Lens.OrthographicSize = metres.y / 2;
    Background->SetLocalScale({metres, 1});
}

Task<> GachaStage::FadeIn()
{
    return App::Instance().CameraFadeIn(FadeSeconds, Ink);
}

Task<> GachaStage::FadeOut()
{
    return App::Instance().CameraFadeOut(FadeSeconds, Ink);
}

void GachaStage::Build(std::string_view address)
{
    constexpr Vec3 Place{-3000, -3000, 0};
    const Template* original = GameAssetHelper::FindAsset<Template>(address);
    if (!original)
        throw std::runtime_error("There is no draw scene " + std::string(address));

    Scenes& scenes = Host::Current().Scenes();
    SceneObject& root = scenes.Copy(*original, nullptr, Place, Quat(1, 0, 0, 0));
    // Stays inactive until Show, so IsShown is false after Build.
    root.SetActive(false);
    scenes.KeepAlive(root);
    _scene = root.Get<GachaScene>();
}

bool GachaStage::IsShown() const
{
    return _scene && _scene->Object().IsActive();
}

void GachaStage::Show() const
{
    _scene->Object().SetActive(true);
    App::Instance().SetMiniGameCamera(*_scene->vCam, /*isActive=*/true, 1u << Layers::GachaCinematic);
}

void GachaStage::Hide() const
{
    App& app = App::Instance();
    // Passes the map's culling mask as well, so that it is restored even when there is no map
    // camera to switch to.
    app.SetMiniGameCamera(*_scene->vCam, /*isActive=*/false, SimManager::CullingMask());
    if (VirtualCamera* mapCamera = app.SimManager().MainVirtualCamera.Get())
        app.SetMiniGameCamera(*mapCamera, /*isActive=*/true, SimManager::CullingMask());
    _scene->Object().SetActive(false);
}

void GachaStage::Run(Task<> routine)
{
    Stop();
    _routine = StartFor(App::Instance(), std::move(routine));
}

void GachaStage::Stop() const
{
    // With no routine running, the image is left alone, as a fade may have been started elsewhere.
    if (!_routine.IsRunning())
        return;
    _routine.Stop();
    // A routine stopped between its fades no longer reaches the one that uncovers the screen.
    App::Instance().CameraFadeInOutImage->Object().SetActive(false);
}

} // namespace AppLogic
