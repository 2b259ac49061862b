#pragma once

#include "app/Prelude.h"
#include "app/ads/AdEventBtnCtrl.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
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
        FIELDS(f, _exitBtn, _offlineEarningsPageADBtn, _timeBarSlider, _timeText, _barTimeText, _itemNumText1,
            _itemNumText2, _multipleNumText, _multipleNumBtnText, _multipleBottomLoopAnimator, _awardAnimatorPlayer,
            _multipleAnimatorPlayer);
        f("rectNormalAwardStartPoint", _normalAwardStartPoint);
        f("rectDoubleAwardStartPoint", _doubleAwardStartPoint);
    }

protected:
    void Created() override;
    void LateUpdate() override;
    void OnOpenBefore() override;
    void OnCloseAfter() override;

private:
    void ShowOffer();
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
        FIELDS(f, _btnClick, _goNoAd, _goUseAdTickets, _goLoadingAd, _goWatchAd, _multipleNumBtnText, _tmpTicketLeft);
    }

protected:
    void Created() override;
    void OnStateChange(AdEventState state) override;

private:
    void OnBtnClick();

    Link<Button> _btnClick;
    Link<SceneObject> _goNoAd, _goUseAdTickets, _goLoadingAd, _goWatchAd, _multipleNumBtnText;
    Link<Label> _tmpTicketLeft;
};

} // namespace AppLogic
