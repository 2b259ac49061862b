#pragma once

#include "orders/employees/EmployeeCard.h"
#include "shop/GoodsUIContainer.h"

namespace AppLogic {

/// A manager's row in the shop. That of the leaderboard's manager also tells the place that doubling would bring.
class GoodsUIContainer_Employee final : public GoodsUIContainer {
public:
    template <class F> void Fields(F& f)
    {
        GoodsUIContainer::Fields(f);
        FIELDS(f, _card, _verb, _price, _currency, _rankGain);
    }

    bool IsComingBack(const GoodsItemModel& goods) const override;

private:
    std::optional<int64_t> AmountOf(const GoodsItemModel&) const override { return std::nullopt; }
    void ShowDetails(const GoodsItemModel& goods) override;

    Link<EmployeeCard> _card;
    Link<Label> _verb;
    Link<SceneObject> _price;
    Link<Picture> _currency;
    Link<Label> _rankGain;
};

} // namespace AppLogic
