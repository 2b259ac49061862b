/*
 * Tests how passengers are handed from node to node of the crowd's flow graph. Most tests put a
 * small graph in place of the first map's before launch, bring guests to its "Entry" and then look
 * at who stands where and who is leaving. An output that refuses a guest passes the choice to the
 * next one, which is why "Out" and "Shut" stand at the end of the written graphs: they fix whether
 * a guest who is handed on gets away. The later tests use the game's own graph, switch maps or
 * change zones in mid-game.
 */
#include "crowd/Crowd.h"
#include "crowd/bubbles/CrowdEmojiBubble.h"
#include "crowd/bubbles/SimActorLinesBubble.h"
#include "crowd/graph/WaitingNodes.h"
#include "crowd/places/CrowdRoute.h"
#include "platform/content/Assets.h"
#include "platform/content/ContentValue.h"

#include <map>

using namespace Airport;
using testing::HasSubstr;

namespace {

// As many as the waiting hall holds; the tests below fill it to exactly this number.
constexpr int StandingPlaces = 8;

/// The node "Entry" with these outputs, then those nodes, then "Out", which takes everybody, and "Shut", nobody.
std::string GraphText(const std::string& entryOutputs, const std::string& nodes = "")
{
    // The outputs are quoted names parted by commas. Extra nodes must end with a comma, because
    // "Out" follows them directly.
    return R"({ "Kind": "CrowdFlowGraph", "Nodes": [
        { "Name": "Entry", "Kind": "CrowdFlowNode_Transit", "StateId": "Entry", "Outputs": [)"
        + entryOutputs + "] }, " + nodes + R"(
        { "Name": "Out", "Kind": "CrowdFlowNode_ExitSimScene", "ExitRouteGroupId": "Exit" },
        { "Name": "Shut", "Kind": "CrowdFlowNode_InteractionPointQueue" } ] })";
}

TestGameOptions WithGraph(const std::string& entryOutputs, const std::string& nodes = "")
{
    // The texts are captured by value, since the function runs at launch, after these parameters
    // are gone.
    return {.BeforeLaunch = [=](Host& host) { host.Assets().Add("graphs/map-1", GraphText(entryOutputs, nodes)); }};
}

CrowdFlowNode& Entry()
{
    // Looked up on each call, because the current graph belongs to the map being played.
    return *TheCrowd().CurrentCrowdFlowGraph().TransitNodeIdMap_Cached.Find("Entry");
}

std::vector<Ref<CrowdActor>> Enter(int count)
{
    std::vector<Ref<CrowdActor>> guests;
    // The guest is stored before it tries to enter, so one that is refused fails the test but is
    // still in the result, and the loop ends.
    while (std::ssize(guests) < count)
        EXPECT_TRUE(Entry().TryEnter(*guests.emplace_back(Arrive())));
    return guests;
}

int CountAt(const SimObjectModel& place)
{
    return place.Controller()->GetInteractionPointContext().AiCount();
}

} // namespace

TEST(CrowdFlow, OutputsAreShuffledOrDrawnWithinTheirRuns)
{
    using enum ExecutePortType;
    struct Case {
        std::vector<ExecutePort> Outputs;
        std::map<std::string, double> ShareOfOrders;
    };
    // Random outputs change places only within an unbroken run: in the first case 1 and 2 may
    // swap, while in the second each stands alone and nothing moves. Weights of 1 and 3 put the
    // second output first in three of four draws. Weights of 0 come last, in their written order.
    const Case cases[] = {
        {{{Sequence}, {Random}, {Random}, {Sequence}}, {{"0123", 0.5}, {"0213", 0.5}}},
        {{{Random}, {Sequence}, {Random}}, {{"012", 1}}},
        {{{WeightRandom, 1}, {WeightRandom, 3}}, {{"01", 0.25}, {"10", 0.75}}},
        {{{WeightRandom, 0}, {WeightRandom, 0}, {WeightRandom, 2}}, {{"201", 1}}},
    };

    const TestHost host;
    for (const Case& tried : cases) {
        CrowdFlowNode node;
        node.Outputs = tried.Outputs;
        std::map<std::string, double> shares;
        for (int draw = 0; draw < 2000; ++draw) {
            std::vector<const ExecutePort*> order;
            node.GenerateExecutePortList(order);
            std::string indices;
            // The ports point into the node's own Outputs, so the distance from its start is the
            // index.
            for (const ExecutePort* port : order)
                indices += std::to_string(port - node.Outputs.data());
            shares[indices] += 1.0 / 2000;
        }
        // Compared first, because looking up a missing order below would add it.
        EXPECT_EQ(shares.size(), tried.ShareOfOrders.size());
        // Over 2000 draws a share of 0.5 strays by about 0.011, so 0.04 leaves ample room.
        for (const auto& [order, share] : tried.ShareOfOrders)
            EXPECT_NEAR(shares[order], share, 0.04) << order;
    }
}

