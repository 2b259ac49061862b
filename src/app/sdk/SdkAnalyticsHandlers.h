/*
 * Defines what an analytics backend must offer, with one backend that forwards to the phone and
 * one for development. Callers use the AppAnalyticsEvent overloads, which are not virtual: they
 * bring their arguments into one PhoneMap and end in the private SendAppAnalytics, where the
 * backends differ. The remaining channels are plain virtual calls that each backend answers
 * itself.
 */
#pragma once

#include "app/Prelude.h"
#include "platform/core/Text.h"
#include "platform/host/PhoneBridge.h"

namespace AppLogic {

// A forward declaration is enough here, because the header only passes a pointer to it.
struct AdRevenueJsonInfo;

/// Takes what `SdkAnalyticsManager` sends.
class ISdkAnalyticsHandler {
public:
    virtual ~ISdkAnalyticsHandler() = default;

    virtual void Init() = 0;
    virtual void AttributionEvent(std::string_view token) = 0;
    virtual void HubEvent(std::string_view eventId, const PhoneMap& parameters) = 0;
    virtual void HubUserSetOnce(const PhoneMap& properties) = 0;
    virtual void HubUserSet(const PhoneMap& properties) = 0;
    virtual void HubUserAdd(const PhoneMap& properties) = 0;
    virtual void OnCustomEvent(std::string_view eventId, const PhoneMap& parameters) = 0;

    void AppAnalyticsEvent(std::string_view eventId, const AdRevenueJsonInfo* info, double revenue);
    void AppAnalyticsEvent(std::string_view eventId, std::string_view key, const FillArgument& value);
    // Without parameters the event goes out with an empty map.
    void AppAnalyticsEvent(std::string_view eventId, const PhoneMap& parameters = {})
    {
        SendAppAnalytics(eventId, parameters);
    }

private:
    // The hook has a name of its own on purpose: an override called AppAnalyticsEvent would hide
    // the base's other overloads in the derived class. Being private, it is reached from outside
    // through those overloads.
    virtual void SendAppAnalytics(std::string_view eventId, const PhoneMap& parameters) = 0;
};

/// Passes everything to the phone.
class SdkAnalyticsGooglePlayHandler final : public ISdkAnalyticsHandler {
public:
    static SdkAnalyticsGooglePlayHandler& Instance();

    void Init() override;
    void AttributionEvent(std::string_view token) override;
    void HubEvent(std::string_view eventId, const PhoneMap& parameters) override;
    void HubUserSetOnce(const PhoneMap& properties) override;
    void HubUserSet(const PhoneMap& properties) override;
    void HubUserAdd(const PhoneMap& properties) override;
    void OnCustomEvent(std::string_view eventId, const PhoneMap& parameters) override;

    /// The app-analytics service has checked what it depends on. Until it is available, its events are dropped.
    void OnChecked(std::string_view result);

private:
    void SendAppAnalytics(std::string_view eventId, const PhoneMap& parameters) override;

    // Written by OnChecked and read by SendAppAnalytics; false until the first check reports.
    bool _isAppAnalyticsInited = false;
};

/// For development: nothing leaves the machine, and custom events go to the log.
class SdkAnalyticsDummyHandler final : public ISdkAnalyticsHandler {
public:
    void Init() override { }
    void AttributionEvent(std::string_view) override { }
    void HubEvent(std::string_view, const PhoneMap&) override { }
    void HubUserSetOnce(const PhoneMap&) override { }
    void HubUserSet(const PhoneMap&) override { }
    void HubUserAdd(const PhoneMap&) override { }
    void OnCustomEvent(std::string_view eventId, const PhoneMap& parameters) override;

private:
    void SendAppAnalytics(std::string_view, const PhoneMap&) override { }
};

} // namespace AppLogic
