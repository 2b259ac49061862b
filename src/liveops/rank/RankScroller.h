/*
 * Declares the grid's data source together with the player's pinned row. `RefreshData` takes in
 * new rows, and the grid then asks for sizes, templates and contents through the `GridSource`
 * overrides.
 */
#pragma once

#include "app/Prelude.h"
#include "liveops/rank/RankCell.h"
#include "liveops/rank/RankModel.h"
#include "platform/scene/Component.h"
#include "platform/scene/Template.h"
#include "platform/ui/controls/VirtualGrid.h"

#include <vector>

namespace AppLogic {

/// The rows of the leaderboard, and the player's own pinned below them while it is out of sight.
class RankScroller final : public Component, GridSource {
public:
    template <class F> void Fields(F& f) { FIELDS(f, EGrid, PlayerRankCell, _row, _rowHeight); }

    void RefreshData();
    void JumpToTop() { EGrid->JumpTo(0); }

private:
    // The grid needs its source before `RefreshData` or `JumpToTop` can use it.
    void Created() override { EGrid->Init(*this); }
    // Scrolling moves the player's row in or out of sight without a refresh, so this is checked on
    // each update.
    void Update() override { UdpatePlayerCellShow(); }
    void UdpatePlayerCellShow();

    int Count() const override { return static_cast<int>(_datas.size()); }
    CellSize SizeOf(int) const override { return {.Width = 900, .Height = _rowHeight, .Share = 1}; }
    const Template& TemplateOf(int) const override { return *_row; }
    void Fill(GridCell& cell, int index) override;

    Link<VirtualGrid> EGrid;
    Link<RankCell> PlayerRankCell;
    AssetLink<Template> _row;
    float _rowHeight = 0;
    std::vector<RankModel> _datas;
    // Counted from 0 into `_datas`; negative while the player has no row.
    int _playerIndex = -1;
};

} // namespace AppLogic
