/*
 * Plays the chapter tasks through from opening to reward, including restarts, a finished airport
 * and the extra paid for a video. Collect looks for the first task not yet complete, lets Fulfil
 * bring about what it asks and claims it; claiming the chapter is what moves on to the next. The
 * helpers look the manager up through App at each call, so they hold no reference across a
 * restart. Tasks open a little after launch, which is why tests that claim them call WaitForTasks
 * first. One test uses a manager of its own instead and takes it through Load, Init and Save.
 */
#include "config/TableManager.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "gacha/GachaEvents.h"
#include "orders/board/OrderEvents.h"
#include "progression/maps/GameLevelManager.h"
#include "progression/quests/ChapterTaskManager.h"
#include "records/GameRecord.h"
#include "sim/SimConfig.h"
#include "sim/SimManager.h"
#include "sim/pages/DevZoneOperatePage.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/FacilityModel.h"
#include "support/TestGame.h"

#include <gtest/gtest.h>

using namespace AppLogic;
using enum ChapterTaskPhase;

namespace {

ChapterTaskManager& Quests()
{
    return App::Instance().ChapterTaskManager();
}

// Places count from 1. The current chapter must exist: CurrChapterModel is null once all chapters
// have been claimed.
const ChapterTaskModelBase& TaskAt(int place)
{
    return Quests().CurrChapterModel()->Tasks.at(place - 1);
}

// The result is dropped, so tasks that stay closed show up as a failure in the expectations that
// follow.
void WaitForTasks(TestGame& game)
{
    game.PlayUntil([] { return TaskAt(1).Phase != NotOpen; }, 3);
}

/// Fills the terminal's first hours with aircraft, and unlocks as many as that takes.
void Schedule(int terminalId, int count)
{
    AircraftManager& fleet = App::Instance().AircraftManager();
    FlightScheduleManager& flights = App::Instance().FlightScheduleManager();
    // Both terminals are emptied first, so the outcome is exactly count aircraft whatever was
    // assigned before. Schedule(109, 0) therefore clears the timetable.
    for (const int terminal : {109, 110})
        flights.UnassignAllAircraftInTerminal(terminal);
    // The hour doubles as the index into the fleet: the first aircraft goes at hour 0, the second
    // at hour 1, and so on.
    for (int hour = 0; hour < count; ++hour) {
        const int aircraftId = fleet.GetAllAircraftModel().at(hour)->Id;
        if (!fleet.IsAircraftUnlocked(aircraftId))
            fleet.UnlockAircraft(aircraftId);
        flights.AssignAircraftToScheduleTable(aircraftId, terminalId, hour);
    }
    // Tasks count the applied schedule; an assignment alone leaves their progress at 0.
    flights.ApplyCurrentLevelScheduleToArchive();
}

/// Does what the task asks for, without paying.
void Fulfil(TestGame& game, const ChapterTaskData& task)
{
    SimManager& sim = SimManager::Instance();
    AircraftManager& fleet = game.App().AircraftManager();
    // A task without parameters is done once. Otherwise the first parameter is the number of
    // rounds, or for the schedule and the rating the value to reach, and those two return in the
    // first round.
    const int target = task.IntParameterList.empty() ? 1 : task.IntParameterList[0];
    sim.DebugUpgradeMode = true;
    for (int step = 0; step < target; ++step) {
        switch (task.Purpose) {
        case ChapterTaskPurpose::ScheduledAircraftNumberReach:
            return Schedule(*task.DevZoneId, target);
        case ChapterTaskPurpose::PlayerLevelReach:
            // Takes the larger value so that a rating already above the target is not lowered.
            return game.ReachRating(std::max(target, game.Account().GlobalRating()));
        case ChapterTaskPurpose::DeliverOrder:
            MessageSystem::Send(OrderDeliveredEvent{});
            break;
        case ChapterTaskPurpose::GetAircraft:
            // Alternates between the two gacha events, beginning with GachaV2, so a target of 2
            // shows that both are counted.
            step % 2 ? MessageSystem::Send(Gacha::GachaRewardApplyEvent{})
                     : MessageSystem::Send(GachaV2::GachaRewardApplyEvent{});
            break;
        case ChapterTaskPurpose::UpgradeAircraft:
            // Works on one aircraft per round, until its level reaches the second parameter. When
            // the equipment cannot go higher, a rank up makes room and the loop tries again. If
            // that fails as well, the assertion leaves Fulfil, which keeps the loop from running
            // forever.
            for (AircraftModel& aircraft = *fleet.GetAllAircraftModel().at(step);
                aircraft.Level() < task.IntParameterList[1];) {
                if (!fleet.LevelUpAircraftEquipment(aircraft, AircraftEquipmentType::TicketPrice, false))
                    ASSERT_TRUE(fleet.RankUpAircraft(aircraft, false));
            }
            break;
        default:
            // Other purposes are treated as zone upgrades, one level a round, so their task must
            // name a zone. A start that was turned down leaves nothing to accelerate, hence the
            // check below.
            sim.TryStartUpgradeDevZone(*task.DevZoneId);
            if (sim.DevZoneModels().Get(*task.DevZoneId).IsUpgrading())
                sim.DoAccelerateDevZoneUpgrade(*task.DevZoneId, 1e6f, false);
            game.Step(2);
        }
    }
}

/// Collects that many tasks, one after the other.
void Collect(TestGame& game, int count)
{
    for (int collected = 0; collected < count; ++collected) {
        // Has to come before the search: with every task complete, find_if would return the end
        // and there would be nothing to dereference.
        if (Quests().CurrChapterModel()->AreAllTasksComplete())
            Quests().ClaimChapter();
        const ChapterModel& chapter = *Quests().CurrChapterModel();
        const auto task = std::ranges::find_if(
            chapter.Tasks, [](const ChapterTaskModelBase& task) { return task.Phase != Complete; });
        // A task may have been met already by what earlier ones did; it is then claimed as it
        // stands.
        if (!task->IsReached())
            Fulfil(game, task->Info());
        ASSERT_TRUE(Quests().ClaimTask(task->Id())) << task->Id();
    }
}

} // namespace

