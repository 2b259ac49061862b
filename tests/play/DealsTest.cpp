// Nothing is lost and nothing is paid twice, at whatever moment the game is killed: a row for all that takes or gives.

#include "app/sdk/AppConfig.h"
#include "app/sdk/SdkAdManager.h"
#include "fleet/Flights.h"
#include "gacha/GachaConfig.h"
#include "gacha/boxes/GachaManagerV2.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/boosts/GameAdditionalFeatureManager.h"
#include "liveops/growthfund/GrowthFundManager.h"
#include "liveops/lostfound/LostFoundActors.h"
#include "liveops/online/OnlineDurationManager.h"
#include "liveops/rank/RankManager.h"
#include "liveops/signin/SevenDaySignInManager.h"
#include "liveops/turntable/TurntableManager.h"
#include "orders/board/OrderManager.h"
#include "platform/core/Random.h"
#include "platform/graphics/Camera.h"
#include "platform/host/Clock.h"
#include "platform/host/Files.h"
#include "platform/ui/controls/Finger.h"
#include "platform/ui/controls/ScrollView.h"
#include "platform/ui/controls/TextInput.h"
#include "progression/guides/TutorialManager.h"
#include "progression/guides/TutorialUiRef.h"
#include "progression/maps/GameLevelManager.h"
#include "progression/quests/ChapterTaskManager.h"
#include "records/RecordManager.h"
#include "records/codec/RecordCodec.h"
#include "records/engine/SaveFolder.h"
#include "shop/ShopPages.h"
#include "sim/OfflineEarningsConfig.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/litter/SimInteractablePropManager.h"
#include "sim/litter/TrashObject.h"
#include "support/Ledger.h"
#include "support/TestHostUi.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/pages/UIManager.h"

#include <sstream>

using namespace Airport;
using enum GameCurrencyType;

namespace {

constexpr int Hour = 3600, Day = 24 * Hour;

/// A tap on the first control of that path that a finger can reach, or anything else that the player does.
struct Move {
    // Not explicit, so the table of deals can write a bare path where a move is wanted. The lambda
    // keeps only the pointer, so the path must be a literal or otherwise outlive the move. When
    // nothing is found, or nothing can be pressed yet, Try returns false and Deals::Play tries
    // again a little later.
    Move(const char* path) : Name(path)
    {
        Try = [path](TestGame&) {
            return std::ranges::any_of(Finger::FindAll(path), [](SceneObject* found) { return Ui::Press(*found); });
        };
    }
    // Such a move counts as done after one call, whatever the action achieved, so Deals::Play
    // doesn't repeat it. What the action looks up must therefore be on the screen by the time the
    // move's turn comes.
    Move(const char* name, std::function<void(TestGame&)> action) : Name(name)
    {
        Try = [action](TestGame& game) {
            action(game);
            return true;
        };
    }

