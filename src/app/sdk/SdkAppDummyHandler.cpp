/*
 * Plays the SDK's part locally during development. Requests are noted in the log, and those with a
 * callback are answered before the call returns. Redemption codes are judged by a configuration
 * switch and by a mark in the preferences, which ActivateCdKey sets and both code requests read.
 */
#include "app/sdk/SdkAppDummyHandler.h"

#include "app/sdk/AppConfig.h"
#include "app/sdk/Phone.h"
#include "framework/console/GameConsole.h"
#include "platform/core/KeyValueText.h"
#include "platform/core/Text.h"
#include "platform/host/Host.h"
#include "platform/host/Preferences.h"

namespace AppLogic {

namespace {

/// The preference that says that a code was used. It doesn't hold the code.
std::string UsedMarkOf(std::string_view cdKey)
{
    return "RedeemedCode_" + std::to_string(std::hash<std::string_view>()(cdKey));
}

// Builds the JSON for both code requests. A code is refused when the switch is off or its mark is
// set; content may be null, and the field is then left out.
std::string RedemptionAnswer(std::string_view cdKey, const char* content)
{
    KeyValueText answer;
    if (!AppConfig::Instance().acceptEveryRedemptionCode
        || Host::Current().Preferences().GetInt(UsedMarkOf(cdKey), 0) != 0) {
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

void SdkAppDummyHandler::QueryCdKey(std::string_view cdKey, SdkCallback onResult)
{
    // Asking leaves no mark, so a code can be queried repeatedly before it is activated.
    Reply("QueryCdKey", onResult, RedemptionAnswer(cdKey, R"([{"id":1,"amount":50},{"id":3,"amount":1}])"));
}

void SdkAppDummyHandler::ActivateCdKey(std::string_view, std::string_view cdKey, SdkCallback onResult)
{
    // The answer has to be built before the mark is set, or the first activation would already
    // find its code used. The first call thus gets errorCode 0 and the second -1.
    const std::string answer = RedemptionAnswer(cdKey, nullptr);
    if (AppConfig::Instance().acceptEveryRedemptionCode)
        Host::Current().Preferences().SetInt(UsedMarkOf(cdKey), 1);
    Reply("ActivateCdKey", onResult, answer);
}

void SdkAppDummyHandler::SetSaveInfo(std::string_view key, std::string_view value)
{
    Note(Fill("SetSaveInfo {0} ({1} bytes)", key, value.size()));
}

void SdkAppDummyHandler::WriteReview(std::string_view appId)
{
    if (!appId.empty())
        Open(AppConfig::Instance().writeReviewURL + std::string(appId));
}

void SdkAppDummyHandler::Note(std::string_view operation)
{
    MLog::Log("SdkAppDummyHandler " + std::string(operation));
}

void SdkAppDummyHandler::Reply(std::string_view operation, const SdkCallback& callback, std::string_view text)
{
    Note(operation);
    // An empty callback is allowed. The text is a view that may belong to a temporary, so a
    // callback that needs it later must copy it.
    if (callback)
        callback(text);
}

} // namespace AppLogic
