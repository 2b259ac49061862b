#pragma once

#include "framework/messages/Listening.h"
#include "sim/pages/AdEventBtnDevZoneUpgradeAcc.h"
#include "sim/pages/DevZonePage.h"

namespace Platform {
class SoundSource;
}

namespace AppLogic {

/// The sheet of a zone that doesn't work: what building it takes, or how the work is getting on.
class DevZoneBuildPage final : public Listening<DevZonePage> {
public:
    Link<Button> btnClose;
    Link<Picture> imgDevZoneTitleIcon, imgDevZoneIcon;
    Link<Label> tmpDevZoneName, tmpDevZoneLevel, tmpDevZoneDesc;

    // Before the work
    Link<SceneObject> goRequirementUnit;
    Link<SceneObject> goRequirementUnitDevZoneLevelNeed, goRequirementUnitElectricity, goRequirementUnitTimeNeed;
    Link<Picture> imgRequirementUnitDevZoneIcon;
    Link<Label> tmpRequirementValueDevZoneLevel, tmpRequirementValueElectricity, tmpRequirementValueTimeNeed;
    Link<Button> btnBuild;
    Link<Picture> imgBuildCostType;
    Link<Label> tmpBuildCostValue;

    // During the work
    Link<SceneObject> goUpgradeProgressBar;
    Link<Label> tmpDevZoneName_UpgradeProgress, tmpUpgradeTo, tmpUpgradeTimeLeft;
    Link<Picture> imgProgressFill;
    Link<AdEventBtnDevZoneUpgradeAcc> btnDevZoneUpgradeAcc;
    Link<Button> btnForceCompelete;
    Link<Label> tmpForceCompeleteCostValue;

    template <class F> void Fields(F& f)
    {
        DevZonePage::Fields(f);
        FIELDS(f, btnClose, imgDevZoneTitleIcon, imgDevZoneIcon, tmpDevZoneName, tmpDevZoneLevel, tmpDevZoneDesc,
            goRequirementUnit, goRequirementUnitDevZoneLevelNeed, goRequirementUnitElectricity,
            goRequirementUnitTimeNeed, imgRequirementUnitDevZoneIcon, tmpRequirementValueDevZoneLevel,
            tmpRequirementValueElectricity, tmpRequirementValueTimeNeed, btnBuild, imgBuildCostType, tmpBuildCostValue,
            goUpgradeProgressBar, tmpDevZoneName_UpgradeProgress, tmpUpgradeTo, tmpUpgradeTimeLeft, imgProgressFill,
            btnDevZoneUpgradeAcc, btnForceCompelete, tmpForceCompeleteCostValue);
    }

    void SetData(DevZoneModel& zone);
    void RefreshData();

    SimObjectModel* SelectedModel() const override;

protected:
    void Created() override;
    void Enabled() override;
    void Update() override;
    void OnCloseBefore() override;

private:
    void ShowWork(DevZoneModel& zone);
    void ShowProgress(const DevZoneModel& zone);
    void ShowNeeds(const DevZoneModel& zone);
    void RefreshPurchase();
    void SetBuildingSound(bool isHeard);

    void OnClick_Build();
    void OnClick_Accelerate() const;
    void OnClick_ForceCompelete() const;

    Ref<SoundSource> _buildingAudioSource;
    TweenSlot _soundFade;
    bool _isSoundHeard = false;
};

} // namespace AppLogic
