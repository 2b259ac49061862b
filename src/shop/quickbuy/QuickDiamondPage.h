/*
 * Declares the page that offers diamond packs for a shortfall; Init chooses them, and the
 * overrides handle wiring, opening and the back key.
 */
#pragma once

#include "app/Prelude.h"
#include "platform/ui/controls/Button.h"
#include "shop/GoodsUIContainer.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// Offers the two diamond packs that best cover what is missing.
class QuickDiamondPage final : public UIPage {
public:
    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, _commonPackGroup, _btnClose, _btnBgClose, _goodsContainerEnough, _goodsContainerBest);
    }

    // Takes the diamonds still missing, not the full price of what the player wants.
    void Init(int64_t requireDiamondAmount);
    bool OnMobileNativeBackEvent() override;

protected:
    void Created() override;
    void OnOpenBefore() override;

private:
    // Active only if a gacha page is open when this page opens.
    Link<SceneObject> _commonPackGroup;
    Link<Button> _btnClose, _btnBgClose;
    Link<GoodsUIContainer_DiamondPurchase> _goodsContainerEnough, _goodsContainerBest;
};

} // namespace AppLogic
