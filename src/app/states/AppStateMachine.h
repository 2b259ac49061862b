#pragma once

#include "app/Prelude.h"
#include "framework/states/StateMachine.h"

namespace AppLogic {

NAMED_ENUM(AppStateId, int, AppLaunchState, SimState, SimLevelSwitchState, Sim_EnterFromAppLaunchState,
    Sim_EnterFromLevelSwitchState, Sim_MainPageState, Sim_MainPageVudaState, Sim_SelectedDevZoneState,
    Sim_AircraftInfoPage, Sim_AircraftListPage, Sim_FlightScheduleState, Sim_DataStatisticsState, OfflineEarningsState,
    BattlePassSystemState, ChapterTaskSystemState, DoubleIncomePageState, GachaSystemState, OrderPageState,
    SettingPageState, ShopPageState, GoodsItemPopCommomPageState, SevenDaySignInState, OnlineDurationState,
    GrowthFundState, RankState, PlayerInfoState, AircraftExchangeState, EmployeeInfoState, TurntablePageState,
    GameLevelSwitchState, Sim_AirRouteState, Sim_AirRouteLocationListState, RatingHelpState, LostFoundPageState,
    NoviceThreeDaySignInPage);

using AppState = State<AppStateId>;

/// Decides which full-screen context the player is in. States own their pages.
class AppStateMachine {
public:
    /// Builds the machine and begins the launch.
    static void Init();

    /// Throws before `Init`; `Exists` asks.
    static StateMachine<AppStateId>& Instance();
    static bool Exists();
};

} // namespace AppLogic
