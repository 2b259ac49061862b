#include "gacha/Gacha.h"

#include "framework/messages/Subscriptions.h"
#include "ui/pages/UIManager.h"

#include <set>

using testing::ElementsAre;

namespace {

TestGameOptions FirstVersion()
{
    return {.BeforeLaunch = [](Host&) { GachaConfig::Instance().IsOpenV2System = false; }};
}

const GachaPoolModel& Pool(int id)
{
    return *SlotGroups().TryGetGachaPoolModel(id);
}

Gacha::GachaProcessData Draw(int poolId)
{
    return SlotGroups().TryStartGachaProcessGameCurrency(poolId).value();
}

/// Gives the seconds that the presentation took.
double Watch(TestGame& game)
{
    const double start = FrameTime().ScaledTotal;
    EXPECT_TRUE(game.PlayUntil([&] { return game.IsOpen(UIPageId::RewardsDialogPage); }));
    const double seconds = FrameTime().ScaledTotal - start;
    game.Play(1);
    game.PressBack();
    game.Play(0.5f);
    return seconds;
}

} // namespace

TEST(SlotGroups, AreDrawnByTapsFromTheDockToTheLastSlotAndBack)
{
    TestGame game(FirstVersion());
    game.SetBalance(Wrench, 3);
    game.SetBalance(Diamond, 100);
    game.Tap("BtnGachaSystem");
    game.Tap("Pool2");
    game.Play(0.5f);
    EXPECT_EQ(game.Text("HintToastPage"), "Opens at 16 stars");
    EXPECT_FALSE(SeesAirport());

    game.Tap("rectNoAdsStyle");
    game.PressBack();
    EXPECT_EQ(SlotGroups().TryChangePlayerFocusedGachaPool(1), GachaFocusOutcome::InCinematic);
    Watch(game);
    const auto slots = Pool(1).Slots();
    ASSERT_EQ(slots.size(), 3u);
    EXPECT_EQ(QualityOfAircraft(slots[0].RewardItemId), Rare);
    EXPECT_EQ(QualityOfAircraft(slots[1].RewardItemId), Normal);
    EXPECT_TRUE(slots[0].IsClaimed && !IsNewAircraft(slots[0].RewardItemId));
    EXPECT_FALSE(game.IsShown("btnAd") || SlotGroups().TryStartGachaProcessAdEvent(1, {}));

    const int64_t widgets = game.Balance(Widget);
    game.Tap("toggleSkip");
    game.Tap("btnCurrencyPurchase");
    EXPECT_LT(Watch(game), 1.5);
    EXPECT_EQ(game.Balance(Widget), widgets + slots[1].FinalExtraReward.Num);
    EXPECT_EQ(game.Balance(AircraftFragmentNormal), slots[1].IsNew ? 0 : 10);

    EXPECT_THAT(
        Pool(1).GetCurrentDrawPrice().Lines, ElementsAre(GameCurrencyNum{Wrench, 1}, GameCurrencyNum{Diamond, 48}));
    EXPECT_EQ(game.Text("btnCurrencyPurchase/Discount"), "40%");
    game.Tap("btnCurrencyPurchase");
    Watch(game);
    EXPECT_TRUE(game.Diamonds() == 52 && !Pool(1).HasGachaSlotGroupNow() && game.IsShown("btnAd"));

    game.Tap("GachaPage/btnClose");
    game.Play(0.5f);
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState) && SeesAirport());
    EXPECT_EQ(game.App().TotalGachaCount(), 3);
}

