/*
 * Maps a share of time to a share of the way by running the tweeny curve that belongs to the ease
 * from 0 to 1; `InQuad` at 0.5 gives 0.25.
 */
#include "platform/motion/Motion.h"

#include <cmath>
#include <tweeny/easing.h>

namespace Platform {

float Eased(Ease ease, float progress)
{
    // Written as a negation so that NaN, for which `progress > 0` is false, gives 0 too. Both ends
    // return exact numbers, so a curve's rounding can't leave a tween just short of its goal.
    if (!(progress > 0))
        return 0;
    if (progress >= 1)
        return 1;

    using Curves = tweeny::easing;
    const auto along = [progress](auto curve) { return curve.run(progress, 0.f, 1.f); };
    switch (ease) {
    case Ease::Linear:
        return progress;
    case Ease::InQuad:
        return along(Curves::quadraticIn);
    case Ease::OutQuad:
        return along(Curves::quadraticOut);
    case Ease::InOutQuad:
        return along(Curves::quadraticInOut);
    case Ease::InCubic:
        return along(Curves::cubicIn);
    case Ease::OutCubic:
        return along(Curves::cubicOut);
    case Ease::InOutCubic:
        return along(Curves::cubicInOut);
    case Ease::InQuart:
        return along(Curves::quarticIn);
    case Ease::OutQuart:
        return along(Curves::quarticOut);
    case Ease::InOutQuart:
        return along(Curves::quarticInOut);
    case Ease::InQuint:
        return along(Curves::quinticIn);
    case Ease::OutQuint:
        return along(Curves::quinticOut);
    case Ease::OutSine:
        return along(Curves::sinusoidalOut);
    case Ease::InBack:
        return along(Curves::backIn);
    case Ease::OutBack:
        return along(Curves::backOut);
    }
    return progress;
}

} // namespace Platform
