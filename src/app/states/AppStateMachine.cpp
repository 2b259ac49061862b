/*
 * Builds the app's state machine, checks that it is complete and drives it from the frame loop.
 * Build describes the tree of states, Init stores the result and enters the launch state, and from
 * then on the machine is updated once in each pass of the inserted callback. Instance and Exists
 * both look at the same stored pointer, so the machine can be used as soon as Init has stored it.
 * The many includes are needed because Build names every state's class.
 */
#include "app/states/AppStateMachine.h"

#include "app/launch/AppLaunchState.h"
#include "app/states/FeatureJumps.h"
#include "app/states/MainPageState.h"
#include "app/states/SelectedDevZoneState.h"
#include "app/states/SimLevelSwitchState.h"
#include "app/states/SimState.h"
#include "fleet/routes/AirRouteStates.h"
#include "fleet/ui/FleetStates.h"
#include "framework/states/StateMachine.inl"
#include "gacha/GachaSystemState.h"
#include "liveops/battlepass/BattlePassSystemState.h"
#include "platform/core/RunState.h"
#include "platform/host/FrameLoop.h"
#include "platform/host/Host.h"

// These explicit instantiations generate the members of both templates for AppStateId in this
// file, which is why StateMachine.inl is included above.
template class Vornet::State<AppLogic::AppStateId>;
template class Vornet::StateMachine<AppLogic::AppStateId>;

namespace AppLogic {

namespace {

using Machine = std::unique_ptr<StateMachine<AppStateId>>;

Machine Build()
{
    using Id = AppStateId;
    // clang-format off
    return StateMachine<AppStateId>::BeginBuild()
        .State<AppLaunchState>(Id::AppLaunchState)
        .State<SimLevelSwitchState>(Id::SimLevelSwitchState)
        .State<SimState>(Id::SimState)
        .BeginSubStates()
            .State<Sim_EnterFromAppLaunchState>(Id::Sim_EnterFromAppLaunchState)
            .State<Sim_EnterFromLevelSwitchState>(Id::Sim_EnterFromLevelSwitchState)
            .State<MainPageState>(Id::Sim_MainPageState)
            .BeginSubStates()
                .State<MainPageVudaState>(Id::Sim_MainPageVudaState)
            .EndSubStates()
            .State<SelectedDevZoneState>(Id::Sim_SelectedDevZoneState)
            .State<AircraftInfoPageState>(Id::Sim_AircraftInfoPage)
            .State<AircraftListPageState>(Id::Sim_AircraftListPage)
            .State<FlightScheduleState>(Id::Sim_FlightScheduleState)
            .State<DataStatisticsState>(Id::Sim_DataStatisticsState)
            .State<OfflineEarningsState>(Id::OfflineEarningsState)
            .State<BattlePassSystemState>(Id::BattlePassSystemState)
            .State<ChapterTaskSystemState>(Id::ChapterTaskSystemState)
            .State<DoubleIncomePageState>(Id::DoubleIncomePageState)
            .State<GachaSystemState>(Id::GachaSystemState)
            .State<OrderPageState>(Id::OrderPageState)
            .State<SettingPageState>(Id::SettingPageState)
            .State<ShopPageState>(Id::ShopPageState)
            .State<GoodsItemPopCommomPageState>(Id::GoodsItemPopCommomPageState)
            .State<SevenDaySignInDayState>(Id::SevenDaySignInState)
            .State<OnlineDurationState>(Id::OnlineDurationState)
            .State<GrowthFundSystemState>(Id::GrowthFundState)
            .State<RankState>(Id::RankState)
            .State<PlayerInfoState>(Id::PlayerInfoState)
            .State<AircraftExchangeState>(Id::AircraftExchangeState)
            .State<TurntablePageState>(Id::TurntablePageState)
            .State<EmployeeInfoState>(Id::EmployeeInfoState)
            .State<GameLevelSwitchState>(Id::GameLevelSwitchState)
            .State<AirRouteState>(Id::Sim_AirRouteState)
            .State<AirRouteLocationListState>(Id::Sim_AirRouteLocationListState)
            .State<RatingHelpState>(Id::RatingHelpState)
            .State<LostFoundPageState>(Id::LostFoundPageState)
            .State<NoviceThreeDaySignInPageState>(Id::NoviceThreeDaySignInPage)
        .EndSubStates()
        .EndBuild(Id::Sim_MainPageState);
    // clang-format on
}

} // namespace

void AppStateMachine::Init()
{
    // The machine is put in its shared place first, because the GoTo below already fetches it
    // through Instance.
    Machine& machine = RunState<Machine>() = Build();
    // Checks each value of the enum, so an id added without a line in Build stops the start with
    // its name rather than failing later, when something goes to that state.
    for (const AppStateId id : ValuesOf<AppStateId>()) {
        if (!machine->FindState(id))
            throw std::logic_error("AppStateMachine builds no state for " + ToString(id));
    }
    // The launch state is entered without being pushed to the stack, and before the first update
    // is registered.
    Instance().GoTo(AppStateId::AppLaunchState, /*pushToStack=*/false);
    // The callback captures nothing and asks Instance each time, so it holds no reference to the
    // machine that could go stale.
    Host::Current().FrameLoop().InsertAfter(Phase::Update, "AppStateMachine", [] {
        Instance().Update();
        // Temporary parameters are recycled after the update, so the states can still read them
        // during it. A state that needs one for longer should keep its own copy.
        StateParamPool::RecycleTempStateParam();
    });
}

StateMachine<AppStateId>& AppStateMachine::Instance()
{
    // The throw turns a call made too early into a clear error; code that may run before Init
    // should ask Exists first.
    if (!Exists())
        throw std::logic_error("AppStateMachine is asked for before Init");
    return *RunState<Machine>();
}

bool AppStateMachine::Exists()
{
    return RunState<Machine>() != nullptr;
}

} // namespace AppLogic
