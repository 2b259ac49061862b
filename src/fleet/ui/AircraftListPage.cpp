#include "fleet/ui/AircraftListPage.h"

#include "app/App.h"
#include "fleet/AircraftManager.h"
#include "fleet/ui/FleetStates.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/console/GameConsole.h"
#include "framework/localization/UiUtility.h"
#include "framework/utility/ListExtensions.h"
#include "platform/core/Text.h"
#include "progression/guides/TutorialUiRef.h"
#include "ui/pages/UIManager.h"

#include <algorithm>

namespace AppLogic {
namespace {

constexpr std::string_view TutorialId = "AirplaneListPlan";

void Sort(std::vector<AircraftModel*>& aircraft, AircraftModelSortType sortType, bool isDescending)
{
    const AircraftComparer compare = AircraftManager::GetComparer(sortType);
    SortAircraft(aircraft, [&](const AircraftModel* first, const AircraftModel* second) {
        return isDescending ? compare(first, second) > 0 : compare(first, second) < 0;
    });
}

void ShowCard(AircraftCard& card, const AircraftModel& aircraft)
{
    card.Show(aircraft);
    card.SetCanImprove(AircraftManager::CanUpgrade(aircraft));
    card.SetNew(aircraft.IsNeverCheckByPlayer);
}

} // namespace

AircraftListPage* AircraftListPage::IfOpen()
{
    return UIManager::Instance().GetPage<AircraftListPage>(UIPageId::AircraftListPage);
}

void AircraftListPage::Created()
{
    StatePage::Created();
    _rowSize = CellSizeOf(*RowTemplate);
    _titleSize = CellSizeOf(*TitleTemplate);
    GridAircraft->Init(*this);
    Tabs->OnChosen([this](int) { RefreshData(); });
    DropdownSorting->Changed.Add([this](int) {
        AudioManager::PlaySound(AudioClipName::ClickUI);
        RefreshData();
    });
    OnClickWithSound(*BtnSortingDirection, [this] {
        _isSortDescending = !_isSortDescending;
        RefreshData();
    });
}

void AircraftListPage::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    DropdownSorting->SetOptions( // in the order of `AircraftModelSortType`
        {UiUtility::GetText("Filter_Quality"), UiUtility::GetText("Filter_Level"), UiUtility::GetText("Flier_Star")});
    RebuildNow(*Object().Get<UiRect>());
    RefreshData();
}

void AircraftListPage::StartOver()
{
    _scheduledTitleRetractState = _unScheduledTitleRetractState = false;
    Tabs->Choose(0);
}

void AircraftListPage::RefreshData()
{
    const AircraftManager& fleet = App::Instance().AircraftManager();
    TextAircraftAmount->SetText(Platform::Fill("{0}/{1}", fleet.UnlockedAircraftCount(), fleet.TotalAircraftCount()));
    DropdownSorting->Object().SetActive(!IsCollectionState());
    BtnSortingDirection->Object().SetActive(!IsCollectionState());
    SortingArrow->SetLocalEuler({0, 0, _isSortDescending ? -90 : 90});

    RebuildCellDataList();
    GridAircraft->Rebuild();
    MarkTutorialCell();
}

void AircraftListPage::RebuildCellDataList()
{
    _rowDataList.clear();
    std::vector<AircraftModel*> all = App::Instance().AircraftManager().GetAllAircraftModel();
    if (IsCollectionState()) {
        Sort(all, AircraftModelSortType::Quality, /*isDescending=*/true);
        return AddRows(all);
    }

    std::vector<AircraftModel*> scheduled, unscheduled;
    for (AircraftModel* aircraft : all) {
        if (aircraft->AssignedTerminalId)
            scheduled.push_back(aircraft);
        else if (aircraft->IsUnlocked)
            unscheduled.push_back(aircraft);
    }
    AddGroup(AircraftListCellType::GroupTitleScheduled, _scheduledTitleRetractState, std::move(scheduled));
    AddGroup(AircraftListCellType::GroupTitleUnscheduled, _unScheduledTitleRetractState, std::move(unscheduled));
}

