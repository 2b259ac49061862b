/*
 * Checks what a single guest does between arriving and despawning: walking by path, region or
 * route, being drawn, animated and given a prop, carrying a bag, and going back to the pool. Most
 * tests start a QuietGame, bring guests in with Arrive, give an order such as MoveTo or SetAi, and
 * then play frames until the result can be read. Orders take effect over the following frames, so
 * the number of steps before a check matters. Despawned guests are used again, which is why
 * several tests look for anything left over from the former life.
 */
#include "crowd/Crowd.h"
#include "crowd/actor/ElbowRoom.h"
#include "crowd/actor/Luggage.h"
#include "crowd/actor/LuggageManager.h"
#include "crowd/ai/CrowdActorAi_GetOffAircraft.h"
#include "crowd/bubbles/CrowdEmojiBubble.h"
#include "crowd/places/CrowdRoute.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/Mesh.h"
#include "platform/scene/Template.h"
#include "rendering/skinned/ActorShadowsManager.h"
#include "rendering/skinned/FastSkinMesh.h"

using namespace Airport;

namespace {

constexpr Vec3 InTheHall{2, 0, 6}, InThePowerYard{-7, 0, 1.5f}; // no path leads into the yard

/// Plays until it stands, and gives every spot on which it has been.
std::vector<Vec3> Trail(TestGame& game, const CrowdActor& actor)
{
    // The starting place goes in first, so the trail is never empty and its back can be read even
    // if the guest doesn't move.
    std::vector<Vec3> trail{actor.ShowPosition()};
    // The condition records a place each time it is asked, before it tests for the end, so the
    // last entry is where the guest came to rest.
    EXPECT_TRUE(game.PlayUntil([&] {
        trail.push_back(actor.ShowPosition());
        return !actor.IsMoving();
    }));
    return trail;
}

// Places are sampled frame by frame, so a walker may step over the exact spot; 0.15 m allows for
// that.
bool Passes(const std::vector<Vec3>& trail, const Vec3& spot)
{
    return std::ranges::any_of(trail, [&](const Vec3& place) { return glm::distance(place, spot) < 0.15f; });
}

// Gives the config's own group, not a copy, so a change reaches whoever plays it. The name must
// exist, as the result of the search is dereferenced unchecked.
ActorAnimGroup& EditGroup(std::string_view name)
{
    return Edit(*SimConfig::Instance().FindActorAnimGroup(name));
}

int EmojisShown()
{
    return static_cast<int>(Host::Current().Scenes().All<CrowdEmojiBubble>(Inactive::No).size());
}

/// Does something in every frame.
class EachFrame final : public CrowdActorAi {
public:
    static EachFrame* New(std::function<void()> action)
    {
        auto& step = TakeFromPool<EachFrame>();
        // The step comes from a pool and may have served before, so its action must be set on each
        // use.
        step._action = std::move(action);
        return &step;
    }

    // The step never reports success, so it goes on until its guest is despawned or given another.
    bool IsSuccess() const override { return false; }
    void Tick() override { _action(); }

private:
    void Init() override { }

    std::function<void()> _action;
};

} // namespace

TEST(Passenger, WalksThroughTheDoorOntoItsPointAndTurnsAsTold)
{
    QuietGame game;
    const Ref<CrowdActor> guest = Arrive({5, 0, -1}, WithBag);
    guest->MoveTo({.TargetPosition = InTheHall, .AccurateEndPosition = true, .EndForward = Vec3(1, 0, 0)});
    game.Play(1);
    EXPECT_EQ(ClipOf(*guest), "WalkBag");

    const std::vector<Vec3> trail = Trail(game, *guest);
    // The wall runs along z = 0, so the place nearest to it is where the guest crossed. A straight
    // line from (5, -1) to (2, 6) would cross at x = 4.57; more than 7 shows that it went round by
    // the door.
    const Vec3 onTheThreshold = std::ranges::min(trail, {}, [](const Vec3& place) { return std::abs(place.z); });
    EXPECT_GT(onTheThreshold.x, 7);
    EXPECT_EQ(guest->Object().Position(), InTheHall);
    EXPECT_NEAR(guest->Object().Forward().x, 1, 1e-4);
    // The walking clip gives way to the standing one a few frames after the guest has stopped.
    game.Step(3);
    EXPECT_EQ(ClipOf(*guest), "StandBag");
}