TEST(Quests, TheEntryLeadsToATaskWhichPaysOnce)
{
    TestGame game;
    EXPECT_EQ(TaskAt(2).Phase, NotOpen);
    WaitForTasks(game);
    EXPECT_EQ(game.Text("QuestEntry/_description"), "3 flights at Terminal 1");
    // Neither a task whose turn has not come nor an unfinished chapter can be claimed.
    EXPECT_FALSE(Quests().ClaimTask(1012) || Quests().ClaimChapter());
    game.App().FlightScheduleManager().AssignAircraftToScheduleTable(111, 109, 0); // not saved
    game.ReachRating(1);
    EXPECT_EQ(TaskAt(1).CurrentNumber, 0);

    // The schedule is filled and emptied again before collecting. A task once reached has to stay
    // collectable although its condition no longer holds.
    Schedule(109, 3);
    Schedule(109, 0);
    game.Tap("_btnQuests");
    game.Tap("_btnCollect");
    game.Tap("_btnGo");
    ASSERT_TRUE(game.IsOpen(UIPageId::DevZoneOperatePage));
    EXPECT_EQ(game.Text("ChapterTaskInfoText"), "Check-in hall to Lv.2");
    game.Tap("BtnUpgrade");
    game.PlayUntil([] { return TaskAt(2).IsReached(); }, 10);
    EXPECT_EQ(game.Text("ChapterTaskInfoText"), "2 check-in desks to Lv.2");
    SimManager::Instance().TryUpgradeFacility(SimManager::Instance().FacilityModels().Get(10202), false, false);
    EXPECT_EQ(game.Text("chapterTaskProgressText"), "1/2");

    game.Step(2);
    game.KillAndRestart();
    // The claim has been stored, so a second one is refused and the gold stays at 20. Progress of
    // the third task, not yet finished, is kept as well.
    EXPECT_FALSE(Quests().ClaimTask(1011));
    EXPECT_EQ(game.Balance(GameCurrencyType::Gold), 20);
    EXPECT_EQ(TaskAt(3).CurrentNumber, 1);
}

TEST(Quests, AFinishedAirportFindsWhatItHasMetWaitingAndCanFinishEveryChapter)
{
    TestGame game({.Save = "first-map-finished"});
    const int64_t diamonds = game.Diamonds();
    WaitForTasks(game);
    EXPECT_EQ(Quests().CurrChapterModel()->CountTasks(WaitingComplete), 3);
    MessageSystem::Send(GachaV2::GachaRewardApplyEvent{}); // before its task runs

    // Claiming the last chapter leaves no current one, and the null pointer ends the loop.
    while (const ChapterModel* chapter = Quests().CurrChapterModel()) {
        for (const ChapterTaskModelBase& task : chapter->Tasks) {
            // Relies on the order of the enumerators. Purposes from DeliverOrder on start at 0
            // even in a finished airport, which also shows that the event sent above was not
            // counted ahead of its task.
            if (task.Info().Purpose >= ChapterTaskPurpose::DeliverOrder)
                EXPECT_EQ(task.CurrentNumber, 0);
            if (!task.IsReached())
                Fulfil(game, task.Info());
            EXPECT_FALSE(Quests().ClaimChapter());
            ASSERT_TRUE(Quests().ClaimTask(task.Id())) << task.Id();
        }
        ASSERT_TRUE(Quests().ClaimChapter());
    }
    EXPECT_EQ(game.Text("QuestEntry/_description"), "Next stop: Seashell Bay");
    game.Step(2);
    game.KillAndRestart();

    EXPECT_EQ(game.Balance(GameCurrencyType::GoldenWrench), 1);
    EXPECT_TRUE(game.HasRedDot(1400));
    game.Tap("_btnQuests");
    game.Tap("_btnClaim");
    // The gain is 180 in all, measured across the restart, so a reward lost or paid twice would
    // change it.
    EXPECT_EQ(game.Diamonds(), diamonds + 8 * 10 + 100);

    game.SwitchMap(2);
    EXPECT_EQ(Quests().CurrChapterModel()->Id(), 201);
}

