#pragma once

#include "platform/motion/Tween.h"

namespace Platform {

struct SequenceOptions {
    bool Unscaled = false; // holds for all parts, whatever their own motion says
    bool Endless = false;
};

/// Tweens, waits and calls in a row, itself a tween. It runs from the next frame on, so build it in one go:
///
///     _pop = Sequence().Then(Scale(bubble, 0, 1, grow)).Wait(1).Then(Scale(bubble, 0, shrink)).OnEnd(hide);
///
/// Time left over from one part goes to the next. A part whose target has died ends the whole silently.
class Sequence : public Tween {
public:
    explicit Sequence(SequenceOptions options = {});

    /// `part` must have been started just now; a tween of no seconds is over by then, so use `Call` for a jump.
    Sequence& Then(const Tween& part); // after everything so far
    Sequence& With(const Tween& part, float offsetSeconds = 0); // together with the last `Then`, `Wait` or `Call`
    Sequence& Wait(float seconds);
    Sequence& Call(std::function<void()> callback);
};

} // namespace Platform