TEST(SlotGroups, RepeatNoAircraftAndPickByWeight)
{
    TestGame game(FirstVersion());
    game.SetBalance(GoldenWrench, 1000);
    std::vector<GachaSlotInfo>& slots = Edit(Pool(3).Info).GachaSlotList;
    slots.assign(3, {.DrawFromPoolWeight = {{Legend, 1}}});
    slots[2].SlotBePickWeight = {{Legend, 1}};
    int savesInBetween = 0;
    Subscriptions listener;
    listener.Add<AccountManager::CurrencyChangedEvent>([&] { savesInBetween += RecordManager::IsAllowSave(); });

    for (int group = 0; group < 20; ++group) {
        std::vector<int> order;
        std::set<int> aircraft;
        for (int draw = 0; draw < 3; ++draw) {
            const auto result = Draw(3);
            order.push_back(result.RolledSlotDataIndex);
            aircraft.insert(result.Obtained().RewardItemId);
        }
        EXPECT_THAT(order, ElementsAre(2, 0, 1));
        EXPECT_EQ(aircraft.size(), 3u);
    }
    EXPECT_EQ(game.Balance(GoldenWrench), 1000 - 20 * 6);
    EXPECT_EQ(game.Balance(AircraftFragmentLegend), 10 * (60 - game.App().AircraftManager().SAircraftCount()));
    EXPECT_EQ(savesInBetween, 0);
    EXPECT_TRUE(game.HasRedDot(1300));
}

TEST(SlotGroups, OnlyTheFirstIsScriptedAndLaterOnesFavourNewAircraft)
{
    TestGame game(FirstVersion());
    game.SetBalance(Diamond, 39);
    game.SetBalance(Wrench, 0);
    EXPECT_FALSE(SlotGroups().TryStartGachaProcessGameCurrency(1));

    game.SetBalance(Wrench, 2);
    std::vector<GachaSlotInfo>& slots = Edit(Pool(1).Info).GachaSlotList;
    slots.assign(3, {.DrawFromPoolWeight = {{Epic, 1}}});
    slots[1].NewAircraftBonusWeight = {{Epic, 1}};
    EXPECT_EQ(Draw(1).RolledSlotDataIndex, 0);
    SlotGroups().AbandonGachaSlotGroupByPlayer(1);
    EXPECT_EQ(Draw(1).RolledSlotDataIndex, 1);
}

TEST(SlotGroups, OneFreeDrawAndFourVideosAreADaysAllowance)
{
    TestGame game(FirstVersion());
    game.SetBalance(AdTicket, 9);
    for (int draw = 0; draw < 6; ++draw) {
        EXPECT_EQ(SlotGroups().TryStartGachaProcessAdEvent(1, {}), draw < 5) << draw;
        SlotGroups().AbandonGachaSlotGroupByPlayer(1);
    }
    EXPECT_EQ(game.Balance(AdTicket), 5);

    game.KillAndRestart(86400);
    game.Play(1.1f);
    EXPECT_EQ(Pool(1).AdsPayTimesLeft(), 5);
}

TEST(SlotGroups, EndWhenGivenUpOrOutOfTime)
{
    TestGame game(FirstVersion());
    game.SetBalance(SliverWrench, 2);
    EXPECT_FALSE(game.HasRedDot(303));
    game.ReachRating(16);
    EXPECT_TRUE(game.HasRedDot(303));
    UIManager::Instance().TryClosePage(UIPageId::GlobalRatingUpPage);
    game.Tap("BtnGachaSystem");
    game.Tap("Pool2");

    game.Tap("btnCurrencyPurchase");
    Watch(game);
    game.Tap("btnAbandonGroup");
    game.Tap("MessageDialogPage/ConfirmButton");
    EXPECT_FALSE(Pool(2).HasGachaSlotGroupNow() || game.IsShown("textAircraftName"));

    game.Tap("btnCurrencyPurchase");
    Watch(game);
    EXPECT_TRUE(game.IsShown("textAircraftName"));
    Edit(Pool(2).Info).SlotGroupDuration = 0;
    game.Play(1.1f);
    EXPECT_FALSE(game.IsShown("btnAbandonGroup") || game.IsShown("textAircraftName"));
}

TEST(SlotGroups, GiveTheAirportBackWheneverTheStateIsLeft)
{
    TestGame game(FirstVersion());
    game.SetBalance(Wrench, 1);
    for (const int frames : {0, 6, 60}) {
        game.Tap("BtnGachaSystem");
        game.Step(frames);
        game.PressBack();
        game.Play(1);
        EXPECT_TRUE(SeesAirport()) << frames;
    }

    game.Tap("BtnGachaSystem");
    game.Tap("btnCurrencyPurchase");
    game.Play(1.8f); // in the flash
    AppStateMachine::Instance().GoTo(AppStateId::Sim_MainPageState, /*pushToStack=*/false);
    EXPECT_TRUE(SeesAirport());

    game.Tap("BtnGachaSystem");
    game.Play(1);
    AppStateMachine::Instance().GoTo(AppStateId::SettingPageState, /*pushToStack=*/true);
    game.Play(1);
    game.PressBack();
    game.Play(1);
    EXPECT_TRUE(game.IsShown("textAircraftName") && game.IsShown("btnAbandonGroup"));
}

