#pragma once

#include "platform/motion/StateAnimator.h"

#include <functional>

namespace Vornet {

/// Marks a state of a page's animator: the page's animation lasts until that state is left.
class PageAnimState : public Platform::StateBehaviour {
public:
    std::function<void()> OnAnimStart, OnAnimFinish;

    void StateEntered() override { CallCopyOf(OnAnimStart); }
    void StateLeft() override { CallCopyOf(OnAnimFinish); }

private:
    static void CallCopyOf(std::function<void()> callback) // which may replace itself
    {
        if (callback)
            callback();
    }
};

class PageOpenState final : public PageAnimState { };
class PageCloseState final : public PageAnimState { };

} // namespace Vornet
