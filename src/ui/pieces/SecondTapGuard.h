#pragma once

#include "app/Prelude.h"
#include "framework/messages/Listening.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace AppLogic {

/// For a button that costs something. Right after it has come up, or a page has closed that may have covered it, it
/// takes no tap, which may be a second one on what was there before.
class SecondTapGuard final : public Listening<Component> {
public:
    template <class F> void Fields(F&) { }

private:
    void Enabled() override;
    void Guard();
    Task<> LetASecondTapPass();
};

} // namespace AppLogic
