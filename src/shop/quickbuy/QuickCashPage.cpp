/*
 * Sells a fixed cash shortfall for diamonds, with a cash pack and an ad as other ways to get it.
 * SetData takes a snapshot of the balance and passes the need to ShowNeed, which derives the
 * diamond price and refills the labels, the ad row and the pack. After that, events drive the
 * page: a currency change may close it, an extra-cash payout lowers the need or closes it, and a
 * cooldown message refreshes the ad row. The quick purchase uses the amount and price that
 * ShowNeed stored last, so what is shown is also what is charged.
 */
#include "shop/quickbuy/QuickCashPage.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "app/utility/FormatUtility.h"
#include "app/utility/GameCurrencyUtility.h"
#include "framework/audio/AudioManager.h"
#include "framework/messages/MessageSystem.h"
#include "liveops/boosts/GameAdditionalFeatureManager.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "records/RecordTransaction.h"
#include "shop/GoodsItemManager.h"
#include "shop/GoodsUIContainer.h"
#include "shop/ShopManager.h"
#include "shop/quickbuy/DiamondPayment.h"
#include "shop/quickbuy/QuickBuyConfig.h"
#include "shop/quickbuy/QuickBuyRules.h"
#include "sim/SimManager.h"

namespace AppLogic {

static constexpr std::string_view AnalyticsSource = "quick_completion_cash";

static int64_t Cash()
{
    return App::Instance().AccountManager().GetCurrency(GameCurrencyType::Cash);
}

/// The shop's cash pack of the fewest minutes sets the rate.
static std::optional<int> PriceOfCash(int64_t cash)
{
    const GoodsItemModel* ratePack = nullptr;
    for (const GoodsItemModel* pack : App::Instance().ShopManager().CashPacks()) {
        // Packs without minutes are skipped, so the dereference further down always has a value.
        // On equal minutes the first pack stays.
        if (pack->CashMinutes() && (!ratePack || pack->CashMinutes() < ratePack->CashMinutes()))
            ratePack = pack;
    }
    if (!ratePack)
        return std::nullopt;
    // The rate pack's minutes are turned into cash at the current income, so the diamond price of
    // the same sum changes as the income does.
    return QuickBuyRules::PriceOfCash(cash,
        App::Instance().SimManager().EvaluateDynamicCashByRealTime(*ratePack->CashMinutes()), ratePack->ExchangePrice(),
        QuickBuyConfig::Instance().CompleteCashCostDiamondMultiple);
}

void QuickCashPage::Created()
{
    UIPage::Created();
    _btnClose->OnClick([this] { OnBtnCloseClick(); });
    _btnBgClose->OnClick([this] { OnBtnCloseClick(); });
    _btnBuy->OnClick([this] { OnBtnBuyClick(); });
    // A pack bought through the container closes the page whatever amount it brought.
    _goodsUIContainerCashPurchase->purchaseCallback = [this] { CloseSelf(); };
    _btnAdEventShopExtraCash->Init(AdEventId::ShopExtraCash);
    _btnAdEventShopExtraCash->OnBtnClick = [this] { OnExtraCashAdBtnClick(); };
}

void QuickCashPage::Enabled()
{
    UIPage::Enabled();
    Listen<AccountManager::CurrencyChangedEvent>([this] { OnCurrencyChanged(); });
    Listen<GameAdditionalFeatureCoolDownEvent>(
        [this](const GameAdditionalFeatureCoolDownEvent& e) { OnFeatureCoolDown(e); });
    Listen<ShopExtraCashPaidEvent>([this](const ShopExtraCashPaidEvent& e) { OnExtraCashPaid(e); });
}

void QuickCashPage::SetData(int64_t requireCashAmount)
{
    // The balance and the need are stored together, since OnCurrencyChanged compares the rise from
    // one with the other.
    _cashAtOpening = Cash();
    _missingAtOpening = requireCashAmount;
    ShowNeed(requireCashAmount);
}

void QuickCashPage::OnCurrencyChanged()
{
    // This measures the total rise since SetData, from whatever source. Opened with 200 cash and
    // 500 missing, the page closes once the balance reaches 700.
    if (Cash() - _cashAtOpening >= _missingAtOpening)
        CloseSelf();
}

void QuickCashPage::ShowNeed(int64_t requireCashAmount)
{
    _buyCashAmount = requireCashAmount;
    // The price must be set before ShowPack runs, because that picks the pack by comparing with
    // it.
    _requireDiamondAmount = PriceOfCash(requireCashAmount);

    _textRequirNum->SetText(FormatUtility::FormatNumber(static_cast<double>(requireCashAmount)));
    _textCostDiamind->SetText(_requireDiamondAmount ? FormatUtility::FormatDiamond(*_requireDiamondAmount) : "-");
    // Without a price the label shows a dash and the button is off, but the pack and the ad row
    // are still filled.
    _btnBuy->SetInteractable(_requireDiamondAmount.has_value());
    ShowExtraCash();
    ShowPack();
}

void QuickCashPage::ShowPack()
{
    // The prices are collected in the order of the packs, so the index that the rule returns fits
    // both lists.
    const auto packs = App::Instance().GoodsItemManager().ModelsOf(_cashPackIds);
    std::vector<int64_t> prices;
    for (const GoodsItemModel* pack : packs)
        prices.push_back(pack->ExchangePrice());
    // The rule needs at least one price, so an empty list passes null instead. With prices 100,
    // 300 and 900, a quick price of 250 offers the pack at 300, and one of 1000 offers the pack at
    // 900. A missing quick price counts as 0, which leads to the cheapest pack that costs
    // anything.
    _goodsUIContainerCashPurchase->SetData(
        packs.empty() ? nullptr : packs[QuickBuyRules::CashPackToOffer(prices, _requireDiamondAmount.value_or(0))]);
}

void QuickCashPage::ShowExtraCash()
{
    _extraCashRow->SetActive(GameAdditionalFeatureManager::Instance().ShopExtraCashController.IsFeatureUnlock());
    _textExtraCashValue->SetText(FormatUtility::FormatMoney(App::Instance().SimManager().EvaluateExtraCashAmount()));
    _btnAdEventShopExtraCash->UpdateBtnStyle();
}

void QuickCashPage::OnBtnBuyClick()
{
    // Both checks come before the transaction, so a refused purchase changes no balance here.
    if (!_requireDiamondAmount || !HasDiamondsOrOffersMore(*_requireDiamondAmount))
        return;

    // The transaction lives until the function returns, so the payment and the cash both fall
    // within it.
    RecordTransaction transaction(ETransactionName::GoodsItemPurchase, /*isEssential=*/true);
    PayDiamonds(*_requireDiamondAmount, AnalyticsSource);
    // The first icon that lands announces the cash.
    GameCurrencyUtility::Add({GameCurrencyType::Cash, _buyCashAmount}, {}, RoundNumbersType::Round,
        /*isSendMessage=*/false, AnalyticsSource);
    App::Instance().CurrencyEffectHelper->FlyItem(GameCurrencyType::Cash);
    // The cash was added without a message, so this purchase doesn't rely on OnCurrencyChanged to
    // close the page.
    CloseSelf();
}

void QuickCashPage::OnBtnCloseClick()
{
    AudioManager::PlaySound(AudioClipName::CloseUI);
    CloseSelf();
}

void QuickCashPage::OnExtraCashAdBtnClick()
{
    // The end target is set before the feature is triggered, so that it is in place for any icons
    // that the feature sends off.
    App::Instance().CurrencyEffectHelper->FocusedEndTarget = _btnAdEventShopExtraCash->Object();
    GameAdditionalFeatureManager::Instance().ShopExtraCashController.TriggerFeature();
}

void QuickCashPage::OnFeatureCoolDown(const GameAdditionalFeatureCoolDownEvent& e)
{
    // The event is shared by several features, so the others are filtered out by id.
    if (e.FeatureId == GameAdditionalFeatureId::ShopExtraCash)
        ShowExtraCash();
}

void QuickCashPage::OnExtraCashPaid(const ShopExtraCashPaidEvent& e)
{
    // Only the open remainder is sold from here on: with 1000 missing, a payout of 300 leaves 700
    // to price and buy. The values stored at opening stay as they are, because OnCurrencyChanged
    // counts the whole rise. A payout that covers the need exactly closes the page too.
    if (e.Amount < _buyCashAmount)
        ShowNeed(_buyCashAmount - e.Amount);
    else
        OnBtnCloseClick();
}

bool QuickCashPage::OnMobileNativeBackEvent()
{
    // The back key takes the same path as the close buttons, sound included.
    OnBtnCloseClick();
    return false;
}

} // namespace AppLogic
