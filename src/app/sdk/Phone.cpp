/*
 * Carries calls to the phone's side of the SDK and brings its answers back. Listen installs Hear
 * as the receiver. An answer names an object and a method; Hear looks up both in constant tables
 * and passes the text to the function it finds. Calls go the other way through Ask. Listen has to
 * run before the first request that expects an answer, or that answer doesn't reach the tables.
 */
#include "app/sdk/Phone.h"

#include "app/sdk/SdkAdGooglePlayHandler.h"
#include "app/sdk/SdkAdManager.h"
#include "app/sdk/SdkAnalyticsHandlers.h"
#include "app/sdk/SdkAnalyticsManager.h"
#include "app/sdk/SdkAppGooglePlayHandler.h"
#include "app/sdk/SdkStoreManager.h"
#include "app/utility/Parsing.h"
#include "platform/host/Host.h"
#include "platform/host/PhoneStandIn.h"

#include <span>

namespace AppLogic {

namespace {

using Text = std::string_view;
using AppSide = SdkAppGooglePlayHandler;
using AdSide = SdkAdGooglePlayHandler;

// One table row: a method's name and a plain function for its text. A lambda fits only if it
// captures nothing, so rows reach their handlers through Instance or static methods.
struct Answer {
    Text Method;
    void (*Hear)(Text text);
};

// The kind is a template argument because a row has no place for extra data; each kind yields its
// own function with the signature that a row needs.
template <AppSide::Request Kind> void AnswerRequest(Text text)
{
    AppSide::Instance().Answer(Kind, text);
}

// The text carries only the sku; the result comes from the name of the method that was answered.
template <PurchaseResult Result> void EndPurchase(Text sku)
{
    SdkStoreManager::OnPurchaseEnd(sku, Result);
}

void ChooseStorage(Text text)
{
    // Text that doesn't read as a boolean is dropped, and no choice is reported.
    if (const auto isCloud = ParseBool(text))
        SdkAppManager::OnStorageChosen(*isCloud);
}

// Names are compared exactly, so a renamed row no longer hears its answer.
constexpr Answer AppAnswers[] = {
    {"OnUserInfo", &SdkAppManager::OnUserInfo},
    {"OnSyncSuccessCachedStorage", &SdkAppManager::SetCachedStorage},
    {"OnSyncSuccessRemoteStorage", &SdkAppManager::SetRemoteStorage},
    {"OnSyncSuccess", &SdkAppManager::OnSyncSuccess},
    {"OnStorageChosen", &ChooseStorage},
    {"OnLoginSuccess", &AnswerRequest<AppSide::LoginSuccess>},
    {"OnLoginFailed", &AnswerRequest<AppSide::LoginFailure>},
    {"OnUploadSaveSuccess", &AnswerRequest<AppSide::UploadSuccess>},
    {"OnUploadSaveFailed", &AnswerRequest<AppSide::UploadFailure>},
    {"OnQueryCdKeyFinish", &AnswerRequest<AppSide::CdKeyQuery>},
    {"OnActivateCdKey", &AnswerRequest<AppSide::CdKeyActivation>},
    {"OnGetRegion", &AnswerRequest<AppSide::Region>},
    {"OnGetDeviceIdSuccess", [](Text id) { AppSide::Instance().OnGetDeviceIdSuccess(id); }},
    {"OnStoreReviewFailed", [](Text) { AppSide::ShowStorePage(); }},
    {"OnRemoteConfigActive", [](Text) { SdkAnalyticsManager::OnRemoteConfigActive(); }},
};

constexpr Answer AdAnswers[] = {
    {"OnRewardVideoWatched", [](Text network) { AdSide::Instance().OnRewardVideoWatched(network); }},
    {"OnRewardVideoShowed", [](Text network) { AdSide::Instance().OnRewardVideoShowed(network); }},
    {"OnRewardVideoClicked", [](Text network) { AdSide::Instance().OnRewardVideoClicked(network); }},
    {"OnAdRevenuePaid", &SdkAdManager::OnAdRevenuePaid},
};

constexpr Answer AnalyticsAnswers[] = {
    {"OnAppAnalyticsChecked", [](Text result) { SdkAnalyticsGooglePlayHandler::Instance().OnChecked(result); }},
};

constexpr Answer StoreAnswers[] = {
    {"OnPurchaseSuccess", &EndPurchase<PurchaseResult::Succeeded>},
    {"OnPurchaseCancelled", &EndPurchase<PurchaseResult::Cancelled>},
    {"OnPurchaseFailed", &EndPurchase<PurchaseResult::Failed>},
};

// These are the object names the phone uses, not necessarily classes here: SdkStoreHandler leads
// to SdkStoreManager.
constexpr std::pair<Text, std::span<const Answer>> Addressees[] = {
    {"SdkAppGooglePlayHandler", AppAnswers},
    {"SdkAdGooglePlayHandler", AdAnswers},
    {"SdkAnalyticsGooglePlayHandler", AnalyticsAnswers},
    {"SdkStoreHandler", StoreAnswers},
};

void Hear(Text object, Text method, Text text)
{
    for (const auto& [name, answers] : Addressees) {
        const auto answer = std::ranges::find(answers, method, &Answer::Method);
        // Both names must match. OnPurchaseFailed sent to SdkAdGooglePlayHandler is ignored: the
        // ad table lacks the method, and the store table has it under another object.
        if (name == object && answer != answers.end())
            return answer->Hear(text);
    }
}

} // namespace

void Phone::Listen()
{
    Host::Current().Phone().OnAnswer = &Hear;
}

PhoneValue Phone::Ask(std::string_view method, const PhoneValue& argument)
{
    return Host::Current().Phone().Call(method, argument);
}

} // namespace AppLogic