TEST(Passenger, WalksStraightWhenNoPathIsToBeHad)
{
    QuietGame game;
    // With a single slot, a request that kept its slot after failing would make the next one log
    // an error.
    NavMeshQueryManager::Init(/*jobSlotCount=*/1, 10, 10);
    const Ref<CrowdActor> guest = Arrive(), other = Arrive();
    for (const Vec3& goal : {InThePowerYard, Vec3(-7, 0, -20)}) { // out of reach; far from the mesh
        guest->MoveTo({.TargetPosition = goal});
        EXPECT_TRUE(Passes(Trail(game, *guest), goal));
    }
    EXPECT_THAT(game.Errors(), testing::IsEmpty()); // so the one slot came free each time

    // The first guest takes the one slot, so the second gets none in the same frame. It logs the
    // error and still reaches the hall in a straight line.
    guest->MoveTo({.TargetPosition = AtTheDoor});
    other->MoveTo({.TargetPosition = InTheHall});
    EXPECT_TRUE(game.TookError("没有空余的寻路槽位"));
    EXPECT_TRUE(Passes(Trail(game, *other), InTheHall));

    // A request that names no target ends without a walk.
    other->MoveTo({});
    EXPECT_FALSE(other->IsMoving());
}

TEST(Passenger, IsDrawnAsideOfSomebodyInItsPlaceAndNowhereElse)
{
    QuietGame game;
    ElbowRoom room;
    const Ref<CrowdActor> standing = Arrive(), other = Arrive(), walking = Arrive(InTheHall),
                          reading = Arrive(InTheHall);
    // Only the elbow room runs here, not the game, so the guest told to walk hasn't left its spot
    // when the distances are measured.
    const auto play = [&] {
        for (int frame = 0; frame < 60; ++frame)
            room.Make(Passengers(), TestHost::FrameSeconds);
    };

    walking->MoveTo({.TargetPosition = AtTheDoor});
    play();
    // Two who stand in one place are drawn 0.55 apart. In the hall the one about to walk gives way
    // by 0.3 and the one who stands keeps its place. ShowPosition stays as it was, since only the
    // drawing is moved.
    EXPECT_NEAR(glm::distance(standing->DrawnPosition(), other->DrawnPosition()), 0.55f, 0.01f);
    EXPECT_NEAR(glm::distance(walking->DrawnPosition(), InTheHall), 0.3f, 0.001f);
    EXPECT_EQ(reading->DrawnPosition(), InTheHall) << "who stands doesn't slide";
    EXPECT_EQ(standing->ShowPosition(), AtTheDoor);

    other->Despawn();
    play();
    // With its neighbour gone, the guest is drawn back in its true place, so the shift must fade
    // and not stay.
    EXPECT_EQ(standing->DrawnPosition(), AtTheDoor);
}

