#include "support/Walks.h"

#include "fleet/AirRoutes.h"
#include "gacha/GachaConfig.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/lostfound/LostFoundManager.h"
#include "liveops/rank/RankManager.h"
#include "orders/board/OrderManager.h"
#include "orders/doubleincome/DoubleIncomeManager.h"
#include "platform/host/Clock.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/controls/Finger.h"
#include "progression/quests/ChapterTaskManager.h"
#include "shop/GoodsItemManager.h"
#include "sim/camera/SimMainCamera.h"
#include "support/CloudSave.h"
#include "support/TestHostUi.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/pages/UIManager.h"
#include "ui/pages/WorldUIElement.h"

using namespace Airport;

namespace {

using Page = UIPageId;
using Bubble = WorldUIId;
using enum GameCurrencyType;

void Back(TestGame& game)
{
    game.PressBack();
    game.Play(0.4f);
}

void Home(TestGame& game)
{
    const auto coversTheMap = [&](Page page) {
        return game.IsOpen(page) && page != Page::MainPage && page != Page::TopInfoPage && page != Page::HintToastPage
            && page != Page::AccomplishedToastPage && page != Page::RankPointsPage;
    };
    game.Play(0.4f);
    for (int presses = 0; presses < 30 && std::ranges::any_of(ValuesOf<Page>(), coversTheMap); ++presses)
        Back(game);
}

Deed Wait(float seconds)
{
    return [=](TestGame& game) { game.Play(seconds); };
}

Deed Away(double seconds)
{
    return [=](TestGame& game) { game.StayInBackground(seconds); };
}

Deed Stars(int rating)
{
    return [=](TestGame& game) { game.ReachRating(rating); };
}

Deed Own(GameCurrencyType type, int64_t amount)
{
    return [=](TestGame& game) { game.SetBalance(type, amount); };
}

Deed Select(int zoneId)
{
    return [=](TestGame&) { TheSim().SelectDevZone(zoneId); };
}

Deed Enter(AppStateId state)
{
    return [=](TestGame&) { AppStateMachine::Instance().GoTo(state, /*pushToStack=*/true); };
}

Deed Purchase(std::vector<int> goodsIds)
{
    return [=](TestGame& game) {
        for (const int id : goodsIds) {
            game.App().GoodsItemManager().StartPurchaseGoodsItem(id, /*showRewardsDialog=*/true);
            game.Play(0.2f);
        }
    };
}

Deed Score(int points)
{
    return [=](TestGame& game) { game.App().RankManager().AddPlayerRankScore(points); };
}

Deed SecondOf(const char* controls)
{
    return [=](TestGame& game) { game.PlayUntil([=] { return Ui::Press(*Finger::FindAll(controls).at(1)); }, 3); };
}

Deed SeasonStars(int count)
{
    return [=](TestGame& game) { game.App().BattlePassManager().CurrBattlePassGetExp(count); };
}

void TravelToTheBay(TestGame& game)
{
    game.SwitchMap(2);
}

void PayForEverything(TestGame& game)
{
    game.Phone().PurchaseOutcome = game.Phone().VideoOutcome = PhoneOutcome::Succeeds;
}

/// Aircraft of every quality, cargo at the first terminal and stars over the zone before it.
void GetBusy(TestGame& game)
{
    const int terminal = TheSim().TargetLevelId() * 100 + 9;
    for (const int id : {211, 212, 311, 322, 411})
        game.App().AircraftManager().UnlockAircraft(id);
    LoadSchedule({{terminal, {111, 211, 311, 0, 121, 411, 212, 322}}});
    game.App().OrderManager().SpawnOrderResource(terminal, 40);
    for (int guest = 0; guest < 500; ++guest)
        game.App().BattlePassManager().TrySpawnStar(TheSim().DevZoneControllers().Get(terminal - 1));
}

void WaitForBoarding(TestGame& game)
{
    game.PlayUntil(
        [] { return Ui::IsShown("TerminalNumberDisplay") && Ui::TextOf("TerminalNumberDisplay") > "1"; }, 70);
}

void FindTheLostItem(TestGame& game)
{
    game.App().LostFoundManager().SetWaitingClaim();
    Enter(AppStateId::LostFoundPageState).Do(game);
}

void UploadFromAnotherDevice(TestGame& game)
{
    game.Phone().PutCloudSlot(CloudSave(/*rating=*/142, /*diamonds=*/12'345));
}

void ReachTheClosingDays(TestGame& game)
{
    game.App().BattlePassManager().FastForwardCurrBattlePassTimer(26 * 86400);
}

void EndTheRace(TestGame& game)
{
    game.App().RankManager().ResetOnDayPass(7);
}

void ComeByForAWeek(TestGame& game)
{
    for (int day = 0; day < 8; ++day) {
        game.PassDays();
        Home(game);
    }
}

void CollectTasksUntilThereIsMore(TestGame& game)
{
    TheSchedule().ApplyCurrentLevelScheduleToArchive(); // a task counts its flights
    ChapterTaskManager& quests = game.App().ChapterTaskManager();
    while (!quests.IsExtraRewardOffered()) {
        const auto tasks = quests.CurrChapterModel()->TasksByUrgency();
        if (!quests.ClaimTask(tasks.front()->Id()) && !quests.ClaimChapter())
            throw std::runtime_error("No task is left to collect");
    }
}

void PerfectTheFirstAircraft(TestGame& game)
{
    AircraftManager& fleet = game.App().AircraftManager();
    AircraftModel& aircraft = *fleet.GetAircraftModel(411);
    for (int star = 0; star < 5; ++star)
        fleet.RankUpAircraft(aircraft, /*needCost=*/false);
    for (const AircraftEquipmentType equipment : ValuesOf<AircraftEquipmentType>()) {
        for (int level = 0; level < 30 && fleet.LevelUpAircraftEquipment(aircraft, equipment, /*needCost=*/false);)
            ++level;
    }
}

void SendOff(TestGame& game, int slotId)
{
    OrderManager& orders = game.App().OrderManager();
    for (const GameCurrencyNum& cost : orders.FindSlot(slotId)->Order->Costs)
        game.SetBalance(cost.Type, cost.Num);
    orders.TryDeliver(slotId);
}

void SendAllOff(TestGame& game)
{
    for (const int slotId : {1, 2, 3})
        SendOff(game, slotId);
}

void FillDoubleIncome(TestGame& game)
{
    while (game.App().DoubleIncomeManager().TakesMoreTime())
        game.App().DoubleIncomeManager().TryActivate();
}

void EarnAVideoOrder(TestGame& game)
{
    OrderManager& orders = game.App().OrderManager();
    for (int tries = 0; tries < 8 && !Ui::IsShown("OrderPage/_btnVideo"); ++tries) {
        SendOff(game, 1);
        game->Clock().Pass(orders.FindSlot(1)->SecondsLeft());
        game.Play(1.5f);
    }
}

void UseUpFreshOrders(TestGame& game)
{
    for (int exchange = 0; exchange < 5; ++exchange)
        game.App().OrderManager().TryRefreshOrders();
}

// Nothing that a player does leads to the next three

void WaitForTheNetwork(TestGame&)
{
    UIManager::Instance().OpenPage(Page::NetWorkWaitingPage);
}

void Accomplish(TestGame&)
{
    GameMessageManager::AddAccomplishedToast({.TitleIdt = "Map_1_Name", .DescriptionIdt = "Tip_4"});
}

void OpenTheRoutes(TestGame& game)
{
    SwitchRoutesOn();
    Routes().AddExpToLocation(Beach, 60);
    Enter(AppStateId::Sim_AirRouteState).Do(game);
}

// clang-format off
const std::vector<Walk> AllWalks = {
{"Newcomer", {.WaitsForLaunch = false, .IsNewcomer = true}, {
    {Page::PrivacyPopupPage, "", {}},
    {Page::AppLaunchPage, "", {"BtnAgree"}, 0.25f},
    {Page::CloudLoadPage, "", {}, 0.3f},
    {Bubble::SimActorLinesBubble, "", {&TestGame::FinishLaunch}},
    {Page::MainPage, "new", {Wait(14)}},
    {Bubble::CrowdInteractionBubble, "", {}, 0.3f},
    {Bubble::DevZoneUnlockProcess, "", {}},
    {Page::HintToastPage, "", {"BtnComingSoon"}},
    {Page::RatingHelpPage, "", {"btnPlayInfo"}, 2},
    {Page::ChapterTaskPage, "new", {Home, "_btnQuests"}},
    {Page::GameLevelSwitchPage, "new", {Home, "_btnLevelSwitch"}},
    {Page::AircraftListPage, "new", {Home, "BtnAircraftSystem"}},
    {Page::GachaPageV2, "new", {Home, "BtnGachaSystem"}},
    {Page::DevZoneOperatePage, "new", {Home, Select(CheckIn)}},
    {Page::QuickCashPage, "new", {Own(Cash, 0), "BtnUpgrade"}},
    {Page::DevZoneBuildPage, "locked", {Home, Select(Food)}},
    {Page::GlobalRatingUpPage, "", {Home, Own(Cash, 50'000), Select(PowerYard), "BtnUpgrade"}},
    {Page::DevZoneBuildPage, "", {Home, UnlockFood, Home, Select(Food)}},
    {Page::DevZoneBuildPage, "building", {"btnBuild"}},
    {Bubble::DevZoneUpgradeTime, "", {Home}},
    {Page::FlightSchedulePage, "new", {"BtnScheduleSystem"}},
}},
{"FirstAirport", {.Save = "first-map-finished", .HasGiftPopUps = true}, {
    {Page::MainPage, "", {Home, Wait(20), Home, GetBusy, Home}},
    {Page::TopInfoPage, "unfolded", {"btnCurrencyPanel"}},
    {Bubble::OrderResourceBubble, "", {"btnCloseResourcePanel"}},
    {Bubble::BattlePassStar, "", {}},
    {Bubble::TurntableWheelBubble, "", {}},
    {Bubble::TerminalNumberDisplay, "", {WaitForBoarding}},
    {Bubble::TrashBubble, "", {}},
    {Bubble::CrowdEmojiBubble, "", {}, 0.3f},
    {Bubble::EmployeeActorBubble, "", {}},
    {Page::EmployeeInfoPage, "", {"EmployeeActorBubble/rectBubble"}},
    {Page::QuickDiamondPage, "", {Own(Diamond, 20), "_btnHire"}},
    {Bubble::LostFoundBubble, "", {Home}},
    {Page::LostFoundPage, "", {"LostFoundTip/_mainBtn", Wait(2), "_transNotStartRoot"}},
    {Bubble::LostFoundBubble, "searching", {"_btnAccept"}},
    {Page::LostFoundPage, "found", {FindTheLostItem}},
    {Page::DevZoneOperatePage, "wishes", {Home, Select(Food), "_btnSatisfaction"}},
    {Page::DevZoneOperatePage, "terminal", {Home, Select(Terminal1)}},
    {Page::DataStatisticsPage, "", {Home, "dataStatisticsSystemBtn"}},
    {Page::DataStatisticsPopTipsPage, "", {"_passengerTipsBtn"}},
    {Page::OrderPage, "", {Home, Own(OrderResource2, 2), "BtnOrderSystem"}},
    {Page::QuickOrderResourcesPage, "", {"_btnShort"}},
    {Page::RefreshOrderPopUpPage, "", {Home, "BtnOrderSystem", "_btnRefresh"}},
    {Page::RefreshOrderPopUpPage, "video", {"_btnExchange", "_btnRefresh", "_btnExchange", "_btnRefresh"}},
    {Page::RefreshOrderPopUpPage, "no-order", {SendAllOff}},
    {Page::DoubleIncomePage, "", {Home, "_btnDoubleIncomePage"}},
    {Page::ChapterTaskPage, "", {Home, "_btnQuests"}},
    {Page::ChapterTaskPage, "collected", {"_btnCollect", "_btnCollect"}, 2},
    {Page::ChapterTaskPage, "extra", {CollectTasksUntilThereIsMore}, 2},
    {Page::GameLevelSwitchPage, "", {Home, "_btnLevelSwitch"}},
    {Page::AdditionalFeaturePopPage, "cash", {Home, "ExtraCash/btn"}},
    {Page::AdditionalFeaturePopPage, "speed", {Home, "CrowdActorSpeedUp/btn"}},
    {Page::AdditionalFeaturePopPage, "guests", {Home, "ExtraCrowdActor/btn"}},
    {Page::SettingPage, "", {Home, "_btnSetting"}},
    {Page::SettingPage, "languages", {"_optionLanguage/_btn"}},
    {Page::CDKeyPop, "", {Back, "_optionRedemptionCode/_btn"}},
    {Page::ConfirmDeletePop, "", {Back, "_btnAccountDelete"}},
    {Page::SettingPage, "sign-in", {Back, "btnLogin"}},
    {Page::CommonPopPage, "", {"BtnPhoneClose"}},
    {Page::CloudSaveChoosePage, "", {"Button1", Home, Away(40), UploadFromAnotherDevice, Home, "_btnSetting"}},
    {Page::OfflineEarningsPage, "", {"_currentSaveBtn", Home, Away(5 * 3600)}, 4},
    {Page::AccomplishedToastPage, "", {Home, Accomplish}},
    {Page::NetWorkWaitingPage, "", {WaitForTheNetwork}},
}},
{"Fleet", {.Save = "first-map-finished"}, {
    {Page::AircraftListPage, "", {Home, GetBusy, Own(Gold, 12'500), "BtnAircraftSystem"}},
    {Page::AircraftListPage, "sorting", {"DropdownSorting"}},
    {Page::AircraftInfoPage, "", {"Option1", "GridAircraft/Card"}},
    {Page::RankPointsPage, "", {"facilityUpgradeBtn"}},
    {Page::AircraftCultivationGuidePage, "", {Wait(3), "AircraftInfoPage/BtnHelp"}},
    {Page::AircraftEditSpecialtyPage, "", {Back, "editSpecialtyBtn", "Specialties/Specialty"}},
    {Page::AircraftStarUpPage, "", {Back, "BtnRankUp"}},
    {Page::AircraftListPage, "collection", {Back, Back, "BtnCollection"}},
    {Page::AircraftInfoPage, "not-owned", {SecondOf("GridAircraft/Card")}},
    {Page::FlightSchedulePage, "", {Home, "BtnScheduleSystem", Wait(4), Home, "BtnScheduleSystem"}},
    {Page::FlightSchedulePage, "editing", {"BtnEdit"}},
    {Page::FlightSchedulePage, "none-idle", {"IdleAircraft"}},
    {Page::MessageDialogPage, "", {"BtnCloseEditWindow"}},
    {Page::GachaPageV2, "", {"ConfirmButton", Home, Own(SliverWrench, 13), Own(GoldenWrench, 1), "BtnGachaSystem"}},
    {Page::GachaPopTipsPage, "", {"GachaPageV2/BtnHelp"}},
    {Page::DailySpecialOffersPage, "", {Back, "BtnKeyPack"}},
    {Page::GachaResultPageV2, "first-of-ten", {Back, "Box2/btnCurrencyPurchase"}, 3},
    {Page::GachaResultPageV2, "ten", {"BtnSkip"}, 2},
    {Page::GachaResultPageV2, "", {"BtnTenClaim", "Box3/rectOtherStyle"}, 3},
}},
{"GiftsAndPurchases", {.Save = "first-map-finished", .HasGiftPopUps = true}, {
    {Page::ShopPage, "", {Home, Stars(150), Wait(20), Home, PayForEverything, "BtnShopSystem"}},
    {Page::GoodsItemPopCommomPage, "", {Home, "CoreShopPackContainer/IconButton"}},
    {Page::RewardsDialogPage, "", {"GoodsItemPopCommomPage/btnPurchase"}, 1.5f},
    {Page::RewardsDialogPage, "manager", {Home, Own(Diamond, 5000), Own(Cash, 500'000), Purchase({13})}},
    {Page::ShopPage, "bought", {Purchase({3, 11, 15, 22, 35, 61, 61}), Home, "BtnShopSystem"}},
    {Page::DailySpecialOffersPage, "bought", {Home, "BtnGachaSystem", "BtnKeyPack"}},
    {Page::OrderPage, "delivering", {Home, Own(OrderResource1, 30), Own(OrderResource2, 30), "BtnOrderSystem", "_btnDeliver"}, 2},
    {Page::RefreshOrderPopUpPage, "used-up", {UseUpFreshOrders, "_btnRefresh"}},
    {Page::DoubleIncomePage, "running", {Home, "_btnDoubleIncomePage", "_btnVideo"}, 2},
    {Page::AdditionalFeaturePopPage, "box", {Home, "FreeGachaBox/btn"}},
    {Page::AdditionalFeatureInvestPage, "", {Home, "Invest/btn"}},
    {Page::AdditionalFeatureInvestPage, "growing", {"adEventBtn"}, 2},
    {Page::SevenDaySignInPage, "", {Home, "_btnSevenDaySignIn"}},
    {Page::SevenDaySignInPage, "offer", {"_rewardBtnFree", "RewardsDialogPage/BtnConfirm", "_rewardBtnPurchase"}, 2},
    {Page::SevenDaySignInPage, "bought", {"BtnBuy"}},
    {Page::NoviceThreeDaySignInPage, "", {Home, "_btnNoviceThreeDaySignIn"}},
    {Page::NoviceThreeDaySignInPage, "bought", {"NoviceThreeDaySignInPage/_btnPurchase", "_btnClaim"}, 2},
    {Page::OnlineDurationPage, "", {Home, "_btnOnlineDuration"}},
    {Page::OnlineDurationPage, "offer", {"OnlineDurationPage/_btnPurchase"}},
    {Page::GrowthFundPage, "", {Home, "btnGrowthFund"}},
    {Page::GrowthFundPage, "bought", {"cellFree", "BtnPurchase"}, 2},
    {Page::GrowthFundPage, "first", {"GrowthFundPage/Tab"}},
    {Page::TurntablePage, "", {"GrowthFundPage/BtnClose", Home, "_btnTurntable"}},
    {Page::TurntablePage, "rules", {"_btnTip"}},
    {Page::TurntablePage, "won", {Back, "_btnFreeUse"}, 5},
    {Page::BattlePassPage, "", {Wait(2), Home, SeasonStars(100), "_btnSeasonPass"}},
    {Page::BattlePassPage, "help", {"BattlePassPage/BtnHelp"}},
    {Page::BattlePassPage, "offer", {Back, "luxuryBtn"}},
    {Page::BattlePassPage, "bought", {"battlePassPurchasePopPage/buyButton"}, 2},
    {Page::MainPage, "everything", {Home}, 2},
    {Page::AdditionalFeaturePopPage, "stars", {"ExtraBattlePassStar/btn"}},
    {Page::BattlePassPage, "level", {ReachTheClosingDays, Home, "_btnSeasonPass", "buyLevelBtn"}},
    {Page::RankPage, "last", {Home, "_btnRank"}},
    {Page::RankRewardTipsPopPage, "", {"BtnRankTips"}},
    {Page::ChangeNamePop, "", {"RankRewardTipsPopPage/BtnClose", "PlayerRankCell/ReNameBtn"}},
    {Page::PlayerInfoPage, "", {"ChangeNamePop/BtnClose", "PlayerRankCell"}},
    {Page::RankPage, "first", {Home, Score(12'345), "_btnRank"}, 2},
    {Page::RankRewardResultPage, "", {Home, EndTheRace, "_btnRank"}},
}},
{"SecondAirport", {.Save = "first-map-finished"}, {
    {Page::MainPage, "bay", {Home, GetBusy, TravelToTheBay, Home}},
    {Page::ChapterTaskPage, "bay", {"_btnQuests"}},
    {Page::DevZoneOperatePage, "bay", {Home, Select(202)}},
    {Page::QuickCashPage, "bay", {Own(Cash, 0), "BtnUpgrade"}},
    {Page::DevZoneBuildPage, "bay", {Home, Select(211)}},
    {Page::DevZoneOperatePage, "bay-top", {Home, Stars(150), BuyEverything, Home, GetBusy, Select(208)}},
    {Page::DevZoneOperatePage, "bay-lounge", {Home, Select(212)}},
    {Page::FlightSchedulePage, "bay", {Home, "BtnScheduleSystem", Wait(4), Home, "BtnScheduleSystem"}},
    {Page::DataStatisticsPage, "bay", {Home, "dataStatisticsSystemBtn"}},
    {Page::OrderPage, "bay", {Home, "BtnOrderSystem"}},
    {Page::GameLevelSwitchPage, "bay", {Home, "_btnLevelSwitch"}},
    {Page::BattlePassPage, "bay", {Home, "_btnSeasonPass"}},
    {Page::AdditionalFeatureInvestPage, "bay", {Home, "Invest/btn"}},
    {Page::OfflineEarningsPage, "bay", {Home, Away(5 * 3600)}, 4},
    {Page::RewardsDialogPage, "no-ads", {Home, PayForEverything, Purchase({16})}},
    {Page::DoubleIncomePage, "no-ads", {Home, "_btnDoubleIncomePage"}},
    {Page::DoubleIncomePage, "full", {FillDoubleIncome}},
    {Page::MainPage, "bay-top", {Home}, 3},
}},
{"AWeekLater", {.Save = "first-map-finished", .HasGiftPopUps = true}, {
    {Page::MessageDialogPage, "review", {Home, Stars(66)}},
    {Page::AdditionalFeatureInvestPage, "video", {Home, Stars(110), Wait(5), Home, Own(AdTicket, 0), "Invest/btn", "adEventBtn"}},
    {Page::SevenDaySignInPage, "every-day", {"BtnPhoneAccept", Home, ComeByForAWeek, "_btnSevenDaySignIn"}},
    {Page::AdditionalFeatureInvestPage, "ripe", {Home, "Invest/btn"}},
    {Page::TurntablePage, "video", {Home, "_btnTurntable", "_btnFreeUse", Wait(6), "_btnFreeUse", Wait(6), "_btnFreeUse"}, 6},
    {Page::GoodsItemPopCommomPage, "tickets", {"_btnTicketPack"}},
    {Page::GoodsItemPopCommomPage, "store", {"GoodsItemPopCommomPage/btnPurchase"}},
    {Page::OrderPage, "video", {"BtnPhoneClose", Home, "BtnOrderSystem", EarnAVideoOrder}},
    {Page::GachaPageV2, "video", {Home, Own(Wrench, 0), "BtnGachaSystem", "Box1/rectNoAdsStyle", Wait(3), "SingleView/BtnClaim", "BtnScore"}},
    {Page::AircraftListPage, "stars", {Home, GetBusy, PerfectTheFirstAircraft, "BtnAircraftSystem"}},
    {Page::AircraftInfoPage, "perfect", {"GridAircraft/Card"}},
    {Page::FlightSchedulePage, "unbuilt", {Home, "BtnScheduleSystem", Wait(4), Home, "BtnScheduleSystem", SecondOf("btnShowToBuildBtn")}},
}},
{"FirstGachaVersion", {.BeforeLaunch = [](Host&) { GachaConfig::Instance().IsOpenV2System = false; }}, {
    {Page::GachaPage, "", {Own(Wrench, 2), Own(AircraftFragmentRare, 55), "BtnGachaSystem"}, 2},
    {Page::DataStatisticsPopTipsPage, "draws", {"btnHint"}},
    {Page::RewardsDialogPage, "aircraft", {Back, "btnCurrencyPurchase"}, 1.5f},
    {Page::GachaPage, "drawn", {Back}},
    {Page::AircraftExchangePage, "", {"btnAbandonGroup", "ConfirmButton", "btnAircraftExchange"}},
}},
{"AirRoutes", WithRouteRows(), {
    {Page::AirRoutePage, "", {Home, GetBusy, OpenTheRoutes}},
    {Page::AirRouteLocationLevelUpPage, "", {"btnLevelUpLocation"}},
    {Page::AirRouteLocationListPage, "", {Back, "btnChangeLocation"}},
    {Page::AirRouteLocationListPage, "locked", {SecondOf("RegionTab")}},
}},
};
// clang-format on

WorldUIElement* FindBubble(Bubble id)
{
    const auto shown = App::Instance().WorldUiRootCanvas->Object().AllBelow<WorldUIElement>(/*activeOnly=*/true);
    const auto found = std::ranges::find(shown, id, &WorldUIElement::ID);
    return found == shown.end() ? nullptr : *found;
}

} // namespace

const std::vector<Walk>& Walks()
{
    return AllWalks;
}

std::string Sight::Name() const
{
    return std::visit([](auto id) { return ToString(id); }, What) + (State.empty() ? "" : "-" + State);
}

void Sight::Visit(TestGame& game) const
{
    for (const Deed& deed : Way)
        deed.Do(game);

    const Bubble* bubble = std::get_if<Bubble>(&What);
    const auto isShown = [&] { return bubble ? FindBubble(*bubble) != nullptr : game.IsOpen(std::get<Page>(What)); };
    if (game.PlayUntil(isShown, bubble ? 120 : 10) && bubble)
        TheSim().MainCamera->FocusCameraOnPosition(FindBubble(*bubble)->Object().Position(), 20);
    game.Play(Seconds);
    if (!isShown())
        throw std::runtime_error(Name() + " is not shown");
}
