/*
 * Ties a zone in the scene to its model. Init binds the model and gathers the points and art below
 * the position child, and UpdateByModel then brings the level and state of the model to the art,
 * the objects for built zones and the countdown bubble. The update methods read the bound model,
 * so Init must come first.
 */
#include "sim/zones/DevZone.h"

#include "crowd/places/InteractionPoint.h"
#include "platform/core/Text.h"
#include "platform/scene/SceneObject.h"
#include "sim/SimManager.h"
#include "sim/zones/ArtControls.h"
#include "sim/zones/DevZoneBubble.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/Facility.h"
#include "ui/pages/UIManager.h"

#include <algorithm>

namespace AppLogic {

void DevZone::Init(DevZoneModel& model)
{
    // Only what is active at this moment is gathered, and just once. State art or particles that
    // become active later would not be reached by the updates.
    constexpr bool activeOnly = true;
    const SceneObject& content = DevZoneTransform();
    Bind(model, content, content.AllBelow<InteractionPoint>(activeOnly));
    _stateArts = content.AllBelow<ArtControlDevZoneState>(activeOnly);
    _reachMaxLvParticles = content.AllBelow<ArtControlReachMaxLvParticle>(activeOnly);
    // Comes last, since it needs both the bound model and the lists filled above.
    UpdateByModel();
}

void DevZone::OnExitLevelPre()
{
    if (DevZoneUpgradeTime* bubble = _upgradeTimeBubble.Get())
        UIManager::Instance().CloseWorldUI(*bubble, /*needAnim=*/false);
}

SceneObject& DevZone::DevZoneTransform() const
{
    SceneObject* child = Object().Child(PositionChildName);
    if (!child)
        throw std::runtime_error(Fill("{0} has no child \"{1}\"", Object().Path(), PositionChildName));
    return *child;
}

void DevZone::AddFacility(Facility& facility)
{
    const auto sortKey = [](const Facility* each) { return each->Model().SortOnUI(); };
    // A new facility goes behind those with an equal key, so ties keep the order of adding: a 2
    // added to 1, 2, 3 lands between 2 and 3. The key is read from the facility's model, which
    // must be there already.
    _facilities.insert(std::ranges::upper_bound(_facilities, sortKey(&facility), {}, sortKey), &facility);
}

int DevZone::GetMaxCrowdCount() const
{
    // A waiting zone is limited by the manager's stand count and not by its own points.
    if (RefModel().Info().Type == DevZoneType::Waiting)
        return SimManager::Instance().MaxStandCountCache();
    return InteractionPointOwner::GetMaxCrowdCount();
}

void DevZone::Selected()
{
    // A click does nothing while the zone has no model or the level isn't valid.
    if (HasModel() && SimManager::Instance().IsLevelValid())
        SimManager::Instance().SelectDevZone(RefModel());
}

void DevZone::UpdateByModel()
{
    for (ArtControlUpgradable* art : _upgradableArts)
        art->UpdateArt(RefModel().Level());
    UpdateArtStateControl();
    SetEnabledWhenBuilt(RefModel().CurrentState() == DevZoneState::Operational);
    UpdateUpgradeTimeBubble();
}

void DevZone::UpdateArtStateControl()
{
    const DevZoneState state = RefModel().CurrentState();
    const bool isUnlocked = RefModel().MeetNextLevelUnlockCondition();
    const bool hasUnlockBar = SimManager::Instance().GetUnlockProcessBarShowDevZoneID() == DevZoneId;
    // At most one of these is true. An unbuilt, locked zone gets CannotBuild, but none of the
    // three while it carries the unlock bar.
    const DevZoneProspects prospects{
        .CanBuild = state == DevZoneState::Unbuilt && isUnlocked,
        .CanUpgrade = state == DevZoneState::Operational && isUnlocked,
        .CannotBuild = state == DevZoneState::Unbuilt && !isUnlocked && !hasUnlockBar,
    };
    for (ArtControlDevZoneState* art : _stateArts)
        art->UpdateState(state, prospects);
}

void DevZone::UpdateUpgradeTimeBubble()
{
    if (!RefModel().IsUpgrading()) {
        if (_upgradeTimeBubble)
            _upgradeTimeBubble->SetVisible(false); // it closes itself
        // With the reference dropped, the next upgrade opens a new bubble.
        _upgradeTimeBubble.Reset();
        return;
    }
    // Opened once for each stretch of work; later updates during it reuse the bubble.
    if (!_upgradeTimeBubble) {
        WorldUIElement& bubble = UIManager::Instance().OpenWorldUI(WorldUIId::DevZoneUpgradeTime, DevZoneTransform());
        _upgradeTimeBubble = bubble.As<DevZoneUpgradeTime>();
        _upgradeTimeBubble->SetData(RefModel());
    }
    _upgradeTimeBubble->SetVisible(true);
}

void DevZone::PlayReachMaxLvParticle()
{
    for (ArtControlReachMaxLvParticle* particle : _reachMaxLvParticles)
        particle->Play();
}

} // namespace AppLogic
