/*
 * Declares the screen that stays open under the feature pages, together with the scene parts it
 * works on. A visitor passes through Fields and meets the links one by one under text keys, while
 * the lifecycle overrides and the private refresh helpers are where the buttons and timers are
 * handled. Code outside the class steers it through the public calls for the function area,
 * highlights and tip hands, and can read the public rects as landing points. Deriving from
 * Listening<UIPage> adds message subscriptions to the ordinary page lifecycle.
 */
#pragma once

#include "app/Prelude.h"
#include "app/pages/widgets/MainPageButtonBTN.h"
#include "framework/messages/Listening.h"
#include "liveops/battlepass/BattlePassEntry.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "shop/ExternalDisplayShopPackContainer.h"
#include "ui/messages/BulletBar.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// The heads-up screen over the running map: the dock, the buttons of the features that are open, and the message
/// bars. It stays open below the feature pages, which only send its function area away.
class MainPage final : public Listening<UIPage> {
public:
    Link<UiRect> CurrencyEffectTargetPointOrderSystem, rectBattlePassStarEffectEndPoint; // where flying icons land

    // Visits the base page's members first, then the ones of this class. A key that is written out
    // does not follow the member's name: _btnOrderSystem goes by BtnOrderSystem, yet
    // _btnGrowthFund by btnGrowthFund. Renaming such a member leaves its key alone; tidying the
    // key changes what the visitor is given.
    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        f("bulletBarListTips", _bulletBarListTips);
        f("bulletBarListFlight", _bulletBarListFlight);
        FIELDS(f, _btnSetting, _btnLevelSwitch);
        f("dataStatisticsSystemBtn", _dataStatisticsSystemBtn);
        FIELDS(f, _btnSevenDaySignIn, _btnOnlineDuration, _btnRank, _btnTurntable);
        f("BtnOrderSystem", _btnOrderSystem);
        FIELDS(f, _btnNoviceThreeDaySignIn, _btnDoubleIncomePage);
        f("btnGrowthFund", _btnGrowthFund);
        FIELDS(f, _systemBtnTrans);
        f("BtnShopSystem", _btnShopSystem);
        f("BtnAircraftSystem", _btnAircraftSystem);
        f("BtnScheduleSystem", _btnScheduleSystem);
        f("BtnGachaSystem", _btnGachaSystem);
        f("BtnComingSoon", _btnComingSoon);
        FIELDS(f, _imgNoviceThreeDaySignIn, _acDoubleIncomeBtn, _objDoubleTip, _leftDoubleTime);
        f("CoreShopPackContainer", _coreShopPackContainer);
        f("BattlePassEntry", _battlePassEntry);
        f("functionAreaInAnimation", _functionAreaInAnimation);
        f("functionAreaOutAnimation", _functionAreaOutAnimation);
        FIELDS(f, _objMainPageTipHands, CurrencyEffectTargetPointOrderSystem, rectBattlePassStarEffectEndPoint);
    }

    // The flag here is isHide, but in SetTipHandsState it is isShow, so the same value has
    // opposite senses in the two calls.
    void PlayFunctionAreaAnim(bool isHide);
    void CloseAllButtonsHighLight();
    void SetTipHandsState(bool isShow);

    // Does nothing and returns true, as TopInfoPage does when it has no panel to fold;
    // RatingHelpPage returns false after acting on the key.
    bool OnMobileNativeBackEvent() override { return true; }

protected:
    void Created() override;
    void Enabled() override;
    void Update() override;
    void OnOpenBefore() override;

private:
    void BindButtons();
    void OnBtnComingSoonClick();
    void ShowNoviceSignInIcon();

    void RefreshDoubleIncomeBtnState();
    void UpdateDoubleIncomeTime();
    void SetTurntableBtnState();
    void UpdateOrderBtn();
    void UpdateNoviceSignInBtn();

    Link<BulletBarList> _bulletBarListTips, _bulletBarListFlight;
    Link<Button> _btnSetting, _btnLevelSwitch, _dataStatisticsSystemBtn;
    Link<Button> _btnSevenDaySignIn, _btnOnlineDuration, _btnRank, _btnTurntable, _btnOrderSystem;
    Link<Button> _btnNoviceThreeDaySignIn, _btnDoubleIncomePage, _btnGrowthFund;
    Link<SceneObject> _systemBtnTrans; // the dock
    Link<MainPageButtonBTN> _btnShopSystem, _btnAircraftSystem, _btnScheduleSystem, _btnGachaSystem, _btnComingSoon;
    Link<Picture> _imgNoviceThreeDaySignIn;
    Link<TimelinePlayer> _acDoubleIncomeBtn;
    Link<SceneObject> _objDoubleTip;
    Link<Label> _leftDoubleTime;
    Link<ExternalDisplayShopPackContainer> _coreShopPackContainer;
    Link<BattlePassEntry> _battlePassEntry;
    Link<TimelinePlayer> _functionAreaInAnimation, _functionAreaOutAnimation;
    std::vector<Link<SceneObject>> _objMainPageTipHands;

    // Plain running state: Fields leaves it out, so it starts from 0 with each new page object.
    float _updateTimer = 0;
};

} // namespace AppLogic
