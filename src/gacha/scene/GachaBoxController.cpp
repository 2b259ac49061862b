/*
 * Drives a box through a state animator for the fall and the resting poses, and a timeline for the
 * opening. SetBoxOpen stops the timeline and clears the sparks, so StartFall and PlayOpen both
 * begin with it.
 */
#include "gacha/scene/GachaBoxController.h"

#include "platform/motion/StateAnimator.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/SceneObject.h"
#include "platform/tasks/Waits.h"

namespace AppLogic {

void GachaBoxController::StartFall()
{
    SetBoxOpen(false);
    animatorGachaBox->Play("Fall");
}

Task<> GachaBoxController::PlayFall(float untilProgress)
{
    StartFall();
    // Without the check of the state, another animation started in mid-fall could leave this
    // waiting for a share that is not reached.
    co_await Until(
        [&] { return animatorGachaBox->CurrentState() != "Fall" || animatorGachaBox->Fraction() >= untilProgress; });
}

Task<> GachaBoxController::PlayOpen()
{
    SetBoxOpen(false);
    director->Play();
    co_await Until([this] { return !director->IsPlaying() || director->Time() >= OpenSeconds; });
}

void GachaBoxController::PlayLoop()
{
    animatorGachaBox->Play("Loop");
}

void GachaBoxController::SetBoxOpen(bool isOpen)
{
    director->Stop();
    for (SceneObject* step : particleOpenBox->Children())
        step->SetActive(false);
    animatorGachaBox->Play(isOpen ? "Loop" : "Empty", /*fraction=*/1);
}

} // namespace AppLogic
