#pragma once

#include "app/Prelude.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "shop/GoodsUIContainer.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/CountDown.h"
#include "ui/pieces/PriceButton.h"

#include <optional>

namespace AppLogic {

/// Any pack, as a cell or as an offer: its picture and contents, its discount or bonus, and how long or often it can be
/// had.
class GoodsUIContainer_Pack final : public GoodsUIContainer {
public:
    template <class F> void Fields(F& f)
    {
        GoodsUIContainer::Fields(f);
        FIELDS(f, imgContent, Price, Contents, TimeLeft, textLeft, textSticker);
    }

private:
    std::optional<int64_t> AmountOf(const GoodsItemModel& goods) const override;
    void ShowDetails(const GoodsItemModel& goods) override;
    void ShowPrice(const GoodsItemModel& goods);

    Link<Picture> imgContent;
    Link<PriceButton> Price;
    Link<Label> textSticker;
    OptionalLink<Label> textLeft;
    OptionalLink<CellList> Contents;
    OptionalLink<CountDown> TimeLeft;
};

} // namespace AppLogic
