#pragma once

#include "app/Prelude.h"
#include "liveops/rank/RankBadge.h"
#include "liveops/rank/RankModel.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/CellList.h"

#include <vector>

namespace AppLogic {

/// A row of the leaderboard. The player's own leads to the player's figures, and has a button to rename.
class RankCell final : public GridCell {
public:
    template <class F> void Fields(F& f)
    {
        FIELDS(f, Bg, Badge, rankText, nameText, scoreText, _rewardCell, ReNameBtn, BtnInfo);
        FIELDS(f, _grounds, _playerGround, _textColour, _playerTextColour);
    }

    void SetData(int dataIndex, const RankModel& data);

private:
    void Created() override;

    Link<Picture> Bg;
    Link<RankBadge> Badge;
    Link<Label> rankText, nameText, scoreText;
    Link<CellList> _rewardCell;
    Link<Button> ReNameBtn, BtnInfo;
    std::vector<Colour> _grounds; // by place; the last is for all further ones
    Colour _playerGround, _textColour, _playerTextColour;
};

} // namespace AppLogic
