#include "liveops/turntable/TurntableManager.h"

#include "liveops/turntable/TurntableWheel.h"
#include "platform/scene/Scenes.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"

#include <gtest/gtest.h>

using namespace AppLogic;
using enum GameCurrencyType;

namespace {

constexpr int Hour = 3600;

class LuckyWheel : public testing::Test {
protected:
    LuckyWheel()
    {
        Game.ReachRating(56);
        Game.KillAndRestart(); // past the pop-ups of the new stars
    }

    TurntableManager& Wheel() { return Game.App().TurntableManager(); }
    TurntableWheel& OnTheMap() { return *Game->Scenes().First<TurntableWheel>(); }

    void AwaitRest()
    {
        ASSERT_TRUE(Game.PlayUntil([&] { return !Wheel().IsTurntableRotating(); }, 5));
    }

    void UseFreeSpins()
    {
        while (Wheel().Spin(WheelPayment::Free)) { }
        Game.SetBalance(AdTicket, 0);
    }

    /// The index of the highest one.
    static int SlotUnderThePointer()
    {
        const auto& slots = Ui::Find("_slots")->Children();
        const auto heightOf = [](const SceneObject* slot) { return slot->Child("_imgIcon")->Position().y; };
        return (*std::ranges::max_element(slots, {}, heightOf))->SiblingIndex();
    }

    TestGame Game;
};

} // namespace

TEST(LuckyWheelLock, OpensAtItsRatingAndItsBubbleLeadsToThePage)
{
    TestGame game;
    SceneObject& wheel = game->Scenes().First<TurntableWheel>()->Object();
    game.ReachRating(55);
    EXPECT_FALSE(wheel.IsActive() || Ui::Find("_btnWheel") || game.IsShown("_btnTurntable"));
    EXPECT_FALSE(game.App().TurntableManager().Spin(WheelPayment::Free));

    game.ReachRating(56);
    EXPECT_TRUE(wheel.IsActive());
    game.KillAndRestart();
    EXPECT_TRUE(game.IsShown("_btnTurntable/Dot"));
    game.SwitchMap(2);
    SimManager::Instance().MainCamera->FocusCameraOnPosition(
        game->Scenes().First<TurntableWheel>()->Object().Position(), 16);
    game.Play(2);
    game.Tap("_btnWheel");
    EXPECT_TRUE(game.IsOpen(UIPageId::TurntablePage));
}

TEST_F(LuckyWheel, TheThirdFreeSpinStopsOnItsGuaranteeAndSurvivesAKill)
{
    Game.Tap("_btnTurntable");
    for (int spin = 1; spin <= 2; ++spin) {
        Game.Tap("_btnFreeUse");
        Game.Tap("_btnFreeUse");
        Game.PressBack();
        AwaitRest();
        EXPECT_EQ(Game.Text("_textWheelCount"), std::to_string(spin)) << "a turning wheel takes no taps";
    }
    const int64_t wrenches = Game.Balance(Wrench);
    Game.Tap("_btnFreeUse");
    Game.Play(4.2f);
    EXPECT_EQ(SlotUnderThePointer(), 5);
    EXPECT_FALSE(Game.IsShown("_btnFreeUse"));

    Game.KillAndRestart();
    EXPECT_EQ(Game.Balance(Wrench), wrenches + 1);
    EXPECT_FALSE(Wheel().Spin(WheelPayment::Free));
}

TEST_F(LuckyWheel, TicketsAndDiamondsPayOrThereIsNoSpin)
{
    UseFreeSpins();
    Game.SetBalance(TurntableRaffleTicket, 1);
    Game.SetBalance(Diamond, 29);
    EXPECT_FALSE(Wheel().Spin(WheelPayment::Diamonds) || Wheel().Spin(WheelPayment::Ad));

    Game.Tap("_btnTurntable");
    Game.Tap("_btnTicket");
    EXPECT_EQ(Game.Text("_textTicketLeft"), "0");
    EXPECT_FALSE(Wheel().Spin(WheelPayment::RaffleTickets));
    AwaitRest();
    Game.SetBalance(Diamond, 29);
    Game.Tap("_btnDiamond");
    EXPECT_TRUE(Game.IsOpen(UIPageId::QuickDiamondPage));
    EXPECT_EQ(Wheel().GetTurntableWheelCount(), 4);

    Game.SetBalance(Diamond, 30);
    const auto result = Wheel().Spin(WheelPayment::Diamonds);
    ASSERT_TRUE(result);
    EXPECT_EQ(Game.Diamonds(), result->Pos == 4 ? 15 : 0);
}

TEST_F(LuckyWheel, TheBigPrizeNeverTakesMoreThanFortySpins)
{
    Game.SetBalance(TurntableRaffleTicket, 200);
    int sinceBig = 0, longest = 0;
    while (const auto result = Wheel().Spin(WheelPayment::RaffleTickets)) {
        longest = std::max(longest, ++sinceBig);
        if (result->TurntableRewardData->IsBig == 1)
            sinceBig = 0;
    }
    EXPECT_EQ(longest, 40);
}

TEST_F(LuckyWheel, ABigSlotIsRolledAgainAndABigPrizeRestartsTheForty)
{
    auto& slots =
        const_cast<std::vector<TurntableItemInfo>&>(Wheel().CurrentTurntableWheelRewardInfo().TurntableItemList);
    const auto spinWith = [&](int slot, int bigSlot) {
        for (int i = 0; i < std::ssize(slots); ++i) {
            slots[i].Probability = i == slot;
            slots[i].Bigprobability = i == bigSlot;
        }
        return Wheel().Spin(WheelPayment::RaffleTickets).value().Pos;
    };
    constexpr int Big = 7;
    UseFreeSpins();
    Game.SetBalance(TurntableRaffleTicket, 42);

    EXPECT_EQ(spinWith(Big, 1), 1);
    EXPECT_EQ(spinWith(Big, Big), Big);
    for (int spin = 1; spin <= 40; ++spin)
        EXPECT_EQ(spinWith(0, Big), spin < 40 ? 0 : Big) << spin;
}

