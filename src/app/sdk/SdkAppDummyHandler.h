/*
 * Lets the app run without the SDK by giving every request a fixed or local result. Requests with
 * a callback go through Reply, which logs and calls back at once, while most others only leave a
 * note.
 */
#pragma once

#include "app/sdk/ISdkAppHandler.h"

namespace AppLogic {

/// Answers at once and locally, for development without the SDK: no login, no cloud.
class SdkAppDummyHandler final : public ISdkAppHandler {
public:
    void Init() override;
    void RequestStoreReview() override { Note("RequestStoreReview"); }
    void FeedBack() override { Note("FeedBack"); }
    void InitAdMediationSDK() override { }
    void QueryCdKey(std::string_view cdKey, SdkCallback onResult) override;
    void ActivateCdKey(std::string_view userId, std::string_view cdKey, SdkCallback onResult) override;
    std::string GetDeviceId() const override { return "test"; }
    void InitLogin() override { Note("InitLogin"); }
    // Login always fails here: onSuccess is ignored and onFail runs before the call returns.
    void Login(SdkCallback, SdkCallback onFail) override { Reply("Login", onFail, "test"); }
    void SynCompareStorage() override { Note("SynCompareStorage"); }
    bool IsOpenedCloudActive() override { return false; }
    // Only noted: IsOpenedCloudActive goes on answering false.
    void ActiveOpenCloud(bool isActive) override { Note(isActive ? "ActiveOpenCloud True" : "ActiveOpenCloud False"); }
    void SetSaveInfo(std::string_view key, std::string_view value) override;
    std::string GetSaveInfoString(std::string_view) override { return {}; }
    void UploadSaveInfo(SdkCallback, SdkCallback onFail) override { Reply("UploadSaveInfo", onFail, "test"); }
    // Reports straight back to the manager, which clears its taking flag there. For the cloud
    // choice it then asks GetSaveInfoString for the save and gets an empty text.
    void ChoiceStorage(bool isCloud) override { SdkAppManager::OnStorageChosen(isCloud); }
    void GetRegion(SdkCallback onResult) override { Reply("GetRegion", onResult, "us"); }

    /// Opens the store's page for writing a review of that app; nothing without an id.
    static void WriteReview(std::string_view appId);

private:
    std::string RemoteText(std::string_view) override { return {}; }

    static void Note(std::string_view operation);
    static void Reply(std::string_view operation, const SdkCallback& callback, std::string_view text);
};

} // namespace AppLogic
