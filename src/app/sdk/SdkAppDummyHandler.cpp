#include "app/sdk/SdkAppDummyHandler.h"

#include "app/sdk/AppConfig.h"
#include "app/sdk/Phone.h"
#include "framework/console/GameConsole.h"
#include "platform/core/KeyValueText.h"
#include "platform/core/Text.h"
#include "platform/host/Device.h"
#include "platform/host/Host.h"

namespace AppLogic {

namespace {

std::string RedemptionAnswer(const char* content)
{
    KeyValueText answer;
    if (!AppConfig::Instance().acceptEveryRedemptionCode) {
        answer.Write("errorCode", "-1");
        answer.Write("errorMsg", "not available");
        return answer.ToJson();
    }

    answer.Write("errorCode", "0");
    answer.Write("cdkey", "SAMPLECODE00001");
    if (content)
        answer.Write("content", content);
    return answer.ToJson();
}

} // namespace

void SdkAppDummyHandler::Init()
{
    Note("Init");
    Phone::Listen(); // the store has no handler for development
}

void SdkAppDummyHandler::QueryCdKey(std::string_view, SdkCallback onResult)
{
    Reply("QueryCdKey", onResult, RedemptionAnswer(R"({"currency":{"Diamond":100,"Cash":20000}})"));
}

void SdkAppDummyHandler::ActivateCdKey(std::string_view, std::string_view, SdkCallback onResult)
{
    Reply("ActivateCdKey", onResult, RedemptionAnswer(nullptr));
}

void SdkAppDummyHandler::SetSaveInfo(std::string_view key, std::string_view value)
{
    Note(Fill("SetSaveInfo {0} ({1} bytes)", key, value.size()));
}

void SdkAppDummyHandler::WriteReview(std::string_view appId)
{
    if (!appId.empty())
        Host::Current().Device().OpenAddress(AppConfig::Instance().writeReviewURL + std::string(appId));
}

void SdkAppDummyHandler::Note(std::string_view operation)
{
    MLog::Log("SdkAppDummyHandler " + std::string(operation));
}

void SdkAppDummyHandler::Reply(std::string_view operation, const SdkCallback& callback, std::string_view text)
{
    Note(operation);
    if (callback)
        callback(text);
}

} // namespace AppLogic
