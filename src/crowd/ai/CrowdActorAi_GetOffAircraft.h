#pragma once

#include "crowd/ai/CrowdActorAi.h"

namespace AppLogic {

class CrowdRoute;

/// Walks straight onto a route and along it, and then waits for whoever gave the step to give the next.
class CrowdActorAi_GetOffAircraft final : public CrowdActorAi {
public:
    static CrowdActorAi_GetOffAircraft* New(const CrowdRoute& leaveTerminalRoute);

    bool IsSuccess() const override { return _isReachRouteEnd; }
    void Tick() override;

private:
    void Init() override;

    Ref<const CrowdRoute> _leaveTerminalRoute;
    bool _isReachRouteEnd = false;
};

} // namespace AppLogic
