#pragma once

#include "app/Prelude.h"
#include "platform/ui/controls/Button.h"
#include "ui/pages/WorldUIElement.h"

namespace AppLogic {

class TutorialUiRef;

/// A star of the season pass that a zone has dropped. It pays once.
class BattlePassStar final : public WorldUIElement {
public:
    Link<Button> startBtn;

    template <class F> void Fields(F& f)
    {
        WorldUIElement::Fields(f);
        FIELDS(f, startBtn);
    }

    void SetData(int devZoneId);
    /// Where it has fallen on another bubble, it moves to the nearest free place.
    void StepAside();
    AppLogic::TutorialUiRef& TutorialUiRef() const;
    int DevZoneId() const { return _devZoneId; }

protected:
    void Created() override;
    void Update() override;

private:
    void OnClickStar();

    int _devZoneId = 0;
    bool _close = false;
};

} // namespace AppLogic
