#include "app/sdk/SdkAnalyticsManager.h"

#include "app/sdk/AppConfig.h"
#include "app/sdk/SdkAdManager.h"
#include "app/sdk/SdkAnalyticsHandlers.h"
#include "platform/core/Numbers.h"
#include "platform/core/RunState.h"

namespace AppLogic {

namespace {

struct SdkAnalyticsState {
    ISdkAnalyticsHandler* Handler = nullptr;
};

ISdkAnalyticsHandler*& Handler()
{
    return RunState<SdkAnalyticsState>().Handler;
}

void Send(std::string_view method, const PhoneValue& argument)
{
    if (Handler())
        Handler()->Send(method, argument);
}

void SendEvent(std::string_view method, std::string_view eventId, const PhoneMap& parameters)
{
    PhoneMap arguments{{"eventId", std::string(eventId)}};
    arguments.insert(arguments.end(), parameters.begin(), parameters.end());
    Send(method, std::move(arguments));
}

} // namespace

void SdkAnalyticsManager::Init()
{
    if (AppConfig::Instance().useDevelopmentHandlers)
        Handler() = &RunState<SdkAnalyticsDummyHandler>();
    else
        Handler() = &SdkAnalyticsGooglePlayHandler::Instance();
    Handler()->Init();
}

void SdkAnalyticsManager::AttributionSetEvent(std::string_view token)
{
    if (!token.empty())
        Send("AttributionEvent", std::string(token));
}

void SdkAnalyticsManager::HubEvent(std::string_view eventId, const PhoneMap& parameters)
{
    SendEvent("HubEvent", eventId, parameters);
}

void SdkAnalyticsManager::HubUserSetOnce(const PhoneMap& properties)
{
    Send("HubUserSetOnce", properties);
}

void SdkAnalyticsManager::HubUserSet(const PhoneMap& properties)
{
    Send("HubUserSet", properties);
}

void SdkAnalyticsManager::HubUserAdd(const PhoneMap& properties)
{
    Send("HubUserAdd", properties);
}

void SdkAnalyticsManager::AppAnalyticsEvent(std::string_view eventId, const AdRevenueJsonInfo* info, double revenue)
{
    if (eventId.empty() || !Handler() || !Handler()->IsAppAnalyticsInited())
        return;

    PhoneMap parameters{{"ad_platform", AppConfig::Instance().mediationName}};
    if (info) {
        parameters.emplace_back("ad_source", info->ad_source);
        parameters.emplace_back("ad_unit_name", info->ad_unit_name);
        parameters.emplace_back("ad_format", info->ad_format);
    }
    parameters.emplace_back("value", FormatNumber(revenue));
    parameters.emplace_back("currency", "USD");
    SendEvent("AppAnalyticsEvent", eventId, parameters);
}

} // namespace AppLogic
