#pragma once

#include "app/states/FeaturePageStates.h"

namespace AppLogic {

class DevZoneModel;

// The states whose pages have buttons that lead on to another feature.

class AircraftInfoPageState final : public FeaturePageState {
public:
    void OnBtnClickEditFlightSchedule();
    void OnBtnUnlockClick() { JumpToGachaSystem(); }
    void JumpToGachaSystem();
    void JumpToOrderPage(); // the caller checks that the order board is unlocked
};

class FlightScheduleState final : public FeaturePageState {
public:
    void OnToBuildPageBtnPressed(DevZoneModel& terminal);
    void OnBtnGoClick();
};

class OrderPageState final : public GuardedPageState<AppStateId::OrderPageState> {
public:
    void OnBtnOrderAssistantRedirect();
};

class TurntablePageState final : public GuardedPageState<AppStateId::TurntablePageState> {
public:
    void OnBtnTicketPackClick(); // nothing unless the pack is in the catalogue
};

class AirRouteState final : public FeaturePageState {
public:
    void OnBtnScheduleClick();
};

} // namespace AppLogic