    // What Deals::Play returns when it gives up on the move, and so what the failed test prints.
    const char* Name;
    std::function<bool(TestGame&)> Try;
};

// Decides what the test expects after its two restarts. From the save before the deal, a Passing
// one must leave no change and the others must give the same result again. From the save after it,
// Once and Passing are tried a second time and must add nothing, while Standing is not tried,
// because a second payment would rightly give a second reward.
enum class Offer {
    Once, // waits until it is taken
    Standing, // may be taken again, for another payment or video
    Passing, // isn't in the save, and is gone after a restart
};

// One row of the table, and one test. The rows use designated initializers, so their fields must
// stay in the order of this declaration.
struct Deal {
    // Becomes the last part of the test's name, so it must be unique among the rows and made of
    // letters and digits.
    const char* Name;
    int Rating = 0;
    std::vector<GameCurrencyNum> Has; // all other balances are 0
    // Runs in the launched game before the balances are set, so currency that it earns or leaves
    // over is wiped, while levels, counters and claimed flags stay.
    std::function<void(TestGame&)> Prepare;
    std::vector<Move> Moves;
    // Words parted by spaces, each a sign and then one whole step of a path. "-Diamond +AdTicket"
    // asks for an entry under /Diamond/ that fell and one under /AdTicket/ that rose. Further
    // changes are allowed here, but they too must come back after the restarts.
    const char* Changes = ""; // the least that must rise or fall, by names in the `Ledger`
    Offer Is = Offer::Once;
    std::function<void()> Configure; // before each launch
    bool HasGiftPopUps = false;
};

// GoogleTest finds this by argument-dependent lookup and prints the parameter with it, instead of
// the raw bytes of the struct.
void PrintTo(const Deal& deal, std::ostream* out)
{
    *out << deal.Changes;
}

// Moves

const Move Accept = "BtnPhoneAccept"; // the video is watched, the store is paid

// The shop page must already be open, so this follows "BtnShopSystem" in a row. The category is
// captured by value because the move is run long after this function has returned.
Move Shelf(int category)
{
    return {"a shelf",
        [=](TestGame&) { UIManager::Instance().GetPage<ShopPage>(UIPageId::ShopPage)->ScrollToCategory(category); }};
}

// Without a facility the -1 is passed on, and the zone itself is selected, as in the ZoneUpgrade
// row. FacilityUpgrade names the Generator as well.
Move Select(int zoneId, int facilityId = -1)
{
    return {"a zone", [=](TestGame&) { TheSim().SelectDevZone(Zone(zoneId), facilityId, /*pushToStack=*/true); }};
}

// Both pointers are kept as they are, so literals are expected. The text is set on the control
// directly, without a tap on it, and the field must be on the screen at that moment.
Move Type(const char* field, const char* text)
{
    return {field, [=](TestGame&) { Ui::Find(field)->Get<TextInput>()->SetText(text); }};
}

const Move ScrollToTheEnd{"the end", [](TestGame&) { Ui::Find("Rows")->Get<ScrollView>()->SetPosition(1); }};
const Move LackDiamonds{"a lack of diamonds", [](TestGame&) { GameMessageManager::OpenQuickDiamondPage(2000); }};
const Move LackCash{"a lack of cash", [](TestGame&) { GameMessageManager::OpenQuickCashPage(20); }};
const Move LookAtCargo{"the cargo",
    [](TestGame&) { TheSim().MainCamera->DirectSet(TutorialUiRef::Find("OrderBubble")->Object().Position(), 16); }};

const Move RunAGuide{"a guide", [](TestGame&) { TutorialManager::Instance().StartGuide(2); }}; // may not save

// Settings

void FirstGacha()
{
    // The rows that use this find their buttons without a "Box1/" in front. It is a setting and
    // not part of the save, so it goes into Configure, which is applied again after each restart,
    // and not into Prepare.
    GachaConfig::Instance().IsOpenV2System = false;
}

void AnyCodeIsGood()
{
    AppConfig::Instance().useDevelopmentHandlers = AppConfig::Instance().acceptEveryRedemptionCode = true;
}

void NoChapterIsAskedFor()
{
    // Edits the first map's row in the loaded tables, so that the AirportPrize deal can be reached
    // by rating alone, without any chapters played.
    Edit(TableManager::Tables().TbGameLevelMap.DataList().front()).RewardRequireTaskChapterCount = 0;
}

/// Two of its gifts, and the pack, are due at once.
void ShortOnlineTimes()
{
    // Free gifts 1 and 2 and pack 1 get a time of 1. OnlineGift claims gift 1 beforehand and
    // leaves gift 2 for the finger, OnlineMilestone claims both, and OnlinePack goes for the pack.
    const Tables& tables = TableManager::Tables();
    Edit(tables.TbOnlineDurationFreeReward.Get(1).Time) = Edit(tables.TbOnlineDurationPurchaseReward.Get(1).Time) = 1;
    Edit(tables.TbOnlineDurationFreeReward.Get(2).Time) = 1;
}

// Preparations

void Skip(TestGame& game, double seconds)
{
    // The clock jumps in one go, and the game is then played for a moment so that its own updates
    // can notice the time that has passed.
    game->Clock().Pass(seconds);
    game.Play(2.2f);
}

void Complete(DevZoneModel& zone)
{
    // The mode is on only around these two calls, so that upgrades made later, and above all the
    // deal itself, run under the ordinary rules. The upgrade has to be started before there is
    // anything to accelerate.
    TheSim().DebugUpgradeMode = true;
    TheSim().TryStartUpgradeDevZone(zone.Id());
    TheSim().DoAccelerateDevZoneUpgrade(zone.Id(), Day, /*countAccelerated=*/false);
    TheSim().DebugUpgradeMode = false;
}

void HireTheFirstFour(TestGame& game)
{
    // Leaves these four out of what the shop can still offer, so the offer that the finger meets
    // on the shelf is a known one.
    for (const int managerId : {1, 2, 3, 4})
        game.Account().AddEmployeeBuff(managerId);
}

void WaitForTheFifth(TestGame& game)
{

    HireTheFirstFour(game);
    // The deal expects PlayerRankScore to rise with the hiring. A score of 0 would stay 0 however
    // it is multiplied, so it begins with 10 points.
    game.App().RankManager().AddPlayerRankScore(10);
}

void RaisePowerYard(TestGame& game)
{
    // The zone goes up first, to make room for the upgrade of its Generator. What is left of the
    // cash doesn't matter, since the balance is set to the row's 1000 afterwards.
    Buy(game, Zone(PowerYard));
}

void StartBuilding(TestGame& game)
{
    // Unlocks the zone and pays for it, but leaves the building under way, because finishing it
    // for diamonds is the deal under test.
    UnlockFood(game);
    Buy(game, Zone(Food));
}

// The other preparations of the pass start here: they use the current pass, which has to exist
// before it is levelled up, unlocked or moved on in time.
void OpenPass(TestGame& game)
{
    Complete(Zone(DutyFree));
    game.Play(1);
}

void ReachPassLevel1(TestGame& game)
{
    OpenPass(game);
    game.App().BattlePassManager().TryCurrBattlePassLevelUp(1);
}

void OwnPassTracks(TestGame& game)
{
    ReachPassLevel1(game);
    // The flags are set directly instead of buying the tracks, so no purchase is counted and no
    // reward comes with it. The rewards of the level reached just before stay unclaimed for the
    // deals.
    game.App().BattlePassManager().CurrBattlePass()->HasUnlockedPremium = true;
    game.App().BattlePassManager().CurrBattlePass()->HasUnlockedLuxury = true;
}

void ReachClosingDays(TestGame& game)
{

    OpenPass(game);
    // The PassLevel deal buys a level with buyLevelBtn after this jump of 26 days. The single step
    // lets the game react to the moved timer before the preparation ends.
    game.App().BattlePassManager().FastForwardCurrBattlePassTimer(26 * Day);
    game.Step();
}

void MeetFirstTask(TestGame& game)
{
    // Puts the three aircraft at 12, 13 and 14: the counter starts at 0 and rises once for each of
    // them. The plan counts only once it has been applied, which is why that call comes after the
    // loop.
    for (int hour = 0; const int aircraftId : {111, 112, 121})
        TheSchedule().AssignAircraftToScheduleTable(aircraftId, Terminal1, 12 + hour++);
    TheSchedule().ApplyCurrentLevelScheduleToArchive();
    game.Play(1);
}

void FinishFirstTasks(TestGame& game)
{
    MeetFirstTask(game);
    UnlockFood(game);
    Complete(Zone(Food));
    Complete(Zone(CheckIn));
    // Desk2 is listed twice because it has to rise by two levels. Nothing is paid and no condition
    // is checked, so the order of the desks is free.
    for (const int desk : {Desk1, Desk2, Desk2})
        TheSim().TryUpgradeFacility(FacilityOf(desk), /*isCost=*/false, /*checkCondition=*/false);
    // The tasks get a moment to see what was built before they are claimed. The chapter itself is
    // left unclaimed, for the Chapter deal or for CollectFiveTasks.
    game.Play(1);
    for (const int task : {1011, 1012, 1013, 1014})
        game.App().ChapterTaskManager().ClaimTask(task);
}

void CollectFiveTasks(TestGame& game)
{
    // Four tasks are claimed in here and 1024 below is the fifth. The chapter has to be claimed in
    // between, since that task belongs to what follows it. TaskExtra then expects the counter of
    // finished tasks to fall.
    FinishFirstTasks(game);
    game.App().ChapterTaskManager().ClaimChapter();
    game.App().ChapterTaskManager().ClaimTask(1024);
}

void ComeBack(TestGame& game)
{
    MeetFirstTask(game); // so that there is cargo
    // The three hours pass while the game is paused, so they count as time away and not as play.
    // Resuming is what brings up the page whose buttons the TimeAway deals press.
    game->SetPaused(true);
    game->Clock().Pass(3 * Hour);
    game->SetPaused(false);
}

void LeaveCargo(TestGame& game)
{
    game.App().OrderManager().SpawnOrderResource(Terminal1, 1);
}

void EarnVideoOrder(TestGame& game)
{
    // The count can't be set from outside, so it takes a way round through a copy of the record.
    // The manager first writes its present state into the copy, or loading it back would undo
    // whatever the record didn't hold yet. The new day then lets the manager work with the count
    // of 1.
    GameRecord record = *RecordManager::CurrentRecord();
    game.App().OrderManager().Save(record);
    record.OrderSystemRecord.ReadyToSpawnAdsOrderCount = 1;
    game.App().OrderManager().Load(record);
    game.App().OrderManager().ResetOnDayPass();
}

/// Uses up the opening orders, and then so many exchanges.
auto ExchangeOrders(int times)
{
    // After one exchange the popup still offers a free one, which FreshOrders takes and which
    // raises FreeRefreshOrderCountToday. After two it offers the video instead, as
    // FreshOrdersForAVideo needs.
    return [times](TestGame& game) {
        game.App().OrderManager().ResetOnDayPass();
        for (int exchange = 0; exchange < times; ++exchange)
            game.App().OrderManager().TryRefreshOrders();
    };
}

void GiveAnotherSpecialty(TestGame& game)
{
    // Starts the aircraft at specialty 2, so that switching to the first one in the list shows as
    // a fall of CurrentSpecialtyId, which is what the row asks for.
    game.App().AircraftManager().ChangeAircraftSpecialty(111, 2, /*needCost=*/false);
}

void UseFreeDraw(TestGame& game)
{
    // Changes which button box 1 shows. FreeBox presses rectNoAdsStyle on an untouched box; after
    // this draw Box finds rectOtherStyle with a Wrench in hand, and BoxForAVideo finds
    // rectAdsStyle without one.
    game.App().GachaManagerV2().TryStartGachaProcessAdEvent(1, {});
}

void FillChest(TestGame& game)
{
    game.Account().AddCurrency(GoldenWrench, 10);
    // The ten draws are made for the score they leave, which the Chest deal then spends. The
    // wrenches only pay for them, and any remainder is wiped with the other balances.
    game.App().GachaManagerV2().TryStartGachaProcessGameCurrency(3, /*isTenGacha=*/true);
}

auto Spin(int times)
{
    return [times](TestGame& game) {
        TurntableManager& wheel = game.App().TurntableManager();
        for (int spin = 0; spin < times; ++spin) {
            // Each pass makes one spin, free while that is possible and otherwise with a ticket
            // granted just for it. Two spins still leave a free one for FreeSpin, three use them
            // up so that the other buttons show, and five reach the first prize for spins.
            if (!wheel.Spin(WheelPayment::Free)) {
                game.Account().AddCurrency(TurntableRaffleTicket, 1);
                wheel.Spin(WheelPayment::RaffleTickets);
            }
        }
    };
}

auto ClaimOnlineGifts(int count)
{
    return [count](TestGame& game) {
        for (int id = 1; id <= count; ++id)
            game.App().OnlineDurationManager().TryClaimReward(OnlineRewardType::Free, id);
    };
}

void BuyThreeDays(TestGame& game)
{
    // Buys through the real buttons, up to the accepted payment. The page is closed again at the
    // end because the deal's own moves begin by opening it.
    for (const char* button : {"_btnNoviceThreeDaySignIn", "_btnPurchase", "BtnPhoneAccept"})
        game.Tap(button);
    game.Play(1);
    game.PressBack();
}

/// Buys the first fund's grade, and claims all targets but those of one row.
auto LeaveFundTarget(int row)
{
    // The grade must be unlocked first, or the bought targets couldn't be claimed. One of the rows
    // asks for a video, as FundTargetForAVideo shows; the ticket pays for it here, and is gone
    // again once Prepare sets the balances.
    return [row](TestGame& game) {
        GrowthFundManager& fund = game.App().GrowthFundManager();
        fund.UnlockIAPGrade(fund.Funds().front().Info().IAPGradeId);
        game.Account().AddCurrency(AdTicket, 1);
        for (int index = 0; const auto& targets : fund.Funds().front().GetAllTargetGroupModel()) {
            // Rows count from 0, and the index is compared before it rises. LeaveFundTarget(2)
            // skips the third row and claims both tracks of the others, so the first cell that can
            // still be pressed is the one the deal means.
            if (index++ != row) {
                fund.TryClaimTargetReward(*targets.FreeTargetModel);
                fund.TryClaimTargetReward(*targets.IAPTargetModel);
            }
        }
    };
}

void OwnSignInTrack(TestGame& game)
{
    game.App().SevenDaySignInManager().UnlockPurchaseReward();
}

void SignInForAWeek(TestGame& game)
{
    // Seven new days in a row are announced to the manager directly, without moving the clock, so
    // that nothing else in the game ages by a week.
    for (int day = 0; day < 7; ++day)
        game.App().SevenDaySignInManager().ResetOnDayPass();
}

void Invest(TestGame& game)
{
    game.App().GameAdditionalFeatureManager().InvestTrigger();
    game->Clock().Pass(2 * Day);
    // The clock has moved by two days since the investment, and the controller is set up anew to
    // take that into account, as it would be after a launch. The claim button appears after the
    // moment of play.
    game.App().GameAdditionalFeatureManager().InvestController.Init();
    game.Play(2.2f);
}

void ReachMilestone(TestGame& game)
{
    game.App().RankManager().AddPlayerRankScore(50);
}

void WinSeason(TestGame& game)
{
    // The points must be in before the season is closed, and the result is asked for last, since
    // it is drawn from the round that has just ended.
    game.App().RankManager().AddPlayerRankScore(5000);
    game.App().RankManager().ResetOnDayPass(7);
    game.App().RankManager().TryTriggerLastRoundRankReward(/*appendToTriggerEvent=*/true);
}

void UseFreeNames(TestGame&)
{
    // Each change is counted, and that is what ends the loop. Afterwards a new name costs
    // diamonds, as the Rename deal expects.
    while (TheSim().IsCanFreeChangeName())
        TheSim().ChangePlayerName("Ada", /*isCountNum=*/true);
}

void FindLostThing(TestGame& game)
{
    Skip(game, 60);
    game.Tap("LostFoundTip/_mainBtn");
    game.Play(2);
    game.Tap("_transNotStartRoot");
    game.Tap("_btnAccept");
    // An active actor must be in the scene by now, because the result is used without a check. Its
    // position is kept for both the camera and the tap.
    const Vec3 place = game->Scenes().First<LostFoundItemActor>(Inactive::No)->Object().Position();
    TheSim().MainCamera->FocusCameraOnPosition(place, 16);
    game.Play(2);
    // The screen point is worked out only after the camera has had time to arrive, or the tap
    // would go to where the thing was seen before. It aims 0.6 above the thing's origin, at its
    // body and not at the floor.
    Ui::TapAt(Vec2(Camera::Main()->WorldToScreen(place + Vec3(0, 0.6f, 0))));
}

void LookAtLitter(TestGame& game)
{
    // Bound by reference, so that the condition below sees litter that appears while the game is
    // being played. The camera then goes to the first piece, to bring its bubble within reach of a
    // finger.
    const auto& pieces = game.App().SimInteractablePropManager().TrashModels();
    game.PlayUntil([&] { return !pieces.empty(); }, 120);
    TheSim().MainCamera->DirectSet(pieces.at(0)->Object().Position(), 22);
}

// In a row, Has is the price and Moves end with Accept where a video or the store pays. ExtraCash
// holds one AdTicket and needs no Accept, while ExtraCashForAVideo has none and does. Mark a row
// Standing if the same moves could succeed again with what is left, such as ZoneUpgrade with its
// 1000 cash, because replaying it would count as being paid twice.
std::vector<Deal> AllDeals()
{
    using enum Offer;
    // clang-format off
    return {
        // The shop
        {.Name = "StorePackWithFirstGift",
            .Moves = {LackDiamonds, "_goodsContainerEnough/btnPurchase", Accept},
            .Changes = "+Diamond +PurchasedTimes +AppliedFirstPurchaseGiftGoodsItemId", .Is = Standing},
        {.Name = "StorePackOfTheDay",
            .Moves = {"BtnGachaSystem", "BtnKeyPack", "DailySpecialOffersPage/btnPurchase", Accept},
            .Changes = "+Wrench +PurchasedTimes", .Is = Standing},
        {.Name = "StorePackPaidDuringAGuide",
            .Moves = {LackDiamonds, "_goodsContainerEnough/btnPurchase", RunAGuide, Accept},
            .Changes = "+Diamond +PurchasedTimes", .Is = Standing},
        {.Name = "NoAds", .Prepare = HireTheFirstFour,
            .Moves = {"BtnShopSystem", Shelf(3), "OfferRow/btnPurchase", Accept},
            .Changes = "+IsNoAds +PurchasedTimes"},
        {.Name = "GoodsForDiamonds", .Has = {{Diamond, 60}},
            .Moves = {"BtnShopSystem", "ShopPage/btnPurchase"}, .Changes = "-Diamond +AdTicket"},
        {.Name = "MissingCash", .Has = {{Diamond, 50}},
            .Moves = {LackCash, "_btnBuy"}, .Changes = "-Diamond +Cash", .Is = Standing},
        {.Name = "DailyDiamonds",
            .Moves = {"BtnShopSystem", Shelf(4), "btnFree"}, .Changes = "+Diamond +ShopDiamondTriggerCountInDay"},
        {.Name = "GiftCode",
            .Moves = {"_btnSetting", "_optionRedemptionCode/_btn", Type("CDKeyPop/_code", "SUNNY"), "_btnRedeem"},
            .Changes = "+Diamond +AdTicket", .Is = Passing, .Configure = AnyCodeIsGood},
        {.Name = "Hire", .Rating = 38, .Has = {{Diamond, 200}},
            .Moves = {"BtnShopSystem", Shelf(3), "ManagerOffer/btnPurchase"}, .Changes = "-Diamond +ManagerNumDic"},
        {.Name = "HireWhoDoublesPoints", .Rating = 46, .Has = {{Diamond, 100}}, .Prepare = WaitForTheFifth,
            .Moves = {"BtnShopSystem", Shelf(3), "ManagerOffer/btnPurchase"},
            .Changes = "-Diamond +ManagerNumDic +PlayerRankScore"},

        // The airport
        {.Name = "ZoneUpgrade", .Rating = 46, .Has = {{Cash, 1000}},
            .Moves = {Select(PowerYard), "BtnUpgrade"}, .Changes = "-Cash +DevZoneRecords +PlayerRankScore",
            .Is = Standing},
        {.Name = "FacilityUpgrade", .Rating = 46, .Has = {{Cash, 1000}}, .Prepare = RaisePowerYard,
            .Moves = {Select(PowerYard, Generator), "BtnUpgrade"},
            .Changes = "-Cash +FacilityRecords +PlayerRankScore", .Is = Standing},
        {.Name = "Building", .Has = {{Cash, 5000}}, .Prepare = UnlockFood,
            .Moves = {Select(Food), "btnBuild"}, .Changes = "-Cash +State"},
        {.Name = "BuildingAtOnce", .Has = {{Diamond, 50}}, .Prepare = StartBuilding,
            .Moves = {Select(Food), "btnForceCompelete"}, .Changes = "-Diamond +Level"},
        {.Name = "TimeAway", .Rating = 8, .Prepare = ComeBack,
            .Moves = {"_exitBtn"}, .Changes = "+Cash +StoredCurrencyMap"},
        {.Name = "TimeAwayDoubled", .Rating = 8, .Prepare = ComeBack,
            .Moves = {"_offlineEarningsPageADBtn", Accept}, .Changes = "+Cash +StoredCurrencyMap"},
        {.Name = "Litter", .Rating = 16, .Prepare = LookAtLitter,
            .Moves = {"TrashBubble/_mainBtn"}, .Changes = "+Cash", .Is = Passing},
        {.Name = "LostThing", .Rating = 32, .Prepare = FindLostThing,
            .Moves = {"LostFoundPage/_btnClaim"}, .Changes = "+Cash", .Is = Passing},
        {.Name = "LostThingTripled", .Rating = 32, .Has = {{AdTicket, 1}}, .Prepare = FindLostThing,
            .Moves = {"_btnAdClaim"}, .Changes = "-AdTicket +Cash", .Is = Passing},

        // Orders
        {.Name = "Cargo", .Rating = 8, .Prepare = LeaveCargo,
            .Moves = {LookAtCargo, "OrderResourceBubble/btnClick"}, .Changes = "-StoredCurrencyMap +OrderResource1"},
        {.Name = "Order", .Rating = 8, .Has = {{OrderResource1, 12}},
            .Moves = {"BtnOrderSystem", "_btnDeliver"},
            .Changes = "-OrderResource1 +Gold +OrderPhase +CurrentRatingExp"},
        {.Name = "OrderForAVideo", .Rating = 8, .Prepare = EarnVideoOrder,
            .Moves = {"BtnOrderSystem", "_btnVideo", Accept}, .Changes = "+Gold +OrderPhase"},
        {.Name = "FreshOrders", .Rating = 8, .Prepare = ExchangeOrders(1),
            .Moves = {"BtnOrderSystem", "_btnRefresh", "RefreshOrderPopUpPage/_btnExchange"},
            .Changes = "+FreeRefreshOrderCountToday"},
        {.Name = "FreshOrdersForAVideo", .Rating = 8, .Prepare = ExchangeOrders(2),
            .Moves = {"BtnOrderSystem", "_btnRefresh", "RefreshOrderPopUpPage/_btnVideo", Accept},
            .Changes = "+AdsRefreshOrderCountToday", .Is = Standing},
        {.Name = "MissingCargo", .Rating = 8, .Has = {{Diamond, 6}},
            .Moves = {"BtnOrderSystem", "_btnShort", "QuickOrderResourcesPage/_btnBuy"},
            .Changes = "-Diamond +OrderResource1"},
        {.Name = "OrderSlot", .Rating = 29, .Has = {{Diamond, 200}},
            .Moves = {"BtnOrderSystem", "_btnUnlock"}, .Changes = "-Diamond +SlotId"},
        {.Name = "DoubleIncome", .Rating = 22, .Has = {{AdTicket, 1}},
            .Moves = {"_btnDoubleIncomePage", "_btnVideo"}, .Changes = "-AdTicket +ProcessPointCount"},

        // Aircraft
        {.Name = "AircraftUpgrade", .Rating = 46, .Has = {{Gold, 10}},
            .Moves = {"BtnAircraftSystem", "GridAircraft/Card", "facilityUpgradeBtn"},
            .Changes = "-Gold +EquipmentsLevelList +PlayerRankScore"},
        {.Name = "AircraftStar", .Rating = 46, .Has = {{AircraftFragmentNormal, 5}, {Widget, 10}},
            .Moves = {"BtnAircraftSystem", "GridAircraft/Card", "BtnRankUp", "AircraftStarUpPage/rankUpBtn"},
            .Changes = "-AircraftFragmentNormal -Widget +Rank +PlayerRankScore"},
        {.Name = "AircraftSpecialty", .Has = {{Diamond, 500}}, .Prepare = GiveAnotherSpecialty,
            .Moves = {"BtnAircraftSystem", "GridAircraft/Card", "editSpecialtyBtn", "Specialties/Specialty",
                "switchSpecialtyBtn"},
            .Changes = "-Diamond -CurrentSpecialtyId"},
        {.Name = "Box", .Has = {{Wrench, 1}}, .Prepare = UseFreeDraw,
            .Moves = {"BtnGachaSystem", "Box1/rectOtherStyle"}, .Changes = "-Wrench +GachaCounter +GachaScore"},
        {.Name = "FreeBox",
            .Moves = {"BtnGachaSystem", "Box1/rectNoAdsStyle"}, .Changes = "+AircraftRecords +AdsPaidTimesUsed"},
        {.Name = "BoxForAVideo", .Rating = 74, .Prepare = UseFreeDraw,
            .Moves = {"BtnGachaSystem", "Box1/rectAdsStyle", Accept}, .Changes = "+GachaCounter +AdsPaidTimesUsed",
            .Is = Standing},
        {.Name = "TenBoxes", .Has = {{SliverWrench, 3}, {Diamond, 800}},
            .Moves = {"BtnGachaSystem", "Box2/btnCurrencyPurchase"},
            .Changes = "-SliverWrench -Diamond +AircraftRecords"},
        {.Name = "Chest", .Prepare = FillChest,
            .Moves = {"BtnGachaSystem", "BtnScore"}, .Changes = "-GachaScore +AdvancedWidget"},
        {.Name = "Draw", .Rating = 46, .Has = {{Wrench, 1}},
            .Moves = {"BtnGachaSystem", "btnCurrencyPurchase"},
            .Changes = "-Wrench +AircraftRecords +IsClaimed +PlayerRankScore", .Configure = FirstGacha},
        {.Name = "FreeDraw", .Rating = 46,
            .Moves = {"BtnGachaSystem", "rectNoAdsStyle"},
            .Changes = "+AircraftRecords +AdsPaidTimesUsed +PlayerRankScore", .Configure = FirstGacha},
        {.Name = "ExchangeForAnAircraft", .Has = {{AircraftFragmentRare, 40}},
            .Moves = {"BtnGachaSystem", "btnAircraftExchange", "BtnExchange"},
            .Changes = "-AircraftFragmentRare +AircraftRecords", .Configure = FirstGacha},
        {.Name = "ExchangeForDiamonds", .Has = {{AircraftFragmentRare, 40}},
            .Moves = {"BtnGachaSystem", "btnAircraftExchange", "Grid/ExchangeDiamonds", "BtnExchange"},
            .Changes = "-AircraftFragmentRare +Diamond", .Configure = FirstGacha},

        // Quests
        {.Name = "Task", .Prepare = MeetFirstTask,
            .Moves = {"_btnQuests", "_btnCollect"}, .Changes = "+Gold +TaskPhase"},
        {.Name = "Chapter", .Prepare = FinishFirstTasks,
            .Moves = {"_btnQuests", "_btnFinish"}, .Changes = "+Wrench +IsClaimedChapterReward"},
        {.Name = "TaskExtra", .Rating = 14, .Prepare = CollectFiveTasks,
            .Moves = {"_btnQuests", "_btnExtra", Accept}, .Changes = "+Diamond -CurrChapterTaskFinishedCounter"},
        {.Name = "AirportPrize", .Rating = 78,
            .Moves = {"_btnLevelSwitch", "_btnClaim"}, .Changes = "+Diamond +FinishedMapTaskIds",
            .Configure = NoChapterIsAskedFor},

        // The season pass and the fund
        {.Name = "PassFreeReward", .Rating = 26, .Prepare = ReachPassLevel1,
            .Moves = {"_btnSeasonPass", "Rows/rewardBtn_free"}, .Changes = "+Gold +CollectedRewards_Free"},
        {.Name = "PassPremiumReward", .Rating = 26, .Prepare = OwnPassTracks,
            .Moves = {"_btnSeasonPass", "Rows/rewardBtn_premium"}, .Changes = "+Diamond +CollectedRewards_Premium"},
        {.Name = "PassLuxuryReward", .Rating = 26, .Prepare = OwnPassTracks,
            .Moves = {"_btnSeasonPass", "Rows/rewardBtn_luxury"}, .Changes = "+SliverWrench +CollectedRewards_Luxury"},
        {.Name = "PassPremiumTrack", .Rating = 26, .Prepare = OpenPass,
            .Moves = {"_btnSeasonPass", "premiumBtn", "battlePassPurchasePopPage/buyButton", Accept},
            .Changes = "+PurchasedTimes +HasUnlockedPremium"},
        {.Name = "PassLuxuryTrack", .Rating = 26, .Prepare = OpenPass,
            .Moves = {"_btnSeasonPass", "luxuryBtn", "battlePassPurchasePopPage/buyButton", Accept},
            .Changes = "+PurchasedTimes +HasUnlockedLuxury +Level"},
        {.Name = "PassLevel", .Rating = 26, .Has = {{Diamond, 30}}, .Prepare = ReachClosingDays,
            .Moves = {"_btnSeasonPass", "buyLevelBtn", "battlePassLevelUpPopPage/buyButton"},
            .Changes = "-Diamond +Level"},
        {.Name = "FundTarget", .Rating = 42, .Prepare = LeaveFundTarget(2),
            .Moves = {"btnGrowthFund", "cellFree"}, .Changes = "+Diamond +RewardAppliedTargetIdSet"},
        {.Name = "FundTargetForAVideo", .Rating = 42, .Prepare = LeaveFundTarget(3),
            .Moves = {"btnGrowthFund", "cellFree", Accept}, .Changes = "+Diamond +RewardAppliedTargetIdSet"},
        {.Name = "FundTargetBought", .Rating = 42, .Prepare = LeaveFundTarget(0),
            .Moves = {"btnGrowthFund", "cellIAP"}, .Changes = "+Diamond +RewardAppliedTargetIdSet"},
        {.Name = "FundGrade", .Rating = 42,
            .Moves = {"btnGrowthFund", "GrowthFundPage/BtnPurchase", Accept},
            .Changes = "+PurchasedTimes +PurchasedGradeIdSet"},

        // Gifts
        {.Name = "SignIn", .Rating = 24,
            .Moves = {"_btnSevenDaySignIn", "_rewardBtnFree"}, .Changes = "+AircraftRecords +RewardClaimedFree",
            .HasGiftPopUps = true},
        {.Name = "SignInForAVideo", .Rating = 24,
            .Moves = {"_btnSevenDaySignIn", "_rewardBtnWatchAd", Accept}, .Changes = "+Gold +RewardClaimedWatchAd",
            .HasGiftPopUps = true},
        {.Name = "SignInTrack", .Rating = 24,
            .Moves = {"_btnSevenDaySignIn", "_btnPremium", "BtnBuy", Accept},
            .Changes = "+PurchasedTimes +IsPurchased", .HasGiftPopUps = true},
        {.Name = "SignInBought", .Rating = 24, .Prepare = OwnSignInTrack,
            .Moves = {"_btnSevenDaySignIn", "_rewardBtnPurchase"}, .Changes = "+Diamond +RewardClaimedPurchase",
            .HasGiftPopUps = true},
        {.Name = "SignInAfterTheWeek", .Rating = 24, .Prepare = SignInForAWeek,
            .Moves = {"_btnSevenDaySignIn", ScrollToTheEnd, "LoopRow"}, .Changes = "+Diamond +RewardClaimedLoop",
            .HasGiftPopUps = true},
        {.Name = "ThreeDaysPack", .Rating = 60,
            .Moves = {"_btnNoviceThreeDaySignIn", "_btnPurchase", Accept}, .Changes = "+PurchasedTimes +IsPurchased"},
        {.Name = "ThreeDaysReward", .Rating = 60, .Prepare = BuyThreeDays,
            .Moves = {"_btnNoviceThreeDaySignIn", "_btnClaim"}, .Changes = "+Diamond +GoldenWrench +RewardClaimed"},
        {.Name = "OnlineGift", .Rating = 34, .Prepare = ClaimOnlineGifts(1),
            .Moves = {"_btnOnlineDuration", "BtnCollect"}, .Changes = "+TurntableRaffleTicket +RewardClaimedFree",
            .Configure = ShortOnlineTimes, .HasGiftPopUps = true},
        {.Name = "OnlineMilestone", .Rating = 34, .Prepare = ClaimOnlineGifts(2),
            .Moves = {"_btnOnlineDuration", "_btnAdReward", Accept}, .Changes = "+Widget +RewardClaimedAd",
            .Configure = ShortOnlineTimes, .HasGiftPopUps = true},
        {.Name = "OnlinePack", .Rating = 34,
            .Moves = {"_btnOnlineDuration", "_btnPurchase", "BtnBuy", Accept}, .Changes = "+Diamond +PurchasedTimes",
            .Configure = ShortOnlineTimes, .HasGiftPopUps = true},

        // The wheel
        {.Name = "FreeSpin", .Rating = 56, .Prepare = Spin(2),
            .Moves = {"_btnTurntable", "_btnFreeUse"}, .Changes = "+Wrench +FreeUseWheelCount +WheelCount"},
        {.Name = "SpinForATicket", .Rating = 56, .Has = {{TurntableRaffleTicket, 1}}, .Prepare = Spin(3),
            .Moves = {"_btnTurntable", "_btnTicket"}, .Changes = "-TurntableRaffleTicket +WheelCount"},
        {.Name = "SpinForDiamonds", .Rating = 56, .Has = {{Diamond, 30}}, .Prepare = Spin(3),
            .Moves = {"_btnTurntable", "_btnDiamond"}, .Changes = "-Diamond +WheelCount"},
        {.Name = "SpinForAVideo", .Rating = 56, .Prepare = Spin(3),
            .Moves = {"_btnTurntable", "_btnAd", Accept}, .Changes = "+AdsWatchNum +WheelCount", .Is = Standing},
        {.Name = "PrizeForSpins", .Rating = 56, .Prepare = Spin(5),
            .Moves = {"_btnTurntable", "_processRewards/_reward"}, .Changes = "+Wrench +FinishedProcessWheelIds"},

        // Boosts
        {.Name = "ExtraCash", .Rating = 20, .Has = {{AdTicket, 1}},
            .Moves = {"ExtraCash/btn", "adEventBtn"}, .Changes = "-AdTicket +Cash"},
        {.Name = "ExtraCashForAVideo", .Rating = 20,
            .Moves = {"ExtraCash/btn", "adEventBtn", Accept}, .Changes = "+Cash", .Is = Standing},
        {.Name = "ShopCash", .Rating = 20, .Has = {{AdTicket, 2}},
            .Moves = {LackCash, "btnAdEventShopExtraCash"}, .Changes = "-AdTicket +Cash +ShopTriggerTimesInDay"},
        {.Name = "Investment", .Rating = 98, .Has = {{Cash, 1'000'000}},
            .Moves = {"Invest/btn", "adEventBtn", Accept}, .Changes = "-Cash +InvestmentBase -InvestRewardClaimed"},
        {.Name = "InvestmentReturn", .Rating = 98, .Prepare = Invest,
            .Moves = {"Invest/btn", "btnClaimInvestReward"}, .Changes = "+Cash +InvestRewardClaimed"},

        // The leaderboard
        {.Name = "RankMilestone", .Rating = 46, .Prepare = ReachMilestone,
            .Moves = {"_btnRank", "btnLadderGiftPhaseReward"}, .Changes = "+Gold +RankRewardPhase"},
        {.Name = "SeasonResult", .Rating = 46, .Prepare = WinSeason,
            .Moves = {"RankRewardResultPage/GetButton"}, .Changes = "+Diamond +IsYesterdayTakeReward"},
        {.Name = "Rename", .Rating = 46, .Has = {{Diamond, 50}}, .Prepare = UseFreeNames,
            .Moves = {"_btnRank", "ReNameBtn", Type("inputField", "Cleo"), "btnOk"},
            .Changes = "-Diamond +Cleo +nameChangeCount"},
    };
    // clang-format on
}

/// Keeps every save that is written. The disk is quick enough that none is overtaken by the next.
class Witness final : public IRecorderHandler {
public:
    void Load(const GameRecord&) override { }
    // Handlers are called to fill in a record that is still to be written, so the file read here
    // is the save before it. The first one read is therefore the one made just before the watch
    // began, and the last one needs a separate ReadDisk after the play.
    void Save(GameRecord&) override { ReadDisk(); }

