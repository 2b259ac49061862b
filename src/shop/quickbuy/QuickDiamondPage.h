#pragma once

#include "app/Prelude.h"
#include "ui/pages/UIPage.h"

namespace Platform {
class Button;
}

namespace AppLogic {

class GoodsUIContainer_DiamondPurchase;

/// Offers the two diamond packs that best cover what is missing.
class QuickDiamondPage final : public UIPage {
public:
    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, _commonPackGroup, _btnClose, _btnBgClose, _goodsContainerEnough, _goodsContainerBest);
    }

    void Init(int64_t requireDiamondAmount);
    bool OnMobileNativeBackEvent() override;

protected:
    void Created() override;
    void OnOpenBefore() override;

private:
    Link<SceneObject> _commonPackGroup;
    Link<Button> _btnClose, _btnBgClose;
    Link<GoodsUIContainer_DiamondPurchase> _goodsContainerEnough, _goodsContainerBest;
};

} // namespace AppLogic
