#pragma once

#include "platform/core/Enums.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Waits.h"

#include <memory>
#include <string>

namespace Vornet {

class IUIAnimController;

NAMED_ENUM(UIAnimControllType, int, None, Animator, Timeline, SimpleAnimation, ACAnimatorPlayer);

/// Base of pages and bubbles: the hooks of opening and closing, and the animation between them.
/// An animation whose player or clip is missing is over at once.
class UIObject : public Platform::Component {
public:
    UIObject();
    ~UIObject() override;

    UIAnimControllType OpenAnimType = UIAnimControllType::SimpleAnimation;
    UIAnimControllType CloseAnimType = UIAnimControllType::SimpleAnimation;
    Platform::OptionalLink<Platform::TimelinePlayer> InACAnimator, OutACAnimator;
    Platform::OptionalLink<Platform::TimelinePlayer> InTimelineDirector, OutTimelineDirector;
    std::string OpenAnimName = "OpenPage";
    std::string CloseAnimName = "ClosePage";

    template <class F> void Fields(F& f)
    {
        FIELDS(f, OpenAnimType, CloseAnimType, InACAnimator, OutACAnimator, InTimelineDirector, OutTimelineDirector,
            OpenAnimName, CloseAnimName);
    }

    /// This as the class that its id stands for; throws when its template carries another.
    template <class T> T& As() { return dynamic_cast<T&>(*this); }

protected:
    void Created() override;

    // The page manager calls these. Open or close the same page only from the two "After" hooks.
    virtual void OnOpenBefore() { }
    virtual void OnOpenAfter() { }
    virtual void OnCloseBefore() { }
    virtual void OnCloseAfter() { }
    virtual Platform::Task<> OpenAnim(Platform::CancelToken token);
    virtual Platform::Task<> CloseAnim(Platform::CancelToken token);

private:
    friend class UIManager;

    /// Cancels the pending open or close flow, and gives the token of the next one.
    Platform::CancelToken BeginFlow();

    std::unique_ptr<IUIAnimController> _inAnimController, _outAnimController;
    Platform::CancelToken _pendingFlow;
    bool _isInFlow = false; // inside the part of a flow that must not be interrupted
};

} // namespace Vornet
