#pragma once

#include "framework/messages/Listening.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "sim/pages/DevZonePage.h"
#include "sim/pages/DevZoneUnits.h"
#include "sim/pages/SatisfactionTab.h"

namespace AppLogic {

/// The sheet of a working zone: the zone and its facilities as cells, and the upgrade of the one that is selected.
class DevZoneOperatePage final : public Listening<DevZonePage>, private GridSource {
public:
    Link<Button> BtnClose;
    Link<Picture> ImgTitleIcon;
    Link<Label> TextTitleName, TextDevZoneLevel;
    Link<VirtualGrid> SimObjectGrid;
    AssetLink<Template> CellTemplate;
    Vec2 CellSize{226, 176};
    Link<Button> BtnUpgrade;
    Link<Label> TextUpgrade;
    Link<Picture> ImgSelectedTargetCostIcon;
    Link<Label> TextSelectedTargetCostValue;
    Link<SceneObject> ImgMaxLevelMark;

    template <class F> void Fields(F& f)
    {
        DevZonePage::Fields(f);
        FIELDS(f, BtnClose, ImgTitleIcon, TextTitleName, TextDevZoneLevel, SimObjectGrid, CellTemplate, CellSize,
            BtnUpgrade, TextUpgrade, ImgSelectedTargetCostIcon, TextSelectedTargetCostValue, ImgMaxLevelMark);
        _progress.Fields(f);
        _figures.Fields(f);
        _selectedTarget.Fields(f);
        _chapterTask.Fields(f);
        _satisfaction.Fields(f);
    }

    /// Shows the zone, with its own cell selected.
    void SetData(DevZoneModel& zone);
    void RefreshData();

    SimObjectModel* SelectedModel() const override;
    int CurrentSelectedCellIndex() const { return _currentSelectedCellIndex; }
    /// The place of a zone or facility in the grid; none when the grid doesn't hold it.
    std::optional<int> CellIndexOf(int id) const;

    void OnCellClick(int index);
    bool TrySelectTargetFacility(int facilityId);
    /// Moves on to the next ordinary facility that is one level behind the selection and may catch up.
    void TryAutoSelectNextCell();

protected:
    void Created() override;
    void Enabled() override;

private:
    int Count() const override { return static_cast<int>(_gridDatas.size()); }
    Platform::CellSize SizeOf(int) const override { return {CellSize.x, CellSize.y}; }
    const Template& TemplateOf(int) const override;
    void Fill(GridCell& cell, int index) override;

    void RefreshSelection();
    void RefreshPurchase();
    void RefreshChapterTask();
    void OnFlightChanged();
    void OnBtnUpgradeClick();

    ZoneProgressUnit _progress;
    ZoneFiguresUnit _figures;
    SelectedTargetUnit _selectedTarget;
    ChapterTaskUnit _chapterTask;
    SatisfactionTab _satisfaction;

    std::vector<Ref<SimObjectModel>> _gridDatas; // the zone first
    int _currentSelectedCellIndex = -1;
};

} // namespace AppLogic
