/*
 * Runs a crowd spawner inside a stepped game and counts the guests that it brings. Spawner()
 * rebuilds the bus stop's spawner so that guests come on foot, lets a test change it, and starts
 * it again. ArrivalsIn() then plays a number of seconds and adds up the arrivals. The tests
 * compare these sums with the expected flow, or send messages and look at who appears.
 */
#include "crowd/Crowd.h"
#include "sim/camera/SimMainCamera.h"

using namespace Airport;

namespace {

/// It sends its guests on foot, three at a time, from that place.
void TakeOffTheRoad(CrowdSpawner& spawner, const Vec3& place)
{
    // The fields change while the spawner is stopped. The caller has to switch it on and call
    // Init() afterwards, as Spawner() does.
    spawner.UnInit();
    spawner.SpawnEffectType = CrowdSpawnerEffectType::SpawnCrowdDirect;
    spawner.SpawnEffect_IntervalSpawn_Config = {.CustomerCount = 3, .IntervalRange = {0.5f, 1}};
    spawner.Object().SetPosition(place);
}

/// The bus stop's spawner, alone at work, set up anew after the change.
CrowdSpawner& Spawner(const std::function<void(CrowdSpawner&)>& change = [](CrowdSpawner&) { })
{
    CrowdSpawner& spawner = SpawnerNamed("Buses");
    TakeOffTheRoad(spawner, AtTheDoor);
    // The change comes after the defaults, so it may override them, and before Init(), so the
    // spawner starts with the final values.
    change(spawner);
    spawner.SwitchOn(true);
    spawner.Init();
    return spawner;
}

/// Each is taken away as it comes.
int ArrivalsIn(TestGame& game, int seconds)
{
    int arrivals = 0;
    // Thirty frames make a second, so 600 seconds are 18,000 steps.
    for (int frame = 0; frame < seconds * 30; ++frame) {
        game.Step();
        arrivals += static_cast<int>(Passengers().size());
        // Without this a guest would be counted again in the next frame, and the crowd would grow
        // towards its limit.
        CrowdActor::DespawnAll();
    }
    return arrivals;
}

} // namespace

TEST(Spawner, BringsItsFacilitysFlowInEveryCycle)
{
    QuietGame game;
    const CrowdSpawner& spawner = Spawner();
    // 120 guests in ten minutes are 12 a minute, or a wave of three about every 15 seconds. The
    // tolerance of 8 leaves room for fewer than three waves.
    EXPECT_NEAR(ArrivalsIn(game, 600), 120, 8);

    const double countdown = spawner.SpawnCountdown();
    Buy(game, Zone(Forecourt));
    // The exact comparison demands that buying an unrelated zone leaves the running countdown
    // alone.
    EXPECT_EQ(spawner.SpawnCountdown(), countdown);
    Buy(game, FacilityOf(BusStop));
    EXPECT_NEAR(ArrivalsIn(game, 600), 140, 8);
}

TEST(Spawner, StartsWhenTheZoneThatItWaitsForIsBuilt)
{
    const std::function<void(CrowdSpawner&)> waysOfWaiting[] = {
        [](CrowdSpawner& spawner) {
            spawner.UnlockConditions = {{.DevZone = Zone(Food).RefController(), .DevZoneLevel = 1}};
        },
        [](CrowdSpawner& spawner) {
            spawner.OwnerFacility = FacilityOf(FoodCounter).RefController();
            FacilityOf(FoodCounter).CustomerFlow = 12;
        },
    };
    for (const auto& waitForFood : waysOfWaiting) {
        QuietGame game;
        Spawner(waitForFood);
        // Unlocking the zone must not be enough: the spawner has to wait until it is bought.
        UnlockFood(game);
        EXPECT_LE(ArrivalsIn(game, 60), 3); // a facility that isn't built sends one stray wave

        Buy(game, Zone(Food));
        EXPECT_GE(ArrivalsIn(game, 20 + 60), 9);
    }
}

TEST(Spawner, SharesTheWavesOfItsFacilityWithItsGroup)
{
    QuietGame game;
    // Both spawners get the same OwnerFacility, so they have one flow to share between them.
    CrowdSpawner& second = SpawnerNamed("PrivateCars");
    TakeOffTheRoad(second, {24, 0, -2});
    second.OwnerFacility = Spawner().OwnerFacility;
    second.SwitchOn(true);
    second.Init();

    // This proves that the second spawner takes part, as the newest guest has to stand exactly at
    // its place. Otherwise the count below could come from the first one alone.
    EXPECT_TRUE(game.PlayUntil(
        [&] { return !Passengers().empty() && Passengers().back()->ShowPosition() == second.Object().Position(); },
        300));
    CrowdActor::DespawnAll();
    // If each spawner brought the whole flow, about 240 would arrive.
    EXPECT_NEAR(ArrivalsIn(game, 600), 120, 8);
}

