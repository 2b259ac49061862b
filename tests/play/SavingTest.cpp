#include "platform/host/Files.h"
#include "platform/host/Workers.h"
#include "progression/guides/TutorialManager.h"
#include "records/RecordConfig.h"
#include "records/RecordManager.h"
#include "records/RecordTransaction.h"
#include "records/codec/RecordCodec.h"
#include "records/engine/SaveFolder.h"
#include "sim/Airport.h"
#include "support/SampleRecord.h"

#include <atomic>
#include <csignal>
#include <fcntl.h>
#include <future>
#include <random>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <thread>

using namespace Airport;

namespace {

NAMED_ENUM(Disk, int, Sound, Full, Locked);

/// What the doomed process tells the test, through memory that they share.
struct Progress {
    std::atomic<int64_t> Diamonds = 0; // in the last save that it began
    std::atomic<bool> HasMetTrouble = false;
};

int64_t DiamondsIn(ByteView save)
{
    const int diamonds = static_cast<int>(GameCurrencyType::Diamond);
    return DecodeGameRecord(save)->AccountSystemRecord.AccountCurrencyRecord.Int64CurrencyRecord.at(diamonds);
}

/// One change to two balances, of which a save holds both or neither.
void WinDiamondAndGold(TestGame& game)
{
    RecordTransaction transaction(ETransactionName::Debug, /*isEssential=*/true);
    game.Account().AddCurrency(GameCurrencyType::Diamond, 1);
    game.Account().AddCurrency(GameCurrencyType::Gold, 1);
}

/// From now on the disk refuses, for a millisecond or two at a time.
void LetTroubleComeAndGo(TestGame& game, Disk disk)
{
    static std::atomic<bool> isLocked;
    game->Files().BeforeStep = [](FileStep step, std::string_view file) {
        if (isLocked && step == FileStep::Rename)
            throw FileError(EBUSY, std::string(file));
    };
    std::signal(SIGXFSZ, SIG_IGN);
    std::thread([disk] {
        rlimit room{};
        getrlimit(RLIMIT_FSIZE, &room);
        for (bool refuses = true;; refuses = !refuses) {
            room.rlim_cur = refuses && disk == Disk::Full ? 100 : room.rlim_max;
            setrlimit(RLIMIT_FSIZE, &room);
            isLocked = refuses && disk == Disk::Locked;
            usleep(1500);
        }
    }).detach();
}

/// Plays on with real workers, saving in every frame, and wins again as soon as the last win is on the disk.
[[noreturn]] void PlayUntilKilled(TestGame& game, Disk disk, Progress& progress) noexcept
{
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    dup2(open("/dev/null", O_WRONLY), STDERR_FILENO); // every refused write is logged
    game->Workers().SetMode(Workers::Mode::Threads);
    LetTroubleComeAndGo(game, disk);

    for (;; game.Step()) {
        const auto written = RecordManager::LastSavingString();
        if (written && DiamondsIn(BytesOfSaveText(*written)) == game.Diamonds()) {
            progress.Diamonds = game.Diamonds() + 1;
            WinDiamondAndGold(game);
        } else {
            RecordManager::Save(ETransactionName::Debug);
        }
        if (game.TookError("writing the save"))
            progress.HasMetTrouble = true;
        std::this_thread::yield();
    }
}

/// Lets a copy of this process play on, and kills it at a random moment. Gives the diamonds of the last save it began.
int64_t KillACopy(TestGame& game, Disk disk)
{
    void* shared = mmap(nullptr, sizeof(Progress), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    Progress& progress = *new (shared) Progress;
    const pid_t child = fork();
    if (child == 0)
        PlayUntilKilled(game, disk, progress);

    // Counted from when it is well under way, so that a slow machine doesn't only kill it before its first save.
    while (progress.Diamonds < game.Diamonds() + 2 || (disk != Disk::Sound && !progress.HasMetTrouble)) {
        if (child < 0 || waitpid(child, nullptr, WNOHANG) != 0)
            throw std::runtime_error("The game has ended by itself");
        usleep(100);
    }
    usleep(std::random_device()() % 20'000);
    int status = 0;
    kill(child, SIGKILL);
    waitpid(child, &status, 0);
    EXPECT_EQ(WTERMSIG(status), SIGKILL);
    return progress.Diamonds;
}

class KilledWhileSaving : public testing::TestWithParam<Disk> { };

TEST_P(KilledWhileSaving, ThePlayerComesBackToTheLastSaveOrTheOneBefore)
{
    TestGame game({.BeforeLaunch = [](Host&) {
        RecordConfig::Instance().BackupInterval = -1; // so that kills meet backups too
        RecordConfig::Instance().MaxBackupCount = 3;
    }});
    Buy(game, Zone(PowerYard));
    const int yardLevel = Zone(PowerYard).Level();
    const int64_t diamondsAtFirst = game.Diamonds();

    for (int kills = 0; kills < 20; ++kills) {
        game.Step();
        const int64_t lastBegun = KillACopy(game, GetParam());

        EXPECT_GE(DiamondsIn(game->Files().Read(SaveFolder::SaveFile).value()), lastBegun - 1);
        for (const SaveFolder::Backup& backup : SaveFolder(game->Files()).BackupsNewestFirst())
            EXPECT_NO_THROW(DiamondsIn(game->Files().Read(backup.File).value())) << backup.File;

        game.KillAndRestart();
        EXPECT_THAT(game.Diamonds(), testing::AnyOf(lastBegun, lastBegun - 1));
        EXPECT_EQ(game.Balance(GameCurrencyType::Gold), game.Diamonds() - diamondsAtFirst);
        EXPECT_EQ(Zone(PowerYard).Level(), yardLevel);
    }
}

INSTANTIATE_TEST_SUITE_P(Saving, KilledWhileSaving, testing::ValuesIn(ValuesOf<Disk>()),
    [](const auto& disk) { return ToString(disk.param) + "Disk"; });

TEST(Saving, PlayGoesOnWhileTheDiskStandsStill)
{
    TestGame game;
    std::promise<void> diskWakes;
    game->Workers().SetMode(Workers::Mode::Threads);
    game->Files().BeforeStep = [awake = diskWakes.get_future().share()](FileStep, std::string_view file) {
        if (awake.wait_for(std::chrono::minutes(2)) == std::future_status::timeout)
            ADD_FAILURE() << "The game has waited for " << file;
    };

    UnlockFood(game);
    const int64_t cash = game.Cash();
    game.Play(40); // past a periodic save
    EXPECT_GT(game.Cash(), cash);
    WinDiamondAndGold(game);
    const int64_t diamonds = game.Diamonds();
    RecordManager::ClearLastSavingString();

    diskWakes.set_value();
    const auto hasCaughtUp = [&] {
        usleep(10'000);
        const auto written = RecordManager::LastSavingString();
        return written && DiamondsIn(BytesOfSaveText(*written)) == diamonds;
    };
    EXPECT_TRUE(game.PlayUntil(hasCaughtUp));
}

TEST(Saving, ASaveThatWaitsForItsWriteOutlivesTheBackgroundAndQuitting)
{
    for (const bool quits : {false, true}) {
        TestGame game;
        game->Workers().SetMode(Workers::Mode::HeldBack);
        WinDiamondAndGold(game); // being written
        WinDiamondAndGold(game); // waits its turn
        const int64_t diamonds = game.Diamonds();

        if (quits)
            game->RequestQuit();
        else
            game->SetPaused(true);
        game.Step();
        game.KillAndRestart();

        EXPECT_EQ(game.Diamonds(), diamonds) << quits;
    }
}

TEST(Saving, TheLastSecondsIncomeOutlivesTheBackgroundAndClosingTheWindow)
{
    for (const bool closes : {false, true}) {
        TestGame game;
        UnlockFood(game);
        game.Play(40);
        const int64_t cash = game.Cash();

        if (closes)
            game->RequestQuit();
        else
            game->SetPaused(true);
        game.Step();
        game.KillAndRestart();

        EXPECT_EQ(game.Cash(), cash) << closes;
    }
}

TEST(Saving, IncomeFromBeforeAGuideOrAJourneyOutlivesAnEndDuringIt)
{
    const std::function<void()> starts[] = {
        [] { TutorialManager::Instance().StartGuide(/*the first cargo*/ 4); },
        [] { StartTravelTo(2); },
    };
    for (const auto& start : starts) {
        for (const bool closes : {false, true}) {
            TestGame game;
            UnlockFood(game);
            game.Play(40);
            const int64_t cash = game.Cash();

            start();
            ASSERT_TRUE(game.PlayUntil([] { return !RecordManager::IsAllowSave(); }, 3));
            if (closes)
                game->RequestQuit();
            game.Step();
            game.KillAndRestart();

            EXPECT_GE(game.Cash(), cash) << closes;
        }
    }
}

TEST(Saving, ASaveFullOfForeignValuesIsPlayedAndKeepsWhatThisBuildDoesntKnow)
{
    GameRecord foreign = LongPlayedRecord(); // of ids that no table has
    SimSystemRecord& sim = foreign.SimSystemRecord;
    const auto unknownFacilities = sim.FacilityRecords;
    sim.SimLevelRecords[1] = {.SimTime = 1e300, .RealTime = NAN, .LastUpdateAppNow = -1, .OfflineTime = 1e300};
    sim.DevZoneRecords[CheckIn] = RecordFiller::Make<DevZoneRecord>(1);
    sim.DevZoneRecords[Food] = {Food, DevZoneState::Upgrading, /*Level=*/999};
    sim.FacilityRecords[Desk1] = {Desk1, /*Level=*/999};
    TestGame game({.BeforeLaunch = [&](Host& host) {
        host.Files().MakeFolder("Save");
        host.Files().Replace(SaveFolder::SaveFile, EncodeGameRecord(foreign));
    }});

    Buy(game, Zone(PowerYard));
    game.Play(35);

    const auto saved = DecodeGameRecord(game->Files().Read(SaveFolder::SaveFile).value());
    EXPECT_GT(saved->recordId, foreign.recordId);
    for (const auto& [id, facility] : unknownFacilities)
        EXPECT_EQ(saved->SimSystemRecord.FacilityRecords.at(id).Level, facility.Level);
}

} // namespace
