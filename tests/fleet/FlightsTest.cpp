#include "fleet/Flights.h"

#include "crowd/boarding/AircraftBoardingAiFlow.h"
#include "fleet/flights/AircraftActor.h"
#include "fleet/flights/BoardingLadderActor.h"
#include "orders/doubleincome/DoubleIncomeManager.h"
#include "platform/graphics/Mesh.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"
#include "sim/zones/AirportTerminalZone.h"
#include "sim/zones/BoardingGateFacility.h"

#include <fmt/format.h>

#include <set>

using namespace Airport;
using enum FlightShiftPhase;

namespace {

size_t AircraftInSight(TestGame& game)
{
    return std::ranges::count_if(
        game->Scenes().All<AircraftActor>(), [](const AircraftActor* actor) { return actor->Object().IsActive(); });
}

bool Hears(TestGame& game, std::string_view sound)
{
    return std::ranges::any_of(game->Scenes().All<SoundSource>(),
        [&](const SoundSource* source) { return source->IsPlaying() && source->Clip->Address() == sound; });
}

/// Whether any part of the one lies in the box around the other.
bool Pokes(const AircraftActor& one, const AircraftActor& other)
{
    const auto bodyOf = [](const AircraftActor& aircraft) { return aircraft.Object().FirstBelowNamed("Body"); };
    const SceneObject &own = *bodyOf(one), &others = *bodyOf(other);
    if (glm::distance(own.Position(), others.Position()) > 26)
        return false;
    const Bounds box = others.Get<MeshRenderer>()->SharedMesh()->LocalBounds();
    return std::ranges::any_of(own.Get<MeshRenderer>()->SharedMesh()->Data().Positions, [&](const Vec3& corner) {
        const Vec3 point = others.PointToLocal(own.PointToWorld(corner));
        return glm::clamp(point, box.Min, box.Max) == point;
    });
}

} // namespace

TEST(Flights, AScheduledAircraftSurvivesAKillFliesAndPaysOnce)
{
    TestGame game({.Save = "ten-minutes"});
    ASSERT_TRUE(TheSchedule().AssignAircraftToScheduleTable(111, Terminal1, TheSchedule().NextShiftIndex()));
    TheSchedule().ApplyCurrentLevelScheduleToArchive();
    game.KillAndRestart();

    Heard<AircraftActionEarningEventData> paid;
    game.Play(160);

    ASSERT_EQ(paid.size(), 1u);
    EXPECT_GT(paid[0].PassengerNumber, 0);
    EXPECT_EQ(paid[0].FinalCash, paid[0].PassengerNumber * 36 + 200); // 30 a ticket, a fifth more for the specialty
    EXPECT_FALSE(TheSchedule().IsAnyAircraftExist());
}

TEST(Flights, TenGuestsGetOffAndAFullLoadIsAboardBeforeTheDoorShuts)
{
    for (const int id : {Terminal1, Terminal2, 209, 210, 211}) {
        SCOPED_TRACE(id);
        TestGame game;
        game.ReachRating(150);
        if (id > 200)
            game.SwitchMap(2);
        BuyEverything(game);
        ASSERT_TRUE(PlayUntilPhase(game, PassengerBoarding));
        game.Play(120); // fills the seats, whose guests set out last
        game.App().AircraftManager().GetAircraftModel(421)->AttributeCurrent.PassengerCapacity = 99;
        LoadSchedule({{id, EveryHour(421)}});
        ASSERT_TRUE(PlayUntilPhase(game, FlightLanding));
        TheCrowd().SpawnActorToDevZone(DevZoneType::Waiting, 25);
        const auto& terminal = dynamic_cast<AirportTerminalZone&>(*Zone(id).RefController());

        ASSERT_TRUE(PlayUntilPhase(game, PassengerLeaving));
        const AircraftActor& aircraft = *game->Scenes().First<AircraftActor>();
        const Vec3 door = aircraft.transDoor->Position();
        EXPECT_TRUE(terminal.LadderActor->Object().IsActive());
        EXPECT_LT(glm::distance(door, terminal.LadderActor->Object().Position() + Vec3(0, 2.631f, 0)), 0.6f);

        std::vector<Ref<CrowdActor>> arrived, boarding;
        const auto noteThoseOnTheLadder = [&](std::vector<Ref<CrowdActor>>& seen) {
            for (CrowdActor* guest : Passengers())
                if (guest->ShowPosition().y > 1 && std::ranges::count(seen, guest, &Ref<CrowdActor>::Get) == 0)
                    seen.emplace_back(guest);
        };
        const auto isGone = [](const Ref<CrowdActor>& guest) { return !guest; };
        bool haveAllWalkedIn = false; // asked before the door shuts, which takes in the stragglers
        for (; TheSchedule().CurrentShiftRunner()->CurrPhase() < FlightQueueToLeave; game.Step()) {
            noteThoseOnTheLadder(
                TheSchedule().CurrentShiftRunner()->CurrPhase() < PassengerBoarding ? arrived : boarding);
            haveAllWalkedIn = std::ranges::all_of(boarding, isGone);
        }
        EXPECT_EQ(arrived.size(), 10u);
        EXPECT_GT(boarding.size(), 20u);
        EXPECT_TRUE(haveAllWalkedIn);
        EXPECT_EQ(TheSchedule().GetBoardingPassengerNumber(id), std::ssize(boarding));

        EXPECT_TRUE(game.PlayUntil([&] { return std::ranges::all_of(arrived, isGone); }, 60));
    }
}

