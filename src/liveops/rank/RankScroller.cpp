/*
 * Feeds the leaderboard grid from a copy of the manager's rows and decides when the player's
 * pinned row shows.
 */
#include "liveops/rank/RankScroller.h"

#include "app/App.h"
#include "liveops/rank/RankManager.h"
#include "platform/scene/SceneObject.h"
#include "progression/guides/TutorialUiRef.h"

namespace AppLogic {

void RankScroller::RefreshData()
{
    const RankManager& rank = App::Instance().RankManager();
    const std::span<const RankModel> rows = rank.GetRankModelList();
    // The rows and the index must be in place before `Rebuild`, because the grid asks this object
    // for its count and cells.
    _datas.assign(rows.begin(), rows.end());
    _playerIndex = rank.PlayerIndex();

    TutorialUiRef::UnRegisterId(RankManager::TutorialRankNumOneBtnId);
    EGrid->Rebuild(/*keepPosition=*/true);
    if (const RankModel* player = rank.GetPlayerRankModel())
        PlayerRankCell->SetData(_playerIndex, *player);
    UdpatePlayerCellShow();
}

void RankScroller::UdpatePlayerCellShow()
{
    const bool isInSight = _playerIndex < Count() && EGrid->IsVisible(_playerIndex);
    // A negative index means that the player has no row, so the pinned one stays hidden.
    PlayerRankCell->Object().SetActive(_playerIndex >= 0 && !isInSight);
}

void RankScroller::Fill(GridCell& cell, int index)
{
    static_cast<RankCell&>(cell).SetData(index, _datas.at(index));
    auto& guideTarget = cell.Object().GetOrAdd<TutorialUiRef>();
    // Cells are reused for other rows, so one that held the first row must give up the tutorial id
    // when it gets another.
    if (index == 0)
        guideTarget.RegisterId(RankManager::TutorialRankNumOneBtnId);
    else
        guideTarget.Withdraw();
}

} // namespace AppLogic
