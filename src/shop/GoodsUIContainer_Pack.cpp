/*
 * Fills the widgets of one pack from its goods model: picture, contents, stock left, countdown,
 * sticker and price button. ShowDetails does the whole job and ends in ShowPrice, while AmountOf
 * answers separately with a single number. The optional links differ from prefab to prefab, so
 * they are tested before use; the required ones are used unchecked.
 */
#include "shop/GoodsUIContainer_Pack.h"

#include "app/App.h"
#include "app/utility/FormatUtility.h"
#include "config/TableManager.h"
#include "config/rows/ShopPages.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Text.h"
#include "platform/scene/SceneObject.h"
#include "shop/GoodsItemManager.h"
#include "shop/IAPManager.h"
#include "shop/ShopUIConfig.h"
#include "sim/SimManager.h"
#include "ui/rewards/RewardCell.h"
#include "ui/rewards/RewardLook.h"

namespace AppLogic {

// Hides the label's parent rather than the label, so that an empty text leaves no bare tag behind.
static void ShowOnItsTag(Label& label, const std::string& text)
{
    label.Object().Parent()->SetActive(!text.empty());
    label.SetText(text);
}

std::optional<int64_t> GoodsUIContainer_Pack::AmountOf(const GoodsItemModel& goods) const
{
    // A pack that lists its contents in cells gives no single amount.
    if (Contents)
        return std::nullopt;
    if (const auto minutes = goods.CashMinutes())
        return App::Instance().SimManager().EvaluateDynamicCashByRealTime(*minutes);
    const auto& currencies = goods.CurrentGoodsContent().CurrencyContent;
    // Only the first currency counts; a pack of items alone has no amount.
    return currencies.empty() ? std::nullopt : std::optional(currencies.front().Num);
}

void GoodsUIContainer_Pack::ShowDetails(const GoodsItemModel& goods)
{
    const GoodsItemManager& catalogue = App::Instance().GoodsItemManager();
    const GoodsContentInfo& content = goods.CurrentGoodsContent();
    const Rewards rewards = RewardsOf(content.CurrencyContent, content.GameItemContent);
    const AssetPathRef* picture = ShopUIConfig::Instance().GoodsItemPopPageMainIconDict.Find(goods.Id());
    // Without a configured picture the first reward lends its icon, so such a pack must hold at
    // least one reward.
    imgContent->SetSprite(picture ? picture->FindGameAsset<Sprite>() : RewardLook::Of(rewards.at(0)).Icon);
    if (Contents)
        RewardCell::ShowAll(*Contents, rewards, RewardState::Sold);

    if (textLeft) {
        // A quantity of 0 or less shows no count, and neither does a pack that can't be had now.
        const bool isCounted = goods.Info.Quantity > 0 && goods.IsAvailable();
        ShowOnItsTag(*textLeft,
            isCounted ? UiUtility::GetText("Goods_Left", std::to_string(catalogue.GetGoodsQuantityLeft(goods.Id())))
                      : "");
    }
    if (TimeLeft) {
        TimeLeft->Object().SetActive(catalogue.SecondsOnSaleLeft(goods.Info).has_value());
        // The model is captured by reference, so it must outlive the countdown's use of this
        // function.
        TimeLeft->Follow([&catalogue, &goods] { return catalogue.SecondsOnSaleLeft(goods.Info).value_or(0); });
    }
    ShowPrice(goods);
}

void GoodsUIContainer_Pack::ShowPrice(const GoodsItemModel& goods)
{
    const App& app = App::Instance();
    const GoodsUIContainerInfo* look = TableManager::Tables().TbGoodsUIContainer.GetOrDefault(goods.Id());
    // The table holds a fraction: 0.25 becomes 25, the percent that both the sticker and
    // GetOriginalPriceStr take.
    const float discount = look ? look->DisplayDiscount.value_or(0) * 100 : 0;
    const GoodsContentInfo* gift = app.GoodsItemManager().NextGiftOf(goods);
    // The bonus is shown only while the next gift is the first-purchase one. The test for null
    // keeps a missing gift from matching a missing reference.
    const bool hasBonus = look && look->DisplayDiamondBonus && gift && gift == goods.Info.FirstPurchaseGiftContent_Ref;
    ShowOnItsTag(*textSticker,
        discount > 0   ? FormatUtility::FormatNumber(discount) + "%"
            : hasBonus ? Fill("+{0}%", *look->DisplayDiamondBonus)
                       : "");

    if (!goods.IsAvailable())
        Price->ShowNotice(UiUtility::GetText("Goods_SoldOut"));
    else if (goods.Info.PaymentType == GoodsPaymentType::Exchange)
        Price->Show(goods.Info.ExchangeCost.value());
    else {
        // Every payment type but Exchange ends here and so needs a store product.
        const IAPID product = goods.Info.IAPId.value();
        Price->ShowStorePrice(app.IAPManager().GetPriceStr(product),
            discount > 0 ? app.IAPManager().GetOriginalPriceStr(product, discount) : "");
    }
}

} // namespace AppLogic
