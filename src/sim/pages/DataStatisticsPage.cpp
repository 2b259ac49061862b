#include "sim/pages/DataStatisticsPage.h"

#include "app/App.h"
#include "app/states/AppStateMachine.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "framework/localization/UiUtility.h"
#include "orders/doubleincome/DoubleIncomeManager.h"
#include "platform/core/Text.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "sim/SimManager.h"
#include "ui/pages/UIManager.h"

#include <algorithm>

namespace AppLogic {

namespace {

enum BarIndex { LowBar, HighBar, MiddleBar };

std::string FormatIncome(int64_t amount)
{
    return amount > 999'999 ? Fill("{0:N2}M", static_cast<double>(amount) / 1e6) : Fill("{0:N0}", amount);
}

void OpenTips(const std::vector<std::string>& idts)
{
    UIManager::Instance()
        .OpenPage(UIPageId::DataStatisticsPopTipsPage, /*needAnim=*/true, /*isModal=*/true)
        .As<DataStatisticsPopTipsPage>()
        .SetData(idts);
}

void GoBack()
{
    AppStateMachine::Instance().RevertToPreviousState();
}

} // namespace

void DataStatisticsPage::Created()
{
    UIPage::Created();
    _maskBtn->OnClick(GoBack);
    _exitBtn->OnClick(GoBack);
    _incomeTipsBtn->OnClick([] { OpenTips({"Income_Statistics_Desc"}); });
    _passengerTipsBtn->OnClick([] {
        OpenTips({"Flow_Statistics_Desc1", "Flow_Statistics_Desc2", "Flow_Statistics_Desc3", "Flow_Statistics_Desc4"});
    });
}

void DataStatisticsPage::Enabled()
{
    UIPage::Enabled();
    Listen<DoubleIncomeActiveStateChangeEvent>([this] { RefreshView(); });
}

void DataStatisticsPage::OnOpenBefore()
{
    UIPage::OnOpenBefore();
    RefreshView();
}

bool DataStatisticsPage::OnMobileNativeBackEvent()
{
    GoBack();
    return false;
}

void DataStatisticsPage::RefreshView()
{
    ShowIncome();
    ShowFlow();
}

void DataStatisticsPage::ShowIncome()
{
    SimManager& sim = SimManager::Instance();
    sim.UpdateIncomeData();
    _totalIncomeNumText->SetText(FormatIncome(sim.DayTotalIncome()));
    _flightIncomeNumText->SetText(FormatIncome(sim.DayAircraftIncome()));
    _tipIncomeNumText->SetText(FormatIncome(sim.DayTipIncome()));
    _tradeIncomeNumText->SetText(FormatIncome(sim.DayTradeIncome()));
}

void DataStatisticsPage::ShowFlow()
{
    const SimManager& sim = SimManager::Instance();
    const int64_t passengers = sim.GetPassengerAmount(/*isLog=*/true);
    const int64_t checkIn = sim.GetCheckinAmount(/*isLog=*/true);
    const int64_t security = sim.GetSecurityAmount(/*isLog=*/true);
    const int64_t airline = App::Instance().FlightScheduleManager().GetAllScheduledAircraftPassengerCapacity();

    const int64_t greatest = std::max({passengers, checkIn, security, airline});
    _passengers.Show(passengers, greatest);
    _checkIn.Show(checkIn, greatest);
    _security.Show(security, greatest);
    _airline.Show(airline, greatest);
}

void DataStatisticsPage::FlowRow::Show(int64_t value, int64_t greatest) const
{
    Count->SetText(Fill("{0}/{1}", value, UiUtility::GetText("Statistics_Day")));
    for (const Link<Picture>& bar : Bars)
        bar->SetFillAmount(0);

    const float share = greatest > 0 ? static_cast<float>(value) / static_cast<float>(greatest) : 0;
    Bars.at(share < 0.5f ? LowBar : share <= 0.75f ? MiddleBar : HighBar)->SetFillAmount(share);
}

void DataStatisticsPopTipsPage::Created()
{
    UIPage::Created();
    _exitBtn->OnClick([this] { CloseSelf(); });
    _bgExitBtn->OnClick([this] { CloseSelf(); });
}

void DataStatisticsPopTipsPage::SetData(const std::vector<std::string>& idts)
{
    const std::vector<SceneObject*>& rows = _transTipsTextGroup->Children();
    while (rows.size() < idts.size())
        Host::Current().Scenes().Copy(*_rowTemplate, _transTipsTextGroup.Get());

    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i]->SetActive(i < idts.size());
        if (i < idts.size())
            rows[i]->FirstBelow<Label>()->SetText(UiUtility::GetText(idts[i]));
    }
    RebuildNow(*_mainRect);
}

bool DataStatisticsPopTipsPage::OnMobileNativeBackEvent()
{
    CloseSelf();
    return false;
}

} // namespace AppLogic
