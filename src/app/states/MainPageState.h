#pragma once

#include "app/states/AppStateMachine.h"

namespace cfg {
struct EmployeeActorInfo;
}

namespace AppLogic {

/// The main page and the top bar over the map; every way back ends here.
class MainPageState final : public AppState {
public:
    static MainPageState& Get();

    /// Whether a page covers the map. Those of the main page and of rooms leave it free.
    static bool IsMapCovered();
    /// Nothing lies over the main page, nor is about to.
    static bool IsUndisturbed();

    void OnBtnAircraftClick();
    void OnBtnScheduleClick();
    void OnBtnShopClick();
    void OnBtnGachaClick();
    void OnSettingBtnClick();
    void OnBtnLevelSwitchClick();
    void OnBtnOrderClick();
    void OnBtnDataStatisticClick();
    void OnBtnDoubleIncomeClick();
    void OnBtnSevenDaySignInClick();
    void OnBtnGrowthFundClick();
    void OnBtnRankClick();
    void OnBtnOnlineDurationClick();
    void OnBtnTurntableClick();
    void OnBtnEmployeeInfoClick(const EmployeeActorInfo& employee);
    void OnBtnNoviceThreeDaySignInClick();

private:
    void OnActive(Activation& activation) override;
    void OnDeactivate(AppState& targetState) override;
    void OnUpdate() override;

    float _currentVudaTime = 0;
    float _hintUpdateTimer = 0;
};

/// Active once the player has stayed on the main page for two seconds.
class MainPageVudaState final : public AppState {
    void OnActive(Activation&) override { }
    void OnDeactivate(AppState&) override { }
};

} // namespace AppLogic
