#pragma once

#include "app/Prelude.h"
#include "app/ads/AdEventBtnCtrl.h"
#include "app/analytics/AnalyticsManager.h"
#include "config/rows/SignIns.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/TrackStop.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {

/// One reward of one day. That of the video track follows its placement.
class SevenDaySignInRewardBtn final : public AdEventBtnCtrl {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _button, _cell); }

    /// `purchaseLockCallback` runs for a tap on the bought track before it is bought.
    void SetData(const SevenDaySignInInfo& day, SignInRewardType type, std::function<void()> purchaseLockCallback);

private:
    void Created() override;
    void OnBtnClick();

    Link<Button> _button;
    Link<RewardCell> _cell;
    const SevenDaySignInInfo* _day = nullptr;
    SignInRewardType _type{};
    std::function<void()> _purchaseLockCallback;
};

class SevenDaySignInCell_Normal final : public GridCell {
public:
    template <class F> void Fields(F& f) { FIELDS(f, Stop, _rewardBtnFree, _rewardBtnWatchAd, _rewardBtnPurchase); }

    void SetData(const SevenDaySignInInfo& day, const std::function<void()>& purchaseLockCallback);

private:
    Link<TrackStop> Stop;
    Link<SevenDaySignInRewardBtn> _rewardBtnFree, _rewardBtnWatchAd, _rewardBtnPurchase;
};

/// The daily gift after the last day.
class SevenDaySignInCell_Loop final : public GridCell {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _transRewardBox, _transRedPoint, _button); }

    void Refresh();

private:
    void Created() override;

    Link<CellList> _transRewardBox;
    Link<SceneObject> _transRedPoint;
    Link<Button> _button;
};

} // namespace AppLogic
