/*
 * Plays the boxes in a whole running game, from prices and odds to the opening scene and the saved
 * record. Some tests call the manager directly through Open, which pays with currency; others tap
 * the real buttons and let time play, then look at balances, scores, red dots and pages. Balances
 * have to be set before an opening, and scenes need their time before a button reacts. Where
 * chance would blur a result, the test edits the table rows first to force a quality.
 */
#include "gacha/Gacha.h"

#include "framework/messages/Subscriptions.h"
#include "gacha/GachaEvents.h"
#include "gacha/scene/GachaPedestal.h"
#include "platform/scene/Scenes.h"
#include "support/PhoneCalls.h"
#include "ui/pages/UIManager.h"

#include <set>

using testing::ElementsAre;

namespace {

// The opening must succeed: a refused one has no value and ends the test here, so the balance has
// to cover the price.
GachaV2::GachaProcessData Open(int poolId, bool isTen)
{
    return Boxes().TryStartGachaProcessGameCurrency(poolId, isTen).value();
}

// Keeps the order of the openings, so the front is the first of ten and the back is the tenth.
std::vector<AircraftQualityType> QualitiesOf(const GachaV2::GachaProcessData& result)
{
    std::vector<AircraftQualityType> qualities;
    for (const auto& opening : result.SlotDatas)
        qualities.push_back(QualityOfAircraft(opening.RewardItemId));
    return qualities;
}

void TapOnceItHasRisen(TestGame& game, std::string_view button)
{
    // The buttons of the scene don't react at once; a tap without this wait would be lost.
    game.Play(2.3f);
    game.Tap(button);
}

} // namespace

TEST(Boxes, MissingWrenchesCostDiamondsAndTenAreCheaper)
{
    struct Case {
        int Held;
        bool IsTen;
        std::vector<GameCurrencyNum> Lines;
        std::optional<int64_t> Undiscounted;
    };
    TestGame game;
    // A wrench is worth 120 diamonds, and a ten takes 10% off the diamond part only. With 3 held,
    // 7 are missing: 7 * 120 = 840, less 10% is 756. The undiscounted price is given only where a
    // discount applies.
    for (const Case& c : {Case{0, false, {{Diamond, 120}}, {}}, Case{0, true, {{Diamond, 1080}}, 1200},
             Case{3, true, {{SliverWrench, 3}, {Diamond, 756}}, 840}, Case{12, true, {{SliverWrench, 10}}, {}}}) {
        game.SetBalance(SliverWrench, c.Held);
        const GachaPrice price = Boxes().GetCurrentDrawPrice(2, c.IsTen);
        EXPECT_EQ(price.Lines, c.Lines) << c.Held;
        EXPECT_EQ(price.NormalCurrencyOriginPrice, c.Undiscounted) << c.Held;
    }

    game.SetBalance(SliverWrench, 3);
    // One diamond short of 756. The shop for diamonds comes up and the three wrenches must stay,
    // as a price is paid in full or not at all.
    game.SetBalance(Diamond, 755);
    game.Tap("BtnGachaSystem");
    game.Tap("Box2/btnCurrencyPurchase");
    EXPECT_TRUE(game.IsShown("QuickDiamondPage/_commonPackGroup"));
    EXPECT_EQ(game.Balance(SliverWrench), 3);
    EXPECT_EQ(game.App().TotalGachaCount(), 0);

    game.SetBalance(Diamond, 756);
    Open(2, /*isTen=*/true);
    EXPECT_EQ(game.Balance(SliverWrench) + game.Diamonds(), 0);
}

TEST(Boxes, ASlowSecondTapBesideTheOffersOpensNone)
{
    TestGame game;
    game.SetBalance(Diamond, 2700);
    game.Tap("BtnGachaSystem");
    game.Play(1);
    // Noted while the button is visible; later taps go to this point whatever page lies over it.
    const Vec2 finger = Ui::Find("Box3/btnCurrencyPurchase")->Get<UiRect>()->ScreenRect().Centre();
    game.Tap("BtnKeyPack");
    game.Play(1);

    Ui::TapAt(finger);
    game.Play(0.8f); // the page fades out first
    EXPECT_FALSE(game.IsOpen(UIPageId::DailySpecialOffersPage));
    // The first tap has closed the offers. This one lands on the buy button that has just come
    // into view and must not spend anything; a second later the same tap buys for 2700.
    Ui::TapAt(finger);
    game.Play(1);
    EXPECT_EQ(game.Diamonds(), 2700);

    Ui::TapAt(finger);
    EXPECT_EQ(game.Diamonds(), 0);
}

