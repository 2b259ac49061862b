/*
 * Plays whole days of the airport without drawing on any script, and watches every passenger for
 * what would look wrong. WatchADay steps the game and lets the Onlooker compare each passenger
 * with the frame before; complaints, departures and the zones that were paid are judged at the
 * end. Further tests hold the simulation to its seed and to few allocations. The Onlooker takes
 * its mesh and places from the loaded map, so the map has to be chosen before it is made.
 */
#include "crowd/Crowd.h"
#include "crowd/places/CrowdRoute.h"
#include "crowd/places/SimArea.h"
#include "fleet/Flights.h"
#include "platform/walking/WalkMesh.h"
#include "records/GameRecord.h"
#include "records/RecordManager.h"
#include "records/codec/RecordCodec.h"
#include "support/Allocations.h"

#include <fmt/format.h>

#include <map>
#include <set>

using namespace Airport;

namespace {

// 43,200 frames, which is 24 minutes at 30 frames a second: one minute for each hour of the day.
constexpr int FramesOfADay = 24 * 60 * 30;

bool IsSeat(const InteractionPoint& point)
{
    return std::ranges::count(point.AnimGroupList, "Sit") > 0;
}

/// Looks at every passenger after every frame, and notes what a player would find wrong.
class Onlooker {
public:
    // Places are rounded to whole metres and a set keeps equal texts once, so a fault that lasts
    // many frames doesn't flood the report.
    std::set<std::string> Complaints;
    int Departures = 0;

    Onlooker()
    {
        for (const InteractionPoint* point : Host::Current().Scenes().All<InteractionPoint>())
            if (IsSeat(*point))
                _spotsBesideTheMesh.push_back(point->Object().Position());
        for (const CrowdRoute* route : Host::Current().Scenes().All<CrowdRoute>())
            _spotsBesideTheMesh.insert(_spotsBesideTheMesh.end(), route->PosList().begin(), route->PosList().end());
    }

    void Look()
    {
        // A Ref turns empty when its passenger is gone. Such tracks go before the living are
        // followed, or a newcomer at the same address would inherit the old track.
        Departures += static_cast<int>(std::erase_if(_tracks, [](const auto& entry) { return !entry.second.Actor; }));
        for (CrowdActor* actor : Passengers())
            Follow(_tracks.try_emplace(actor, Track{actor, actor->Object().Position(), actor->Object().Rotation()})
                    .first->second);
    }

private:
    struct Track {
        Ref<CrowdActor> Actor;
        Vec3 Position;
        Quat Rotation;
        float Speed = 0;
        int Frames = 0, FramesSliding = 0, FramesTreading = 0;
    };

    void Follow(Track& track)
    {
        const CrowdActor& actor = *track.Actor;
        // The exchange gives last frame's position and stores today's, so the distance is that of
        // one frame.
        const float step =
            glm::distance(std::exchange(track.Position, actor.Object().Position()), actor.Object().Position());
        const float turn =
            AngleBetween(std::exchange(track.Rotation, actor.Object().Rotation()), actor.Object().Rotation());
        // The faster of two frames' speeds counts, so somebody who has just slowed down isn't said
        // to jump.
        const float speed = std::max(std::exchange(track.Speed, actor.FinalMoveSpeed()), actor.FinalMoveSpeed());
        const bool showsAWalk = actor.CurrentAnim() && actor.CurrentAnim()->IsMoveAnim;
        // Both counters measure unbroken runs: one proper frame sets them back to 0.
        track.FramesSliding = step > 0 && !showsAWalk ? track.FramesSliding + 1 : 0;
        track.FramesTreading = step == 0 && showsAWalk ? track.FramesTreading + 1 : 0;

        const auto complainIf = [&](bool isWrong, const char* what) {
            if (isWrong)
                Complaints.insert(
                    fmt::format("somebody {} near ({:.0f}, {:.0f})", what, track.Position.x, track.Position.z));
        };
        // At 1.5 metres a second and 30 frames a second, a step may reach 0.05 + 0.001 m.
        complainIf(step > speed * TestHost::FrameSeconds + 0.001f && !IsOnTheStairs(track.Position), "jumps");
        complainIf(turn > 60 && !IsOnTheStairs(track.Position), "flips round");
        complainIf(IsUprightInABench(actor), "stands in a bench");
        complainIf(track.FramesSliding > 4, "slides"); // as long as one who is called aboard while setting out
        complainIf(track.FramesTreading > 15, "walks on the spot");
        const bool isHereToStay = actor.Object().Name().starts_with("TrashNPC");
        // The count goes up here, before the next line uses it. Testing for exactly 14,400 frames,
        // or eight minutes, complains once per passenger and not in every frame after that.
        complainIf(++track.Frames == 8 * 60 * 30 && !isHereToStay, "is stuck");
        complainIf(track.Frames % 4 == 0 && step > 0 && IsInASolid(track.Position), "is in a wall");
    }

    static bool IsUprightInABench(const CrowdActor& actor)
    {
        // Whoever isn't on a visit has no point, and so can't be standing in a bench.
        const InteractionPoint* point = VisitOf(actor) ? VisitOf(actor)->TargetInteractionPoint() : nullptr;
        return point && IsSeat(*point) && !actor.IsMoving() && ClipOf(actor).starts_with("Stand");
    }

