#pragma once

#include "crowd/luggage/LuggageMoveRunner.h"
#include "platform/scene/Component.h"
#include "platform/walking/Splines.h"

#include <memory>
#include <vector>

namespace AppLogic {

class CrowdActor;

NAMED_ENUM(LuggagePathUsageType, int, CheckInCounter, ArrivalArea);

/// A conveyor: the belt behind a check-in desk, or a carousel.
class LuggagePathController final : public Component {
public:
    Link<Splines> PathContainer; // measured at the first ride: it doesn't follow a later move
    LuggagePathUsageType UsageType{};
    float SpeedOnPath = 1; // metres a second

    template <class F> void Fields(F& f)
    {
        f("pathContainer", PathContainer);
        f("usageType", UsageType);
        FIELDS(f, SpeedOnPath);
    }

    /// Starts the bag's ride. Without speed that ends inside the call, and the bag may be gone.
    void AddLuggage(Luggage& luggage);
    /// Hands a bag on this carousel to the passenger. A bag that it can't take is despawned.
    void ClaimLuggage(CrowdActor& actor, Luggage& luggage);

    float EvaluateOneCycleTime(int splineIndex) const; // seconds; -1 without speed
    Vec3 EvaluateLuggagePos(int splineIndex, float progress) const;
    int GetNextSplineIndex(int currentSplineIndex) const; // the last one follows itself

private:
    const std::vector<SplinePath>& Paths() const;
    LuggageMoveRunner* RunnerOf(const Luggage* luggage) const; // of none: an idle one
    LuggageMoveRunner& TakeRunner();

    mutable std::vector<SplinePath> _paths;
    std::vector<std::unique_ptr<LuggageMoveRunner>> _runners;
};

} // namespace AppLogic
