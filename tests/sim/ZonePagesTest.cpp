#include "Airport.h"
#include "Hands.h"
#include "app/states/SelectedDevZoneState.h"
#include "config/rows/Chapters.h"
#include "framework/localization/UiUtility.h"
#include "platform/content/Assets.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/text/Label.h"
#include "records/GameRecord.h"
#include "records/RecordManager.h"
#include "rendering/effects/ModelHighlightPreview.h"
#include "shop/GoodsItemManager.h"
#include "sim/pages/DevZoneOperatePage.h"
#include "support/TestHostUi.h"

using namespace Airport;

namespace {

void Choose(TestGame& game, const SimObjectModel& model)
{
    ASSERT_TRUE(Perform(game, ZonePageHands::OpenZone(model.OwnerDevZoneModel().Id())));
    ASSERT_TRUE(Perform(game, ZonePageHands::ChooseCell(model.Id())));
}

int ShownZone()
{
    return SelectedDevZoneState::Get().SelectedDevZone()->Id();
}

bool IsGrey(std::string_view path)
{
    return Ref<SceneObject>(Ui::Find(path))->Get<GreyEffect>()->Factor == 1;
}

bool IsWhite(std::string_view path)
{
    return Ref<SceneObject>(Ui::Find(path))->Get<Label>()->ShownColour() == Colour{};
}

bool IsHammering(TestGame& game)
{
    const SoundClip* hammering = game->Assets().Find<SoundClip>("sounds/BuildingSound");
    return std::ranges::any_of(game->Scenes().All<SoundSource>(),
        [&](const SoundSource* source) { return source->IsPlaying() && source->Clip.Get() == hammering; });
}

TEST(ZonePages, AZoneAndItsDeskAreUpgradedByTaps)
{
    TestGame game;
    game.SetBalance(GameCurrencyType::Cash, 200);

    Choose(game, Zone(CheckIn));
    EXPECT_EQ(game.Text("TextDevZoneLevel"), "Lv.1");
    EXPECT_EQ(game.Text("TextProgressStr"), "3/40");
    EXPECT_EQ(game.Text("TextSelectedTargetCostValue"), "150");
    EXPECT_EQ(game.Text("SelectedTargetPropertyCells/TextPropertyValue"), "6");
    EXPECT_EQ(game.Text("SelectedTargetPropertyCells/TextNextLvDiffValue"), "+2");
    EXPECT_FALSE(game.IsShown("btnRequirement"));

    game.Tap("BtnUpgrade");
    EXPECT_EQ(game.Text("TextDevZoneLevel"), "Lv.2");
    EXPECT_EQ(game.Text("TextSelectedTargetCostValue"), "300");

    EXPECT_TRUE(Perform(game, ZonePageHands::BuyLevel(FacilityOf(Desk2))));
    EXPECT_EQ(FacilityOf(Desk1).Level(), 1);
    EXPECT_EQ(FacilityOf(Desk2).Level(), 2);
    EXPECT_EQ(game.Text("TextProgressStr"), "5/40");
    EXPECT_EQ(game.Cash(), 0);

    EXPECT_EQ(game.Text("TextUpgrade"), "Upgrade");
    TheSim().SelectDevZone(Zone(CheckIn), Desk3);
    EXPECT_EQ(game.Text("TextUpgrade"), "Build");
}

TEST(ZonePages, MissingCashTurnsThePriceAndATapOffersTheRest)
{
    TestGame game;
    game.SetBalance(GameCurrencyType::Cash, 100);
    Choose(game, Zone(CheckIn));

    EXPECT_FALSE(IsGrey("BtnUpgrade"));
    EXPECT_FALSE(IsWhite("TextSelectedTargetCostValue"));
    EXPECT_EQ(game.Text("textRequirement"), "Needs more cash");

    const int savesBefore = RecordManager::CurrentRecord()->recordId;
    game.Tap("BtnUpgrade");
    EXPECT_EQ(RecordManager::CurrentRecord()->recordId, savesBefore);
    EXPECT_TRUE(game.IsOpen(UIPageId::QuickCashPage));
    EXPECT_EQ(game.Text("_textRequirNum"), "50");
    EXPECT_FALSE(game.IsShown("HintToast/DescriptionText"));
    EXPECT_EQ(Zone(CheckIn).Level(), 1);

    game.SetBalance(GameCurrencyType::Cash, 150);
    game.Step();
    EXPECT_TRUE(IsWhite("TextSelectedTargetCostValue"));
    EXPECT_FALSE(game.IsShown("btnRequirement"));
}

TEST(ZonePages, MoneyIsOfferedOnlyWhereNothingElseIsMissing)
{
    TestGame game;
    game.SetBalance(GameCurrencyType::Cash, 0);
    const auto expectToast = [&](const SimObjectModel& model, std::string_view button) {
        Choose(game, model);
        game.Tap(button);
        EXPECT_FALSE(game.IsOpen(UIPageId::QuickCashPage));
        EXPECT_TRUE(game.IsShown("HintToast/DescriptionText") && game.IsShown("btnRequirement"));
        EXPECT_TRUE(game.PlayUntil([&] { return !game.IsShown("HintToast/DescriptionText"); }));
    };
    expectToast(FacilityOf(Desk3), "BtnUpgrade"); // waits for its hall
    expectToast(Zone(DutyFree), "btnBuild"); // waits for stars
}

TEST(ZonePages, TheRequirementButtonLeadsToTheRemedy)
{
    TestGame game;
    game.SetBalance(GameCurrencyType::Cash, 100'000);

    Choose(game, FacilityOf(Desk3));
    EXPECT_TRUE(IsGrey("BtnUpgrade"));
    EXPECT_THAT(game.Text("textRequirement"), testing::EndsWith("Lv.2"));
    game.Tap("btnRequirement");
    EXPECT_EQ(game.Text("TextSelectedTargetName"), game.Text("TextTitleName"));

    while (Zone(CheckIn).CheckUpgradeConsume())
        Buy(game, Zone(WaitingHall).IsMaxLevel() ? Zone(CheckIn) : Zone(WaitingHall));
    Choose(game, FacilityOf(Desk1));
    Choose(game, Zone(CheckIn));
    EXPECT_TRUE(IsGrey("BtnUpgrade"));
    EXPECT_EQ(game.Text("textRequirement"), "Needs more power");
    game.Tap("btnRequirement");
    EXPECT_EQ(ShownZone(), PowerYard);

    Choose(game, Zone(DutyFree));
    EXPECT_TRUE(IsGrey("btnBuild"));
    EXPECT_EQ(game.Text("textRequirement"), "Needs 26 stars");
    game.Tap("btnRequirement");
    EXPECT_TRUE(game.IsIn(AppStateId::RatingHelpState));
}

TEST(ZonePages, AZoneThatWaitsForAnotherLeadsThere)
{
    TestGame game({.BeforeLaunch = [](Host&) {
        const auto& zones = TableManager::Tables().TbDevZone;
        Edit(zones.Get(Coffee)).ActiveDependent_Ref = {&zones.Get(CheckIn), &zones.Get(Food)};
    }});
    Choose(game, Zone(Coffee));

    EXPECT_THAT(game.Text("textRequirement"), testing::EndsWith("Lv.1"));
    game.Tap("btnRequirement");
    EXPECT_EQ(ShownZone(), Food);
}

TEST(ZonePages, AFingerLeafsThroughAllRoomsInOnePlace)
{
    TestGame game;
    TheSim().SelectDevZone(Zone(Forecourt));
    game.Play(1);
    const Vec2 finger = Ui::Find("btnSwitchRight")->Get<UiRect>()->ScreenRect().Centre();
    for (const DevZoneModel* zone : TheSim().DevZoneModels().List()) {
        ASSERT_TRUE(game.IsIn(AppStateId::Sim_SelectedDevZoneState)) << "the tap fell beside the arrow";
        EXPECT_EQ(ShownZone(), zone->Id());
        Ui::TapAt(finger);
        game.Play(0.2f);
    }
    EXPECT_EQ(ShownZone(), Forecourt);
}

TEST(ZonePages, TheArrowsLeaveTheTallestSheetFree)
{
    const auto giveFoodAQuest = [](Host&) {
        ChapterTaskData& quest = Edit(TableManager::Tables().TbChapterTask.Get(1012));
        quest.DevZoneId = Food;
        quest.IntParameterList = {11}; // a level that the save hasn't reached
    };
    TestGame game({.BeforeLaunch = giveFoodAQuest, .Save = "first-map-finished"});
    TheSim().SelectDevZone(Zone(Food));
    game.Play(1);
    ASSERT_TRUE(game.IsShown("ChapterTaskInfoPanel") && game.IsShown("_btnSatisfaction"));

    const auto placeOf = [](std::string_view path) { return Ui::Find(path)->Get<UiRect>()->ScreenRect(); };
    EXPECT_GE(placeOf("btnSwitchLeft").Min.y, placeOf("Sticker").Max.y);
    EXPECT_GE(placeOf("btnSwitchRight").Min.y, placeOf("BtnClose").Max.y);
}

TEST(ZonePages, TheChoiceIsHighlightedAndLeavingItUnpaidTellsTheShop)
{
    TestGame game;
    game.SetBalance(GameCurrencyType::Cash, 0);
    Heard<ShopPackPushTimingEvent> timings;
    const auto highlights = [&] {
        return std::ranges::count_if(game->Scenes().All<HighlightRenderer>(),
            [](const HighlightRenderer* mesh) { return mesh->Object().IsActive(); });
    };

    Choose(game, FacilityOf(Desk1));
    EXPECT_GT(highlights(), 0);
    game.PressBack();
    EXPECT_EQ(highlights(), 0);
    EXPECT_EQ(timings.size(), 1u);
}

TEST(ZonePages, ARequirementIsNeverThatOfTheFormerSelection)
{
    TestGame game;
    const auto conditionsOf = [](int id) -> auto& { return Edit(*FacilityOf(id).NextLevelInfo()).UnlockConditions; };
    const auto rating = std::make_shared<Condition_GlobalLevel>();
    rating->Level = 40;
    conditionsOf(Desk1) = {rating};
    const auto draws = std::make_shared<Condition_GlobalGachaTimes>();
    draws->GachaTimes = 5;
    conditionsOf(Desk2) = {draws};

    Choose(game, FacilityOf(Desk3));
    Choose(game, FacilityOf(Desk1));
    EXPECT_EQ(game.Text("textRequirement"), "Needs 40 stars");
    Choose(game, FacilityOf(Desk2));
    EXPECT_FALSE(game.IsShown("btnRequirement"));
    EXPECT_TRUE(IsGrey("BtnUpgrade"));
}

TEST(ZonePages, CanOpenOnAFacilityAndMoveOnToOneThatLagsBehind)
{
    TestGame game;
    Buy(game, Zone(CheckIn));
    Buy(game, FacilityOf(Desk1));

    TheSim().SelectDevZone(CheckIn, Desk1);
    DevZoneOperatePage& page = *SelectedDevZoneState::Get().RefOperatePage();
    EXPECT_EQ(page.SelectedModel(), &FacilityOf(Desk1));
    EXPECT_FALSE(page.TrySelectTargetFacility(BusStop));

    for (const int next : {Desk2, Desk3, Desk3}) { // at levels 1 and 0, and then there is none
        page.TryAutoSelectNextCell();
        EXPECT_EQ(page.SelectedModel()->Id(), next);
    }
}

TEST(ZonePages, AFacilityForDiamondsStandsOutAndAsksForThem)
{
    TestGame game;
    for (FacilityLevelInfo& level : Edit(FacilityOf(Desk3).UpgradeInfo()).LevelData)
        level.UpgradeCost = {{GameCurrencyType::Diamond, 80}};
    Buy(game, Zone(CheckIn));
    Choose(game, FacilityOf(Desk3));

    EXPECT_TRUE(game.IsShown("ImgSelectedTargetBgSpecial") && game.IsShown("RectBgSpecialLock"));
    EXPECT_EQ(game.Text("textRequirement"), "Needs more diamonds");
    game.Tap("BtnUpgrade");
    EXPECT_TRUE(game.IsOpen(UIPageId::QuickDiamondPage));
}

TEST(ZonePages, ATerminalWithoutAFlightSaysSo)
{
    TestGame game;
    DevZoneInfo& info = Edit(Zone(WaitingHall).Info());
    info.Type = DevZoneType::Terminal;
    info.DevzoneUiPropertyList = {DevZoneUiPropertyType::Tip};
    Choose(game, Zone(WaitingHall));

    EXPECT_FALSE(game.IsShown("RectNormalPropertyUnitStyle"));
    EXPECT_EQ(game.Text("flightInfoText"), UiUtility::GetText("UI_Terminal_PlaneFree"));
    EXPECT_EQ(game.Text("TextProperty1Value"), "20");
    EXPECT_EQ(game.Text("TextProperty2Value"), "----");
}

TEST(ZonePages, TheTopLevelHasNothingToBuy)
{
    TestGame game;
    while (!Zone(PowerYard).IsMaxLevel())
        Buy(game, Zone(PowerYard));
    Choose(game, Zone(PowerYard));

    for (const char* shown : {"ImgMaxLevelMark", "RectLevelUnitMax"})
        EXPECT_TRUE(game.IsShown(shown)) << shown;
    for (const char* hidden : {"BtnUpgrade", "btnRequirement", "TextNextLvDiffValue"})
        EXPECT_FALSE(game.IsShown(hidden)) << hidden;
}

TEST(ZonePages, AShopIsBuiltAndItsPageFollowsTheWork)
{
    TestGame game;
    UnlockFood(game);
    Choose(game, Zone(Food));
    EXPECT_EQ(game.Text("tmpBuildCostValue"), "600");
    EXPECT_EQ(game.Text("tmpRequirementValueElectricity"), "3");
    EXPECT_EQ(game.Text("tmpRequirementValueTimeNeed"), "20s");

    game.SetBalance(GameCurrencyType::Cash, 600);
    EXPECT_FALSE(IsHammering(game));
    game.Tap("btnBuild");
    game.Play(10.5f);
    EXPECT_TRUE(IsHammering(game));
    EXPECT_FALSE(game.IsShown("btnBuild"));
    EXPECT_THAT(game.Text("tmpUpgradeTimeLeft"), testing::AnyOf("9s", "10s"));

    game.Play(11);
    EXPECT_FALSE(game.IsOpen(UIPageId::DevZoneBuildPage) || IsHammering(game));
    EXPECT_EQ(game.Text("TextDevZoneLevel"), "Lv.1");

    game.SetBalance(GameCurrencyType::Cash, 600);
    game.Tap("BtnUpgrade");
    EXPECT_FALSE(game.IsOpen(UIPageId::DevZoneOperatePage));
    EXPECT_TRUE(IsHammering(game));
    const int64_t diamonds = game.Diamonds() - std::stoi(game.Text("tmpForceCompeleteCostValue"));
    game.Tap("btnForceCompelete");
    EXPECT_EQ(game.Text("TextDevZoneLevel"), "Lv.2");
    EXPECT_EQ(game.Diamonds(), diamonds);
}

TEST(ZonePages, AnotherZoneThatFinishesLeavesThePageAsItIs)
{
    TestGame game;
    UnlockFood(game);
    Buy(game, Zone(Food));
    Choose(game, FacilityOf(Desk1));
    game.SetBalance(GameCurrencyType::Cash, 10'000);
    ASSERT_TRUE(game.PlayUntil([] { return Zone(Food).IsOperational(); }, 30));

    game.Tap("BtnUpgrade");

    EXPECT_EQ(ShownZone(), CheckIn);
    EXPECT_EQ(std::pair(FacilityOf(Desk1).Level(), Zone(Food).IsOperational()), std::pair(2, true));
}

TEST(ZonePages, WorkIsShortenedThreeTimesWithARestBetween)
{
    TestGame game;
    EditZoneLevels(Food)[0].UpgradeTime = 3000;
    UnlockFood(game);
    game.SetBalance(GameCurrencyType::Cash, 600);
    ASSERT_TRUE(Perform(game, ZonePageHands::BuyLevel(Zone(Food))));
    EXPECT_EQ(game.Text("textAdTicketValue"), "Use 1 of 5");

    for (const char* timesLeft : {"3/3 left", "2/3 left", "1/3 left"}) {
        EXPECT_EQ(game.Text("textTimesLeft"), timesLeft);
        EXPECT_FALSE(IsGrey("btnDevZoneUpgradeAcc"));
        const float before = Zone(Food).GetUpgradeTimeRemain();

        game.Tap("btnDevZoneUpgradeAcc");
        game.Tap("btnDevZoneUpgradeAcc");
        EXPECT_NEAR(before - Zone(Food).GetUpgradeTimeRemain(), 600, 2);
        EXPECT_TRUE(IsGrey("btnDevZoneUpgradeAcc"));
        game.Play(32);
    }
    EXPECT_EQ(game.Text("textTimesLeft"), "0/3 left");
    EXPECT_TRUE(IsGrey("btnDevZoneUpgradeAcc"));
    EXPECT_EQ(game.Balance(GameCurrencyType::AdTicket), 2);
}

TEST(ZonePages, TheAdButtonShowsHowItWouldBePaid)
{
    TestGame game;
    UnlockFood(game);
    Buy(game, Zone(Food));
    Choose(game, Zone(Food));
    const auto shown = [&] {
        game.Play(1.1f);
        std::string parts;
        for (const std::string part : {"rectAdTicketStyle", "rectAdLoadingStyle", "rectNormalStyle", "imgAdIcon"})
            parts += game.IsShown("btnDevZoneUpgradeAcc/" + part) ? part + " " : "";
        return parts;
    };

    EXPECT_EQ(shown(), "rectAdTicketStyle ");
    game.SetBalance(GameCurrencyType::AdTicket, 0);
    EXPECT_EQ(shown(), "rectNormalStyle imgAdIcon ");
    game.Phone().HasVideo = false;
    EXPECT_EQ(shown(), "rectAdLoadingStyle ");
    game.Account().SetNoAds(true);
    EXPECT_EQ(shown(), "rectNormalStyle ");
}

TEST(ZonePages, EveryLevelOfTheMapCanBeBoughtThroughThem)
{
    TestGame game;
    game.SetBalance(GameCurrencyType::Cash, 10'000'000);
    std::vector<SimObjectModel*> open;
    std::ranges::copy(TheSim().DevZoneModels().List(), std::back_inserter(open));
    std::ranges::copy(TheSim().FacilityModels().List(), std::back_inserter(open));

    for (int round = 0; round < 60 && !open.empty(); ++round) {
        for (SimObjectModel* model : open) {
            const DevZoneModel& zone = model->OwnerDevZoneModel();
            const bool hasButton = zone.IsOperational() || (model == &zone && !zone.IsUpgrading());
            if (!hasButton || !model->CheckUpgrade())
                continue;
            bool hasBought = Perform(game, ZonePageHands::BuyLevel(model));
            if (!hasBought && game.IsOpen(UIPageId::MessageDialogPage)) { // the question for a review came between
                game.PressBack();
                hasBought = Perform(game, ZonePageHands::BuyLevel(model));
            }
            ASSERT_TRUE(hasBought) << model->Id() << " at " << model->Level();
            game.PlayUntil([&] { return !game.IsOpen(UIPageId::GlobalRatingUpPage); });
        }
        game.StayInBackground(120); // work ends, and too little time passes for offline earnings
        game.Play(2);
        std::erase_if(open, std::mem_fn(&SimObjectModel::IsMaxLevel));
    }

    EXPECT_THAT(open, testing::IsEmpty());
    EXPECT_EQ(game.Account().GlobalRating(), 78);
}

TEST(ZonePages, TheSatisfactionTabShowsWhatTheGuestsWishFor)
{
    TestGame game;
    for (DevZoneLevelInfo& level : EditZoneLevels(CheckIn)) {
        level.PassingConditions = {{FacilityType::CheckInCounter, 1, 2}};
        level.SatisfactoryConditions = {{FacilityType::CheckInCounter, 3, 2}};
    }
    Choose(game, Zone(CheckIn));
    EXPECT_FALSE(game.IsShown("_btnSatisfaction")) << "the rating is too low";

    SimConfig::Instance().SatisfactionUnlockLevel = 0;
    SimConfig::Instance().CashMultiple_Angry = 0.6f; // times 100 it is 60.000004
    game.SetBalance(GameCurrencyType::Cash, 1000);
    game.Tap("BtnUpgrade");
    EXPECT_TRUE(game.IsShown("ImgDownArrow"));
    game.Tap("_btnSatisfaction");
    EXPECT_FALSE(game.IsShown("BtnUpgrade"));
    EXPECT_EQ(game.Text("_satisfactionCell_Angry/_textMultiple"), "x60%");
    EXPECT_EQ(game.Text("_textRedCompliant"), "0/1");

    game.Tap("_btnNormal");
    ASSERT_TRUE(Perform(game, ZonePageHands::BuyLevel(FacilityOf(Desk1))));
    game.Tap("_btnSatisfaction");
    EXPECT_EQ(game.Text("_satisfactionCell_Passed/_textMultiple"), "x100%");
    EXPECT_EQ(Ui::Find("_satisfactionCell_Passed")->SiblingIndex(), 1);
    EXPECT_EQ(game.Text("_textRedCompliant"), "1/3");
}

} // namespace
