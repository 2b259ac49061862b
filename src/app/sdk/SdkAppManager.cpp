/*
 * Stands between the app and the SDK: requests go to the handler chosen in Init, and the SDK's
 * answers come back through the On... and Set... methods into one shared state. Cloud saving is
 * guarded by two flags, one raised by the first completed sync and one held while the cloud's save
 * replaces the local one. A sync that finds differing copies may lead to an offer, then
 * ChoiceStorage, and finally OnStorageChosen, which installs the save. Init must come before
 * requests that reach the handler.
 */
#include "app/sdk/SdkAppManager.h"

#include "app/App.h"
#include "app/SaveMessages.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/sdk/AppConfig.h"
#include "app/sdk/SdkAppDummyHandler.h"
#include "app/sdk/SdkAppGooglePlayHandler.h"
#include "app/utility/Parsing.h"
#include "framework/console/GameConsole.h"
#include "platform/core/KeyValueText.h"
#include "platform/core/Log.h"
#include "platform/core/RunState.h"
#include "platform/core/Text.h"
#include "records/RecordManager.h"

#include <atomic>

namespace AppLogic {

namespace {

struct SdkAppState {
    ISdkAppHandler* Handler = nullptr;
    std::optional<UserInfoJsonInfo> UserInfo;
    // Stays true until a user record has been read successfully, so the archive id is reported
    // once.
    bool IsFirst = true;
    std::atomic<bool> CanCloudSave = false; // the save worker reads it
    std::atomic<bool> IsTakingCloudSave = false; // likewise; the slot then holds what will be installed
    std::optional<CloudStorageJsonInfo> CachedStorage;
    std::optional<CloudStorageJsonInfo> RemoteStorage;
};

SdkAppState& Sdk()
{
    return RunState<SdkAppState>();
}

// Throws instead of returning null, so the forwarding methods below need no check of their own.
ISdkAppHandler& Handler()
{
    if (!Sdk().Handler)
        throw std::logic_error("SdkAppManager is used before Init");
    return *Sdk().Handler;
}

// The pointer leads into the stored optional, so it shouldn't be kept across the next answer that
// replaces the value.
template <class T> const T* OrNone(const std::optional<T>& value)
{
    return value ? &*value : nullptr;
}

void ReadStorage(std::string_view name, std::string_view json, std::optional<CloudStorageJsonInfo>& storage)
{
    auto read = FromJsonText<CloudStorageJsonInfo>(json);
    // A malformed text leaves the previously stored slot untouched. The log gets its size, not its
    // content.
    if (!read)
        return Log::Error(Fill("The {0} cloud slot is malformed ({1} bytes)", name, json.size()));

    MLog::Log(Fill("The {0} cloud slot: [saveTime:{1},s0:{2} bytes]", name, read->saveTime, read->s0.size()));
    storage = std::move(read);
}

/// What the cloud sends is foreign: a text that is no save is a warning, and answers `otherwise`.
bool WithCloudText(bool (*use)(std::string_view), std::string_view text, bool otherwise)
{
    try {
        // The texts come from outside and parsing them may throw; the exception ends here, and the
        // caller chooses which result stands for a refusal.
        return use(text);
    } catch (const std::exception& error) {
        Log::Warning(Fill("The cloud save ({0} bytes) is refused: {1}", text.size(), error.what()));
        return otherwise;
    }
}

} // namespace

void SdkAppManager::Init()
{
    if (AppConfig::Instance().useDevelopmentHandlers)
        Sdk().Handler = &RunState<SdkAppDummyHandler>();
    else
        Sdk().Handler = &SdkAppGooglePlayHandler::Instance();
    Sdk().Handler->Init();
}

void SdkAppManager::RequestStoreReview()
{
    Handler().RequestStoreReview();
}

void SdkAppManager::FeedBack()
{
    Handler().FeedBack();
}

void SdkAppManager::InitAdMediationSDK()
{
    Handler().InitAdMediationSDK();
}

void SdkAppManager::QueryCdKey(std::string_view cdKey, SdkCallback onResult)
{
    Handler().QueryCdKey(cdKey, std::move(onResult));
}

void SdkAppManager::ActivateCdKey(std::string_view userId, std::string_view cdKey, SdkCallback onResult)
{
    Handler().ActivateCdKey(userId, cdKey, std::move(onResult));
}

std::string SdkAppManager::GetDeviceId()
{
    return Handler().GetDeviceId();
}

void SdkAppManager::InitLogin()
{
    Handler().InitLogin();
}

void SdkAppManager::Login(SdkCallback onSuccess, SdkCallback onFail)
{
    Handler().Login(std::move(onSuccess), std::move(onFail));
}

const UserInfoJsonInfo* SdkAppManager::UserInfo()
{
    return OrNone(Sdk().UserInfo);
}

bool SdkAppManager::IsLogined()
{
    const UserInfoJsonInfo* user = UserInfo();
    // A record alone doesn't mean a login: an empty kind, or "null" in upper or lower case, counts
    // as logged out.
    return user && !user->stype.empty() && !EqualsIgnoringCase(user->stype, "null");
}

void SdkAppManager::SynCompareStorage()
{
    Handler().SynCompareStorage();
}

bool SdkAppManager::IsOpenedCloudActive()
{
    return Handler().IsOpenedCloudActive();
}

void SdkAppManager::ActiveOpenCloud(bool isActive)
{
    Handler().ActiveOpenCloud(isActive);
}

void SdkAppManager::SetSaveInfo(std::string_view key, std::string_view value)
{
    // Both flags are atomic because the save worker comes through here as well. A save that is
    // held back is dropped without a report.
    if (Sdk().CanCloudSave && !Sdk().IsTakingCloudSave)
        Handler().SetSaveInfo(key, value);
}

std::string SdkAppManager::GetSaveInfoString(std::string_view key)
{
    return Handler().GetSaveInfoString(key);
}

void SdkAppManager::UploadSaveInfo(SdkCallback onSuccess, SdkCallback onFail)
{
    // Before the first completed sync the failure is reported at once, from inside this call.
    if (Sdk().CanCloudSave)
        Handler().UploadSaveInfo(std::move(onSuccess), std::move(onFail));
    else if (onFail)
        onFail("cannotCloudSave");
}

void SdkAppManager::ChoiceStorage(bool isCloud)
{
    // The flag must be raised before waiting. Writes that start later are then turned away by
    // SetSaveInfo, and one that had already passed the check is finished before the handler is
    // asked. In the opposite order, a write could slip in between and overwrite the cloud's save
    // in the slot.
    Sdk().IsTakingCloudSave = isCloud;
    if (isCloud)
        RecordManager::FinishWriting(); // a write under way may be handing its save over just now
    Handler().ChoiceStorage(isCloud);
}

const CloudStorageJsonInfo* SdkAppManager::CachedStorage()
{
    return OrNone(Sdk().CachedStorage);
}

const CloudStorageJsonInfo* SdkAppManager::RemoteStorage()
{
    return OrNone(Sdk().RemoteStorage);
}

void SdkAppManager::OnUserInfo(std::string_view json)
{
    // Unlike the storage slots, a malformed record replaces the old one with nothing, which also
    // logs the user out here.
    Sdk().UserInfo = FromJsonText<UserInfoJsonInfo>(json);
    MLog::Log(Fill("User record: {0}, logged in: {1}", UserInfo() != nullptr, IsLogined()));
    // The record is tested first, so a malformed one doesn't use up IsFirst. With userid "12" and
    // archiveid "3" the reported id is "12s3".
    if (UserInfo() && std::exchange(Sdk().IsFirst, false))
        AnalyticsManager::HubUserSet("archive_id", UserInfo()->ArchiveId());
}

void SdkAppManager::SetCachedStorage(std::string_view json)
{
    ReadStorage("cached", json, Sdk().CachedStorage);
}

void SdkAppManager::SetRemoteStorage(std::string_view json)
{
    ReadStorage("remote", json, Sdk().RemoteStorage);
}

void SdkAppManager::OnSyncSuccess(std::string_view code)
{
    constexpr std::string_view CopiesDiffer = "2";
    // Every code opens cloud saving, as the sync has completed either way; only "2" goes on to the
    // choice.
    Sdk().CanCloudSave = true;
    if (code == CopiesDiffer)
        StorageChoicePop();
}

void SdkAppManager::StorageChoicePop()
{
    const CloudStorageJsonInfo* remote = RemoteStorage();
    // Without a remote save, or before the app has finished starting, there is nothing to offer.
    // The request isn't remembered, so it has to be made again later.
    if (!remote || remote->s0.empty() || !App::Exists() || !App::Instance().InitCompleted())
        return;
    // A refused text counts as same or older, so a broken cloud save is never offered.
    if (!WithCloudText(&RecordManager::IsSaveSameOrOlder, remote->s0, /*otherwise=*/true))
        SaveMessages::OfferCloudSave();
}

void SdkAppManager::OnStorageChosen(bool isCloud)
{
    // The slot is read while the flag is still up, so the worker can't replace the text first. The
    // flag then comes down before the install, and a refused save therefore doesn't leave cloud
    // saving blocked.
    const std::string text = isCloud ? GetSaveInfoString(CloudSaveKey) : "";
    Sdk().IsTakingCloudSave = false;
    if (isCloud)
        SaveMessages::ShowCloudSaveTaken(WithCloudText(&RecordManager::SaveCloudContent, text, /*otherwise=*/false));
}

} // namespace AppLogic
