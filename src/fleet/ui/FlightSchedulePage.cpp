#include "fleet/ui/FlightSchedulePage.h"

#include "app/App.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "fleet/ui/FleetStates.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "framework/utility/ListExtensions.h"
#include "platform/host/Clock.h"
#include "platform/ui/UiTweens.h"
#include "sim/SimManager.h"
#include "sim/zones/DevZoneModel.h"
#include "ui/messages/GameMessageManager.h"

#include <algorithm>

namespace AppLogic {
namespace {

constexpr int ShiftCount = FlightScheduleManager::ScheduleShiftCount;

FlightScheduleManager& Schedule()
{
    return App::Instance().FlightScheduleManager();
}

float MinuteOfDay()
{
    const SimManager& sim = App::Instance().SimManager();
    return static_cast<float>(sim.SimTimeHour() * 60 + sim.SimTimeMinute());
}

float ScrollPositionOf(int row, int rowsAbove)
{
    constexpr float RowsOutOfView = 18;
    return Clamp01(static_cast<float>(row - rowsAbove) / RowsOutOfView);
}

} // namespace

void FlightSchedulePage::Created()
{
    StatePage::Created();
    for (int row = 0; row < ShiftCount; ++row)
        ShiftRows.at(static_cast<size_t>(row))->TextHour->SetText(FlightScheduleManager::GetDepartureTime(row));
    for (int position = 0; position < TerminalTabCountInOnePage; ++position) {
        BindTab(position);
        for (int row = 0; row < ShiftCount; ++row)
            BindSlot(position, row);
    }

    OnClickWithSound(*btnCloseAllGoto, [this] { CloseAllGoto(); });
    OnClickWithSound(*btnGroupSwitchPageLeft, [this] { SwitchTerminalTabPage(-1); });
    OnClickWithSound(*btnGroupSwitchPageRight, [this] { SwitchTerminalTabPage(1); });
    OnClickWithSound(*BtnEdit, [this] {
        SetEditMode(true);
        AutoSelectNextSlot();
    });
    EditWindow->Finished.Add([this] { SetEditMode(false); });
    EditWindow->EditCellScroller->Chosen.Add([this](const AircraftModel& aircraft) {
        if (TryAssignCurrentSelectSlot(aircraft))
            AudioManager::PlaySound(AudioClipName::AircraftScheduled);
    });
}

void FlightSchedulePage::BindTab(int position)
{
    FlightScheduleTerminalTab& tab = *TerminalTabs.at(static_cast<size_t>(position));
    OnClickWithSound(*tab.btnUnassign, [this, position] { AskToClearTerminal(ColumnAt(position)); });
    OnClickWithSound(*tab.btnShowToBuildBtn, [this, &tab] {
        CloseAllGoto();
        btnCloseAllGoto->Object().SetActive(true);
        tab.btnToBuildPage->Object().SetActive(true);
    });
    OnClickWithSound(*tab.btnToBuildPage, [this, position] {
        CloseAllGoto();
        FlightScheduleState::Get().OnToBuildPageBtnPressed(*TerminalOf(ColumnAt(position)));
    });
}

void FlightSchedulePage::BindSlot(int position, int row)
{
    const FlightScheduleSlot& slot = *ShiftRows[static_cast<size_t>(row)]->Slots.at(static_cast<size_t>(position));
    OnClickWithSound(*slot.btnClick, [this, position, row] { OnSlotClick(ColumnAt(position), row); });
    OnClickWithSound(*slot.btnUnassign, [this, position, row] { TryUnassignSlot(ColumnAt(position), row); });
    OnClickWithSound(*slot.btnCheck, [this, position, row] {
        FlightScheduleState::Get().OnBtnSlotClick(*SlotOf(ColumnAt(position), row)->AircraftModel);
    });
}

void FlightSchedulePage::SetData(const SimLevelScheduleModel& model)
{
    _refSimLevelScheduleModel = &model;
    _currentTerminalTabPageIndex = 0;
    _startsOver = true;
}

void FlightSchedulePage::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    const bool startsOver = std::exchange(_startsOver, false);
    const AircraftModel* inFocus = AircraftInfoPageState::Get().UIFocusAircraft();
    _scrollTween.Stop();
    if (startsOver)
        _currentSelectedColumnIndex = _currentSelectedRowIndex = -1;
    SetEditMode(startsOver ? inFocus != nullptr : _isEditMode);
    _windowTween.Stop();
    RectEditWindow->SetHeight(_isEditMode ? EditWindowExpandHeight : EditWindowFoldHeight);
    RebuildNow(*Object().Get<UiRect>());

