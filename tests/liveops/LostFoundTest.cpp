#include "liveops/lostfound/LostFoundManager.h"

#include "liveops/lostfound/LostFoundActors.h"
#include "platform/graphics/Camera.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"

#include <gtest/gtest.h>

using namespace AppLogic;
using enum LostFoundSystemState;

namespace {

class LostAndFound : public testing::Test {
protected:
    LostAndFound()
    {
        Game.ReachRating(32);
        Game.KillAndRestart(); // past the pop-ups of the new stars
    }

    LostFoundManager& Event() { return Game.App().LostFoundManager(); }
    size_t Figures() { return Game->Scenes().All<LostFoundActor>(Inactive::No).size(); }

    /// Without the frames between, and with time for two steps of the event.
    void Skip(double seconds)
    {
        Game->Clock().Pass(seconds);
        Game.Play(2.2f);
    }

    void MeetTheOwner()
    {
        Skip(60);
        Game.Tap("LostFoundTip/_mainBtn");
        Game.Play(2);
        Game.Tap("_transNotStartRoot");
    }

    void TapTheItem()
    {
        const Vec3 place = Game->Scenes().First<LostFoundItemActor>(Inactive::No)->Object().Position();
        SimManager::Instance().MainCamera->FocusCameraOnPosition(place, 16);
        Game.Play(2);
        Ui::TapAt(Vec2(Camera::Main()->WorldToScreen(place + Vec3(0, 0.6f, 0))));
        Game.Step();
    }

    void FindTheItem()
    {
        MeetTheOwner();
        Game.Tap("_btnAccept");
        TapTheItem();
        ASSERT_EQ(Event().CurrentState(), WaitingClaim);
        Game.Play(0.5f);
    }

    TestGame Game;
};

} // namespace

TEST(LostAndFoundLock, NobodyComesBelowItsRating)
{
    TestGame game;
    game.ReachRating(31);
    game->Clock().Pass(60);
    game.Play(2.2f);
    EXPECT_EQ(game.App().LostFoundManager().CurrentState(), Ready);
}

TEST_F(LostAndFound, TheTipLeadsToTheOwnerAndTheFoundItemPaysOnce)
{
    FindTheItem();
    EXPECT_FALSE(Game.IsShown("LostFoundTip/_mainBtn"));
    const int64_t reward = Event().CashReward(/*isAdClaim=*/false);
    const auto income = static_cast<double>(SimManager::Instance().DayTotalIncomeWithoutDoubleIncome());
    ASSERT_GT(reward, 0);
    EXPECT_NEAR(static_cast<double>(reward), income * 0.03, income * 0.01 + 1);

    const int64_t cash = Game.Cash();
    ASSERT_TRUE(Ui::Press("LostFoundPage/BtnClose"));
    EXPECT_FALSE(Event().SetWaitingClaim() || Event().SetWaitingForPlayerAccept() || Event().ClaimReward(false));
    EXPECT_EQ(Game.Cash(), cash + reward);
    EXPECT_TRUE(Game.IsIn(AppStateId::Sim_MainPageState));
    EXPECT_EQ(Figures(), 3);
    Game.Play(1.2f);
    EXPECT_EQ(Figures(), 0);
    Skip(590);
    EXPECT_EQ(Event().CurrentState(), InCooldown);
}

TEST_F(LostAndFound, AVideoTriplesTheRewardAlsoWhenThePageHasGone)
{
    Game.SetBalance(GameCurrencyType::AdTicket, 0);
    FindTheItem();
    Game.Tap("_btnAdClaim");
    Game.Tap("BtnPhoneClose");
    AppStateMachine::Instance().RevertToPreviousState();
    TapTheItem();
    Game.Tap("_btnAdClaim");
    AppStateMachine::Instance().GoTo(AppStateId::SettingPageState, /*pushToStack=*/false);

    Game.SetBalance(GameCurrencyType::Cash, 0);
    Game.Tap("BtnPhoneAccept");
    EXPECT_TRUE(Game.IsIn(AppStateId::SettingPageState));
    const int64_t reward = Event().CashReward(/*isAdClaim=*/false);
    EXPECT_EQ(Game.Cash(), 3 * reward);
    Game.Step();
    Game.KillAndRestart();
    EXPECT_GE(Game.Cash(), 3 * reward);
}

TEST_F(LostAndFound, RefusalAndLatenessEndInTheCoolDown)
{
    MeetTheOwner();
    Skip(1000);
    Game.PressBack();
    EXPECT_EQ(Event().CurrentState(), InCooldown);
    Game.Play(1);
    EXPECT_FALSE(Game.IsShown("LostFoundTip/_mainBtn"));
    Skip(280);
    EXPECT_EQ(Event().CurrentState(), InCooldown);

    MeetTheOwner();
    Game.Tap("_btnAccept");
    Skip(170);
    EXPECT_EQ(Event().CurrentState(), TaskInProgress);
    Skip(10);
    EXPECT_EQ(Event().CurrentState(), InCooldown);
    EXPECT_FALSE(Game->Scenes().First<LostFoundItemActor>(Inactive::No));
}

TEST_F(LostAndFound, FiveOwnersComeADay)
{
    int owners = 0;
    for (int round = 0; round < 7; ++round) {
        Skip(300);
        owners += Event().CurrentState() == WaitingForPlayerClick;
        Skip(120);
    }
    Game.KillAndRestart();
    Skip(60);
    EXPECT_EQ(owners, 5);
    EXPECT_EQ(Event().CurrentState(), Ready);

    Game.PassDays();
    Game.Play(2);
    EXPECT_EQ(Event().CurrentState(), WaitingForPlayerClick);
}

TEST_F(LostAndFound, LeavingTheMapEndsTheSearchAndTheNextMapHasItsOwn)
{
    MeetTheOwner();
    Game.Tap("_btnAccept");
    Game.SwitchMap(2);
    EXPECT_EQ(Event().CurrentState(), InCooldown);
    EXPECT_EQ(Figures(), 0);

    Skip(240);
    FindTheItem();
    EXPECT_EQ(Figures(), 3);
}
