#include "liveops/boosts/BoostButtons.h"

#include "app/App.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/LocalizationHelper.h"
#include "liveops/battlepass/BattlePassEvents.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/boosts/BoostPages.h"
#include "liveops/boosts/GameAdditionalFeatureConfig.h"
#include "liveops/boosts/GameAdditionalFeatureManager.h"
#include "platform/core/Numbers.h"
#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/UiTweens.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "progression/guides/TutorialUiRef.h"
#include "sim/SimManager.h"
#include "ui/pages/UIManager.h"
#include "ui/pieces/CountDown.h"

#include <fmt/format.h>

namespace AppLogic {
namespace {

constexpr float OutOfView = 250;

GameAdditionalFeatureManager& Boosts()
{
    return GameAdditionalFeatureManager::Instance();
}

/// With the board that it stands on.
void ShowLabel(const Label& label, bool isShown)
{
    label.Object().Parent()->SetActive(isShown);
}

} // namespace

GameAdditionalFeatureControllerBase& AdditionalFeatureBtn::Controller() const
{
    return Boosts().ControllerOf(featureId);
}

void AdditionalFeatureBtn::Created()
{
    OnClickWithSound(*btn, [this] { OnClick(); });
}

void AdditionalFeatureBtn::Enabled()
{
    Listen<GameAdditionalFeatureReadyEvent, GameAdditionalFeatureCoolDownEvent>([this](const auto& changed) {
        if (changed.FeatureId == featureId)
            SetData();
    });
    SetDataOn<CurrentLanguageChangedEvent>();
    SetData();
}

void AdditionalFeatureBtn::OnClick()
{
    UIPage& page = UIManager::Instance().OpenPage(UIPageId::AdditionalFeaturePopPage);
    dynamic_cast<AdditionalFeaturePopPage&>(page).Init(Controller());
}

void AdditionalFeatureBtn::SetData()
{
    Slide(Controller().IsOffered(), 0.5f);
}

void AdditionalFeatureBtn::SetDataEvery(float seconds)
{
    _updateTimer += FrameTime().Unscaled;
    if (_updateTimer < seconds)
        return;
    _updateTimer = 0;
    SetData();
}

void AdditionalFeatureBtn::Slide(bool isShown, float seconds, float delay)
{
    btn->SetInteractable(Controller().IsOffered());
    if (std::exchange(_isShown, isShown) == isShown)
        return;

    targetTransform->Object().SetActive(true);
    _slide = MoveX(*targetTransform, isShown ? 0 : OutOfView, {.Seconds = seconds, .Delay = delay, .Unscaled = true});
    _slide.OnEnd([this] { targetTransform->Object().SetActive(_isShown); });
}

void AdditionalFeatureBtnInterval::Started()
{
    targetTransform->Object().GetOrAdd<TutorialUiRef>().RegisterId(ToString(featureId));
}

void AdditionalFeatureBtnInterval::Update()
{
    if (featureId == GameAdditionalFeatureId::ExtraCash) // the amount follows the income
        SetDataEvery(5);
}

void AdditionalFeatureBtnInterval::SetData()
{
    if (Controller().IsOffered() && App::Instance().SimManager().IsLevelValid())
        tmpInfo->SetText(AdditionalFeaturePopPage::GainText(featureId));
    AdditionalFeatureBtn::SetData();
}

void AdditionalFeatureBtnTimed::ShowEffect(bool isRunning)
{
    _imgGeryBg->SetActive(isRunning);
    _countDown->Object().SetActive(isRunning);
}

void AdditionalFeatureBtnSpeedUp::Enabled()
{
    AdditionalFeatureBtn::Enabled();
    SetDataOn<CrowdActorSpeedUpController::CrowdActorSpeedUpBeginEvent,
        CrowdActorSpeedUpController::CrowdActorSpeedUpEndEvent>();
    _countDown->Follow([] { return Boosts().CrowdActorSpeedUpController.SpeedUpTimeLeft(); });
}

void AdditionalFeatureBtnSpeedUp::SetData()
{
    const bool isRunning = Boosts().CrowdActorSpeedUpController.IsInSpeedUp();
    ShowEffect(isRunning);
    textAddTime->SetText(AdditionalFeaturePopPage::GainText(featureId));
    ShowLabel(*textAddTime, !isRunning);
    Slide(Controller().IsOffered() || isRunning, 0.7f);
}

void AdditionalFeatureBtnBattlePass::Enabled()
{
    AdditionalFeatureBtn::Enabled();
    SetDataOn<CurrBattlePassStateChangeEvent, ExtraBattlePassStarController::ExtraBattlePassStarBeginEvent,
        ExtraBattlePassStarController::ExtraBattlePassStarEndEvent>();
    _countDown->Follow([] { return Boosts().ExtraBattlePassStarController.EffectTimeLeft(); });
}

void AdditionalFeatureBtnBattlePass::SetData()
{
    constexpr float Seconds = 0.5f;
    const bool isRunning = Boosts().ExtraBattlePassStarController.IsInEffect();
    const bool isInSeason = App::Instance().BattlePassManager().GetCurrBattlePassState() == BattlePassState::Activation;
    const bool isShown = isInSeason && (Controller().IsOffered() || isRunning);
    ShowEffect(isRunning);
    _imgMainIcon->SetActive(!isRunning);

    // The slot unfolds before the button comes, and folds up after it has gone.
    UiRect& slot = *Object().Get<UiRect>();
    _fold = ResizeHeight(slot, isShown ? slot.AuthoredSize().y : 0,
        {.Seconds = Seconds, .Easing = Ease::InOutQuad, .Delay = isShown ? 0 : Seconds, .Unscaled = true});
    Slide(isShown, Seconds, isShown ? Seconds : 0);
}

void AdditionalFeatureBtnInvest::OnClick()
{
    UIManager::Instance().OpenPage(UIPageId::AdditionalFeatureInvestPage);
}

void AdditionalFeatureBtnInvest::SetData()
{
    const AdditionalFeatureControllerInvest& invest = Boosts().InvestController;
    const bool isRunning = invest.CurrInvestState() != AdditionalFeatureControllerInvest::InvestState::NotStarted;
    transGeryBG->SetActive(isRunning);
    ShowLabel(*tmpInfo, isRunning);
    if (isRunning) {
        const float growth = GameAdditionalFeatureConfig::Instance().InvestRewardMultiple - 1;
        tmpInfo->SetText(fmt::format("{}%", Floor((1 + growth * invest.CurrInvestProcess()) * 100)));
    }
    AdditionalFeatureBtn::SetData();
}

} // namespace AppLogic
