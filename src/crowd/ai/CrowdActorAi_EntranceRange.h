#pragma once

#include "crowd/ai/CrowdActorAi.h"

namespace AppLogic {

class EntranceRange;

/// Walks into an entrance volume and waits there.
class CrowdActorAi_EntranceRange final : public CrowdActorAi {
public:
    // For its node, while nobody takes the passenger. `New` clears them.
    bool IsRetrying = false;
    float RetryTime = 0; // seconds left
    float RetryTimeCount = 0; // seconds since the last try

    /// With `isEnterRangeEnd` the walk ends as soon as the passenger is inside.
    static CrowdActorAi_EntranceRange* New(const EntranceRange& entranceRange, bool isEnterRangeEnd, float waitTime);

    bool IsSuccess() const override;
    void Tick() override;

private:
    void Init() override;
    void OnStop() override;

    Ref<const EntranceRange> _target;
    bool _isEnterRangeEnd = false;
    float _waitTime = 0;
};

} // namespace AppLogic
