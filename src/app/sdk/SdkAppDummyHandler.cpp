#include "app/sdk/SdkAppDummyHandler.h"

#include "app/sdk/AppConfig.h"
#include "framework/console/GameConsole.h"
#include "platform/core/KeyValueText.h"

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

void SdkAppDummyHandler::QueryCdKey(std::string_view, SdkCallback onResult)
{
    Reply("QueryCdKey", onResult, RedemptionAnswer(R"({"currency":{"Diamond":100,"Cash":20000}})"));
}

void SdkAppDummyHandler::ActivateCdKey(std::string_view, std::string_view, SdkCallback onResult)
{
    Reply("ActivateCdKey", onResult, RedemptionAnswer(nullptr));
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
