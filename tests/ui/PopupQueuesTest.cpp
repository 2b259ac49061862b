#include "liveops/online/OnlineDurationManager.h"
#include "liveops/rank/RewardsData.h"
#include "liveops/signin/SevenDaySignInManager.h"
#include "platform/content/Assets.h"
#include "progression/guides/TutorialEvents.h"
#include "support/TestGame.h"
#include "ui/pages/UIManager.h"
#include "ui/popups/FullScreenPopupManager.h"
#include "ui/popups/TriggeredEventManager.h"
#include "ui/popups/TriggeredEvents.h"

#include <gtest/gtest.h>

using namespace AppLogic;

namespace {

struct Wish {
    std::string Id;
    int Priority = 0;
    bool GivesUp = false, GivesWay = false;
};

/// Writes its id into the story when it has its turn.
struct Announcement final : CompletedByOwner<Announcement> {
    Announcement(Wish wish, std::string* story) : Own(std::move(wish)), Story(*story) { }

    std::string ID() const override { return Own.Id; }
    int Priority() const override { return Own.Priority; }
    bool NeedGiveUp() const override { return Own.GivesUp; }
    bool CanInterrupt() const override { return Own.GivesWay; }
    void OnActive() override { Story += Own.Id + " "; }

    Wish Own;
    std::string& Story;
};

class PopupQueues : public testing::Test {
protected:
    explicit PopupQueues(TestGameOptions options = {}) : Game(std::move(options)) { }

    TriggeredEventManager& Queue() { return Game.App().TriggeredEventManager(); }
    FullScreenPopupManager& Offers() { return Game.App().FullScreenPopupManager(); }

    Ref<Announcement> Add(Wish wish)
    {
        if (!std::exchange(_isRegistered, true))
            Queue().RegisterTriggeredEventType<Announcement>({});
        return Queue().AddTriggeredEvent(Announcement::New(std::move(wish), &Story));
    }

    void Finish(const Ref<Announcement>& event)
    {
        event->Complete();
        Game.Step();
    }

    std::string Story;
    TutorialFlowGraphModel AfterVideo;
    TestGame Game;

private:
    bool _isRegistered = false;
};

TEST_F(PopupQueues, TakeTurnsByPriorityAndArrivalWithoutWaitingTwice)
{
    const auto a = Add({"a"}), b = Add({"b"});
    Game.Step();
    EXPECT_FALSE(Add({"b"})) << "one of this id waits";
    const auto again = Add({"a"}), urgent = Add({"urgent", 5});

    for (const auto& event : {a, urgent, b, again})
        Finish(event);

    EXPECT_EQ(Story, "a urgent b a ");
    EXPECT_FALSE(Queue().HasActiveTriggeredEvent() || a);
}

TEST_F(PopupQueues, SkipWhatWasCompletedWhileItWaited)
{
    const auto a = Add({"a"}), b = Add({"b"});
    Add({"c"});
    Game.Step();

    Finish(b);
    Finish(a);

    EXPECT_EQ(Story, "a c ");
}

TEST_F(PopupQueues, DropWhatGivesUpOrGivesWayButLetAGuideGraphWait)
{
    const auto polite = Add({.Id = "polite", .GivesWay = true});
    Game.Step();
    Add({"urgent", 500});
    Game.Step();
    const auto impatient = Add({.Id = "impatient", .GivesUp = true});
    const auto graph = Queue().AddTriggeredEvent(TriggeredEventFlowGraphLowPriority::New(AfterVideo));
    Game.Step();

    EXPECT_EQ(Story, "polite urgent ");
    EXPECT_FALSE(polite || impatient);
    EXPECT_TRUE(graph);
}

struct PopupQueuesAtLaunch : PopupQueues {
    PopupQueuesAtLaunch() : PopupQueues({.WaitsForLaunch = false}) { }
};

TEST_F(PopupQueuesAtLaunch, WaitForTheSimulation)
{
    ASSERT_TRUE(Game.PlayUntil([] { return App::Exists(); }));
    Add({"early"});

    ASSERT_TRUE(Game.PlayUntil([&] { return !Story.empty(); }));

    EXPECT_TRUE(Game.IsIn(AppStateId::SimState));
}

TEST_F(PopupQueues, AnOfferShowsOnlyOnTheIdleMainPageAndThenCoolsDown)
{
    auto onceADay = std::make_shared<FullScreenPopupCd_DailyPopupCount>();
    onceADay->Value = 1;
    const FullScreenPopupData later{.Id = 1, .TargetPage = UIPageId::CDKeyPop, .Sort = 3, .CdList = {onceADay}};
    FullScreenPopupData sooner = later;
    sooner.Id = 2;
    sooner.Sort = 1;
    sooner.Triggers = {std::make_shared<FullScreenPopupTrigger_SwitchGameToForeground>()};
    const auto wasShown = [&](const FullScreenPopupData& offer) { return !Offers().CheckCd(offer); };

    const auto busy = Add({"busy"});
    Offers().AddTriggeredPopup(sooner);
    Game.StayInBackground(1);
    Offers().AddPopupEventRuntime(later);
    Game.Tap("_btnSetting");
    Finish(busy);
    EXPECT_FALSE(wasShown(sooner));

    Game.PressBack();
    Game.Step();
    EXPECT_TRUE(wasShown(sooner));
    EXPECT_FALSE(wasShown(later));

    UIManager::Instance().OpenPage(UIPageId::CDKeyPop);
    Game.Tap("CDKeyPop/BtnClose");
    Game.Play(0.5f);
    EXPECT_TRUE(wasShown(later));
}

TEST_F(PopupQueues, AGuideGoesBeforeThePagePopupsWhichKeepTheirOrderOfArrival)
{
    const auto online = Queue().AddTriggeredEvent(TriggeredEventOnlineDuration::New());
    const auto ranking = Queue().AddTriggeredEvent(TriggeredEventLastRoundRankingReward::New(RewardsData{}));
    const auto signIn = Queue().AddTriggeredEvent(TriggeredEventSevenDaySignIn::New());
    const auto graph = Queue().AddTriggeredEvent(TriggeredEventFlowGraphLowPriority::New(AfterVideo));
    const auto guide = Queue().AddTriggeredEvent(TriggeredEventTutorial::New({.GuideId = 2, .Priority = 5}));
    EXPECT_EQ(guide->Priority(), 10'005);

    Game.Step(3);
    EXPECT_FALSE(guide || graph) << "both are over as soon as they have their turn";
    ranking->Complete();
    Game.Step();
    EXPECT_TRUE(ranking) << "it still waits behind the first to arrive";
    online->Complete();
    Game.Step();
    EXPECT_TRUE(signIn && !ranking && !Queue().AnyTriggeredEventInQueue());
}

TEST_F(PopupQueues, APushedPackEntersItsStateAndASecondOneIsDropped)
{
    const FullScreenPopupData pack{
        .Id = 6060, .TargetPage = UIPageId::GoodsItemPopCommomPage, .StateNodeName = "ShopSystem", .CustomId = 1};
    Offers().AddPopupEventRuntime(pack);
    Offers().AddPopupEventRuntime(pack);
    Game.Play(0.5f);
    EXPECT_TRUE(Game.IsOpen(UIPageId::GoodsItemPopCommomPage));

    AppStateMachine::Instance().GoTo(AppStateId::Sim_MainPageState, /*pushToStack=*/false);
    Game.Play(0.5f);
    EXPECT_TRUE(Game.IsIn(AppStateId::Sim_MainPageState));
}

} // namespace
