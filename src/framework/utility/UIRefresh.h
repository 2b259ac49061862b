#pragma once

#include "platform/scene/Component.h"

#include <functional>

namespace Vornet {

/// Calls back at a fixed interval of real time while it works.
class UIRefresh : public Platform::Component {
public:
    void SetRefreshTime(float seconds) { _duration = seconds; }
    void SetCallback(std::function<void()> callback) { _callback = std::move(callback); }
    void SetRefreshing(bool refreshing) { _refreshing = refreshing; }

    template <class F> void Fields(F& f) { f("duration", _duration); }

protected:
    void Enabled() override { _timer = 0; }
    void Update() override;

private:
    float _duration = 3.5f;
    std::function<void()> _callback;
    float _timer = 0;
    bool _refreshing = true;
};

} // namespace Vornet