TEST_F(LuckyWheel, AWatchedVideoAlwaysSpinsThreeTimesADay)
{
    UseFreeSpins();
    Game.Tap("_btnTurntable");
    Game.Tap("_btnAd");
    Game.Tap("BtnPhoneClose");
    EXPECT_EQ(Wheel().GetTurntableWheelCount(), 3);

    Game.Tap("_btnAd");
    AppStateMachine::Instance().RevertToPreviousState();
    Game.Tap("BtnPhoneAccept");
    EXPECT_EQ(Wheel().GetTurntableWheelCount(), 4);
    Game.Tap("RewardsDialogPage/BtnConfirm");

    Game.SetBalance(AdTicket, 5);
    Game.Tap("_btnTurntable");
    for (int spin = 0; spin < 2; ++spin) {
        Game.Tap("_btnAd");
        EXPECT_TRUE(Wheel().IsTurntableRotating());
        AwaitRest();
    }
    Game.KillAndRestart();
    Game.Tap("_btnTurntable");
    EXPECT_FALSE(Game.IsShown("_btnAd"));
    Wheel().ResetOnDayPass();
    EXPECT_TRUE(Game.IsShown("_btnAd"));
}

TEST_F(LuckyWheel, AProcessRewardIsPaidOnceAndOnlyWhenReached)
{
    UseFreeSpins();
    Game.SetBalance(TurntableRaffleTicket, 2);
    Wheel().Spin(WheelPayment::RaffleTickets);
    EXPECT_FALSE(Wheel().ApplyTurntableWheelProcessReward(1));
    Wheel().Spin(WheelPayment::RaffleTickets);

    const int64_t wrenches = Game.Balance(Wrench);
    Game.Tap("_btnTurntable");
    EXPECT_TRUE(Wheel().CheckWheelHaveRedPoint());
    Game.Tap("_processRewards/_reward");
    EXPECT_FALSE(Wheel().CheckWheelHaveRedPoint());
    Game.KillAndRestart();
    EXPECT_FALSE(Wheel().ApplyTurntableWheelProcessReward(1));
    EXPECT_EQ(Game.Balance(Wrench), wrenches + 1);

    Game.KillAndRestart(73 * Hour);
    EXPECT_EQ(Wheel().ProcessRewardModels().front().State, TurntableProcessRewardState::Lock) << "in the next group";
}

TEST_F(LuckyWheel, GroupsKeepToTheirGridAndFollowTheRating)
{
    Wheel().Spin(WheelPayment::Free);
    Game.ReachRating(110);
    const struct {
        int HoursAway;
        TurntablePhase Phase;
        int Group, HoursLeft;
    } returns[] = {
        {47, TurntablePhase::Running, 1, 1}, {2, TurntablePhase::CoolDown, 1, 23}, {24, TurntablePhase::Running, 2, 47},
        {10 * 144 + 79, TurntablePhase::Running, 2, 40},
        {-100, TurntablePhase::Running, 2, 48}, // the clock was set back
    };
    for (const auto& expected : returns) {
        SCOPED_TRACE(expected.HoursAway);
        Game->Clock().SetUtcNow(Game->Clock().UtcNow() + expected.HoursAway * Hour);
        Game.KillAndRestart();
        EXPECT_EQ(Wheel().CurrentPhase(), expected.Phase);
        EXPECT_EQ(OnTheMap().Object().IsActive(), expected.Phase == TurntablePhase::Running);
        EXPECT_EQ(Wheel().CurrentGroupId(), expected.Group);
        EXPECT_NEAR(Wheel().SecondsToNextPhase(), expected.HoursLeft * Hour, 120);
        EXPECT_EQ(Wheel().GetTurntableWheelCount(), expected.Group == 1 ? 1 : 0);
    }
}

TEST_F(LuckyWheel, TurnsOnADeviceWhoseClockStandsBefore1970)
{
    Game->Clock().SetUtcNow(-1'000'000);
    for (int start = 1; start <= 2; ++start) {
        Game.KillAndRestart();
        EXPECT_TRUE(Wheel().Spin(WheelPayment::Free));
    }
    EXPECT_EQ(Wheel().GetTurntableWheelCount(), 2);
}

TEST_F(LuckyWheel, ANewGroupWaitsForTheTurningWheel)
{
    Wheel().Spin(WheelPayment::Free);
    Wheel().Spin(WheelPayment::Free);
    Game.Tap("_btnTurntable");
    Game.Tap("_btnFreeUse");
    Game->Clock().SetUtcNow(Game->Clock().UtcNow() + 73 * Hour);
    Game.Play(4.2f);
    EXPECT_EQ(Wheel().GetTurntableWheelCount(), 0);
    EXPECT_EQ(SlotUnderThePointer(), 5);
    AwaitRest();
    EXPECT_EQ(SlotUnderThePointer(), 0);

    Game->Clock().SetUtcNow(Game->Clock().UtcNow() + 48 * Hour);
    Game.Play(1.1f);
    Game.Tap("_btnAd");
    EXPECT_TRUE(Game.IsShown("HintToast"));
    EXPECT_FALSE(Ui::Find("BtnPhoneAccept"));
    Game.SetBalance(TurntableRaffleTicket, 1);
    EXPECT_FALSE(Wheel().Spin(WheelPayment::RaffleTickets));
}
