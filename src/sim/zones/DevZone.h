#pragma once

#include "platform/ui/controls/Pointer.h"
#include "sim/zones/InteractionPointOwner.h"

namespace AppLogic {

class ArtControlDevZoneState;
class ArtControlReachMaxLvParticle;
class DevZoneUpgradeTime;
class Facility;

/// A zone in the scene. Its own points and art lie below its position child; its facilities lie beside that child.
class DevZone : public InteractionPointOwner, public Selectable {
public:
    static constexpr std::string_view PositionChildName = "区域位置";

    int DevZoneId = 0;
    OptionalLink<SceneObject> StarDropTransform;

    template <class F> void Fields(F& f)
    {
        InteractionPointOwner::Fields(f);
        FIELDS(f, DevZoneId, StarDropTransform);
    }

    virtual void Init(DevZoneModel& model);
    void OnExitLevelPre();

    DevZoneModel& RefModel() const { return ZoneModel(); }
    SceneObject& DevZoneTransform() const; // the position child; throws without one
    const std::vector<Facility*>& FacilitieList() const { return _facilities; } // in the order of the pages
    void AddFacility(Facility& facility);

    int GetMaxCrowdCount() const override;
    void Selected() override;

    void UpdateByModel() override;
    void UpdateArtStateControl();
    void PlayReachMaxLvParticle();
    void PlayZoneUpgradeAnim() { PlayAnim("ZoneUpgradeAnim"); }

private:
    void UpdateUpgradeTimeBubble();

    std::vector<Facility*> _facilities;
    std::vector<ArtControlDevZoneState*> _stateArts;
    std::vector<ArtControlReachMaxLvParticle*> _reachMaxLvParticles;
    Ref<DevZoneUpgradeTime> _upgradeTimeBubble;
};

} // namespace AppLogic
