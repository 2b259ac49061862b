/*
 * Declares the handler that talks to the real SDK through the phone. Requests leave through the
 * overridden methods, and answers come back through Answer and OnGetDeviceIdSuccess.
 */
#pragma once

#include "app/sdk/ISdkAppHandler.h"

#include <array>

namespace AppLogic {

/// Passes every request to the phone, and keeps who waits for which answer.
class SdkAppGooglePlayHandler final : public ISdkAppHandler {
public:
    // The values index _callbacks, whose size is UploadFailure + 1, here 6 + 1 = 7. UploadFailure
    // must therefore stay last, or the array becomes too short.
    enum Request { CdKeyQuery, CdKeyActivation, Region, LoginSuccess, LoginFailure, UploadSuccess, UploadFailure };

    static SdkAppGooglePlayHandler& Instance();
    static int GetSecondsFromStart();

    void Init() override;
    void RequestStoreReview() override;
    void FeedBack() override;
    void InitAdMediationSDK() override;
    void QueryCdKey(std::string_view cdKey, SdkCallback onResult) override;
    void ActivateCdKey(std::string_view userId, std::string_view cdKey, SdkCallback onResult) override;
    // Empty until OnGetDeviceIdSuccess has delivered the id.
    std::string GetDeviceId() const override { return _deviceId; }
    void InitLogin() override;
    void Login(SdkCallback onSuccess, SdkCallback onFail) override;
    void SynCompareStorage() override;
    bool IsOpenedCloudActive() override;
    void ActiveOpenCloud(bool isActive) override;
    void SetSaveInfo(std::string_view key, std::string_view value) override;
    std::string GetSaveInfoString(std::string_view key) override;
    void UploadSaveInfo(SdkCallback onSuccess, SdkCallback onFail) override;
    void ChoiceStorage(bool isCloud) override;
    void GetRegion(SdkCallback onResult) override;

    void Answer(Request request, std::string_view text);
    void OnGetDeviceIdSuccess(std::string_view id) { _deviceId = id; }

private:
    std::string RemoteText(std::string_view key) override;

    // The slots start empty, and Answer ignores an answer whose slot is empty.
    std::array<SdkCallback, UploadFailure + 1> _callbacks;
    std::string _deviceId;
};

} // namespace AppLogic
