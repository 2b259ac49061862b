#include "liveops/lostfound/LostFoundPage.h"

#include "app/App.h"
#include "app/ads/AdEventBtnCtrlBasic.h"
#include "app/ads/AdEventManager.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "app/states/AppStateMachine.h"
#include "app/utility/FormatUtility.h"
#include "framework/assets/GameAssetHelper.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "liveops/lostfound/LostFoundConfig.h"
#include "liveops/lostfound/LostFoundManager.h"
#include "platform/core/Numbers.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/UIManager.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {

static LostFoundManager& LostFound()
{
    return App::Instance().LostFoundManager();
}

/// Without the page, since a video may answer when another state has taken over.
static void ClaimAndLeave(bool isAdClaim)
{
    if (LostFound().ClaimReward(isAdClaim)) {
        const UIPage* page = UIManager::Instance().GetPage(UIPageId::LostFoundPage);
        App::Instance().CurrencyEffectHelper->FlyItem(
            FlyEffectsType::Cash, {.Start = page ? &page->Object() : nullptr});
    }
    if (AppStateMachine::Instance().IsActive(AppStateId::LostFoundPageState))
        AppStateMachine::Instance().RevertToPreviousState();
}

void LostFoundPage::Created()
{
    StatePage::Created();
    OnClickWithSound(*_btnAccept, [this] {
        LostFound().AcceptTask();
        Leave();
    });
    OnClickWithSound(*_btnClaim, [this] { Leave(); });
    _btnAdClaim->OnBtnClick = [] {
        AudioManager::PlaySound(AudioClipName::ClickUI);
        if (LostFound().CurrentState() == LostFoundSystemState::WaitingClaim)
            App::Instance().AdEventManager().TryCallAdEvent(
                AdEventId::LostFount, [] { ClaimAndLeave(/*isAdClaim=*/true); });
    };
}

void LostFoundPage::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    const LostFoundManager& lostFound = LostFound();
    const LostFoundConfig& config = LostFoundConfig::Instance();
    const bool isAsking = lostFound.CurrentState() == LostFoundSystemState::WaitingPlayerAccept;
    _transNotStart->SetActive(isAsking);
    _transFound->SetActive(lostFound.CurrentState() == LostFoundSystemState::WaitingClaim);
    _textTip->SetText(UiUtility::GetText(isAsking ? "Lost_Found_Desc" : "Lost_Found_thank"));
    if (const LostFoundLostItemData* item = lostFound.CurrentLostItemData()) {
        _imgLostOwner->SetSprite(GameAssetHelper::FindAsset<Sprite>(lostFound.CurrentNpcData()->CharacterImagePath));
        _imgLostItem->SetSprite(GameAssetHelper::FindAsset<Sprite>(item->IconPath));
        _textItemName->SetText(UiUtility::GetText(item->NameIDT));
    }

    const int64_t cash = lostFound.CashReward(/*isAdClaim=*/false);
    _textTimeLimit->SetText(FormatUtility::FormatTime(config.TaskDuration));
    _findReward->Show(GameCurrencyNum{GameCurrencyType::Cash, cash});
    _textRewardAmount->SetText("+" + FormatUtility::FormatMoney(cash));
    _textRewardAmountAd->SetText("+" + FormatUtility::FormatMoney(lostFound.CashReward(/*isAdClaim=*/true)));
    _textRewardMultiple->SetText("x" + FormatNumber(config.AdRewardMultiple));
}

void LostFoundPage::Leave()
{
    LostFound().RejectTask();
    ClaimAndLeave(/*isAdClaim=*/false);
}

} // namespace AppLogic