    if (!startsOver)
        return;
    if (inFocus)
        FocusOn(*inFocus);
    else
        RowScroller->SetPosition(Clamp01((MinuteOfDay() - 4 * 60) / (16 * 60))); // it travels from 4:00 to 20:00
}

void FlightSchedulePage::Update()
{
    constexpr float UpdateInterval = 0.5f;
    _updateTimer += FrameTime().Scaled;
    if (_updateTimer >= UpdateInterval) {
        _updateTimer = 0;
        UpdateProgress();
    }
}

void FlightSchedulePage::Leave()
{
    EditWindow->SettleEditsThen([this] {
        RefreshAll();
        StatePage::Leave();
    });
}

// What is shown

void FlightSchedulePage::BuildUpSlotModels()
{
    const AircraftManager& fleet = App::Instance().AircraftManager();
    _terminalModels.clear();
    for (int column = 0; const auto& terminal : _refSimLevelScheduleModel->TerminalDataInSimLevel) {
        FlightSchedulePageTerminalModel model{.TerminalId = terminal.TerminalId, .DevZoneModel = terminal.DevZoneModel};
        for (int row = 0; const int aircraftId : terminal.ScheduleTable) {
            model.SlotModelList.push_back({.ColumnIndex = column,
                .RowIndex = row,
                .IsLocked = !terminal.DevZoneModel->IsBuilt(),
                .Selected = column == _currentSelectedColumnIndex && row == _currentSelectedRowIndex,
                .AircraftModel = fleet.GetAircraftModel(aircraftId)});
            ++row;
        }
        _terminalModels.push_back(std::move(model));
        ++column;
    }
}

void FlightSchedulePage::RefreshAll()
{
    RefreshAllRowData();
    if (_isEditMode)
        EditWindow->Refresh(SelectedSpecialtyId(), SelectedMinLevel());
}

void FlightSchedulePage::RefreshAllRowData()
{
    BuildUpSlotModels();
    for (size_t position = 0; position < TerminalTabs.size(); ++position) {
        const int column = ColumnAt(static_cast<int>(position));
        TerminalTabs[position]->SetData(TerminalOf(column), _isEditMode);
        for (int row = 0; const Link<FlightScheduleShiftRow>& shift : ShiftRows)
            shift->Slots[position]->UpdateData(SlotOf(column, row++), _isEditMode, SelectedSpecialtyId());
    }
    btnGroupSwitchPageLeft->Object().SetActive(_currentTerminalTabPageIndex > 0);
    btnGroupSwitchPageRight->Object().SetActive(_currentTerminalTabPageIndex + 1 < TabPageCount());
}

void FlightSchedulePage::UpdateProgress()
{
    const float past = MinuteOfDay() / (24 * 60);
    rectProgressMask->SetAnchors({0, 1 - past}, {1, 1});
    rectProgressLine->SetAnchors({0, 1 - past}, {1, 1 - past});
    for (int row = 0; const Link<FlightScheduleShiftRow>& shift : ShiftRows)
        shift->ImgGreenBg->SetActive(row++ == Schedule().CurrentShiftIndex());
}

int FlightSchedulePage::TabPageCount() const
{
    return (static_cast<int>(_terminalModels.size()) + TerminalTabCountInOnePage - 1) / TerminalTabCountInOnePage;
}

void FlightSchedulePage::SwitchTerminalTabPage(int step)
{
    _currentTerminalTabPageIndex = std::clamp(_currentTerminalTabPageIndex + step, 0, TabPageCount() - 1);
    RefreshAllRowData();
}

