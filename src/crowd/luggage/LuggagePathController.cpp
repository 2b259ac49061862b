/*
 * Gives bags to runners and answers the runners' questions about duration, position and the next
 * spline. `AddLuggage` reuses an idle runner or makes one that fits `UsageType`, and the runner
 * then calls back into this object for its path. `ClaimLuggage` frees the runner again by taking
 * its bag away.
 */
#include "crowd/luggage/LuggagePathController.h"

#include "crowd/actor/CrowdActor.h"
#include "crowd/actor/Luggage.h"
#include "crowd/actor/LuggageManager.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>

namespace AppLogic {

void LuggagePathController::AddLuggage(Luggage& luggage)
{
    luggage.Object().SetParent(&Object(), Keep::Local);
    TakeRunner().Init(luggage);
}

void LuggagePathController::ClaimLuggage(CrowdActor& actor, Luggage& luggage)
{
    LuggageMoveRunner* runner = RunnerOf(&luggage);
    if (!runner || UsageType != LuggagePathUsageType::ArrivalArea)
        return;
    // The runner lets go first, so its tween can't move the bag once the passenger has it.
    runner->Dispose();
    if (!actor.EquipLuggage(luggage))
        LuggageManager::Despawn(luggage);
}

float LuggagePathController::EvaluateOneCycleTime(int splineIndex) const
{
    // A 12 metre path at 1.5 metres a second takes 8 seconds. An index without a path throws,
    // unless the speed is zero or less.
    return SpeedOnPath > 0 ? Paths().at(splineIndex).Length() / SpeedOnPath : -1;
}

Vec3 LuggagePathController::EvaluateLuggagePos(int splineIndex, float progress) const
{
    return Paths().at(splineIndex).Position(progress);
}

int LuggagePathController::GetNextSplineIndex(int currentSplineIndex) const
{
    return currentSplineIndex + 1 < std::ssize(Paths()) ? currentSplineIndex + 1 : currentSplineIndex;
}

const std::vector<SplinePath>& LuggagePathController::Paths() const
{
    // Measures just the paths that are not cached yet, so entries appended to the list later are
    // picked up while earlier ones keep their first measurement.
    while (_paths.size() < PathContainer->List.size())
        _paths.push_back(PathContainer->Path(_paths.size()));
    return _paths;
}

LuggageMoveRunner* LuggagePathController::RunnerOf(const Luggage* luggage) const
{
    // An idle runner carries null, so a search for null finds the first idle one.
    const auto runner = std::ranges::find(_runners, luggage, &LuggageMoveRunner::CarriedLuggage);
    return runner == _runners.end() ? nullptr : runner->get();
}

LuggageMoveRunner& LuggagePathController::TakeRunner()
{
    if (LuggageMoveRunner* idle = RunnerOf(nullptr))
        return *idle;
    switch (UsageType) {
    case LuggagePathUsageType::CheckInCounter:
        return *_runners.emplace_back(std::make_unique<CheckInCounterLuggageMoveRunner>(*this));
    case LuggagePathUsageType::ArrivalArea:
        return *_runners.emplace_back(std::make_unique<ArrivalExitLuggageMoveRunner>(*this));
    }
    throw std::out_of_range(Object().Path() + ": there is no such usage of a conveyor");
}

} // namespace AppLogic
