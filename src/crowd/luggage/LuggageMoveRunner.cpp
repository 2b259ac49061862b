/*
 * Moves a bag along the splines of a conveyor, one tween for each ride that takes time. `Init`
 * starts on spline 0, and the end of a ride calls `OnRideComplete`, where the derived class either
 * starts the next ride or gets rid of the bag.
 */
#include "crowd/luggage/LuggageMoveRunner.h"

#include "crowd/actor/CrowdActor.h"
#include "crowd/actor/Luggage.h"
#include "crowd/actor/LuggageManager.h"
#include "crowd/luggage/LuggagePathController.h"
#include "platform/scene/SceneObject.h"

namespace AppLogic {
namespace {

constexpr int RidesOnACarousel = 3;

} // namespace

Luggage* LuggageMoveRunner::CarriedLuggage() const
{
    return _luggage.Get();
}

void LuggageMoveRunner::Init(Luggage& luggage)
{
    _luggage = luggage;
    _finishedRides = 0;
    luggage.ApplyInPathConfig();
    Ride(0);
}

void LuggageMoveRunner::Dispose()
{
    // Stopped before the bag is let go, because the tween's updates use `_luggage`.
    _tweenTransport.Stop();
    _luggage.Reset();
}

void LuggageMoveRunner::RideNextSpline()
{
    Ride(_conveyor.GetNextSplineIndex(_currentSplineIndex));
}

void LuggageMoveRunner::Ride(int splineIndex)
{
    _currentSplineIndex = splineIndex;
    const float seconds = _conveyor.EvaluateOneCycleTime(splineIndex);
    // Without a positive duration the ride ends at once. On a carousel the three rides then nest
    // inside the call to `Init`.
    if (seconds <= 0)
        return OnRideComplete(++_finishedRides);

    _tweenTransport = Vary(0, 1, {.Seconds = seconds, .Easing = Ease::Linear}, [this](float progress) {
        UpdateLuggagePos(progress);
    }).For(*_luggage);
    _tweenTransport.OnEnd([this] { OnRideComplete(++_finishedRides); });
}

void LuggageMoveRunner::UpdateLuggagePos(float progress)
{
    _luggage->Object().SetPosition(_conveyor.EvaluateLuggagePos(_currentSplineIndex, progress));
}

void CheckInCounterLuggageMoveRunner::OnRideComplete(int /*finishedRides*/)
{
    LuggageManager::Despawn(*CarriedLuggage());
}

void ArrivalExitLuggageMoveRunner::OnRideComplete(int finishedRides)
{
    // Rides 1 and 2 lead to another, and the third ends the trip. With two splines the bag takes
    // 0, 1 and 1 again.
    if (finishedRides < RidesOnACarousel)
        return RideNextSpline();

    if (CrowdActor* owner = CarriedLuggage()->OwnerActor())
        owner->ForceClaimArrivalLuggage();
    // Asked again, because a claim can go through `ClaimLuggage`, which empties this runner. A bag
    // that is still here was not taken.
    if (Luggage* unclaimed = CarriedLuggage())
        LuggageManager::Despawn(*unclaimed);
}

} // namespace AppLogic
