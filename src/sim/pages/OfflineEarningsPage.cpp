#include "sim/pages/OfflineEarningsPage.h"

#include "app/App.h"
#include "app/ads/AdEventManager.h"
#include "app/utility/FormatUtility.h"
#include "framework/audio/AudioManager.h"
#include "platform/core/Numbers.h"
#include "platform/core/Text.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "sim/OfflineEarningsConfig.h"
#include "sim/SimManager.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

namespace {

constexpr float FullBarWidth = 845;

/// Hours go beyond 23.
std::string FormatDuration(double seconds)
{
    const int whole = Truncate(seconds);
    return Fill("{0:00}:{1:00}:{2:00}", whole / 3600, whole / 60 % 60, whole % 60);
}

} // namespace

void OfflineEarningsPage::Created()
{
    UIPage::Created();
    _exitBtn->OnClick([this] { ClaimPlain(); });
}

void OfflineEarningsPage::OnOpenBefore()
{
    UIPage::OnOpenBefore();
    // At each opening, since the tickets may have changed in number without changing the look
    _offlineEarningsPageADBtn->Init(OfflineEarningsConfig::Instance().OfflineEarningsADBtnEventID);
    SimManager::Instance().UpdateIncomeData();
    ShowOffer();
    if (!_multipleBottomLoopAnimator->PlayWhenEnabled)
        _multipleBottomLoopAnimator->Play();
    _awardAnimatorPlayer->Play();
}

void OfflineEarningsPage::OnCloseAfter()
{
    UIPage::OnCloseAfter();
    for (const auto& player : {_multipleBottomLoopAnimator, _awardAnimatorPlayer, _multipleAnimatorPlayer})
        player->Stop();
}

// The offer grows with more time away and follows the day income, which changes in `Update`.
void OfflineEarningsPage::LateUpdate()
{
    if (UIManager::Instance().IsPageOpen(ID())) // while it closes, the claim has cleared the time already
        ShowOffer();
}

void OfflineEarningsPage::ShowOffer()
{
    const OfflineEarningsInfo offer = SimManager::Instance().GetOfflineEarningsInfo();
    const int multiple = OfflineEarningsConfig::Instance().Offline_AD;
    _multipleNumText->SetText(std::to_string(multiple * 100));
    _multipleNumBtnText->SetText(Fill("<size=38>x</size><size=39>{0}</size>", multiple));
    _timeText->SetText(FormatDuration(offer.MaxOfflineTime));
    _itemNumText1->SetText(FormatUtility::FormatDiamond(offer.BaseCashIncome));
    _itemNumText2->SetText(FormatUtility::FormatDiamond(offer.BaseCashIncome * multiple));
    _barTimeText->SetText(FormatDuration(offer.OfflineTime));
    _timeBarSlider->SetWidth(FullBarWidth * Clamp01(static_cast<float>(offer.OfflineTime / offer.MaxOfflineTime)));
}

void OfflineEarningsPage::SetExitButtonActive(bool isActive)
{
    _exitBtn->Object().SetActive(isActive);
}

void OfflineEarningsPage::ClaimPlain()
{
    AudioManager::PlaySound(AudioClipName::ClickUI);
    SimManager::Instance().SettlementOfflineEarnings(1, *_normalAwardStartPoint);
}

void OfflineEarningsPage::ClaimMultiplied()
{
    const auto multiple = static_cast<float>(OfflineEarningsConfig::Instance().Offline_AD);
    SimManager::Instance().SettlementOfflineEarnings(multiple, *_doubleAwardStartPoint);
}

bool OfflineEarningsPage::OnMobileNativeBackEvent()
{
    ClaimPlain();
    return false;
}

void OfflineEarningsPageADBtn::Created()
{
    AdEventBtnCtrl::Created();
    _btnClick->OnClick([this] { OnBtnClick(); });
}

void OfflineEarningsPageADBtn::OnStateChange(AdEventState state)
{
    _goWatchAd->SetActive(state == AdEventState::Ready);
    _goLoadingAd->SetActive(state == AdEventState::SDKLoading);
    _goUseAdTickets->SetActive(state == AdEventState::AdTicket);
    _goNoAd->SetActive(state == AdEventState::NoAds);
    _multipleNumBtnText->SetActive(state != AdEventState::SDKLoading);
    _tmpTicketLeft->SetText(TicketsText());
}

void OfflineEarningsPageADBtn::OnBtnClick()
{
    if (CurrentAdEventState() == AdEventState::SDKLoading)
        return;
    const Ref<OfflineEarningsPage> page = Object().OnSelfOrAbove<OfflineEarningsPage>();
    App::Instance().AdEventManager().TryCallAdEvent(ID, [page] {
        if (page)
            page->ClaimMultiplied();
    });
}

} // namespace AppLogic
