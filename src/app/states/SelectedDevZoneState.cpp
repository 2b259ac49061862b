#include "app/states/SelectedDevZoneState.h"

#include "app/App.h"
#include "app/states/FeatureJumps.h"
#include "app/states/FeaturePages.h"
#include "app/states/StateParams.h"
#include "config/enums/CurrencyEnums.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/pages/DevZoneBuildPage.h"
#include "sim/pages/DevZoneOperatePage.h"
#include "sim/zones/DevZoneModel.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

namespace {

UIManager& Pages()
{
    return App::Instance().UIManager();
}

SimMainCamera& MapCamera()
{
    return *App::Instance().SimManager().MainCamera;
}

template <class Page> void ShowOn(UIPageId pageId, UIPageId otherPageId, DevZoneModel& zone, bool isAnimated)
{
    const auto* shown = Pages().GetPage<Page>(pageId);
    if (shown && shown->RefDevZoneModel == &zone)
        return;

    Pages().TryClosePage(otherPageId, /*needAnim=*/false);
    Pages().OpenPage(pageId, isAnimated).As<Page>().SetData(zone);
}

int ShopCategoryOf(GameCurrencyType currencyType)
{
    if (currencyType == GameCurrencyType::Cash)
        return ShopCategory::Cash;
    return currencyType == GameCurrencyType::Diamond ? ShopCategory::Diamonds : ShopCategory::Packs;
}

} // namespace

SelectedDevZoneState::StateParam& SelectedDevZoneState::StateParam::New(AppLogic::DevZoneModel& zone)
{
    return TemporaryParam(&StateParam::DevZoneModel, &zone);
}

SelectedDevZoneState& SelectedDevZoneState::Get()
{
    return AppStateMachine::Instance().GetState<SelectedDevZoneState>(AppStateId::Sim_SelectedDevZoneState);
}

DevZoneBuildPage* SelectedDevZoneState::RefBuildPage() const
{
    return Pages().GetPage<DevZoneBuildPage>(UIPageId::DevZoneBuildPage);
}

DevZoneOperatePage* SelectedDevZoneState::RefOperatePage() const
{
    return Pages().GetPage<DevZoneOperatePage>(UIPageId::DevZoneOperatePage);
}

void SelectedDevZoneState::OnActive(Activation& activation)
{
    DevZoneModel& zone = *activation.Param<StateParam>().DevZoneModel;
    // Chosen anew while it waits on the stack: closing must not lead back to that entry.
    if (!activation.FromRevert && StateMachine().IsInStateStack(StateId()))
        StateMachine().ClearStateStack(AppStateId::Sim_MainPageState);

    if (_selectedDevZone) {
        // It has waited below another state with its page open and the camera held; the zone's work may have ended.
        SwitchSelectedDevZone(zone);
        if (DevZoneOperatePage* operatePage = RefOperatePage())
            operatePage->RefreshData();
        else if (DevZoneBuildPage* buildPage = RefBuildPage())
            buildPage->RefreshData();
    } else {
        _initSelectedDevZone = _selectedDevZone = &zone;
        MapCamera().PushCameraState();
        MapCamera().SetDisableMoves(true);
        ShowSelectedZone(/*isAnimated=*/true);
    }
    FeaturePage::CloseCovered();
    TreatTopBar(TopBar::OpenAnimatedIfClosed);
}

void SelectedDevZoneState::OnDeactivate(AppState&)
{
    if (!StateMachine().IsInStateStack(StateId()))
        ClosePagesAndFreeCamera();
}

StateParamBase* SelectedDevZoneState::OnPushToStack()
{
    return &PersistentParam(&StateParam::DevZoneModel, _selectedDevZone);
}

void SelectedDevZoneState::OnRemoveFromStack(StateParamBase*)
{
    if (!IsActive())
        ClosePagesAndFreeCamera();
}

void SelectedDevZoneState::ClosePagesAndFreeCamera()
{
    Pages().TryClosePage(UIPageId::DevZoneBuildPage);
    Pages().TryClosePage(UIPageId::DevZoneOperatePage);

    // After a walk through the zones the camera stays where it has come to, and only zooms out.
    const bool hasSwitched = _selectedDevZone != _initSelectedDevZone;
    MapCamera().PopCameraState(/*keepCurrentOffset=*/hasSwitched, /*maxSize=*/hasSwitched);
    MapCamera().SetDisableMoves(false);
    _initSelectedDevZone = _selectedDevZone = nullptr;
}

void SelectedDevZoneState::SwitchSelectedDevZone(DevZoneModel& zone)
{
    _selectedDevZone = &zone;
    ShowSelectedZone(/*isAnimated=*/false);
    TreatTopBar(TopBar::Raise); // the page has been opened anew, above the bar
}

void SelectedDevZoneState::ShowSelectedZone(bool isAnimated)
{
    DevZoneModel& zone = *_selectedDevZone;
    if (zone.IsOperational())
        ShowOn<DevZoneOperatePage>(UIPageId::DevZoneOperatePage, UIPageId::DevZoneBuildPage, zone, isAnimated);
    else
        ShowOn<DevZoneBuildPage>(UIPageId::DevZoneBuildPage, UIPageId::DevZoneOperatePage, zone, isAnimated);
}

void SelectedDevZoneState::OnSwitchSelectedDevZone(bool isLeft)
{
    if (DevZoneModel* neighbour = App::Instance().SimManager().TryGetAdjoinDevZoneModel(*_selectedDevZone, isLeft))
        SwitchSelectedDevZone(*neighbour);
}

void SelectedDevZoneState::OnCurrencyRequirementGoTo(GameCurrencyType currencyType)
{
    if (currencyType == GameCurrencyType::Gold)
        return OrderPageState::TryGoTo(/*pushToStack=*/true);

    auto& category = ShopPageState::StateParam::New(ShopCategoryOf(currencyType));
    StateMachine().GoTo(AppStateId::ShopPageState, /*pushToStack=*/true, category);
}

} // namespace AppLogic
