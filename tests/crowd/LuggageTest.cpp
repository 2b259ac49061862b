/*
 * Follows bags both ways: handed in at a desk, where the bag rides off and is removed, and
 * reclaimed from a carousel by an arriving guest. Reclaim builds the carousel, puts a guest
 * without a bag on its claim point and gives the guest a step that waits for one bag. The tests
 * then vary belt speed and claim radius, take the bag away, or stop the step, and check that
 * guest, point and bag are each released.
 */
#include "crowd/actor/Luggage.h"
#include "crowd/Crowd.h"
#include "crowd/actor/LuggageManager.h"
#include "crowd/ai/CrowdActorAi_ArrivalExit.h"
#include "crowd/luggage/LuggageClaimArea.h"
#include "crowd/luggage/LuggagePathController.h"
#include "crowd/places/CrowdRoute.h"

using namespace Airport;

namespace {

/// A guest at the forecourt's door, on the way to a carousel whose bags pass the claim point after a few seconds.
struct Reclaim : QuietGame {
    explicit Reclaim(float speed = 1, float radius = 1.5f)
    {
        Area = Make(R"({ "at": [10, 0, -4],
            "components": { "LuggageClaimArea": {} }, "children": [
              { "name": "PathController", "components": { "LuggagePathController": { "usageType": "ArrivalArea" } },
                "children": [{ "name": "pathContainer", "components": { "Splines": { "Splines": [[[6, 0, 1], [0, 0, 1]]] } } }] },
              { "name": "LuggageSpawnPoint" },
              { "name": "Point", "components": { "LuggageClaimPoint": {} } } ] })")
                   .Get<LuggageClaimArea>();
        Step(2);
        Area->PathController->SpeedOnPath = speed;
        Point = Area->TryGetEmptyBaggageClaimPoint();
        Point->LuggageClaimingRadius = radius;
        // The guest comes without a bag of its own, so that its hand is free for the one on the
        // belt.
        Guest = CrowdActor::Spawn(WithBag, AtTheDoor, {1, 0, 0, 0}, /*forceDisableLuggage=*/true);
        Point->Occupy(*Guest);
        Bag = Area->AddArrivalActorLuggage(*Guest);
        Guest->SetAi(CrowdActorAi_ArrivalExit::New(*TheCrowd().GetRandomCrowdRoute("Exit", *Guest), Point, Bag.Get()));
    }

    LuggageClaimArea* Area = nullptr;
    LuggageClaimPoint* Point = nullptr;
    Ref<CrowdActor> Guest;
    Ref<Luggage> Bag;
};

} // namespace

TEST(Luggage, IsHandedInAtTheDeskAndRidesAway)
{
    QuietGame game;
    const Ref<CrowdActor> guest = Arrive(AtTheDoor, WithBag);
    const Ref<Luggage> bag = guest->CurrentLuggage();
    TheCrowd().CurrentCrowdFlowGraph().TransitNodeIdMap_Cached.Find("Entry")->TryEnter(*guest);

    ASSERT_TRUE(game.PlayUntil([&] { return !guest->HasLuggage(); }, 40));
    const float handedInAt = bag->Object().Position().z;
    game.Play(1);
    EXPECT_NEAR(bag->Object().Position().z - handedInAt, 0.7f, 0.1f);
    game.Play(1);
    EXPECT_THAT(LuggageManager::AllLuggageList(), testing::IsEmpty());
}

TEST(Luggage, IsClaimedAsItPassesOrAfterItsThirdRide)
{
    // The belt is 6 m long and passes the point at a distance of 1. A radius of 1.5 is reached at
    // x = 1.12, so after 4.88 s at speed 1. A radius of 0 is never reached: the bag is claimed
    // after three rides, 3 × 6 / 2 = 9 s at speed 2.
    const struct {
        float Speed, Radius, ClaimedAfter;
    } cases[] = {{1, 1.5f, 5.2f}, {2, 0, 9}, {40, 0, 0.5f}}; // the last while its owner still walks
    for (const auto& [speed, radius, claimedAfter] : cases) {
        Reclaim game(speed, radius);
        EXPECT_EQ(game.Area->TryGetEmptyBaggageClaimPoint(), nullptr);
        EXPECT_FALSE(game.PlayUntil([&] { return game.Guest->HasLuggage(); }, claimedAfter - 0.4f)) << speed;
        // Together with the 0.4 s held back above, this allows a claim from 0.4 s before the
        // expected time to 0.8 s after it.
        game.Play(1.2);

        EXPECT_EQ(game.Guest->CurrentLuggage(), &*game.Bag) << speed;
        EXPECT_EQ(ClipOf(*game.Guest), "WalkBag") << speed;
        EXPECT_FALSE(game.Point->IsOccupied());
        EXPECT_TRUE(game.PlayUntil([&] { return !game.Guest && !game.Bag; }, 30));
    }
}

TEST(Luggage, ThatHasGoneIsNotWaitedFor)
{
    for (const float speed : {0.0f, 1.0f}) {
        Reclaim game(speed);
        // A belt at rest gives no bag, so the guest's step starts with a null one and must still
        // let the guest leave.
        EXPECT_EQ(static_cast<bool>(game.Bag), speed > 0);
        if (game.Bag)
            LuggageManager::Despawn(*game.Bag);
        EXPECT_TRUE(game.PlayUntil([&] { return !game.Point->IsOccupied(); }, 4));
        EXPECT_TRUE(game.PlayUntil([&] { return !game.Guest; }, 30));
    }
}

TEST(Luggage, AStoppedStepFreesItsPassengerItsPointAndInTheEndItsBag)
{
    Reclaim game;
    game.Guest->Ai()->Stop();

    EXPECT_EQ(game.Guest->Ai(), nullptr);
    EXPECT_FALSE(game.Point->IsOccupied());
    // Nobody claims the bag now. Its three rides of 6 s each are over at 18 s.
    game.Play(19);
    EXPECT_THAT(LuggageManager::AllLuggageList(), testing::IsEmpty());
}
