#include "crowd/Crowd.h"

using namespace Airport;

TEST(Vehicles, QueueWithoutTouchingLetTheirGuestsOutAndDriveOff)
{
    QuietGame game;
    const SceneObject& road = game.Make(R"({ "components": { "RoadNetwork": { "agentDistance": 9.5 } }, "children": [
        { "name": "SplineContainer", "components": { "Splines": { "Splines": [[[-57, 0, -8], [-13, 0, -8], [12, 0, -8], [57, 0, -8]]] } } },
        { "at": [[-57, 0, -8], [12, 0, -8], [57, 0, -8]], "components": { "Waypoint": {} } } ] })");
    const std::vector<Waypoint*> stops = road.AllBelow<Waypoint>();
    game.Step(2);
    CrowdSpawner& spawner = *TheCrowd().CrowdSpawnerList().front();
    spawner.UnInit();
    spawner.SpawnEffectType = CrowdSpawnerEffectType::Vehicle;
    spawner.SpawnEffect_Vehicle_Config = {
        .Type = VehicleType::Bus, .StartPoint = stops[0], .CustomerDropOffPoint = stops[1], .EndPoint = stops[2]};
    spawner.SwitchOn(true);
    std::vector<std::string> guests;
    spawner.OnSpawnEvent = [&](CrowdActor& guest) { guests.push_back(guest.Object().Name()); };

    spawner.SpecialSpawn_OpeningGuide(3, "First", {WithBag});
    spawner.SpawnOneWave(0);
    spawner.SpawnOneWave(2);
    float closest = 100;
    EXPECT_TRUE(game.PlayUntil(
        [&] {
            const std::vector<Vehicle*>& buses = Vehicle::AllVehicleList();
            for (size_t i = 1; i < buses.size(); ++i)
                if (const float x = buses[i]->Object().Position().x; x > -56)
                    closest = std::min(closest, buses[i - 1]->Object().Position().x - x);
            return spawner.EffectList().empty();
        },
        60));
    EXPECT_GT(closest, 8.4f);
    ASSERT_EQ(guests.size(), 5u);
    EXPECT_EQ(guests.front(), "First");

    spawner.SpawnOneWave(2);
    game.Play(2);
    spawner.UnInit();
    game.Play(20);
    EXPECT_THAT(Vehicle::AllVehicleList(), testing::IsEmpty());
}
