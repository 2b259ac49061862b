#pragma once

#include "app/ads/AdEventBtnCtrl.h"
#include "sim/pages/Widgets.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

class OfflineEarningsPageADBtn;

/// Welcomes the player back with what the airport earned meanwhile, to take as it is or multiplied for a video.
class OfflineEarningsPage final : public UIPage {
public:
    void SetExitButtonActive(bool isActive);
    void ClaimMultiplied();

    bool OnMobileNativeBackEvent() override;

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        f("_exitBtn", _exitBtn);
        f("_offlineEarningsPageADBtn", _offlineEarningsPageADBtn);
        f("_timeBarSlider", _timeBarSlider);
        f("_timeText", _timeText);
        f("_barTimeText", _barTimeText);
        f("_itemNumText1", _itemNumText1);
        f("_itemNumText2", _itemNumText2);
        f("_multipleNumText", _multipleNumText);
        f("_multipleNumBtnText", _multipleNumBtnText);
        f("_multipleBottomLoopAnimator", _multipleBottomLoopAnimator);
        f("_awardAnimatorPlayer", _awardAnimatorPlayer);
        f("_multipleAnimatorPlayer", _multipleAnimatorPlayer);
        f("rectNormalAwardStartPoint", _normalAwardStartPoint);
        f("rectDoubleAwardStartPoint", _doubleAwardStartPoint);
    }

protected:
    void Created() override;
    void Update() override;
    void OnOpenBefore() override;
    void OnCloseAfter() override;

private:
    void ShowOffer();
    void ShowOfflineTime();
    void ClaimPlain();

    Link<Button> _exitBtn;
    Link<OfflineEarningsPageADBtn> _offlineEarningsPageADBtn;
    Link<UiRect> _timeBarSlider;
    Link<Label> _timeText, _barTimeText; // the cap, and the time that counts
    Link<Label> _itemNumText1, _itemNumText2, _multipleNumText, _multipleNumBtnText;
    Link<TimelinePlayer> _multipleBottomLoopAnimator, _awardAnimatorPlayer, _multipleAnimatorPlayer;
    Link<SceneObject> _normalAwardStartPoint, _doubleAwardStartPoint; // where the cash flies from
};

/// The multiplied claim, with one look for each way to pay for it.
class OfflineEarningsPageADBtn final : public AdEventBtnCtrl {
public:
    template <class F> void Fields(F& f)
    {
        AdEventBtnCtrl::Fields(f);
        f("_btnClick", _btnClick);
        f("_goNoAd", _goNoAd);
        f("_goUseAdTickets", _goUseAdTickets);
        f("_goLoadingAd", _goLoadingAd);
        f("_goWatchAd", _goWatchAd);
        f("_tmpTicketLeft", _tmpTicketLeft);
    }

protected:
    void Created() override;
    void OnStateChange(AdEventState state) override;

private:
    void OnBtnClick();

    Link<Button> _btnClick;
    Link<SceneObject> _goNoAd, _goUseAdTickets, _goLoadingAd, _goWatchAd;
    Link<Label> _tmpTicketLeft;
};

} // namespace AppLogic
