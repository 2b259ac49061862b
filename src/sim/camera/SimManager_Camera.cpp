/*
 * Connects the map's camera to the simulation and passes requests for focus and zoom on to it.
 * LevelInit_Camera has to run first, because the other methods use MainCamera without a check.
 */
#include "sim/SimManager.h"

#include "app/App.h"
#include "app/pages/TopInfoPage.h"
#include "platform/graphics/Camera.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/camera/SimMainCameraFocusBox.h"
#include "sim/zones/InteractionPointOwner.h"
#include "sim/zones/SimObjectModel.h"
#include "ui/pages/UIManager.h"

#include <stdexcept>

namespace AppLogic {

void SimManager::LevelInit_Camera()
{
    const SceneObject* object = Host::Current().Scenes().Named("SimMainCamera");
    if (!object)
        throw std::runtime_error("The map has no object named SimMainCamera");

    MainCamera = object->Get<SimMainCamera>();
    // Set up before the app receives the virtual camera and the object that carries the world UI.
    MainCamera->Init();
    MainVirtualCamera = object->Get<VirtualCamera>();
    App::Instance().SetMiniGameCamera(*MainVirtualCamera, /*isActive=*/true, CullingMask());
    App::Instance().ReplaceWorldUiRootCanvas(*object);
}

void SimManager::FocusCameraAtSimObject(const SimObjectModel& model, const UiRect& viewArea)
{
    const InteractionPointOwner* controller = model.Controller();
    // A model without a controller or a focus box leaves the camera where it is.
    if (!controller || !controller->FocusBox())
        return;

    const auto* topBar = UIManager::Instance().GetPage<TopInfoPage>(UIPageId::TopInfoPage);
    // The box is framed between the lower edge of viewArea and the top bar's mask, or the top of
    // the screen while that page is absent.
    const Rect freeArea =
        SimMainCamera::GetAvailableSpaceUpon(viewArea, topBar ? topBar->CameraFocusMask.Get() : nullptr);
    MainCamera->FocusCameraOnDevZoneOrFacility(controller->FocusBox()->Bounds(), freeArea);
}

Task<> SimManager::PlayCameraZoomIn(float fromSize, float toSize, float duration, float startDelay)
{
    return MainCamera->PlayCameraZoomIn(fromSize, toSize, duration, startDelay);
}

} // namespace AppLogic
