/*
 * Takes snapshots of the running game and has them written by one worker job at a time. `Save`
 * asks `IsAllowSave`, lets the handlers fill a new record and makes it current; `StartWrite`
 * passes it to the worker, and `EndWrite` starts again if a newer record has come meanwhile.
 * `IsAsyncSaving` stays set between those two, so a save accepted then only replaces
 * `CurrentRecord`. `BlockSaving` refuses further saves and prevents follow-up writes.
 */
#include "records/RecordManager.h"

#include "framework/time/AppTimeUtil.h"
#include "platform/core/Log.h"
#include "platform/core/Numbers.h"
#include "platform/host/Clock.h"
#include "records/GameRecord.h"
#include "records/IRecorderHandler.h"
#include "records/RecordConfig.h"
#include "records/codec/RecordCodec.h"
#include "records/engine/EngineState.h"

#include <ctime>

namespace Vornet {
namespace {

using Platform::Host;

/// All that the worker needs to know of the main thread's world, taken when the write starts.
struct WriteOrder {
    // Shared ownership keeps this snapshot alive for the worker after `Save` has made a newer
    // record current.
    std::shared_ptr<const GameRecord> Record;
    double Now = 0;
    float BackupInterval = 0;
    int MaxBackupCount = 0;
};

std::string LocalDateTimeText()
{
    const Platform::Clock& clock = Host::Current().Clock();
    // The offset is added here and `gmtime_r` then splits the sum without a time zone of its own;
    // `localtime_r` would shift it a second time.
    const std::time_t local = clock.UtcNow() + clock.UtcOffset(clock.UtcNow());
    std::tm date{};
    gmtime_r(&local, &date);
    char text[32];
    return {text, std::strftime(text, sizeof text, "%Y-%m-%d-%H-%M-%S", &date)};
}

/// Also above every backup, so that the newest backup has the highest id after an older save was installed.
int NextRecordId(const EngineState& state)
{
    // Adding 1.0 makes the sum a double, so the largest int plus one doesn't overflow. With 41 in
    // the record and 57 among the backups the result is 58.
    return Platform::Truncate(std::max(state.CurrentRecord->recordId, state.HighestBackupId) + 1.0);
}

void WriteOnWorker(EngineState& state, const WriteOrder& order)
{
    const Platform::Bytes bytes = EncodeGameRecord(*order.Record);
    state.Folder.WriteSave(bytes);
    // Set right after the save file, so a failure in a later step, such as the backup, doesn't
    // count as a failed save.
    state.HasWrittenSave = true;

    const std::string text = Platform::ToBase64(bytes);
    {
        const std::scoped_lock lock(state.LastSavingMutex);
        state.LastSavingString = text;
    }
    // Runs on the worker thread, so the service must not rely on being called from the main one.
    if (state.Services.SetSaveInfo)
        state.Services.SetSaveInfo(text);

    // The gap must exceed the interval: with 300 and a last backup at 1000, a write at 1300 makes
    // none and one at 1301 does. The time is noted after the backup is written, so a failed one is
    // tried again with the next write.
    if (order.Now - state.LastBackupTime > order.BackupInterval) {
        state.Folder.WriteBackup(order.Record->recordId, bytes);
        state.LastBackupTime = order.Now;
        state.Folder.PruneBackups(order.MaxBackupCount, order.Record->recordId);
    }
}

void EndWrite(EngineState& state);

void StartWrite(EngineState& state)
{
    const RecordConfig& config = RecordConfig::Instance();
    const WriteOrder order{state.CurrentRecord, AppTimeUtil::GetNow(), config.BackupInterval, config.MaxBackupCount};
    Platform::Workers& workers = Host::Current().Workers();

    state.IsAsyncSaving = true;
    // Must be cleared before the job can run, since the job sets it. If the write throws first, it
    // stays false and `EndWrite` sees the failure.
    state.HasWrittenSave = false;
    state.RecordOfWrite = order.Record;
    state.Write =
        workers.Run([&state, order] { Platform::Guarded("writing the save", [&] { WriteOnWorker(state, order); }); });
    // `FinishWriting` may have ended this write and started another before this callback runs.
    // `state.Write` is then the newer job, and the `IsDone` check keeps the callback from ending
    // it too early.
    workers.Then(state.Write, [&state] {
        if (state.IsAsyncSaving && state.Write.IsDone()) // `FinishWriting` may have come first
            EndWrite(state);
    });
}

void EndWrite(EngineState& state)
{
    // Cleared before `StartWrite`, which sets it again for a follow-up.
    state.IsAsyncSaving = false;
    if (state.WaitingForRestart)
        return;

    // Evaluated before `StartWrite` resets `HasWrittenSave`. Keeping the old value limits the
    // notice to the first failure in a row: fail, fail, success, fail shows it twice.
    const bool wereFailing = std::exchange(state.AreWritesFailing, !state.HasWrittenSave);
    // Records that came during the write are merged: if 8 and 9 were accepted while 7 was being
    // written, 9 is next and 8 never reaches the disk.
    if (state.CurrentRecord != state.RecordOfWrite)
        StartWrite(state);
    if (state.AreWritesFailing && !wereFailing)
        state.Services.ShowNotice(SaveNotice::WriteFailed, {});
}

} // namespace

bool RecordManager::IsAllowSave()
{
    const EngineState& state = EngineState::Get();
    if (state.Recorders.empty() || !state.Transactions.empty() || !state.IsLoaded || state.WaitingForRestart)
        return false;
    // Quitting unwinds the tasks that hold a transaction open; their changes are half done.
    if (Host::Current().HasQuit())
        return false;

    for (const IRecorderHandler* handler : state.Recorders) {
        if (!handler->IsAllowSave()) {
            Platform::Log::Warning("IsAllowSave false");
            return false;
        }
    }
    return true;
}

void RecordManager::Save(ETransactionName name)
{
    if (!IsAllowSave())
        return;

    EngineState& state = EngineState::Get();
    auto record = std::make_shared<GameRecord>();
    for (IRecorderHandler* handler : state.Recorders)
        handler->Save(*record);

    record->recordId = NextRecordId(state);
    record->version = GameRecordVersion::InitialVersion;
    record->dateTime = LocalDateTimeText();
    record->transactionName = name;
    // The old record is replaced, not changed, because the worker may still be encoding it.
    state.CurrentRecord = std::move(record);

    if (!state.IsAsyncSaving)
        StartWrite(state);
}

bool RecordManager::IsWriting()
{
    return EngineState::Get().IsAsyncSaving;
}

void RecordManager::FinishWriting()
{
    EngineState& state = EngineState::Get();
    // `EndWrite` may start a write for a newer record, so one wait isn't enough; the loop ends
    // when none was started.
    while (state.IsAsyncSaving) {
        state.Write.Wait();
        EndWrite(state);
    }
}

void RecordManager::BlockSaving()
{
    EngineState& state = EngineState::Get();
    // With the flag set, `EndWrite` starts no follow-up; the wait below lets the write under way
    // come to its end.
    state.WaitingForRestart = true;
    state.Write.Wait();
}

std::optional<std::string> RecordManager::LastSavingString()
{
    EngineState& state = EngineState::Get();
    const std::scoped_lock lock(state.LastSavingMutex);
    return state.LastSavingString;
}

void RecordManager::ClearLastSavingString()
{
    EngineState& state = EngineState::Get();
    const std::scoped_lock lock(state.LastSavingMutex);
    state.LastSavingString.reset();
}

} // namespace Vornet
