/*
 * Turns analytics events into phone calls, or into log lines during development. The shared
 * overloads build a parameter list and hand it to the virtual SendAppAnalytics, and the phone
 * handler then adds the event id and calls the phone. App-analytics events pass only while the
 * last result given to OnChecked was good; hub, attribution and custom events go out without that
 * condition.
 */
#include "app/sdk/SdkAnalyticsHandlers.h"

#include "app/sdk/AppConfig.h"
#include "app/sdk/Phone.h"
#include "app/sdk/SdkAdManager.h"
#include "framework/console/GameConsole.h"
#include "platform/core/Log.h"
#include "platform/core/Numbers.h"
#include "platform/core/RunState.h"

namespace AppLogic {

namespace {

void CallWithEvent(std::string_view method, std::string_view eventId, const PhoneMap& parameters)
{
    // The id travels as an ordinary entry in front of the caller's, since the phone method gets a
    // single map: event "x" with a=1 goes out as eventId=x, a=1.
    PhoneMap arguments{{"eventId", std::string(eventId)}};
    arguments.insert(arguments.end(), parameters.begin(), parameters.end());
    Phone::Call(method, std::move(arguments));
}

} // namespace

void ISdkAnalyticsHandler::AppAnalyticsEvent(std::string_view eventId, const AdRevenueJsonInfo* info, double revenue)
{
    PhoneMap parameters{{"ad_platform", AppConfig::Instance().mediationName}};
    // Without ad details the event still goes out, with just the platform, value and currency.
    if (info) {
        parameters.emplace_back("ad_source", info->ad_source);
        parameters.emplace_back("ad_unit_name", info->ad_unit_name);
        parameters.emplace_back("ad_format", info->ad_format);
    }
    parameters.emplace_back("value", FormatNumber(revenue));
    // The currency is fixed, so the revenue has to be passed in dollars.
    parameters.emplace_back("currency", "USD");
    SendAppAnalytics(eventId, parameters);
}

void ISdkAnalyticsHandler::AppAnalyticsEvent(std::string_view eventId, std::string_view key, const FillArgument& value)
{
    SendAppAnalytics(eventId, {{std::string(key), value.Format({})}});
}

SdkAnalyticsGooglePlayHandler& SdkAnalyticsGooglePlayHandler::Instance()
{
    return RunState<SdkAnalyticsGooglePlayHandler>();
}

void SdkAnalyticsGooglePlayHandler::Init()
{
    Phone::Call("InitAppAnalytics");
}

void SdkAnalyticsGooglePlayHandler::AttributionEvent(std::string_view token)
{
    Phone::Call("AttributionEvent", std::string(token));
}

void SdkAnalyticsGooglePlayHandler::HubEvent(std::string_view eventId, const PhoneMap& parameters)
{
    CallWithEvent("HubEvent", eventId, parameters);
}

void SdkAnalyticsGooglePlayHandler::HubUserSetOnce(const PhoneMap& properties)
{
    Phone::Call("HubUserSetOnce", properties);
}

void SdkAnalyticsGooglePlayHandler::HubUserSet(const PhoneMap& properties)
{
    Phone::Call("HubUserSet", properties);
}

void SdkAnalyticsGooglePlayHandler::HubUserAdd(const PhoneMap& properties)
{
    Phone::Call("HubUserAdd", properties);
}

void SdkAnalyticsGooglePlayHandler::OnCustomEvent(std::string_view eventId, const PhoneMap& parameters)
{
    CallWithEvent("CustomEventWithParams", eventId, parameters);
}

void SdkAnalyticsGooglePlayHandler::SendAppAnalytics(std::string_view eventId, const PhoneMap& parameters)
{
    // Dropped, not queued: an event that comes too early isn't sent later.
    if (_isAppAnalyticsInited)
        CallWithEvent("AppAnalyticsEvent", eventId, parameters);
}

void SdkAnalyticsGooglePlayHandler::OnChecked(std::string_view result)
{
    const std::string line = "The app-analytics service is " + std::string(result);
    // Only this exact text opens the gate. Another result closes it again, even after an earlier
    // success, and is logged as an error.
    _isAppAnalyticsInited = result == "Available";
    if (_isAppAnalyticsInited)
        MLog::Log(line);
    else
        Log::Error(line);
}

void SdkAnalyticsDummyHandler::OnCustomEvent(std::string_view eventId, const PhoneMap& parameters)
{
    std::string entries;
    // The comma goes before each entry but the first, which finds the text still empty: a=1 and
    // b=2 give "a":"1","b":"2".
    for (const auto& [key, value] : parameters)
        entries += Fill(R"({0}"{1}":"{2}")", entries.empty() ? "" : ",", key, value);
    Log::Info("OnCustomEvent  eventId: " + std::string(eventId) + " {" + entries + "}");
}

} // namespace AppLogic
