/*
 * Forwards the app's SDK requests to the phone by method name. Where an answer comes later, the
 * callback is first stored in a slot for that kind of request, and Answer looks it up when the
 * phone replies. Questions with an immediate answer use Phone::Get instead and need no slot.
 * Feedback makes no such phone call: it opens a mail address with the device's details in the
 * subject.
 */
#include "app/sdk/SdkAppGooglePlayHandler.h"

#include "app/sdk/AppConfig.h"
#include "app/sdk/Phone.h"
#include "platform/core/RunState.h"
#include "platform/host/Device.h"
#include "platform/host/Host.h"

#include <cctype>

namespace AppLogic {

namespace {

// Percent-encodes a text for use inside an address. Bytes are handled singly, so a character of
// several UTF-8 bytes becomes several escapes.
std::string EscapeForAddress(std::string_view text)
{
    constexpr std::string_view Digits = "0123456789ABCDEF";
    std::string escaped;
    // The bytes must be unsigned: a negative char would be invalid for isalnum and would give a
    // negative index into Digits.
    for (const unsigned char byte : text) {
        if (std::isalnum(byte) || byte == '-' || byte == '_' || byte == '.')
            escaped += static_cast<char>(byte);
        else
            escaped += {'%', Digits[byte / 16], Digits[byte % 16]};
    }
    return escaped;
}

} // namespace

SdkAppGooglePlayHandler& SdkAppGooglePlayHandler::Instance()
{
    return RunState<SdkAppGooglePlayHandler>();
}

int SdkAppGooglePlayHandler::GetSecondsFromStart()
{
    return Phone::Get<int>("GetSecondsFromStart");
}

void SdkAppGooglePlayHandler::Init()
{
    Phone::Listen();
}

void SdkAppGooglePlayHandler::RequestStoreReview()
{
    Phone::Call("RequestStoreReview");
}

void SdkAppGooglePlayHandler::FeedBack()
{
    const Device& device = Host::Current().Device();
    const std::string subject = "FeedBack_" + device.ProductName + "_GP_" + device.Version + "_" + device.SystemText;
    // Only the subject and body are escaped. A space or an & left in them would break the address,
    // while the separators around them must stay as they are.
    Open("mailto:" + AppConfig::Instance().supportMail + "?subject=" + EscapeForAddress(subject)
        + "&body=" + EscapeForAddress(" I meet some problems "));
}

void SdkAppGooglePlayHandler::InitAdMediationSDK()
{
    Phone::Call("InitAdMediationSDK");
}

void SdkAppGooglePlayHandler::QueryCdKey(std::string_view cdKey, SdkCallback onResult)
{
    // The callback is stored before the call, so that even an immediate answer finds it. There is
    // one slot for each kind: a second query replaces the callback of the first.
    _callbacks[CdKeyQuery] = std::move(onResult);
    Phone::Call("QueryCdKey", std::string(cdKey));
}

void SdkAppGooglePlayHandler::ActivateCdKey(std::string_view userId, std::string_view cdKey, SdkCallback onResult)
{
    _callbacks[CdKeyActivation] = std::move(onResult);
    Phone::Call("ActivateCdKey", PhoneMap{{"userid", std::string(userId)}, {"code", std::string(cdKey)}});
}

void SdkAppGooglePlayHandler::InitLogin()
{
    // Not to be confused with Login below, which calls a different phone method and has callbacks.
    Phone::Call("Login");
}

void SdkAppGooglePlayHandler::Login(SdkCallback onSuccess, SdkCallback onFail)
{
    // Both outcomes are stored, as the phone's answer picks one. Answer doesn't clear these slots,
    // so whatever the callbacks capture must stay valid until the next Login replaces them.
    _callbacks[LoginSuccess] = std::move(onSuccess);
    _callbacks[LoginFailure] = std::move(onFail);
    Phone::Call("LoginWithGooglePlay");
}

void SdkAppGooglePlayHandler::SynCompareStorage()
{
    Phone::Call("SynCompareStorage");
}

bool SdkAppGooglePlayHandler::IsOpenedCloudActive()
{
    return Phone::Get<bool>("IsOpenedCloudActive");
}

void SdkAppGooglePlayHandler::ActiveOpenCloud(bool isActive)
{
    Phone::Call("ActiveOpenCloud", isActive);
}

void SdkAppGooglePlayHandler::SetSaveInfo(std::string_view key, std::string_view value)
{
    Phone::Call("SetSaveInfo", PhoneMap{{"key", std::string(key)}, {"value", std::string(value)}});
}

std::string SdkAppGooglePlayHandler::GetSaveInfoString(std::string_view key)
{
    return Phone::Get<std::string>("GetSaveInfoString", std::string(key));
}

void SdkAppGooglePlayHandler::UploadSaveInfo(SdkCallback onSuccess, SdkCallback onFail)
{
    _callbacks[UploadSuccess] = std::move(onSuccess);
    _callbacks[UploadFailure] = std::move(onFail);
    Phone::Call("UploadSaveInfo");
}

void SdkAppGooglePlayHandler::ChoiceStorage(bool isCloud)
{
    Phone::Call("ChoiceStorage", isCloud);
}

void SdkAppGooglePlayHandler::GetRegion(SdkCallback onResult)
{
    _callbacks[Region] = std::move(onResult);
    Phone::Call("GetRegion");
}

void SdkAppGooglePlayHandler::Answer(Request request, std::string_view text)
{
    // A copy: the callback may make the next request of its kind.
    const SdkCallback callback = _callbacks[request];
    // The code callbacks serve one answer each. The slot is emptied before the callback runs;
    // doing it afterwards would wipe out a new request made from inside the callback.
    if (request == CdKeyQuery || request == CdKeyActivation)
        _callbacks[request] = nullptr;
    if (callback)
        callback(text);
}

std::string SdkAppGooglePlayHandler::RemoteText(std::string_view key)
{
    return Phone::Get<std::string>("GetString", std::string(key));
}

} // namespace AppLogic
