/*
 * Plays the check-in desk from the guest's side: walking to a point, being served for a set time,
 * paying, and moving up in the line. LineUp brings guests in one by one and StartService goes on
 * until the first is being served; the tests then change the service or the line and read the
 * visit's state. The desk's points and their context are shared by all its guests, so whatever a
 * visit takes there, such as a place or a postponement, must be given back when it ends or its
 * guest is despawned.
 */
#include "crowd/Crowd.h"
#include "crowd/actor/Luggage.h"
#include "crowd/bubbles/CrowdInteractionBubble.h"
#include "crowd/bubbles/SimActorLinesBubble.h"
#include "progression/guides/TutorialManager.h"

using namespace Airport;
using enum CrowdActorAi_InteractionState;

namespace {

/// A desk's service point, then the five slots of its line.
const std::vector<InteractionPoint*>& PointsOfDesk()
{
    return FacilityOf(Desk1).Controller()->GetInteractionPointList();
}

InteractionPointContext& Desk()
{
    return FacilityOf(Desk1).Controller()->GetInteractionPointContext();
}

/// They come to the first desk one after the other. No node moves them on from there.
std::vector<Ref<CrowdActor>> LineUp(TestGame& game, int count)
{
    std::vector<Ref<CrowdActor>> guests;
    while (std::ssize(guests) < count) {
        const Ref<CrowdActor> guest = guests.emplace_back(Arrive({6, 0, 2.2f}));
        guest->SetAi(CrowdActorAi_Interaction::New(*FacilityOf(Desk1).Controller(), /*isTradeSettlement=*/true));
        // The next guest comes only when this one has been given a point, so the order in the list
        // is the order of the line.
        game.PlayUntil([&] { return VisitOf(*guest)->TargetInteractionPoint() != nullptr; });
    }
    return guests;
}

/// For each of the desk's points, the letter of the guest who holds it.
std::string Holders(const std::vector<Ref<CrowdActor>>& guests)
{
    std::string holders;
    for (const InteractionPoint* point : PointsOfDesk()) {
        const CrowdActorAi* holder = point->OccupiedActorAi();
        // The guests are searched by address. The index gives the letter, so the third guest is c;
        // a holder outside the list would show as the letter after the last guest's.
        const auto guest = std::ranges::find(guests, holder ? &holder->Owner() : nullptr, &Ref<CrowdActor>::Get);
        holders += holder ? static_cast<char>('a' + (guest - guests.begin())) : '.';
    }
    return holders;
}

CrowdActorAi_Interaction& StartService(TestGame& game)
{
    // The list of references ends with this line, but the guest lives on in the crowd, so the
    // visit may be returned by reference.
    CrowdActorAi_Interaction& visit = *VisitOf(*LineUp(game, 1)[0]);
    game.PlayUntil([&] { return visit.State() == Interaction; });
    return visit;
}

float SecondsToEndOf(TestGame& game, const CrowdActorAi_Interaction& service)
{
    // Measured on the simulation's own interaction clock, and only until the state changes, so
    // what follows the service, such as paying, isn't counted.
    const float start = TheSim().InteractionTime();
    game.PlayUntil([&] { return service.State() != Interaction; });
    return TheSim().InteractionTime() - start;
}

} // namespace

TEST(Service, TakesTheDesksTimeAndIsPaidOnce)
{
    QuietGame game;
    // It has to listen before the service starts, so that a payment made too early or twice is
    // noticed.
    Heard<TradeSettlementEvent> payments;
    const CrowdActorAi_Interaction& visit = StartService(game);
    const Ref<CrowdInteractionBubble> bubble = visit.InteractionBubble();
    EXPECT_EQ(visit.Owner().ShowPosition(), Vec3(6, 0, 8));

    EXPECT_NEAR(SecondsToEndOf(game, visit), 6, 0.4);
    // The end of the service is not yet the payment: the money is shown first, and the event comes
    // within the next seconds.
    EXPECT_THAT(payments, testing::IsEmpty());
    game.Play(0.7f);
    EXPECT_TRUE(Host::Current().Scenes().Named("SpendMoney")->IsActive());
    game.Play(5);

    EXPECT_TRUE(visit.IsSuccess());
    EXPECT_EQ(payments.size(), 1u);
    EXPECT_FALSE(bubble);
    EXPECT_EQ(ClipOf(visit.Owner()), "Served");
}

TEST(Service, IsShortenedByATapAndByTheBoost)
{
    QuietGame game;
    const CrowdActorAi_Interaction& visit = StartService(game);
    game.Play(0.5f);
    const float before = visit.InteractionProgress();
    game.Tap("AccelerateButton");
    // A tap adds half of the whole service, whatever has passed before.
    EXPECT_NEAR(visit.InteractionProgress() - before, 0.5, 0.02);

    // With about 0.08 done and 0.5 from the tap, some 2.5 of the 6 seconds are left, and the boost
    // halves them to about 1.25. It also doubles the walking speed, from 2.4 to 4.8.
    const float secondsLeft = 6 * (1 - visit.InteractionProgress());
    CrowdActor::ActivateAccelerationEffect();
    EXPECT_NEAR(SecondsToEndOf(game, visit), secondsLeft / 2, 0.05);
    EXPECT_FLOAT_EQ(visit.Owner().FinalMoveSpeed(), 4.8f);
}

