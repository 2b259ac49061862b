#pragma once

#include "app/Prelude.h"
#include "app/ads/AdEventBtnCtrl.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"

#include <functional>

namespace AppLogic {

class DevZoneModel;

/// Offers to shorten a zone's work for a video or a ticket. It only shows: the simulation decides about a tap.
class AdEventBtnDevZoneUpgradeAcc final : public AdEventBtnCtrl {
public:
    Link<Button> btnClick;
    Link<GreyEffect> effectBgGreyScale;
    Link<SceneObject> rectNormalStyle, rectAdTicketStyle, rectAdLoadingStyle; // one of the three faces shows
    Link<SceneObject> imgAdIcon, rectFunctionInfoUnit, rectAccInfoUnit;
    Link<Label> textTimesLeft, textCDRemain, textAdTicketValue, textAcceleratedTime;

    template <class F> void Fields(F& f)
    {
        AdEventBtnCtrl::Fields(f);
        FIELDS(f, btnClick, effectBgGreyScale, rectNormalStyle, rectAdTicketStyle, rectAdLoadingStyle, imgAdIcon,
            rectFunctionInfoUnit, rectAccInfoUnit, textTimesLeft, textCDRemain, textAdTicketValue, textAcceleratedTime);
    }

    void SetData(DevZoneModel& zone, std::function<void()> onClick);
    void UpdateBtnStyle();

protected:
    void Created() override;
    void Update() override;
    void OnStateChange(AdEventState) override { UpdateBtnStyle(); }

private:
    Ref<DevZoneModel> _refDevZoneModel;
    std::function<void()> _onClick;
    float _tickTimer = 0;
};

} // namespace AppLogic