void FlightSchedulePage::CloseAllGoto()
{
    btnCloseAllGoto->Object().SetActive(false);
    for (const Link<FlightScheduleTerminalTab>& tab : TerminalTabs)
        tab->btnToBuildPage->Object().SetActive(false);
}

const FlightSchedulePageTerminalModel* FlightSchedulePage::TerminalOf(int column) const
{
    return IsInRange(_terminalModels, column) ? &_terminalModels[static_cast<size_t>(column)] : nullptr;
}

const FlightScheduleSlotModel* FlightSchedulePage::SlotOf(int column, int row) const
{
    const FlightSchedulePageTerminalModel* terminal = TerminalOf(column);
    if (!terminal || !IsInRange(terminal->SlotModelList, row))
        return nullptr;
    return &terminal->SlotModelList[static_cast<size_t>(row)];
}

int FlightSchedulePage::SelectedMinLevel() const
{
    const FlightSchedulePageTerminalModel* terminal = TerminalOf(_currentSelectedColumnIndex);
    return terminal ? FlightScheduleManager::MinLevelRequired(terminal->TerminalId) : 0;
}

// Editing

void FlightSchedulePage::SetEditMode(bool isEditMode)
{
    _isEditMode = isEditMode;
    CloseAllGoto();
    if (!isEditMode)
        _currentSelectedColumnIndex = _currentSelectedRowIndex = -1;
    _windowTween = ResizeHeight(*RectEditWindow, isEditMode ? EditWindowExpandHeight : EditWindowFoldHeight,
        {.Seconds = 0.5f, .Easing = Ease::OutQuart});
    EditWindow->Object().SetActive(isEditMode);
    RectPreviewStyleUnit->SetActive(!isEditMode);
    rectProgressMask->Object().SetActive(!isEditMode);
    rectProgressLine->Object().SetActive(!isEditMode);
    SwitchPageBtnGroup->SetActive(!isEditMode);
    UpdateProgress();
    RefreshAll();
}

void FlightSchedulePage::FocusOn(const AircraftModel& aircraft)
{
    const FlightScheduleSlotModel* slot =
        aircraft.AssignedTerminalId ? FindSlotOf(aircraft) : FindSlotFor(aircraft.Level());
    if (!slot || !IsOnShownTabPage(slot->ColumnIndex))
        return;
    RowScroller->SetPosition(ScrollPositionOf(slot->RowIndex, /*rowsAbove=*/3));
    SelectTargetSlot(slot->ColumnIndex, slot->RowIndex);
    EditWindow->EditCellScroller->BringIntoView(aircraft);
}

void FlightSchedulePage::OnSlotClick(int column, int row)
{
    if (SlotOf(column, row)->Selected)
        TryUnassignSlot(column, row);
    SelectTargetSlot(column, row);
    if (!_isEditMode) {
        SetEditMode(true);
        BringSelectionIntoView();
    }
}

void FlightSchedulePage::SelectTargetSlot(int column, int row)
{
    const int oldColumn = std::exchange(_currentSelectedColumnIndex, column);
    _currentSelectedRowIndex = row;
    if (column == oldColumn)
        RefreshAllRowData();
    else
        RefreshAll();
}

const FlightScheduleSlotModel* FlightSchedulePage::FindSlotOf(const AircraftModel& aircraft) const
{
    const auto terminal =
        std::ranges::find(_terminalModels, aircraft.AssignedTerminalId, &FlightSchedulePageTerminalModel::TerminalId);
    return SlotOf(static_cast<int>(terminal - _terminalModels.begin()), aircraft.AssignedScheduleIndex);
}

