#include "sim/pages/DevZoneBuildPage.h"

#include "app/account/AccountManager.h"
#include "app/utility/FormatUtility.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Text.h"
#include "platform/scene/SceneObject.h"
#include "platform/sound/SoundSource.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "rendering/effects/ModelHighlightPreview.h"
#include "sim/SimEvents.h"
#include "sim/SimManager.h"
#include "sim/pages/AdEventBtnDevZoneUpgradeAcc.h"
#include "sim/pages/DevZoneCells.h"
#include "sim/zones/DevZoneModel.h"

namespace AppLogic {

void DevZoneBuildPage::Created()
{
    DevZonePage::Created();
    btnClose->OnClick([this] { OnBtnCloseClick(); });
    OnClickWithSound(*btnBuild, [this] { OnClick_Build(); });
    OnClickWithSound(*btnForceCompelete, [this] { OnClick_ForceCompelete(); });
}

void DevZoneBuildPage::Enabled()
{
    DevZonePage::Enabled();
    Listen<AccountManager::CurrencyChangedEvent>([this] { RefreshPurchase(); });
    Listen<DevZoneUpgradeEvent>([this] { RefreshPurchase(); }); // it may have been required
    Listen<DevZoneUpgradeAcceleratedEvent>([this] { btnDevZoneUpgradeAcc->UpdateBtnStyle(); });
}

void DevZoneBuildPage::Update()
{
    if (RefDevZoneModel && RefDevZoneModel->IsUpgrading())
        ShowProgress(*RefDevZoneModel);
}

void DevZoneBuildPage::OnCloseBefore()
{
    DevZonePage::OnCloseBefore();
    SetBuildingSound(false);
}

SimObjectModel* DevZoneBuildPage::SelectedModel() const
{
    return RefDevZoneModel.Get();
}

void DevZoneBuildPage::SetData(DevZoneModel& zone)
{
    RefDevZoneModel = zone;
    RefreshData();
    FocusCameraOn(zone);
    SimManager::PlayDevZoneSound(zone);
}

void DevZoneBuildPage::RefreshData()
{
    DevZoneModel* zone = RefDevZoneModel.Get();
    if (!zone)
        return;
    ShowTitle(*imgDevZoneTitleIcon, *tmpDevZoneName, *tmpDevZoneLevel);
    tmpDevZoneDesc->SetText(UiUtility::GetText(zone->DescIdt()));
    imgDevZoneIcon->SetSprite(FindIcon(zone->Info().ThumbnailPath));

    const bool isAtWork = zone->IsUpgrading();
    goRequirementUnit->SetActive(!isAtWork);
    btnBuild->Object().SetActive(!isAtWork);
    goUpgradeProgressBar->SetActive(isAtWork);
    btnDevZoneUpgradeAcc->Object().SetActive(isAtWork);
    btnForceCompelete->Object().SetActive(isAtWork);
    if (isAtWork)
        ShowWork(*zone);
    else
        ShowNeeds(*zone);

    RefreshPurchase();
    SetBuildingSound(isAtWork);
}

void DevZoneBuildPage::ShowWork(DevZoneModel& zone)
{
    tmpDevZoneName_UpgradeProgress->SetText(UiUtility::GetText(zone.NameIdt()));
    tmpUpgradeTo->SetText(Fill("Lv{0} <color=#1CFF39>+1</color>", zone.Level()));
    btnDevZoneUpgradeAcc->SetData(zone, [this] { OnClick_Accelerate(); });
    btnDevZoneUpgradeAcc->Init(AdEventId::DevZoneUpgradeAccelerate);
    ShowProgress(zone);
    ModelHighlightPreview::HideAll();
}

void DevZoneBuildPage::ShowProgress(const DevZoneModel& zone)
{
    const float timeLeft = zone.GetUpgradeTimeRemain();
    imgProgressFill->SetFillAmount(zone.GetUpgradeProgress());
    tmpUpgradeTimeLeft->SetText(FormatUtility::FormatTime(timeLeft));
    tmpForceCompeleteCostValue->SetText(
        FormatUtility::FormatDiamond(SimManager::Instance().EvaluateDevZoneUpgradeCompleteAtOnceCost(timeLeft)));
}

void DevZoneBuildPage::ShowNeeds(const DevZoneModel& zone)
{
    const DevZoneLevelInfo* next = zone.NextLevelInfo();

    const auto* otherZone = next ? FirstOf<Condition_DevZoneLevel>(next->UnlockConditions) : nullptr;
    goRequirementUnitDevZoneLevelNeed->SetActive(otherZone != nullptr);
    if (otherZone) {
        imgRequirementUnitDevZoneIcon->SetSprite(FindIcon(otherZone->Id_Ref->IconPath));
        tmpRequirementValueDevZoneLevel->SetText(Fill("Lv.{0}", otherZone->Level));
    }

    const auto* power = next ? FirstOf<ConsumeInfo_Power>(next->ConsumeList) : nullptr;
    goRequirementUnitElectricity->SetActive(power != nullptr);
    if (power)
        tmpRequirementValueElectricity->SetText(std::to_string(power->Value));

    const int seconds = next ? next->UpgradeTime : 0;
    goRequirementUnitTimeNeed->SetActive(seconds >= 1);
    tmpRequirementValueTimeNeed->SetText(FormatUtility::FormatTime(seconds));

    Highlight(zone);
}

void DevZoneBuildPage::RefreshPurchase()
{
    DevZoneModel* zone = RefDevZoneModel.Get();
    if (!zone)
        return;
    const bool isAllowed =
        !zone->IsWaitingForOthers() && zone->CheckAndUpdateNextLvUnlockCondition() && zone->CheckUpgradeConsume();
    btnBuild->Object().Get<GreyEffect>()->Factor = isAllowed ? 0 : 1;
    ShowPrice(*zone, *imgBuildCostType, *tmpBuildCostValue);
    ShowRequirement(zone->IsUpgrading() ? std::nullopt : FindUnlockOrPowerRequirement(*zone));
}

void DevZoneBuildPage::SetBuildingSound(bool isHeard)
{
    if (isHeard == _isSoundHeard && _buildingAudioSource)
        return;
    _isSoundHeard = isHeard;
    if (isHeard && !_buildingAudioSource)
        _buildingAudioSource =
            AudioManager::PlaySound(AudioClipName::BuildingSound, /*loop=*/true, /*isAutoRecycle=*/false);

    SoundSource* source = _buildingAudioSource.Get();
    if (!source) // it has never been needed, or sound is off
        return;
    const Motion fade{.Seconds = 0.3f, .Unscaled = true};
    const auto setVolume = [source](float volume) { source->Volume = volume; };
    if (isHeard) {
        source->Play();
        _soundFade = Vary(0, 1, fade, setVolume).For(*source);
    } else {
        _soundFade = Vary(source->Volume, 0, fade, setVolume).For(*source).OnEnd([source] { source->Pause(); });
    }
}

void DevZoneBuildPage::OnClick_Build()
{
    UpgradeFailures failures;
    if (SimManager::Instance().TryStartUpgradeDevZone(*RefDevZoneModel, &failures)) {
        if (RefDevZoneModel->IsUpgrading()) // a level that takes no time has led to the operate page already
            RefreshData();
    } else {
        ExplainFailedUpgrade(*RefDevZoneModel, failures.Costs);
    }
}

void DevZoneBuildPage::OnClick_Accelerate() const
{
    AudioManager::PlaySound(AudioClipName::ClickUI);
    SimManager::Instance().TryAccelerateDevZoneUpgrade(RefDevZoneModel->Id());
}

void DevZoneBuildPage::OnClick_ForceCompelete() const
{
    SimManager::Instance().CompleteDevZoneUpgradeAtOnce(RefDevZoneModel->Id());
}

} // namespace AppLogic