    void ReadDisk()
    {
        // Waits for the writer even when nothing is being watched, so that one save has reached
        // the disk before the next is made.
        RecordManager::FinishWriting();
        if (IsWatching)
            Saves.push_back(Host::Current().Files().Read(SaveFolder::SaveFile).value());
    }

    // Also switches on the extra saves in Deals::Wait.
    bool IsWatching = false;
    std::vector<Bytes> Saves;
};

/// Without what moves on by itself, or only follows from a deal.
Ledger::Entries HoldingsIn(const GameRecord& record)
{
    Ledger::Entries entries = Ledger::Of(record);
    std::erase_if(entries, [](const auto& entry) {
        // A path is dropped if it contains one of these anywhere, not only as a whole step, so
        // keep the names long. "Rank" alone would also hide RankRewardPhase and PlayerRankScore,
        // which several rows ask for.
        constexpr std::array unrelated{"AnalyticsRecord", "GoodsItemPushRecords", "AccumulatedOnlineDuration",
            "FakerPlayerRankRecord", "LastSignInDateTime", "LastRank", "CurRank", "NeverCheckByPlayer",
            "TodayTriggerTimes"};
        return std::ranges::any_of(
            unrelated, [&](const char* name) { return entry.first.find(name) != entry.first.npos; });
    });
    return entries;
}

// Works on its own copy of the second ledger. A path missing there starts at 0 and so comes out
// negative: from {A 5, B 2} to {A 3, C 1} gives A -2, B -2, C 1. Unchanged paths are removed, so
// an empty result means that both hold the same.
Ledger::Entries Difference(const Ledger::Entries& from, Ledger::Entries to)
{
    for (const auto& [path, amount] : from)
        to[path] -= amount;
    std::erase_if(to, [](const auto& entry) { return entry.second == 0; });
    return to;
}

class Deals : public testing::TestWithParam<Deal> {
protected:
    // Static, because it is called while the fixture's members are still being built. The lambda
    // asks for the parameter itself at each launch, so a restarted game gets the same settings as
    // the first.
    static TestGameOptions Options()
    {
        const auto configure = [](Host&) {
            SimConfig::Instance().SimLevelConfigs.front().TipSettlementTime = -1; // never
            OfflineEarningsConfig::Instance().Offline_C1 = {1, 1};
            if (GetParam().Configure)
                GetParam().Configure();
        };
        // The launch isn't waited for here, since LaunchQuietly has something to do in the middle
        // of it.
        return {.BeforeLaunch = configure, .WaitsForLaunch = false, .HasGiftPopUps = GetParam().HasGiftPopUps};
    }