TEST(CrowdFlow, AGraphWithAnOpenPortIsRefusedWhenItIsLoaded)
{
    QuietGame game;
    // Adding only stores the text; the error comes when Find reads it. The hall names no output
    // for those who leave it.
    game->Assets().Add(
        "graphs/open", GraphText("", R"({ "Name": "Hall", "Kind": "CrowdFlowNode_CrowdGatherDevZone" },)"));
    EXPECT_THAT([&] { game->Assets().Find<CrowdFlowGraph>("graphs/open"); },
        testing::ThrowsMessage<ContentError>(HasSubstr("没有配置离开端口")));
}

TEST(CrowdFlow, JumpsFindTheirNodeAndPlacesWithoutPointsLetEverybodyThrough)
{
    // "Lost" finds no node, so the guest falls through to "Jump", which takes the first of the two
    // nodes with the group "Stops". There is no bus stop and no place in the power zone, "Shut"
    // refuses, and so the guest ends at "Desks". Had the jump chosen "Twin", everybody would have
    // left through "Out".
    QuietGame game(WithGraph(R"("Lost", "Jump")", R"(
        { "Name": "Lost", "Kind": "CrowdFlowNode_GoTo", "Type": "Transit", "TransitStateId": "Nowhere" },
        { "Name": "Jump", "Kind": "CrowdFlowNode_GoTo", "Type": "FacilityGroup", "FacilityGroupId": "Stops" },
        { "Name": "Stops", "Kind": "CrowdFlowNode_FacilityGroup", "FacilityGroupId": "Stops", "TypeList": ["Bus"], "Outputs": ["Yard"] },
        { "Name": "Twin", "Kind": "CrowdFlowNode_FacilityGroup", "FacilityGroupId": "Stops", "Outputs": ["Out"] },
        { "Name": "Yard", "Kind": "CrowdFlowNode_DevZone", "Type": "Power", "Outputs": ["Shut", "Desks"] },
        { "Name": "Desks", "Kind": "CrowdFlowNode_FacilityGroup", "TypeList": ["HallSeat", "CheckInCounter"] },)"));

    // The two desks take 12 and the seats 3 more, so the sixteenth guest finds nothing free.
    Enter(12);
    EXPECT_EQ(CountAt(FacilityOf(Desk1)) + CountAt(FacilityOf(Desk2)), 12); // the third isn't built
    Enter(3);
    EXPECT_EQ(CountAt(FacilityOf(Seats1)), 3); // what stands in the waiting zone comes last

    const Ref<CrowdActor> oneTooMany = Arrive();
    EXPECT_FALSE(Entry().TryEnter(*oneTooMany));
    // A refusal leaves the guest untouched, without a task.
    EXPECT_EQ(oneTooMany->Ai(), nullptr);
}

TEST(CrowdFlow, ANewcomerPushesTheLongestWaitingOutOfAFullHall)
{
    // Both kinds of node that can stand for the hall have to behave alike.
    for (const char* hall : {R"({ "Name": "Hall", "Kind": "CrowdFlowNode_CrowdGatherDevZone", "ExitOutput": "Out" },)",
             R"({ "Name": "Hall", "Kind": "CrowdFlowNode_DevZone", "Type": "Waiting", "Outputs": ["Shut"] },)"}) {
        QuietGame game(WithGraph(R"("Hall")", hall));
        // Eight guests fill the hall. Once the first is gone, the first of the two newcomers takes
        // the free place and the second pushes out guests[1], who has now waited longest.
        const auto guests = Enter(StandingPlaces);

        // One goes, and its step is used again by somebody who isn't this node's.
        guests[0]->Despawn();
        const Ref<CrowdActor> stranger = Arrive();
        stranger->SetAi(CrowdActorAi_Interaction::New(*FacilityOf(Desk1).Controller(), false));
        Enter(2);

        EXPECT_TRUE(IsLeaving(*guests[1])) << hall;
        EXPECT_EQ(std::ranges::count_if(Passengers(), [](auto* guest) { return IsLeaving(*guest); }), 1);
        EXPECT_EQ(CountAt(Zone(WaitingHall)), StandingPlaces);
    }
}

TEST(CrowdFlow, AFullHallWhoseExitRefusesStaysAsItIs)
{
    QuietGame game(WithGraph(
        R"("Hall")", R"({ "Name": "Hall", "Kind": "CrowdFlowNode_CrowdGatherDevZone", "ExitOutput": "Shut" },)"));
    auto& hall = *TheCrowd().CurrentCrowdFlowGraph().CrowdGatherDevZoneNodeMap_Cached.Find(DevZoneType::Waiting);
    const auto guests = Enter(StandingPlaces);

    // The hall is full and its only way out is "Shut", so nobody can be pushed out to make room.
    EXPECT_FALSE(Entry().TryEnter(*Arrive()));

    EXPECT_EQ(CountAt(Zone(WaitingHall)), StandingPlaces);
    // Here the take gives the last guest who came in and strikes it off the waiting list, so 8
    // become 7.
    EXPECT_EQ(hall.RandomTakeWaitActor(), guests.back());
    EXPECT_EQ(hall.WaitingCount(), StandingPlaces - 1);
}

TEST(CrowdFlow, TheHallAndItsSeatsCanBeFilledAndClearedOnDemand)
{
    QuietGame game;
    const CrowdFlowGraph& graph = TheCrowd().CurrentCrowdFlowGraph();
    auto& hall = *graph.CrowdGatherDevZoneNodeMap_Cached.Find(DevZoneType::Waiting);
    auto& seats = *graph.CrowdGatherFacilityGroupNodeMap_Cached.Find(FacilityType::HallSeat);
    const auto leaving = [] {
        return std::ranges::count_if(Passengers(), [](auto* guest) { return IsLeaving(*guest); });
    };
    // No gathering node serves the power zone, and asking for one is an error and not a silent no.
    EXPECT_THROW(TheCrowd().SpawnActorToDevZone(DevZoneType::Power, 1), std::runtime_error);

    // Ten are made for eight places, so two are sent off at once. With the one on the seats,
    // clearing both later gives 8 + 1 + 2 = 11 who are leaving.
    TheCrowd().SpawnActorToDevZone(DevZoneType::Waiting, StandingPlaces + 2);
    seats.InitSpawnActor(1);
    EXPECT_EQ(hall.WaitingCount(), StandingPlaces);
    EXPECT_EQ(leaving(), 2);

    hall.ClearCrowd(*Zone(WaitingHall).Controller());
    seats.ClearCrowd(*FacilityOf(Seats1).Controller());
    EXPECT_EQ(leaving(), StandingPlaces + 3);
}

TEST(CrowdFlow, AZoneThatStartsItsUpgradeSendsItsGuestsAway)
{
    QuietGame game(
        WithGraph(R"("Food")", R"({ "Name": "Food", "Kind": "CrowdFlowNode_Facility", "Type": "OrderPickup" },)"));
    UnlockFood(game);
    Buy(game, Zone(Food));
    // The food zone's first level takes 20, so 21 sees it finished.
    game.Play(21);
    const auto guests = Enter(3);
    // Waits until one of the first two has been served, so that the upgrade meets guests at
    // different stages of their visit.
    game.PlayUntil([&] { return VisitOf(*guests[0])->IsSuccess() || VisitOf(*guests[1])->IsSuccess(); });

    Buy(game, Zone(Food));

    EXPECT_EQ(CountAt(FacilityOf(FoodCounter)), 0);
    EXPECT_FALSE(Entry().TryEnter(*Arrive()));
    // The one who remains is the guest refused just above, who has no task and therefore stays.
    EXPECT_TRUE(game.PlayUntil([] { return Passengers().size() == 1; })); // by the nearest way out, as none is named
}

TEST(CrowdFlow, WithoutAWayOutThoseWhoLeaveGoAtOnce)
{
    QuietGame game;
    for (CrowdRoute* route : Host::Current().Scenes().All<CrowdRoute>())
        route->SwitchOn(false);
    // The node stands alone, outside any graph. With all routes off and an unknown group it still
    // takes the guest, and removes it at once without waiting for the emoji task.
    CrowdFlowNode_ExitSimScene exit;
    exit.ExitRouteGroupId = "Roof";
    exit.TaskList = {{CrowdEmojiType::Sad}};

    EXPECT_TRUE(exit.TryEnter(*Arrive()));

    EXPECT_THAT(Passengers(), testing::IsEmpty());
}

TEST(CrowdFlow, AMapThatWasPlayedBeforeStartsWithPeopleOnItsPoints)
{
    TestGame game;
    game.Play(40);
    // The Ref empties when the passenger is removed, which shows that a switch clears the old map.
    const Ref<CrowdActor> formerGuest = Passengers().front();
    game.SwitchMap(2);
    EXPECT_FALSE(formerGuest);
    EXPECT_EQ(CountAt(Zone(204)), 0); // a first visit
    EXPECT_TRUE(game.PlayUntil([] { return !Passengers().empty(); }));

    game.SwitchMap(1);

    // 40 to 70 % of 8 is 3.2 to 5.6, so 3 to 6 allows for rounding either way.
    EXPECT_THAT(CountAt(Zone(WaitingHall)), testing::AllOf(testing::Ge(3), testing::Le(6))); // 40 to 70 % of 8
    EXPECT_GT(CountAt(FacilityOf(Seats1)), 0);
    EXPECT_GE(CountAt(FacilityOf(Desk1)) + CountAt(FacilityOf(Desk2)), 3);
    for (const CrowdActor* guest : Passengers())
        EXPECT_TRUE(guest->IsMoving() || guest->CurrentAnim()) << guest->Object().Name();
}

TEST(CrowdFlow, NobodyIsMadeForAHallThatIsBeingUpgraded)
{
    // Long enough for the upgrade to be still running after both switches, as the ASSERT below
    // makes sure.
    TestGame game({.BeforeLaunch = [](Host&) { EditZoneLevels(WaitingHall)[1].UpgradeTime = 600; }});
    game.Play(1);
    Buy(game, Zone(WaitingHall));
    game.SwitchMap(2);
    game.SwitchMap(1);

    ASSERT_TRUE(Zone(WaitingHall).IsUpgrading());
    // Guests made for a closed hall would be on their way out straight away, so nobody may be
    // leaving.
    EXPECT_TRUE(std::ranges::none_of(Passengers(), [](const CrowdActor* guest) { return IsLeaving(*guest); }));
}

TEST(CrowdFlow, AZoneServesAtItsOwnPointsAndHandsOn)
{
    TestGameOptions options = WithGraph(R"("Lounge")",
        R"({ "Name": "Lounge", "Kind": "CrowdFlowNode_DevZone", "Type": "VIPLounge", "IsTradeSettlement": true, "Outputs": ["Out"] },)");
    // The capture copies the earlier function before the new one takes its place, so the graph is
    // still added and the call doesn't end in itself.
    options.BeforeLaunch = [addGraph = options.BeforeLaunch](Host& host) {
        addGraph(host);
        Edit(TableManager::Tables().TbDevZone.Get(WaitingHall)).Type = DevZoneType::VIPLounge;
    };
    QuietGame game(options);
    InteractionPointOwner& lounge = *Zone(WaitingHall).Controller();
    for (InteractionPoint* point : lounge.GetInteractionPointList())
        point->Type = InteractionPointType::Fixed;
    Zone(WaitingHall).MaxCrowdCount = 1;
    // The context is set up once more so that it works with the changed points and the limit of 1.
    lounge.GetInteractionPointContext().Init(lounge);

    const auto guests = Enter(1);
    EXPECT_EQ(CountAt(Zone(WaitingHall)), 1);
    EXPECT_TRUE(game.PlayUntil([&] { return IsLeaving(*guests[0]); }));
    // Arrivals start at z -2, so this shows that the guest walked into the hall and wasn't passed
    // on at the door.
    EXPECT_GT(guests[0]->ShowPosition().z, 23); // in the hall
}

TEST(CrowdFlow, AWaitingZoneKeepsOnlyThoseWhoseWaitOnASeatIsOver)
{
    QuietGame game(WithGraph(
        R"("Hall")", R"({ "Name": "Hall", "Kind": "CrowdFlowNode_DevZone", "Type": "Waiting", "Outputs": ["Out"] },)"));
    // An ordinary guest is handed straight on to "Out"; only the flag set below makes the zone
    // keep somebody.
    EXPECT_TRUE(IsLeaving(*Enter(1)[0]));

    CrowdActor& fromASeat = *Arrive();
    fromASeat.SittWaitTimeout = true;
    Entry().TryEnter(fromASeat);
    EXPECT_EQ(CountAt(Zone(WaitingHall)), 1);
}

TEST(CrowdFlow, GuestsSpeakAtTheDeskAndShowWhyTheyAreTurnedAway)
{
    QuietGame game;
    Enter(1);
    EXPECT_TRUE(game.PlayUntil([&] { return game->Scenes().First<SimActorLinesBubble>(Inactive::No) != nullptr; }));

    EXPECT_EQ(game->Scenes().First<CrowdEmojiBubble>(Inactive::No), nullptr);
    // More guests than the map has room for, so the last is turned away.
    ASSERT_TRUE(IsLeaving(*Enter(20).back()));
    EXPECT_TRUE(game.PlayUntil([&] { return game->Scenes().First<CrowdEmojiBubble>(Inactive::No) != nullptr; }, 5));
}

TEST(CrowdFlow, WhoHasSatOutTheWaitIsMarkedOnBeingHandedOn)
{
    QuietGame game(WithGraph(R"("Seats")",
        R"({ "Name": "Seats", "Kind": "CrowdFlowNode_FacilityGroup", "TypeList": ["HallSeat"], "Outputs": ["Out"] },)"));
    const auto guests = Enter(1);
    EXPECT_FALSE(guests[0]->SittWaitTimeout);
    // The mark is set on the way out of the seat, not on arrival, and it is what lets a waiting
    // zone keep the guest in the test before last.
    ASSERT_TRUE(game.PlayUntil([&] { return IsLeaving(*guests[0]); }, 300));
    EXPECT_TRUE(guests[0]->SittWaitTimeout);
}
