#include "app/states/MainPageState.h"

#include "app/App.h"
#include "app/pages/MainPage.h"
#include "app/states/FeaturePageStates.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "gacha/GachaConfig.h"
#include "gacha/boxes/GachaManagerV2.h"
#include "gacha/slotgroups/GachaManager.h"
#include "liveops/online/OnlineDurationManager.h"
#include "liveops/signin/SevenDaySignInManager.h"
#include "orders/doubleincome/DoubleIncomeManager.h"
#include "platform/host/Clock.h"
#include "progression/quests/ChapterTaskManager.h"
#include "ui/pages/UIManager.h"
#include "ui/popups/TriggeredEventManager.h"

#include <algorithm>

namespace AppLogic {

namespace {

void HideFunctionArea(bool isHide)
{
    if (auto* page = App::Instance().UIManager().GetPage<MainPage>(UIPageId::MainPage))
        page->PlayFunctionAreaAnim(isHide);
}

void CheckAndTriggerUIHint()
{
    const App& app = App::Instance();
    if (GachaConfig::Instance().IsOpenV2System)
        app.GachaManagerV2().TryTriggerGoGachaUIHint();
    else
        app.GachaManager().TryTriggerGoGachaUIHint();
    app.FlightScheduleManager().TryTriggerNoFlightUIHint();
    app.AircraftManager().TryTriggerGetNewAircraftUIHint();
    app.DoubleIncomeManager().SetTipHandState();
    app.ChapterTaskManager().SetTipHandState();
}

/// Unless the feature is locked.
void Push(AppStateId stateId)
{
    FeaturePageState::TryGoTo(stateId, /*pushToStack=*/true);
}

} // namespace

MainPageState& MainPageState::Get()
{
    return AppStateMachine::Instance().GetState<MainPageState>(AppStateId::Sim_MainPageState);
}

bool MainPageState::IsMapCovered()
{
    using enum UIPageId;
    constexpr std::array harmless{MainPage, TopInfoPage, HintToastPage, AccomplishedToastPage, RankPointsPage,
        DevZoneBuildPage, DevZoneOperatePage};
    return std::ranges::any_of(ValuesOf<UIPageId>(), [&](UIPageId page) {
        return App::Instance().UIManager().IsPageOpen(page) && !std::ranges::count(harmless, page);
    });
}

bool MainPageState::IsUndisturbed()
{
    const TriggeredEventManager& popUps = App::Instance().TriggeredEventManager();
    return Get().IsActive() && !IsMapCovered() && !popUps.HasActiveTriggeredEvent()
        && !popUps.AnyTriggeredEventInQueue();
}

void MainPageState::OnActive(Activation& activation)
{
    const App& app = App::Instance();
    _currentVudaTime = 0;
    app.UIManager().TryOpenPage(UIPageId::MainPage);
    app.UIManager().TryOpenPage(UIPageId::TopInfoPage);
    HideFunctionArea(false);
    StateMachine().ClearStateStack(AppStateId::Sim_MainPageState);
    app.SevenDaySignInManager().TryPopFirstUnlockSevenDaySignInPage();
    app.OnlineDurationManager().TryPopFirstUnlockOnlineDurationPage();

    // A way back into the idle state ends here, so that the idle time starts anew.
    activation.InterruptRecovery = activation.TargetState.StateId() == AppStateId::Sim_MainPageVudaState;
}

void MainPageState::OnDeactivate(AppState&)
{
    HideFunctionArea(true);
}

void MainPageState::OnUpdate()
{
    constexpr float HintInterval = 1, IdleAfter = 2;
    const float seconds = FrameTime().Unscaled;

    _hintUpdateTimer += seconds;
    if (_hintUpdateTimer >= HintInterval) {
        CheckAndTriggerUIHint();
        _hintUpdateTimer = 0;
    }

    _currentVudaTime += seconds;
    if (_currentVudaTime > IdleAfter && StateMachine().LastActiveState() == this)
        StateMachine().GoTo(AppStateId::Sim_MainPageVudaState, /*pushToStack=*/false);
}

void MainPageState::OnBtnAircraftClick()
{
    Push(AppStateId::Sim_AircraftListPage);
}

void MainPageState::OnBtnScheduleClick()
{
    Push(AppStateId::Sim_FlightScheduleState);
}

void MainPageState::OnBtnShopClick()
{
    StateMachine().GoTo(
        AppStateId::ShopPageState, /*pushToStack=*/true, ShopPageState::StateParam::New(ShopCategory::None));
}

void MainPageState::OnBtnGachaClick()
{
    StateMachine().GoTo(AppStateId::GachaSystemState, /*pushToStack=*/false);
}

void MainPageState::OnSettingBtnClick()
{
    Push(AppStateId::SettingPageState);
}

void MainPageState::OnBtnLevelSwitchClick()
{
    Push(AppStateId::GameLevelSwitchState);
}

void MainPageState::OnBtnOrderClick()
{
    Push(AppStateId::OrderPageState);
}

void MainPageState::OnBtnDataStatisticClick()
{
    Push(AppStateId::Sim_DataStatisticsState);
}

void MainPageState::OnBtnDoubleIncomeClick()
{
    Push(AppStateId::DoubleIncomePageState);
}

void MainPageState::OnBtnSevenDaySignInClick()
{
    Push(AppStateId::SevenDaySignInState);
}

void MainPageState::OnBtnGrowthFundClick()
{
    Push(AppStateId::GrowthFundState);
}

void MainPageState::OnBtnRankClick()
{
    Push(AppStateId::RankState);
}

void MainPageState::OnBtnOnlineDurationClick()
{
    Push(AppStateId::OnlineDurationState);
}

void MainPageState::OnBtnTurntableClick()
{
    Push(AppStateId::TurntablePageState);
}

void MainPageState::OnBtnEmployeeInfoClick(const EmployeeActorInfo& employee)
{
    StateMachine().GoTo(
        AppStateId::EmployeeInfoState, /*pushToStack=*/true, EmployeeInfoState::StateParam::New(employee));
}

void MainPageState::OnBtnNoviceThreeDaySignInClick()
{
    Push(AppStateId::NoviceThreeDaySignInPage);
}

} // namespace AppLogic