    /// Nobody but the player moves the cash.
    void LaunchQuietly()
    {
        // Exists is asked first, because there is no instance to ask during the first frames.
        // People are sent away as soon as the app is ready and before the launch is finished, so
        // they have no time to spend anything.
        Game.PlayUntil([] { return App::Exists() && App::Instance().InitCompleted(); });
        SendEverybodyAway();
        Game.FinishLaunch();
        // A video that isn't loaded yet would leave a move stuck, or change which button is
        // offered.
        Game.PlayUntil(&SdkAdManager::IsRewardVideoReady);
    }

    void Prepare()
    {
        LaunchQuietly();
        Game.ReachRating(GetParam().Rating);
        Game.Step();
        RestartFrom(SaveNow()); // past the pop-ups of the new stars
        Game.Play(2); // until the quest line has opened its tasks
        // Called for its side effect alone: a name made up in the middle of the deal would show up
        // in the ledger as one of its changes.
        TheSim().GetPlayerName(); // is made up when it is first shown
        if (GetParam().Prepare)
            GetParam().Prepare(Game);
        // Comes after the preparation, so that what it earned is wiped too, and before the row's
        // own balances, which would otherwise be lost.
        for (const GameCurrencyType type : ValuesOf<GameCurrencyType>())
            Game.SetBalance(type, 0);
        for (const auto& [type, amount] : GetParam().Has)
            Game.SetBalance(type, amount);
    }

