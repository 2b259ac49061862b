#include "app/sdk/SdkAnalyticsHandlers.h"

#include "app/sdk/Phone.h"
#include "framework/console/GameConsole.h"
#include "platform/core/Log.h"
#include "platform/core/RunState.h"

namespace AppLogic {

SdkAnalyticsGooglePlayHandler& SdkAnalyticsGooglePlayHandler::Instance()
{
    return RunState<SdkAnalyticsGooglePlayHandler>();
}

void SdkAnalyticsGooglePlayHandler::Init()
{
    Phone::Call("InitAppAnalytics");
}

void SdkAnalyticsGooglePlayHandler::Send(std::string_view method, const PhoneValue& argument)
{
    Phone::Call(method, argument);
}

void SdkAnalyticsGooglePlayHandler::OnChecked(std::string_view result)
{
    const std::string line = "The app-analytics service is " + std::string(result);
    _isAppAnalyticsInited = result == "Available";
    if (_isAppAnalyticsInited)
        MLog::Log(line);
    else
        Log::Error(line);
}

} // namespace AppLogic