const FlightScheduleSlotModel* FlightSchedulePage::FindSlotFor(int level) const
{
    const FlightScheduleSlotModel* toTakeOver = nullptr;
    const int first = std::max(Schedule().NextShiftIndex(), 0);
    for (int step = 0; step < ShiftCount; ++step) {
        for (int position = 0; position < TerminalTabCountInOnePage; ++position) {
            const FlightSchedulePageTerminalModel* terminal = TerminalOf(ColumnAt(position));
            if (!terminal || !terminal->DevZoneModel->IsOperational()
                || level < FlightScheduleManager::MinLevelRequired(terminal->TerminalId))
                continue;
            const auto& slot = terminal->SlotModelList[static_cast<size_t>((first + step) % ShiftCount)];
            if (!slot.HasOccupied())
                return &slot;
            if (step == 0)
                toTakeOver = &slot;
        }
    }
    return toTakeOver;
}

const FlightScheduleSlotModel* FlightSchedulePage::FindNextSlot() const
{
    if (SlotOf(_currentSelectedColumnIndex, _currentSelectedRowIndex)) {
        for (int step = 0; step < ShiftCount; ++step) {
            const auto* slot = SlotOf(_currentSelectedColumnIndex, (_currentSelectedRowIndex + step) % ShiftCount);
            if (!slot->HasOccupied())
                return slot;
        }
        return nullptr;
    }

    std::vector<AircraftModel*> idle;
    App::Instance().AircraftManager().GetVudaAircraftAtCurrentLevel(idle);
    const auto lowest = std::ranges::min_element(idle, {}, &AircraftModel::Level); // any of them may be tapped
    return FindSlotFor(lowest == idle.end() ? 1 : (*lowest)->Level());
}

void FlightSchedulePage::AutoSelectNextSlot()
{
    const FlightScheduleSlotModel* next = FindNextSlot();
    if (!next)
        return;
    SelectTargetSlot(next->ColumnIndex, next->RowIndex);
    BringSelectionIntoView();
}

void FlightSchedulePage::BringSelectionIntoView()
{
    // The edit window may still be growing, and takes its room from the rows.
    const float viewHeight =
        RowScroller->Object().Get<UiRect>()->Height() + RectEditWindow->Height() - EditWindowExpandHeight;
    const float rowHeight = RowScroller->Content->Height() / ShiftCount;
    const float top = static_cast<float>(_currentSelectedRowIndex) * rowHeight - RowScroller->Offset();
    if (top >= 0 && top + rowHeight <= viewHeight)
        return;
    const float from = RowScroller->Position(), to = ScrollPositionOf(_currentSelectedRowIndex, /*rowsAbove=*/5);
    _scrollTween = Vary(from, to, {.Seconds = 1}, [this](float at) { RowScroller->SetPosition(at); }).For(*this);
}

bool FlightSchedulePage::TryAssignCurrentSelectSlot(const AircraftModel& aircraft)
{
    const FlightSchedulePageTerminalModel* terminal = TerminalOf(_currentSelectedColumnIndex);
    if (!terminal)
        return false;
    if (const int level = SelectedMinLevel(); aircraft.Level() < level) {
        constexpr int LevelTooLowMessageId = 4410;
        GameMessageManager::AddHintToast(
            {.Description = UiUtility::GetText("AirplaneSchedule_LevelTooLow", std::to_string(level)),
                .MessageId = LevelTooLowMessageId});
        return false;
    }
    if (!Schedule().AssignAircraftToScheduleTable(aircraft.Id, terminal->TerminalId, _currentSelectedRowIndex))
        return false;
    RefreshAll();
    AutoSelectNextSlot();
    return true;
}

void FlightSchedulePage::TryUnassignSlot(int column, int row)
{
    if (Schedule().UnassignAircraftFromScheduleTable(TerminalOf(column)->TerminalId, row))
        RefreshAll();
}

void FlightSchedulePage::AskToClearTerminal(int column)
{
    GameMessageManager::OpenMessageDialogPage({
        .Title = UiUtility::GetText("General_ClearpromptTitle"),
        .Content = UiUtility::GetText("Clearprompt_Scheduling"),
        .IsShowCancel = true,
        .AskedBy = ID(),
        .OnConfirm =
            [this, terminalId = TerminalOf(column)->TerminalId] {
                if (_isEditMode && Schedule().UnassignAllAircraftInTerminal(terminalId))
                    RefreshAll();
            },
    });
}

} // namespace AppLogic
