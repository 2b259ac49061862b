#pragma once

#include "app/Prelude.h"
#include "config/rows/Currency.h"
#include "platform/content/Asset.h"
#include "ui/pages/UIPage.h"

namespace Platform {
class Button;
class Label;
class Picture;
class Template;
class UiRect;
} // namespace Platform

namespace AppLogic {

/// One order resource with its amount.
class OrderResourcesItem final : public Component {
public:
    Link<Picture> Icon;
    Link<Label> Value;

    template <class F> void Fields(F& f)
    {
        f("Icon", Icon);
        f("Value", Value);
    }

    void SetData(const GameCurrencyNum& resource);
};

/// Sells the resources that an order lacks for diamonds.
class QuickOrderResourcesPage final : public UIPage {
public:
    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        f("_btnClose", _btnClose);
        f("_btnBgClose", _btnBgClose);
        f("CellTemplate", _cellTemplate);
        f("_rectItemRoot", _rectItemRoot);
        f("_btnBuy", _btnBuy);
        f("_textCostDiamind", _textCostDiamind);
    }

    void SetData(std::vector<GameCurrencyNum> requireOrderResourcesList);
    bool OnMobileNativeBackEvent() override;

protected:
    void Created() override;

private:
    void ShowResources();
    void OnBtnBuyClick();

    Link<Button> _btnClose, _btnBgClose, _btnBuy;
    AssetLink<Template> _cellTemplate;
    Link<UiRect> _rectItemRoot;
    Link<Label> _textCostDiamind;

    int64_t _requireDiamondAmount = 0;
    std::vector<GameCurrencyNum> _requireOrderResourcesList;
};

} // namespace AppLogic
