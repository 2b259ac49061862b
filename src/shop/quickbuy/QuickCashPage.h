#pragma once

#include "app/Prelude.h"
#include "framework/messages/Listening.h"
#include "liveops/boosts/ShopBoostCells.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "shop/GoodsUIContainer.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

struct GameAdditionalFeatureCoolDownEvent;
struct ShopExtraCashPaidEvent;

/// Sells exactly the missing cash for diamonds, and offers a cash pack and the extra-cash video beside it.
class QuickCashPage final : public Listening<UIPage> {
public:
    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, _btnClose, _btnBgClose, _btnBuy, _textRequirNum, _textCostDiamind, _goodsUIContainerCashPurchase);
        f("textExtraCashValue", _textExtraCashValue);
        f("btnAdEventShopExtraCash", _btnAdEventShopExtraCash);
        FIELDS(f, _extraCashRow, _cashPackIds);
    }

    /// The page closes by itself once the balance has risen by this much.
    void SetData(int64_t requireCashAmount);
    bool OnMobileNativeBackEvent() override;

protected:
    void Created() override;
    void Enabled() override;

private:
    void ShowNeed(int64_t requireCashAmount);
    void OnCurrencyChanged();
    void ShowPack();
    void ShowExtraCash();
    void OnBtnBuyClick();
    void OnBtnCloseClick();
    void OnExtraCashAdBtnClick();
    void OnFeatureCoolDown(const GameAdditionalFeatureCoolDownEvent& e);
    void OnExtraCashPaid(const ShopExtraCashPaidEvent& e);

    Link<Button> _btnClose, _btnBgClose, _btnBuy;
    Link<Label> _textRequirNum, _textCostDiamind, _textExtraCashValue;
    Link<GoodsUIContainer_CashPurchase> _goodsUIContainerCashPurchase;
    Link<AdEventBtnShopExtraCash> _btnAdEventShopExtraCash;
    Link<SceneObject> _extraCashRow;
    std::vector<int> _cashPackIds; // the goods of which one is offered

    int64_t _cashAtOpening = 0, _missingAtOpening = 0;
    int64_t _buyCashAmount = 0;
    std::optional<int> _requireDiamondAmount; // none: it can't be bought
};

} // namespace AppLogic