TEST(Passenger, CrossesToAnotherRegionBeforeItTakesItsRoute)
{
    QuietGame game;
    // The children are places to cross at, given relative to their region: 15 - 5 = 10 puts the
    // first exit at (10, 0, -5), and -7 + 3 = -4 puts an entry at (-4, 0, 1.5).
    game.Make(R"({ "components": { "SimArea": {} }, "children": [
        { "at": [15, 0, 0], "components": { "BoxShape": { "Size": 30 } }, "children": [{ "at": [[-5, 0, -5], [9, 0, -2]] }] },
        { "at": [-7, 10, 4], "components": { "BoxShape": { "Size": 10 } }, "children": [{ "at": [[3, -10, 4], [3, -10, -2.5]] }] } ] })");
    const auto* route = game.Make(R"({ "components": { "CrowdRoute": {},
        "Splines": { "Splines": [[[-7, 0, 1.5], [-10.2, 0, 1.5]]] } } })")
                            .Get<CrowdRoute>();
    // The areas have just been made, so the crowd must read them in before anybody sets out.
    TheCrowd().LevelInit_SimArea();
    // The spline is 3.2 m long and its points lie 0.5 apart: x = -7, -7.5 and so on to -10 makes
    // seven.
    ASSERT_EQ(route->PosList().size(), 7u);

    const Ref<CrowdActor> guest = Arrive();
    guest->MoveTo({.TargetPosition = route->PosList().front(), .TargetRoute = route});
    const std::vector<Vec3> trail = Trail(game, *guest);

    // A walker covers far less than a metre in a frame, so two neighbouring places further apart
    // than that mark the crossing between regions.
    const auto jump =
        std::ranges::adjacent_find(trail, [](const Vec3& a, const Vec3& b) { return glm::distance(a, b) > 1; });
    ASSERT_NE(jump, trail.end());
    EXPECT_LT(glm::distance(jump[0], Vec3(10, 0, -5)), 0.2f);
    EXPECT_EQ(jump[1], Vec3(-4, 0, 1.5f));
    EXPECT_TRUE(Passes(trail, InThePowerYard));
    EXPECT_NEAR(trail.back().x, -9.5f, 0.06f); // the route's last point but one
}

TEST(Passenger, GetsOffAnAircraftAndBoardsAnotherByTheirRoutes)
{
    QuietGame game;
    const auto& route = *game.Make(R"({ "components": { "CrowdRoute": {},
        "Splines": { "Splines": [[[2, 0, 6], [2, 0, 2]]] } } })")
                             .Get<CrowdRoute>();
    const Ref<CrowdActor> guest = Arrive({2, 0, 8});

    guest->SetAi(CrowdActorAi_GetOffAircraft::New(route));
    // The guest follows the route's own points and asks for no path, so it has nothing to wait
    // for.
    EXPECT_FALSE(guest->IsWaitingForPath());
    EXPECT_TRUE(game.PlayUntil([&] { return guest->Ai()->IsSuccess(); }));
    // The walk counts as done at z = 3, a metre short of the spline's end at 2.
    EXPECT_NEAR(guest->ShowPosition().z, 3, 0.06f);

    guest->SetAi(CrowdActorAi_BoardingExit::New(route));
    // Boarding leads the guest back to the route's first point at z = 6 before it takes the route,
    // though it stands near the other end.
    EXPECT_TRUE(Passes(Trail(game, *guest), route.PosList().front()));
    game.Play(0.6f);
    // The boarding step despawns its guest at the end, which empties this reference.
    EXPECT_FALSE(guest);
}

TEST(Passenger, WalksLikeAnyOtherBeyondTheLimitThatSpawnersKeep)
{
    QuietGame game;
    // Arrive isn't held back by CrowdMaxCount, so the loop can go 50 beyond it. Everybody shares
    // one exact goal, so a guest whose path request was lost or cut short would show in the last
    // check.
    while (std::ssize(Passengers()) < SimConfig::Instance().CrowdMaxCount + 50)
        Arrive()->MoveTo({.TargetPosition = InTheHall, .AccurateEndPosition = true});

    EXPECT_TRUE(game.PlayUntil([] { return CrowdActor::AllActorMoveList().empty(); }));

    for (const CrowdActor* guest : Passengers())
        ASSERT_EQ(guest->Object().Position(), InTheHall) << guest->Object().Name();
}

