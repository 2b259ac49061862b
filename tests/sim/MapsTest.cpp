/*
 * Checks what survives a change of map, a restart or an altered save, and the clock that drives
 * day and night. Travel tests move between maps and compare clock, cash, totals and object counts
 * on each side. Save tests write the current state, change a copy, hand it over as cloud content
 * and restart, so the values pass through the real encoding and loading. The last tests set the
 * simulated time directly and step one frame before reading lamps, sky colour or the light mask.
 */
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/PropertyValues.h"
#include "platform/graphics/Texture.h"
#include "platform/tasks/Running.h"
#include "records/GameRecord.h"
#include "records/RecordManager.h"
#include "records/codec/RecordCodec.h"
#include "sim/Airport.h"
#include "sim/scene/DayNightManager.h"

#include <malloc.h>
#include <sanitizer/allocator_interface.h>

using namespace Airport;

namespace {

// The address sanitizer brings its own allocator, which the C library's statistics do not cover,
// so each build asks the one it uses. The result is a double so that a drop in memory gives a
// negative difference and does not wrap around.
double BytesInUse()
{
#if __has_feature(address_sanitizer)
    return static_cast<double>(__sanitizer_get_current_allocated_bytes());
#else
    return static_cast<double>(mallinfo2().uordblks);
#endif
}

// Saves first so that the record holds the present state. The reference points into the current
// record and is not a snapshot.
const SimSystemRecord& SavedNow()
{
    RecordManager::Save(ETransactionName::Debug);
    return RecordManager::CurrentRecord()->SimSystemRecord;
}

void RestartFromChangedSave(TestGame& game, const std::function<void(SimSystemRecord&)>& change)
{
    SavedNow();
    // A copy is changed, so the running game keeps its own record until the restart loads the new
    // content.
    GameRecord record = *RecordManager::CurrentRecord();
    change(record.SimSystemRecord);
    ASSERT_TRUE(RecordManager::SaveCloudContent(ToBase64(EncodeGameRecord(record))));
    RestartSoon(game);
}

} // namespace