TEST(Spawner, AnswersItsKeyUpToTheLimitAndKeepsNobodyWhomTheGraphRefuses)
{
    QuietGame game;
    Spawner([](CrowdSpawner& spawner) {
        spawner.SpawnMethod = CrowdSpawnMethod::SpawnedByPassword;
        spawner.CrowdSpawnPassword = "Choir";
    });
    SimConfig::Instance().CrowdMaxCount = 4;

    MessageSystem::Send(SpawnByPasswordEvent{"Band", 2});
    EXPECT_EQ(ArrivalsIn(game, 20), 0);
    MessageSystem::Send(SpawnByPasswordEvent{"Choir", 6});
    // ArrivalsIn() would not do here, as it removes the guests after each frame and they would
    // never add up to the limit. Six are asked for and four may stay.
    game.Play(7);
    EXPECT_EQ(Passengers().size(), 4u);
    CrowdActor::DespawnAll();

    // With no way on from the entry node, a new guest has nowhere to go and must not be kept. This
    // comes last because the graph stays cut for the rest of the test.
    TheCrowd().CurrentCrowdFlowGraph().TransitNodeIdMap_Cached.Find("Entry")->Outputs.clear();
    MessageSystem::Send(SpawnByPasswordEvent{"Choir", 2});
    EXPECT_EQ(ArrivalsIn(game, 5), 0);
}

TEST(Spawner, AnswersAnAdAndTellsOfEachPassenger)
{
    QuietGame game;
    int told = 0;
    const CrowdSpawner& spawner = Spawner([&](CrowdSpawner& changed) {
        changed.SpawnMethod = CrowdSpawnMethod::SpawnedByAd;
        changed.OnSpawnEvent = [&](CrowdActor&) { ++told; };
    });

    MessageSystem::Send(SpawnAdCrowd{3});
    // One frame is enough for the camera to turn to the wave, but brings just the first of its
    // three guests. The effect is still listed then, and gone once the wave is complete.
    game.Step();
    EXPECT_TRUE(TheSim().MainCamera->IsFocusing());
    EXPECT_EQ(spawner.EffectList().at(0)->SpawnedCustomerCount(), 1);
    game.Play(3);

    EXPECT_EQ(told, 3);
    EXPECT_THAT(spawner.EffectList(), testing::IsEmpty());
}

TEST(Spawner, AndRegionsAreForgottenAsSoonAsTheMapIsLeft)
{
    QuietGame game;
    const CrowdSpawner& spawner = Spawner();
    game.Make(R"({ "components": { "SimArea": {} } })");
    TheCrowd().LevelInit_SimArea();
    ASSERT_NE(TheCrowd().SimArea(), nullptr);

    TheCrowd().LeaveLevelPre(); // the map's objects are there for a while yet
    // These events would normally make a spawner look at its conditions again. After the level is
    // left, they must not unlock it.
    MessageSystem::Send(ConditionUpdateEvent{});
    Buy(game, Zone(Forecourt));
    Buy(game, FacilityOf(BusStop));

    EXPECT_EQ(TheCrowd().SimArea(), nullptr);
    EXPECT_FALSE(spawner.IsUnlocked());
}

TEST(Spawner, DrawsTheKindsByTheirWeightsAndTheVipsApart)
{
    const QuietGame game;
    std::array<int, 5> drawn{};
    // The first 1000 draws are for VIPs and the other 10,000 for ordinary guests, who split 5 : 3
    // : 2. at() throws if an id lies beyond the five counters.
    for (int draw = 0; draw < 11'000; ++draw)
        ++drawn.at(CrowdManager::RandomCrowdActorId(/*isVip=*/draw < 1000));

    const std::array expected{0, 5000, 3000, 2000, 1000};
    // The guest of honour has to match exactly, since no chance is involved. For the others 150 is
    // about three standard deviations: 10,000 draws at one half give a deviation of 50.
    for (size_t kind = 0; kind < drawn.size(); ++kind)
        EXPECT_NEAR(drawn[kind], expected[kind], kind == GuestOfHonour ? 0 : 150) << kind;
}
