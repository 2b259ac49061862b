#pragma once

#include "sim/zones/DevZone.h"

namespace AppLogic {

/// The power yard. While the airport is young it shows a mark when power runs short.
class PowerZone final : public DevZone {
public:
    OptionalLink<SceneObject> NoPowerMark;
    float NoPowerHintThreshold = 0; // the share of the power in use from which the mark shows
    int NoPowerHintDisableThreshold = 0; // the generation from which it never does again

    template <class F> void Fields(F& f)
    {
        DevZone::Fields(f);
        FIELDS(f, NoPowerMark, NoPowerHintThreshold, NoPowerHintDisableThreshold);
    }

    void Init(DevZoneModel& model) override;

private:
    void Destroyed() override;
    void CheckPower();
    void StopWatchingPower();
};

} // namespace AppLogic
