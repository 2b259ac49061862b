#include "liveops/boosts/ShopBoostCells.h"

#include "app/App.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "app/utility/FormatUtility.h"
#include "framework/audio/AudioManager.h"
#include "framework/localization/UiUtility.h"
#include "framework/time/AppTimeUtil.h"
#include "liveops/boosts/GameAdditionalFeatureConfig.h"
#include "liveops/boosts/GameAdditionalFeatureManager.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "sim/SimManager.h"
#include "ui/pieces/CountDown.h"

#include <algorithm>

namespace AppLogic {

static GameAdditionalFeatureManager& Boosts()
{
    return GameAdditionalFeatureManager::Instance();
}

static void TakeFrom(SceneObject& cell, GameAdditionalFeatureControllerBase& boost)
{
    AudioManager::PlaySound(AudioClipName::ClickUI);
    App::Instance().CurrencyEffectHelper->FocusedEndTarget = cell;
    boost.TriggerFeature();
}

void AdEventBtnShopExtraCash::Enabled()
{
    AdEventBtnCtrlBasic::Enabled();
    _coolDown->Follow([] {
        return Boosts().ShopExtraCashTriggeredTimes() < Boosts().ShopExtraCashMaxTriggeredTimes()
            ? Boosts().ShopExtraCashController.CDSecondsLeft()
            : AppTimeUtil::GetSecondsToNextDay();
    });
}

void AdEventBtnShopExtraCash::Update()
{
    if (_shownState != Boosts().ShopExtraCashController.CurrentState()
        || _shownTimes != Boosts().ShopExtraCashTriggeredTimes())
        UpdateBtnStyle();
}

void AdEventBtnShopExtraCash::UpdateBtnStyle()
{
    Init(ID);
}

void AdEventBtnShopExtraCash::OnStateChange(AdEventState state)
{
    AdEventBtnCtrlBasic::OnStateChange(state);
    _shownState = Boosts().ShopExtraCashController.CurrentState();
    _shownTimes = Boosts().ShopExtraCashTriggeredTimes();

    const int limit = Boosts().ShopExtraCashMaxTriggeredTimes(), left = std::max(limit - _shownTimes, 0);
    const bool isLocked = _shownState == GameAdditionalFeatureState::Locked;
    const bool isOpen = _shownState == GameAdditionalFeatureState::WaitingTrigger && left > 0;

    btn->SetInteractable(isOpen);
    goUseAdTickets->SetActive(isOpen && state == AdEventState::AdTicket);
    _timesLeft->SetActive(!isLocked);
    _textTimesLeft->SetText(UiUtility::GetText("Boost_LeftToday", left, limit));
    _closed->SetActive(!isOpen);
    _coolDown->Object().SetActive(!isLocked);
    _textClosed->Object().SetActive(isLocked);
    _textClosed->SetText(
        UiUtility::GetText("Boost_AtStars", GameAdditionalFeatureConfig::Instance().ShopExtraCashUnlockLevel));
}

void ShopExtraCashCell::Created()
{
    btnAdEventShopExtraCash->OnBtnClick = [this] { TakeFrom(Object(), Boosts().ShopExtraCashController); };
}

void ShopExtraCashCell::Enabled()
{
    textAmount->SetText(FormatUtility::FormatMoney(SimManager::Instance().EvaluateExtraCashAmount()));
}

void AdEventBtnShopExtraDiamond::Created()
{
    btnFree->OnClick([this] { TakeFrom(Object(), Boosts().ShopDiamondController); });
    _subscriptions.Add<GameAdditionalFeatureReadyEvent, GameAdditionalFeatureCoolDownEvent>(
        [this] { UpdateBtnStyle(); });
    _coolDown->Follow([] { return Boosts().ShopDiamondController.CDSecondsLeft(); });
}

void AdEventBtnShopExtraDiamond::UpdateBtnStyle()
{
    const bool isAvailable = Boosts().ShopDiamondController.IsFeatureAvailable();
    textAmount->SetText(FormatUtility::FormatDiamond(GameAdditionalFeatureConfig::Instance().ShopExtraDiamond));
    btnFree->SetInteractable(isAvailable);
    textFree->Object().SetActive(isAvailable);
    _coolDown->Object().SetActive(!isAvailable);
}

} // namespace AppLogic
