#include "app/states/FeaturePageStates.h"

#include "app/App.h"
#include "platform/host/Clock.h"
#include "sim/OfflineEarningsConfig.h"
#include "sim/pages/OfflineEarningsPage.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

namespace {

void ShowExitButton(bool isShown)
{
    if (auto* page = App::Instance().UIManager().GetPage<OfflineEarningsPage>(UIPageId::OfflineEarningsPage))
        page->SetExitButtonActive(isShown);
}

} // namespace

void OfflineEarningsState::OnActive(Activation& activation)
{
    FeaturePageState::OnActive(activation);
    _time = 0;
    _showExitButton = false;
    ShowExitButton(false);
}

void OfflineEarningsState::OnUpdate()
{
    if (_showExitButton)
        return;

    _time += FrameTime().Unscaled;
    _showExitButton = _time > OfflineEarningsConfig::Instance().OfflineRewardPage_ExitBtnShowTime;
    if (_showExitButton)
        ShowExitButton(true);
}

} // namespace AppLogic
