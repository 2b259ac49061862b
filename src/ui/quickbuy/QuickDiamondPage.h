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
        f("_commonPackGroup", _commonPackGroup);
        f("_btnClose", _btnClose);
        f("_btnBgClose", _btnBgClose);
        f("_goodsContainerEnough", _goodsContainerEnough);
        f("_goodsContainerBest", _goodsContainerBest);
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
