/*
 * Keeps the save file, its backups and the quarantine on disk. Both kinds of save go through
 * `Write`, which answers a full disk by pruning backups and trying again. A backup's id exists
 * only in its file name: `BackupFile` builds the name, `RecordIdOf` reads it back, and the order
 * for loading and pruning follows from it.
 */
#include "records/engine/SaveFolder.h"

#include "platform/core/Log.h"
#include "platform/host/Files.h"

#include <algorithm>
#include <cerrno>
#include <charconv>

namespace Vornet {
namespace {

using Platform::Fill;

constexpr std::string_view BackupFolder = "Save/Backup";
constexpr std::string_view QuarantineFolder = "Save/ErrorSave";
constexpr std::string_view WriteBuffer = "temp";
constexpr int BackupsOnAFullDisk = 3;

std::string BackupFile(int recordId)
{
    return Fill("{0}/Backup_{1}.sav", BackupFolder, recordId);
}

int RecordIdOf(const std::string& file)
{
    int id = -1;
    std::from_chars(file.data() + (file.rfind('_') + 1), file.data() + file.size(), id);
    // Building the name again checks all of it: `Backup_12.sav` gives 12, but `Backup_012.sav`
    // also parses as 12, doesn't match, and gives -1.
    return file == BackupFile(id) ? id : -1;
}

bool IsDiskFull(const Platform::FileError& error)
{
    // `EDQUOT` means the user's quota is used up, which deleting files relieves just like a full
    // disk.
    return error.code().value() == ENOSPC || error.code().value() == EDQUOT;
}

std::string QuarantinedFile(std::string_view file, std::string_view suffix)
{
    // Only the last part of the path is kept: `Save/SaveData.sav` with `.validate_error` becomes
    // `Save/ErrorSave/SaveData.sav.validate_error`.
    return Fill("{0}/{1}{2}", QuarantineFolder, file.substr(file.rfind('/') + 1), suffix);
}

} // namespace

void SaveFolder::MakeFolders() const
{
    _files->MakeFolder(BackupFolder);
    _files->MakeFolder(QuarantineFolder);
}

bool SaveFolder::HasSave() const
{
    return !_files->List("Save", "SaveData.sav").empty();
}

std::vector<SaveFolder::Backup> SaveFolder::BackupsNewestFirst() const
{
    std::vector<Backup> backups;
    for (const std::string& name : _files->List(BackupFolder, "*.sav")) {
        const std::string file = Fill("{0}/{1}", BackupFolder, name);
        backups.push_back({RecordIdOf(file), file});
    }
    // Files with id -1 come last, so they are loaded last and pruned first.
    std::ranges::sort(backups, std::ranges::greater(), &Backup::RecordId);
    return backups;
}

void SaveFolder::WriteSave(Platform::ByteView bytes) const
{
    Write(SaveFile, bytes);
}

void SaveFolder::WriteBackup(int recordId, Platform::ByteView bytes) const
{
    Write(BackupFile(recordId), bytes);
}

void SaveFolder::Write(std::string_view file, Platform::ByteView bytes) const
{
    try {
        _files->Replace(file, bytes, WriteBuffer);
    } catch (const Platform::FileError& error) {
        if (!IsDiskFull(error))
            throw;
        PruneBackups(BackupsOnAFullDisk);
        // A second failure goes to the caller, whatever its cause.
        _files->Replace(file, bytes, WriteBuffer);
    }
}

void SaveFolder::PruneBackups(int maxCount, std::optional<int> justWrittenId) const
{
    int kept = justWrittenId ? 1 : 0;
    for (const Backup& backup : BackupsNewestFirst()) {
        // The file just written is counted beforehand and skipped here, as its id needn't be the
        // highest. With a maximum of 3, id 9 just written and 12, 9, 8, 7 present, `kept` runs 1,
        // 2 for 12, 3 for 8, and 4 for 7, which is deleted.
        if (backup.RecordId != justWrittenId && ++kept > maxCount)
            _files->Delete(backup.File);
    }
}

void SaveFolder::MoveToQuarantine(std::string_view file, std::string_view suffix) const
{
    Platform::Guarded("moving a save to the quarantine", [&] { _files->Move(file, QuarantinedFile(file, suffix)); });
}

void SaveFolder::CopyToQuarantine(std::string_view file, std::string_view suffix, Platform::ByteView bytes) const
{
    Platform::Guarded("copying a save to the quarantine",
        [&] { _files->Replace(QuarantinedFile(file, suffix), bytes, WriteBuffer); });
}

} // namespace Vornet
