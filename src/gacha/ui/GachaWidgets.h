#pragma once

#include "app/ads/AdEventBtnCtrl.h"
#include "config/rows/Gacha.h"
#include "gacha/GachaPrice.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/CountDown.h"
#include "ui/pieces/PriceButton.h"

#include <functional>
#include <span>

namespace AppLogic {

std::string QualityNameOf(AircraftQualityType quality);

/// "Normal 55%   Rare 45%", made from the weights that are rolled. Several sets of them count alike.
std::string OddsTextOf(std::span<const std::vector<GachaWeightInfo>> weightSets);

/// A price button that can show the wrenches at hand before the diamonds, and the diamonds without their discount.
class GachaPriceButton final : public Component {
public:
    template <class F> void Fields(F& f)
    {
        FIELDS(f, button, rectFirstLine, imgFirstLineIcon, textFirstLineValue);
        FIELDS(f, rectOriginPriceUnit, imgOriginPriceIcon, textOriginPriceValue);
    }

    void Show(const GachaPrice& price);
    /// After the click's sound.
    void OnClick(std::function<void()> handler);

private:
    Link<PriceButton> button;
    Link<SceneObject> rectFirstLine, rectOriginPriceUnit;
    Link<Picture> imgFirstLineIcon, imgOriginPriceIcon;
    Link<Label> textFirstLineValue, textOriginPriceValue;
};

/// The button for one draw, which a video may pay for. Each of its looks is a button of its own, in the same place.
/// It chooses among them anew every second.
class GachaAdDrawButton : public AdEventBtnCtrl {
public:
    std::function<void()> OnBtnClick;

    template <class F> void Fields(F& f)
    {
        AdEventBtnCtrl::Fields(f);
        FIELDS(f, rectAdsStyle, rectNoAdsStyle, rectLoadingStyle, rectTicketStyle, rectOtherStyle, textTickets);
        FIELDS(f, NextCD, textNextCDReason);
    }

    virtual void UpdateBtnStyle() = 0;

protected:
    /// Free, or as the placement would pay, or with the time until there are videos again.
    void ShowAllowanceOf(const auto& pool)
    {
        if (pool.AdsPayTimesLeft() == 0)
            ShowLook(rectOtherStyle, "Gacha_VideosIn", pool.AdsPayResetCDTimeLeft());
        else if (pool.IsFreeDrawReady() || CurrentAdEventState() == AdEventState::NoAds)
            ShowLook(rectNoAdsStyle);
        else
            ShowLook(
                VideoLook(), pool.CanFreeOfChargeAdsPay() ? "Gacha_FreeIn" : "", pool.FreeOfChargeAdsPayCDTimeLeft());
    }
    void ShowLook(const Link<SceneObject>& look, std::string_view countDownIdt = {}, double secondsLeft = 0);
    void Update() override;

    Link<SceneObject> rectOtherStyle; // while no video is on offer

private:
    void Created() override;
    void OnStateChange(AdEventState) override { UpdateBtnStyle(); }
    const Link<SceneObject>& VideoLook() const;

    Link<SceneObject> rectAdsStyle, rectNoAdsStyle, rectLoadingStyle, rectTicketStyle;
    Link<CountDown> NextCD;
    Link<Label> textTickets, textNextCDReason;

    float _updateTimer = 0;
};

} // namespace AppLogic
