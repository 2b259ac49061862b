/*
 * Declares the online rewards page and the two kinds of cell it fills. The page is itself the
 * source of the free reward grid, which asks it for count, size, template and content, whereas the
 * steps of the bar are laid out by the page in a plain cell list. Both cells remember the id of
 * the row they show and claim by that id.
 */
#pragma once

#include "app/Prelude.h"
#include "app/ads/AdEventBtnCtrl.h"
#include "config/rows/OnlineTime.h"
#include "framework/messages/Subscriptions.h"
#include "liveops/PremiumPanel.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/CountDown.h"
#include "ui/rewards/Reward.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {

/// A free reward, with the time until it opens.
class OnlineDurationFreeRewardCell final : public GridCell {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _row); }

    // The callback gets the pressed button after a successful claim, and the page uses it as the
    // start of the star flight.
    void SetData(const OnlineDurationFreeRewardData& data, std::function<void(SceneObject&)> onRewardClaimed);

private:
    void Created() override;

    Link<RewardRow> _row;
    // Belongs to the row shown now and changes with SetData, so it must not be taken as fixed for
    // the cell.
    int _id = 0;
    std::function<void(SceneObject&)> _onRewardClaimed;
};

/// One step of the bar of collected rewards; some steps hold a reward by video.
class OnlineDurationAdReward final : public AdEventBtnCtrl {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _milestone, _btnAdReward, _cell, _bigReward, _textNumber); }

    // Pass null for a step that holds no reward. The row is read during the call and the pointer
    // is not kept.
    void SetData(const OnlineDurationAdRewardData* data, bool isBigReward);

private:
    void Created() override;

    Link<SceneObject> _milestone, _bigReward;
    Link<Button> _btnAdReward;
    Link<RewardCell> _cell;
    Link<Label> _textNumber;
    int _id = 0;
};

/// Today's rewards for time at the airport.
class OnlineDurationPage final : public StatePage, GridSource {
public:
    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, _refreshTime, _freeRewards, _freeRewardCell, _transRewardLayout, _slicedProcessFull,
            _rectEXPEffectTarget);
        FIELDS(f, _purchaseReward, _btnPurchase, _acBtnPurchase, _premiumPanel, _textTip);
    }

private:
    void Created() override;
    void OnOpenBefore() override;
    void OnCloseBefore() override;
    // Closes the premium panel first if that is open.
    void Leave() override;
    void RefreshData();
    void RefreshAdReward();
    // Kept out of RefreshData so that the bar can wait for the stars.
    void MoveBar();
    void PlayFlyExpEffect(SceneObject& start);
    void ShowPremiumPanel();
    void JumpToUnClaimedReward();

    int Count() const override;
    // Every row has the same size, whatever its index.
    CellSize SizeOf(int) const override { return {.Width = 952, .Height = 160}; }
    const Template& TemplateOf(int) const override { return *_freeRewardCell; }
    void Fill(GridCell& cell, int index) override;

    Link<CountDown> _refreshTime;
    Link<VirtualGrid> _freeRewards;
    AssetLink<Template> _freeRewardCell;
    Link<CellList> _transRewardLayout;
    Link<Picture> _slicedProcessFull;
    // An invisible aid in code terms: it is moved to the end of the fill before each flight and
    // serves as its goal.
    Link<UiRect> _rectEXPEffectTarget;
    Link<RewardCell> _purchaseReward;
    Link<Button> _btnPurchase;
    Link<TimelinePlayer> _acBtnPurchase;
    Link<PremiumPanel> _premiumPanel;
    Link<Label> _textTip;
    // Holds the fill movement that MoveBar started last.
    TweenSlot _barMove;
    // Filled on opening and emptied on closing, so messages do not refresh a closed page.
    Subscriptions _subscriptions;
};

} // namespace AppLogic
