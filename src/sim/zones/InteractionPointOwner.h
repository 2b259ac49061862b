#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

#include <memory>
#include <string_view>
#include <vector>

namespace AppLogic {

class ArtControlUpgradable;
class ArtControlUpgradeParticle;
class DevZoneModel;
class GamePlayControlEnableWhenBuilt;
class InteractionPoint;
class InteractionPointContext;
class SimMainCameraFocusBox;
class SimObjectModel;

/// A zone or a facility in the scene: it offers its service points to the crowd, and keeps its art true to its model.
class InteractionPointOwner : public Component {
public:
    InteractionPointOwner();
    ~InteractionPointOwner() override;

    OptionalLink<SceneObject> UIBubbleRoot;

    template <class F> void Fields(F& f) { FIELDS(f, UIBubbleRoot); }

    /// False on an object whose id the map's tables lack. Nothing else may be asked of such a one.
    bool HasModel() const { return static_cast<bool>(_model); }
    SimObjectModel& Model() const { return *_model; }
    DevZoneModel& ZoneModel() const;

    // For the crowd
    const std::vector<InteractionPoint*>& GetInteractionPointList() const { return _interactionPointList; }
    InteractionPointContext& GetInteractionPointContext() const { return *_interactionPointContext; }
    int GetActiveInteractionPointCount() const;
    bool HasFreeInteractionPoint() const; // built, open and not full
    virtual float GetInteractionTime() const; // real seconds
    float GetInteractionTimeReduction() const;
    virtual int GetMaxCrowdCount() const;
    int GetMaxCrowdStandCount() const;
    float GetSatisfactionCashMultiple() const;
    int GetTotalSettlementAmount() const;
    SceneObject& GetUIBubbleRoot() const;
    virtual void OnInteractionPointStartUse() { }
    virtual void OnInteractionPointEndUse() { }

    // For the eye
    virtual void UpdateByModel() = 0;
    void PlayUpgradeParticle();
    SimMainCameraFocusBox* FocusBox() const { return _focusBox; } // may be none
    void GetHighLightArtObjs(std::vector<SceneObject*>& outList) const; // appends

protected:
    /// Takes the points, and the art controls and focus box that are active below `contentRoot`.
    void Bind(SimObjectModel& model, const SceneObject& contentRoot, std::vector<InteractionPoint*> points);
    void SetEnabledWhenBuilt(bool isBuilt);
    void PlayAnim(std::string_view clipName);

    std::vector<ArtControlUpgradable*> _upgradableArts;

private:
    Ref<SimObjectModel> _model;
    std::vector<InteractionPoint*> _interactionPointList;
    std::unique_ptr<InteractionPointContext> _interactionPointContext;
    std::vector<ArtControlUpgradeParticle*> _upgradeParticles;
    std::vector<GamePlayControlEnableWhenBuilt*> _enableWhenBuilt;
    SimMainCameraFocusBox* _focusBox = nullptr;
};

} // namespace AppLogic
