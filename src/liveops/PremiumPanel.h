#pragma once

#include "app/Prelude.h"
#include "framework/audio/AudioClipName.h"
#include "platform/scene/Component.h"
#include "platform/ui/controls/Button.h"
#include "shop/GoodsItemManager.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/PriceButton.h"
#include "ui/rewards/Reward.h"

namespace AppLogic {

/// The pop-up inside a page of rewards that sells its pack. The page switches it on; its own buttons switch it off.
class PremiumPanel final : public Component {
public:
    Link<PriceButton> BtnBuy;
    Link<CellList> RewardList;

    template <class F> void Fields(F& f) { FIELDS(f, BtnBuy, RewardList, BtnClose, BtnBgClose, _closeSound); }

    void Show(const GoodsItemModel& pack, const Rewards& rewards);
    void Close(); // with its sound
    /// False when it wasn't shown.
    bool Hide();

private:
    void Created() override;

    Link<Button> BtnClose, BtnBgClose;
    AudioClipName _closeSound = AudioClipName::CloseUI;
};

void ShowPriceOf(const GoodsItemModel& pack, PriceButton& button);

} // namespace AppLogic
