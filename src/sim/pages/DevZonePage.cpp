#include "sim/pages/DevZonePage.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/states/SelectedDevZoneState.h"
#include "config/rows/PushTimings.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Text.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiTweens.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "rendering/effects/ModelHighlightPreview.h"
#include "shop/GoodsItemManager.h"
#include "sim/SimManager.h"
#include "sim/pages/DevZoneCells.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/InteractionPointOwner.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/pieces/Shortage.h"

#include <algorithm>

namespace AppLogic {

namespace {

constexpr float SwitchNudge = 15;
constexpr int UpgradeFailMessageId = 7301;

/// How much of a currency is lacking for the first of these costs that asks for it.
std::optional<int64_t> Shortfall(std::span<const GameCurrencyNum> missingCosts, GameCurrencyType currency)
{
    const auto cost = std::ranges::find(missingCosts, currency, &GameCurrencyNum::Type);
    if (cost == missingCosts.end())
        return std::nullopt;
    return cost->Num - App::Instance().AccountManager().GetCurrency(currency);
}

} // namespace

void DevZonePage::Created()
{
    UIPage::Created();
    btnBgClose->OnClick([this] { OnBtnCloseClick(); });
    OnClickWithSound(*btnRequirement, [this] { OnBtnRequirementClick(); });
    WireSwitchButton(*btnSwitchLeft, _leftNudge, /*isLeft=*/true);
    WireSwitchButton(*btnSwitchRight, _rightNudge, /*isLeft=*/false);
}

void DevZonePage::WireSwitchButton(Button& button, TweenSlot& nudge, bool isLeft)
{
    UiRect& rect = button.OwnRect();
    OnClickWithSound(button, [this, &rect, &nudge, isLeft, origin = rect.Position().x] {
        SelectedDevZoneState::Get().OnSwitchSelectedDevZone(isLeft);
        nudge = MoveX(rect, origin, origin + (isLeft ? -SwitchNudge : SwitchNudge),
            {.Seconds = 0.5f, .Shape = &_curveSwitchBtnAnim, .Unscaled = true});
    });
}

void DevZonePage::ShowTitle(Picture& icon, Label& name, Label& level) const
{
    const DevZoneInfo& info = RefDevZoneModel->Info();
    icon.SetSprite(FindIcon(info.TitleIconPath));
    name.SetText(UiUtility::GetText(info.IdtName));
    level.SetText(Fill("Lv.{0}", RefDevZoneModel->Level()));
    rectSwitchGroup->SetActive(info.SwitchGroup.has_value());
}

void DevZonePage::ShowPrice(const SimObjectModel& model, Picture& icon, Label& amount)
{
    const GameCurrencyNum price = model.GetFirstUpgradeCost().value_or(GameCurrencyNum{GameCurrencyType::Cash, 0});
    icon.SetSprite(price.GetCurrencySprite());
    amount.SetText(price.FormatValue());
    MarkShortage(amount, !model.CheckUpgradeCost());
}

void DevZonePage::ShowRequirement(std::optional<UpgradeRequirement> requirement)
{
    btnRequirement->Object().SetActive(requirement.has_value());
    if (!requirement)
        return;
    textRequirement->SetText(UiUtility::GetText("Ui_RequirementTip_Prefix") + requirement->Tip);
    _btnRequirementAction = std::move(requirement->GoToRemedy);
}

void DevZonePage::OnBtnRequirementClick()
{
    // A copy, since the remedy may refresh this page and so replace itself
    if (const std::function<void()> action = _btnRequirementAction)
        action();
}

void DevZonePage::FocusCameraOn(const SimObjectModel& model) const
{
    RebuildNow(*Object().Get<UiRect>()); // the free area ends where the sheet has grown to
    SimManager::Instance().FocusCameraAtSimObject(model, *cameraFocusArea);
}

void DevZonePage::Highlight(const SimObjectModel& model)
{
    std::vector<SceneObject*> art;
    if (const InteractionPointOwner* controller = model.Controller())
        controller->GetHighLightArtObjs(art);
    ModelHighlightPreview::Highlight(art);
}

void DevZonePage::ExplainFailedUpgrade(const SimObjectModel& model, std::span<const GameCurrencyNum> missingCosts)
{
    const auto diamonds = Shortfall(missingCosts, GameCurrencyType::Diamond);
    const auto cash = Shortfall(missingCosts, GameCurrencyType::Cash);
    const bool wouldMoneyHelp = (diamonds || cash) && model.CheckUpgrade(nullptr, /*isCost=*/false);
    if (!wouldMoneyHelp)
        return GameMessageManager::AddHintToast(
            {.DescriptionIdt = "General_UpgradeFail", .MessageId = UpgradeFailMessageId});

    // Without the toast: they say it better, and would cover it
    if (diamonds)
        GameMessageManager::OpenQuickDiamondPage(*diamonds);
    if (cash)
        GameMessageManager::OpenQuickCashPage(*cash);
}

void DevZonePage::OnBtnCloseClick()
{
    AppStateMachine::Instance().RevertToPreviousState();
    AudioManager::PlaySound(AudioClipName::ClickUI);
    TryTriggerShopPackPush();
}

void DevZonePage::TryTriggerShopPackPush() const
{
    const SimObjectModel* model = SelectedModel();
    std::vector<GameCurrencyNum> missing;
    if (!model || model->CheckUpgradeCost(&missing))
        return;

    for (const GameCurrencyNum& cost : missing) {
        if (cost.Type == GameCurrencyType::Cash)
            GoodsItemManager::TriggerShopPackPushTiming(ShopPackPushTiming_NotEnoughCashForSimBuilding::TypeId);
        else if (cost.Type == GameCurrencyType::Gold)
            GoodsItemManager::TriggerShopPackPushTiming(ShopPackPushTiming_NotEnoughGoldForSimBuilding::TypeId);
    }
}

void DevZonePage::OnCloseBefore()
{
    UIPage::OnCloseBefore();
    ModelHighlightPreview::HideAll();
}

bool DevZonePage::OnMobileNativeBackEvent()
{
    OnBtnCloseClick();
    return false;
}

} // namespace AppLogic
