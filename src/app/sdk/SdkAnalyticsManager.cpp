/*
 * Routes analytics calls to the one handler that Init picks from the configuration, and announces
 * SDK events to the app on the message bus. The handler pointer is shared state: it is null until
 * Init, and the forwarding methods test it on each call. The On... methods don't use the handler,
 * so their messages go out even before Init.
 */
#include "app/sdk/SdkAnalyticsManager.h"

#include "app/sdk/AppConfig.h"
#include "app/sdk/SdkAnalyticsHandlers.h"
#include "framework/messages/MessageSystem.h"
#include "platform/core/RunState.h"

namespace AppLogic {

namespace {

struct SdkAnalyticsState {
    ISdkAnalyticsHandler* Handler = nullptr;
};

// Returns a reference to the stored pointer, so that Init can assign through it and the other
// methods see the change.
ISdkAnalyticsHandler*& Handler()
{
    return RunState<SdkAnalyticsState>().Handler;
}

} // namespace

void SdkAnalyticsManager::Init()
{
    if (AppConfig::Instance().useDevelopmentHandlers)
        Handler() = &RunState<SdkAnalyticsDummyHandler>();
    else
        Handler() = &SdkAnalyticsGooglePlayHandler::Instance();
    // The pointer is set first, so analytics calls made during the handler's own Init already
    // reach it.
    Handler()->Init();
}

void SdkAnalyticsManager::AttributionSetEvent(std::string_view token)
{
    // An empty token means there is nothing to report, so callers may pass one without checking.
    if (Handler() && !token.empty())
        Handler()->AttributionEvent(token);
}

void SdkAnalyticsManager::HubEvent(std::string_view eventId, const PhoneMap& parameters)
{
    if (Handler())
        Handler()->HubEvent(eventId, parameters);
}

void SdkAnalyticsManager::HubUserSetOnce(const PhoneMap& properties)
{
    if (Handler())
        Handler()->HubUserSetOnce(properties);
}

void SdkAnalyticsManager::HubUserSet(const PhoneMap& properties)
{
    if (Handler())
        Handler()->HubUserSet(properties);
}

void SdkAnalyticsManager::HubUserAdd(const PhoneMap& properties)
{
    if (Handler())
        Handler()->HubUserAdd(properties);
}

void SdkAnalyticsManager::AppAnalyticsEvent(std::string_view eventId, const AdRevenueJsonInfo* info, double revenue)
{
    // An empty event id is skipped in the same way; a null info is allowed and leaves out the ad's
    // details.
    if (Handler() && !eventId.empty())
        Handler()->AppAnalyticsEvent(eventId, info, revenue);
}

void SdkAnalyticsManager::OnAdShow(SdkAdReport ad)
{
    MessageSystem::Send(SdkAdShowEvent{std::move(ad)});
}

void SdkAnalyticsManager::OnAdClick(SdkAdReport ad)
{
    MessageSystem::Send(SdkAdClickEvent{std::move(ad)});
}

void SdkAnalyticsManager::OnAdRevenuePaid(double revenue)
{
    MessageSystem::Send(SdkAdRevenuePaidEvent{revenue});
}

void SdkAnalyticsManager::OnRemoteConfigActive()
{
    MessageSystem::Send(SdkRemoteConfigActiveEvent{});
}

} // namespace AppLogic
