#pragma once

#include "fleet/AircraftModel.h"
#include "fleet/ui/FleetPieces.h"
#include "platform/core/Curve.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/pictures/UiParticles.h"

namespace AppLogic {

/// Cargo counts only once the order board is open.
bool IsEquipmentUsable(AircraftEquipmentType equipmentType);
/// The figure that this equipment raises.
int AttributeOf(const AircraftAttributes& attributes, AircraftEquipmentType equipmentType);

/// One of the three equipments on the info page.
class AircraftFacilityBtn final : public Component {
public:
    Link<Button> btn;
    Link<Label> levelText, currAttributeText, nextAttributeText;
    Link<SceneObject> upgradeIcon, nextAttributeIcon, lockedPanel, selectedOutline;
    Curve upgradeAnimCurve;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, btn, levelText, currAttributeText, nextAttributeText);
        FIELDS(f, upgradeIcon, nextAttributeIcon, lockedPanel, selectedOutline, upgradeAnimCurve);
    }

    void UpdateState(const AircraftEquipmentModel& equipment, bool isSelected);
    void PlayUpgradeAnim();

private:
    TweenSlot _pop;
};

/// What can be done next with the selected equipment: a level, a star, or nothing.
class AircraftFacilityUpgradeBtn final : public Component {
public:
    Link<SceneObject> maxLevelTips, rankUpTips, facilityUpgradeCostInfoPanel;
    Link<Button> rankUpBtn, facilityUpgradeBtn;
    Link<GreyEffect> UpgradeGrey;
    Link<AircraftCostPanel> Costs;
    Link<UiParticles> objFXUIUILevelUp;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, maxLevelTips, rankUpTips, facilityUpgradeCostInfoPanel, rankUpBtn, facilityUpgradeBtn, Costs);
        FIELDS(f, UpgradeGrey, objFXUIUILevelUp);
    }

    void SetData(AircraftModel& aircraft, AircraftEquipmentType equipmentType);

private:
    void Created() override;
    void OnUpgradeBtnClick();

    AircraftModel* _aircraft = nullptr;
    AircraftEquipmentType _equipmentType{};
    TapStreak _streak;
};

} // namespace AppLogic
