/*
 * Shows the boxes and the score bar, and turns clicks into draws. Each GachaItemV2 takes its box
 * id to the manager for prices, pool state and draws, and every result from these buttons goes
 * through Present, which starts the cinematic. The page refreshes its items before opening and
 * again on draw, pack and currency events. The tips page reads the same pools to write out the
 * odds.
 */
#include "gacha/ui/GachaPageV2.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "gacha/GachaEvents.h"
#include "gacha/boxes/GachaManagerV2.h"
#include "platform/core/Text.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "shop/GoodsItemManager.h"
#include "ui/hints/UIHintViews.h"
#include "ui/pages/UIManager.h"
#include "ui/pieces/PriceButton.h"

namespace AppLogic {
namespace {

GachaManagerV2& Boxes()
{
    return App::Instance().GachaManagerV2();
}

void Present(const GachaV2::GachaProcessData& result)
{
    Boxes().StartGachaCinematic(result);
}

// One of the first three packs is enough, but the ultra pack must be available too: 8 with 39
// shows the button, while 38 alone doesn't. An id without a goods model counts as unavailable.
bool AreKeyPacksOnSale()
{
    constexpr std::array KeyPackIds{38, 35, 8};
    constexpr int UltraKeyPackId = 39;
    const auto isAvailable = [](int goodsId) {
        const GoodsItemModel* goods = App::Instance().GoodsItemManager().TryGetGoodsItemModel(goodsId);
        return goods && goods->IsAvailable();
    };
    return std::ranges::any_of(KeyPackIds, isAvailable) && isAvailable(UltraKeyPackId);
}

} // namespace

void AdEventBtnGachaPageAdDrawV2::UpdateBtnStyle()
{
    // The id comes from the item at or above this button, so the button must sit inside a
    // GachaItemV2.
    const GachaPoolModelV2& pool = *Boxes().TryGetGachaPoolModel(Object().OnSelfOrAbove<GachaItemV2>()->BoxId());
    // CanPayOnce goes first: when it holds, the plain price look stays even if a free draw is
    // ready. The free and video looks also need a pool that allows videos at all.
    if (!pool.CanPayOnce() && pool.Info.AdsPayMaxTimes > 0 && (pool.IsFreeDrawReady() || pool.IsAdsUnlock()))
        ShowAllowanceOf(pool);
    else
        ShowLook(rectOtherStyle);
}

void GachaItemV2::Created()
{
    // The single draw gets Present as a callback, whereas the ten-draw below returns its result
    // directly, or nothing when it can't start.
    btnAd->OnBtnClick = [this] { Boxes().TryStartSingleGachaProcess(_boxID, &Present); };
    btnCurrencyPurchase->OnClick([this] {
        if (const auto result = Boxes().TryStartGachaProcessGameCurrency(_boxID, /*isTenGacha=*/true))
            Present(*result);
    });
}

void GachaItemV2::UpdateUI()
{
    btnCurrencyPurchase->Show(Boxes().GetCurrentDrawPrice(_boxID, /*isTen=*/true));
    // This button has room for one price line and takes the first; the ten-draw button makes the
    // last line its main price.
    btnAd->price->Show(Boxes().GetCurrentDrawPrice(_boxID, /*isTen=*/false).Lines.front());
    btnAd->UpdateBtnStyle();

    const GachaPoolModelV2& pool = *Boxes().TryGetGachaPoolModel(_boxID);
    firstTenGachaText->Object().SetActive(pool.HasGuarantee());
    // The guaranteed quality is optional and is read only under this check.
    if (pool.HasGuarantee()) {
        firstTenGachaText->SetText(
            UiUtility::GetText("Gacha_FirstTen", QualityNameOf(*pool.Info.FirstTenGachaGuaranteeQuality)));
    }
}

void GachaPageV2::Created()
{
    StatePage::Created();
    OnClickWithSound(*BtnScore, [this] { OnScoreBtnPressed(); });
    OnClickWithSound(*BtnKeyPack, [] { UIManager::Instance().OpenPage(UIPageId::DailySpecialOffersPage); });
    OnClickWithSound(*BtnHelp, [] { UIManager::Instance().OpenPage(UIPageId::GachaPopTipsPage); });
}

void GachaPageV2::Enabled()
{
    StatePage::Enabled();
    Listen<GachaV2::GachaSuccessEvent, ExtPackContainerUpdateEvent>([this] { UpdateUI(); });
    Listen<AccountManager::CurrencyChangedEvent>([this](const AccountManager::CurrencyChangedEvent& change) {
        // Draw prices are in wrenches or diamonds, so changes of other currencies are ignored.
        if (change.Type == GameCurrencyType::Diamond || IsWrench(change.Type))
            UpdateUI();
    });
}

void GachaPageV2::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    ScoreBubble->RectAllContent->SetActive(false);
    UpdateUI();
}

void GachaPageV2::UpdateUI()
{
    for (const Link<GachaItemV2>& item : Items)
        item->UpdateUI();
    BtnKeyPack->Object().SetActive(AreKeyPacksOnSale());

    // The factor 1.0 forces a floating-point division, and the cap keeps a surplus from
    // overfilling the bar. A score of 50 with a cost of 300 gives 0.1667 and the text 16.67%; 450
    // gives 100%.
    const double share = std::min(1.0 * Boxes().GachaScore() / Boxes().ScoreBoxModel().Info.ScoreConsume, 1.0);
    ScoreFill->SetFillAmount(static_cast<float>(share));
    ScoreText->SetText(Fill("{0} {1}%", UiUtility::GetText("Gacha_points"), std::nearbyint(share * 10000) / 100));
    ScoreDot->SetActive(Boxes().CanOpenScoreBox());
}

void GachaPageV2::OnScoreBtnPressed()
{
    if (!Boxes().TryOpenScoreBox(&Present))
        ScoreBubble->Trigger(UiUtility::GetText("Gacha_ScoreTooLow"));
}

void GachaPageV2::Leave()
{
    // Requests to leave are dropped while a cinematic runs.
    if (!Boxes().IsInCinematic())
        StatePage::Leave();
}

void GachaPopTipsPage::OnOpenBefore()
{
    NoticePage::OnOpenBefore();
    // Row i belongs to box i, so the row list needs at least as many entries as the id list.
    for (size_t i = 0; i < _boxIDList.size(); ++i) {
        const GachaPoolModelV2& pool = *Boxes().TryGetGachaPoolModel(_boxIDList[i]);
        const GachaSlotInfoV2& odds = pool.GetCurrentGachaSlotInfo();
        // The pointer and the count 1 make a span of a single weight set, without copying it.
        std::string text = UiUtility::GetText(odds.OddsDisplayIDT, OddsTextOf({&odds.DrawFromPoolWeight, 1}));
        if (pool.IsNextAircraftSpecial())
            text += "\n" + UiUtility::GetText("Gacha_FirstAircraft", QualityNameOf(*pool.Info.SpecialGroupQuality));
        _boxRowList[i]->FirstBelowNamed("Detail")->Get<Label>()->SetText(text);
    }
    // Brings back rows that an earlier call with true has hidden.
    SetShowText(/*onlyShowRare=*/false);
}

void GachaPopTipsPage::SetShowText(bool onlyShowRare)
{
    for (size_t i = 0; i < _boxRowList.size(); ++i)
        _boxRowList[i]->SetActive(i == 0 || !onlyShowRare);
}

} // namespace AppLogic
