#pragma once

#include "fleet/ui/FlightScheduleCells.h"

#include <functional>

namespace AppLogic {

/// Asks whether to save or discard the live schedule's changes, and then goes on. Without changes it goes on at once.
void SettleScheduleEditsThen(std::function<void()> next);

/// Offers the idle aircraft while a page edits the live schedule, and saves or discards the edits.
class ScheduleEditWindow final : public Component {
public:
    Link<FlightScheduleEditWindowScroller> EditCellScroller;
    Link<SceneObject> RectEmptyUnit;
    Link<Button> BtnSave, BtnGo, BtnTextGo, BtnCloseEditWindow;

    Handlers<> Finished; // no edit is left unsaved

    template <class F> void Fields(F& f)
    {
        FIELDS(f, EditCellScroller, RectEmptyUnit, BtnSave, BtnGo, BtnTextGo, BtnCloseEditWindow);
    }

    /// Those with the specialty of the terminal that is edited come first.
    void Refresh(int selectedSpecialtyId);

private:
    void Created() override;
};

} // namespace AppLogic
