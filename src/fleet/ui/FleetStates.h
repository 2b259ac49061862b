#pragma once

#include "app/states/FeaturePageStates.h"

namespace AppLogic {

class AircraftModel;
struct FlightSchedulePageTerminalModel;

class AircraftInfoPageState final : public FeaturePageState {
public:
    struct StateParam : StateParamBase {
        AircraftModel* Aircraft = nullptr;

        static StateParam& New(AircraftModel& aircraft);
    };

    static AircraftInfoPageState& Get();
    const std::type_info* StateParamType() const override { return &typeid(StateParam); }

    /// The aircraft on its page, for as long as that shows or lies below another.
    AircraftModel* UIFocusAircraft() const;
    void LeafTo(AircraftModel& aircraft);

    void OnBtnClickEditFlightSchedule();
    void OnBtnUnlockClick() { JumpToGachaSystem(); }
    void JumpToGachaSystem();
    void JumpToOrderPage(); // the caller checks that the order board is unlocked

private:
    void OnActive(Activation& activation) override;
    StateParamBase* OnPushToStack() override;

    AircraftModel* _aircraft = nullptr;
};

class AircraftListPageState final : public FeaturePageState {
public:
    static AircraftListPageState& Get();

    void OnBtnClick(AircraftModel& aircraft);

private:
    void OnActive(Activation& activation) override;
    void OnDeactivate(AppState& targetState) override;

    int _lastDataIndex = 0;
};

class FlightScheduleState final : public FeaturePageState {
public:
    static FlightScheduleState& Get();

    void OnBtnSlotClick(AircraftModel& aircraft);
    void OnToBuildPageBtnPressed(const FlightSchedulePageTerminalModel& terminal);
    void OnBtnGoClick();

private:
    void OnActive(Activation& activation) override;
};

} // namespace AppLogic
