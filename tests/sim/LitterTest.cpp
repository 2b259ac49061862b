/*
 * Checks the life of litter on the airport floor: when it appears, what cleaning it pays, how
 * visitors react to it, and that it goes away with its map. The tests raise the rating to the
 * unlock value, wait for pieces in the manager's list, and clean them by a tap or through
 * TryCleanTrash. HurryLitter rewrites the shared configuration after launch and before the rating
 * is reached, so that pieces come within seconds. Several tests count scene objects or visitors,
 * because a second start or a forgotten object shows only in such totals.
 */
#include "crowd/Crowd.h"
#include "crowd/bubbles/CrowdEmojiBubble.h"
#include "platform/core/Random.h"
#include "platform/host/Files.h"
#include "platform/sound/SoundSource.h"
#include "progression/guides/TutorialManager.h"
#include "records/GameRecord.h"
#include "records/codec/RecordCodec.h"
#include "records/engine/SaveFolder.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/litter/SimInteractablePropConfig.h"
#include "sim/litter/SimInteractablePropManager.h"
#include "sim/litter/TrashBubble.h"
#include "sim/litter/TrashObject.h"

using namespace Airport;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

constexpr int UnlockRating = 16;

SimInteractablePropManager& Manager()
{
    return App::Instance().SimInteractablePropManager();
}

const std::vector<Ref<TrashObject>>& Pieces()
{
    return Manager().TrashModels();
}

// Takes only active objects, so those that wait switched off in a pool do not count as shown.
template <class T> std::vector<T*> Shown()
{
    return Host::Current().Scenes().All<T>(Inactive::No);
}

// Litter visitors are told from other passengers by their object's name alone, so this prefix has
// to match the one they are given.
long Visitors()
{
    return std::ranges::count_if(
        Passengers(), [](const CrowdActor* guest) { return guest->Object().Name().starts_with("TrashNPC_"); });
}

/// At most so many pieces, each a second after the floor was clean.
void HurryLitter(int count)
{
    SimInteractablePropConfig::Instance().TrashTrashRefreshDatas = {{0, 1000, count, 1, 1}};
}

} // namespace

TEST(Litter, ComesToAnAirportWithLessThanANewOneHas)
{
    QuietGame game({.BeforeLaunch = [](Host& host) {
        GameRecord shrunk{.recordId = 1, .version = GameRecordVersion::InitialVersion};
        // Each zone gets a record with nothing but its id, so the loaded airport lacks even what a
        // new game starts with.
        for (const DevZoneInfo& zone : TableManager::Tables().TbDevZone.DataList())
            shrunk.SimSystemRecord.DevZoneRecords[zone.Id] = {.DevZoneId = zone.Id};
        // The save has to be in place before launch, since that is when the game reads it.
        host.Files().MakeFolder("Save");
        host.Files().Replace(SaveFolder::SaveFile, EncodeGameRecord(shrunk));
    }});
    HurryLitter(2);

    game.ReachRating(UnlockRating);
    game.Play(2);

    EXPECT_THAT(Pieces(), SizeIs(2));
}

TEST(Litter, ComesInWavesFromItsRatingOn)
{
    QuietGame game;
    game.ReachRating(UnlockRating - 1);
    game.Play(110);
    EXPECT_THAT(Pieces(), IsEmpty());

    game.ReachRating(UnlockRating);
    // A further rise in rating must not start the litter a second time: two visitors are expected,
    // not four.
    game.ReachRating(UnlockRating + 1);
    EXPECT_EQ(Visitors(), 2);
    game.Play(59);
    EXPECT_THAT(Pieces(), IsEmpty());
    // Together with the 59 seconds before, this makes 104, by which time the first wave of two is
    // complete.
    game.Play(45);
    ASSERT_THAT(Pieces(), SizeIs(2));
    EXPECT_NE(Pieces()[0]->Object().Position(), Pieces()[1]->Object().Position());

    Manager().TryCleanTrash(*Pieces()[0], {});
    game.Play(110);
    ASSERT_THAT(Pieces(), SizeIs(1)); // the next wave waits for a clean floor
    Manager().TryCleanTrash(*Pieces()[0], {});
    game.Play(110);
    EXPECT_THAT(Pieces(), SizeIs(2));
}

TEST(Litter, ATapPaysOnceAndTheCounterFollowsWhenTheCoinsLeap)
{
    QuietGame game;
    HurryLitter(1);
    game.ReachRating(UnlockRating);
    ASSERT_TRUE(game.PlayUntil([] { return !Pieces().empty(); }));
    const Ref<TrashObject> piece = Pieces()[0];
    // The piece must be in view for the tap to reach its button.
    TheSim().MainCamera->DirectSet(piece->Object().Position(), 22);
    game.Play(1);
    const int64_t before = game.Cash();
    const auto dayIncome = static_cast<double>(TheSim().DayTotalIncome());
    Heard<AccountManager::CurrencyChangedEvent> news;

    game.Tap("_mainBtn");
    // The piece has just been tapped, so this second cleaning must add nothing to the reward.
    Manager().TryCleanTrash(*piece, {});
    const int64_t reward = game.Cash() - before;
    // The reward lies between 0.1 and 0.2 percent of a day's income, with one unit to spare for
    // rounding. For an income of 12000 that is 12 to 24.
    EXPECT_NEAR(static_cast<double>(reward), dayIncome * 0.0015, dayIncome * 0.0005 + 1);
    EXPECT_EQ(game.Text("_cashText"), std::to_string(reward));
    // The cash is booked at once, but the event that moves the counter comes about two seconds
    // later: not yet at 1.8, once by 2.2.
    game.Play(1.8f);
    EXPECT_THAT(news, IsEmpty());
    game.Play(0.4f);
    EXPECT_THAT(news, SizeIs(1));
    EXPECT_THAT(Pieces(), IsEmpty()); // it still counts while it is swept up
    game.Play(0.8f);
    EXPECT_FALSE(piece);

    // The reward has to be in the save already, as the game gets no further play before it is
    // killed.
    game.KillAndRestart();
    EXPECT_EQ(game.Cash(), before + reward);
}

