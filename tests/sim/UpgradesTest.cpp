#include "crowd/Crowd.h"
#include "framework/time/AppTimeUtil.h"
#include "platform/graphics/WorldEffect.h"
#include "sim/Airport.h"
#include "sim/zones/ArtControls.h"
#include "sim/zones/PowerZone.h"
#include "ui/widgets/SimpleAnimation.h"

using namespace Airport;

TEST(ZoneUpgrade, BuildingGoesOnWhileTheGameIsClosed)
{
    TestGame game;
    UnlockFood(game);
    game.SetBalance(GameCurrencyType::Cash, 1000);
    EXPECT_TRUE(Shows(Zone(Food), "Plot"));
    EXPECT_EQ(TheSim().GetUnlockProcessBarShowDevZoneID(), Food);

    ASSERT_TRUE(TheSim().TryStartUpgradeDevZone(Food));
    EXPECT_FALSE(TheSim().TryStartUpgradeDevZone(Food));
    RestartSoon(game, /*secondsLater=*/8);

    EXPECT_EQ(game.Cash(), 400);
    EXPECT_EQ(Zone(Food).CurrentState(), DevZoneState::UnderConstruction);
    EXPECT_THAT(Zone(Food).GetUpgradeTimeRemain(), testing::AllOf(testing::Gt(0), testing::Le(13)));
    EXPECT_TRUE(game.IsShown("UpgradeTimeText"));
    EXPECT_FALSE(Shows(Zone(Food), "Plot") || Shows(Zone(Food), "Room") || Shows(FacilityOf(FoodCounter), "Level1"));
    EXPECT_FALSE(FacilityOf(FoodCounter).Controller()->HasFreeInteractionPoint());

    RestartSoon(game, /*secondsLater=*/15);

    EXPECT_TRUE(Zone(Food).IsOperational());
    EXPECT_EQ(Zone(Food).Level(), 1);
    EXPECT_TRUE(Shows(Zone(Food), "Room") && Shows(FacilityOf(FoodCounter), "Level1"));
    EXPECT_EQ(TheSim().GetUnlockProcessBarShowDevZoneID(), Coffee);
}

TEST(ZoneUpgrade, AClockSetBackDoesNotLengthenWorkOrRest)
{
    TestGame game({.BeforeLaunch = [](Host&) { EditZoneLevels(Forecourt)[1].UpgradeTime = 3000; }});
    Buy(game, Zone(Forecourt));
    ASSERT_TRUE(TheSim().TryAccelerateDevZoneUpgrade(Forecourt));
    Buy(game, Zone(PowerYard)); // saves

    RestartSoon(game, /*secondsLater=*/-86400);

    EXPECT_NEAR(Zone(Forecourt).GetUpgradeTimeRemain(), 2400, 10);
    EXPECT_LE(Zone(Forecourt).UpgradeAccelerateCoolDownRemain(), 30);
}

TEST(ZoneUpgrade, AnUnbuiltZoneNeedsPowerForTheFacilitiesThatComeWithIt)
{
    TestGame game;
    UnlockFood(game);
    ASSERT_TRUE(Zone(Food).CheckUpgradeConsume());

    const auto hungry = std::make_shared<ConsumeInfo_Power>();
    hungry->Value = TheSim().TotalPowerGenerationCache();
    Edit(FacilityOf(FoodCounter).UpgradeInfo()).LevelData[0].ConsumeList = {hungry};
    EXPECT_FALSE(Zone(Food).CheckUpgradeConsume());
}

TEST(ZoneUpgrade, AdsShortenItAsOftenAsAllowed)
{
    TestGame game({.BeforeLaunch = [](Host&) {
        EditZoneLevels(Forecourt)[1].UpgradeTime = 3000;
        SimConfig::Instance().DevZoneUpgradeAccelerateTimesLimit = 2;
    }});
    Heard<DevZoneUpgradeAcceleratedEvent> accelerated;
    EXPECT_FALSE(TheSim().TryAccelerateDevZoneUpgrade(Forecourt));
    Buy(game, Zone(Forecourt));

    EXPECT_TRUE(TheSim().TryAccelerateDevZoneUpgrade(Forecourt)); // paid with a ticket
    EXPECT_NEAR(Zone(Forecourt).GetUpgradeTimeRemain(), 2400, 1);
    game.StayInBackground(29);
    EXPECT_FALSE(TheSim().TryAccelerateDevZoneUpgrade(Forecourt));
    game.StayInBackground(2);
    EXPECT_TRUE(TheSim().TryAccelerateDevZoneUpgrade(Forecourt));
    game.StayInBackground(31);
    EXPECT_FALSE(TheSim().TryAccelerateDevZoneUpgrade(Forecourt));
    EXPECT_EQ(accelerated.size(), 2u);

    game.StayInBackground(1800);
    EXPECT_EQ(Zone(Forecourt).Level(), 2);
    EXPECT_EQ(Zone(Forecourt).UpgradeAccelerateTimesRemain(), 2);
}