TEST(Flights, NobodyClimbsALadderThatHasGoneHoweverLongTheFrames)
{
    TestGame game;
    LoadSchedule({{Terminal1, EveryHour(421)}});
    const auto& terminal = dynamic_cast<AirportTerminalZone&>(*Zone(Terminal1).RefController());
    Heard<AircraftActionEarningEventData> paid;

    for (; paid.size() < 3; game->Step(0.3f))
        for (const CrowdActor* guest : Passengers())
            ASSERT_TRUE(guest->ShowPosition().y < 0.5f || terminal.LadderActor->Object().IsActive());
    EXPECT_GT(paid.back().PassengerNumber, 0);
}

TEST(Flights, TheLargestAircraftNeverTouchWhenAllTerminalsFly)
{
    for (const int mapId : {1, 2}) {
        TestGame game;
        game.ReachRating(150);
        if (mapId == 2)
            game.SwitchMap(2);
        BuyEverything(game);
        LoadSchedule({{Terminal1, EveryHour(421)}, {Terminal2, EveryHour(422)}, {209, EveryHour(421)},
            {210, EveryHour(422)}, {211, EveryHour(423)}});

        std::set<std::string> crashes;
        size_t mostAircraft = 0;
        for (int frame = 0; frame < 140 * 30; ++frame) {
            game.Step();
            const std::vector<AircraftActor*> aircraft = game->Scenes().All<AircraftActor>(Inactive::No);
            mostAircraft = std::max(mostAircraft, aircraft.size());
            for (const AircraftActor* one : aircraft)
                for (const AircraftActor* other : aircraft)
                    if (one != other && Pokes(*one, *other))
                        crashes.insert(fmt::format("{} and {} at minute {}", one->Object().Name(),
                            other->Object().Name(), TheSim().SimTimeMinute()));
        }
        EXPECT_GT(mostAircraft, static_cast<size_t>(mapId));
        EXPECT_THAT(crashes, testing::IsEmpty()) << "map " << mapId;
    }
}

TEST(Flights, PayMoreWithTheSpecialtyAManagerAndDoubleIncome)
{
    QuietGame game;
    const AircraftModel& aircraft = *game.App().AircraftManager().GetAircraftModel(111);
    const auto tickets = [&](int terminalId) {
        return FlightScheduleManager::EvaluateBaseAircraftActionIncome(aircraft, terminalId, 7)
            - Zone(terminalId).TotalSettlementAmount;
    };
    EXPECT_EQ(tickets(Terminal2), 210);
    EXPECT_EQ(tickets(Terminal1), 252); // its specialty

    game.Account().AddEmployeeBuff(2); // a tenth more
    game.ReachRating(22);
    game.SetBalance(GameCurrencyType::AdTicket, 1);
    game.App().DoubleIncomeManager().TryActivate();
    LoadSchedule({{Terminal1, EveryHour(111)}});
    const FlightIncome day = TheSchedule().EvaluateFinalAircraftIncomeEstimated();
    EXPECT_EQ(day.WithoutDoubleIncome, 24 * 616); // ten seats
    EXPECT_EQ(day.Total, 24 * 616 * 2);

    TheCrowd().SpawnActorToDevZone(DevZoneType::Waiting, 7);
    ASSERT_TRUE(PlayUntilPhase(game, FlightQueueToLeave));
    EXPECT_EQ(TheSchedule().GetTerminalCurrentActionIncome(Terminal1, /*isEstimate=*/true), 616 * 2);
    EXPECT_EQ(TheSchedule().GetTerminalCurrentActionIncome(Terminal1, /*isEstimate=*/false), 497 * 2);
    const int64_t before = game.Cash();
    game.Play(20);
    EXPECT_EQ(game.Cash() - before, 497 * 2); // 497.2, floored before it is doubled
}