TEST(Maps, EachKeepsItsClockLevelsAndCash)
{
    TestGame game;
    UnlockFood(game);
    Buy(game, Zone(Food));
    game.SetBalance(GameCurrencyType::Cash, 7777);
    const Ref<DevZoneModel> oldModel = Zone(Food);
    const Ref<DayNightManager> oldSky = DayNightManager::Current();
    std::string heard;
    double leftAt = 0;
    const Subscription ears[] = {
        MessageSystem::Subscribe<LeaveLevelPreEvent>([&](auto e) { heard += Fill("leaving {0}, ", e.LevelId); }),
        MessageSystem::Subscribe<LeaveLevelPostEvent>([&](auto e) {
            heard += Fill("left {0}, ", e.LevelId);
            // Only the departure from map 1 is noted. On the way back its clock must resume at
            // exactly this time, which shows that it stood still meanwhile.
            leftAt = e.LevelId == 1 ? TheSim().SimTime() : leftAt;
            // Between two maps there is no complete state to store, so saving is off until the
            // next map is in place.
            EXPECT_FALSE(RecordManager::IsAllowSave());
            EXPECT_EQ(DayNightManager::Current(), nullptr);
        }),
        MessageSystem::Subscribe<EntryLevelPreEvent>([&](auto e) { heard += Fill("entering {0}, ", e.LevelId); }),
        MessageSystem::Subscribe<EntryLevelPostEvent>([&](auto e) {
            heard += Fill("entered {0}", e.LevelId);
            // A map visited for the first time opens at 8:00, whatever the hour was on the one
            // left behind.
            EXPECT_EQ(TheSim().SimTime(), e.LevelId == 1 ? leftAt : 8 * 3600);
        }),
    };

    game.SwitchMap(2);
    EXPECT_EQ(heard, "leaving 1, left 1, entering 2, entered 2");
    // These references turn false once their objects are gone, so this proves that the old map was
    // really torn down.
    EXPECT_FALSE(oldModel || oldSky);
    EXPECT_FALSE(game.IsShown("UpgradeTimeText"));
    EXPECT_EQ(game.Cash(), 20'000);
    EXPECT_EQ(TheSim().TotalTip(), 200);
    EXPECT_EQ(TheSim().TotalPowerGenerationCache(), 25);
    EXPECT_EQ(TheSim().CurrentSimLevelUpgradeCounter(), 1);
    EXPECT_EQ(RecordManager::CurrentRecord()->SimSystemRecord.CurrentSimLevelId, 2);

    game.Play(20);
    EXPECT_EQ(game.Text("powerCostText") + " of " + game.Text("powerGeneratedText"), "8 of 25");
    game.SwitchMap(1);
    EXPECT_GE(game.Cash(), 7777);
    // Food was still being built at departure, and its building time ran out during the stay on
    // map 2.
    EXPECT_TRUE(Zone(Food).IsOperational());
    EXPECT_EQ(TheSim().TotalPowerGenerationCache(), 40);
    EXPECT_EQ(TheSim().CurrentSimLevelUpgradeCounter(), 1 + 5);
}

TEST(Maps, FiftyVisitsLeaveNothingBehind)
{
    TestGame game;
    const auto visit = [&](int times) {
        for (int i = 0; i < times; ++i) {
            game->Random() = Random(5); // the same crowd each time: a luckier one would enlarge the pools
            game.SwitchMap(2);
            game.SwitchMap(1);
        }
    };

    visit(20); // fills the pools
    const size_t objectsBefore = game->Scenes().ObjectCount();
    const double bytesBefore = BytesInUse();
    visit(50);

    EXPECT_EQ(game->Scenes().ObjectCount(), objectsBefore);
    // Spread over fifty round trips, this allows less than 2000 bytes each.
    EXPECT_LT(BytesInUse() - bytesBefore, 100'000);
    EXPECT_EQ(game->Scenes().All<DevZone>().size(), 10u);
    // Totals and groups are built anew on each entry; if old zones stayed registered, these
    // figures would grow with the visits.
    EXPECT_EQ(TheSim().SwitchGroupOf(Zone(Food)).size(), 10u);
    EXPECT_EQ(TheSim().TotalTip(), 50);
    EXPECT_EQ(TheSim().MaxStandCountCache(), 8);
}

TEST(Maps, AnUnknownOneIsRefusedWithTheCurrentOneUntouched)
{
    TestGame game;
    const Ref<DevZone> hall = Zone(CheckIn).RefController();
    StartTravelTo(7);
    game.Play(5);

    EXPECT_TRUE(game.TookError("找不到关卡Id为7"));
    // The old controller is still alive, so the refusal came before anything of the current map
    // was taken down.
    EXPECT_TRUE(hall && TheSim().IsLevelValid());
    game.Tap("_btnSetting"); // the clouds have parted again
}

TEST(Maps, AnEntryThatIsGivenUpDoesNotHoldBackLaterSaves)
{
    TestGame game;
    const Running<> entry = Start(TheSim().EntryLevel(2));
    ASSERT_TRUE(game.PlayUntil([] { return TheSim().State() == Sim::SimState::EntryLevel; }));
    // The entry is dropped at a point where saving is switched off, and the stopped task cannot
    // finish its normal course.
    entry.Stop();

    game.SwitchMap(1);
    Buy(game, Zone(PowerYard));
    RestartSoon(game);
    // Level 2 can only come from the purchase made after the aborted entry, so saving had been
    // switched on again.
    EXPECT_EQ(Zone(PowerYard).Level(), 2);
}

TEST(Maps, ZonePagesStepRoundTheSwitchGroup)
{
    TestGame game({.BeforeLaunch = [](Host&) {
        // Food loses its place in the order but stays in the group, while Coffee leaves the group
        // altogether. Food is then found between zone 110 and Forecourt, and Coffee has no
        // neighbour.
        Edit(TableManager::Tables().TbDevZone.Get(Food)).SwitchNumber.reset();
        Edit(TableManager::Tables().TbDevZone.Get(Coffee)).SwitchGroup.reset();
    }});
    const auto neighbour = [](int id, bool isLeft) { return TheSim().TryGetAdjoinDevZoneModel(Zone(id), isLeft); };

    EXPECT_EQ(neighbour(Forecourt, true), &Zone(Food));
    EXPECT_EQ(neighbour(Food, true), &Zone(110));
    EXPECT_EQ(neighbour(110, false), &Zone(Food));
    EXPECT_EQ(neighbour(Coffee, false), nullptr);
}

TEST(SimRecord, ASaveThatNoLongerFitsIsMendedAndUnknownIdsAreKept)
{
    TestGame game;
    RestartFromChangedSave(game, [](SimSystemRecord& saved) {
        // No map 9 exists, so the game falls back to map 1. A time that is not a number becomes 0,
        // hence midnight and not the usual 8:00.
        saved.CurrentSimLevelId = 9;
        saved.SimLevelRecords[1].SimTime = std::numeric_limits<double>::quiet_NaN();
        // Level 12 is above the top level of 10. The zone is cut to 10 and becomes operational,
        // since nothing is left to upgrade to.
        saved.DevZoneRecords[Forecourt] = {Forecourt, DevZoneState::Upgrading, 12};
        // A state outside the enumeration makes the zone unbuilt, and a negative level becomes 0.
        saved.DevZoneRecords[Food] = {Food, static_cast<DevZoneState>(77), -3};
        saved.DevZoneRecords[999] = {999, DevZoneState::Operational, 44};
        saved.FacilityRecords[BusStop] = {BusStop, INT32_MAX};
        saved.FacilityRecords[Desk1] = {Desk1, INT32_MIN};
        saved.FacilityRecords[99901] = {99901, -5};
    });

    EXPECT_EQ(TheSim().TargetLevelId(), 1);
    EXPECT_EQ(TheSim().SimTimeHour(), 0);
    EXPECT_TRUE(Zone(Forecourt).IsOperational());
    EXPECT_EQ(Zone(Forecourt).Level(), 10);
    EXPECT_EQ(Zone(Food).CurrentState(), DevZoneState::Unbuilt);
    EXPECT_EQ(Zone(Food).Level(), 0);
    EXPECT_EQ(FacilityOf(BusStop).Level(), 10);
    EXPECT_EQ(FacilityOf(Desk1).Level(), 0);
    // Ids that the tables do not know are neither mended nor dropped: they go back into the next
    // save with their odd values intact.
    EXPECT_EQ(SavedNow().DevZoneRecords.at(999).Level, 44);
    EXPECT_EQ(SavedNow().FacilityRecords.at(99901).Level, -5);
}

TEST(SimRecord, OldVersionsStartWhereTheyShouldAndKeepTheirBonus)
{
    TestGame game;
    const auto restartAs = [&](SimRecordVersion version) {
        RestartFromChangedSave(game, [&](SimSystemRecord& saved) {
            // Each restart begins from the state the last one left, so version and map are both
            // set again every time.
            saved.SimVersion = version;
            saved.CurrentSimLevelId = 2;
        });
        return std::pair(TheSim().TargetLevelId(), game.Account().GlobalRating());
    };

    // A save without a version starts on map 1 with no bonus, though it names map 2. The two later
    // versions keep the map and a rating of 50.
    EXPECT_EQ(restartAs(SimRecordVersion::NoVersion), std::pair(1, 0));
    EXPECT_EQ(restartAs(SimRecordVersion::Init), std::pair(2, 50));
    EXPECT_EQ(restartAs(SimRecordVersion::Version070), std::pair(2, 50));
}

TEST(PlayerName, TwoChangesAreFreeAndLaterOnesMustBePaid)
{
    TestGame game;
    EXPECT_THAT(TheSim().GetPlayerName(), testing::MatchesRegex("Player[0-9]{4}"));
    // The balance stays at 50 for two changes and the third takes it all. After the restart the
    // fourth is refused, so the count of changes was saved too.
    for (const auto [name, diamondsLeft] : {std::pair("Ada", 50), {"Bo", 50}, {"Cy", 0}}) {
        EXPECT_TRUE(TheSim().ChangePlayerName(name, true));
        EXPECT_EQ(game.Diamonds(), diamondsLeft);
    }
    RestartSoon(game);

    EXPECT_FALSE(TheSim().ChangePlayerName("Di", true));
    EXPECT_EQ(TheSim().GetPlayerName(), "Cy");
}

TEST(SimClock, AStallIsNotMadeUpFor)
{
    TestGame game;
    const double before = TheSim().SimTime();
    game->Step(1.0f / 3, 20);
    // At 60 simulated seconds to one of play, 18 stand for 0.3 seconds, the most that this stall
    // may add.
    EXPECT_NEAR(TheSim().SimTime() - before, 18, 0.001);
}

TEST(DayAndNight, FollowTheClockUnlessThePlayerFixesThem)
{
    TestGame game;
    const SceneObject& lamp = game.Make(R"({ "name": "Lamp", "components": { "NightLightController": {} },
                                             "children": [{ "name": "LightRoot" }] })");
    const auto isLitAt = [&](int hour, int minute) {
        // The clock is written directly, and one frame has to pass before the lamp reacts to it.
        TheSim().TargetLevelRecordState().SimTime = hour * 3600 + minute * 60;
        game.Step();
        return lamp.Child("LightRoot")->IsActive();
    };
    const auto sky = [] { return Graphics::Current().Globals().GetColour(PropertyIdOf("_NightColor")); };
    std::vector<Colour>& ring = DayNightManager::Current()->skyColor;
    ring = {{0, 0, 0}, {1, 1, 1}};

    // 19:12 is 0.8 of the day and 4:48 is 0.2; the lamp burns after the first and before the
    // second, across midnight.
    EXPECT_FALSE(isLitAt(19, 12));
    EXPECT_TRUE(isLitAt(19, 13));
    EXPECT_TRUE(isLitAt(4, 47));
    EXPECT_FALSE(isLitAt(4, 48));
    EXPECT_TRUE(isLitAt(21, 0));
    // Two colours split the day in halves, black at midnight and white at noon. 21:00 is three
    // quarters of the way from noon to midnight, which leaves 0.25.
    EXPECT_FLOAT_EQ(sky().R, 0.25f); // on the way back to the first colour

    DayNightManager::SetDayNightSetting(DayNightManager::AlwaysDay);
    EXPECT_FALSE(isLitAt(23, 0));
    // A fixed day shows the noon colour, here the second of the two, even at 23:00.
    EXPECT_EQ(sky(), ring[1]);
    DayNightManager::SetDayNightSetting(3);
    EXPECT_TRUE(game.TookError("DayNightSetting Out Of Range"));
    DayNightManager::SetDayNightSetting(DayNightManager::AlwaysNight);
    EXPECT_TRUE(isLitAt(12, 0));
}

TEST(DayAndNight, ARoomLightsItsGroundOnceItStands)
{
    TestGame game;
    UnlockFood(game);
    const auto lamplightOnFood = [] {
        const PropertyValues& globals = Graphics::Current().Globals();
        const Texture& mask = *globals.GetTexture(PropertyIdOf("_MaskMap"));
        const Vec3 middle = Zone(Food).Controller()->Object().Position();
        // The mask covers the ground from -half to half in both directions. Shifting by half and
        // dividing by the full length gives a share of the width, so 0 metres lands on the middle
        // texel.
        const auto texelAt = [&, half = globals.GetFloat(PropertyIdOf("_MaskHalfLength"))](
                                 float metres) { return Truncate((metres + half) / (2 * half) * mask.Width()); };
        // Rows run along z and columns along x, and the same width serves for both, so the mask is
        // taken to be square.
        return mask.Pixels()[texelAt(middle.z) * mask.Width() + texelAt(middle.x)];
    };
    game.Step();
    EXPECT_EQ(lamplightOnFood(), 0);
    Buy(game, Zone(Food));
    game.Step();
    EXPECT_GT(lamplightOnFood(), 200) << "while it is being built, too";
    game.PlayUntil([] { return Zone(Food).IsOperational(); }, 60);
    EXPECT_GT(lamplightOnFood(), 200);
}
