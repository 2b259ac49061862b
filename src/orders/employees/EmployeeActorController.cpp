/*
 * Puts a manager's figure on the map and moves it between the entry, the waiting point and the
 * place of work, which is the controller's own position. ShowAt creates the figure when there is
 * none, so WalkIn and ShowAtWork can start from an empty map, while WalkOut needs a figure already
 * there. _walk holds the current movement.
 */
#include "orders/employees/EmployeeActorController.h"

#include "config/TableManager.h"
#include "config/rows/Employees.h"
#include "framework/assets/GameAssetHelper.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "platform/tasks/Running.h"
#include "rendering/skinned/FastSkinMesh.h"
#include "rendering/skinned/SkeletonAsset.h"

namespace AppLogic {

static constexpr float WalkSpeed = 2.2f; // at which the walk's feet don't slide

void EmployeeActorController::WalkIn(std::function<void()> onArrived)
{
    ShowAt(*EntryPoint);
    WalkTo(*WaitingPoint, [this, onArrived = std::move(onArrived)] {
        // The figure still faces the way it came; this gives it the marker's rotation.
        ShowAt(*WaitingPoint);
        Play("LookAround");
        onArrived();
    });
}

void EmployeeActorController::WalkOut()
{
    WalkTo(*EntryPoint, [this] { Hide(); });
}

void EmployeeActorController::ShowAtWork()
{
    // Someone hired in mid-walk would otherwise be moved on, away from the work place.
    _walk.Stop();
    ShowAt(Object());
    Play("Work");
}

void EmployeeActorController::Hide()
{
    _walk.Stop();
    if (_figure)
        _figure->Destroy();
}

void EmployeeActorController::ShowAt(const SceneObject& marker)
{
    if (!_figure) {
        const std::string& address = TableManager::Tables().TbEmployeeActor.Get(EmployeeId).ActorPrefabPath;
        _figure = Host::Current().Scenes().Copy(*GameAssetHelper::FindAsset<Template>(address), &Object());
        // The skeleton may be initialised already, and is then left as it is.
        if (SkeletonAsset* skeleton = _figure->Get<FastSkinMesh>()->Skeleton(); !skeleton->IsInit())
            Start(skeleton->Init(/*reset=*/false, /*async=*/false));
    }
    _figure->SetPlace(marker.Position(), marker.Rotation());
}

void EmployeeActorController::WalkTo(const SceneObject& marker, std::function<void()> onArrived)
{
    const Vec3 way = marker.Position() - _figure->Position();
    _figure->SetRotation(LookAlong(way));
    Play("Walk");
    // The time follows from the distance, 11 units taking 11 / 2.2 = 5 seconds, and linear easing
    // keeps the speed even along the way.
    _walk = Move(*_figure, marker.Position(), {.Seconds = glm::length(way) / WalkSpeed, .Easing = Ease::Linear})
                .OnEnd(std::move(onArrived));
}

void EmployeeActorController::Play(std::string_view clip) const
{
    _figure->Get<FastSkinMesh>()->Handle.PlayAnim(clip, {.Loop = true, .TransitionTime = 0.3f});
}

} // namespace AppLogic
