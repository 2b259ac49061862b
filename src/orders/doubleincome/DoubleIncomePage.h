#pragma once

#include "app/ads/AdEventBtnCtrlBasic.h"
#include "framework/messages/Listening.h"
#include "platform/ui/pictures/Picture.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/CountDown.h"

namespace AppLogic {

/// The multiplier with its time and its points, and the video that adds to both.
class DoubleIncomePage final : public Listening<StatePage> {
public:
    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, _factor, _timeLeft, _sentence, _points, _rail, _goal, _btnVideo, _verb, _full);
    }

private:
    void Created() override;
    void Enabled() override;
    void Update() override;
    void Refresh(bool needAnim);
    void ShowPoints(bool needAnim);

    Link<Label> _factor, _sentence, _verb;
    Link<CountDown> _timeLeft;
    Link<CellList> _points;
    Link<Picture> _rail;
    Link<SceneObject> _goal; // covers the last point until it is earned
    Link<AdEventBtnCtrlBasic> _btnVideo;
    Link<SceneObject> _full; // in its place, while no more time is taken
};

} // namespace AppLogic
