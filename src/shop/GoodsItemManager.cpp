#include "shop/GoodsItemManager.h"

#include "app/App.h"
#include "app/utility/ConditionUtility.h"
#include "app/utility/GameCurrencyUtility.h"
#include "app/utility/GameItemUtility.h"
#include "config/TableManager.h"
#include "framework/messages/MessageSystem.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"
#include "shop/IAPManager.h"
#include "shop/quickbuy/DiamondPayment.h"
#include "ui/messages/GameMessageManager.h"

#include <algorithm>
#include <limits>

namespace AppLogic {

static constexpr std::string_view AnalyticsSource = "shop";

const GoodsContentInfo& GoodsItemModel::CurrentGoodsContent() const
{
    return **std::ranges::max_element(Info.GoodsContentList_Ref, {}, [](const GoodsContentInfo* content) {
        const bool competes = !content->UsePriorityCondition || ConditionUtility::Check(*content->UsePriorityCondition);
        return competes ? content->Priority : 0;
    });
}

std::optional<float> GoodsItemModel::CashMinutes() const
{
    const auto& items = CurrentGoodsContent().GameItemContent;
    const auto* cash = items.empty() ? nullptr : items.front()->As<GameItemDynamicCash>();
    return cash ? std::optional(cash->RewardMinutes) : std::nullopt;
}

std::optional<int64_t> GoodsItemModel::DiamondAmount() const
{
    const auto& currencies = CurrentGoodsContent().CurrencyContent;
    if (currencies.empty() || currencies.front().Type != GameCurrencyType::Diamond)
        return std::nullopt;
    return currencies.front().Num;
}

void GoodsItemManager::Init()
{
    for (const GoodsItemInfo& info : TableManager::Tables().TbGameGoods.DataList())
        _models.push_back({info});
}

void GoodsItemManager::Load(const GameRecord& record)
{
    _record = record.GoodsItemSystemRecord;
}

void GoodsItemManager::Save(GameRecord& record)
{
    record.GoodsItemSystemRecord = _record;
    record.GoodsItemSystemRecord.Version = GoodsItemRecordVersion::Init;
}

void GoodsItemManager::ResetOnDayPass()
{
    RecordTransaction transaction(ETransactionName::GoodsItemReplenish, /*isEssential=*/true);
    for (auto& [goodsId, purchase] : _record.GoodsItemPurchaseRecords) {
        const GoodsItemModel* goods = TryGetGoodsItemModel(goodsId);
        if (goods && goods->Info.ReplenishType == GoodsReplenishType::Everyday)
            purchase.PurchasedTimes = 0;
    }
}

const GoodsItemModel* GoodsItemManager::TryGetGoodsItemModel(int goodsId) const
{
    const auto found = std::ranges::find(_models, goodsId, [](const GoodsItemModel& model) { return model.Info.Id; });
    return found == _models.end() ? nullptr : &*found;
}

std::vector<const GoodsItemModel*> GoodsItemManager::ModelsOf(std::span<const int> goodsIds) const
{
    std::vector<const GoodsItemModel*> models;
    for (const int id : goodsIds) {
        if (const GoodsItemModel* model = TryGetGoodsItemModel(id))
            models.push_back(model);
    }
    return models;
}

int GoodsItemManager::GetGoodsQuantityLeft(int goodsId) const
{
    const GoodsItemInfo* info = TableManager::Tables().TbGameGoods.GetOrDefault(goodsId);
    if (!info)
        return 0;
    if (info->Quantity < 0)
        return UnlimitedQuantity;
    const auto purchase = _record.GoodsItemPurchaseRecords.find(goodsId);
    const int bought = purchase == _record.GoodsItemPurchaseRecords.end() ? 0 : purchase->second.PurchasedTimes;
    return info->Quantity - std::clamp(bought, 0, info->Quantity);
}

void GoodsItemManager::Purchase(const GoodsItemModel& goods, std::function<void()> onPurchased)
{
    if (GetGoodsQuantityLeft(goods.Info.Id) < 1)
        return;
    if (goods.Info.PaymentType == GoodsPaymentType::Exchange)
        return Exchange(goods, onPurchased);
    App::Instance().IAPManager().Purchase(goods.Info.IAPId.value(),
        [this, &goods, onPurchased = std::move(onPurchased)] { Deliver(goods, onPurchased); });
}

void GoodsItemManager::Exchange(const GoodsItemModel& goods, const std::function<void()>& onPurchased)
{
    const GameCurrencyNum& cost = goods.Info.ExchangeCost.value();
    const bool costsDiamonds = cost.Type == GameCurrencyType::Diamond;
    if (!(costsDiamonds ? HasDiamondsOrOffersMore(cost.Num) : GameCurrencyUtility::Check(cost)))
        return;

    RecordTransaction transaction(ETransactionName::GoodsItemPurchase, /*isEssential=*/true);
    if (costsDiamonds)
        PayDiamonds(cost.Num, AnalyticsSource);
    else
        GameCurrencyUtility::Cost(cost);
    Deliver(goods, onPurchased);
}

void GoodsItemManager::Deliver(const GoodsItemModel& goods, const std::function<void()>& onPurchased)
{
    RecordTransaction transaction(ETransactionName::GoodsItemPurchase, /*isEssential=*/true);
    const GoodsContentInfo& content = goods.CurrentGoodsContent();
    for (const GameCurrencyNum& currency : content.CurrencyContent)
        GameCurrencyUtility::Add(currency, {}, RoundNumbersType::Round, /*isSendMessage=*/true, AnalyticsSource);
    for (const OneOf<GameItem>& item : content.GameItemContent)
        GameItemUtility::Add(*item, AnalyticsSource, /*isSendMessage=*/true);

    GoodsItemPurchaseRecord& purchase = _record.GoodsItemPurchaseRecords[goods.Info.Id];
    purchase = {goods.Info.Id, std::min(purchase.PurchasedTimes, std::numeric_limits<int>::max() - 1) + 1};

    if (onPurchased)
        onPurchased();
    GameMessageManager::OpenRewardsDialogPage({content.CurrencyContent, content.GameItemContent});
}

void GoodsItemManager::TriggerShopPackPushTiming(int pushTimingTypeId)
{
    MessageSystem::Send(ShopPackPushTimingEvent{pushTimingTypeId});
}

} // namespace AppLogic