TEST(Passenger, EachGetsOneTurnAFrameWhoeverComesAndGoes)
{
    QuietGame game;
    std::string turns;
    const auto arrive = [&](
                            char name, std::function<void()> then = [] {}) {
        const Ref<CrowdActor> guest = Arrive();
        // The letter and the action are copied, because arrive's parameters are gone when the turn
        // comes; turns is shared by reference and must outlive the guests.
        guest->SetAi(EachFrame::New([&turns, name, then] {
            turns += name;
            then();
        }));
        return guest;
    };
    Ref<CrowdActor> first = arrive('a'), second, fourth;
    // The action reads second by reference, which is set by the time the first frame runs. It
    // removes a guest who has had its turn and the very one whose turn it is.
    second = arrive('b', [&] {
        first->Despawn();
        second->Despawn();
    });
    arrive('c', [&] {
        // Only the first frame finds fourth alive; in the second the reference is empty, so no
        // further f arrives.
        if (fourth) {
            arrive('f');
            fourth->Despawn();
        }
    });
    fourth = arrive('d');
    arrive('e');

    game.Step(2);

    // First frame: a, then b, who removes both, then c, who brings f and removes d before its
    // turn, then e and the newcomer f. Second frame: c, e, f. Nobody is skipped or asked twice
    // when the list changes under way.
    EXPECT_EQ(turns, "abcefcef");
}

TEST(Passenger, IsDespawnedOnlyOnceWithItsBag)
{
    QuietGame game;
    CrowdActor& gone = *Arrive(AtTheDoor, WithBag);
    const Ref<CrowdActor> memory = gone;
    const Ref<Luggage> bag = gone.CurrentLuggage();
    ASSERT_TRUE(bag);
    gone.MoveTo({.TargetPosition = InTheHall});

    gone.Despawn();
    // A second call must do nothing. If it put the guest into the pool twice, the next two
    // arrivals would be one and the same object.
    gone.Despawn();
    game.Step();

    EXPECT_FALSE(bag);
    EXPECT_THAT(LuggageManager::AllLuggageList(), testing::IsEmpty());
    EXPECT_THAT(CrowdActor::AllActorMoveList(), testing::IsEmpty());
    const Ref<CrowdActor> next = Arrive(), nextButOne = Arrive();
    EXPECT_EQ(next, &gone);
    EXPECT_NE(nextButOne, &gone);
    // The same object lives again as next, yet the old reference stays empty: a reference belongs
    // to one life of the guest and not to its address.
    EXPECT_FALSE(memory);
    EXPECT_FALSE(next->HasLuggage());
}

TEST(Passenger, HandsItsBagToOneWhoHasNone)
{
    QuietGame game;
    const Ref<CrowdActor> giver = Arrive(AtTheDoor, WithBag), taker = Arrive(InTheHall, WithBag);
    Luggage& bag = *giver->CurrentLuggage();
    // Refused, because the taker still has a bag of its own.
    EXPECT_FALSE(taker->EquipLuggage(bag));

    // Starting the taker anew with luggage disabled takes its own bag away and frees its hand.
    taker->Init(WithBag, /*forceDisableLuggage=*/true, /*isNotInit=*/true);
    // The giver has to let go before it despawns, or the bag would go with it.
    giver->HandOverLuggage();
    EXPECT_TRUE(taker->EquipLuggage(bag));
    giver->Despawn();

    EXPECT_TRUE(bag.Object().IsBelow(taker->Object()));
    EXPECT_THAT(LuggageManager::AllLuggageList(), testing::ElementsAre(&bag));
}

