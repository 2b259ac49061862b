#include "sim/pages/DevZoneOperatePage.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "framework/messages/MessageSystem.h"
#include "liveops/rank/RankManager.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "progression/quests/ChapterTaskManager.h"
#include "records/RecordTransaction.h"
#include "sim/SimEvents.h"
#include "sim/SimManager.h"
#include "sim/pages/DevZoneCells.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/FacilityModel.h"

#include <algorithm>

namespace AppLogic {

void DevZoneOperatePage::Created()
{
    DevZonePage::Created();
    BtnClose->OnClick([this] { OnBtnCloseClick(); });
    OnClickWithSound(*BtnUpgrade, [this] { OnBtnUpgradeClick(); });
    _satisfaction.WireTabs();
    SimObjectGrid->Init(*this);
}

void DevZoneOperatePage::Enabled()
{
    DevZonePage::Enabled();
    Listen<AccountManager::CurrencyChangedEvent>([this] { RefreshPurchase(); });
    Listen<DevZoneUpgradeEvent>([this] { RefreshPurchase(); }); // it may have been required
    Listen<BoardingPrepareEventData>([this] { OnFlightChanged(); });
    // Only this one comes in an hour without a flight
    Listen<ShowActionBroadcastChangeEvent>([this] { OnFlightChanged(); });
    Listen<ChapterTaskManager::ChapterTaskProgressUpdateEvent>([this] { RefreshChapterTask(); });
}

void DevZoneOperatePage::SetData(DevZoneModel& zone)
{
    RefDevZoneModel = zone;
    _gridDatas.assign(1, zone);
    _gridDatas.insert(_gridDatas.end(), zone.FacilityModelList().begin(), zone.FacilityModelList().end());
    std::ranges::sort(
        _gridDatas, {}, [](const Ref<SimObjectModel>& model) { return std::pair(model->SortOnUI(), model->Id()); });
    _currentSelectedCellIndex = 0;

    _satisfaction.OnBtnNormalClick();
    SimObjectGrid->Rebuild();
    RefreshData();
    RefreshChapterTask();
    FocusCameraOn(zone);
    SimManager::PlayDevZoneSound(zone);
}

void DevZoneOperatePage::RefreshData()
{
    const DevZoneModel* zone = RefDevZoneModel.Get();
    if (!zone)
        return;
    ShowTitle(*ImgTitleIcon, *TextTitleName, *TextDevZoneLevel);
    _progress.Show(*zone);
    _figures.Show(*zone);
    _satisfaction.Show(*zone);
    RefreshSelection();
}

void DevZoneOperatePage::RefreshSelection()
{
    const SimObjectModel* model = SelectedModel();
    if (!model)
        return;
    _selectedTarget.Show(*model);
    ImgMaxLevelMark->SetActive(model->IsMaxLevel());
    BtnUpgrade->Object().SetActive(!model->IsMaxLevel());
    TextUpgrade->SetText(
        UiUtility::GetText(model->IsBuilt() ? "DevZoneOperatePage_Upgrade" : "DevZoneBuildPage_Build"));
    Highlight(*model);
    RefreshPurchase();
}

/// All that follows the player's money.
void DevZoneOperatePage::RefreshPurchase()
{
    SimObjectModel* model = SelectedModel();
    if (!model)
        return;

    // Missing money alone leaves the button in colour: a tap then offers the rest
    const bool isAllowed = model->CheckAndUpdateNextLvUnlockCondition() && model->CheckUpgradeConsume();
    BtnUpgrade->Object().Get<GreyEffect>()->Factor = isAllowed ? 0 : 1;
    ShowPrice(*model, *ImgSelectedTargetCostIcon, *TextSelectedTargetCostValue);
    ShowRequirement(isAllowed ? FindCostRequirement(*model) : FindUnlockOrPowerRequirement(*model));
    SimObjectGrid->Refresh();
}

void DevZoneOperatePage::RefreshChapterTask()
{
    if (RefDevZoneModel)
        _chapterTask.Show(*RefDevZoneModel);
}

void DevZoneOperatePage::OnFlightChanged()
{
    if (RefDevZoneModel && RefDevZoneModel->Info().Type == DevZoneType::Terminal)
        RefreshData();
}

const Template& DevZoneOperatePage::TemplateOf(int) const
{
    return *CellTemplate;
}

void DevZoneOperatePage::Fill(GridCell& cell, int index)
{
    if (const SimObjectModel* model = _gridDatas[index].Get())
        dynamic_cast<SimObjectCell&>(cell).SetData(*this, *model, index == _currentSelectedCellIndex);
}

SimObjectModel* DevZoneOperatePage::SelectedModel() const
{
    return _gridDatas.empty() ? nullptr : _gridDatas[_currentSelectedCellIndex].Get();
}

std::optional<int> DevZoneOperatePage::CellIndexOf(int id) const
{
    for (int index = 0; index < Count(); ++index)
        if (_gridDatas[index] && _gridDatas[index]->Id() == id)
            return index;
    return std::nullopt;
}

void DevZoneOperatePage::OnCellClick(int index)
{
    if (index == _currentSelectedCellIndex)
        return;
    const SimObjectModel& model = *_gridDatas.at(index);
    _currentSelectedCellIndex = index;
    RefreshSelection();
    FocusCameraOn(model);
}

bool DevZoneOperatePage::TrySelectTargetFacility(int facilityId)
{
    const std::optional<int> index = CellIndexOf(facilityId);
    if (!index)
        return false;
    OnCellClick(*index);
    SimObjectGrid->JumpTo(*index, {.Seconds = 0.5f, .Easing = Ease::OutQuart, .Unscaled = true});
    return true;
}

void DevZoneOperatePage::TryAutoSelectNextCell()
{
    const SimObjectModel* selected = SelectedModel();
    if (!selected)
        return;
    for (int index = _currentSelectedCellIndex + 1; index < Count(); ++index) {
        const SimObjectModel& model = *_gridDatas[index];
        if (model.Level() == selected->Level() - 1 && !IsSpecialFacility(model) && model.MeetNextLevelUnlockCondition())
            return OnCellClick(index);
    }
}

void DevZoneOperatePage::OnBtnUpgradeClick()
{
    SimObjectModel* model = SelectedModel();
    if (!model)
        return;

    SimManager& sim = SimManager::Instance();
    UpgradeFailures failures;
    if (!sim.CanUpgradeSimObject(*model, &failures))
        return ExplainFailedUpgrade(*model, failures.Costs);

    RecordTransaction transaction(ETransactionName::DevZoneUpgrade, /*isEssential=*/true); // with its points
    sim.TryUpgradeSimObject(*model);

    // An upgrade that takes time has swapped this page for the build page
    if (Object().IsActive()) {
        RefreshData();
        _progress.Celebrate();
    }
    App::Instance().RankManager().OnDevUpgrade(*BtnUpgrade, *model);
}

} // namespace AppLogic