    Bytes SaveNow()
    {
        // The name marks saves made by the test. A deal whose first appearance is in one of these
        // was not saved by the game itself, and the test checks for that.
        RecordManager::Save(ETransactionName::Debug);
        RecordManager::FinishWriting();
        return Game->Files().Read(SaveFolder::SaveFile).value();
    }

    void RestartFrom(const Bytes& save)
    {
        // Must come first: a save by the game that is about to be killed would overwrite the file
        // put in place here. Managers and controls obtained before the restart must not be used
        // after it.
        RecordManager::BlockSaving();
        SaveFolder(Game->Files()).WriteSave(save);
        Game.KillAndRestart();
        LaunchQuietly();
        // This page can open by itself after a launch and would cover the buttons of the first
        // move.
        if (Game.IsOpen(UIPageId::SevenDaySignInPage))
            Game.PressBack();
    }

    /// The periodic save may come in any frame; here it comes in many.
    void Wait(int tenths)
    {
        // Three steps count as a tenth of a second. While the Witness is watching, a save is
        // forced after each tenth, so a deal that takes now and gives a few frames later is caught
        // half done.
        for (; tenths > 0; --tenths) {
            Game.Step(3);
            if (Saves.IsWatching)
                RecordManager::Save(ETransactionName::Debug);
        }
    }

