#pragma once

#include "app/Prelude.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Component.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

/// A marker on a page that the hint manager knows of while it is enabled.
class UIHintController : public Component {
public:
    int HintId = 0;

    template <class F> void Fields(F& f) { FIELDS(f, HintId); }

protected:
    void Enabled() override;
    void Disabled() override;
};

/// A red dot.
class UIHintPermanent final : public UIHintController {
public:
    Link<SceneObject> ObjControlled;

    template <class F> void Fields(F& f)
    {
        UIHintController::Fields(f);
        FIELDS(f, ObjControlled);
    }

    void UpdateState();

protected:
    void Enabled() override;
};

class UIHintOneTime : public UIHintController {
public:
    virtual void Trigger(std::string_view text) = 0;
};

/// A speech bubble that pops up for two seconds.
class UIHintBubble final : public UIHintOneTime {
public:
    Link<SceneObject> RectAllContent, RectBubble;
    Link<Label> TextHint;

    template <class F> void Fields(F& f)
    {
        UIHintOneTime::Fields(f);
        FIELDS(f, RectAllContent, RectBubble, TextHint);
    }

    void Trigger(std::string_view text) override;
    void UpdateText(std::string_view text);

protected:
    void Created() override;

private:
    void PlayPopAnim();

    TweenSlot _playingSeq;
};

} // namespace AppLogic
