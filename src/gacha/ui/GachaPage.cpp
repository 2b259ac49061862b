/*
 * Connects the page's controls to GachaManager and redraws them from whichever pool has the focus
 * there. A draw runs from a button through the manager to OnGachaSuccess, which reports it for
 * ranking and starts the presentation. The manager then switches the page's style for the duration
 * and calls RefreshData at the end. Since a dialog or a video can outlast the page, callbacks look
 * it up again through IfOpen and do not keep a pointer to it.
 */
#include "gacha/ui/GachaPage.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "gacha/GachaSystemState.h"
#include "gacha/slotgroups/GachaManager.h"
#include "liveops/rank/RankManager.h"
#include "platform/core/Text.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Toggle.h"
#include "platform/ui/text/Label.h"
#include "records/RecordTransaction.h"
#include "sim/pages/DataStatisticsPage.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/pages/UIManager.h"
#include "ui/pieces/CountDown.h"

namespace AppLogic {
namespace {

GachaManager& SlotGroups()
{
    return App::Instance().GachaManager();
}

const GachaPoolModel& FocusedPool()
{
    return SlotGroups().PlayerFocusedGachaPoolModel();
}

void ShowTips()
{
    UIManager::Instance()
        .OpenPage(UIPageId::DataStatisticsPopTipsPage, /*needAnim=*/true, /*isModal=*/true)
        .As<DataStatisticsPopTipsPage>()
        .SetData({"Gacha_Tips01", "Gacha_Tips02", "Gacha_Tips03"});
}

void AskToAbandonGroup()
{
    GameMessageManager::OpenMessageDialogPage({.Title = UiUtility::GetText("UI_Common_Prompt"),
        .Content = UiUtility::GetText("AircraftPool_Reset"),
        .IsShowCancel = true,
        .OnConfirm = [poolId = FocusedPool().Id()] {
            SlotGroups().AbandonGachaSlotGroupByPlayer(poolId);
            if (GachaPage* page = GachaPage::IfOpen())
                page->RefreshData();
        }});
}

} // namespace

void AdEventBtnGachaPageAdDraw::UpdateBtnStyle()
{
    const GachaPoolModel& pool = FocusedPool();
    // Shows what is left against the maximum, such as 2/5.
    textAdsTimesLeft->SetText(Fill("{0}/{1}", pool.AdsPayTimesLeft(), pool.Info.AdsPayMaxTimes));
    ShowAllowanceOf(pool);
}

void GachaPagePoolSwitchCell::UpdateData(const GachaPoolModel& pool)
{
    objPoolLockStyle->SetActive(!pool.IsUnlocked());
    // Comparing addresses works because both references lead into the manager's own list of pools.
    objHighLight->SetActive(&pool == &FocusedPool());
}

// Callers take null to mean that there is no page to update.
GachaPage* GachaPage::IfOpen()
{
    return UIManager::Instance().GetPage<GachaPage>(UIPageId::GachaPage);
}

void GachaPage::Created()
{
    UIPage::Created();
    btnClose->OnClick([this] { OnMobileNativeBackEvent(); });
    OnClickWithSound(*btnHint, &ShowTips);
    OnClickWithSound(*btnAbandonGroup, &AskToAbandonGroup);
    OnClickWithSound(*btnAircraftExchange, [] { GachaSystemState::Get().OnAircraftExchangeBtnClick(); });
    // Cells and pools are matched by position in table order, so there must be at least as many
    // pools as cells, or at() throws on a click or refresh.
    for (size_t i = 0; i < poolSwitchCellList.size(); ++i) {
        OnClickWithSound(*poolSwitchCellList[i]->btnClick,
            [this, i] { OnBtnPoolSwitchClick(SlotGroups().GetAllGachaPoolModels().at(i)); });
    }

    btnCurrencyPurchase->OnClick([] {
        RecordTransaction transaction(ETransactionName::GachaDoProcess, /*isEssential=*/true); // with its points
        // An empty result means the draw was refused, and then there is nothing to rank or show.
        if (const auto result = SlotGroups().TryStartGachaProcessGameCurrency(FocusedPool().Id()))
            OnGachaSuccess(*result, FocusedPool().Id(), /*isBought=*/true);
    });
    btnAd->OnBtnClick = [] {
        RecordTransaction transaction(ETransactionName::GachaDoProcess, /*isEssential=*/true); // with its points
        // Kept by value, since another pool may have the focus when the video ends. The draw and
        // its points still belong to this one.
        const int poolId = FocusedPool().Id();
        SlotGroups().TryStartGachaProcessAdEvent(
            poolId, [poolId](const auto& result) { OnGachaSuccess(result, poolId, /*isBought=*/false); });
    };

    // Set before the handler is attached and without telling, so showing the stored choice does
    // not write it back.
    toggleSkip->SetValueWithoutTelling(GachaManager::GetCinematicSkip());
    toggleSkip->Changed.Add(&GachaManager::SetCinematicSkip);
}

void GachaPage::Enabled()
{
    UIPage::Enabled();
    Listen<AccountManager::CurrencyChangedEvent>([this](const AccountManager::CurrencyChangedEvent& change) {
        // Only these currencies bear on the draw buttons here, so the rest of the page is left
        // alone.
        if (change.Type == GameCurrencyType::Diamond || IsWrench(change.Type))
            UpdateDrawBtn();
    });
}

void GachaPage::OnOpenBefore()
{
    UIPage::OnOpenBefore();
    RefreshData();
}

void GachaPage::OnOpenAfter()
{
    UIPage::OnOpenAfter();
    // exchange returns the old value: false on the first opening, which triggers the hint, and
    // true on every later one.
    if (!std::exchange(_beforePageOpened, true))
        GachaManager::TryTriggerAircraftCanExchangeUIHint();
}

void GachaPage::RefreshData()
{
    const GachaPoolModel& pool = FocusedPool();
    const bool hasGroup = pool.HasGachaSlotGroupNow();
    btnAbandonGroup->Object().SetActive(hasGroup);
    btnAircraftExchange->Object().SetActive(!hasGroup);
    // The countdown keeps a reference to this pool, so it must be set again whenever the focus
    // changes. It shows 0 both without a group and when the time left has fallen below 0.
    slotGroupTimeLeft->Follow([&pool] { return std::max(pool.CurrentGachaSlotGroupTimeLeft().value_or(0), 0.0); });
    UpdateDrawBtn();

    // One set of weights per slot, because each slot may draw by different odds.
    std::vector<std::vector<GachaWeightInfo>> weightSets;
    std::ranges::transform(pool.Info.GachaSlotList, std::back_inserter(weightSets), &GachaSlotInfo::DrawFromPoolWeight);
    textOdds->SetText(UiUtility::GetText(pool.Info.OddsDisplayIDT, OddsTextOf(weightSets)));

    for (size_t i = 0; i < poolSwitchCellList.size(); ++i)
        poolSwitchCellList[i]->UpdateData(SlotGroups().GetAllGachaPoolModels().at(i));
    // Tried again here because the exchange button has just come into view, for instance after the
    // last slot was claimed.
    if (!hasGroup)
        GachaManager::TryTriggerAircraftCanExchangeUIHint();
}

void GachaPage::UpdateDrawBtn()
{
    const GachaPoolModel& pool = FocusedPool();
    btnCurrencyPurchase->Show(pool.GetCurrentDrawPrice());
    // Hidden while a group exists, matching the manager's refusal of videos then. With none left
    // it still shows, as 0/3 for example, because the maximum decides and not the remainder.
    btnAd->Object().SetActive(!pool.HasGachaSlotGroupNow() && pool.Info.AdsPayMaxTimes > 0);
    btnAd->UpdateBtnStyle();
}

void GachaPage::OnBtnPoolSwitchClick(const GachaPoolModel& pool)
{
    constexpr int LockedPoolMessageId = 6852;
    if (&pool == &FocusedPool())
        return;

    const GachaFocusOutcome outcome = SlotGroups().TryChangePlayerFocusedGachaPool(pool.Id());
    // May be null, when no unlock condition of the pool is of this kind.
    const auto* rating = FirstOf<Condition_GlobalLevel>(pool.Info.UnlockConditions);
    if (outcome == GachaFocusOutcome::Changed) {
        RefreshData();
    } else if (outcome == GachaFocusOutcome::Locked && rating && rating->Level != -1) {
        GameMessageManager::AddHintToast({.Description = UiUtility::GetText("General_SystemUnlock", rating->Level),
            .MessageId = LockedPoolMessageId});
    }
}

void GachaPage::OnGachaSuccess(const Gacha::GachaProcessData& result, int poolId, bool isBought)
{
    const Component* start = &App::Instance(); // a video may end after the page has closed
    if (const GachaPage* page = IfOpen())
        start = isBought ? static_cast<const Component*>(page->btnCurrencyPurchase.Get()) : page->btnAd.Get();
    // Reported before the presentation, which may be refused, so the draw counts for ranking even
    // when nothing is shown. The number is the place within the group: two slots claimed before
    // makes this draw 3.
    App::Instance().RankManager().OnGachaOpen(*start, result.GetTheCurrentDrawNumber(), poolId);
    SlotGroups().StartGachaCinematic(result);
}

void GachaPage::SetStyle_InCinematic()
{
    rectFunctionBtnGroup->SetActive(false);
}

void GachaPage::SetStyle_Normal()
{
    rectFunctionBtnGroup->SetActive(true);
}

// The close button comes here as well. During a presentation both do nothing, so the page can't be
// left this way until EndCinematic has run.
bool GachaPage::OnMobileNativeBackEvent()
{
    if (!SlotGroups().IsInCinematic()) {
        // Played by hand, as the close button is bound without the click sound that the other
        // buttons get.
        AudioManager::PlaySound(AudioClipName::ClickUI);
        AppStateMachine::Instance().RevertToPreviousState();
    }
    return false;
}

} // namespace AppLogic
