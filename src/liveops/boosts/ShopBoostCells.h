#pragma once

#include "app/ads/AdEventBtnCtrlBasic.h"
#include "framework/messages/Subscriptions.h"
#include "liveops/boosts/GameAdditionalFeatureControllerBase.h"
#include "ui/pieces/CountDown.h"

namespace AppLogic {

/// The video button of the shop's extra cash: how many are left today, and why none can be had just now.
class AdEventBtnShopExtraCash final : public AdEventBtnCtrlBasic {
public:
    template <class F> void Fields(F& f)
    {
        AdEventBtnCtrlBasic::Fields(f);
        FIELDS(f, _timesLeft, _textTimesLeft, _closed, _textClosed, _coolDown);
    }

    void UpdateBtnStyle();

private:
    void Enabled() override;
    void Update() override;
    void OnStateChange(AdEventState state) override;

    Link<SceneObject> _timesLeft, _closed;
    Link<Label> _textTimesLeft, _textClosed;
    Link<CountDown> _coolDown;

    GameAdditionalFeatureState _shownState{};
    int _shownTimes = 0;
};

/// The shop's cell of extra cash.
class ShopExtraCashCell final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, textAmount, btnAdEventShopExtraCash); }

private:
    void Created() override;
    void Enabled() override;

    Link<Label> textAmount;
    Link<AdEventBtnShopExtraCash> btnAdEventShopExtraCash;
};

/// The shop's cell of daily diamonds. No video is asked for, so it follows no placement.
class AdEventBtnShopExtraDiamond final : public AdEventBtnCtrl {
public:
    template <class F> void Fields(F& f) { FIELDS(f, textAmount, btnFree, textFree, _coolDown); }

private:
    void Created() override;
    void Enabled() override { UpdateBtnStyle(); }
    void UpdateBtnStyle();

    Link<Label> textAmount, textFree;
    Link<Button> btnFree;
    Link<CountDown> _coolDown; // in place of the text
    Subscriptions _subscriptions;
};

} // namespace AppLogic