void AircraftListPage::AddGroup(AircraftListCellType title, bool isRetracted, std::vector<AircraftModel*> aircraft)
{
    if (aircraft.empty())
        return;
    _rowDataList.push_back({.CellType = title});
    if (isRetracted)
        return;
    Sort(aircraft, static_cast<AircraftModelSortType>(DropdownSorting->Value()), _isSortDescending);
    AddRows(aircraft);
}

void AircraftListPage::AddRows(const std::vector<AircraftModel*>& aircraft)
{
    for (std::vector<AircraftModel*>& row : AircraftListCellRow::CutIntoRows(aircraft))
        _rowDataList.push_back({AircraftListCellType::AircraftCellRow, std::move(row)});
}

void AircraftListPage::MarkTutorialCell() const
{
    TutorialUiRef::UnRegisterId(TutorialId);
    for (GridCell* cell : GridAircraft->VisibleCells()) {
        const std::vector<AircraftModel*>& row = _rowDataList[static_cast<size_t>(cell->Index())].AircraftModelsInRow;
        if (const auto owned = std::ranges::find_if(row, &AircraftModel::IsUnlocked); owned != row.end()) {
            const auto column = static_cast<size_t>(owned - row.begin());
            SceneObject& card = static_cast<AircraftListCellRow*>(cell)->Cells[column]->Object();
            return card.GetOrAdd<TutorialUiRef>().RegisterId(TutorialId);
        }
    }
}

bool AircraftListPage::IsRow(int index) const
{
    return _rowDataList.at(static_cast<size_t>(index)).CellType == AircraftListCellType::AircraftCellRow;
}

void AircraftListPage::Fill(GridCell& cell, int index)
{
    const AircraftListCellRowData& row = _rowDataList.at(static_cast<size_t>(index));
    if (row.CellType == AircraftListCellType::AircraftCellRow) {
        return static_cast<AircraftListCellRow&>(cell).SetData(row.AircraftModelsInRow, ShowCard,
            [](AircraftModel& aircraft) { AircraftListPageState::Get().OnBtnClick(aircraft); });
    }

    auto& title = static_cast<AircraftListGroupTitleCell&>(cell);
    const bool isScheduled = row.CellType == AircraftListCellType::GroupTitleScheduled;
    if (isScheduled)
        title.SetData("AirplaneList_Scheduled", ScheduledColour);
    else
        title.SetData("AirplaneList_NotSchedule", UnscheduledColour);
    bool& isRetracted = isScheduled ? _scheduledTitleRetractState : _unScheduledTitleRetractState;
    title.SetRetractable(isRetracted, [this, &isRetracted] {
        isRetracted = !isRetracted;
        RefreshData();
    });
}

void AircraftListPage::JumpToGridYIndex(int dataIndex)
{
    if (IsInRange(_rowDataList, dataIndex))
        GridAircraft->JumpTo(dataIndex);
    MLog::Log("JumpToGridYIndex");
}

int AircraftListPage::GetGridAircraftProcess() const
{
    return GridAircraft->IndexAtPosition();
}

AircraftModel* AircraftListPage::GetPreviousModel(const AircraftModel& aircraft, bool requireUnlockModel) const
{
    return Neighbour(aircraft, -1, requireUnlockModel);
}

AircraftModel* AircraftListPage::GetNextModel(const AircraftModel& aircraft, bool requireUnlockModel) const
{
    return Neighbour(aircraft, 1, requireUnlockModel);
}

AircraftModel* AircraftListPage::Neighbour(const AircraftModel& aircraft, int step, bool requireUnlockModel) const
{
    std::vector<AircraftModel*> listed;
    for (const AircraftListCellRowData& row : _rowDataList)
        listed.insert(listed.end(), row.AircraftModelsInRow.begin(), row.AircraftModelsInRow.end());
    const auto found = std::ranges::find(listed, &aircraft);
    if (found == listed.end() || !IsInRange(listed, static_cast<int>(found - listed.begin()) + step))
        return nullptr;
    AircraftModel* neighbour = found[step];
    return neighbour->IsUnlocked == requireUnlockModel ? neighbour : nullptr;
}

} // namespace AppLogic
