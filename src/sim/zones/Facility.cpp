/*
 * Joins a facility in the scene to its model, adds it to its zone's controller, and sets its art
 * by level and zone state.
 */
#include "sim/zones/Facility.h"

#include "crowd/places/InteractionPoint.h"
#include "platform/scene/SceneObject.h"
#include "sim/SimConfig.h"
#include "sim/SimManager.h"
#include "sim/zones/ArtControls.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/FacilityModel.h"

namespace AppLogic {

void Facility::Init(FacilityModel& model)
{
    // Must come first: the zone lookup and UpdateByModel both go through the model set here.
    Bind(model, Object(), Object().AllBelow<InteractionPoint>());
    if (DevZone* zone = OwnerDevZone())
        zone->AddFacility(*this);
    UpdateByModel();
}

FacilityModel& Facility::RefModel() const
{
    return static_cast<FacilityModel&>(Model());
}

DevZone* Facility::OwnerDevZone() const
{
    return ZoneModel().RefController();
}

float Facility::GetInteractionTime() const
{
    const FacilityType type = RefModel().Info().Type;
    const bool isOnMainRoad = type == FacilityType::CheckInCounter || type == FacilityType::SecurityCounter;
    // Other facilities keep their plain time; at a counter, a time of 4 and a factor of 0.5 give
    // 2.
    const float factor = isOnMainRoad ? SimManager::Instance().TargetLevelConfig().SimFlowAccelerate : 1;
    return InteractionPointOwner::GetInteractionTime() * factor;
}

void Facility::UpdateByModel()
{
    // While a built zone isn't operational this art is off, yet the switches below still follow
    // IsBuilt.
    for (ArtControlUpgradable* art : _upgradableArts) {
        if (ZoneModel().IsOperational())
            art->UpdateArt(Model().Level());
        else
            art->DisableAllArt();
    }
    SetEnabledWhenBuilt(Model().IsBuilt());
}

} // namespace AppLogic
