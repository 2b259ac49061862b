#pragma once

#include "platform/core/Text.h"

#include <optional>
#include <string>
#include <vector>

namespace Platform {
class Files;
}

namespace Vornet {

/// Where saves lie: the save file, its numbered backups, and the quarantine for files that can't be used.
class SaveFolder {
public:
    static constexpr std::string_view SaveFile = "Save/SaveData.sav";

    struct Backup {
        int RecordId = 0; // -1 for a file that isn't named like a backup
        std::string File;
    };

    explicit SaveFolder(Platform::Files& files) : _files(&files) { }

    void MakeFolders() const;
    bool HasSave() const;
    std::vector<Backup> BackupsNewestFirst() const;

    // On a full disk both delete the oldest backups, and try once more.
    void WriteSave(Platform::ByteView bytes) const;
    void WriteBackup(int recordId, Platform::ByteView bytes) const;
    /// Deletes the oldest backups beyond that count, but never the one just written.
    void PruneBackups(int maxCount, std::optional<int> justWrittenId = std::nullopt) const;

    /// Moving and copying replace an earlier file of that name in the quarantine, and only log a failure: the load must
    /// go on.
    void MoveToQuarantine(std::string_view file, std::string_view suffix) const;
    void CopyToQuarantine(std::string_view file, std::string_view suffix, Platform::ByteView bytes) const;

private:
    void Write(std::string_view file, Platform::ByteView bytes) const;

    Platform::Files* _files;
};

} // namespace Vornet
