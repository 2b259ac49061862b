/*
 * Checks how RecordManager saves, loads, groups changes into transactions and deals with the
 * cloud, using the small SavingGame in place of a full one. Reach sets a rating inside a
 * transaction whose end asks for a save, and Relaunch loads again from the files, so a rating is
 * enough to tell which save won. Time is moved by hand through the clock and Tick. With the
 * workers held back, a write waits until ReleaseHeld, which lets a test place other events before
 * it.
 */
#include "platform/host/Clock.h"
#include "records/SavingGame.h"
#include "records/codec/WireLayout.h"

#include <gmock/gmock.h>

namespace Vornet {
namespace {

using Platform::Bytes;
using Platform::Workers;
using testing::ElementsAre;

// Everything but the id and the rating keeps its default, so the saves made here can be told apart
// by rating.
Bytes SaveWithRating(int rating)
{
    return EncodeGameRecord({.recordId = 1, .AccountSystemRecord = {.GlobalRating = rating}});
}

// Advances in steps of one second rather than one long tick, so a timer can run out several times
// within the span.
void TickFor(int seconds)
{
    for (int second = 0; second < seconds; ++second)
        RecordManager::Tick(1);
}

TEST(Saving, TheFirstSaveIsStampedBackedUpOfferedToTheCloudAndLoadedAgain)
{
    SavingGame game;
    game.Launch();
    EXPECT_EQ(game.Rest.version, GameRecordVersion::NoVersion);
    game.Host->Clock().SetUtcNow(1'767'323'045); // 2026-01-02 03:04:05
    // One hour ahead of UTC, so the stamp expected below reads 04:04:05 and not 03:04:05.
    game.Host->Clock().SetUtcOffset(3600);

    game.Reach(7);

    // The file, the cloud slot and the last saving string have to carry the very same bytes.
    const std::string text = Platform::ToBase64(game.Files().Read("Save/SaveData.sav").value());
    EXPECT_THAT(game.SlotTexts, ElementsAre(text));
    EXPECT_EQ(RecordManager::LastSavingString(), text);
    EXPECT_THAT(game.Backups(), ElementsAre("Backup_1.sav"));

    game.Rating = 8; // outside any transaction, and quitting saves nothing
    game.Relaunch();
    EXPECT_EQ(game.Rating, 7);
    EXPECT_EQ(game.Rest.version, GameRecordVersion::InitialVersion);
    EXPECT_EQ(game.Rest.dateTime, "2026-01-02-04-04-05");
    EXPECT_EQ(game.Rest.transactionName, ETransactionName::FacilityUpgrade);
}

TEST(Saving, SavesDuringAWriteCollapseIntoOneMore)
{
    SavingGame game;
    game.Launch();
    Workers& workers = game.Host->Workers();
    workers.SetMode(Workers::Mode::HeldBack);

    // The first save is handed to the worker with rating 1. Those for 2, 3 and 4 arrive while it
    // is pending and share one waiting place, where the latest wins.
    for (const int rating : {1, 2, 3, 4})
        game.Reach(rating);

    EXPECT_FALSE(game.Files().Read(SaveFolder::SaveFile)) << "the main thread wrote";
    for (const int expected : {1, 4}) {
        EXPECT_EQ(workers.ReleaseHeld(), 1);
        EXPECT_EQ(game.RatingOnDisk(), expected);
        // The step lets the main thread notice the finished write and hand over the one that
        // waits; without it the second release would find nothing.
        game.Host.Step();
    }
    EXPECT_EQ(workers.ReleaseHeld(), 0);
}

TEST(Saving, BackupsAreSpacedAndTheOldestGo)
{
    SavingGame game;
    game.Launch(R"({"MaxBackupCount": 2, "BackupInterval": 100})");
    // Bears a higher number but another name. It must neither take one of the two places nor
    // influence the numbering.
    game.Files().Replace("Save/Backup/stray_99.sav", {});

    // Saves are 60 seconds apart and backups need 100, so every second save makes one: numbers 1,
    // 3, 5, 7, 9 and 11. With room for two, 11 and 9 remain.
    for (int save = 1; save <= 11; ++save) {
        game.Reach(save);
        game.Host->Clock().Pass(60);
    }

    EXPECT_THAT(game.Backups(), ElementsAre("Backup_11.sav", "Backup_9.sav"));
}

TEST(Loading, AnUnusableSaveIsKeptAsideAndTheNewestUsableBackupTaken)
{
    // One member more than this build knows, as a save from a newer build would have.
    const int tooMany = Wire::MemberCount(GameRecord()) + 1;
    // Each case names the damaged content, the error it must log, the file it is set aside under
    // and whether the save also stays where it was. The bytes set aside must equal the original,
    // so nothing is lost either way.
    const struct {
        Bytes Content;
        std::string Error;
        const char* Quarantined;
        bool StaysInPlace;
    } cases[] = {
        {{255}, "record is null", "SaveData.sav.serialize_error", false},
        {SaveWithRating(SavingGame::RejectedRating), "SavingGame Validate false", "SaveData.sav.validate_error", false},
        {{static_cast<std::uint8_t>(tooMany), 0, 0}, Platform::Fill("members, found {0}", tooMany),
            "SaveData.sav.serialize_error", true},
        {Bytes(1398, 0), "has no members", "SaveData.sav.serialize_error", true},
        {SavingGame::SaveWithZeros(512, 512), "has no members", "SaveData.sav.serialize_error", true},
        {SavingGame::SaveWithZeros(4096, 4092), "has no members", "SaveData.sav.serialize_error", true},
        {SavingGame::SaveWithZeros(3753, 12), "Parts of the record", "SaveData.sav.serialize_error", true},
        {Bytes(17 << 20, 1), "too large", "SaveData.sav.serialize_error", false},
    };
    for (const auto& [content, error, quarantined, staysInPlace] : cases) {
        SCOPED_TRACE(error);
        SavingGame game;
        game.Launch();
        game.Files().Replace(SaveFolder::SaveFile, content);
        game.Files().Replace("Save/Backup/Backup_9.sav", SaveWithRating(9));
        // Number 11 is the newest but empty, so 10 has to be chosen. Number 9 is there to catch a
        // comparison by text, which would rank it above 10.
        game.Files().Replace("Save/Backup/Backup_10.sav", SaveWithRating(10));
        game.Files().Replace("Save/Backup/Backup_11.sav", {});

        game.Relaunch();

        EXPECT_EQ(game.Rating, 10);
        EXPECT_TRUE(game.Host.TookError(error));
        EXPECT_TRUE(game.Host.TookError("ends too early"));
        EXPECT_EQ(game.Files().Read(std::string("Save/ErrorSave/") + quarantined), content);
        EXPECT_EQ(game.Files().Read(SaveFolder::SaveFile).has_value(), staysInPlace);
    }
}

TEST(Loading, ThePlayerIsToldOnlyWhenThereWereSavesAndNoneCanBeUsed)
{
    SavingGame game;
    game.Launch();
    EXPECT_TRUE(game.Notices.empty()) << "the first start";

    game.Reach(1);
    game.Files().Replace(SaveFolder::SaveFile, {});
    game.Relaunch();
    EXPECT_EQ(game.Rating, 1);
    EXPECT_TRUE(game.Notices.empty()) << "there was a backup";

    // With the backup emptied too, nothing usable is left: the game starts afresh, without a
    // version, and the player gets one notice.
    game.Files().Replace("Save/Backup/Backup_1.sav", {});
    game.Relaunch();
    EXPECT_EQ(game.Rest.version, GameRecordVersion::NoVersion);
    EXPECT_THAT(game.Notices, ElementsAre(SaveNotice::NoUsableSave));
    // Each call takes one matching error, so the loop uses up those the empty files caused,
    // however many there were.
    while (game.Host.TookError("ends too early")) { }
}

TEST(Transactions, OnlyTheOutermostEndSavesAndAGuideVetoes)
{
    SavingGame game;
    game.Launch();
    {
        // Reach ends its own transaction inside this one, which must not save yet. The save comes
        // at the closing brace and bears the outer name.
        RecordTransaction outer(ETransactionName::OrderDeliver, /*isEssential=*/true);
        game.Reach(1);
        EXPECT_TRUE(game.SlotTexts.empty());
    }
    EXPECT_EQ(game.OnDisk().transactionName, ETransactionName::OrderDeliver);

    // While a guide runs, the end of a transaction writes nothing, so the file keeps rating 1.
    game.IsGuideRunning = true;
    game.Reach(2);
    EXPECT_EQ(game.RatingOnDisk(), 1);

    game.IsGuideRunning = false;
    // An end without a beginning is logged, yet it still saves: rating 2, held back before, now
    // reaches the file.
    RecordManager::EndTransaction(ETransactionName::Tutorial, /*isEssential=*/true);
    EXPECT_TRUE(game.Host.TookError("EndTransaction Tutorial not found"));
    EXPECT_EQ(game.RatingOnDisk(), 2);
}

TEST(Transactions, SmallChangesAreSavedEveryHalfMinuteUntilAnEssentialOne)
{
    SavingGame game;
    game.Launch();
    // The record's id goes up by one with each save, so it serves as a counter.
    const auto saves = [] { return RecordManager::CurrentRecord()->recordId; };
    // Each transaction ends within its round. Being not essential, they merely leave something to
    // be saved later.
    for (const auto name : {ETransactionName::AddCurrency, ETransactionName::TipSettlement})
        RecordTransaction small(name, /*isEssential=*/false);

    TickFor(29);
    EXPECT_EQ(saves(), 0);
    // Brings the total to 65 seconds, past the marks at 30 and 60, hence two saves. They bear the
    // name of the last small change.
    TickFor(36);
    EXPECT_EQ(saves(), 2);
    EXPECT_EQ(game.OnDisk().transactionName, ETransactionName::TipSettlement);

    // An essential change saves at once, the third time, and settles the small ones: 100 more
    // seconds add nothing.
    game.Reach(1);
    TickFor(100);
    EXPECT_EQ(saves(), 3);
}

TEST(CloudSave, OnceInstalledNoWriteOvertakesItAndItsBackupsAreTheNewest)
{
    SavingGame game;
    game.Launch();
    game.Reach(1);
    // Its number is far above the ids this game has reached. Backups made after the cloud save
    // must go beyond it, or the older one would pass for the newest.
    game.Files().Replace("Save/Backup/Backup_500.sav", SaveWithRating(1));
    game.Host->Workers().SetMode(Workers::Mode::HeldBack);
    game.Reach(2); // being written
    game.Reach(3); // waits its turn
    const std::string cloud = Platform::ToBase64(SaveWithRating(40));

    // Installed while one write is held back and another waits. Neither these nor the saves made
    // afterwards may replace it, so the slot's last text stays the cloud's.
    EXPECT_TRUE(RecordManager::SaveCloudContent(cloud));
    for (const int rating : {4, 5}) {
        game.Reach(rating);
        game.Host->Workers().ReleaseHeld();
    }

    EXPECT_EQ(game.SlotTexts.back(), cloud);
    // With room for a single backup, the one that survives is the one regarded as newest: 501,
    // right after 500.
    game.Relaunch(R"({"MaxBackupCount": 1})");
    EXPECT_EQ(game.Rating, 40);
    game.Reach(41);
    EXPECT_THAT(game.Backups(), ElementsAre("Backup_501.sav"));
}

TEST(CloudSave, ATextThatIsNoSaveChangesNothing)
{
    SavingGame game;
    game.Launch();

    // An empty text and the null record are answered with false, whereas text that cannot be
    // decoded throws, so a caller has to handle both.
    EXPECT_FALSE(RecordManager::SaveCloudContent(""));
    EXPECT_FALSE(RecordManager::SaveCloudContent("/w==")); // the null record
    EXPECT_THROW(RecordManager::SaveCloudContent("not Base64"), RecordFormatError);
    EXPECT_THROW(RecordManager::SaveCloudContent("HQ=="), RecordFormatError);
    EXPECT_THROW(RecordManager::SaveCloudContent("AA=="), RecordFormatError);
    const std::string withGap = Platform::ToBase64(SavingGame::SaveWithZeros(512, 512));
    EXPECT_THROW(RecordManager::SaveCloudContent(withGap), RecordFormatError);
    // Comparing is stricter than installing: the null record throws here, though SaveCloudContent
    // returns false for it.
    EXPECT_THROW(RecordManager::IsSaveSameOrOlder("/w=="), RecordFormatError);

    EXPECT_THAT(game.Notices, ElementsAre(SaveNotice::CloudSaveError));
    EXPECT_FALSE(game.Files().Read(SaveFolder::SaveFile));
    // A successful install stops later writes, so a refused one must leave saving allowed.
    EXPECT_TRUE(RecordManager::IsAllowSave());
}

TEST(CloudSave, IsAheadOnlyWithAHigherRating)
{
    SavingGame game;
    game.Launch();
    // Set in memory without a save, so the comparison is made with the running game and not with
    // the file.
    game.Rating = 5;

    EXPECT_TRUE(RecordManager::IsSaveSameOrOlder(Platform::ToBase64(SaveWithRating(5))));
    EXPECT_FALSE(RecordManager::IsSaveSameOrOlder(Platform::ToBase64(SaveWithRating(6))));
}

TEST(CloudSave, UploadsAreAMinuteApartUnlessOneFails)
{
    SavingGame game;
    game.Launch();

    // The first upload is refused at 10 seconds after launch and accepted at 11. The next counts
    // from that upload and is refused at 60 and accepted at 61.
    for (const int wait : {10, 60}) {
        TickFor(wait);
        EXPECT_FALSE(RecordManager::UploadCloudSave());
        TickFor(1);
        EXPECT_TRUE(RecordManager::UploadCloudSave());
    }

    // A failure lifts the wait: after a tick of 0.02 seconds the notice is out and the next upload
    // is accepted.
    game.FailUpload("offline");
    RecordManager::Tick(0.02f);
    EXPECT_THAT(game.Notices, ElementsAre(SaveNotice::UploadFailed));
    EXPECT_TRUE(RecordManager::UploadCloudSave());
}

} // namespace
} // namespace Vornet
