#pragma once

#include "app/Prelude.h"
#include "config/rows/Currency.h"
#include "framework/messages/Listening.h"
#include "platform/core/Math.h"
#include "platform/scene/Component.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

/// A verb with its price on a board. It only shows: whoever handles the click checks the balance.
class PriceButton final : public Listening<Component> {
public:
    Link<Button> Btn;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Btn, _caption, _notice, _board, _currency, _price, _oldPrice, _discount);
    }

    /// The figure is marked for as long as the player can't pay it.
    void Show(const GameCurrencyNum& price);
    /// As the store words it. An old price is struck out before it.
    void ShowStorePrice(std::string_view price, std::string_view oldPrice = {});
    /// In place of verb and price, until a price is shown again.
    void ShowNotice(std::string_view text);
    /// The sticker on its corner; none for an empty text.
    void SetDiscount(std::string_view text);

private:
    void Enabled() override;
    void Write(std::optional<GameCurrencyNum> cost, std::string_view price, std::string_view oldPrice);
    void MarkPrice();

    Link<SceneObject> _caption, _board;
    Link<Picture> _currency;
    Link<Label> _notice, _price, _oldPrice, _discount;

    std::optional<GameCurrencyNum> _cost;
};

} // namespace AppLogic
