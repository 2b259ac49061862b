#pragma once

#include "platform/core/Enums.h"

namespace Platform {

struct Curve;

NAMED_ENUM(Ease, int, Linear, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, OutSine, InBack, OutBack);

/// How far a value has come after `progress` of the time, both from 0 to 1. The back eases overshoot.
float Eased(Ease ease, float progress);

/// How a tween runs: `{.Seconds = 0.5f, .Easing = Ease::OutBack}`.
struct Motion {
    static constexpr int Endless = 0;

    float Seconds = 0; // of one round; with 0 or less the tween ends inside the call that starts it
    Ease Easing = Ease::OutQuad;
    const Curve* Shape = nullptr; // an authored curve in place of the ease; it is copied at the start
    float Delay = 0;
    bool Unscaled = false;
    int Rounds = 1;
    bool BackAndForth = false; // otherwise every round restarts
    float Rest = 0; // seconds of standing still after each round
};

} // namespace Platform