TEST(Flights, AnHourWithoutOneIsPointedOut)
{
    QuietGame game;
    LoadSchedule({{Terminal1, EveryHour(111)}}); // the second terminal has none, but isn't built
    const auto isPointedOut = [&] { return game.IsShown("NoFlightHint/TextHint"); };
    game.Play(20);
    EXPECT_FALSE(game.PlayUntil(isPointedOut, 310)); // longer than its cool-down

    const int emptyShift = TheSchedule().NextShiftIndex();
    TheSchedule().UnassignAircraftFromScheduleTable(Terminal1, emptyShift);
    ASSERT_TRUE(game.PlayUntil(isPointedOut, 65));
    EXPECT_EQ(TheSchedule().CurrentShiftIndex(), emptyShift);
    EXPECT_EQ(game.Text("NoFlightHint/TextHint"), "A terminal is free");
}

TEST(Flights, LeaveTheOpenPageOfTheirTerminal)
{
    TestGame game({.Save = "ten-minutes"});
    ASSERT_TRUE(TheSchedule().AssignAircraftToScheduleTable(111, Terminal1, TheSchedule().NextShiftIndex()));
    TheSchedule().ApplyCurrentLevelScheduleToArchive();
    TheSim().SelectDevZone(Terminal1);
    const auto hasFlight = [&] { return game.Text("flightInfoText") != "No flight at this terminal"; };

    ASSERT_TRUE(game.PlayUntil(hasFlight, 120));
    EXPECT_TRUE(game.PlayUntil([&] { return !hasFlight(); }, 120));
}

TEST(Flights, AreAnnouncedAndHeardButNotOnAnotherMap)
{
    TestGame game;
    LoadSchedule({{Terminal1, EveryHour(111)}});

    EXPECT_TRUE(game.PlayUntil([&] { return game.Text("TextFirst").starts_with("Next flight: Beach Sparrow"); }));
    EXPECT_TRUE(game.PlayUntil([&] { return Hears(game, "sounds/AircraftBoarding"); }));
    EXPECT_TRUE(game.PlayUntil([&] { return Hears(game, "sounds/AircraftLanding"); }, 10));

    game.SwitchMap(2);
    EXPECT_THAT(game.Text("TextFirst"), testing::StartsWith("T1 is free"));
}

TEST(Flights, AnAircraftTakenAwayWithItsDoorOpenComesBackWithItShut)
{
    TestGame game;
    LoadSchedule({{Terminal1, EveryHour(111)}, {209, EveryHour(111)}});
    const auto leaf = [&] { return game->Scenes().First<AircraftActor>()->doorAnimation->target->LocalPosition(); };
    ASSERT_TRUE(PlayUntilPhase(game, PassengerLeaving));
    EXPECT_NE(leaf(), Vec3(0));

    game.SwitchMap(2);
    ASSERT_TRUE(PlayUntilPhase(game, FlightLanding));
    EXPECT_EQ(leaf(), Vec3(0));
}

TEST(Flights, ThreeDaysOfUnevenFramesFlyAndPayEachFlightOnce)
{
    QuietGame game;
    std::vector<int> table = EveryHour(111);
    table[0] = 112;
    table[23] = 121;
    table[12] = FlightScheduleManager::NoAircraft;
    LoadSchedule({{Terminal1, table}, {Terminal2, EveryHour(111)}}); // the second isn't built
    std::map<int, std::vector<int>> paidByHour;
    const Subscription ear =
        MessageSystem::Subscribe<AircraftActionEarningEventData>([&](const AircraftActionEarningEventData& flight) {
            paidByHour[(TheSim().SimTimeHour() + 23) % 24].push_back(flight.AircraftId);
        });
    // The banner is read as the guests get off, and must be about their own shift
    const Subscription banner = MessageSystem::Subscribe<ShowActionBroadcastChangeEvent>(
        [] { EXPECT_EQ(TheSchedule().CurrentShiftIndex(), TheSim().SimTimeHour()); });

    const float frames[] = {0.31f, 0.016f, 0.2f, 0.33f, 0.07f};
    for (size_t i = 0; TheSim().SimTime() < (8.5 + 72) * 3600; ++i)
        game->Step(frames[i % std::size(frames)]);

    for (int hour = 0; hour < 24; ++hour)
        EXPECT_EQ(paidByHour[hour], std::vector(hour == 12 ? 0 : 3, table[hour])) << hour;
}

