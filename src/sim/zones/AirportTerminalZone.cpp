/*
 * Runs the boarding ladder and gate of a terminal. Both are optional, and calls for a part that
 * isn't there do nothing. The ladder starts switched off, is made active before its entry
 * animation, and is switched off again once its exit animation has been awaited.
 */
#include "sim/zones/AirportTerminalZone.h"

#include "fleet/flights/BoardingLadderActor.h"
#include "platform/scene/SceneObject.h"
#include "sim/zones/BoardingGateFacility.h"

namespace AppLogic {

void AirportTerminalZone::Init(DevZoneModel& model)
{
    DevZone::Init(model);
    RemoveBoardingLadder();
}

void AirportTerminalZone::ShowBoardingLadder()
{
    if (!LadderActor)
        return;
    LadderActor->Object().SetActive(true);
    LadderActor->PlayInAnim();
}

Task<> AirportTerminalZone::PlayHideBoardingLadder()
{
    if (LadderActor && LadderActor->Object().IsActive())
        co_await LadderActor->PlayOutAnim();
    // Stays behind the await, as switching the ladder off first would hide it before its exit
    // could be seen.
    RemoveBoardingLadder();
}

void AirportTerminalZone::RemoveBoardingLadder()
{
    if (LadderActor)
        LadderActor->Object().SetActive(false);
}

void AirportTerminalZone::PlayBoardingGateOpen()
{
    if (BoardingGateFacility)
        BoardingGateFacility->OpenGate();
}

void AirportTerminalZone::PlayBoardingGateClose()
{
    if (BoardingGateFacility)
        BoardingGateFacility->CloseGate();
}

SceneObject& AirportTerminalZone::GetOrderResourceBubbleRoot(size_t index) const
{
    // Without a group the zone's own object serves, whatever the index.
    return OrderResourceBubbleRoots ? OrderResourceBubbleRoots->GetOrderResourceRoot(index) : Object();
}

} // namespace AppLogic
