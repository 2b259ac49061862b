#include "ui/pieces/PriceButton.h"

#include "app/account/AccountManager.h"
#include "app/utility/GameCurrencyUtility.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/Shortage.h"

namespace AppLogic {

void PriceButton::Show(const GameCurrencyNum& price)
{
    _currency->SetSprite(price.GetCurrencySprite());
    Write(price, price.FormatValue(), {});
}

void PriceButton::ShowStorePrice(std::string_view price, std::string_view oldPrice)
{
    Write(std::nullopt, price, oldPrice);
}

void PriceButton::ShowNotice(std::string_view text)
{
    _notice->SetText(text);
    _notice->Object().SetActive(true);
    _caption->SetActive(false);
}

void PriceButton::SetDiscount(std::string_view text)
{
    _discount->SetText(text);
    _discount->Object().Parent()->SetActive(!text.empty());
}

void PriceButton::Enabled()
{
    Listen<AccountManager::CurrencyChangedEvent>([this] { MarkPrice(); });
    MarkPrice();
}

void PriceButton::Write(std::optional<GameCurrencyNum> cost, std::string_view price, std::string_view oldPrice)
{
    _cost = cost;
    _notice->Object().SetActive(false);
    _caption->SetActive(true);
    _board->SetActive(!price.empty());
    _currency->Object().SetActive(cost.has_value());
    _price->SetText(price);
    _oldPrice->SetText(oldPrice);
    _oldPrice->Object().Parent()->SetActive(!oldPrice.empty());
    MarkPrice();
}

void PriceButton::MarkPrice()
{
    MarkShortage(*_price, _cost && !GameCurrencyUtility::Check(*_cost));
}

} // namespace AppLogic
