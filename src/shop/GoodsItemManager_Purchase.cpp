#include "shop/GoodsItemManager.h"

#include "app/App.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/sdk/SdkStoreManager.h"
#include "app/utility/GameCurrencyUtility.h"
#include "config/rows/Aircraft.h"
#include "platform/core/CountUp.h"
#include "records/RecordTransaction.h"
#include "shop/IAPManager.h"
#include "shop/quickbuy/DiamondPayment.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/rewards/RewardUtility.h"

namespace AppLogic {

namespace {

constexpr std::string_view AnalyticsSource = "shop";

Rewards RewardsIn(const GoodsContentInfo& content)
{
    return RewardsOf(content.CurrencyContent, content.GameItemContent);
}

void ReportNewAircraft(const RewardsDisplayData& granted)
{
    for (size_t index = 0; index < granted.RewardItems.size(); ++index) {
        const auto* aircraft = granted.RewardItems[index]->As<GameItemAircraft>();
        if (aircraft && !granted.DuplicateRefunds[index])
            AnalyticsManager::OnAircraftGet(
                aircraft->AircraftId, AnalyticsSource, aircraft->AircraftId_Ref->QualityType);
    }
}

} // namespace

bool GoodsItemManager::StartPurchaseGoodsItem(int goodsId, bool showRewardsDialog, std::function<void()> successAction)
{
    const GoodsItemModel* goods = TryGetGoodsItemModel(goodsId);
    if (SdkStoreManager::IsPurchasing() || !goods || !goods->IsAvailable())
        return false;
    if (goods->Info.PaymentType == GoodsPaymentType::Exchange)
        return Exchange(*goods, showRewardsDialog);

    // What the store was paid for is granted, even if the offer has expired meanwhile.
    App::Instance().IAPManager().Purchase(
        goods->Info.IAPId.value(), [this, goods, showRewardsDialog, successAction = std::move(successAction)] {
            Grant(*goods, showRewardsDialog);
            if (successAction)
                successAction();
        });
    return true;
}

bool GoodsItemManager::Exchange(const GoodsItemModel& goods, bool showRewardsDialog)
{
    const GameCurrencyNum& cost = goods.Info.ExchangeCost.value();
    const bool costsDiamonds = cost.Type == GameCurrencyType::Diamond;
    if (!(costsDiamonds ? HasDiamondsOrOffersMore(cost.Num) : GameCurrencyUtility::Check(cost))) {
        if (!costsDiamonds)
            GameMessageManager::AddHintToast({.DescriptionIdt = "Goods_CannotPay"});
        return false;
    }

    RecordTransaction transaction(ETransactionName::GoodsItemPurchase, /*isEssential=*/true);
    GameCurrencyUtility::Cost(cost);
    AnalyticsManager::OnCurrencyConsume(AnalyticsSource, cost.Type, cost.Num);
    Grant(goods, showRewardsDialog);
    return true;
}

const GoodsContentInfo* GoodsItemManager::NextGiftOf(const GoodsItemModel& goods) const
{
    const GoodsContentInfo* first = goods.Info.FirstPurchaseGiftContent_Ref;
    return first && !_record.AppliedFirstPurchaseGiftGoodsItemId.contains(goods.Id()) ? first
                                                                                      : goods.Info.GiftContent_Ref;
}

void GoodsItemManager::Grant(const GoodsItemModel& goods, bool showRewardsDialog)
{
    RecordTransaction transaction(ETransactionName::GoodsItemPurchase, /*isEssential=*/true);
    Rewards rewards = RewardsIn(goods.CurrentGoodsContent());
    if (const GoodsContentInfo* gift = NextGiftOf(goods))
        std::ranges::copy(RewardsIn(*gift), std::back_inserter(rewards));
    const RewardsDisplayData granted = RewardUtility::Grant(rewards, AnalyticsSource, /*isSendMessage=*/true);
    ReportNewAircraft(granted);
    if (goods.Info.FirstPurchaseGiftContent_Ref)
        _record.AppliedFirstPurchaseGiftGoodsItemId.insert(goods.Id());

    GoodsItemPurchaseRecord& purchase = _record.GoodsItemPurchaseRecords[goods.Id()];
    purchase.GoodsItemId = goods.Id();
    CountUp(purchase.PurchasedTimes);

    MessageSystem::Send(ExtPackContainerUpdateEvent{});
    if (showRewardsDialog)
        GameMessageManager::OpenRewardsDialogPage(granted);
}

} // namespace AppLogic