TEST(Service, StandsStillWhileItIsPostponed)
{
    QuietGame game;
    SimConfig& config = SimConfig::Instance();
    config.PostponeUnlockLevel = 0;
    config.PostponeProbability = 100;
    config.PostponeDuration = 4;
    // With room for one postponed guest at a time, a second can be postponed later only if the
    // first has given its place back.
    config.MaxCoexistCount_Devzone = config.MaxCoexistCount_Level = 1;

    const CrowdActorAi_Interaction& waitedOut = StartService(game);
    EXPECT_EQ(Zone(CheckIn).PostponeActorCount, 1);
    // The postponement comes on top of the service: 4 + 6 = 10 seconds, less 0.1 for the frames.
    EXPECT_GT(SecondsToEndOf(game, waitedOut), 4 + 6 - 0.1);
    EXPECT_EQ(Zone(CheckIn).PostponeActorCount, 0);
    CrowdActor::DespawnAll();

    EXPECT_TRUE(StartService(game).IsPostpone());
    // This guest goes in the middle of its postponement, so the count, the desk's point and the
    // bubble must be released without the service ending.
    CrowdActor::DespawnAll();
    EXPECT_EQ(Zone(CheckIn).PostponeActorCount, 0);
    EXPECT_EQ(Desk().FixedInteractionCount(), 0);
    EXPECT_THAT(CrowdInteractionBubble::PostponeList(), testing::IsEmpty());
}

TEST(Service, IsNotPostponedWhileAnyRuleSpeaksAgainstIt)
{
    const std::function<void(SimConfig&)> rules[] = {
        [](SimConfig& config) { config.PostponeUnlockLevel = 1000; },
        [](SimConfig& config) { config.MaxCoexistCount_Devzone = 0; },
        [](SimConfig& config) { config.MaxCoexistCount_Level = 0; },
        [](SimConfig& config) { config.PostponeProbability = 0; },
        [](SimConfig&) { TutorialManager::Instance().StartGuide(2); },
    };
    for (const auto& rule : rules) {
        QuietGame game;
        SimConfig& config = SimConfig::Instance();
        config.PostponeUnlockLevel = 0;
        config.PostponeProbability = 100;
        // The rule comes after the settings that make a postponement certain, so it alone can be
        // what prevents it. The message gives the rule's index.
        rule(config);
        EXPECT_FALSE(StartService(game).IsPostpone()) << &rule - rules;
    }
}

TEST(Service, MayHideTheBagInHandUntilItIsOver)
{
    QuietGame game;
    PointsOfDesk()[0]->IsHideLuggageInHandWhenInteraction = true;
    // At a check-in point the bag would be handed in, and the guest would have none left to hide
    // or show.
    PointsOfDesk()[0]->IsCheckInPoint = false;
    CrowdActor& guest = *Arrive({6, 0, 2.2f}, WithBag);
    guest.SetAi(CrowdActorAi_Interaction::New(*FacilityOf(Desk1).Controller(), /*isTradeSettlement=*/false));
    const auto isBagSeen = [&] { return guest.CurrentLuggage()->Root->IsActive(); };

    game.PlayUntil([&] { return VisitOf(guest)->State() == Interaction; });
    EXPECT_FALSE(isBagSeen());
    game.PlayUntil([&] { return VisitOf(guest)->IsSuccess(); });
    EXPECT_TRUE(isBagSeen());
}

TEST(Service, CanBePausedAndTellsWhenItIsOver)
{
    QuietGame game;
    CrowdActorAi_Interaction& visit = StartService(game);
    int ends = 0;
    visit.OnInteractionSuccess = [&] { ++ends; };
    visit.IsPauseRemainderInteractionTime = true;
    // Longer than the whole service of 6 s, yet the guest is still at the desk, and the full 6 s
    // remain once the pause is over.
    game.Play(10);
    EXPECT_EQ(Desk().FixedInteractionCount(), 1);

    visit.IsPauseRemainderInteractionTime = false;
    EXPECT_NEAR(SecondsToEndOf(game, visit), 6, 0.1);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(Desk().FixedInteractionCount(), 0);
}

