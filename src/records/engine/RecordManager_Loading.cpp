/*
 * Finds the newest usable save at the start and hands it to the handlers. `Load` tries the save
 * file, then the backups from the highest id down; each goes through `ReadPatiently` for its bytes
 * and `DecodeAndValidate` for its content. A file that fails on content goes to the quarantine and
 * the search goes on, while one that stays unreadable ends the load with an exception.
 */
#include "records/RecordManager.h"

#include "platform/core/Log.h"
#include "platform/host/Clock.h"
#include "platform/host/Files.h"
#include "records/GameRecord.h"
#include "records/IRecorderHandler.h"
#include "records/RecordConfig.h"
#include "records/codec/RecordCodec.h"
#include "records/engine/EngineState.h"

namespace Vornet {
namespace {

using Platform::Fill;
using Platform::Host;
using Platform::Log;

constexpr std::string_view SerializeError = ".serialize_error";
constexpr std::string_view ValidateError = ".validate_error";
constexpr size_t LargestSave = 16 << 20; // bytes; a real one has some thousands

/// A file that can't be read is never passed over: an older save would take its place.
std::optional<Platform::Bytes> ReadPatiently(const EngineState& state, std::string_view file)
{
    // A retry count of 3 allows four reads, with budgets 3, 2, 1 and 0; the failure at 0 is thrown
    // on to the caller.
    for (int budget = RecordConfig::Instance().LoadFileBusyRetryCount; budget >= 0; --budget) {
        try {
            return Host::Current().Files().Read(file, LargestSave);
        } catch (const Platform::FileError& error) {
            // Reading again wouldn't make the file smaller, so this error skips the retries and
            // lets the next candidate have its turn.
            if (error.code() == std::errc::file_too_large) {
                Log::Exception(std::current_exception(), file);
                state.Folder.MoveToQuarantine(file, SerializeError);
                break;
            }
            if (budget == 0)
                throw;
            Log::Error(Fill("存档文件IO异常！尝试重新读，当前尝试剩余次数：{0} 异常信息：{1}", budget, error.what()));
            Host::Current().Clock().Sleep(1);
        }
    }
    return std::nullopt;
}

std::unique_ptr<GameRecord> DecodeAndValidate(const EngineState& state, std::string_view file, Platform::ByteView bytes)
{
    auto record = DecodeGameRecord(bytes);
    if (!record) {
        Log::Error(Fill("RecordManager Load_Internal {0} record is null", file));
        state.Folder.MoveToQuarantine(file, SerializeError);
        return nullptr;
    }

    // The first handler that objects rejects the whole file, because the handlers share one record
    // and can't load from different saves.
    for (const IRecorderHandler* handler : state.Recorders) {
        if (!handler->Validate(*record)) {
            Log::Error(Fill("RecordManager Load_Internal {0} {1} Validate false", file, TypeNameOf(*handler)));
            state.Folder.MoveToQuarantine(file, ValidateError);
            return nullptr;
        }
    }
    return record;
}

std::unique_ptr<GameRecord> ReadRecord(const EngineState& state, std::string_view file)
{
    // Stays outside the `try`: a file that can't be read must end `Load` while `IsLoaded` is still
    // false, so that `IsAllowSave` refuses and nothing is written over it.
    const auto bytes = ReadPatiently(state, file);
    if (!bytes)
        return nullptr;

    try {
        return DecodeAndValidate(state, file, *bytes);
    } catch (const std::exception&) {
        // It may be a sound save of a newer build, and the next write will replace it.
        Log::Exception(std::current_exception(), file);
        state.Folder.CopyToQuarantine(file, SerializeError, *bytes);
        return nullptr;
    }
}

} // namespace

void RecordManager::Load()
{
    EngineState& state = EngineState::Get();
    state.Folder.MakeFolders();
    const auto backups = state.Folder.BackupsNewestFirst();
    // Asked before the first read, since the quarantine may take away the very files that show an
    // earlier game.
    const bool hasPlayed = state.Folder.HasSave() || !backups.empty();
    // The list is sorted, so its front has the highest id. If it holds only files not named like
    // backups, that id is -1 and counts as 0.
    state.HighestBackupId = backups.empty() ? 0 : std::max(backups.front().RecordId, 0);

    auto record = ReadRecord(state, SaveFolder::SaveFile);
    for (auto backup = backups.begin(); !record && backup != backups.end(); ++backup)
        record = ReadRecord(state, backup->File);

    if (!record && hasPlayed)
        state.Services.ShowNotice(SaveNotice::NoUsableSave, {});

    // Without a usable save the handlers get a default record, so `Load` runs the same way for a
    // new game.
    state.CurrentRecord = record ? std::move(record) : std::make_unique<GameRecord>();
    for (IRecorderHandler* handler : state.Recorders)
        handler->Load(*state.CurrentRecord);
    state.IsLoaded = true;
}

} // namespace Vornet
