#pragma once

#include "fleet/ui/ScheduleEditWindow.h"
#include "ui/pages/NoticePage.h"

namespace AppLogic {

struct SimLevelScheduleModel;

/// The hours of the day at each terminal. Edits go into the live schedule at once, and are saved or discarded later.
class FlightSchedulePage final : public StatePage {
public:
    static constexpr int TerminalTabCountInOnePage = 4;

    std::vector<Link<FlightScheduleTerminalTab>> TerminalTabs;
    std::vector<Link<FlightScheduleShiftRow>> ShiftRows;
    Link<ScrollView> RowScroller;
    Link<UiRect> rectProgressMask, rectProgressLine, RectEditWindow;
    Link<SceneObject> SwitchPageBtnGroup, RectPreviewStyleUnit;
    Link<ScheduleEditWindow> EditWindow;
    Link<Button> btnCloseAllGoto, btnGroupSwitchPageLeft, btnGroupSwitchPageRight, BtnEdit;
    float EditWindowExpandHeight = 510, EditWindowFoldHeight = 260; // the rows take what is left

    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, TerminalTabs, ShiftRows, RowScroller, rectProgressMask, rectProgressLine, RectEditWindow);
        FIELDS(f, SwitchPageBtnGroup, RectPreviewStyleUnit, EditWindow, btnCloseAllGoto, btnGroupSwitchPageLeft);
        FIELDS(f, btnGroupSwitchPageRight, BtnEdit, EditWindowExpandHeight, EditWindowFoldHeight);
    }

    /// Before each opening but those on a way back, which leads to where the player was.
    void SetData(const SimLevelScheduleModel& model);
    /// Reads the live schedule and the fleet again. The mode and the selection stay.
    void RefreshAll();

    bool IsEditMode() const { return _isEditMode; }
    int CurrentSelectedColumnIndex() const { return _currentSelectedColumnIndex; }
    int CurrentSelectedRowIndex() const { return _currentSelectedRowIndex; }

private:
    void Created() override;
    void BindTab(int position);
    void BindSlot(int position, int row);
    void OnOpenBefore() override;
    void Update() override;
    void Leave() override;

    // What is shown. A position counts the four tabs, a column the map's terminals.
    void BuildUpSlotModels();
    void RefreshAllRowData();
    void UpdateProgress();
    void SwitchTerminalTabPage(int step);
    void CloseAllGoto();
    int TabPageCount() const;
    int ColumnAt(int position) const { return _currentTerminalTabPageIndex * TerminalTabCountInOnePage + position; }
    bool IsOnShownTabPage(int column) const
    {
        return column >= ColumnAt(0) && column < ColumnAt(TerminalTabCountInOnePage);
    }
    const FlightSchedulePageTerminalModel* TerminalOf(int column) const;
    const FlightScheduleSlotModel* SlotOf(int column, int row) const;
    int SelectedSpecialtyId() const { return _currentSelectedColumnIndex + 1; }
    int SelectedMinLevel() const;

    // Editing
    void SetEditMode(bool isEditMode);
    void FocusOn(const AircraftModel& aircraft);
    void OnSlotClick(int column, int row);
    void SelectTargetSlot(int column, int row);
    const FlightScheduleSlotModel* FindSlotOf(const AircraftModel& aircraft) const;
    /// The next free hour at a shown terminal that takes aircraft of this level. While there is none, one to take over.
    const FlightScheduleSlotModel* FindSlotFor(int level) const;
    const FlightScheduleSlotModel* FindNextSlot() const;
    void AutoSelectNextSlot();
    void BringSelectionIntoView();
    bool TryAssignCurrentSelectSlot(const AircraftModel& aircraft);
    void TryUnassignSlot(int column, int row);
    void AskToClearTerminal(int column);

    const SimLevelScheduleModel* _refSimLevelScheduleModel = nullptr;
    std::vector<FlightSchedulePageTerminalModel> _terminalModels;
    int _currentTerminalTabPageIndex = 0;
    int _currentSelectedColumnIndex = -1, _currentSelectedRowIndex = -1;
    bool _isEditMode = false, _startsOver = false;
    float _updateTimer = 0;
    TweenSlot _windowTween, _scrollTween;
};

} // namespace AppLogic