TEST(Service, InABoothHidesTheGuestAndAMovingThingCarriesIt)
{
    QuietGame game;
    InteractionPoint& booth = *PointsOfDesk()[0];
    SceneObject& belt = game.Make(R"({ "name": "Belt", "at": [6, 0, 7] })");
    belt.SetParent(&booth.Object());
    booth.HideOnInteraction = true;
    booth.KeepRelativePositionTargetList = {{"Belt"}};
    booth.ObjectShowDuringInteraction = game.Make("{}");
    booth.InteractionEndPosition = game.Make(R"({ "at": [4, 0, 10] })");
    // The point's fields were changed after the desk was set up, so it is set up again; this also
    // hides the object that is shown during the service.
    Desk().Init(*FacilityOf(Desk1).Controller());
    EXPECT_FALSE(booth.ObjectShowDuringInteraction->IsActive());

    const CrowdActorAi_Interaction& visit = StartService(game);
    CrowdActor& guest = visit.Owner();
    belt.SetPlace({7, 0, 7}, FromEuler({0, 90, 0}));
    game.Step(10);
    EXPECT_FALSE(guest.CurrentModel()->IsActive());
    EXPECT_TRUE(booth.ObjectShowDuringInteraction->IsActive());
    // The guest stood at (6, 0, 8), one metre ahead of the belt. A quarter turn makes that (1, 0,
    // 0), and added to the belt's new place (7, 0, 7) it gives (8, 0, 7).
    EXPECT_LT(glm::distance(guest.Object().Position(), Vec3(8, 0, 7)), 0.01f);

    game.PlayUntil([&] { return visit.IsSuccess(); });
    // The place and the model are checked with the step taken away, since what was hidden or moved
    // for the service must not outlast it.
    guest.SetAi(nullptr);
    EXPECT_EQ(guest.Object().Position(), Vec3(4, 0, 10));
    EXPECT_TRUE(guest.CurrentModel()->IsActive());
    EXPECT_FALSE(booth.ObjectShowDuringInteraction->IsActive());
}

TEST(Line, MovesUpInOrderPastASlotThatIsSwitchedOff)
{
    QuietGame game;
    PointsOfDesk()[2]->SwitchOn(false);
    Desk().UpdateCount();

    const auto guests = LineUp(game, 5);
    // The third point is off and stays empty, so five guests fill the line and nobody else can
    // enter.
    EXPECT_EQ(Holders(guests), "ab.cde");
    EXPECT_FALSE(Desk().CanEnter());

    guests[0]->Despawn();
    // When a leaves, each moves up one usable place, and c goes from the fourth point to the
    // second, past the one switched off. When d leaves, only e behind it moves.
    EXPECT_EQ(Holders(guests), "bc.de.");
    guests[3]->Despawn();
    EXPECT_EQ(Holders(guests), "bc.e..");
    EXPECT_EQ(Desk().AiCount(), 3);
}

TEST(Line, WaitsAtAClosedDeskAndTakesTheNewestOfThoseWhoStandAround)
{
    QuietGame game;
    // The last three points become places to stand around in, which leaves two slots in line
    // behind the service point.
    for (const int slot : {3, 4, 5})
        PointsOfDesk()[slot]->Type = InteractionPointType::Area;
    Desk().UpdateCount();
    Desk().SetCanToFixed(false);

    const auto guests = LineUp(game, 5);
    // While the desk is closed its service point stays free, and a and b wait in the two slots.
    // Where the others stand is left open, so only the beginning is compared.
    EXPECT_THAT(Holders(guests), testing::StartsWith(".ab"));
    Desk().SetCanToFixed(true);
    // a goes to the desk, b moves up, and the slot that comes free goes to e, the last to arrive,
    // and not to c or d.
    EXPECT_THAT(Holders(guests), testing::StartsWith("abe"));

    Desk().SetCanToFixed(false);
    guests[0]->Despawn();
    // Closed again, the desk lets a go but calls nobody: b and e keep their slots.
    EXPECT_THAT(Holders(guests), testing::StartsWith(".be"));
}

TEST(Speech, AContainerSaysOneLineAndThenRests)
{
    QuietGame game;
    const Ref<CrowdActor> guest = Arrive();
    const auto bubblesAfterAsking = [&](int containerId) {
        TheCrowd().Lines().TriggerSimActorLine(*guest->UIBubbleRoot, containerId, /*actorLineGroupId=*/1);
        return Host::Current().Scenes().All<SimActorLinesBubble>(Inactive::No).size();
    };

    EXPECT_EQ(bubblesAfterAsking(1), 1u);
    // The same container is still resting and adds no bubble, while another one isn't bound by
    // that rest. Asking for 99 adds none either.
    EXPECT_EQ(bubblesAfterAsking(1), 1u);
    EXPECT_EQ(bubblesAfterAsking(2), 2u);
    EXPECT_EQ(bubblesAfterAsking(99), 2u);
    game.Play(14);
    // By 14 s both bubbles have gone but the container still rests. At 41 s it speaks again, so
    // its rest ends somewhere between the two.
    EXPECT_EQ(bubblesAfterAsking(1), 0u);

    game.Play(27);
    EXPECT_EQ(bubblesAfterAsking(1), 1u);
}
