#pragma once

#include "crowd/ai/CrowdActorAi.h"

#include <string>

namespace AppLogic {

/// Walks a route of a group, and despawns its passenger at the end.
class CrowdActorAi_Exit final : public CrowdActorAi {
public:
    static CrowdActorAi_Exit* New(std::string_view crowdRouteGroupId);

    bool IsSuccess() const override { return _owner == nullptr; }
    void Tick() override;

private:
    void Init() override;
    void Vanish();

    std::string _crowdRouteGroupId;
};

} // namespace AppLogic
