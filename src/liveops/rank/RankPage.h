/*
 * Declares the leaderboard page, which leaves the rows to `RankScroller` and the milestone to
 * `RankPhaseView`, and itself handles clicks, events and the big reward's bubble. The linked parts
 * are listed in `Fields`; the only state of its own is that of the bubble.
 */
#pragma once

#include "app/Prelude.h"
#include "framework/messages/Listening.h"
#include "liveops/rank/RankPhaseView.h"
#include "liveops/rank/RankScroller.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/motion/Tween.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/CountDown.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {

/// The leaderboard, the time that its season has left, and the way to the next milestone.
class RankPage final : public Listening<StatePage> {
public:
    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        f("RankScroller", _scroller);
        FIELDS(f, BtnRankTips, BtnShowBigRewardArea, btnLadderGiftPhaseReward, BigRewardArea, BigRewardItem, TimeLeft,
            Phase, RewardAnimPlay);
    }

private:
    void Created() override;
    void Enabled() override;
    void Update() override;
    void OnOpenBefore() override;
    // Runs after `OnOpenBefore` has scaled the bubble to 0, so each opening shows it once without
    // a click.
    void OnOpenAfter() override { ShowBigArea(); }

    void RefreshRewardPhasePanel();
    void ShowBigArea();

    Link<RankScroller> _scroller;
    Link<Button> BtnRankTips, BtnShowBigRewardArea, btnLadderGiftPhaseReward;
    Link<SceneObject> BigRewardArea;
    Link<RewardCell> BigRewardItem;
    Link<CountDown> TimeLeft;
    Link<RankPhaseView> Phase;
    Link<TimelinePlayer> RewardAnimPlay;

    // True from `ShowBigArea` until `Update` finds that the bubble has lost the selection.
    bool _isBigAreaShown = false;
    TweenSlot _bigAreaScale;
};

} // namespace AppLogic
