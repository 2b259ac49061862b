/*
 * Gives the crowd tests short ways to bring passengers in, ask what they are doing, and empty or
 * fully build the airport. All of it acts on the current game, so a TestGame has to exist first.
 * QuietGame is the usual start for a test that wants to know every passenger by name.
 */
#pragma once

#include "crowd/CrowdManager.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/ai/CrowdActorAi_Exit.h"
#include "crowd/ai/CrowdActorAi_Interaction.h"
#include "crowd/graph/CrowdFlowGraph.h"
#include "crowd/graph/JunctionNodes.h"
#include "crowd/places/InteractionPoint.h"
#include "crowd/places/InteractionPointContext.h"
#include "crowd/spawn/CrowdSpawner.h"
#include "sim/Airport.h"

/// What the stories about passengers have in common.
namespace Airport {

constexpr int Traveller = 1, WithBag = 2, GuestOfHonour = 4;
constexpr Vec3 AtTheDoor{9.5f, 0, -2};

inline CrowdManager& TheCrowd()
{
    return CrowdManager::Instance();
}

inline const std::vector<CrowdActor*>& Passengers()
{
    return CrowdActor::AllActorList();
}

inline CrowdSpawner& SpawnerNamed(std::string_view name)
{
    // Looks only among the children of the forecourt's controller, and the name has to exist
    // there, since the result is dereferenced.
    return *Zone(Forecourt).Controller()->Object().Child(name)->Get<CrowdSpawner>();
}

/// Nobody arrives from now on, either.
inline void SendEverybodyAway()
{
    // The spawners go first, so that nothing refills what the next two calls remove.
    for (const Ref<CrowdSpawner>& spawner : TheCrowd().CrowdSpawnerList())
        spawner->SwitchOn(false);
    Vehicle::DespawnAll();
    CrowdActor::DespawnAll();
}

/// A new game in which nobody arrives but those whom the test brings.
struct QuietGame : TestGame {
    // The base class launches the game first; whoever came with the launch is then sent away.
    explicit QuietGame(TestGameOptions options = {}) : TestGame(std::move(options)) { SendEverybodyAway(); }
};

inline Ref<CrowdActor> Arrive(const Vec3& position = AtTheDoor, int kind = Traveller)
{
    return CrowdActor::Spawn(kind, position, {1, 0, 0, 0});
}

inline CrowdActorAi_Interaction* VisitOf(const CrowdActor& actor)
{
    // Null both for a passenger with no Ai and for one that is busy with something else.
    return dynamic_cast<CrowdActorAi_Interaction*>(actor.Ai());
}

inline bool IsLeaving(const CrowdActor& actor)
{
    return dynamic_cast<CrowdActorAi_Exit*>(actor.Ai()) != nullptr;
}

inline std::string ClipOf(const CrowdActor& actor)
{
    // An empty name when no clip plays, so callers can compare without asking first.
    return actor.CurrentAnim() ? actor.CurrentAnim()->Name : "";
}

/// Buys every level of every zone and facility of the map.
inline void BuyEverything(TestGame& game)
{
    // Each round clears the flag before it begins and steps the game after it, and the loop ends
    // with the first round that buys nothing. One purchase may open another, so a single pass
    // wouldn't do.
    for (bool hasBought = true; std::exchange(hasBought, false); game.Step()) {
        // Filled up again in each round, so that the balance doesn't end the buying early.
        game.SetBalance(GameCurrencyType::Cash, 100'000'000);
        game.SetBalance(GameCurrencyType::Diamond, 1000);
        for (DevZoneModel* zone : TheSim().DevZoneModels().List()) {
            // The |= always evaluates its right side, so a purchase made earlier in the round
            // doesn't keep this one from being tried.
            hasBought |= !zone->IsMaxLevel() && TheSim().TryUpgradeSimObject(*zone);
            // An upgrade still under way would otherwise hold up the zone's next level.
            if (zone->IsUpgrading())
                TheSim().CompleteDevZoneUpgradeAtOnce(zone->Id());
            for (FacilityModel* facility : zone->FacilityModelList())
                hasBought |= !facility->IsMaxLevel() && TheSim().TryUpgradeSimObject(*facility);
        }
    }
}

} // namespace Airport
