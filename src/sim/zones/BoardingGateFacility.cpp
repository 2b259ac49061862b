/*
 * Folds the two doors of a boarding gate by tweening their width. The facility passes the wish on
 * to the doors of each control's present look, and skips a control that has no look or whose look
 * has no doors.
 */
#include "sim/zones/BoardingGateFacility.h"

#include "platform/scene/SceneObject.h"
#include "sim/zones/ArtControls.h"

namespace AppLogic {

void BoardingGateAnimController::SetOpen(bool isOpen)
{
    // An open door keeps 0.35 of its width and so stays in sight.
    const float width = isOpen ? 0.35f : 1;
    const Motion fold{.Seconds = 0.5f, .Easing = Ease::OutQuint};
    _left = ScaleX(*DoorLeftRoot, width, fold);
    _right = ScaleX(*DoorRightRoot, width, fold);
}

void BoardingGateFacility::SetOpen(bool isOpen)
{
    for (const ArtControlUpgradable* control : _upgradableArts) {
        const ArtUpgradableItemLevelInfo* look = control->CurrentActiveArt();
        if (auto* doors = look ? look->Art->Get<BoardingGateAnimController>() : nullptr)
            doors->SetOpen(isOpen);
    }
}

} // namespace AppLogic
