#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

namespace AppLogic {

/// One dot of a row that shows progress in steps.
class ProcessPoint final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _imgActiveState, _imgMaxState); }

    /// With animation it pulses, and changes at its largest.
    void SetState(bool isActive, bool isMax, bool needAnim);

private:
    Link<SceneObject> _imgActiveState, _imgMaxState;
};

} // namespace AppLogic
