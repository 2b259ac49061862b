#pragma once

#include "app/Prelude.h"
#include "framework/messages/MessageSystem.h"

#include <map>

namespace cfg {
struct OneTimeHint;
}

namespace AppLogic {

class UIHintController;

/// Red dots that features switch, and speech bubbles that they fire, both by the ids of `TbGameUIHint`.
/// An id without a row of the right kind is ignored. While a guide runs no dot shows and no bubble fires.
class GameUIHintManager {
public:
    void Init();

    void Register(UIHintController& hintController);
    void UnRegister(UIHintController& hintController);

    void SetPermanentStateHint(int hintId, bool isActive);
    bool GetPermanentHintState(int hintId) const;

    /// Starts the hint's cool-down even when nobody sees its bubble.
    void TriggerOneTimeHint(int hintId);
    bool CanOneTimeHintTrigger(const OneTimeHint& hintInfo) const;
    bool IsOneTimeHintReady(int hintId) const;

private:
    void SetOverride(std::optional<bool> state);
    void UpdateRedDots(std::optional<int> onlyHintId);

    std::map<int, bool> _permanentHintDict;
    std::optional<bool> _overridePermanentHint;
    std::map<int, double> _oneTimeHintLastTriggerMap; // on the game clock
    std::vector<Ref<UIHintController>> _runningViews;
    Subscription _guideStart, _guideEnd;
};

} // namespace AppLogic
