#include "app/ads/AdEventBtnCtrlBasic.h"
#include "fleet/AircraftManager.h"
#include "framework/assets/GameAssetHelper.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "sim/SimManager.h"
#include "support/Allocations.h"
#include "support/PhoneCalls.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"
#include "ui/pieces/AircraftCard.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/CountDown.h"
#include "ui/pieces/PriceButton.h"
#include "ui/pieces/TabBar.h"
#include "ui/rewards/RewardCell.h"
#include "ui/rewards/RewardUtility.h"

#include <gmock/gmock.h>

using namespace AppLogic;
using enum GameCurrencyType;
using testing::ElementsAre;

namespace {

constexpr int OwnedAircraft = 111, OtherAircraft = 211;

/// Lays a piece on the main page, under the name "Piece".
template <class T> T& Lay(TestGame& game, std::string_view address)
{
    SceneObject& piece = game->Scenes().Copy(*GameAssetHelper::FindAsset<Template>(address), Ui::Find("MainPage"));
    piece.SetName("Piece");
    return *piece.Get<T>();
}

Reward Aircraft(int id)
{
    auto item = std::make_shared<GameItemAircraft>();
    item->AircraftId = id;
    return OneOf<GameItem>(item);
}

Reward MinutesOfCash(float minutes)
{
    auto item = std::make_shared<GameItemDynamicCash>();
    item->RewardMinutes = minutes;
    return OneOf<GameItem>(item);
}

} // namespace

TEST(Rewards, CurrenciesAreAnnouncedAsTheyLandAndTicketsAtOnce)
{
    TestGame game;
    const int64_t diamonds = game.Diamonds(), cash = game.Cash();
    std::vector<GameCurrencyType> announced;
    const Subscription hearing = MessageSystem::Subscribe<AccountManager::CurrencyChangedEvent>(
        [&](const AccountManager::CurrencyChangedEvent& change) { announced.push_back(change.Type); });

    RewardUtility::Pay({GameCurrencyNum{Diamond, 20}, GameCurrencyNum{AdTicket, 2}, MinutesOfCash(30)}, "test");

    EXPECT_EQ(game.Diamonds(), diamonds + 20);
    EXPECT_EQ(game.Cash(), cash + game.App().SimManager().EvaluateDynamicCashByRealTime(30));
    EXPECT_THAT(announced, ElementsAre(AdTicket));
    game.Play(2);
    EXPECT_THAT(announced, testing::IsSupersetOf({Diamond, Cash}));
    EXPECT_FALSE(game.IsOpen(UIPageId::RewardsDialogPage));
}

TEST(Rewards, AnAircraftThatIsOwnedPaysTheRefundThatTheDialogShows)
{
    TestGame game;

    RewardUtility::Pay({Aircraft(OwnedAircraft), Aircraft(OtherAircraft)}, "test");
    game.Play(1);

    EXPECT_EQ(game.Balance(AircraftFragmentNormal), 10);
    EXPECT_EQ(game.Text("RewardsDialogPage/textValue"), "10");
    EXPECT_TRUE(game.App().AircraftManager().IsAircraftUnlocked(OtherAircraft));
    EXPECT_EQ(game.Balance(AircraftFragmentRare), 0);
    EXPECT_TRUE(game.IsShown("RewardsDialogPage/imgNewMark"));
}

TEST(Rewards, AnOwnedAircraftIsShownAsTheFragmentsThatItPaysUntilItIsClaimed)
{
    TestGame game;
    auto& list = Lay<CellList>(game, "ui/RewardList");
    RewardCell::ShowAll(list, {Aircraft(OwnedAircraft)});
    EXPECT_EQ(game.Text("Piece/_value"), "10");
    EXPECT_FALSE(game.IsShown("Piece/_aircraft"));

    RewardCell::ShowAll(list, {Aircraft(OwnedAircraft)}, RewardState::Claimed);
    EXPECT_TRUE(game.IsShown("Piece/_aircraft"));
}

TEST(Rewards, TheirSignSaysWhetherAVideoOrATicketIsTaken)
{
    TestGame game;
    auto& cell = Lay<RewardCell>(game, "ui/RewardCell");
    const auto sign = [&] {
        cell.Show(GameCurrencyNum{Diamond, 5}, RewardState::Claimable, AdEventId::GrowthFundClaim);
        return game.IsShown("Piece/_video") ? Ui::Find("Piece/_video")->Get<Picture>()->OwnSprite() : nullptr;
    };
    game.SetBalance(AdTicket, 1);
    EXPECT_EQ(sign(), GameAssetHelper::FindAsset<Sprite>("pictures/pages/badge-ticket"));
    game.SetBalance(AdTicket, 0);
    EXPECT_EQ(sign(), GameAssetHelper::FindAsset<Sprite>("pictures/pages/badge-video"));
    game.Account().SetNoAds(true);
    EXPECT_EQ(sign(), nullptr);
}

