#pragma once

#include "fleet/ui/FleetPieces.h"
#include "platform/ui/controls/Dropdown.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/TabBar.h"

namespace AppLogic {

enum class AircraftListCellType { GroupTitleScheduled, GroupTitleUnscheduled, AircraftCellRow };

struct AircraftListCellRowData {
    AircraftListCellType CellType{};
    std::vector<AircraftModel*> AircraftModelsInRow;
};

/// The fleet: the player's aircraft in two groups, or the collection of all there are.
class AircraftListPage final : public StatePage, GridSource {
public:
    Link<Label> TextAircraftAmount;
    Link<TabBar> Tabs;
    Link<Dropdown> DropdownSorting;
    Link<Button> BtnSortingDirection;
    Link<SceneObject> SortingArrow;
    Link<VirtualGrid> GridAircraft;
    AssetLink<Template> RowTemplate, TitleTemplate;
    Colour ScheduledColour, UnscheduledColour;

    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, TextAircraftAmount, Tabs, DropdownSorting, BtnSortingDirection, SortingArrow, GridAircraft);
        FIELDS(f, RowTemplate, TitleTemplate, ScheduledColour, UnscheduledColour);
    }

    static AircraftListPage* IfOpen();

    /// Before an opening that leads back to nothing: on the first tab, with no group folded away.
    void StartOver();
    void RefreshData(); // from the first row
    void JumpToGridYIndex(int dataIndex);
    int GetGridAircraftProcess() const;

    // The aircraft that stands beside this one in the list, if it is owned (or not) as asked.
    AircraftModel* GetPreviousModel(const AircraftModel& aircraft, bool requireUnlockModel) const;
    AircraftModel* GetNextModel(const AircraftModel& aircraft, bool requireUnlockModel) const;

private:
    void Created() override;
    void OnOpenBefore() override;

    int Count() const override { return static_cast<int>(_rowDataList.size()); }
    CellSize SizeOf(int index) const override { return IsRow(index) ? _rowSize : _titleSize; }
    const Template& TemplateOf(int index) const override { return IsRow(index) ? *RowTemplate : *TitleTemplate; }
    void Fill(GridCell& cell, int index) override;

    bool IsRow(int index) const;
    bool IsCollectionState() const { return Tabs->ChosenIndex() == 1; }
    void RebuildCellDataList();
    void AddGroup(AircraftListCellType title, bool isRetracted, std::vector<AircraftModel*> aircraft);
    void AddRows(const std::vector<AircraftModel*>& aircraft);
    void MarkTutorialCell() const;
    AircraftModel* Neighbour(const AircraftModel& aircraft, int step, bool requireUnlockModel) const;

    CellSize _rowSize, _titleSize;
    std::vector<AircraftListCellRowData> _rowDataList;
    bool _isSortDescending = true;
    bool _scheduledTitleRetractState = false;
    bool _unScheduledTitleRetractState = false;
};

} // namespace AppLogic