TEST(ZoneUpgrade, AVideoThatOutlastsTheWorkCountsForNothing)
{
    TestGame game;
    game.SetBalance(GameCurrencyType::AdTicket, 0);
    UnlockFood(game);
    Buy(game, Zone(Food));
    ASSERT_TRUE(game.PlayUntil([] { return TheSim().TryAccelerateDevZoneUpgrade(Food); }, 5));

    game.StayInBackground(30);
    ASSERT_TRUE(Zone(Food).IsOperational() && game.Phone().HasQuestion());
    game.Phone().Decide(PhoneOutcome::Succeeds);
    game.Play(1);

    EXPECT_EQ(Zone(Food).UpgradeAccelerateTimesRemain(), 3);
}

TEST(ZoneUpgrade, DiamondsAreTakenOnlyForWorkThatTheyFinish)
{
    TestGame game;
    UnlockFood(game);
    EXPECT_FALSE(TheSim().CompleteDevZoneUpgradeAtOnce(Food));
    EXPECT_EQ(game.Diamonds(), 50);

    Buy(game, Zone(Food));
    game.SetBalance(GameCurrencyType::Diamond, 4);
    EXPECT_FALSE(TheSim().CompleteDevZoneUpgradeAtOnce(Food));
    EXPECT_TRUE(game.IsOpen(UIPageId::QuickDiamondPage));

    game.SetBalance(GameCurrencyType::Diamond, 7);
    EXPECT_TRUE(TheSim().CompleteDevZoneUpgradeAtOnce(Food));
    EXPECT_EQ(game.Diamonds(), 2);
    game.Play(25);
    EXPECT_EQ(Zone(Food).Level(), 1); // the timer doesn't add another
}