    /// Where guests come up from another region.
    bool IsOnTheStairs(const Vec3& position) const
    {
        // Without an area there are no stairs, and nobody is excused.
        return _area && glm::distance(_area->GetNearestEntry(_area->GetRegionId(position), position), position) < 0.5f;
    }

    /// The walk mesh keeps 0.3 m clear of solids.
    bool IsInASolid(const Vec3& position) const
    {
        // Up to 0.25 m off the mesh is still inside the 0.3 m kept clear. Farther off, or with no
        // ground found, only a seat or a way out within 0.7 m explains the position.
        const std::optional<WalkLocation> ground = _mesh.Nearest(position);
        if (ground && glm::distance(ground->Position, position) < 0.25f)
            return false;
        return std::ranges::none_of(
            _spotsBesideTheMesh, [&](const Vec3& spot) { return glm::distance(spot, position) < 0.7f; });
    }

    // Bound once and dereferenced at once, so a walk surface must already be loaded, and the map
    // must not change while the Onlooker is in use.
    const WalkMesh& _mesh = *Host::Current().Scenes().First<WalkSurface>()->Mesh;
    const SimArea* _area = Host::Current().Scenes().First<SimArea>();
    std::vector<Vec3> _spotsBesideTheMesh; // seats and ways out
    // The key only tells passengers apart; whether one still exists is asked of the track's Ref.
    std::map<const CrowdActor*, Track> _tracks;
};

/// Plays a day, and gives the zones in which somebody paid.
std::set<int> WatchADay(TestGame& game, int fewestDepartures)
{
    // Listening starts before the first step so that no payment of the day is missed.
    Heard<TradeSettlementEvent> payments;
    Onlooker onlooker;
    for (int frame = 0; frame < FramesOfADay; ++frame) {
        game.Step();
        onlooker.Look();
    }
    EXPECT_THAT(onlooker.Complaints, testing::IsEmpty());
    EXPECT_GE(onlooker.Departures, fewestDepartures);

    std::set<int> zones;
    for (const TradeSettlementEvent& payment : payments)
        zones.insert(payment.Target->ZoneModel().Id());
    return zones;
}

} // namespace

TEST(AirportDay, AtTheStartEverybodyWalksProperlyPaysAndLeaves)
{
    TestGame game;
    // 12 a minute make 288 in 24 minutes. The bound is lower because some are still inside when
    // the day ends, but the set of paying zones must match exactly.
    EXPECT_EQ(WatchADay(game, /*fewestDepartures=*/240), (std::set{102, 103})); // of 12 a minute
}

TEST(AirportDay, OnceAllIsBuiltEverybodyWalksProperlyPaysAndLeaves)
{
    TestGame game;
    BuyEverything(game);
    LoadSchedule({{Terminal1, EveryHour(111)}, {Terminal2, EveryHour(421)}});
    // 43 a minute make 1,032 in the day.
    EXPECT_EQ(WatchADay(game, /*fewestDepartures=*/900), (std::set{102, 103, 106, 107, 108})); // of 43 a minute
}

TEST(AirportDay, AtTheStartOfSeashellBayEverybodyWalksProperlyPaysAndLeaves)
{
    TestGame game;
    game.SwitchMap(2);
    LoadSchedule({{209, EveryHour(111)}});
    EXPECT_EQ(WatchADay(game, /*fewestDepartures=*/440), (std::set{202, 203})); // ten an hour come by air
}

TEST(AirportDay, OnceAllOfSeashellBayIsBuiltEverybodyWalksProperlyPaysAndLeaves)
{
    TestGame game;
    // The rating is reached on the first map, before the switch.
    game.ReachRating(78);
    game.SwitchMap(2);
    BuyEverything(game);
    LoadSchedule({{209, EveryHour(111)}, {210, EveryHour(222)}, {211, EveryHour(423)}});
    EXPECT_EQ(WatchADay(game, /*fewestDepartures=*/1500), (std::set{202, 203, 206, 207, 208, 212}));
}

TEST(AirportDay, TheSameSeedGivesTheSameCashAndTheSameSave)
{
    // Each run's game ends with the call, so two never exist side by side. The last passenger's
    // position is compared too, as it may differ where cash happens to agree.
    const auto playADay = [](uint64_t seed) {
        TestGame game({.Host = {.Seed = seed}});
        game.Step(FramesOfADay);
        RecordManager::Save(ETransactionName::Debug);
        return std::tuple(
            game.Cash(), EncodeGameRecord(*RecordManager::CurrentRecord()), Passengers().back()->ShowPosition().x);
    };
    const auto first = playADay(7);
    EXPECT_EQ(playADay(7), first);
    // Without this, a game that ignored its seed would pass.
    EXPECT_NE(playADay(8), first);
}

TEST(AirportDay, OnlyFramesInWhichSomethingHappensAllocate)
{
    TestGame game;
    // Runs the game in first, so that what is allocated once at the start isn't counted.
    game.Play(400);

    // A service has three: its bubble opens, its bubble closes, and it is paid. Speech, tips and saves add a few.
    Heard<TradeSettlementEvent> payments;
    int framesThatAllocate = 0;
    // A frame adds 1 however often it allocates.
    for (int frame = 0; frame < 3000; ++frame)
        framesThatAllocate += CountAllocations([&] { game.Step(); }) > 0;
    // With 25 payments fewer than 100 frames may allocate. With none the bound is 0, so a day
    // without service fails too.
    EXPECT_LT(framesThatAllocate, 4 * std::ssize(payments));
}
