/*
 * Opens the page of the draw system that the config selects, and stops both presentations when the
 * state is deactivated. The slot groups also have a time limit: its event is heard only while the
 * state is active, and activation catches up on what was missed. Pages are closed separately, so
 * they can stay open while another state covers this one.
 */
#include "gacha/GachaSystemState.h"

#include "app/App.h"
#include "gacha/GachaConfig.h"
#include "gacha/boxes/GachaManagerV2.h"
#include "gacha/slotgroups/GachaManager.h"
#include "gacha/ui/GachaPage.h"
#include "gacha/ui/GachaPageV2.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

GachaSystemState& GachaSystemState::Get()
{
    return AppStateMachine::Instance().GetState<GachaSystemState>(AppStateId::GachaSystemState);
}

bool GachaSystemState::IsInCinematic()
{
    return App::Instance().GachaManagerV2().IsInCinematic() || App::Instance().GachaManager().IsInCinematic();
}

static void OpenBoxes()
{
    // A page that was open already shows old data, so it is updated instead.
    if (!UIManager::Instance().TryOpenPage(UIPageId::GachaPageV2))
        UIManager::Instance().GetPage<GachaPageV2>(UIPageId::GachaPageV2)->UpdateUI();
}

static void RefreshSlotGroup()
{
    // The manager handles the expiry first, so that the page then reads the new data.
    App::Instance().GachaManager().OnSlotGrpTimeRunOut();
    if (GachaPage* page = GachaPage::IfOpen())
        page->RefreshData();
}

static void OpenSlotGroups()
{
    if (UIManager::Instance().TryOpenPage(UIPageId::GachaPage))
        App::Instance().GachaManager().EnterGachaCinematicScene();
    else
        RefreshSlotGroup(); // its time may have run out while the state was covered
}

void GachaSystemState::OnActive(Activation& activation)
{
    ClearStateStack();
    if (GachaConfig::Instance().IsOpenV2System)
        OpenBoxes();
    else
        OpenSlotGroups();
    FeaturePageState::OnActive(activation);

    _subscriptions.Add<GachaSlotGroupTimeRunOutEvent>([](const GachaSlotGroupTimeRunOutEvent& runOut) {
        // A run-out during a presentation, or in a pool without the focus, doesn't refresh the
        // page.
        if (!IsInCinematic() && runOut.GachaPoolId == App::Instance().GachaManager().PlayerFocusedGachaPoolId())
            RefreshSlotGroup();
    });
}

void GachaSystemState::OnDeactivate(AppState& targetState)
{
    _subscriptions.Clear();
    // With no presentation running, the boxes' abort only clears a flag, so the config needn't be
    // asked.
    App::Instance().GachaManagerV2().AbortGachaCinematic();
    App::Instance().GachaManager().AbortGachaCinematic();
    FeaturePageState::OnDeactivate(targetState);
}

void GachaSystemState::ClosePages()
{
    using enum UIPageId;
    for (const UIPageId page :
        {GachaPopTipsPage, DailySpecialOffersPage, GachaPageV2, DataStatisticsPopTipsPage, GachaPage})
        UIManager::Instance().TryClosePage(page);
    // Opening the boxes' page enters no scene, so only the slot groups have one to leave here.
    if (!GachaConfig::Instance().IsOpenV2System)
        App::Instance().GachaManager().ExitGachaCinematicScene();
}

void GachaSystemState::OnAircraftExchangeBtnClick()
{
    StateMachine().GoTo(AppStateId::AircraftExchangeState, /*pushToStack=*/true);
}

void GachaSystemState::ClearStateStack()
{
    StateMachine().ClearStateStack(AppStateId::Sim_MainPageState);
}

} // namespace AppLogic
