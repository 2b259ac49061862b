/*
 * Declares the page that sells missing order resources for diamonds, and the cell component that
 * shows one of them. The page copies its cell template under the item root, then hands each cell
 * its resource.
 */
#pragma once

#include "app/Prelude.h"
#include "config/rows/Currency.h"
#include "platform/content/Asset.h"
#include "platform/scene/Template.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// One order resource with its amount.
class OrderResourcesItem final : public Component {
public:
    Link<Picture> Icon;
    Link<Label> Value;

    template <class F> void Fields(F& f) { FIELDS(f, Icon, Value); }

    void SetData(const GameCurrencyNum& resource);
};

/// Sells the resources that an order lacks for diamonds.
class QuickOrderResourcesPage final : public UIPage {
public:
    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, _btnClose, _btnBgClose);
        // This key is written out because it begins with a capital, unlike the member.
        f("CellTemplate", _cellTemplate);
        FIELDS(f, _rectItemRoot, _btnBuy, _textCostDiamind);
    }

    // Takes over the list and sets the price from it; call it before the player can buy.
    void SetData(std::vector<GameCurrencyNum> requireOrderResourcesList);
    bool OnMobileNativeBackEvent() override;

protected:
    void Created() override;

private:
    void ShowResources();
    void OnBtnBuyClick();

    Link<Button> _btnClose, _btnBgClose, _btnBuy;
    // Every copy must carry an OrderResourcesItem, which ShowResources fetches from each cell it
    // fills.
    AssetLink<Template> _cellTemplate;
    Link<UiRect> _rectItemRoot;
    Link<Label> _textCostDiamind;

    // The price of the whole list, set by SetData and charged unchanged on purchase.
    int64_t _requireDiamondAmount = 0;
    // Both the basis of the price and exactly what a purchase grants.
    std::vector<GameCurrencyNum> _requireOrderResourcesList;
};

} // namespace AppLogic
