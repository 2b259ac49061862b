#pragma once

#include "app/Prelude.h"
#include "config/enums/CurrencyEnums.h"
#include "platform/motion/Tween.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/WorldUIElement.h"

namespace AppLogic {

class DevZoneModel;

/// What a terminal has stored of one order resource; a tap collects it. While nothing is stored it shrinks away.
class OrderResourceBubble final : public WorldUIElement {
public:
    Link<Button> btnClick;
    Link<Picture> imgCurrencyIcon, imgProgressFill;
    Link<Label> textNumber;

    template <class F> void Fields(F& f)
    {
        WorldUIElement::Fields(f);
        FIELDS(f, btnClick, imgCurrencyIcon, imgProgressFill, textNumber);
    }

    void Init(const DevZoneModel& terminalZoneModel, GameCurrencyType currencyType, bool isTutorialRef = false);
    bool CanCollect() const; // something waits, and the account has room for it
    void RefreshData();
    void ToShowAnim();
    void ToHideAnim();

protected:
    void Created() override;

private:
    void OnBtnClick();
    void PlayOrderResourcesGainEffect() const;

    int _terminalId = 0;
    GameCurrencyType _currencyType{};
    TweenSlot _resize;
};

} // namespace AppLogic