TEST(Flights, AMapEnteredAfterTheHoursTakeOffStartsWithTheNextShift)
{
    QuietGame game({.BeforeLaunch = [](Host&) {
        SimLevelConfig& map = SimConfig::Instance().SimLevelConfigs[0];
        map.SimTimeSpeed = 120;
        map.InitSimTime = 8 * 60 + 45;
    }});
    EXPECT_EQ(TheSchedule().CurrentShiftIndex(), 9);
    LoadSchedule({{Terminal1, EveryHour(111)}});
    Heard<AircraftActionEarningEventData> paid;

    game.Play(220);

    ASSERT_EQ(paid.size(), 2u);
    EXPECT_EQ(paid[0].FinalCash, 200); // nobody waited: the terminal's own amount
}

TEST(Flights, FiftySwitchesAtAnyMomentOfAFlightLeaveNothingBehind)
{
    TestGame game;
    LoadSchedule({{Terminal1, EveryHour(111)}, {209, EveryHour(121)}});
    for (int visit = 0; visit < 50; ++visit) {
        TheCrowd().SpawnActorToDevZone(DevZoneType::Waiting, 8);
        while (AircraftInSight(game) == 0)
            game->Step(0.3f);
        for (int frame = 0; frame < visit * 4; ++frame)
            game->Step(0.3f);

        const int nextMap = 2 - visit % 2;
        const Subscription ear = MessageSystem::Subscribe<EntryLevelPreEvent>([&] {
            EXPECT_EQ(AircraftInSight(game), 0u);
            EXPECT_FALSE(TheSchedule().IsAnyAircraftExist());
            EXPECT_THAT(Passengers(), testing::IsEmpty());
        });
        game.SwitchMap(nextMap);
    }
}

TEST(Flights, AnOddSavedScheduleIsReadAsFarAsItMakesSense)
{
    QuietGame game;
    std::vector<int> tooLong(30, 999);
    tooLong[9] = 111;
    tooLong[27] = 112;
    LoadSchedule({{Terminal1, tooLong}, {199, EveryHour(121)}});
    Heard<AircraftActionEarningEventData> paid;

    EXPECT_EQ(TheSchedule().GetCurrentAssignedAircraftCount(Terminal1), 1);
    EXPECT_EQ(TheSchedule().EvaluateFinalAircraftIncomeEstimated().Total, 10 * 36 + 200);
    ASSERT_TRUE(game.PlayUntil([] { return TheSchedule().GetTerminalCurrentFlight(Terminal1).has_value(); }, 80));
    EXPECT_TRUE(TheSchedule().UnassignAllAircraftInTerminal(Terminal1));
    TheSchedule().ApplyCurrentLevelScheduleToArchive();
    EXPECT_EQ(TheSchedule().GetTerminalCurrentFlight(Terminal1)->DepartureHour, 9);
    GameRecord saved;
    TheSchedule().Save(saved);
    std::vector<int> kept = tooLong; // of aircraft that a newer build may know
    kept[9] = FlightScheduleManager::NoAircraft;
    EXPECT_EQ(
        saved.FlightScheduleSystemRecord.SimLevelFlightScheduleRecords[1].TerminalRecords[Terminal1].ScheduleTable,
        kept);
    game.Play(60);
    EXPECT_EQ(paid.size(), 1u);
}

TEST(Flights, EditsAreCheckedAndCountOnlyOnceCommitted)
{
    TestGame game;
    FlightScheduleManager& schedule = TheSchedule();
    const auto aircraft = [&](int id) { return game.App().AircraftManager().GetAircraftModel(id); };
    EXPECT_FALSE(schedule.AssignAircraftToScheduleTable(111, Terminal1, 24));
    EXPECT_FALSE(schedule.AssignAircraftToScheduleTable(111, Terminal2, 3)); // not built
    EXPECT_FALSE(schedule.AssignAircraftToScheduleTable(411, Terminal1, 3)); // not owned
    EXPECT_FALSE(schedule.ValidateAssignAircraft(Terminal2, 111)); // asks for level 5

    EXPECT_TRUE(schedule.AssignAircraftToScheduleTable(111, Terminal1, 3));
    EXPECT_TRUE(schedule.AssignAircraftToScheduleTable(112, Terminal1, 3));
    EXPECT_FALSE(aircraft(111)->AssignedTerminalId);
    EXPECT_EQ(schedule.TryGetTerminalSchedule(Terminal1, 3), std::nullopt);
    schedule.ResetScheduleFormArchive();
    EXPECT_FALSE(aircraft(112)->AssignedTerminalId);

    for (int shift = 0; const int id : {111, 112, 121}) {
        EXPECT_TRUE(game.HasRedDot(200));
        schedule.AssignAircraftToScheduleTable(id, Terminal1, shift++);
        schedule.ApplyCurrentLevelScheduleToArchive();
    }
    EXPECT_FALSE(game.HasRedDot(200));
    EXPECT_EQ(schedule.TryGetTerminalSchedule(Terminal1, 2), 121);
    game.App().AircraftManager().UnlockAircraft(211);
    EXPECT_TRUE(game.HasRedDot(200));
}

