#pragma once

#include "app/Prelude.h"
#include "crowd/luggage/LuggagePathController.h"
#include "platform/scene/Component.h"

#include <vector>

namespace AppLogic {

class CrowdActor;
class Luggage;
class LuggageClaimArea;

/// A place beside a carousel, where one passenger waits for its bag.
class LuggageClaimPoint final : public Component {
public:
    float LuggageClaimingRadius = 2; // metres on the ground

    template <class F> void Fields(F& f) { FIELDS(f, LuggageClaimingRadius); }

    void Init(LuggageClaimArea& parentArea);
    LuggageClaimArea& ParentArea() const;
    Vec3 Position() const;
    Vec3 Forward() const;

    CrowdActor* OccupiedActor() const;
    bool IsOccupied() const { return OccupiedActor() != nullptr; }
    bool IsUsing() const { return _isUsing && IsOccupied(); } // its holder has arrived

    void Occupy(CrowdActor& actor);
    void StartUse() { _isUsing = true; }
    void Release(const CrowdActor& actor); // nothing, unless that is its holder

private:
    Ref<LuggageClaimArea> _parentArea;
    Ref<CrowdActor> _occupiedActor;
    bool _isUsing = false;
};

/// A carousel, with the claim points below its object.
class LuggageClaimArea final : public Component {
public:
    Link<LuggagePathController> PathController;
    Link<SceneObject> LuggageSpawnPoint;

    template <class F> void Fields(F& f) { FIELDS(f, PathController, LuggageSpawnPoint); }

    /// The first free one; none when all are taken.
    LuggageClaimPoint* TryGetEmptyBaggageClaimPoint() const;
    /// Puts a new bag for the passenger on the carousel. None when it can't be made, or can't ride.
    Luggage* AddArrivalActorLuggage(CrowdActor& actor);

protected:
    void Started() override;

private:
    std::vector<Ref<LuggageClaimPoint>> _luggageClaimPointList;
};

} // namespace AppLogic
