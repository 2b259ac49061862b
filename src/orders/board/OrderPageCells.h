#pragma once

#include "app/Prelude.h"
#include "app/ads/AdEventBtnCtrlBasic.h"
#include "config/rows/Currency.h"
#include "platform/scene/Component.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/CountDown.h"
#include "ui/pieces/PriceButton.h"
#include "ui/widgets/NumberRoller.h"

namespace AppLogic {

struct OrderSlotModel;

/// The stock of one order resource against its cap, or the stars from which flights bring it.
class OrderStorageCell final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _icon, _stock, _held, _cap, _locked, _unlockRating); }

    void SetData(GameCurrencyType resource, bool rolls);

private:
    Link<Picture> _icon;
    Link<SceneObject> _stock, _locked;
    Link<NumberRoller> _held;
    Link<Label> _cap, _unlockRating;
};

/// One cost of an order against the stock.
class OrderCostCell final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _icon, _held, _needed, _covered, _short, _shortColour); }

    void SetData(const GameCurrencyNum& cost, bool isFree);

private:
    Link<Picture> _icon;
    Link<Label> _held, _needed;
    Link<SceneObject> _covered, _short;
    Colour _shortColour;
};

/// One slot of the board, with a face for each phase.
class OrderSlotCell final : public Component {
public:
    template <class F> void Fields(F& f)
    {
        FIELDS(f, _locked, _lockedDetail, _btnUnlock, _empty);
        FIELDS(f, _waiting, _costs, _rewards, _exp, _btnDeliver, _btnShort, _btnVideo);
        FIELDS(f, _delivering, _plane, _progress, _timeLeft, _planeWay);
    }

    void SetData(const OrderSlotModel& slot);

private:
    void Created() override;
    void Update() override;
    void ShowLocked(const OrderSlotModel& slot);
    void ShowWaiting(const OrderSlotModel& slot);
    void OnDeliverClick();
    void OnUnlockClick() const;

    Link<SceneObject> _locked, _empty, _waiting, _delivering;
    Link<Label> _lockedDetail, _exp;
    Link<PriceButton> _btnUnlock;
    Link<CellList> _costs, _rewards;
    Link<Button> _btnDeliver, _btnShort;
    Link<AdEventBtnCtrlBasic> _btnVideo;
    Link<UiRect> _plane;
    Link<Picture> _progress;
    Link<CountDown> _timeLeft;
    float _planeWay = 0; // how far it flies to the right during a delivery
    int _slotId = 0;
};

} // namespace AppLogic