TEST(Flights, APayBeyond32BitsStopsThereAndOneThatFailsHarmsNoOther)
{
    QuietGame game;
    AircraftModel& aircraft = *game.App().AircraftManager().GetAircraftModel(111);
    aircraft.AttributeCurrent.TicketPrice = 2'000'000'000;
    EXPECT_EQ(FlightScheduleManager::EvaluateFinalAircraftActionIncome(aircraft, Terminal1, 9).Total, INT32_MAX);

    BuyEverything(game);
    LoadSchedule({{Terminal1, EveryHour(112)}, {Terminal2, EveryHour(121)}});
    int payments = 0;
    const Subscription ear = MessageSystem::Subscribe<AircraftActionEarningEventData>([&] {
        if (++payments == 1)
            throw std::runtime_error("a listener failed");
    });
    game.Play(75);
    EXPECT_EQ(payments, 2);
    EXPECT_TRUE(game.TookError("a listener failed"));
}

TEST(Boarding, DealsGuestsInTurnToTheAircraftThatHaveRoom)
{
    QuietGame game;
    BuyEverything(game);
    game.App().AircraftManager().GetAircraftModel(111)->AttributeCurrent.PassengerCapacity = 3;
    LoadSchedule({{Terminal1, EveryHour(111)}, {Terminal2, EveryHour(121)}});
    TheCrowd().SpawnActorToDevZone(DevZoneType::Waiting, 12);

    ASSERT_TRUE(PlayUntilPhase(game, PassengerToQueue));

    EXPECT_EQ(TheSchedule().GetBoardingPassengerNumber(Terminal1), 3);
    EXPECT_EQ(TheSchedule().GetBoardingPassengerNumber(Terminal2), 9);

    const auto& gate = *Zone(Terminal1).Controller()->Object().FirstBelow<BoardingGateAnimController>();
    game.Play(1);
    EXPECT_FLOAT_EQ(gate.DoorLeftRoot->LocalScale().x, 0.35f); // folded while they line up
    ASSERT_TRUE(PlayUntilPhase(game, FlightQueueToLeave));
    EXPECT_FLOAT_EQ(gate.DoorLeftRoot->LocalScale().x, 1);
}

TEST(Boarding, TakesSoManyOfThoseWhoWait)
{
    const struct {
        int Waiting, Seats, Aircraft;
        bool IsFirstMap;
        float KN4;
        int Boarding;
    } cases[] = {{100, 80, 2, false, 0.75f, 75}, {10, 20, 1, false, 0.75f, 1}, {2, 10, 1, false, 0.75f, 0},
        {15, 16, 2, true, 0.75f, 15}, {20, 8, 1, true, 0.75f, 8}, {20, 8, 1, true, 3, 20}};
    for (const auto& [waiting, seats, aircraft, isFirstMap, kn4, boarding] : cases)
        EXPECT_EQ(BoardingCount(waiting, seats, aircraft, isFirstMap, {.KN4 = kn4}), boarding) << waiting;
}

TEST(Boarding, EveryTerminalHasAPlaceForEachGuestOfTheLargestAircraft)
{
    TestGame game;
    size_t mostGuests = 0;
    for (const AircraftModel* aircraft : game.App().AircraftManager().GetAllAircraftModel())
        mostGuests = std::max<size_t>(mostGuests, aircraft->AttributeBest.PassengerCapacity);
    game.ReachRating(78);
    for (const int mapId : {1, 2}) {
        if (mapId == 2)
            game.SwitchMap(2);
        for (const auto* terminal : game->Scenes().All<AirportTerminalZone>())
            EXPECT_GE(terminal->GetInteractionPointList().size(), mostGuests) << terminal->DevZoneId;
    }
}
