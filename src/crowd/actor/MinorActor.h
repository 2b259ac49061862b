#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

namespace AppLogic {

/// Plays one clip on a character that belongs to the scenery, such as a clerk.
class MinorActor final : public Component {
public:
    int AnimIndexWantToPlay = 0;
    bool IsPlayOnStart = false;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, AnimIndexWantToPlay);
        f("isPlayOnStart", IsPlayOnStart);
    }

    void Play();
    void Stop();

protected:
    void Started() override;
};

} // namespace AppLogic
