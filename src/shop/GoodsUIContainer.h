#pragma once

#include "app/Prelude.h"
#include "framework/messages/Listening.h"
#include "platform/scene/Component.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"

#include <functional>

namespace Platform {
class Picture;
} // namespace Platform

namespace AppLogic {

struct GoodsItemModel;

/// One pack with its name, its amount, its price and a button to buy it.
class GoodsUIContainer : public Listening<Component> {
public:
    Link<Label> textName, textAmount, textPrice;
    Link<Button> btnPurchase;

    std::function<void()> purchaseCallback; // after a completed purchase

    template <class F> void Fields(F& f) { FIELDS(f, textName, textAmount, textPrice, btnPurchase); }

    /// Without goods it hides.
    void SetData(const GoodsItemModel* goods);
    /// Whether goods that can't be bought now will be on sale again: those keep their place on the shelf.
    virtual bool IsComingBack(const GoodsItemModel& goods) const;

protected:
    void Created() override;
    void Enabled() override;
    virtual std::optional<int64_t> AmountOf(const GoodsItemModel& goods) const = 0; // none: it isn't counted
    virtual void ShowDetails(const GoodsItemModel&) { }

private:
    void MarkPrice() const;
    void OnPurchaseClick();

    const GoodsItemModel* _goods = nullptr;
};

class GoodsUIContainer_CashPurchase final : public GoodsUIContainer {
    std::optional<int64_t> AmountOf(const GoodsItemModel& goods) const override;
};

class GoodsUIContainer_DiamondPurchase final : public GoodsUIContainer {
    std::optional<int64_t> AmountOf(const GoodsItemModel& goods) const override;
};

} // namespace AppLogic
