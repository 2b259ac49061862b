#pragma once

#include "app/ads/AdEventBtnCtrl.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"

#include <functional>

namespace AppLogic {

/// An ad button with one look for each state. Its page sets `OnBtnClick` and asks for the reward there.
class AdEventBtnCtrlBasic : public AdEventBtnCtrl {
public:
    Link<SceneObject> goNoAd;
    Link<SceneObject> goUseAdTickets;
    Link<Label> tmpTicketLeft;
    Link<SceneObject> goLoadingAd;
    Link<SceneObject> goWatchAd;
    Link<Button> btn;

    std::function<void()> OnBtnClick;

    template <class F> void Fields(F& f)
    {
        AdEventBtnCtrl::Fields(f);
        FIELDS(f, goNoAd, goUseAdTickets, tmpTicketLeft, goLoadingAd, goWatchAd, btn);
    }

protected:
    void Created() override;
    void OnStateChange(AdEventState state) override;
};

} // namespace AppLogic
