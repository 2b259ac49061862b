/*
 * Hands the simulation's camera, page and cell types, a group at a time, to the `Types` object
 * that the caller passes in; nothing is kept here.
 */
#include "sim/SimTypes.h"

#include "platform/content/Types.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/camera/SimMainCameraFocusBox.h"
#include "sim/pages/AdEventBtnDevZoneUpgradeAcc.h"
#include "sim/pages/DataStatisticsPage.h"
#include "sim/pages/DevZoneBuildPage.h"
#include "sim/pages/DevZoneCells.h"
#include "sim/pages/DevZoneOperatePage.h"
#include "sim/pages/DevZoneUIConfig.h"
#include "sim/pages/OfflineEarningsPage.h"
#include "sim/pages/SimLevelSwitchPage.h"

namespace AppLogic {

void RegisterSimPageTypes(Types& types)
{
    types.Add<SimMainCamera, SimMainCameraFocusBox>();

    types.Add<DevZoneUIConfig, DevZoneBuildPage, AdEventBtnDevZoneUpgradeAcc>();
    types.Add<DevZoneOperatePage, SimObjectCell, SimObjectPropertyCell, SimZonePropertyCell>();
    // These cells belong to the satisfaction tab, which is no component itself, so the tab isn't
    // in the list.
    types.Add<SatisfactionCell, SatisfactionFacilityCell>();

    types.Add<OfflineEarningsPage, OfflineEarningsPageADBtn, SimLevelSwitchPage>();
    types.Add<DataStatisticsConfig, DataStatisticsPage, DataStatisticsPopTipsPage>();
}

} // namespace AppLogic
