#pragma once

#include "app/states/AppStateMachine.h"

namespace cfg {
enum class GameCurrencyType : int;
}

namespace AppLogic {

class DevZoneBuildPage;
class DevZoneModel;
class DevZoneOperatePage;

/// One zone on its build or operate page, with the camera held on it. `SimManager::SelectDevZone` leads here.
class SelectedDevZoneState final : public AppState {
public:
    struct StateParam : StateParamBase {
        AppLogic::DevZoneModel* DevZoneModel = nullptr;

        static StateParam& New(AppLogic::DevZoneModel& zone);
    };

    static SelectedDevZoneState& Get();

    const std::type_info* StateParamType() const override { return &typeid(StateParam); }

    // Each is none unless it is shown
    DevZoneModel* SelectedDevZone() const { return _selectedDevZone; }
    DevZoneBuildPage* RefBuildPage() const;
    DevZoneOperatePage* RefOperatePage() const;

    /// Shows another zone, or the same one on the page that now fits it, without leaving the state.
    void SwitchSelectedDevZone(DevZoneModel& zone);
    void OnSwitchSelectedDevZone(bool isLeft);
    /// Leads to where the missing currency can be had.
    void OnCurrencyRequirementGoTo(GameCurrencyType currencyType);

private:
    void OnActive(Activation& activation) override;
    void OnDeactivate(AppState&) override;
    StateParamBase* OnPushToStack() override;
    void OnRemoveFromStack(StateParamBase*) override;

    void ShowSelectedZone(bool isAnimated);
    void ClosePagesAndFreeCamera();

    DevZoneModel* _initSelectedDevZone = nullptr;
    DevZoneModel* _selectedDevZone = nullptr;
};

} // namespace AppLogic