TEST(Boxes, ExtrasKeepToTheirRangeAndRefundsToTheirOwnTable)
{
    TestGame game;
    game.SetBalance(Wrench, 200);
    GachaPoolInfoV2& info = Edit(Boxes().GetFirstGachaPoolModel()->Info);
    // Each draw is Rare now, so a single refund row accounts for all the duplicates.
    info.GachaSlotList[0].DrawFromPoolWeight = {{Rare, 1}};
    Edit(TableManager::Tables().TbGachaDuplicateRefundV2.Get(Rare)).RefundContent.Num = 7;

    std::set<int64_t> extras;
    for (int opening = 0; opening < 200; ++opening)
        extras.insert(Open(1, /*isTen=*/false).SlotDatas.front().FinalExtraReward.Num);

    // The set is sorted and free of repeats, so this proves both the limits, 8 and 12, and that no
    // value between them is skipped.
    EXPECT_THAT(extras, ElementsAre(8, 9, 10, 11, 12));
    // An opening that brings a new aircraft gives no refund. With 20 new ones, say, 180 duplicates
    // at 7 make 1260.
    EXPECT_EQ(game.Balance(AircraftFragmentRare), 7 * (200 - game.App().AircraftManager().BAircraftCount()));
}

TEST(Boxes, TheFirstAircraftAndTheFirstTenKeepTheirPromises)
{
    TestGame game;
    game.SetBalance(SliverWrench, 20);
    game.SetBalance(Diamond, 100'000);
    GachaPoolInfoV2& silver = Edit(Boxes().TryGetGachaPoolModel(2)->Info);
    // The pool itself yields nothing but Normal, so any other quality in the result comes from a
    // promise: Rare for the first aircraft, Epic for the tenth.
    silver.GachaSlotList[0].DrawFromPoolWeight = {{Normal, 1}};
    silver.SpecialGroupQuality = Rare;
    const PhoneCalls phone(game.Phone());
    int applied = 0;
    Subscriptions listener;
    listener.Add<GachaV2::GachaRewardApplyEvent>([&] { ++applied; });
    const int64_t widgetsBefore = game.Balance(Widget);

    const auto first = Open(2, /*isTen=*/true);

    EXPECT_THAT(
        QualitiesOf(first), ElementsAre(Rare, Normal, Normal, Normal, Normal, Normal, Normal, Normal, Normal, Epic));
    const auto news = std::ranges::count_if(first.SlotDatas, &GachaV2::GachaSlotCinematicData::IsNew);
    EXPECT_EQ(game.App().AircraftManager().UnlockedAircraftCount(), 3 + news);
    // Each duplicate gives 10 fragments. The Rare and the Epic are the first of their kind, so the
    // duplicates are all Normal: with 4 new aircraft, 6 are left, for 60 fragments.
    EXPECT_EQ(game.Balance(AircraftFragmentNormal), 10 * (10 - news));
    EXPECT_THAT(first.FinalExtraRewards,
        ElementsAre(GameCurrencyNum{Widget, game.Balance(Widget) - widgetsBefore},
            GameCurrencyNum{AdvancedWidget, game.Balance(AdvancedWidget)}));
    EXPECT_EQ(Boxes().GachaScore(), 31);
    // The event comes once for each aircraft, not once for the ten.
    EXPECT_EQ(applied, 10);
    EXPECT_THAT(phone.Values("HubEvent", "wrench_number", "box_open"), ElementsAre("10"));

    // Both promises are used up by the first ten and don't return.
    EXPECT_THAT(QualitiesOf(Open(2, /*isTen=*/true)), testing::Each(Normal));

    // A guarantee that is met early leaves the tenth alone.
    GachaPoolInfoV2& captain = Edit(Boxes().TryGetGachaPoolModel(3)->Info);
    captain.GachaSlotList[0].DrawFromPoolWeight = {{Rare, 1}};
    captain.FirstTenGachaGuaranteeQuality = Epic;
    EXPECT_EQ(QualitiesOf(Open(3, /*isTen=*/true)).back(), Rare);

    // Compared with the score before, since the tens above have already added to it. Here each
    // opening adds one point.
    const int score = Boxes().GachaScore();
    Open(1, /*isTen=*/true);
    EXPECT_EQ(Boxes().GachaScore(), score + 10);
}

TEST(Boxes, TheOddsThatAreReadAreTheOddsThatAreRolled)
{
    TestGame game;
    game.Tap("BtnGachaSystem");
    game.Tap("GachaPageV2/BtnHelp");
    EXPECT_THAT(game.Text("Odds2/Detail"), testing::StartsWith("Odds: Normal 10%   Rare 70%   Epic 20%\n"));

    game.PressBack();
    // The higher rating brings other odds for the same box, so the page and the rolls are both
    // checked a second time.
    game.ReachRating(58);
    const GachaPoolModelV2& pool = *Boxes().TryGetGachaPoolModel(2);
    std::map<AircraftQualityType, int> counts;
    // Rolls straight from the stock with the weights in force, which costs nothing and touches no
    // promise or counter of the player.
    for (int i = 0; i < 10'000; ++i)
        ++counts[QualityOfAircraft(pool.Stock.RollFromPool(pool.GetCurrentGachaSlotInfo().DrawFromPoolWeight))];
    EXPECT_EQ(counts[Normal], 0);
    // 34% of 10,000 is 3400, and 200 is about four standard deviations. The same holds for 600 and
    // 100 below.
    EXPECT_NEAR(counts[Epic], 3400, 200);
    EXPECT_NEAR(counts[Legend], 600, 100);
    // Opened anew, so that the text is made from the current odds.
    UIManager::Instance().OpenPage(UIPageId::GachaPopTipsPage);
    EXPECT_THAT(game.Text("Odds2/Detail"), testing::StartsWith("Odds: Rare 60%   Epic 34%   Legend 6%\n"));
}

TEST(Boxes, NoSaveHoldsThePriceWithoutTheAircraft)
{
    TestGame game;
    game.SetBalance(Wrench, 1);
    game.SetBalance(AdTicket, 1);
    int savesInBetween = 0;
    Subscriptions listener;
    // Adds one whenever a balance changes while saving is allowed. A save at that moment would
    // hold the payment but not yet the aircraft.
    listener.Add<AccountManager::CurrencyChangedEvent>([&] { savesInBetween += RecordManager::IsAllowSave(); });

    Open(1, /*isTen=*/false);
    ASSERT_TRUE(Boxes().TryStartGachaProcessAdEvent(1, {})); // free
    ASSERT_TRUE(Boxes().TryStartGachaProcessAdEvent(1, {})); // for the ticket
    // Stops counting before the restart, so that only the three openings are judged.
    listener.Clear();
    game.Play(0.1f); // the writes of one frame follow each other
    game.KillAndRestart();

    EXPECT_EQ(savesInBetween, 0);
    EXPECT_EQ(game.Balance(Wrench) + game.Balance(AdTicket), 0);
    EXPECT_EQ(game.App().TotalGachaCount(), 3);
    EXPECT_GE(game.App().AircraftManager().BAircraftCount(), 1);
    // The free opening counts as one of the day's videos, just as the one paid with a ticket does.
    EXPECT_EQ(Boxes().GetFirstGachaPoolModel()->AdsPaidTimes(), 2);
}

TEST(Boxes, TheSingleButtonSpendsAWrenchThenTheFreeOpeningThenVideos)
{
    TestGame game;
    game.SetBalance(Wrench, 1);
    game.SetBalance(AdTicket, 0);
    game.SetBalance(Diamond, 40);
    const GachaPoolModelV2& pool = *Boxes().GetFirstGachaPoolModel();
    // Opens a box, waits for the aircraft, claims it and gives the page time to return, so the
    // next button can be tapped right away.
    const auto openAndCollect = [&](std::string_view button) {
        game.Tap(button);
        TapOnceItHasRisen(game, "BtnClaim");
        game.Play(0.5f);
    };
    game.Tap("BtnGachaSystem");

    // The wrench is spent first although a free opening is ready, so the free one and its red dot
    // remain.
    openAndCollect("Box1/rectOtherStyle");
    EXPECT_TRUE(game.Balance(Wrench) == 0 && pool.IsFreeDrawReady() && game.HasRedDot(302));
    openAndCollect("Box1/rectNoAdsStyle");
    EXPECT_FALSE(game.HasRedDot(300) || game.HasRedDot(302));
    openAndCollect("Box1/rectOtherStyle"); // too few stars for videos
    // The third opening took the last 40 diamonds, as there was neither a wrench nor a free
    // opening left.
    EXPECT_EQ(game.Diamonds(), 0);

    Edit(pool.Info).AdsPlayerLvLimit = 0;
    // The free opening has used one of the two, so exactly one video is left.
    Edit(pool.Info).AdsPayMaxTimes = 2;
    game.Play(1.1f);
    game.Tap("Box1/rectAdsStyle");
    game.Tap("BtnPhoneClose");
    // Closing the video early gives nothing: the count is still 3, from the wrench, the free
    // opening and the diamonds.
    EXPECT_EQ(pool.GachaCounter(), 3);
    const double untilFree = pool.FreeOfChargeAdsPayCDTimeLeft();
    game.Tap("Box1/rectAdsStyle");
    openAndCollect("BtnPhoneAccept");
    // The wait for the next free opening just runs on; watching a video must not start it afresh.
    EXPECT_LT(pool.FreeOfChargeAdsPayCDTimeLeft(), untilFree);
    EXPECT_EQ(pool.GachaCounter(), 4);
    EXPECT_EQ(game.Text("Box1/NextCD"), "Videos in");
    EXPECT_FALSE(Boxes().CheckHasRareAdCheat() || Boxes().TryStartGachaProcessAdEvent(1, {}));

    game.PassDays(2);
    game.Play(1.1f);
    EXPECT_TRUE(pool.AdsPaidTimes() == 0 && game.HasRedDot(300) && game.HasRedDot(302));
    // The daily limit starts a full new day when it resets, however long the player was away.
    EXPECT_NEAR(pool.AdsPayResetCDTimeLeft(), 86400, 60);
}

TEST(Boxes, TenAreShownInTurnAndTheScoreOpensTheChest)
{
    TestGame game;
    Boxes().TryStartGachaProcessAdEvent(1, {}); // so that the free opening lights no dot
    game.SetBalance(SliverWrench, 20);
    game.Tap("BtnGachaSystem");
    // The free opening gave 1 point of the 60 that a chest needs: 1 / 60 is 1.67%.
    EXPECT_EQ(game.Text("ScoreText"), "Points 1.67%");
    game.Tap("BtnScore");
    EXPECT_TRUE(game.IsShown("ScoreBubble/TextHint"));

    game.Tap("Box2/btnCurrencyPurchase");
    game.PressBack();
    game.Play(0.5f);
    game.Tap("BtnSkip"); // too early
    // Neither Back nor an early Skip may cut the scene short, so all ten cards still follow.
    game.PressBack();
    for (int card = 0; card < 10; ++card) {
        // The previous aircraft has to be gone before the next one appears.
        EXPECT_EQ(game->Scenes().All<GachaAircraftActor>(Inactive::No).size(), 1u);
        TapOnceItHasRisen(game, "BtnNext");
    }
    // After the last card the results are still up, and a second ten can be paid from there with
    // the remaining ten wrenches.
    EXPECT_FALSE(SeesAirport());
    game.Tap("BtnTenPay");
    TapOnceItHasRisen(game, "BtnSkip");
    game.Tap("BtnTenClaim");

    // 1 point from the free opening and 31 from each ten in this box make 63. The chest takes 60
    // and leaves 3, too few for the red dot.
    EXPECT_TRUE(Boxes().GachaScore() == 63 && game.HasRedDot(300));
    game.Tap("BtnScore");
    TapOnceItHasRisen(game, "SingleView/BtnClaim");
    game.Play(0.5f);
    EXPECT_TRUE(Boxes().GachaScore() == 3 && !game.HasRedDot(300));
    game.PressBack();
    game.Play(0.5f);
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState) && SeesAirport() && game.IsOpen(UIPageId::TopInfoPage));
}

