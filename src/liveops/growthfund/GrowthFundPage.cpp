#include "liveops/growthfund/GrowthFundPage.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/ads/AdEventManager.h"
#include "app/utility/FormatUtility.h"
#include "config/rows/Goods.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "liveops/growthfund/GrowthFundManager.h"
#include "shop/IAPManager.h"
#include "ui/messages/GameMessageManager.h"

namespace AppLogic {

static GrowthFundManager& Manager()
{
    return App::Instance().GrowthFundManager();
}

static int Rating()
{
    return App::Instance().AccountManager().GlobalRating();
}

void GrowthFundTargetCell::Created()
{
    OnClickWithSound(*btnClick, [this] {
        if (Manager().IsGradeValid(_target.BelongedGradeId))
            Manager().TryClaimTargetReward(_target, Object());
        else
            GameMessageManager::AddHintToast({.DescriptionIdt = "Growth_Title_Des", .MessageId = 99415});
    });
}

void GrowthFundTargetCell::SetData(const std::optional<GrowthFundTargetModel>& target)
{
    Object().SetActive(target.has_value());
    if (!target)
        return;

    _target = *target;
    const GrowthFundTargetState state = Manager().GetTargetState(_target);
    const RewardState look = state == GrowthFundTargetState::Locked ? RewardState::Locked
        : state == GrowthFundTargetState::Claimed                   ? RewardState::Claimed
                                                                    : RewardState::Claimable;
    _cell->Show(_target.Info->GameCurrencyReward, look,
        _target.IsAds ? std::optional(AdEventId::GrowthFundClaim) : std::nullopt);
    btnClick->SetInteractable(look == RewardState::Claimable);
}

void GrowthFundTargetGroupCell::SetData(const GrowthFundModel& fund, int index)
{
    const GrowthFundTargetGroupModel& group = fund.GetAllTargetGroupModel().at(index);
    const int mark = group.TargetSimLevelScore;
    const float progress =
        static_cast<float>(Rating() - group.LastTargetScore) / static_cast<float>(mark - group.LastTargetScore);
    Stop->Show(std::to_string(mark), Rating() >= mark);
    imgProgress->SetLocalScale({1, std::clamp(progress, 0.f, 1.f), 1});

    const bool isFocused = index == fund.FocusedIndex(Rating());
    rectCurrentLine->SetActive(isFocused);
    rectHintBubble->SetActive(isFocused && !Manager().IsGradePurchased(fund.Info().IAPGradeId));
    textHintBubble->SetText(FormatUtility::FormatDiamond(fund.IAPGradeDiamondsAccumulation(Rating())));
    cellFree->SetData(group.FreeTargetModel);
    cellIAP->SetData(group.IAPTargetModel);
}

void GrowthFundPage::Created()
{
    UIPage::Created();
    for (const Link<Button>& button : {BtnClose, BtnBgClose})
        button->OnClick([this] { StatePage::OnMobileNativeBackEvent(); });
    Rows->Init(*this);
    SeasonTabs->OnChosen([this](int index) {
        if (index != _currentSelectedIndex)
            SwitchToPage(index);
    });
    OnClickWithSound(*BtnPurchase->Btn, [this] { Manager().StartPurchaseGrowthFundIAPGrade(Fund()); });
}

void GrowthFundPage::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    _subscriptions.Clear();
    _subscriptions.Add<GrowthFundChangeEvent, GlobalRatingChangeEvent>([this] { RefreshSeasonData(); });

    int index = 0, newestToClaim = 0;
    SeasonTabList->Show<Tab>(Manager().Funds(), [&](Tab& tab, const GrowthFundModel& fund) {
        if (Manager().HasTargetToClaim(fund))
            newestToClaim = index;
        tab.Text->SetText(UiUtility::GetText("GrowthFundPage_Season", std::to_string(++index)));
    });
    SwitchToPage(newestToClaim);

    const auto offersVideo = [](const GrowthFundTargetGroupModel& group) {
        const auto& target = group.FreeTargetModel;
        return target && target->IsAds && Manager().GetTargetState(*target) == GrowthFundTargetState::WaitingClaim;
    };
    if (std::ranges::any_of(Fund().GetAllTargetGroupModel(), offersVideo))
        App::Instance().AdEventManager().CallAdEventDisplayManually(AdEventId::GrowthFundClaim);
}

void GrowthFundPage::OnCloseBefore()
{
    StatePage::OnCloseBefore();
    _subscriptions.Clear();
}

const GrowthFundModel& GrowthFundPage::Fund() const
{
    return Manager().Funds().at(_currentSelectedIndex);
}

void GrowthFundPage::SwitchToPage(int index)
{
    _currentSelectedIndex = index;
    SeasonTabs->Choose(index);
    Rows->Rebuild();
    RefreshSeasonData();
    JumpToUnClaimedReward();
}

void GrowthFundPage::RefreshSeasonData()
{
    constexpr int DiscountPercent = 80;
    const GrowthFundModel& fund = Fund();
    TextTotalDiamondsValue->SetText(FormatUtility::FormatDiamond(fund.Info().DisplayEquivalentDiamonds));
    TextCurrentSimLevelScore->SetText(std::to_string(Rating()));
    Rows->Refresh();

    const bool isBought = Manager().IsGradePurchased(fund.Info().IAPGradeId);
    RectPurchaseHintUnit->SetActive(!isBought);
    TextPurchaseHintUnit->SetText(UiUtility::GetText(
        "Growth_Reward_Total", FormatUtility::FormatDiamond(fund.IAPGradeDiamondsAccumulation(Rating()))));

    const IAPManager& store = App::Instance().IAPManager();
    const IAPID product = fund.IAPGrade().GoodsItemId_Ref->IAPId.value();
    BtnPurchase->Object().SetActive(!isBought);
    BtnPurchase->ShowStorePrice(store.GetPriceStr(product), store.GetOriginalPriceStr(product, DiscountPercent));
    BtnPurchase->SetDiscount(UiUtility::GetText("GrowthFundPage_Off", std::to_string(DiscountPercent)));
}

void GrowthFundPage::JumpToUnClaimedReward()
{
    const auto& groups = Fund().GetAllTargetGroupModel();
    const auto open = std::ranges::find_if(groups, [](const auto& group) { return Manager().HasTargetToClaim(group); });
    if (open != groups.begin() && open != groups.end())
        Rows->JumpTo(static_cast<int>(open - groups.begin()), {.Seconds = 0.5f, .Easing = Ease::InOutQuart});
}

} // namespace AppLogic
