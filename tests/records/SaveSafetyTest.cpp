/*
 * Puts a small saving game through full disks, damaged and locked files, a wiped profile and a
 * sudden end, and checks which rating survives. A typical test launches the game, reaches some
 * ratings, then makes the storage fail through a process limit, a broken file or the BeforeStep
 * hook, which can throw in place of a file step. The outcome is read from disk, from a fresh
 * launch or from the errors and notices collected.
 */
#include "platform/host/Clock.h"
#include "platform/tasks/Running.h"
#include "platform/tasks/Waits.h"
#include "records/SavingGame.h"

#include <csignal>
#include <fcntl.h>
#include <filesystem>
#include <gmock/gmock.h>
#include <sys/resource.h>
#include <unistd.h>

namespace Vornet {
namespace {

using Platform::FileError;
using Platform::FileStep;

TEST(SaveSafety, ADiskThatFillsUpMidwayLeavesTheLastSave)
{
    SavingGame game;
    game.Launch();
    game.Reach(1);

    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Just the soft limit drops; with the hard limit untouched an unprivileged process may raise
    // it again.
    const rlimit halfASave{game.Files().Read(SaveFolder::SaveFile)->size() / 2, before.rlim_max};
    // Writing past the limit raises SIGXFSZ, which would end the test process; ignored, it leaves
    // the write to fail with an error.
    std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &halfASave);
    game.Reach(2);
    game.Reach(2);
    setrlimit(RLIMIT_FSIZE, &before);

    EXPECT_TRUE(game.Host.TookError("Save/temp"));
    EXPECT_TRUE(game.Files().List("Save", "temp").empty()) << "it holds room that the next write needs";
    EXPECT_EQ(game.RatingOnDisk(), 1);
    EXPECT_EQ(game.SlotTexts.size(), 1u);
    EXPECT_EQ(game.Notices, std::vector{SaveNotice::WriteFailed}) << "told once";
    game.Reach(3);
    EXPECT_EQ(game.RatingOnDisk(), 3);
}

TEST(SaveSafety, OnAFullDiskOldBackupsMakeRoomForTheSave)
{
    SavingGame game;
    game.Launch(R"({"BackupInterval": -1})");
    for (int rating = 1; rating <= 10; ++rating)
        game.Reach(rating);

    // Room for the save, its buffer and five backups, whoever takes it
    const size_t room = 7 * game.Files().Read(SaveFolder::SaveFile)->size();
    // The hook adds up both folders before a step, so a deleted backup frees its room at once for
    // the next flush.
    game.Files().BeforeStep = [&](FileStep step, std::string_view) {
        size_t taken = 0;
        for (const char* folder : {"Save", "Save/Backup"})
            for (const std::string& name : game.Files().List(folder, "*"))
                taken += std::filesystem::file_size(game.Files().Folder() + "/" + folder + "/" + name);
        if (step == FileStep::Flush && taken > room)
            throw FileError(ENOSPC, "disk");
    };
    for (int rating = 11; rating <= 20; ++rating) {
        game.Reach(rating);
        ASSERT_EQ(game.RatingOnDisk(), rating);
    }

    EXPECT_TRUE(game.Notices.empty());
    EXPECT_THAT(game.Backups(), testing::Contains("Backup_20.sav"));
    EXPECT_GE(game.Backups().size(), 3u);
}

TEST(SaveSafety, ADamagedSaveGivesWayToItsBackupAlsoWhenNoErrorCanBePrinted)
{
    SavingGame game;
    game.Launch();
    game.Reach(1);
    game.Files().Replace(SaveFolder::SaveFile, {});

    // /dev/full fails a write with ENOSPC, so nothing can reach the error stream while the game
    // relaunches.
    const int terminal = dup(STDERR_FILENO), fullDisk = open("/dev/full", O_WRONLY);
    dup2(fullDisk, STDERR_FILENO);
    EXPECT_NO_THROW(game.Relaunch());
    dup2(terminal, STDERR_FILENO);

    EXPECT_TRUE(game.Host.TookError("ends too early"));
    EXPECT_EQ(game.Rating, 1);
}

TEST(SaveSafety, ALockedFileIsWaitedForAndNeverPassedOver)
{
    SavingGame game;
    int refusalsLeft = 0;
    const auto lock = [&](FileStep lockedStep, int refusals) {
        refusalsLeft = refusals;
        game.Files().BeforeStep = [&refusalsLeft, lockedStep](FileStep step, std::string_view file) {
            // The countdown stands last, so that other steps and files use up no refusal. The
            // error alternates: of 11 refusals the first leaves 10 and gives ESTALE, the next
            // leaves 9 and gives EBUSY.
            if (step == lockedStep && file == SaveFolder::SaveFile && refusalsLeft-- > 0)
                throw FileError(refusalsLeft % 2 ? EBUSY : ESTALE, "locked");
        };
    };
    game.Launch();
    game.Reach(1); // the backup
    game.Reach(2);

    lock(FileStep::Rename, 1);
    game.Reach(3);
    EXPECT_TRUE(game.Host.TookError("locked"));

    game.Host.Restart();
    // One refusal more than the load waits out: it gives up after ten seconds, while the ten
    // refusals further down end in a normal launch.
    lock(FileStep::Read, 11);
    const double start = game.Host->Clock().RealSeconds();
    EXPECT_THROW(game.Launch(), FileError);
    EXPECT_NEAR(game.Host->Clock().RealSeconds() - start, 10, 0.001);
    EXPECT_FALSE(RecordManager::IsAllowSave());

    game.Host.Restart();
    lock(FileStep::Read, 10);
    game.Launch();
    EXPECT_EQ(game.Rating, 2);
    while (game.Host.TookError("locked")) { }
}

TEST(SaveSafety, TheHomeFolderIsLockedWhileAGameRuns)
{
    SavingGame game;
    // The wipe comes first, as the lock has to outlast it.
    game.Files().WipeDataFolder();

    EXPECT_THROW(Platform::FolderLock(game.Host->Options().HomeFolder), Platform::FolderLock::Taken);
}

TEST(SaveSafety, NoWriteBringsADeletedProfileBack)
{
    SavingGame game;
    game.Launch();
    game.Host->Workers().SetMode(Platform::Workers::Mode::HeldBack);
    game.Reach(1); // being written
    game.Reach(2); // waits its turn

    // Saving is blocked before the wipe, so that neither the held write nor the queued one brings
    // the file back once the workers go on.
    RecordManager::BlockSaving();
    EXPECT_TRUE(game.Files().WipeDataFolder().empty());
    game.Reach(3);
    game.Host->Workers().ReleaseHeld();

    game.Relaunch();
    EXPECT_EQ(game.Rest.version, GameRecordVersion::NoVersion);
}

// Leaves the transaction open across the wait, so a restart within ten seconds finds the rating
// changed but the change unfinished.
Platform::Task<> ChangeSlowly(SavingGame& game)
{
    RecordTransaction transaction(ETransactionName::SimEntryLevel, /*isEssential=*/true);
    game.Rating = 2;
    co_await Platform::Seconds(10);
}

TEST(SaveSafety, AChangeThatTheEndOfTheGameCutsShortIsNotSaved)
{
    SavingGame game;
    game.Launch();
    game.Reach(1);

    Platform::Start(ChangeSlowly(game));
    game.Relaunch();

    EXPECT_EQ(game.Rating, 1);
}

} // namespace
} // namespace Vornet
