#pragma once

#include "records/ETransactionName.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Vornet {

class IRecorderHandler;
struct GameRecord;

/// What the save engine has to tell the player.
enum class SaveNotice { CloudSaveError, UploadSuccess, UploadFailed, WriteFailed, NoUsableSave };

/// The save engine's way up to the game. `App` hands it over at start.
struct RecordServices {
    using Answer = std::function<void(std::string_view message)>;

    /// Takes the Base64 text of each written save for the cloud slot. Called on a worker thread.
    std::function<void(const std::string& saveText)> SetSaveInfo;
    std::function<void(Answer onSuccess, Answer onFailure)> UploadSaveInfo;
    std::function<int()> GlobalRating;
    std::function<void(SaveNotice notice, std::string_view message)> ShowNotice;
};

/// The save engine: keeps the whole game in one file, with backups, a quarantine and a cloud copy. The main thread only
/// builds the record; a worker encodes and writes it.
class RecordManager {
public:
    RecordManager() = delete;

    static void Connect(RecordServices services);
    /// Handlers load and save in the order of adding. They must stay until `BlockSaving` or the end of the host.
    static void AddRecorderHandler(IRecorderHandler& handler);

    /// Hands every handler the save, else the newest usable backup, else an empty record.
    /// Throws `Platform::FileError` when a file stays unreadable.
    static void Load();
    /// The record last loaded or built; none before `Load`.
    static const GameRecord* CurrentRecord();

    static bool IsAllowSave();
    /// Does nothing when saving isn't allowed. Saves during a write collapse into one more write.
    static void Save(ETransactionName name);
    /// True until the newest record is on the disk, or its write has failed.
    static bool IsWriting();
    /// Waits for that, and builds no record: for the moments after which no frame may come.
    static void FinishWriting();
    /// Waits for the running write and allows no other in this run: before the profile is deleted.
    static void BlockSaving();

    /// For changes that outlast a scope; otherwise use `RecordTransaction`.
    static void BeginTransaction(ETransactionName name);
    static void EndTransaction(ETransactionName name, bool isEssential);
    static void TrySave(ETransactionName name, bool isEssential);
    /// Writes now what waits for the periodic save.
    static void SavePending();
    /// Every fixed step, with its unscaled time.
    static void Tick(float deltaTime);

    /// The Base64 text of the save last written; none before the first write and after clearing.
    static std::optional<std::string> LastSavingString();
    static void ClearLastSavingString();

    /// False: the last upload was less than a minute ago.
    static bool UploadCloudSave();
    static void UploadCloudSuccess(std::string_view message);
    static void UploadCloudFailed(std::string_view message);
    static void ResetUploadTimerAvailable();

    /// Installs a cloud save for the next start; nothing more is saved in this run. False: there is no record in the
    /// text. Throws `RecordFormatError` for a text that isn't a save, and `Platform::FileError`.
    static bool SaveCloudContent(std::string_view data);
    /// True when a cloud save's global rating isn't ahead of the running game's. Throws `RecordFormatError`.
    static bool IsSaveSameOrOlder(std::string_view recordString);

    static void DebugLog(std::string_view message);
};

} // namespace Vornet
