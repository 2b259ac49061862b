#pragma once

#include "app/Prelude.h"
#include "platform/core/Curve.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Component.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/pictures/Picture.h"

namespace AppLogic {

/// A hand that fades in and moves from one marker to another, again and again.
struct PointingHand {
    Link<Picture> imgHand;
    Link<UiRect> rectHand, rectHandStartPos, rectHandEndPos;
    Curve handFadeCurve, handMoveCurve;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, imgHand, rectHand, rectHandStartPos, rectHandEndPos, handFadeCurve, handMoveCurve);
    }

    Tween Loop(float seconds, float pause) const;
};

NAMED_ENUM(HandType, int, DoubleIncome, Task);

/// Points at a button of the main page while its feature wants attention.
class UITipHand final : public Component {
public:
    HandType showHandType = HandType::DoubleIncome;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, showHandType);
        _hand.Fields(f);
    }

    void PlayAnim() { _animSequence = _hand.Loop(2 * _showTime, _intervalTime); }
    void StopAnim() { _animSequence.Stop(); }

protected:
    void Created() override;
    void Enabled() override;
    void Started() override { PlayAnim(); }
    void Disabled() override { StopAnim(); }

private:
    PointingHand _hand;
    float _showTime = 0, _intervalTime = 0;
    TweenSlot _animSequence;
};

} // namespace AppLogic
