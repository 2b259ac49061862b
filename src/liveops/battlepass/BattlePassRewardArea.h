#pragma once

#include "liveops/battlepass/BattlePassModel.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "ui/pieces/TrackStop.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {

/// One reward on the pass's page. A tap claims it, or offers its track while that isn't bought.
class BattlePassRewardBtn final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, button, _cell); }

    void SetData(const BattlePassModel& pass, const BattlePassLevelModel& level, BattlePassRewardType track);

private:
    void Created() override;
    void Disabled() override;
    void OnBtnClick();

    Link<Button> button;
    Link<RewardCell> _cell;
    BattlePassRewardType _track{};
    int _level = 0;
};

/// The three rewards of one level: a row of the list, or the milestone that is pinned below it.
class BattlePassRewardArea final : public GridCell {
public:
    template <class F> void Fields(F& f) { FIELDS(f, Stop, rewardBtn_free, rewardBtn_premium, rewardBtn_luxury); }

    void SetData(const BattlePassModel& pass, int index);

private:
    Link<TrackStop> Stop;
    Link<BattlePassRewardBtn> rewardBtn_free, rewardBtn_premium, rewardBtn_luxury;
};

} // namespace AppLogic
