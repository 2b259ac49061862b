#pragma once

#include "fleet/ui/FlightScheduleCells.h"

#include <functional>

namespace AppLogic {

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

    /// Goes on once the live schedule's changes are saved or discarded. It asks, unless there are none.
    void SettleEditsThen(std::function<void()> next) const;

    /// Lists the aircraft, first those with the specialty of the terminal that is edited, and greys those that are
    /// below the level that it takes.
    void Refresh(int selectedSpecialtyId, int minLevel);

private:
    void Created() override;
};

} // namespace AppLogic
