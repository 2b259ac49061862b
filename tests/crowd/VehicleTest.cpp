/*
 * Plays the traffic of both airports frame by frame and checks that vehicles don't touch, that the
 * road empties and that reused vehicles start afresh. TrafficWarden looks at the road after a step
 * and gathers what it saw, using Pokes() for pairs outside the tunnel. OnCall() silences a
 * spawner's own waves, so that a test can send exactly those it needs. The last test works on the
 * road network itself.
 */
#include "config/rows/Crowd.h"
#include "crowd/Crowd.h"
#include "crowd/actor/LuggageManager.h"
#include "platform/graphics/Mesh.h"
#include "platform/tasks/Running.h"

#include <fmt/format.h>

#include <set>

using namespace Airport;

namespace {

/// There they wait for their turn, all in one place.
bool IsDeepInTheTunnel(const Vehicle& vehicle)
{
    const Vec3 place = vehicle.Object().Position();
    // The first map's tunnel is told by x, the other's by z. Vehicles overlap in there by design,
    // so the warden leaves them out.
    return TheSim().TargetLevelId() == 1 ? place.x < -56.5f : place.z < -54.5f;
}

/// Whether a corner of the one lies inside the other.
bool Pokes(const SceneObject& one, const SceneObject& other)
{
    const auto halfSizeOf = [](const SceneObject& vehicle) {
        // Takes the largest distance from the origin on each axis. This treats the mesh as
        // centred: one that reaches from -4 to 3 counts as 4 both ways.
        Vec3 half(0);
        for (const Vec3& corner : vehicle.FirstBelow<MeshRenderer>()->SharedMesh()->Data().Positions)
            half = glm::max(half, glm::abs(corner));
        return half - 0.1f; // the corners are round
    };
    const Vec3 own = halfSizeOf(one), others = halfSizeOf(other);
    // Tries nine points of the footprint: the corners, the middles of the edges and the centre.
    // The extra points catch overlaps in which no corner lies inside, such as two vehicles that
    // cross.
    for (const float side : {-1, 0, 1}) {
        for (const float end : {-1, 0, 1}) {
            // The point goes from one vehicle's space through the world into the other's, so any
            // rotation is accounted for. The absolute value lets one comparison cover both sides.
            // Height is ignored.
            const Vec3 corner = glm::abs(other.PointToLocal(one.PointToWorld({side * own.x, 0, end * own.z})));
            if (corner.x < others.x && corner.z < others.z)
                return true;
        }
    }
    return false;
}

/// Looks at the road after a frame.
struct TrafficWarden {
    // A set keeps one entry for a crash that lasts many frames, as x is rounded to whole units in
    // its text.
    std::set<std::string> Crashes, Models;
    size_t MostVehicles = 0;

    void Look()
    {
        const std::vector<Vehicle*>& vehicles = Vehicle::AllVehicleList();
        MostVehicles = std::max(MostVehicles, vehicles.size());
        for (const Vehicle* one : vehicles) {
            const Vec3 place = one->Object().Position();
            Models.insert(one->Object().Name());
            // Both orders of a pair come up, which matters because Pokes() tests just the points
            // of its first argument. The distance check spares pairs 9 or more apart the walk
            // through their meshes.
            for (const Vehicle* other : vehicles)
                if (one != other && !IsDeepInTheTunnel(*one) && !IsDeepInTheTunnel(*other)
                    && glm::distance(place, other->Object().Position()) < 9 && Pokes(one->Object(), other->Object()))
                    Crashes.insert(
                        fmt::format("{} and {} near x {:.0f}", one->Object().Name(), other->Object().Name(), place.x));
        }
    }
};

/// It sends only the waves that the test asks for.
CrowdSpawner& OnCall(std::string_view name)
{
    CrowdSpawner& spawner = SpawnerNamed(name);
    spawner.SwitchOn(true);
    // After this no waves come by themselves, while SpawnOneWave() still works.
    spawner.UnInit();
    return spawner;
}

} // namespace

TEST(Vehicles, OfAGrownAirportKeepMovingAllDayAndNoBagIsLeftOver)
{
    TestGame game;
    BuyEverything(game);
    // Ten of 30 a minute means a wave every 20 seconds.
    EXPECT_EQ(SpawnerNamed("Buses").CustomerCountPerWave(), 10); // of 30 a minute
    EXPECT_EQ(SpawnerNamed("PrivateCars").CustomerCountPerWave(), 5); // of 13

    TrafficWarden warden;
    // At 30 frames a second these are 24 minutes, or 43,200 frames. The extra guests come every
    // five minutes, beginning with the first frame, so five times.
    for (int frame = 0; frame < 24 * 60 * 30; ++frame) {
        if (frame % 9000 == 0)
            MessageSystem::Send(SpawnByPasswordEvent{"ExtraGuests", 10});
        game.Step();
        warden.Look();
    }
    EXPECT_THAT(warden.Crashes, testing::IsEmpty());
    EXPECT_EQ(warden.Models.size(), 8u);
    EXPECT_LE(warden.MostVehicles, 8u);

    // The spawners stop first, or new vehicles and guests would keep arriving while the road is
    // meant to empty.
    for (const Ref<CrowdSpawner>& spawner : TheCrowd().CrowdSpawnerList())
        spawner->UnInit();
    CrowdActor::DespawnAll();
    game.Play(20);
    EXPECT_THAT(Vehicle::AllVehicleList(), testing::IsEmpty());
    EXPECT_THAT(LuggageManager::AllLuggageList(), testing::IsEmpty());
}

