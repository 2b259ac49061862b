#pragma once

#include "app/Prelude.h"
#include "framework/messages/Subscriptions.h"
#include "platform/scene/Component.h"

namespace Platform {
class Button;
class Label;
class Slider;
} // namespace Platform

namespace AppLogic {

/// Names the next step of the quest line on the main page, and opens its page.
class ChapterTaskEntry final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _btnQuests, _description, _bar, _progress, _dot); }

private:
    void Created() override;
    void Enabled() override;
    void Disabled() override { _subscriptions.Clear(); }
    void Refresh();

    Link<Button> _btnQuests;
    Link<Label> _description, _progress;
    Link<Slider> _bar;
    Link<SceneObject> _dot;
    Subscriptions _subscriptions;
};

} // namespace AppLogic
