/*
 * Sums unscaled frame time and calls back at most once a frame, dropping any overshoot.
 */
#include "framework/utility/UIRefresh.h"

#include "platform/host/Clock.h"

namespace Vornet {

void UIRefresh::Update()
{
    if (!_refreshing || !_callback)
        return;

    _timer += Platform::FrameTime().Unscaled;
    if (_timer >= _duration) {
        _timer = 0;
        _callback();
    }
}

} // namespace Vornet
