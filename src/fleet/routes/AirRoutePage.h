#pragma once

#include "fleet/routes/AirRouteSlotCells.h"
#include "fleet/ui/ScheduleEditWindow.h"
#include "ui/pages/NoticePage.h"

namespace AppLogic {

/// The route of each terminal of the running map. In its edit mode, which no button enters, one cell has the page to
/// itself and the idle aircraft stand below it.
class AirRoutePage final : public StatePage {
public:
    Link<ScrollView> scrollRectAirRouteSlot;
    AssetLink<Template> InfoCellTemplate, LockCellTemplate;
    Link<ScheduleEditWindow> EditWindow;

    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, scrollRectAirRouteSlot, InfoCellTemplate, LockCellTemplate, EditWindow);
    }

    void OnExitByStateChange() { ExitEditMode(); }

    bool IsEditMode() const { return _editModeSelectedInfoCell != nullptr; }
    void EnterEditMode(AirRouteSlotInfoCell& cell);

    // Nothing outside edit mode
    void ExitEditMode();
    void TryUnassignSlot(int hour);
    void UnassignAllSlot();

private:
    void Created() override;
    void OnOpenBefore() override;
    void Leave() override;

    void RefreshEditWindowScroller();
    void TryAssignCurrentSelectSlot(const AircraftModel& aircraft);

    std::vector<Ref<SceneObject>> _activeSlotCells; // from the pool
    AirRouteSlotInfoCell* _editModeSelectedInfoCell = nullptr;
};

} // namespace AppLogic
