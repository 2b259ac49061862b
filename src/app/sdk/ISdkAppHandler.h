#pragma once

#include "app/sdk/SdkAppManager.h"

namespace AppLogic {

/// Carries out what `SdkAppManager` is asked: on the phone, or locally for development.
class ISdkAppHandler {
public:
    virtual ~ISdkAppHandler() = default;

    virtual void Init() = 0;
    virtual void RequestStoreReview() = 0;
    virtual void FeedBack() = 0;
    virtual void InitAdMediationSDK() = 0;
    virtual void QueryCdKey(std::string_view cdKey, SdkCallback onResult) = 0;
    virtual void ActivateCdKey(std::string_view userId, std::string_view cdKey, SdkCallback onResult) = 0;
    virtual std::string GetDeviceId() const = 0;
    virtual void InitLogin() = 0;
    virtual void Login(SdkCallback onSuccess, SdkCallback onFail) = 0;
    virtual void SynCompareStorage() = 0;
    virtual bool IsOpenedCloudActive() = 0;
    virtual void ActiveOpenCloud(bool isActive) = 0;
    virtual void SetSaveInfo(std::string_view key, std::string_view value) = 0; // from any thread
    virtual std::string GetSaveInfoString(std::string_view key) = 0;
    virtual void UploadSaveInfo(SdkCallback onSuccess, SdkCallback onFail) = 0;
    virtual void ChoiceStorage(bool isCloud) = 0;
    virtual void GetRegion(SdkCallback onResult) = 0;

    // Remote configuration: the default holds where there is no value, or none of that kind
    std::string GetString(std::string_view key, std::string_view defaultValue);
    int GetInt(std::string_view key, int defaultValue);
    float GetFloat(std::string_view key, float defaultValue);
    bool GetBool(std::string_view key, bool defaultValue);

    static void ExitGame();
    static std::string GetAppName();
    static std::string GetChannelName();
    static void ShowUserProtocol();
    static void ShowPrivacyPolicy();
    static void ShowStorePage();
    static bool IsLogined() { return SdkAppManager::IsLogined(); }

protected:
    /// Opens a web page, or a mail to write. Where nothing can, the player is told the address.
    static void Open(std::string address);

private:
    virtual std::string RemoteText(std::string_view key) = 0;
};

} // namespace AppLogic
