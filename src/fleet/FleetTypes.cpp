#include "app/GameTypes.h"

#include "fleet/AircraftUIConfig.h"
#include "fleet/ui/AircraftCultivationGuidePage.h"
#include "fleet/ui/AircraftEditSpecialtyPage.h"
#include "fleet/ui/AircraftExchangePage.h"
#include "fleet/ui/AircraftInfoPage.h"
#include "fleet/ui/AircraftListPage.h"
#include "fleet/ui/AircraftStarUpPage.h"
#include "fleet/ui/FlightSchedulePage.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterFleetTypes(Types& types)
{
    types.Add<AircraftUIConfig>();
    types.Add<AircraftRankStars, AircraftCostGroup, AircraftCostPanel, AircraftListCellRow,
        AircraftListGroupTitleCell>();
    types.Add<AircraftListPage, AircraftInfoPage, AircraftFacilityBtn, AircraftFacilityUpgradeBtn>();
    types.Add<AircraftStarUpPage, AircraftEditSpecialtyPage, AircraftSpecialtyBtn, AircraftCultivationGuidePage>();
    types.Add<FlightSchedulePage, FlightScheduleTerminalTab, FlightScheduleShiftRow, FlightScheduleSlot>();
    types.Add<ScheduleEditWindow, FlightScheduleEditWindowScroller, FlightScheduleEditWindowCell>();
    types.Add<AircraftExchangePage, AircraftExchangeSelectView, AircraftExchangeQualitySelectCell>();
    types.Add<AircraftExchangeRowView, DiamondExchangeCell>();
}

} // namespace AppLogic
