#pragma once

#include "app/ads/AdEventBtnCtrlBasic.h"
#include "config/enums/AdEventId.h"
#include "framework/messages/Subscriptions.h"
#include "liveops/boosts/GameAdditionalFeatureControllerBase.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/Sprite.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/UIPage.h"
#include "ui/pieces/CountDown.h"

#include <span>

namespace AppLogic {

/// A page that asks for a video. Its cross and the back key decline, and may bring the shop's offer for those who
/// dislike videos. A tap beside it only closes it.
class BoostPage : public UIPage {
public:
    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, BtnClose, BtnBgClose, adEventBtn);
    }

    bool OnMobileNativeBackEvent() final;

protected:
    void Created() override;
    virtual void OnAdEventTriggered() = 0;
    virtual void Decline() = 0;

    Link<Button> BtnClose, BtnBgClose;
    Link<AdEventBtnCtrlBasic> adEventBtn;
};

/// The picture of one boost on the offer page.
struct BoostBanner final : Component {
    AssetLink<Sprite> TitleIcon;

    template <class F> void Fields(F& f) { FIELDS(f, TitleIcon); }
};

/// Offers one of the main page's boosts, other than the investment.
class AdditionalFeaturePopPage final : public BoostPage {
public:
    template <class F> void Fields(F& f)
    {
        BoostPage::Fields(f);
        FIELDS(f, TitleIcon, textTitle, textDesc, textBar, imgIcon, btnExtraCashFree, btnGachaTip);
        FIELDS(f, _objIntervalBanner, _objGachaBoxBanner, _objSpeedUpBanner, _objBattlePassBanner, _objFreeCheatBanner);
    }

    /// What the boost gives, in a word or two.
    static std::string GainText(GameAdditionalFeatureId featureId);
    void Init(GameAdditionalFeatureControllerBase& controller);

private:
    void Created() override;
    void ShowOffer(const BoostBanner& banner, AdEventId placement, std::string_view title, std::string_view desc);
    void ShowWayToPay();
    void OnAdEventTriggered() override;
    void Decline() override { _controller->PostponeFeature(); }
    void OnInfoBtnPressed();

    Link<Picture> TitleIcon;
    Link<Label> textTitle, textDesc, textBar;
    Link<SceneObject> imgIcon;
    Link<Button> btnExtraCashFree, btnGachaTip;
    Link<BoostBanner> _objIntervalBanner, _objGachaBoxBanner, _objSpeedUpBanner, _objBattlePassBanner,
        _objFreeCheatBanner;

    GameAdditionalFeatureControllerBase* _controller = nullptr;
    Subscriptions _subscriptions;
};

/// Where an investment is started, watched on a chart, and collected.
class AdditionalFeatureInvestPage final : public BoostPage {
public:
    template <class F> void Fields(F& f)
    {
        BoostPage::Fields(f);
        FIELDS(f, textInvestmentBase, textInvestmentReward, textAdInvestmentBase, textCurrentValue,
            textInvestRewardMultiple, btnClaimInvestReward, uiEffectClaimInvestRewardBG);
        FIELDS(f, transPointRoot, rectCurrentValue, acBubble, _growing, _timeLeft, objPaysMoreElsewhere);
    }

    /// The point of the line through `points` that lies at this share of its width.
    static Vec2 GetCurrentValueGetPoint(std::span<const Vec2> points, float share);

private:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Update() override;
    void OnOpenBefore() override;
    void RefreshData();
    void OnAdEventTriggered() override;
    void Decline() override;
    void OnBtnClaimInvestRewardClick();

    Link<Label> textInvestmentBase, textInvestmentReward, textAdInvestmentBase, textCurrentValue,
        textInvestRewardMultiple;
    Link<Button> btnClaimInvestReward;
    Link<GreyEffect> uiEffectClaimInvestRewardBG; // of the ad button, while cash is short
    Link<SceneObject> transPointRoot; // the chart's points, and last the marker
    Link<UiRect> rectCurrentValue;
    Link<TimelinePlayer> acBubble;
    Link<CountDown> _timeLeft;
    Link<SceneObject> _growing, objPaysMoreElsewhere;

    std::vector<Vec2> _pointPosList;
    float _refreshTimer = 0;
};

} // namespace AppLogic
