#include "liveops/boosts/BoostPages.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/ads/AdEventBtnCtrlBasic.h"
#include "app/ads/AdEventManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/utility/FormatUtility.h"
#include "config/rows/PushTimings.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "gacha/boxes/GachaManagerV2.h"
#include "gacha/ui/GachaPageV2.h"
#include "liveops/boosts/GameAdditionalFeatureConfig.h"
#include "liveops/boosts/GameAdditionalFeatureManager.h"
#include "platform/core/Numbers.h"
#include "platform/host/Clock.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "progression/guides/TutorialManager.h"
#include "shop/GoodsItemManager.h"
#include "sim/SimManager.h"
#include "ui/pages/UIManager.h"

#include <fmt/format.h>

#include <stdexcept>

namespace AppLogic {

using InvestState = AdditionalFeatureControllerInvest::InvestState;

static AdditionalFeatureControllerInvest& Investment()
{
    return GameAdditionalFeatureManager::Instance().InvestController;
}

void BoostPage::Created()
{
    UIPage::Created();
    BtnClose->OnClick([this] { OnMobileNativeBackEvent(); });
    OnClickWithSound(*BtnBgClose, AudioClipName::CloseUI, [this] { CloseSelf(); });
    adEventBtn->OnBtnClick = [this] { OnAdEventTriggered(); };
}

bool BoostPage::OnMobileNativeBackEvent()
{
    Decline();
    CloseSelf();
    AudioManager::PlaySound(AudioClipName::ClickUI);
    if (!App::Instance().AccountManager().IsNoAds())
        GoodsItemManager::TriggerShopPackPushTiming(ShopPackPushTiming_RefuseWatchAds::TypeId);
    return false;
}

std::string AdditionalFeaturePopPage::GainText(GameAdditionalFeatureId featureId)
{
    const GameAdditionalFeatureConfig& config = GameAdditionalFeatureConfig::Instance();
    switch (featureId) {
    case GameAdditionalFeatureId::ExtraCash:
        return "+" + FormatUtility::FormatMoney(SimManager::Instance().EvaluateExtraCashAmount());
    case GameAdditionalFeatureId::CrowdActorSpeedUp:
        return UiUtility::GetText("Ad_Quick_Txt_Function", config.CrowdActorSpeedUpDuration);
    case GameAdditionalFeatureId::ExtraCrowdActor:
        return UiUtility::GetText("Ad_Crowd_Txt_Function", config.ExtraCrowdNum);
    case GameAdditionalFeatureId::ExtraBattlePassStar:
        return fmt::format("+{}%", (config.BattlePassStarDropFactor - 1) * 100);
    case GameAdditionalFeatureId::FreeCheat: {
        const GachaPoolModelV2* pool = App::Instance().GachaManagerV2().GetFirstGachaPoolModel();
        return pool ? fmt::format("{}/{}", pool->AdsPayTimesLeft(), pool->Info.AdsPayMaxTimes) : "";
    }
    default:
        throw std::out_of_range("The offer page doesn't show " + ToString(featureId));
    }
}

void AdditionalFeaturePopPage::Created()
{
    BoostPage::Created();
    btnExtraCashFree->OnClick([this] { OnAdEventTriggered(); });
    OnClickWithSound(*btnGachaTip, [this] { OnInfoBtnPressed(); });
    _subscriptions.Add<GuideStartEvent, GuideEndEvent>([this] { ShowWayToPay(); });
}

void AdditionalFeaturePopPage::Init(GameAdditionalFeatureControllerBase& controller)
{
    const GameAdditionalFeatureId id = controller.FeatureId;
    textBar->SetText(GainText(id));
    _controller = &controller;
    imgIcon->SetActive(id == GameAdditionalFeatureId::ExtraCash);
    btnGachaTip->Object().SetActive(id == GameAdditionalFeatureId::FreeCheat);

    if (id == GameAdditionalFeatureId::ExtraCash)
        ShowOffer(*_objIntervalBanner, AdEventId::ExtraCash, "Ad_Cash_Title", "Ad_Cash_Des");
    else if (id == GameAdditionalFeatureId::CrowdActorSpeedUp)
        ShowOffer(*_objSpeedUpBanner, AdEventId::CrowdActorSpeedUp, "Ad_Quick_Title", "Ad_Quick_Des");
    else if (id == GameAdditionalFeatureId::ExtraCrowdActor)
        ShowOffer(*_objGachaBoxBanner, AdEventId::ExtraCrowdActor, "Ad_Crowd_Title", "Ad_Crowd_Des");
    else if (id == GameAdditionalFeatureId::ExtraBattlePassStar)
        ShowOffer(
            *_objBattlePassBanner, AdEventId::ExtraBattlePassStar, "AD_SeasonPass_Double", "AD_SeasonPass_DoubleDes");
    else
        ShowOffer(*_objFreeCheatBanner, AdEventId::FreeGachaBox, "Free_Box_Title", "Free_Box_Desc");
}

void AdditionalFeaturePopPage::ShowOffer(
    const BoostBanner& banner, AdEventId placement, std::string_view title, std::string_view desc)
{
    for (const Link<BoostBanner>& each :
        {_objIntervalBanner, _objGachaBoxBanner, _objSpeedUpBanner, _objBattlePassBanner, _objFreeCheatBanner})
        each->Object().SetActive(each.Get() == &banner);
    TitleIcon->SetSprite(banner.TitleIcon.Get());
    textTitle->SetText(UiUtility::GetText(title));
    textDesc->SetText(UiUtility::GetText(desc));

    // Hidden while it is bound, so that only the placement that is really shown is reported.
    adEventBtn->Object().SetActive(false);
    adEventBtn->Init(placement);
    ShowWayToPay();
}

void AdditionalFeaturePopPage::ShowWayToPay()
{
    const GachaPoolModelV2* box = App::Instance().GachaManagerV2().GetFirstGachaPoolModel();
    const bool isFree = (adEventBtn->ID == AdEventId::ExtraCash && AdditionalFeatureControllerExtraCash::IsFree())
        || (adEventBtn->ID == AdEventId::FreeGachaBox && box && box->IsFreeDrawReady());
    btnExtraCashFree->Object().SetActive(isFree);
    adEventBtn->Object().SetActive(!isFree);
}

void AdditionalFeaturePopPage::OnAdEventTriggered()
{
    _controller->TriggerFeature();
    AudioManager::PlaySound(AudioClipName::ClickUI);
    CloseSelf();
}

void AdditionalFeaturePopPage::OnInfoBtnPressed()
{
    dynamic_cast<GachaPopTipsPage&>(UIManager::Instance().OpenPage(UIPageId::GachaPopTipsPage)).SetShowText(true);
}

Vec2 AdditionalFeatureInvestPage::GetCurrentValueGetPoint(std::span<const Vec2> points, float share)
{
    if (points.empty())
        return {0, 0};
    if (share <= 0)
        return points.front();

    const float x = glm::mix(points.front().x, points.back().x, share);
    for (size_t i = 0; i + 1 < points.size(); ++i) {
        const Vec2 from = points[i], to = points[i + 1];
        if (from.x <= x && x < to.x)
            return glm::mix(from, to, (x - from.x) / (to.x - from.x));
    }
    return points.back();
}

void AdditionalFeatureInvestPage::Created()
{
    BoostPage::Created();
    OnClickWithSound(*btnClaimInvestReward, [this] { OnBtnClaimInvestRewardClick(); });
    for (const auto& point : transPointRoot->Children())
        _pointPosList.push_back(point->Get<UiRect>()->Position());
    _pointPosList.pop_back();
}

void AdditionalFeatureInvestPage::Enabled()
{
    BoostPage::Enabled();
    App::Instance().AdEventManager().CallAdEventDisplayManually(AdEventId::Invest);
}

void AdditionalFeatureInvestPage::Disabled()
{
    BoostPage::Disabled();
    AnalyticsManager::ResetPageAdShowCount(AdEventId::Invest);
}

void AdditionalFeatureInvestPage::OnOpenBefore()
{
    BoostPage::OnOpenBefore();
    textInvestRewardMultiple->SetText("x" + FormatNumber(GameAdditionalFeatureConfig::Instance().InvestRewardMultiple));
    RefreshData();
}

void AdditionalFeatureInvestPage::Update()
{
    _refreshTimer += FrameTime().Unscaled;
    if (_refreshTimer < 1)
        return;
    _refreshTimer = 0;
    RefreshData();
}

void AdditionalFeatureInvestPage::RefreshData()
{
    const AdditionalFeatureControllerInvest& invest = Investment();
    const InvestState state = invest.CurrInvestState();
    const bool isStarted = state != InvestState::NotStarted;

    const std::string base = std::to_string(invest.InvestmentBase());
    textInvestmentBase->SetText(base);
    textAdInvestmentBase->SetText(base);
    textInvestmentReward->SetText(std::to_string(invest.InvestmentReward()));
    textCurrentValue->SetText(isStarted ? FormatUtility::FormatMoney(invest.CurrentInvestReward()) : base);

    adEventBtn->Object().SetActive(!isStarted);
    uiEffectClaimInvestRewardBG->Factor = invest.CanPay() ? 0 : 1;
    btnClaimInvestReward->Object().SetActive(isStarted);
    btnClaimInvestReward->SetInteractable(state == InvestState::UnClaimInvestReward);
    _growing->SetActive(state != InvestState::UnClaimInvestReward);
    _timeLeft->Show(invest.SecondsToReward());
    objPaysMoreElsewhere->SetActive(isStarted && invest.PaysMoreElsewhere());

    rectCurrentValue->SetPosition(GetCurrentValueGetPoint(_pointPosList, invest.CurrInvestProcess()));
    if (!isStarted)
        acBubble->Stop();
    else if (!acBubble->IsPlaying())
        acBubble->Play();
}

void AdditionalFeatureInvestPage::OnAdEventTriggered()
{
    AudioManager::PlaySound(AudioClipName::ClickUI);
    Investment().TriggerFeature();
    RefreshData();
}

void AdditionalFeatureInvestPage::Decline()
{
    if (Investment().CurrInvestState() == InvestState::NotStarted)
        Investment().PostponeFeature();
}

void AdditionalFeatureInvestPage::OnBtnClaimInvestRewardClick()
{
    Investment().ClaimInvestReward();
    CloseSelf();
}

} // namespace AppLogic
