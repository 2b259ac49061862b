#include "fleet/flights/AircraftActor.h"

#include "fleet/AircraftManager.h"
#include "platform/motion/Sequence.h"
#include "platform/scene/SceneObject.h"
#include "sim/SimManager.h"

#include <algorithm>

namespace AppLogic {

Vec3 AircraftActorPropeller::TurnedBy(float degrees) const
{
    const Vec3& angles = Object().LocalEuler();
    return {angles.x, angles.y, IsClockwise ? degrees : -degrees};
}

void AircraftActorPropeller::PlayLandingAnim()
{
    _spin = TurnEuler(Object(), TurnedBy(Config->AircraftLandingPropellerZAngle), TurnedBy(0),
        {.Seconds = Config->AircraftLandingPropellerDuration, .Shape = &Config->AircraftLandingPropellerCurve});
}

void AircraftActorPropeller::PlayTakeOffAnim()
{
    const Motion spinUp{
        .Seconds = Config->AircraftTakeOffPropellerDuration, .Shape = &Config->AircraftTakeoffPropellerCurve};
    const Motion steady{.Seconds = 0.5f, .Easing = Ease::Linear, .Rounds = 100};
    _spin = Sequence()
                .Then(TurnEuler(Object(), TurnedBy(0), TurnedBy(720), spinUp))
                .Then(TurnEuler(Object(), TurnedBy(0), TurnedBy(360), steady));
}

void AircraftDoorAnimation::Created()
{
    _initPos = target->LocalPosition();
}

void AircraftDoorAnimation::Shut()
{
    _slide.Stop();
    target->SetLocalPosition(_initPos + closedPos);
}

Tween AircraftDoorAnimation::Slide(const Vec3& from, const Vec3& to)
{
    const Motion leg{.Seconds = 0.4f, .Easing = EaseType};
    _slide = Sequence()
                 .Then(MoveLocal(*target, _initPos + from, _initPos + midPos, leg))
                 .Then(MoveLocal(*target, _initPos + midPos, _initPos + to, leg));
    return _slide;
}

void AircraftActor::Init(const Vec3& spawnPos)
{
    ActorRoot->SetLocalPosition(Vec3(0));
    ActorRoot->SetLocalEuler(Vec3(0));
    Object().SetLayerOfTree(SimManager::Layer());
    Object().SetPosition(spawnPos);
    doorAnimation->Shut();
}

void AircraftActor::ApplyBoardingLadderHeightOffset()
{
    Vec3 position = ActorRoot->LocalPosition();
    position.y = std::max(0.0f, AircraftManager::BoardingLadderHeight - transDoor->LocalPosition().y);
    ActorRoot->SetLocalPosition(position);
}

Tween AircraftActor::PlayDoorOpenOrClose(bool isOpen)
{
    return isOpen ? doorAnimation->PlayDoorOpen() : doorAnimation->PlayDoorClose();
}

void AircraftActor::PlayLandingAnim()
{
    for (AircraftActorPropeller* propeller : Object().AllBelow<AircraftActorPropeller>())
        propeller->PlayLandingAnim();
}

void AircraftActor::PlayTakeOffAnim()
{
    for (AircraftActorPropeller* propeller : Object().AllBelow<AircraftActorPropeller>())
        propeller->PlayTakeOffAnim();
}

} // namespace AppLogic
