#pragma once

#include "app/ads/AdEventBtnCtrlBasic.h"
#include "framework/messages/Listening.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/CountDown.h"

namespace AppLogic {

/// Exchanges the waiting orders, and shows how often it still can today. Once they are exchanged, it gives way to them.
class RefreshOrderPopUpPage final : public Listening<NoticePage> {
public:
    template <class F> void Fields(F& f)
    {
        NoticePage::Fields(f);
        FIELDS(f, _freeLeft, _adsLeft, _noOrder, _newDay, _timeLeft, _btnExchange, _btnVideo);
    }

private:
    void Created() override;
    void Enabled() override;
    void Refresh();

    Link<Label> _freeLeft, _adsLeft;
    Link<SceneObject> _noOrder, _newDay; // say why there is nothing to press
    Link<CountDown> _timeLeft;
    Link<Button> _btnExchange; // free, or grey
    Link<AdEventBtnCtrlBasic> _btnVideo;
};

} // namespace AppLogic
