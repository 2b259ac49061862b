#pragma once

#include "app/Prelude.h"
#include "platform/host/PhoneBridge.h"

namespace AppLogic {

struct AdRevenueJsonInfo;

// What the SDK reports to the whole app, as bus messages
struct SdkAdReport {
    std::string AdPlatform;
    std::string AdType;
    std::string AdId;
};
struct SdkAdShowEvent : SdkAdReport { };
struct SdkAdClickEvent : SdkAdReport { };
struct SdkAdRevenuePaidEvent {
    double Revenue = 0; // dollars
};
struct SdkRemoteConfigActiveEvent { };

/// Sends to the SDK's three channels: its own Hub, the attribution service and the app-analytics service.
/// Whatever is sent before `Init` is dropped.
class SdkAnalyticsManager {
public:
    static constexpr std::string_view RewardedVideo = "RewardedVideo";

    static void Init();
    static void AttributionSetEvent(std::string_view token);
    static void HubEvent(std::string_view eventId, const PhoneMap& parameters);
    static void HubUserSetOnce(const PhoneMap& properties);
    static void HubUserSet(const PhoneMap& properties);
    static void HubUserAdd(const PhoneMap& properties);
    static void AppAnalyticsEvent(std::string_view eventId, const AdRevenueJsonInfo* info, double revenue);

    // Each sends its message
    static void OnAdShow(SdkAdReport ad);
    static void OnAdClick(SdkAdReport ad);
    static void OnAdRevenuePaid(double revenue);
    static void OnRemoteConfigActive();
};

} // namespace AppLogic