TEST(ZoneUpgrade, AZoneWaitsForThoseItDependsOnAndNeedsNoSceneObject)
{
    constexpr int Ghost = Food;
    TestGame game({.BeforeLaunch = [](Host&) {
        const auto& zones = TableManager::Tables().TbDevZone;
        Edit(zones.Get(Coffee)).ActiveDependent_Ref = {&zones.Get(Ghost)};
        EditZoneLevels(Coffee)[0].UnlockConditions.clear();
    }});
    UnlockFood(game);
    game.SetBalance(GameCurrencyType::Cash, 10'000);
    EXPECT_EQ(Zone(Coffee).CurrentState(), DevZoneState::Inactive);
    EXPECT_FALSE(TheSim().TryStartUpgradeDevZone(Coffee));

    Zone(Ghost).RefController()->EndUse(); // its model no longer finds it
    ASSERT_TRUE(TheSim().TryStartUpgradeDevZone(Ghost));
    game.StayInBackground(21);

    EXPECT_TRUE(Zone(Ghost).IsOperational());
    EXPECT_EQ(Zone(Coffee).CurrentState(), DevZoneState::Unbuilt);
    EXPECT_TRUE(TheSim().TryStartUpgradeDevZone(Coffee));
}

TEST(Upgrade, ARefusalNamesTheFirstThingMissingAndCostsNothing)
{
    TestGame game;
    const auto refusalOf = [&](SimObjectModel& model, int64_t cash) {
        game.SetBalance(GameCurrencyType::Cash, cash);
        UpgradeFailures failures;
        EXPECT_FALSE(TheSim().TryUpgradeSimObject(model, &failures));
        EXPECT_EQ(game.Cash(), cash);
        return std::vector{failures.Costs.size(), failures.Conditions.size(), failures.Consumes.size()};
    };
    using testing::ElementsAre;

    EXPECT_THAT(refusalOf(FacilityOf(Desk1), 49), ElementsAre(1, 0, 0));
    EXPECT_THAT(refusalOf(FacilityOf(Desk1), 50), ElementsAre(0, 1, 0)); // its hall is at level 1

    Buy(game, Zone(PowerYard));
    while (!Zone(CheckIn).IsMaxLevel())
        Buy(game, Zone(CheckIn));
    EXPECT_THAT(refusalOf(Zone(CheckIn), 1'000'000), ElementsAre(0, 0, 0)); // the last level
    while (TheSim().SurplusElectricityCache() > 0)
        Buy(game, Zone(Forecourt));
    EXPECT_THAT(refusalOf(Zone(Forecourt), 1'000'000), ElementsAre(0, 0, 1));
}

TEST(Upgrade, ADeveloperMaySkipPriceAndConditionsButNotTheLastLevel)
{
    TestGame game;
    game.SetBalance(GameCurrencyType::Cash, 50);
    FacilityModel& desk = FacilityOf(Desk1); // asks for 50, and for a better hall

    EXPECT_FALSE(TheSim().TryUpgradeFacility(desk, /*isCost=*/false, /*checkCondition=*/true));
    EXPECT_TRUE(TheSim().TryUpgradeFacility(desk, /*isCost=*/false, /*checkCondition=*/false));
    TheSim().DebugUpgradeMode = true;
    for (int i = 0; i < 20; ++i)
        TheSim().TryUpgradeSimObject(desk);

    EXPECT_EQ(desk.Level(), 10);
    EXPECT_FALSE(TheSim().TryUpgradeFacility(desk, /*isCost=*/false, /*checkCondition=*/false));
    EXPECT_TRUE(TheSim().TryStartUpgradeDevZone(DutyFree));
    EXPECT_EQ(game.Cash(), 50);
}

TEST(FacilityUpgrade, ShowsAtOnceAndSurvivesAKill)
{
    TestGame game;
    const auto expectFourthLevel = [] {
        EXPECT_EQ(FacilityOf(Desk1).Level(), 4);
        EXPECT_FLOAT_EQ(FacilityOf(Desk1).Controller()->GetInteractionTime(), 5.1f);
        EXPECT_EQ(Zone(CheckIn).TotalSettlementAmount, 13 + 11 + 5);
        EXPECT_NEAR(Zone(CheckIn).TotalCustomerEfficiency, 60 / 5.1 + 10, 0.001);
        EXPECT_TRUE(Shows(FacilityOf(Desk1), "Level4"));
        EXPECT_FALSE(Shows(FacilityOf(Desk1), "Level1"));
        EXPECT_EQ(TheSim().TotalElectricityConsumptionCache(), 14);
        EXPECT_EQ(TheSim().CurrentSimLevelUpgradeCounter(), 1 + 6);
        EXPECT_EQ(App::Instance().AccountManager().GlobalRating(), 2);
    };

    AppTimeUtil::PauseGame(PauseGameCause::Tutorial); // no figure may depend on the time scale
    for (int level = 2; level <= 4; ++level) {
        Buy(game, Zone(CheckIn));
        Buy(game, FacilityOf(Desk1));
    }
    expectFourthLevel();

    RestartSoon(game);
    expectFourthLevel();
}

TEST(Upgrade, IsCelebratedWithAClipAndParticles)
{
    TestGame game;
    for (SimObjectModel* model : std::array<SimObjectModel*, 2>{&Zone(CheckIn), &FacilityOf(Desk1)}) {
        const SceneObject& object = model->Controller()->Object();
        Buy(game, *model);

        EXPECT_TRUE(object.Get<SimpleAnimation>()->IsPlaying()) << model->Id();
        const auto effects = object.FirstBelowNamed("Upgraded")->AllBelow<WorldEffect>();
        EXPECT_TRUE(std::ranges::any_of(effects, &WorldEffect::IsPlaying)) << model->Id();
    }
}

TEST(ZoneRating, ANewStarIsAnnouncedWhenItArrives)
{
    TestGame game;
    Heard<GlobalRatingChangeEvent> announcements;
    Heard<GlobalDevZoneLevelChanged> levels;
    Buy(game, Zone(CheckIn)); // from 4 points to 6

    EXPECT_EQ(levels.size(), 1u);
    EXPECT_EQ(game.Account().GlobalRating(), 1);
    EXPECT_FLOAT_EQ(TheSim().GetDevZoneRatingRatio(CheckIn), 0.2f);
    EXPECT_TRUE(announcements.empty());
    EXPECT_TRUE(
        game.PlayUntil([&] { return !announcements.empty() && !game.IsOpen(UIPageId::GlobalRatingUpPage); }, 10));

    Buy(game, FacilityOf(Desk1));
    EXPECT_FALSE(game.IsOpen(UIPageId::GlobalRatingUpPage));
}

TEST(ServiceTime, TheMapsFlowFactorCountsAtCheckInButNotInShops)
{
    TestGame game;
    UnlockFood(game);
    Buy(game, Zone(Food));
    game.StayInBackground(21);
    Edit(TheSim().TargetLevelConfig()).SimFlowAccelerate = 0.5f;

    EXPECT_FLOAT_EQ(FacilityOf(Desk1).Controller()->GetInteractionTime(), 3);
    EXPECT_FLOAT_EQ(FacilityOf(FoodCounter).Controller()->GetInteractionTime(), 5);
}

TEST(Capacity, WithoutAnEntryItIsTheNumberOfPoints)
{
    TestGame game({.BeforeLaunch = [](Host&) {
        for (const int seats : {Seats1, Seats2}) {
            for (FacilityLevelInfo& level : Edit(TableManager::Tables().TbFacilityUpgrade.Get(seats)).LevelData)
                std::erase_if(
                    level.BuffList, [](const OneOf<BuffInfo>& buff) { return buff->Is<BuffInfo_MaxCrowdCount>(); });
        }
    }});

    EXPECT_EQ(FacilityOf(Seats1).Controller()->GetMaxCrowdCount(), 12);
    EXPECT_EQ(Zone(WaitingHall).Controller()->GetMaxCrowdCount(), 8); // the map's standing places
    EXPECT_EQ(Zone(WaitingHall).TotalCapacity, 12 + 8); // the second seats aren't built
}

TEST(PowerZone, WarnsOfShortPowerOnlyWhileTheAirportIsYoung)
{
    TestGame game;
    auto& yard = dynamic_cast<PowerZone&>(*Zone(PowerYard).RefController());
    yard.NoPowerHintThreshold = 0.35f;
    yard.NoPowerHintDisableThreshold = 40;

    Buy(game, Zone(CheckIn)); // 10 of 25
    EXPECT_TRUE(yard.NoPowerMark->IsActive());
    Buy(game, Zone(PowerYard)); // 10 of 30
    EXPECT_FALSE(yard.NoPowerMark->IsActive());

    Buy(game, FacilityOf(Generator));
    for (int i = 0; i < 4; ++i)
        Buy(game, Zone(CheckIn)); // 18 of 40
    EXPECT_FALSE(yard.NoPowerMark->IsActive());
}

TEST(ArtControls, ShowWhatFitsTheLevel)
{
    TestHost host;
    SceneObject& root = host->Scenes().Make("Art");
    ArtControlUpgradable looks;
    GamePlayControlEnableWhenBuilt whenBuilt;
    for (const int level : {1, 3, 3, 5, -1}) {
        SceneObject& art = host->Scenes().Make(std::to_string(level), &root);
        looks.UpgradableItemLevelArts.push_back({level, art});
        whenBuilt.EnableWhenBuiltObjList.push_back(art);
    }
    const auto shown = [&] {
        std::string names;
        for (const SceneObject* art : root.Children())
            names += art->OwnActive() ? art->Name() : "";
        return names;
    };

    for (const auto [level, visible, highlighted] :
        {std::tuple(4, "33", "3"), {9, "5", "5"}, {0, "", "1"}, {1, "1", "1"}}) {
        looks.UpdateArt(level);
        EXPECT_EQ(shown(), visible);
        EXPECT_EQ(looks.ArtUsedForHighlight()->Name(), highlighted);
        EXPECT_EQ(looks.CurrentActiveArt() != nullptr, level > 0);
    }
    whenBuilt.Set(true); // the first is on already
    EXPECT_EQ(shown(), "1335-1");
}

TEST(Upgrades, ADeveloperRaisesEverythingAtOnce)
{
    TestGame game;
    UnlockFood(game);
    Buy(game, Zone(Food));
    game.Play(6);
    ASSERT_TRUE(Zone(Food).IsUpgrading());
    TheSim().SelectDevZone(Food);
    Heard<DevZoneUpgradeEvent> news;
    const Subscription ear =
        MessageSystem::Subscribe<DevZoneUpgradeEvent>([] { EXPECT_TRUE(FacilityOf(FoodCounter).IsMaxLevel()); });

    TheSim().DebugLevelAllDevZoneAndFacilityUntilMax();
    game.Step();
    EXPECT_FALSE(game.IsOpen(UIPageId::GlobalRatingUpPage));
    EXPECT_TRUE(game.IsOpen(UIPageId::DevZoneOperatePage));
    EXPECT_TRUE(Shows(FacilityOf(FoodCounter), "Level7"));
    EXPECT_EQ(SpawnerNamed("Buses").CustomerFlow(), 30);
    game.Play(20); // the work that was running would end now
    EXPECT_EQ(news.size(), TheSim().DevZoneModels().List().size());

    const int rating = game.Account().GlobalRating();
    game.KillAndRestart();
    EXPECT_EQ(game.Account().GlobalRating(), rating);
    for (const DevZoneModel* zone : TheSim().DevZoneModels().List())
        EXPECT_EQ(zone->TotalLevel, zone->TotalMaxLevel) << zone->Id();
}
