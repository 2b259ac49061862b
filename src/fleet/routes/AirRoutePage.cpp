/*
 * Builds a cell for each route slot and runs the page's edit mode. Opening the page gives the old
 * cells back to the pool and takes fresh ones, an info cell where the terminal is built and a lock
 * cell elsewhere. In edit mode _editModeSelectedInfoCell points at the one cell left visible.
 * Assigning and unassigning pass through the page to that cell, which changes the live schedule,
 * and after a success the page refreshes the edit window.
 */
#include "fleet/routes/AirRoutePage.h"

#include "app/App.h"
#include "fleet/AircraftModel.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "fleet/routes/AirRouteManager.h"
#include "framework/audio/AudioManager.h"
#include "platform/host/Host.h"
#include "platform/scene/Pools.h"

namespace AppLogic {
namespace {

/// The terminal's place among those of the map.
int ColumnOf(int terminalId)
{
    const auto& terminals =
        App::Instance().FlightScheduleManager().CurrentSimLevelScheduleModel().TerminalDataInSimLevel;
    // An unknown terminal gives the number of terminals, since find then returns the end.
    const auto terminal = std::ranges::find(terminals, terminalId, &SimLevelScheduleModel::TerminalData::TerminalId);
    return static_cast<int>(terminal - terminals.begin());
}

} // namespace

void AirRoutePage::Created()
{
    StatePage::Created();
    EditWindow->Finished.Add([this] { ExitEditMode(); });
    EditWindow->EditCellScroller->Chosen.Add(
        [this](const AircraftModel& aircraft) { TryAssignCurrentSelectSlot(aircraft); });
}

void AirRoutePage::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    // Edit mode ends while its cell is still in _activeSlotCells; once the list is emptied,
    // ExitEditMode could no longer reach the cell to call EndEditMode on it.
    ExitEditMode();
    Pools& pools = Host::Current().Pools();
    for (const Ref<SceneObject>& cell : std::exchange(_activeSlotCells, {}))
        pools.GiveBack(*cell);

    for (const AirRouteSlotModel& slot : App::Instance().AirRouteManager().GetAllAirRouteSlotModel()) {
        const Template& kind = slot.IsAvailable() ? *InfoCellTemplate : *LockCellTemplate;
        SceneObject& cell = pools.Take(kind, &scrollRectAirRouteSlot->Content->Object());
        _activeSlotCells.emplace_back(cell);
        if (slot.IsAvailable())
            cell.Get<AirRouteSlotInfoCell>()->SetData(slot, *this);
        else
            cell.Get<AirRouteSlotLockCell>()->SetData(slot);
    }
}

void AirRoutePage::Leave()
{
    // StatePage::Leave runs from the callback alone, so the page doesn't leave before the window
    // has dealt with its edits.
    EditWindow->SettleEditsThen([this] { StatePage::Leave(); });
}

// Editing

void AirRoutePage::EnterEditMode(AirRouteSlotInfoCell& cell)
{
    ExitEditMode();
    _editModeSelectedInfoCell = &cell;
    for (const Ref<SceneObject>& other : _activeSlotCells)
        other->SetActive(other.Get() == &cell.Object());
    cell.StartEditMode();

    EditWindow->Object().SetActive(true);
    RebuildNow(*Object().Get<UiRect>());
    scrollRectAirRouteSlot->SetPosition(1); // the hours lie at the cell's end
    RefreshEditWindowScroller();
}

void AirRoutePage::ExitEditMode()
{
    // Cleared first, so IsEditMode is already false while the cells are restored.
    const AirRouteSlotInfoCell* edited = std::exchange(_editModeSelectedInfoCell, nullptr);
    if (!edited)
        return;
    for (const Ref<SceneObject>& cell : _activeSlotCells) {
        cell->SetActive(true);
        // The other info cells read the live schedule again, which the edits may have changed. A
        // lock cell has no AirRouteSlotInfoCell and is only shown.
        if (auto* info = cell->Get<AirRouteSlotInfoCell>(); info == edited)
            info->EndEditMode();
        else if (info)
            info->RefreshPreview();
    }
    EditWindow->Object().SetActive(false);
}

void AirRoutePage::RefreshEditWindowScroller()
{
    // Needs edit mode, as the cell is dereferenced. Columns count from 1 here: the third terminal
    // has index 2 and is passed as 3.
    const int terminalId = _editModeSelectedInfoCell->TerminalId();
    EditWindow->Refresh(ColumnOf(terminalId) + 1, FlightScheduleManager::MinLevelRequired(terminalId));
}

void AirRoutePage::TryAssignCurrentSelectSlot(const AircraftModel& aircraft)
{
    if (!IsEditMode() || !_editModeSelectedInfoCell->TryAssignCurrentSelectSlot(aircraft))
        return;
    RefreshEditWindowScroller();
    AudioManager::PlaySound(AudioClipName::AircraftScheduled);
}

void AirRoutePage::TryUnassignSlot(int hour)
{
    if (IsEditMode() && _editModeSelectedInfoCell->TryUnassignSlot(hour))
        RefreshEditWindowScroller();
}

void AirRoutePage::UnassignAllSlot()
{
    if (IsEditMode() && _editModeSelectedInfoCell->UnassignAllSlot())
        RefreshEditWindowScroller();
}

} // namespace AppLogic