TEST(SlotGroups, AVideoThatEndsAfterThePageHasGoneStillDraws)
{
    TestGame game(FirstVersion());
    game.ReachRating(74); // the leaderboard runs, and its points fly from the button
    game.KillAndRestart();
    game.SetBalance(AdTicket, 0);
    Edit(Pool(1).Info).FreeOfChargeAdsPayCD.reset();
    game.Tap("BtnGachaSystem");
    game.Tap("rectAdsStyle");
    AppStateMachine::Instance().GoTo(AppStateId::Sim_MainPageState, /*pushToStack=*/false);
    game.Tap("BtnPhoneAccept");
    game.Play(2);
    EXPECT_TRUE(SeesAirport());

    game.KillAndRestart();
    EXPECT_EQ(Pool(1).GetGachaSlotGroupDrawTimes(), 1);
    EXPECT_EQ(Pool(1).AdsPaidTimes(), 1);
}

TEST(SlotGroups, TheExchangeCoversTheSceneAndLeadsBackToIt)
{
    TestGame game(FirstVersion());
    game.SetBalance(AircraftFragmentRare, 40);
    game.Tap("BtnGachaSystem");
    game.Tap("btnAircraftExchange");
    game.Tap("BtnExchange");
    Watch(game);
    game.PressBack();
    game.Play(1);
    EXPECT_TRUE(game.IsIn(AppStateId::GachaSystemState) && !SeesAirport());
    EXPECT_FALSE(game.Balance(AircraftFragmentRare) > 0 || game.HasRedDot(1300));

    game.Tap("btnAircraftExchange");
    AppStateMachine::Instance().GoTo(AppStateId::Sim_MainPageState, /*pushToStack=*/false);
    game.Play(1);
    EXPECT_TRUE(SeesAirport() && !game.IsOpen(UIPageId::GachaPage));
}

TEST(SlotGroups, BothRecordsOutlastTurningTheSwitch)
{
    bool isV2 = false;
    TestGame game({.BeforeLaunch = [&](Host&) { GachaConfig::Instance().IsOpenV2System = isV2; }});
    game.SetBalance(Wrench, 11);
    const auto drawn = Draw(1).BeforeRollSlotDatas;

    isV2 = true;
    game.KillAndRestart();
    ASSERT_TRUE(Boxes().TryStartGachaProcessGameCurrency(1, /*isTenGacha=*/true));

    isV2 = false;
    game.KillAndRestart();
    EXPECT_EQ(Pool(1).GetGachaSlotGroupDrawTimes(), 1);
    EXPECT_EQ(Pool(1).Slots().at(2).RewardItemId, drawn[2].RewardItemId);
    RecordManager::Save(ETransactionName::GachaDoProcess);

    isV2 = true;
    game.KillAndRestart();
    EXPECT_EQ(Boxes().GachaScore(), 10);
    EXPECT_EQ(game.App().TotalGachaCount(), 11);
}

TEST(SlotGroups, ASavedGroupThatDoesNotFitIsDropped)
{
    TestGame game(FirstVersion());
    RestartWith(game, [](GameRecord& record) {
        const auto give = [&](int poolId, std::vector<GachaSlotRecord> slots) {
            record.GachaSystemRecord.GachaPoolRecords[poolId].ActiveGachaSlotGroupDict[0] = {0, 1e12, slots};
        };
        give(1, {{true, 111}, {false, 112}});
        give(2, {{true, 111}, {false, 112}, {false, 999}});
        give(3, {{true, 111}, {true, 112}, {true, 113}});
    });
    for (const GachaPoolModel& pool : SlotGroups().GetAllGachaPoolModels())
        EXPECT_FALSE(pool.HasGachaSlotGroupNow()) << pool.Id();
}
