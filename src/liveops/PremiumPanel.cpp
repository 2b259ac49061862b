/*
 * Fills and shows the pack pop-up, and hides it from either of its two close buttons. Close builds
 * on Hide, whose result tells whether there was anything to close.
 */
#include "liveops/PremiumPanel.h"

#include "app/App.h"
#include "framework/audio/AudioManager.h"
#include "platform/scene/SceneObject.h"
#include "shop/IAPManager.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {

void PremiumPanel::Created()
{
    for (const Link<Button>& button : {BtnClose, BtnBgClose})
        button->OnClick([this] { Close(); });
}

void PremiumPanel::Show(const GoodsItemModel& pack, const Rewards& rewards)
{
    Object().SetActive(true);
    RewardCell::ShowAll(*RewardList, rewards);
    ShowPriceOf(pack, *BtnBuy);
}

void PremiumPanel::Close()
{
    // No sound when the panel was already hidden.
    if (Hide())
        AudioManager::PlaySound(_closeSound);
}

bool PremiumPanel::Hide()
{
    // Read before switching off, or the answer would always be false.
    const bool wasShown = Object().IsActive();
    Object().SetActive(false);
    return wasShown;
}

void ShowPriceOf(const GoodsItemModel& pack, PriceButton& button)
{
    // Exchange packs need an ExchangeCost and all others an IAPId; value() throws when it is
    // missing.
    if (pack.Info.PaymentType == GoodsPaymentType::Exchange)
        button.Show(pack.Info.ExchangeCost.value());
    else
        button.ShowStorePrice(App::Instance().IAPManager().GetPriceStr(pack.Info.IAPId.value()));
}

} // namespace AppLogic