TEST(Passenger, ManyWhoPullTheirBagsTakeHardlyMoreDrawCallsThanOneWhoStands)
{
    // Draw calls can only be counted where something is drawn, hence the offscreen host.
    QuietGame game({.Host = {.Kind = HostKind::Offscreen, .ScreenWidth = 90, .ScreenHeight = 195}});
    const auto drawCalls = [&] {
        int fewest = std::numeric_limits<int>::max(); // some frames also draw the map's shadows anew
        for (int frame = 0; frame < 6; ++frame) {
            game.Step();
            Graphics::Current().DrawFrame();
            fewest = std::min(fewest, Graphics::Current().DrawCalls());
        }
        return fewest;
    };
    Arrive(InTheHall, WithBag);
    game.Play(1);
    // This count includes the map and one guest, so the later difference is due to the ten who
    // come after.
    const int forOne = drawCalls();

    for (int more = 0; more < 10; ++more)
        Arrive(InTheHall, WithBag)->MoveTo({.TargetPosition = InTheHall + Vec3(0, 0, 5)});
    game.Step(5);

    EXPECT_LE(drawCalls(), forOne + 1); // none for each bag, and no shadow pass
}

TEST(Passenger, HoldsTheGroupsPropOnceForAsLongAsTheGroupPlays)
{
    QuietGame game;
    EditGroup("Stand").EffectList = {{"ExportBone", {AssetLink<Template>("props/Suitcase")}}};
    const Ref<CrowdActor> guest = Arrive();
    const auto props = [&] { return guest->Object().AllBelow<Luggage>().size(); };

    // Sit is replaced before it begins, and must leave neither a clip nor a second prop behind.
    guest->PlayAnimGroup(&EditGroup("Sit"));
    guest->PlayAnimGroup(&EditGroup("Stand"));
    game.Step(2);
    EXPECT_EQ(ClipOf(*guest), "");
    game.Step();
    EXPECT_EQ(ClipOf(*guest), "Stand");
    // The group moves on to another of its clips, and the prop stays without being added again.
    EXPECT_TRUE(game.PlayUntil([&] { return ClipOf(*guest) == "LookAround"; }, 300));
    EXPECT_EQ(props(), 1u);

    // The new id gives the guest another model while the group goes on, so the prop has to be
    // found below the new one.
    guest->Init(/*crowdActorId=*/3, /*forceDisableLuggage=*/true, /*isNotInit=*/true);
    EXPECT_EQ(guest->CurrentModel()->AllBelow<Luggage>().size(), 1u);

    guest->PlayAnimGroup(&EditGroup("Served"));
    game.Step(3);
    EXPECT_EQ(props(), 0u);

    // The tag makes this clip unfit for the guest. With nothing to play from the group, it keeps
    // the clip it had.
    Edit(*EditGroup("Sit").AnimConfigList[0].Anim).TagList = {"child"};
    guest->PlayAnimGroup(&EditGroup("Sit"));
    game.Step(3);
    EXPECT_EQ(ClipOf(*guest), "Served");
}

TEST(Passenger, PlaysAOneShotGroupAndThenTheOneThatFollows)
{
    QuietGame game;
    const Ref<CrowdActor> guest = Arrive();
    guest->PlayAnimGroup(&EditGroup("Served"), &EditGroup("Sit"));
    game.Step(3);
    // Restarting the clip without a loop gives a known starting moment: it must still run after
    // 1.4 s and have made way for Sit by 1.9 s.
    guest->SkinMesh()->Handle.PlayAnim("Served", {.Loop = false, .Reset = true});

    game.Play(1.4f);
    EXPECT_EQ(ClipOf(*guest), "Served");
    game.Play(0.5f);
    EXPECT_EQ(ClipOf(*guest), "Sit");
}

TEST(Passenger, TurnsSadLaterUnlessItHasGone)
{
    QuietGame game;
    // At 100 the bubble is certain to come, so the test doesn't hang on chance.
    SimConfig::Instance().SadBubbleAppearingProbability = 100;
    const Ref<CrowdActor> staying = Arrive(), leaving = Arrive();
    staying->ShowBubble(CrowdEmojiType::WaitedTooLong);
    leaving->ShowBubble(CrowdEmojiType::WaitedTooLong);
    game.Play(4);
    EXPECT_EQ(EmojisShown(), 0);

    // This guest goes while its bubble is still pending, and the next arrival takes over its
    // figure. One bubble and not two shows that the newcomer doesn't inherit it.
    leaving->Despawn();
    game.Step();
    Arrive(); // in the same figure
    game.Play(2.5f);

    EXPECT_EQ(EmojisShown(), 1);
}

