/*
 * Links a scene object to its model in both directions and answers the crowd's questions from that
 * model. Bind has to run first, since the figures are read through the model on each call and no
 * copy is kept here. The points and art controls, by contrast, are gathered once in Bind and
 * reused by the later calls.
 */
#include "sim/zones/InteractionPointOwner.h"

#include "crowd/places/InteractionPoint.h"
#include "crowd/places/InteractionPointContext.h"
#include "platform/scene/SceneObject.h"
#include "sim/camera/SimMainCameraFocusBox.h"
#include "sim/zones/ArtControls.h"
#include "sim/zones/DevZoneModel.h"
#include "ui/widgets/SimpleAnimation.h"

#include <algorithm>

namespace AppLogic {

InteractionPointOwner::InteractionPointOwner() : _interactionPointContext(std::make_unique<InteractionPointContext>())
{
}

// Defined here because the header only declares InteractionPointContext, and unique_ptr needs the
// complete type to delete it.
InteractionPointOwner::~InteractionPointOwner() = default;

void InteractionPointOwner::Bind(
    SimObjectModel& model, const SceneObject& contentRoot, std::vector<InteractionPoint*> points)
{
    _model = model;
    model.SetControllerRef(*this);
    _interactionPointList = std::move(points);
    // The context receives this owner, so the model and the points are set before it.
    _interactionPointContext->Init(*this);

    // Controls that are inactive at this moment are left out of the lists, and switching them on
    // later doesn't add them.
    constexpr bool activeOnly = true;
    _upgradableArts = contentRoot.AllBelow<ArtControlUpgradable>(activeOnly);
    _upgradeParticles = contentRoot.AllBelow<ArtControlUpgradeParticle>(activeOnly);
    _enableWhenBuilt = contentRoot.AllBelow<GamePlayControlEnableWhenBuilt>(activeOnly);
    _focusBox = contentRoot.FirstBelow<SimMainCameraFocusBox>(activeOnly);
}

DevZoneModel& InteractionPointOwner::ZoneModel() const
{
    return _model->OwnerDevZoneModel();
}

int InteractionPointOwner::GetActiveInteractionPointCount() const
{
    // Counted anew each time, as points can start or stop working after Bind.
    return static_cast<int>(std::ranges::count_if(_interactionPointList, &Component::IsWorking));
}

bool InteractionPointOwner::HasFreeInteractionPoint() const
{
    // For a facility all three matter: an operational zone may hold one still at level 0, and a
    // built one may be full.
    return ZoneModel().IsOperational() && _model->IsBuilt() && _interactionPointContext->CanEnter();
}

float InteractionPointOwner::GetInteractionTime() const
{
    return _model->InteractionTime;
}

float InteractionPointOwner::GetInteractionTimeReduction() const
{
    return _model->InteractionTimeReduction;
}

int InteractionPointOwner::GetMaxCrowdCount() const
{
    return _model->MaxCrowdCount;
}

int InteractionPointOwner::GetMaxCrowdStandCount() const
{
    return _model->MaxCrowdStandCount;
}

float InteractionPointOwner::GetSatisfactionCashMultiple() const
{
    // A facility has no multiple of its own in use here: it takes the value stored in its zone,
    // without evaluating it anew.
    return ZoneModel().CurrCashMultiple;
}

int InteractionPointOwner::GetTotalSettlementAmount() const
{
    return _model->GetTotalSettlementAmount();
}

SceneObject& InteractionPointOwner::GetUIBubbleRoot() const
{
    return UIBubbleRoot ? *UIBubbleRoot : Object();
}

void InteractionPointOwner::SetEnabledWhenBuilt(bool isBuilt)
{
    // The switches go first, because they can change which points are active and the capacity is
    // worked out from the result.
    for (GamePlayControlEnableWhenBuilt* control : _enableWhenBuilt)
        control->Set(isBuilt);
    _model->EvaluateProperties_CrowdCapacity(); // it may be the number of active points
}

void InteractionPointOwner::PlayUpgradeParticle()
{
    for (ArtControlUpgradeParticle* particle : _upgradeParticles)
        particle->Play();
}

void InteractionPointOwner::PlayAnim(std::string_view clipName)
{
    // An object without this component simply plays nothing.
    if (auto* animation = Object().Get<SimpleAnimation>())
        animation->Play(clipName);
}

void InteractionPointOwner::GetHighLightArtObjs(std::vector<SceneObject*>& outList) const
{
    for (const ArtControlUpgradable* control : _upgradableArts) {
        // Controls without highlight art are skipped, so this adds no null to the list.
        if (SceneObject* art = control->ArtUsedForHighlight())
            outList.push_back(art);
    }
}

} // namespace AppLogic