TEST(Rewards, AReusedCellKeepsNothingOfItsLastReward)
{
    TestGame game;
    auto& list = Lay<CellList>(game, "ui/RewardList");
    RewardCell::ShowAll(list, {MinutesOfCash(30), Aircraft(OtherAircraft)}, RewardState::Locked);
    EXPECT_EQ(game.Text("Piece/_minutes"), "30 min");
    EXPECT_TRUE(game.IsShown("Piece/_aircraft"));
    EXPECT_TRUE(game.IsShown("Piece/_lock"));

    RewardCell::ShowAll(list, {GameCurrencyNum{Diamond, 1200}}, RewardState::Claimed);

    EXPECT_EQ(game.Text("Piece/_value"), "1,200");
    EXPECT_EQ(Ui::Find("Piece/_icon")->Get<Picture>()->OwnSprite(),
        GameAssetHelper::FindAsset<Sprite>("pictures/piles/diamond-plenty"));
    EXPECT_TRUE(game.IsShown("Piece/_check"));
    for (const char* gone : {"Piece/_minutes", "Piece/_aircraft", "Piece/_lock"})
        EXPECT_FALSE(game.IsShown(gone)) << gone;
}

TEST(Pieces, ACountDownRoundsUpAndAllocatesNothing)
{
    TestGame game;
    auto& countDown = Lay<CountDown>(game, "ui/CountDown");
    double left = 759.2;
    countDown.Follow([&] { return left; });
    EXPECT_EQ(game.Text("Piece/Value"), "12m 40s");

    left = -3;
    game.Play(0.1f);
    EXPECT_EQ(game.Text("Piece/Value"), "0s");
    EXPECT_EQ(CountAllocations([&] { countDown.Show(86'399); }), 0);
}

TEST(Pieces, APriceIsMarkedWhileItIsShort)
{
    TestGame game;
    game.SetBalance(Diamond, 59);
    Lay<PriceButton>(game, "ui/PriceButton").Show({Diamond, 60});
    const Label& price = *Ui::Find("Piece/_price")->Get<Label>();
    EXPECT_NE(price.ShownColour(), price.Tint());

    game.SetBalance(Diamond, 60);
    EXPECT_EQ(price.ShownColour(), price.Tint());
}

TEST(Pieces, OnlyThePlayersChoiceOfATabIsTold)
{
    TestGame game;
    auto& bar = Lay<TabBar>(game, "ui/Tabs");
    bar.Object().Get<UiRect>()->SetWidth(600);
    for (const char* name : {"First", "Second"})
        game->Scenes().Copy(*GameAssetHelper::FindAsset<Template>("ui/Tab"), &bar.Object()).SetName(name);
    std::vector<int> told;
    bar.OnChosen([&](int index) { told.push_back(index); });
    game.Play(0.1f);

    game.Tap("Piece/Second");
    EXPECT_FALSE(game.IsShown("Piece/First/_chosen"));
    bar.Choose(0);

    EXPECT_TRUE(game.IsShown("Piece/First/_chosen"));
    EXPECT_THAT(told, ElementsAre(1));
}

TEST(Pieces, ACardShowsTheLevelOfAnOwnedAircraftAndTheNameOfAnother)
{
    TestGame game;
    auto& card = Lay<AircraftCard>(game, "ui/AircraftCard");
    const AircraftManager& fleet = game.App().AircraftManager();

    card.Show(*fleet.GetAircraftModel(OwnedAircraft));
    card.SetNew(true);
    EXPECT_EQ(game.Text("Piece/_level"), "Lv.1");

    card.Show(*fleet.GetAircraftModel(OtherAircraft));
    EXPECT_TRUE(game.IsShown("Piece/_name"));
    EXPECT_FALSE(game.IsShown("Piece/_level"));
    EXPECT_FALSE(game.IsShown("Piece/_new"));
}

TEST(Pieces, AVideoButtonFollowsTheTicketsThatAreLeft)
{
    TestGame game;
    game.SetBalance(AdTicket, 5);
    Lay<AdEventBtnCtrlBasic>(game, "ui/VideoButton").Init(AdEventId::OfflineReward);

    game.SetBalance(AdTicket, 4);
    game.Play(1.1f);

    EXPECT_EQ(game.Text("Piece/tmpTicketLeft"), "Use 1 of 4");
}

TEST(Pieces, AVideoButtonIsReportedUnderItsOwnPlacementOnly)
{
    TestGame game;
    game.SetBalance(AdTicket, 0);
    const PhoneCalls phone(game.Phone());
    auto& button = Lay<AdEventBtnCtrlBasic>(game, "ui/VideoButton");
    EXPECT_THAT(phone.Values("HubEvent", "ads_status"), ElementsAre());

    for (const AdEventId id : {AdEventId::OfflineReward, AdEventId::OfflineReward, AdEventId::DevZoneUpgradeAccelerate})
        button.Init(id);

    EXPECT_THAT(phone.Values("HubEvent", "ads_status"), ElementsAre("show_button", "show_button"));
}
