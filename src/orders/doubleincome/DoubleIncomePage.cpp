/*
 * Shows the state of the boost and passes clicks on the video button to DoubleIncomeManager. The
 * page keeps no copy of that state: Refresh reads it anew when the page is enabled, when a change
 * event arrives, and when Update finds the button out of date. Just the event can ask for the
 * animation and its sound.
 */
#include "orders/doubleincome/DoubleIncomePage.h"

#include "app/App.h"
#include "app/pages/widgets/ProcessPoint.h"
#include "app/utility/FormatUtility.h"
#include "framework/audio/AudioManager.h"
#include "framework/localization/UiUtility.h"
#include "orders/doubleincome/DoubleIncomeConfig.h"
#include "orders/doubleincome/DoubleIncomeManager.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/CountDown.h"

namespace AppLogic {

void DoubleIncomePage::Created()
{
    StatePage::Created();
    _timeLeft->Follow([] { return App::Instance().DoubleIncomeManager().BuffActiveTime(); });
    _btnVideo->OnBtnClick = [] {
        AudioManager::PlaySound(AudioClipName::ClickUI);
        App::Instance().DoubleIncomeManager().TryActivate();
    };
}

void DoubleIncomePage::Enabled()
{
    StatePage::Enabled();
    Listen<DoubleIncomeActiveStateChangeEvent>(
        [this](const DoubleIncomeActiveStateChangeEvent& change) { Refresh(change.PageNeedAnim); });
    Refresh(/*needAnim=*/false);
}

void DoubleIncomePage::Update()
{
    // _full should be active exactly when no more time is taken, so equal values mean that the
    // page is stale. This happens without an event, when the time left sinks below the limit.
    if (_full->IsActive() == App::Instance().DoubleIncomeManager().TakesMoreTime())
        Refresh(/*needAnim=*/false);
}

void DoubleIncomePage::Refresh(bool needAnim)
{
    const DoubleIncomeManager& boost = App::Instance().DoubleIncomeManager();
    const bool triples = boost.HasAllProcessPoints();
    // Without a running buff this still says ×2, though BuffFactor gives 1 then.
    _factor->SetText(triples ? "×3" : "×2");
    _timeLeft->Object().SetActive(boost.IsActive());
    _sentence->SetText(UiUtility::GetText(triples ? "DoubleIncomePage_Tripled" : "DoubleIncomePage_Text"));
    _verb->SetText(UiUtility::GetText(boost.IsActive() ? "DoubleIncomePage_Add" : "DoubleIncomePage_Start",
        FormatUtility::FormatTime(boost.NextDuration())));
    _btnVideo->Object().SetActive(boost.TakesMoreTime());
    _full->SetActive(!boost.TakesMoreTime());
    ShowPoints(needAnim);
    if (needAnim)
        AudioManager::PlaySound(AudioClipName::GetStar);
}

void DoubleIncomePage::ShowPoints(bool needAnim)
{
    const DoubleIncomeManager& boost = App::Instance().DoubleIncomeManager();
    const int most = DoubleIncomeConfig::Instance().MaxProcessPointCount;
    const int earned = boost.ProcessPointCount();
    _points->SetCount(most);
    // The animation is for the newest point alone, at index earned - 1.
    for (int i = 0; i < most; ++i)
        _points->At<ProcessPoint>(i).SetState(i < earned, boost.HasAllProcessPoints(), needAnim && i == earned - 1);
    // The rail runs between the points, so 3 of 5 fill 2 / 4 = 0.5. The max() prevents a division
    // by zero when there is a single point.
    _rail->SetFillAmount(static_cast<float>(earned - 1) / static_cast<float>(std::max(1, most - 1)));
    _goal->SetActive(!boost.HasAllProcessPoints());
}

} // namespace AppLogic
