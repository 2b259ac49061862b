/*
 * Sends the save to the cloud at a limited rate, and installs or compares a save that came from
 * there. `Tick` advances the upload timer, `UploadCloudSave` sets it back to 0, and a failed
 * upload reopens it. Installing a cloud save ends saving for the running game.
 */
#include "records/RecordManager.h"

#include "records/GameRecord.h"
#include "records/codec/RecordCodec.h"
#include "records/engine/EngineState.h"

namespace Vornet {

constexpr double SecondsBetweenUploads = 60;

bool RecordManager::UploadCloudSave()
{
    EngineState& state = EngineState::Get();
    if (state.TimerCloudSave <= SecondsBetweenUploads)
        return false;

    state.TimerCloudSave = 0;
    state.Services.UploadSaveInfo(&UploadCloudSuccess, &UploadCloudFailed);
    return true;
}

void RecordManager::UploadCloudSuccess(std::string_view message)
{
    EngineState::Get().Services.ShowNotice(SaveNotice::UploadSuccess, message);
}

void RecordManager::UploadCloudFailed(std::string_view message)
{
    ResetUploadTimerAvailable();
    EngineState::Get().Services.ShowNotice(SaveNotice::UploadFailed, message);
}

void RecordManager::ResetUploadTimerAvailable()
{
    // Exactly 60 is still refused by `UploadCloudSave`, so a retry passes from the next `Tick`
    // that adds time.
    EngineState::Get().TimerCloudSave = SecondsBetweenUploads;
}

bool RecordManager::SaveCloudContent(std::string_view data)
{
    if (data.empty())
        return false;

    EngineState& state = EngineState::Get();
    const Platform::Bytes bytes = BytesOfSaveText(data);
    if (!DecodeGameRecord(bytes)) {
        state.Services.ShowNotice(SaveNotice::CloudSaveError, {});
        return false;
    }

    // A write under way would put the running game back, in the file and in the cloud slot.
    state.Write.Wait();
    state.Folder.WriteSave(bytes);
    // From here `IsAllowSave` refuses, so the running game can't replace the installed file.
    BlockSaving();
    state.Services.SetSaveInfo(std::string(data));
    return true;
}

bool RecordManager::IsSaveSameOrOlder(std::string_view recordString)
{
    const auto record = DecodeGameRecord(BytesOfSaveText(recordString));
    if (!record)
        throw RecordFormatError("The cloud save holds no record");
    // Only the rating counts, and a tie is "same": 120 here against 120 there gives true, against
    // 121 false.
    return EngineState::Get().Services.GlobalRating() >= record->AccountSystemRecord.GlobalRating;
}

} // namespace Vornet
