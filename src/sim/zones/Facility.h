#pragma once

#include "sim/zones/InteractionPointOwner.h"

namespace AppLogic {

class DevZone;
class FacilityModel;

/// A facility in the scene, with its points and art below it.
class Facility : public InteractionPointOwner {
public:
    int FacilityId = 0;

    template <class F> void Fields(F& f)
    {
        InteractionPointOwner::Fields(f);
        FIELDS(f, FacilityId);
    }

    virtual void Init(FacilityModel& model);

    FacilityModel& RefModel() const;
    DevZone* OwnerDevZone() const; // none when the scene lacks its zone

    float GetInteractionTime() const override;

    void UpdateByModel() override;
    void PlayFacilityUpgradeAnim() { PlayAnim("FacilityUpgradeAnim"); }
};

} // namespace AppLogic