TEST(Quests, AVideoBringsMoreNowAndThenUntilItIsPassedBy)
{
    // The video's outcome and the threshold are set before launch, so that they apply from the
    // first frame.
    TestGame game({.BeforeLaunch =
                       [](Host& host) {
                           host.Phone().VideoOutcome = PhoneOutcome::Succeeds;
                           SimConfig::Instance().ExtraRewardThreshold = {2, 2};
                       },
        .Save = "first-map-finished"});
    WaitForTasks(game);
    game.SetBalance(GameCurrencyType::AdTicket, 0);
    // Returns how many collections it took until the extra was offered, 0 if it is on show
    // already. The cap of 20 turns an offer that never comes into a failed comparison instead of
    // an endless loop.
    const auto collectUntilOffered = [&] {
        int collected = 0;
        for (; !game.IsShown("ChapterTaskPage/_extra") && collected < 20; ++collected) {
            Collect(game, 1);
            game.Step();
        }
        return collected;
    };
    game.Tap("_btnQuests");
    EXPECT_EQ(collectUntilOffered(), 5);

    const int64_t diamonds = game.Diamonds();
    game.Tap("_btnExtra");
    game.Play(2);
    EXPECT_EQ(game.Diamonds(), diamonds + 10);
    EXPECT_FALSE(game.IsShown("ChapterTaskPage/_extra"));
    EXPECT_EQ(collectUntilOffered(), 2);

    // The offer is on show but not taken; collecting one more task withdraws it.
    Collect(game, 1);
    game.Step();
    EXPECT_FALSE(game.IsShown("ChapterTaskPage/_extra"));
    Collect(game, 1);
    game.Play(1);
    game.KillAndRestart();
    WaitForTasks(game);
    game.Tap("_btnQuests");
    EXPECT_EQ(collectUntilOffered(), 4);
}

TEST(Quests, WhatTheTablesDoNotKnowCountsForNothingAndIsKept)
{
    TestGame game;
    GameRecord record;
    // Chapter 999 and task 5 are unknown to the tables, task 1011 has a phase of 9 and a progress
    // of -4, and task 1013 is complete but has no progress list. Task 1014 is absent altogether.
    record.ChapterTaskSystemRecord = {ChapterTaskSystemVersion::Init, 7,
        {{999, {999, {}, true}},
            {101, {101, {{5, {Complete}}, {1011, {ChapterTaskPhase(9), {-4}}}, {1013, {Complete, {}}}}, false}}}};
    ChapterTaskManager quests;
    // Load, Init and Save run on this separate manager; the game around it supplies the tables.
    quests.Load(record);
    quests.Init();
    quests.Save(record);

    EXPECT_EQ(quests.FinishedChapterCount(1), 0);
    EXPECT_EQ(quests.CurrChapterModel()->CountTasks(Complete), 1);
    EXPECT_EQ(quests.CurrChapterModel()->CountTasks(NotOpen), 3);
    const ChapterTaskSystemRecord& saved = record.ChapterTaskSystemRecord;
    EXPECT_EQ(saved.CurrChapterTaskFinishedCounter, 7);
    EXPECT_TRUE(saved.ChapterRecords.contains(999));
    // Lists are brought to the length that the tables ask for: the empty one of completed task
    // 1013 is written as {2}, and absent task 1014 gets {0, 0}.
    EXPECT_EQ(saved.ChapterRecords.at(101).TasksRecord.at(1013).IntParametersProgress, std::vector({2}));
    EXPECT_EQ(saved.ChapterRecords.at(101).TasksRecord.at(1014).IntParametersProgress, std::vector({0, 0}));
}

TEST(Quests, TheHandPointsAtTheEntryOnlyForBeginners)
{
    TestGame game;
    // The boundary lies between the two: at rating 30 the hand still points, at 31 it is gone.
    for (const auto& [rating, points] : {std::pair(30, true), {31, false}}) {
        game.ReachRating(rating);
        game.Play(1.1f);
        EXPECT_EQ(game.IsShown("QuestHand/imgHand"), points) << rating;
    }
}

TEST(Quests, EachKindOfTaskLeadsToWhereItIsDone)
{
    TestGame game;
    game.ReachRating(8);
    for (const auto& [taskId, state] :
        {std::pair(1011, AppStateId::Sim_FlightScheduleState), {1014, AppStateId::Sim_SelectedDevZoneState},
            {1021, AppStateId::GachaSystemState}, {1024, AppStateId::RatingHelpState},
            {1022, AppStateId::OrderPageState}, {1032, AppStateId::Sim_AircraftListPage}}) {
        game.Tap("_btnQuests");
        // Built straight from the table, so tasks of later chapters can be tried without playing
        // up to them. The quest page is open at that moment, and Redirect has to lead away from
        // it.
        ChapterTaskModelBase(TableManager::Tables().TbChapterTask.Get(taskId), nullptr).Redirect();
        game.Play(1);
        EXPECT_TRUE(game.IsIn(state)) << taskId;
        // Going back must end on the main page, where the next round finds the quest button.
        game.PressBack();
        EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState)) << taskId;
    }
}