TEST(PathQueries, ElevenAreSearchedInAFrameAndReadInTheNext)
{
    QuietGame game;
    std::vector<NavMeshQueryHandle> requests;
    while (requests.size() < 12)
        requests.push_back(NavMeshQueryManager::AddRequest(AtTheDoor, AtTheDoor + Vec3(1, 0, 0)));
    const auto completed = [&] { return std::ranges::count_if(requests, &NavMeshQueryHandle::IsCompleted); };

    // Tick begins the searches, and their results can be read after Tick_Late.
    NavMeshQueryManager::Tick();
    EXPECT_EQ(completed(), 0);
    requests[0].Release();
    requests[0] = NavMeshQueryManager::AddRequest(AtTheDoor, {-21.5f, 0, 41.4f}); // takes the slot, but not its result
    NavMeshQueryManager::Tick_Late();
    // Eleven of the twelve were searched. The first was released meanwhile, and its result must
    // not go to the new request in the same slot, which leaves ten. The next frame adds the
    // twelfth.
    EXPECT_EQ(completed(), 10);

    game.Step();
    EXPECT_EQ(completed(), 11); // the way to the coffee bar takes several frames
    EXPECT_TRUE(game.PlayUntil([&] { return completed() == 12; }, 2));
}

TEST(Passenger, HurriesForAFlightWithFeetToMatchAndTheNextOneDoesNot)
{
    QuietGame game;
    CrowdActor& guest = *Arrive();
    guest.MoveTo({.TargetPosition = Vec3(3, 0, 9)});
    const auto metresAndStridesInAFrame = [&] {
        // Ten frames let the walk and its clip settle before measuring. The progress is then set
        // to 0, so that what is read after one frame is that frame's share of the stride.
        game.Step(10);
        const Vec3 place = guest.ShowPosition();
        guest.SkinMesh()->Handle.SetAnimProgress(0);
        game.Step();
        return Vec2(glm::distance(place, guest.ShowPosition()), guest.SkinMesh()->Handle.AnimProgress());
    };
    const Vec2 usual = metresAndStridesInAFrame();
    guest.SetBoardingMoveSpeedRate(2);
    guest.SetLeaveTerminalMoveSpeedFactor(1.5f);
    const Vec2 hurried = metresAndStridesInAFrame();
    // The two factors multiply: 2 × 1.5 = 3. The stride must grow by as much as the distance, or
    // the feet would slide.
    EXPECT_NEAR(hurried.x / usual.x, 3, 0.1);
    EXPECT_NEAR(hurried.y / usual.y, 3, 0.1);

    guest.Despawn();
    game.Step();
    ASSERT_EQ(Arrive().Get(), &guest); // from the pool
    // The usual speed again, so neither factor has stayed with the pooled guest.
    EXPECT_FLOAT_EQ(guest.FinalMoveSpeed(), 2.4f);
}

TEST(Passenger, HasAShadowWhileItIsSeenAndTheClerksKeepBusy)
{
    QuietGame game;
    Arrive();
    Arrive()->SetCurrentModelVisible(false);
    game.Step();
    const Mesh& shadows = *game.App().ActorShadowsManager->Object().Get<MeshRenderer>()->SharedMesh();
    // A shadow is a quad of four corners, so four positions mean one shadow: the hidden guest has
    // none.
    EXPECT_EQ(shadows.Data().Positions.size(), 4u);

    const auto& clerk = *FacilityOf(Desk1).Controller()->Object().FirstBelow<FastSkinMesh>();
    EXPECT_FALSE(clerk.Handle.IsAnimEnd());
}
