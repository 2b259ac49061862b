#include "fleet/ui/FleetStates.h"

#include "app/App.h"
#include "app/states/StateParams.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "fleet/ui/AircraftInfoPage.h"
#include "fleet/ui/AircraftListPage.h"
#include "fleet/ui/FlightSchedulePage.h"
#include "sim/SimManager.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {
namespace {

void PushInfoOf(AircraftModel& aircraft)
{
    AppStateMachine::Instance().GoTo(
        AppStateId::Sim_AircraftInfoPage, /*pushToStack=*/true, AircraftInfoPageState::StateParam::New(aircraft));
}

} // namespace

AircraftInfoPageState::StateParam& AircraftInfoPageState::StateParam::New(AircraftModel& aircraft)
{
    return TemporaryParam(&StateParam::Aircraft, &aircraft);
}

AircraftInfoPageState& AircraftInfoPageState::Get()
{
    return AppStateMachine::Instance().GetState<AircraftInfoPageState>(AppStateId::Sim_AircraftInfoPage);
}

AircraftModel* AircraftInfoPageState::UIFocusAircraft() const
{
    return IsActive() || StateMachine().IsInStateStack(StateId()) ? _aircraft : nullptr;
}

void AircraftInfoPageState::LeafTo(AircraftModel& aircraft)
{
    _aircraft = &aircraft;
    App::Instance().AircraftManager().SetAircraftInfoChecked(aircraft.Id);
}

void AircraftInfoPageState::OnActive(Activation& activation)
{
    LeafTo(*activation.Param<StateParam>().Aircraft);
    // The page leafs through the list below it, which a lower sheet may have closed.
    if (activation.FromRevert && StateMachine().IsInStateStack(AppStateId::Sim_AircraftListPage))
        UIManager::Instance().TryOpenPage(UIPageId::AircraftListPage, /*needAnim=*/false);
    UIPage& page = UIManager::Instance().OpenPage(UIPageId::AircraftInfoPage, /*needAnim=*/!activation.FromRevert);
    page.As<AircraftInfoPage>().SetData(*_aircraft);
    FeaturePageState::OnActive(activation);
}

StateParamBase* AircraftInfoPageState::OnPushToStack()
{
    return &PersistentParam(&StateParam::Aircraft, _aircraft);
}

void AircraftInfoPageState::OnBtnClickEditFlightSchedule()
{
    StateMachine().GoTo(AppStateId::Sim_FlightScheduleState, /*pushToStack=*/true);
}

void AircraftInfoPageState::JumpToGachaSystem()
{
    StateMachine().GoTo(AppStateId::GachaSystemState, /*pushToStack=*/false);
}

void AircraftInfoPageState::JumpToOrderPage()
{
    StateMachine().GoTo(AppStateId::OrderPageState, /*pushToStack=*/false);
}

AircraftListPageState& AircraftListPageState::Get()
{
    return AppStateMachine::Instance().GetState<AircraftListPageState>(AppStateId::Sim_AircraftListPage);
}

void AircraftListPageState::OnActive(Activation& activation)
{
    if (!activation.FromRevert)
        _lastDataIndex = 0;
    const auto prepare = [&](UIPage& page) {
        if (!activation.FromRevert)
            page.As<AircraftListPage>().StartOver();
    };
    if (!UIManager::Instance().TryOpenPage(UIPageId::AircraftListPage, /*needAnim=*/true, /*isModal=*/false, prepare))
        AircraftListPage::IfOpen()->RefreshData();
    AircraftListPage::IfOpen()->JumpToGridYIndex(_lastDataIndex);
    FeaturePageState::OnActive(activation);
    App::Instance().AircraftManager().CloseUIHintState();
}

void AircraftListPageState::OnDeactivate(AppState& targetState)
{
    if (const AircraftListPage* page = AircraftListPage::IfOpen())
        _lastDataIndex = page->GetGridAircraftProcess();
    FeaturePageState::OnDeactivate(targetState);
}

void AircraftListPageState::OnBtnClick(AircraftModel& aircraft)
{
    PushInfoOf(aircraft);
}

FlightScheduleState& FlightScheduleState::Get()
{
    return AppStateMachine::Instance().GetState<FlightScheduleState>(AppStateId::Sim_FlightScheduleState);
}

void FlightScheduleState::OnActive(Activation& activation)
{
    UIManager& ui = UIManager::Instance();
    auto* covered = ui.GetPage<FlightSchedulePage>(UIPageId::FlightSchedulePage);
    if (covered && activation.FromRevert) {
        covered->RefreshAll(); // aircraft or terminals may have changed above it
    } else {
        ui.OpenPage(UIPageId::FlightSchedulePage, /*needAnim=*/true, /*isModal=*/false, [&](UIPage& page) {
            if (!activation.FromRevert)
                page.As<FlightSchedulePage>().SetData(
                    App::Instance().FlightScheduleManager().CurrentSimLevelScheduleModel());
        });
    }
    FeaturePageState::OnActive(activation);
}

void FlightScheduleState::OnBtnSlotClick(AircraftModel& aircraft)
{
    PushInfoOf(aircraft);
}

void FlightScheduleState::OnToBuildPageBtnPressed(const FlightSchedulePageTerminalModel& terminal)
{
    App::Instance().SimManager().SelectDevZone(*terminal.DevZoneModel, /*facilityId=*/-1, /*pushToStack=*/true);
}

void FlightScheduleState::OnBtnGoClick()
{
    StateMachine().GoTo(AppStateId::GachaSystemState, /*pushToStack=*/false);
}

} // namespace AppLogic