TEST(Litter, PaysBeyond32BitsAndFreesItsSpot)
{
    QuietGame game;
    HurryLitter(1);
    SimInteractablePropConfig::Instance().TrashRewardBase = 1e9f;
    game.ReachRating(UnlockRating);
    // Ten rounds outnumber the spots, so if a cleaned piece kept its spot, a later round would
    // wait in vain for a new one.
    for (int moreThanTheSpots = 0; moreThanTheSpots < 10; ++moreThanTheSpots) {
        ASSERT_TRUE(game.PlayUntil([] { return !Pieces().empty(); }, 10));
        Manager().TryCleanTrash(*Pieces()[0], [](int64_t cash) { EXPECT_GT(cash, 10'000'000'000); });
    }
}

TEST(Litter, IsPointedOutAndMakesItsVisitorsSick)
{
    QuietGame game;
    HurryLitter(1);
    game.ReachRating(UnlockRating);
    ASSERT_TRUE(game.PlayUntil([] { return !Pieces().empty(); }));
    const TrashObject& piece = *Pieces()[0];
    // The arrow starts about five seconds after the piece arrives, so it is checked at 4.8 and
    // again at 5.2.
    game.Play(4.8f);
    EXPECT_FALSE(piece.ArrowAnimation->IsPlaying());
    game.Play(0.4f);
    EXPECT_TRUE(piece.ArrowAnimation->IsPlaying());

    for (int visit = 0; visit < 3; ++visit) {
        // Waiting first for the old bubble to go makes sure that each round sees a new one.
        ASSERT_TRUE(game.PlayUntil([] { return Shown<CrowdEmojiBubble>().empty(); }));
        ASSERT_TRUE(game.PlayUntil([] { return !Shown<CrowdEmojiBubble>().empty(); }));
        EXPECT_TRUE(std::ranges::any_of(Passengers(), [&](const CrowdActor* guest) {
            return !guest->IsMoving() && glm::distance(guest->ShowPosition(), piece.Object().Position()) < 2.5f;
        }));
    }
}

TEST(Litter, StartsOnceThoughItsRatingComesBetweenTwoMapsAndLeavesWithItsMap)
{
    TestGame game;
    HurryLitter(3);
    StartTravelTo(2);
    ASSERT_TRUE(game.PlayUntil([] { return TheSim().State() == Sim::SimState::EntryLevel; }));
    // The rating is reached after the old map is gone and before the new one stands, when a start
    // could be lost or happen twice.
    game.ReachRating(UnlockRating);
    ASSERT_TRUE(game.PlayUntil([] { return Pieces().size() == 3; }));
    EXPECT_EQ(Visitors(), 2);
    game.Play(5);

    for (const int mapId : {1, 2, 1, 2}) {
        ASSERT_TRUE(game.PlayUntil([] { return Pieces().size() == 3; }));
        // Cleaning right before the switch leaves a sweep under way, which must end with its map
        // and not carry over to the next.
        Manager().TryCleanTrash(*Pieces()[0], {});
        game.SwitchMap(mapId);
        EXPECT_EQ(Visitors(), 2);
    }
    game.Play(5);
    EXPECT_THAT(Shown<TrashBubble>(), SizeIs(3));
    EXPECT_THAT(game->Scenes().All<TrashObject>(), SizeIs(3)); // the same three, from their pool
}

TEST(Litter, WaitsUntilAGuideIsOver)
{
    TestGame game({.IsNewcomer = true});
    ASSERT_TRUE(game.PlayUntil([] { return TutorialManager::IsGuideRunning(); }));
    HurryLitter(1);
    game.ReachRating(UnlockRating);
    game.Play(3);
    // Checked again so that the empty list is known to come from a guide still running and not
    // from one that ended in these three seconds.
    ASSERT_TRUE(TutorialManager::IsGuideRunning());
    EXPECT_THAT(Pieces(), IsEmpty());
}

TEST(Litter, AndSoundsLeaveNothingBehindInFiftySwitches)
{
    TestGame game;
    HurryLitter(3);
    game.ReachRating(UnlockRating);
    const auto thingsAfter = [&](int roundTrips) {
        for (int trip = 0; trip < roundTrips; ++trip) {
            game->Random() = Random(5); // a luckier crowd would enlarge the pools
            TheSim().MainCamera->DirectSet({-7, 0, 4.5f}, 22); // over the humming power yard
            EXPECT_TRUE(game.PlayUntil([] { return !Pieces().empty(); }));
            game.SwitchMap(2);
            game.SwitchMap(1);
        }
        // Sound sources are added because a component left on a lasting object would not raise the
        // object count.
        return game->Scenes().ObjectCount() + game->Scenes().All<SoundSource>().size();
    };

    // The first 15 trips fill the pools. The next 25 make 50 switches, and only their growth is
    // judged.
    const size_t before = thingsAfter(15);
    EXPECT_LT(thingsAfter(25), before + 25); // less than one a trip
}
