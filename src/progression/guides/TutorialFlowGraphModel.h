#pragma once

#include "app/Prelude.h"
#include "platform/content/Asset.h"
#include "platform/core/Fields.h"
#include "platform/tasks/Task.h"

#include <memory>
#include <vector>

namespace AppLogic {

/// One step of a guide. Nothing is saved while a guide runs, so no step waits for the player, or without a limit.
class TutorialNode : public Referable {
public:
    /// The longest that it takes, in real seconds; the wait of a step that has one.
    virtual float MaxSeconds() const { return 0; }
    virtual Task<> Run() const = 0;
};

/// What a guide does, step after step.
struct TutorialFlowGraphModel final : Asset {
    std::vector<std::unique_ptr<TutorialNode>> Steps;

    template <class F> void Fields(F& f) { FIELDS(f, Steps); }
};

} // namespace AppLogic