TEST(Boxes, PopUpsWaitForAPresentationAndALeftStateEndsIt)
{
    TestGame game({.Save = "ten-minutes"});
    game.PassDays();
    game.Tap("BtnGachaSystem");
    game.Tap("Box1/rectNoAdsStyle");
    // An hour away earns the offline page, but it has to wait until the aircraft is claimed.
    game.StayInBackground(3600);
    game.Play(1);
    EXPECT_FALSE(game.IsOpen(UIPageId::OfflineEarningsPage));
    TapOnceItHasRisen(game, "BtnClaim");
    EXPECT_TRUE(game.PlayUntil([&] { return game.IsOpen(UIPageId::OfflineEarningsPage); }));

    game.SetBalance(Wrench, 2);
    for (const float seconds : {0.f, 1.f}) { // in the fade, and in the scene
        AppStateMachine::Instance().GoTo(AppStateId::GachaSystemState, /*pushToStack=*/false);
        game.Tap("Box1/rectOtherStyle");
        game.Play(seconds);
        // Leaving the state must hand back the camera and remove the fade at once, and no page of
        // the cancelled opening may turn up afterwards.
        AppStateMachine::Instance().GoTo(AppStateId::Sim_MainPageState, /*pushToStack=*/false);
        EXPECT_TRUE(SeesAirport());
        game.Play(1);
        EXPECT_FALSE(game.IsOpen(UIPageId::GachaResultPageV2) || game.IsOpen(UIPageId::GachaPageV2));
    }
}