TEST(Vehicles, OfTheSecondAirportNeverTouchEither)
{
    TestGame game({.Save = "first-map-finished"});
    game.SwitchMap(2);
    BuyEverything(game);

    TrafficWarden warden;
    for (int frame = 0; frame < 8 * 60 * 30; ++frame) {
        game.Step();
        warden.Look();
    }
    EXPECT_THAT(warden.Crashes, testing::IsEmpty());
    // Without some traffic on the road, the absence of crashes would prove nothing.
    EXPECT_GT(warden.MostVehicles, 2u);
}

TEST(Vehicles, QueueForTheirBaysWithoutTouchingHoweverLongTheFrames)
{
    for (const float frameSeconds : {TestHost::FrameSeconds, 8.0f / 3}) {
        QuietGame game;
        // The time scale stretches a step to frameSeconds of game time. The first pass has a scale
        // of 1; the second makes vehicles jump far in a single step, where a gap is easily
        // overrun.
        game->Clock().SetTimeScale(frameSeconds / TestHost::FrameSeconds);
        int guests = 0;
        for (const char* name : {"Buses", "VipCars", "Taxis"})
            OnCall(name).OnSpawnEvent = [&](CrowdActor&) { ++guests; };
        // Eight waves of three make the 24 guests expected below. They are all sent before a frame
        // is played, so the vehicles have to queue.
        for (const char* name : {"Buses", "Buses", "VipCars", "Taxis", "VipCars", "Buses", "Taxis", "VipCars"})
            SpawnerNamed(name).SpawnOneWave(3);

        TrafficWarden warden;
        // The comma lets the warden look each time the condition is asked, before the answer
        // whether the road is empty.
        EXPECT_TRUE(game.PlayUntil([&] { return warden.Look(), Vehicle::AllVehicleList().empty(); }, 90));
        EXPECT_THAT(warden.Crashes, testing::IsEmpty()) << frameSeconds;
        EXPECT_EQ(guests, 24);
    }
}

TEST(Vehicles, TheOpeningWaveBringsItsCastAndLeavesNoTraceOnTheNext)
{
    QuietGame game;
    // With one bus model left, the later waves have to use the same kind of bus, so its object can
    // be reused.
    SimConfig::Instance().CrowdSpawnerEffect_BusConfigList.resize(1);
    CrowdSpawner& buses = OnCall("Buses");
    CrowdSpawnerEffect_Vehicle& wave = buses.SpecialSpawn_OpeningGuide(2, "First", {GuestOfHonour});
    const Running<> wait = Start(wave.OpeningGuide_WaitForTheFirstActorSpawn());
    ASSERT_TRUE(game.PlayUntil([&] { return !wait.IsRunning(); }));
    // The wave has two guests, but the wait has to end with the first, so exactly one is there.
    ASSERT_THAT(Passengers(), testing::ElementsAre(wave.LastSpawnActor()));
    EXPECT_EQ(Passengers()[0]->Object().Name(), "First");
    EXPECT_EQ(Passengers()[0]->Info().Id, GuestOfHonour);
    buses.UnInit();
    game.Step();

    buses.SpawnOneWave(0, "Named");
    const SceneObject& bus = Vehicle::AllVehicleList().at(0)->Object();
    game.Play(2);
    buses.UnInit(); // in full smoke
    game.Step();
    buses.SpawnOneWave(0);
    game.Play(2);
    // This makes sure that the very same object came back. With a different bus, the checks for a
    // leftover name or stopped smoke would say nothing.
    ASSERT_EQ(&Vehicle::AllVehicleList().at(0)->Object(), &bus);
    EXPECT_EQ(bus.Name(), "Bus");
    EXPECT_TRUE(bus.FirstBelow<WorldEffect>()->IsPlaying());
}

TEST(Roads, CanBeTriedClearedAndLaidAgain)
{
    QuietGame game;
    RoadNetwork& network = *game->Scenes().First<RoadNetwork>();
    // Looks the waypoint up on each call, so it also works after the network is laid anew, when
    // earlier references are no longer valid.
    const auto at = [&](float x) -> Waypoint& { return *network.GetWaypointByPos({x, -0.3f, -10.75f}); };
    // From -57 to 57 is 114 in a straight line; a way through the bays would be longer. The
    // opposite direction has no path, as the road is one-way.
    EXPECT_NEAR(network.GetPath(at(-57), at(57))->Length(), 114, 0.01); // past the bays
    EXPECT_FALSE(network.GetPath(at(57), at(-57)));

    OnCall("Buses").SpawnOneWave(1);
    // A bus has just been sent out, so clearing has to cope with traffic on the road.
    network.ClearRoadNetwork();
    EXPECT_EQ(network.Object().FirstBelow<Waypoint>(), nullptr);
    network.GenerateRoadNetwork();

    SceneObject& mover = game.Make("{}");
    const Running<> drive = Start(network.MoveTo(mover, 10, at(-13), at(21)));
    game.Play(2);
    // At speed 10 the mover gets 20 units from -13 in two seconds, to 7. The whole way is 34 units
    // and takes 3.4 seconds, so it is over after four.
    EXPECT_NEAR(mover.Position().x, 7, 0.4);
    game.Play(2);
    EXPECT_FALSE(drive.IsRunning());
}