    bool TryWithTheSameLuck(const Move& move)
    {
        // Seeded anew for each try, because the number of frames and failed tries before it may
        // differ between runs. A draw then gives the same prize after a restart, and the ledgers
        // can be compared entry by entry.
        Game->Random() = Random(7);
        return move.Try(Game);
    }

    /// Names the move at which the player gets stuck, if any.
    std::string Play(int tenthsAfterwards)
    {
        for (const Move& move : GetParam().Moves) {
            Wait(3);
            // Up to 40 tries with a tenth between them, so a move has about four seconds to become
            // possible. An empty result means that the whole list was played.
            for (int tries = 0; !TryWithTheSameLuck(move); Wait(1)) {
                if (++tries == 40)
                    return move.Name;
            }
        }
        Wait(tenthsAfterwards);
        return "";
    }

    // Declared before the game, so it is destroyed after it and outlives the game that reports
    // saves to it.
    Witness Saves;
    TestGame Game{Options()};
};

// Plays the deal once while collecting the saves, and takes the last one as the full result. Each
// save must hold either nothing of the deal or the whole of it. The game is then restarted from
// the last save without it and from the first save with it, and must end with the same holdings
// both times.
TEST_P(Deals, AreSavedWhollyOrNotAtAllAndPaidOnce)
{
    Prepare();
    // This save has a second use: it is still on the disk when the watch begins, so the Witness
    // reads it first and there is at least one save without the deal.
    const Ledger::Entries before = HoldingsIn(*DecodeGameRecord(SaveNow()));
    const auto changesIn = [&](const Bytes& save) { return Difference(before, HoldingsIn(*DecodeGameRecord(save))); };

    RecordManager::AddRecorderHandler(Saves);
    Saves.IsWatching = true;
    // Five more seconds are played after the last move, for rewards that arrive late and for the
    // saves that follow them.
    ASSERT_EQ(Play(/*tenthsAfterwards=*/50), "") << "no finger can press it";
    // Fetches the last save, which no later call of the handler would read.
    Saves.ReadDisk();
    Saves.IsWatching = false;

    const Ledger::Entries whole = changesIn(Saves.Saves.back());
    std::istringstream changes(GetParam().Changes);
    for (std::string change; changes >> change;) {
        // For "-Diamond" this looks for "/Diamond/" in the path and an amount that isn't above 0.
        // Since zeros have been removed from the difference, that amount has to be negative.
        const auto isIt = [&](const auto& entry) {
            return entry.first.find('/' + change.substr(1) + '/') != entry.first.npos
                && (entry.second > 0) == (change[0] == '+');
        };
        ASSERT_TRUE(std::ranges::any_of(whole, isIt)) << change << " is not in " << testing::PrintToString(whole);
    }

    // All the saves on one side hold the same, so the two next to the deal stand for them in the restarts.
    std::optional<Bytes> lastWithout, firstWith;
    for (const Bytes& save : Saves.Saves) {
        // Once a save with the deal has been seen, an empty one no longer belongs here. It goes to
        // the other branch and fails there, because the deal would have been lost again.
        if (const Ledger::Entries held = changesIn(save); held.empty() && !firstWith) {
            lastWithout = save;
        } else {
            // A save with the diamonds taken but the goods not yet given fails here, and the
            // message lists what it lacks. The last save equals the whole by definition and the
            // whole isn't empty, so firstWith is set when the loop ends.
            ASSERT_EQ(Difference(held, whole), Ledger::Entries()) << "is missing from a save";
            firstWith = firstWith.value_or(save);
        }
    }
    // The frequent saves in Wait carry this name. If one of them is the first to hold the deal,
    // the game didn't save on its own when the deal was made.
    EXPECT_NE(DecodeGameRecord(*firstWith)->transactionName, ETransactionName::Debug) << "it waits for a periodic save";

    RestartFrom(*lastWithout);
    // The result of Play is left unread: if a move gets stuck here, the comparison below shows it
    // as missing holdings. For a Passing offer getting stuck is expected, and nothing may have
    // changed.
    Play(/*tenthsAfterwards=*/5);
    EXPECT_EQ(changesIn(SaveNow()), GetParam().Is == Offer::Passing ? Ledger::Entries() : whole)
        << "killed just before";

    RestartFrom(*firstWith);
    // Here the moves should get stuck or come to nothing, since the deal is already done. If they
    // do succeed, the second payment shows as a difference from the whole.
    if (GetParam().Is != Offer::Standing)
        Play(/*tenthsAfterwards=*/0);
    // Gives a restarted game time to hand out something it wrongly believes is still owed, also
    // for Standing deals, which aren't played again.
    Wait(5);
    EXPECT_EQ(changesIn(SaveNow()), whole) << "killed just after";
}

INSTANTIATE_TEST_SUITE_P(Play, Deals, testing::ValuesIn(AllDeals()), [](const auto& deal) { return deal.param.Name; });

} // namespace
