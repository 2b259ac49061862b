#pragma once

#include "crowd/ai/CrowdActorAi.h"

#include <string>

namespace AppLogic {

class CrowdRoute;

/// Base of the steps that walk to a route and along it, and despawn their passenger at its end.
class LeavingStep : public CrowdActorAi {
public:
    bool IsSuccess() const override { return _owner == nullptr; }
    void Tick() override;

protected:
    /// Without a point to walk to, the passenger goes at once.
    void LeaveBy(const CrowdRoute* route);

private:
    void Vanish();
};

/// Leaves the map by one of the routes of a group.
class CrowdActorAi_Exit final : public LeavingStep {
public:
    static CrowdActorAi_Exit* New(std::string_view crowdRouteGroupId);

private:
    void Init() override;

    std::string _crowdRouteGroupId;
};

/// Leaves the map by the route into an aircraft.
class CrowdActorAi_BoardingExit final : public LeavingStep {
public:
    static CrowdActorAi_BoardingExit* New(const CrowdRoute& exitRoute);

private:
    void Init() override;

    Ref<const CrowdRoute> _exitRoute;
};

} // namespace AppLogic
