#pragma once

#include "app/Prelude.h"
#include "platform/host/PhoneBridge.h"

namespace AppLogic {

/// Takes what `SdkAnalyticsManager` sends, under the name of the phone's method.
class ISdkAnalyticsHandler {
public:
    virtual ~ISdkAnalyticsHandler() = default;

    virtual void Init() = 0;
    virtual void Send(std::string_view method, const PhoneValue& argument) = 0;
    virtual bool IsAppAnalyticsInited() const = 0;
};

class SdkAnalyticsGooglePlayHandler final : public ISdkAnalyticsHandler {
public:
    static SdkAnalyticsGooglePlayHandler& Instance();

    void Init() override;
    void Send(std::string_view method, const PhoneValue& argument) override;
    bool IsAppAnalyticsInited() const override { return _isAppAnalyticsInited; }

    /// The app-analytics service has checked what it depends on.
    void OnChecked(std::string_view result);

private:
    bool _isAppAnalyticsInited = false;
};

/// For development: nothing leaves the machine.
class SdkAnalyticsDummyHandler final : public ISdkAnalyticsHandler {
public:
    void Init() override { }
    void Send(std::string_view, const PhoneValue&) override { }
    bool IsAppAnalyticsInited() const override { return false; }
};

} // namespace AppLogic
