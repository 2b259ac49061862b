#pragma once

#include "app/Prelude.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Component.h"

namespace AppLogic {

/// One dot of a row that shows progress in steps.
class ProcessPoint final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _imgActiveState, _imgMaxState); }

    /// With animation it pulses, and changes at its largest.
    void SetState(bool isActive, bool isMax, bool needAnim);

private:
    void Show(bool isActive, bool isMax);

    Link<SceneObject> _imgActiveState, _imgMaxState;
    TweenSlot _pulse;
};

} // namespace AppLogic