TEST(Boxes, ADrawFromTheMainPageReturnsToIt)
{
    TestGame game;
    ASSERT_TRUE(Boxes().TryStartGachaProcessAdEvent(1, [](const auto& result) {
        // Has to be set before the scene starts, because it decides where the claim leads: to the
        // main page, not to the page of boxes.
        Boxes().SetOpenFromOtherPage();
        Boxes().StartGachaCinematic(result);
    }));
    EXPECT_FALSE(game.IsOpen(UIPageId::TopInfoPage));
    TapOnceItHasRisen(game, "BtnClaim");
    game.Tap("_btnSetting");
    EXPECT_TRUE(SeesAirport() && game.IsOpen(UIPageId::TopInfoPage) && !game.IsOpen(UIPageId::GachaPageV2));

    game.SetBalance(Wrench, 1);
    Boxes().StartGachaCinematic(Open(1, /*isTen=*/false)); // as from a video that ends late
    // Without that call, an opening that ends while the main page is up shows no scene; its
    // rewards come in a plain dialog.
    EXPECT_TRUE(SeesAirport() && game.IsOpen(UIPageId::RewardsDialogPage));
}

TEST(Boxes, StampsFromTheFutureAndWildCountsAreMended)
{
    TestGame game;
    RestartWith(game, [](GameRecord& record) {
        record.GachaSystemRecord.GlobalGachaCounter = 5;
        GachaSystemRecordV2& boxes = record.GachaSystemRecordV2;
        boxes.GlobalGachaCounter = boxes.GachaScore = INT_MAX;
        // A negative count reads as nothing used, which leaves all 5 videos and not 12.
        boxes.GachaPoolRecords[1].AdsPaidTimesUsed = -7;
        // No comparison with NaN holds, so it needs a check of its own. The limit then starts a
        // new day of 86400 seconds.
        boxes.GachaPoolRecords[1].LastAdsPayResetTimeStamp = NAN;
        // Far in the future; taken at its word it would block the free opening for ages. The wait
        // is cut to the full 14400 seconds, four hours.
        boxes.GachaPoolRecords[1].LastFreeOfChargeAdsPayTimeStamp = 1e12;
    });

    const GachaPoolModelV2& pool = *Boxes().GetFirstGachaPoolModel();
    EXPECT_EQ(pool.AdsPayTimesLeft(), 5);
    EXPECT_NEAR(pool.AdsPayResetCDTimeLeft(), 86400, 60);
    EXPECT_NEAR(pool.FreeOfChargeAdsPayCDTimeLeft(), 14400, 60);
    game.SetBalance(Wrench, 1);
    Open(1, /*isTen=*/false);
    // One more opening would overflow an int, so score and total stay at the limit.
    EXPECT_TRUE(Boxes().GachaScore() == INT_MAX && game.App().TotalGachaCount() == INT_MAX);
}
