#pragma once

#include "app/states/FeaturePageStates.h"
#include "platform/core/Ref.h"

namespace AppLogic {

class AirRouteLocationInfoPage;
struct AirRouteLocationModel;
struct AirRouteSlotModel;

/// The routes of the running map. No button leads here.
class AirRouteState final : public FeaturePageState {
public:
    static AirRouteState& Get();

    void OnBtnScheduleClick();
    void OnBtnChangeAirRouteLocationClick(const AirRouteSlotModel& slot);

private:
    void OnActive(Activation& activation) override;
    void OnDeactivate(AppState& targetState) override;
};

/// Choosing where one slot flies to.
class AirRouteLocationListState final : public FeaturePageState {
public:
    struct StateParam : StateParamBase {
        int TargetAirRouteSlotId = 0;

        static StateParam& New(const AirRouteSlotModel& slot);
    };

    static AirRouteLocationListState& Get();
    const std::type_info* StateParamType() const override { return &typeid(StateParam); }

    /// Pays the sign cost and goes back; a refusal is silent.
    void OnBtnAssignLocation(const AirRouteLocationModel& location);
    void HoldAirRouteLocationInfo(AirRouteLocationInfoPage& page);
    void ExitAirRouteLocationInfo();

private:
    void OnActive(Activation& activation) override;
    void OnDeactivate(AppState& targetState) override;
    StateParamBase* OnPushToStack() override;

    int _selectedSlotId = 0;
    Ref<AirRouteLocationInfoPage> _refAirRouteLocationInfoPage;
};

} // namespace AppLogic
