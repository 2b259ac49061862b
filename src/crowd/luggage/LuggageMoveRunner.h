#pragma once

#include "app/Prelude.h"
#include "platform/motion/Tween.h"

namespace AppLogic {

class Luggage;
class LuggagePathController;

/// Carries one bag at a time along its conveyor. It is idle again as soon as that bag is taken off or despawned.
class LuggageMoveRunner {
public:
    explicit LuggageMoveRunner(LuggagePathController& conveyor) : _conveyor(conveyor) { }
    virtual ~LuggageMoveRunner() = default;

    Luggage* CarriedLuggage() const;
    void Init(Luggage& luggage);
    /// Lets go of the bag where it is.
    void Dispose();

protected:
    void RideNextSpline();
    virtual void OnRideComplete(int finishedRides) = 0;

private:
    void Ride(int splineIndex);
    void UpdateLuggagePos(float progress);

    LuggagePathController& _conveyor; // owns this
    Ref<Luggage> _luggage;
    TweenSlot _tweenTransport;
    int _currentSplineIndex = 0;
    int _finishedRides = 0;
};

/// One ride, at whose end the bag is gone.
class CheckInCounterLuggageMoveRunner final : public LuggageMoveRunner {
public:
    using LuggageMoveRunner::LuggageMoveRunner;

private:
    void OnRideComplete(int finishedRides) override;
};

/// Three rides, after which the owner gets the bag wherever it is.
class ArrivalExitLuggageMoveRunner final : public LuggageMoveRunner {
public:
    using LuggageMoveRunner::LuggageMoveRunner;

private:
    void OnRideComplete(int finishedRides) override;
};

} // namespace AppLogic
