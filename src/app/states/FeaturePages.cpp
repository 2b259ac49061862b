#include "app/states/FeaturePages.h"

#include "app/App.h"
#include "app/pages/TopInfoPage.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "gacha/GachaSystemState.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/growthfund/GrowthFundManager.h"
#include "liveops/lostfound/LostFoundConfig.h"
#include "liveops/lostfound/LostFoundManager.h"
#include "liveops/online/OnlineDurationManager.h"
#include "liveops/rank/RankManager.h"
#include "liveops/signin/NoviceThreeDaySignInManager.h"
#include "liveops/signin/SevenDaySignInManager.h"
#include "liveops/turntable/TurntableManager.h"
#include "orders/board/OrderConfig.h"
#include "orders/board/OrderManager.h"
#include "orders/doubleincome/DoubleIncomeConfig.h"
#include "orders/doubleincome/DoubleIncomeManager.h"
#include "sim/SimManager.h"
#include "ui/pages/UIManager.h"

#include <algorithm>

namespace AppLogic {

namespace {

using Id = AppStateId;
using Page = UIPageId;

App& Game()
{
    return App::Instance();
}

bool IsThreeDaySignInOpen()
{
    const NoviceThreeDaySignInManager& signIn = Game().NoviceThreeDaySignInManager();
    return signIn.IsUnlock() || signIn.IsPurchased();
}

// clang-format off
constexpr FeaturePage Rows[] = {
    {.State = Id::Sim_AircraftInfoPage, .Page = Page::AircraftInfoPage, .Bar = TopBar::Centred,
        .AlsoCloses = {Page::AircraftStarUpPage}, .StaysWhileCovered = true},
    {.State = Id::Sim_AircraftListPage, .Page = Page::AircraftListPage, .Bar = TopBar::Centred,
        .StaysWhileCovered = true},
    {.State = Id::Sim_FlightScheduleState, .Page = Page::FlightSchedulePage, .Bar = TopBar::OpenAnimatedIfClosed,
        .StaysWhileCovered = true,
        // Only the page's own ways out ask. Whoever leaves by another expects what it showed to fly
        .OnLeave = [] { Game().FlightScheduleManager().CommitEdits(); }},
    {.State = Id::Sim_DataStatisticsState, .Page = Page::DataStatisticsPage, .Bar = TopBar::Open,
        .AlsoCloses = {Page::DataStatisticsPopTipsPage}},
    {.State = Id::OfflineEarningsState, .Page = Page::OfflineEarningsPage,
        .OnLeave = [] { Game().SimManager().SetOfflineEarningTriggeredEvtComplete(); }},
    {.State = Id::BattlePassSystemState, .Page = Page::BattlePassPage,
        .Lock = {.IsOpen = [] { return Game().BattlePassManager().IsUnlock(); },
            .EnteredLocked = "通行证当前未解锁！从{0}状态来的"}},
    {.State = Id::ChapterTaskSystemState, .Page = Page::ChapterTaskPage},
    {.State = Id::DoubleIncomePageState, .Page = Page::DoubleIncomePage, .Bar = TopBar::Open,
        .Lock = {.IsOpen = [] { return Game().DoubleIncomeManager().IsUnlock(); },
            .UnlockRating = [] { return DoubleIncomeConfig::Instance().DoubleIncomeSystemUnlockLevel; },
            .EnteredLocked = "双倍收益未解锁！从{0}状态来的"}},
    {.State = Id::GachaSystemState, .Bar = TopBar::Close, .StaysWhileCovered = true,
        .OnLeave = &GachaSystemState::ClosePages},
    {.State = Id::OrderPageState, .Page = Page::OrderPage, .Bar = TopBar::Open,
        .AlsoCloses = {Page::RefreshOrderPopUpPage},
        .Lock = {.IsOpen = [] { return Game().OrderManager().IsUnlock(); },
            .UnlockRating = [] { return OrderConfig::Instance().OrderSystemUnlockLevel; },
            .EnteredLocked = "订单系统未解锁！从{0}状态进来的"},
        .OnEnter = &FeaturePage::CloseCovered},
    {.State = Id::SettingPageState, .Page = Page::SettingPage, .Bar = TopBar::Open,
        .AlsoCloses = {Page::CDKeyPop, Page::ConfirmDeletePop}},
    {.State = Id::ShopPageState, .Page = Page::ShopPage, .Bar = TopBar::Open},
    {.State = Id::GoodsItemPopCommomPageState, .Page = Page::GoodsItemPopCommomPage},
    {.State = Id::SevenDaySignInState, .Page = Page::SevenDaySignInPage, .Bar = TopBar::Raise,
        .Lock = {.IsOpen = [] { return Game().SevenDaySignInManager().IsUnlock(); },
            .RefusalLog = "七日签到还未解锁", .EnteredLocked = "七日签到当前未解锁！从{0}状态来的"},
        .OnLeave = [] { Game().SevenDaySignInManager().SetSevenDaySignInTriggeredEvtComplete(); }},
    {.State = Id::OnlineDurationState, .Page = Page::OnlineDurationPage, .Bar = TopBar::Raise,
        .Lock = {.IsOpen = [] { return Game().OnlineDurationManager().IsUnlock(); },
            .RefusalLog = "在线奖励还未解锁", .EnteredLocked = "在线奖励当前未解锁！从{0}状态来的"},
        .OnLeave = [] { Game().OnlineDurationManager().SetOnlineDurationTriggeredEvtComplete(); }},
    {.State = Id::GrowthFundState, .Page = Page::GrowthFundPage,
        .Lock = {.IsOpen = [] { return Game().GrowthFundManager().IsSystemUnlock(); },
            .UnlockRating = [] { return Game().GrowthFundManager().SystemUnlockGlobalLevel(); }},
        .OnEnter = [] { Game().GrowthFundManager().MarkGrowthFundSystemEnter(); }},
    {.State = Id::RankState,
        .Lock = {.IsOpen = [] { return Game().RankManager().IsUnlock(); },
            .RefusalLog = "排行榜当前未解锁", .EnteredLocked = "排行榜当前未解锁！从{0}状态来的"},
        .OnEnter = [] { Game().RankManager().EnterRankPage(); },
        .OnLeave = [] { Game().RankManager().ExitRankPage(); }},
    {.State = Id::PlayerInfoState, .Page = Page::PlayerInfoPage, .AlsoCloses = {Page::ChangeNamePop}},
    {.State = Id::AircraftExchangeState, .Page = Page::AircraftExchangePage},
    {.State = Id::EmployeeInfoState, .Page = Page::EmployeeInfoPage},
    {.State = Id::TurntablePageState, .Bar = TopBar::Raise, .StaysWhileCovered = true,
        .Lock = {.IsOpen = [] { return Game().TurntableManager().IsBaseFunctionValid(); },
            .RefusalLog = "转盘系统还未解锁", .EnteredLocked = "转盘系统还未解锁！从{0}状态来的"},
        .OnEnter = [] {
            if (!Game().UIManager().IsPageOpen(Page::TurntablePage))
                Game().TurntableManager().EnterTurntablePage();
        },
        .OnLeave = [] { Game().TurntableManager().ExitTurntablePage(); }},
    {.State = Id::GameLevelSwitchState, .Page = Page::GameLevelSwitchPage, .Bar = TopBar::Open},
    {.State = Id::Sim_AirRouteState, .Page = Page::AirRoutePage},
    {.State = Id::Sim_AirRouteLocationListState, .Page = Page::AirRouteLocationListPage},
    {.State = Id::RatingHelpState, .Page = Page::RatingHelpPage},
    {.State = Id::LostFoundPageState, .Page = Page::LostFoundPage, .Bar = TopBar::OpenAnimated,
        .Lock = {.IsOpen = [] { return Game().LostFoundManager().IsUnlock(); },
            .UnlockRating = [] { return LostFoundConfig::Instance().UnlockRating; },
            .EnteredLocked = "失物寻找未解锁！从{0}状态来的"}},
    {.State = Id::NoviceThreeDaySignInPage, .Page = Page::NoviceThreeDaySignInPage,
        .Lock = {.IsOpen = &IsThreeDaySignInOpen, .EnteredLocked = "新手三日签到未解锁！从{0}状态来的"},
        .OnLeave = [] { Game().NoviceThreeDaySignInManager().ClosePageCheckRedPoint(); }},
};
// clang-format on

} // namespace

const FeaturePage& FeaturePage::Of(AppStateId state)
{
    const auto* row = std::ranges::find(Rows, state, &FeaturePage::State);
    if (row == std::end(Rows))
        throw std::out_of_range("FeaturePage: no row " + ToString(state));
    return *row;
}

void FeaturePage::CloseCovered()
{
    for (const FeaturePage& feature : Rows) {
        if (feature.StaysWhileCovered)
            feature.ClosePages();
    }
}

void FeaturePage::ClosePages() const
{
    if (Page)
        Game().UIManager().TryClosePage(*Page);
    for (const std::optional<UIPageId>& page : AlsoCloses) {
        if (page)
            Game().UIManager().TryClosePage(*page);
    }
}

// Opening the bar while it is open brings it to the top of its layer.
void TreatTopBar(TopBar treatment)
{
    UIManager& ui = Game().UIManager();
    const bool wasOpen = ui.IsPageOpen(Page::TopInfoPage);
    switch (treatment) {
    case TopBar::Untouched:
        break;
    case TopBar::Open:
    case TopBar::OpenAnimated:
        ui.OpenPage(Page::TopInfoPage, /*needAnim=*/treatment == TopBar::OpenAnimated);
        break;
    case TopBar::OpenAnimatedIfClosed:
        ui.OpenPage(Page::TopInfoPage, /*needAnim=*/!wasOpen);
        break;
    case TopBar::Centred:
        ui.OpenPage(Page::TopInfoPage, /*needAnim=*/!wasOpen).As<TopInfoPage>().SetCenteredState(true);
        break;
    case TopBar::Raise:
        if (wasOpen)
            ui.MovePageToLayerTop(Page::TopInfoPage);
        break;
    case TopBar::Close:
        ui.TryClosePage(Page::TopInfoPage);
        break;
    }
}

} // namespace AppLogic
