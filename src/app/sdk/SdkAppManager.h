#pragma once

#include "app/Prelude.h"

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace AppLogic {

using SdkCallback = std::function<void(std::string_view text)>;

struct UserInfoJsonInfo {
    std::string stype; // the kind of login; empty or "null" when there is none
    std::string userid;
    std::string archiveid;

    std::string ArchiveId() const { return userid + "s" + archiveid; }

    template <class F> void Fields(F& f) { FIELDS(f, stype, userid, archiveid); }
};

struct CloudStorageJsonInfo {
    int64_t saveTime = 0;
    std::string s0; // a whole save file as Base64

    template <class F> void Fields(F& f) { FIELDS(f, saveTime, s0); }
};

/// The app's side of the mobile SDK: login, the cloud slot, redemption codes, review and feedback.
class SdkAppManager {
public:
    static constexpr std::string_view CloudSaveKey = "s0";

    static void Init();
    static void RequestStoreReview();
    static void FeedBack();
    static void InitAdMediationSDK();
    static void QueryCdKey(std::string_view cdKey, SdkCallback onResult);
    static void ActivateCdKey(std::string_view userId, std::string_view cdKey, SdkCallback onResult);
    static std::string GetDeviceId(); // empty until the SDK has reported it

    static void InitLogin(); // the silent one
    static void Login(SdkCallback onSuccess, SdkCallback onFail);
    static const UserInfoJsonInfo* UserInfo();
    static bool IsLogined();

    static void SynCompareStorage();
    static bool IsOpenedCloudActive();
    static void ActiveOpenCloud(bool isActive);
    /// Nothing before the first completed sync, nor while the cloud's save is being taken. The save worker may call it
    /// too.
    static void SetSaveInfo(std::string_view key, std::string_view value);
    static std::string GetSaveInfoString(std::string_view key);
    static void UploadSaveInfo(SdkCallback onSuccess, SdkCallback onFail);
    static void ChoiceStorage(bool isCloud);
    static const CloudStorageJsonInfo* CachedStorage();
    static const CloudStorageJsonInfo* RemoteStorage();

    // The SDK's answers
    static void OnUserInfo(std::string_view json);
    static void SetCachedStorage(std::string_view json);
    static void SetRemoteStorage(std::string_view json);
    static void OnSyncSuccess(std::string_view code);
    static void StorageChoicePop();
    static void OnStorageChosen(bool isCloud);
};

} // namespace AppLogic
