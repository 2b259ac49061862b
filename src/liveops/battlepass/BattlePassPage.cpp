#include "liveops/battlepass/BattlePassPage.h"

#include "app/App.h"
#include "app/analytics/AnalyticsManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "liveops/battlepass/BattlePassEvents.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/battlepass/BattlePassPopPages.h"
#include "liveops/battlepass/BattlePassRewardArea.h"
#include "platform/core/Text.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/pictures/UiParticles.h"
#include "platform/ui/text/Label.h"
#include "progression/guides/TutorialManager.h"
#include "ui/pieces/CountDown.h"
#include "ui/pieces/PriceButton.h"

#include <algorithm>

namespace AppLogic {
namespace {

using enum BattlePassRewardType;

constexpr int MilestoneEvery = 5;
constexpr int FirstStarGuideId = 10;

/// The first of every `step`th level below `end` that has a reward left on a track that the player has.
std::optional<int> FirstWithRewardLeft(const BattlePassModel& pass, int step, int end)
{
    for (int index = step - 1; index < end; index += step) {
        if (pass.CountRewards(pass.LevelsData[index], /*isCollected=*/false) > 0)
            return index;
    }
    return std::nullopt;
}

} // namespace

void BattlePassPage::Created()
{
    StatePage::Created();
    const auto offer = [this](BattlePassRewardType track, const char* status) {
        return [=, this] {
            OpenBattlePassPurchasePopPage(track);
            AnalyticsManager::OnSeasonPassPurchase(status);
        };
    };
    for (const Link<Button>& button : {premiumBtn->Btn, premiumTitleBtn})
        OnClickWithSound(*button, offer(Premium, "purchase_premium_click"));
    for (const Link<Button>& button : {luxuryBtn->Btn, luxuryTitleBtn})
        OnClickWithSound(*button, offer(Luxury, "purchase_luxury_click"));
    OnClickWithSound(*BtnHelp, [this] { _objPopTipPage->SetActive(true); });
    OnClickWithSound(*buyLevelBtn, [this] {
        battlePassLevelUpPopPage->Object().SetActive(true);
        battlePassLevelUpPopPage->SetData();
    });
    battlePassRewardAreaContainer->Init(*this);
}

void BattlePassPage::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    _subscriptions.Clear();
    _subscriptions.Add<CurrBattlePassLevelUp>([this] { SetData(/*resetPosition=*/false); });
    _subscriptions.Add<CurrBattlePassUnlockedEvent>([this] { SetData(/*resetPosition=*/true); });
    _subscriptions.Add<ClaimBattlePassRewardEvent>([this] { battlePassRewardAreaContainer->Refresh(); });
    _subscriptions.Add<CurrBattlePassStateChangeEvent>([this] { OnStateChange(); });
    const BattlePassManager& passes = App::Instance().BattlePassManager();
    _pass = passes.CurrBattlePass();
    _timeLeft->Follow([&passes] { return passes.IsUnlock() ? passes.GetCurrStateRemainingTime() : 0; });
    HidePopUps();
    SetData(/*resetPosition=*/true);
    RedirectToTargetBattlePassReward();
    SetData_ExtraRewardArea();
}

void BattlePassPage::OnCloseBefore()
{
    StatePage::OnCloseBefore();
    _subscriptions.Clear();
}

void BattlePassPage::OnStateChange()
{
    if (App::Instance().BattlePassManager().IsUnlock())
        SetData(/*resetPosition=*/false);
    else // the season has ended
        Leave();
}

void BattlePassPage::SetData(bool resetPosition)
{
    const BattlePassManager& passes = App::Instance().BattlePassManager();
    if (!_pass || _pass != passes.CurrBattlePass())
        return;
    battlePassRewardAreaContainer->Rebuild(/*keepPosition=*/!resetPosition);
    buyLevelBtn->Object().SetActive(_pass->CurrState == BattlePassState::Settlement && !_pass->IsMaxLevel());

    levelText->SetText(std::to_string(_pass->Level));
    if (_pass->IsMaxLevel()) {
        upgradeProgressText->SetText(UiUtility::GetText("SeasonPass_Icon_Max"));
        upgradeProgressBarSlider->SetValue(1);
    } else {
        upgradeProgressText->SetText(Platform::Fill("{0}/{1}", _pass->CurrExp, _pass->ExpRequired()));
        upgradeProgressBarSlider->SetValue(
            static_cast<float>(_pass->CurrExp) / static_cast<float>(_pass->ExpRequired()));
    }

    const auto showHead = [&](BattlePassRewardType track, PriceButton& price, Button& title, SceneObject& bought) {
        price.ShowStorePrice(passes.GetCurrentSimLevelBattlePassIAPPriceStr(track));
        price.Object().SetActive(!_pass->HasTrack(track));
        title.SetInteractable(!_pass->HasTrack(track));
        bought.SetActive(_pass->HasTrack(track));
    };
    showHead(Premium, *premiumBtn, *premiumTitleBtn, *_premiumBought);
    showHead(Luxury, *luxuryBtn, *luxuryTitleBtn, *_luxuryBought);
}

void BattlePassPage::RedirectToTargetBattlePassReward()
{
    if (TutorialManager::IsGuideRunning(FirstStarGuideId))
        return;
    const int target = FirstWithRewardLeft(*_pass, /*step=*/1, _pass->Level).value_or(_pass->Level - 1);
    battlePassRewardAreaContainer->JumpTo(
        std::max(0, target - 2), {.Seconds = 0.2f, .Easing = Ease::Linear}, [this] { SetData_ExtraRewardArea(); });
}

void BattlePassPage::SetData_ExtraRewardArea()
{
    const int top = battlePassRewardAreaContainer->IndexAtPosition();
    const int next = (top + MilestoneEvery - 1) / MilestoneEvery * MilestoneEvery + MilestoneEvery - 1;
    const int ahead = std::min(_pass->LevelCap - 1, next);
    extraRewardArea->SetData(
        *_pass, FirstWithRewardLeft(*_pass, MilestoneEvery, std::min(ahead, _pass->Level + 1)).value_or(ahead));
}

CellSize BattlePassPage::SizeOf(int) const
{
    const Vec2 size = extraRewardArea->Object().Get<UiRect>()->AuthoredSize(); // it is a row like the others
    return {size.x, size.y};
}

void BattlePassPage::Fill(GridCell& cell, int index)
{
    static_cast<BattlePassRewardArea&>(cell).SetData(*_pass, index);
    SetData_ExtraRewardArea();
}

void BattlePassPage::OpenBattlePassPurchasePopPage(BattlePassRewardType track)
{
    battlePassPurchasePopPage->Object().SetActive(true);
    battlePassPurchasePopPage->SetData(track);
}

void BattlePassPage::OnPurchased(BattlePassRewardType track)
{
    battlePassPurchasePopPage->Object().SetActive(false);
    (track == BattlePassRewardType::Luxury ? LuxuryParticleImage : PremiumParticleImage)->Play();
}

bool BattlePassPage::HidePopUps()
{
    bool wasShowing = false;
    for (SceneObject* popUp :
        {&battlePassLevelUpPopPage->Object(), &battlePassPurchasePopPage->Object(), _objPopTipPage.Get()}) {
        wasShowing |= popUp->IsActive();
        popUp->SetActive(false);
    }
    return wasShowing;
}

bool BattlePassPage::OnMobileNativeBackEvent()
{
    return !HidePopUps() && StatePage::OnMobileNativeBackEvent();
}

} // namespace AppLogic
