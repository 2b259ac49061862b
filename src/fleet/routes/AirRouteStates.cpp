/*
 * Two app states: one shows the routes, the other picks a destination for one slot. The first
 * pushes itself onto the stack when a button leads on, so that reverting comes back to it. The
 * slot's id travels in a StateParam to _selectedSlotId, which the assignment uses, and a
 * successful assignment reverts to the previous state.
 */
#include "fleet/routes/AirRouteStates.h"

#include "app/App.h"
#include "app/states/StateParams.h"
#include "fleet/routes/AirRouteLocationPages.h"
#include "fleet/routes/AirRouteManager.h"
#include "fleet/routes/AirRoutePage.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

AirRouteState& AirRouteState::Get()
{
    return AppStateMachine::Instance().GetState<AirRouteState>(AppStateId::Sim_AirRouteState);
}

void AirRouteState::OnActive(Activation& activation)
{
    // Coming back by a revert, the page opens without its animation.
    UIManager::Instance().OpenPage(UIPageId::AirRoutePage, /*needAnim=*/!activation.FromRevert);
    FeaturePageState::OnActive(activation);
}

void AirRouteState::OnDeactivate(AppState& targetState)
{
    // Edit mode ends before the base class deactivates. The page may be absent, and then there is
    // nothing to end.
    if (auto* page = UIManager::Instance().GetPage<AirRoutePage>(UIPageId::AirRoutePage))
        page->OnExitByStateChange();
    FeaturePageState::OnDeactivate(targetState);
}

void AirRouteState::OnBtnScheduleClick()
{
    StateMachine().GoTo(AppStateId::Sim_FlightScheduleState, /*pushToStack=*/true);
}

void AirRouteState::OnBtnChangeAirRouteLocationClick(const AirRouteSlotModel& slot)
{
    auto& target = AirRouteLocationListState::StateParam::New(slot);
    StateMachine().GoTo(AppStateId::Sim_AirRouteLocationListState, /*pushToStack=*/true, target);
}

AirRouteLocationListState::StateParam& AirRouteLocationListState::StateParam::New(const AirRouteSlotModel& slot)
{
    return TemporaryParam(&StateParam::TargetAirRouteSlotId, slot.Id);
}

AirRouteLocationListState& AirRouteLocationListState::Get()
{
    return AppStateMachine::Instance().GetState<AirRouteLocationListState>(AppStateId::Sim_AirRouteLocationListState);
}

void AirRouteLocationListState::OnActive(Activation& activation)
{
    // Set before the base class activates, so that what it starts can already rely on the slot.
    _selectedSlotId = activation.Param<StateParam>().TargetAirRouteSlotId;
    FeaturePageState::OnActive(activation);
}

void AirRouteLocationListState::OnDeactivate(AppState& targetState)
{
    FeaturePageState::OnDeactivate(targetState);
    ExitAirRouteLocationInfo();
}

StateParamBase* AirRouteLocationListState::OnPushToStack()
{
    // Keeps the slot's id while the state lies on the stack, in the type that OnActive reads.
    return &PersistentParam(&StateParam::TargetAirRouteSlotId, _selectedSlotId);
}

void AirRouteLocationListState::OnBtnAssignLocation(const AirRouteLocationModel& location)
{
    if (!IsActive())
        return;
    App::Instance().AirRouteManager().StartAssignAirRouteLocation(
        _selectedSlotId, location.Id(), /*isPayByAds=*/false, [this](bool isAssigned) {
            // After a refusal the list stays open for another choice.
            if (isAssigned)
                StateMachine().RevertToPreviousState();
        });
}

void AirRouteLocationListState::HoldAirRouteLocationInfo(AirRouteLocationInfoPage& page)
{
    _refAirRouteLocationInfoPage = &page;
}

void AirRouteLocationListState::ExitAirRouteLocationInfo()
{
    // The reference is emptied before Close, so a second call finds no page and does nothing.
    if (AirRouteLocationInfoPage* page = std::exchange(_refAirRouteLocationInfoPage, {}).Get())
        page->Close();
}

} // namespace AppLogic
