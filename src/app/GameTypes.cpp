#include "app/GameTypes.h"

#include "crowd/CrowdTypes.h"
#include "framework/FrameworkTypes.h"
#include "records/RecordTypes.h"
#include "rendering/RenderingTypes.h"
#include "shop/ShopTypes.h"
#include "sim/SimTypes.h"
#include "ui/UITypes.h"

namespace AppLogic {

void RegisterGameTypes(Platform::Types& types)
{
    RegisterFrameworkTypes(types);
    RegisterRecordTypes(types);
    RegisterRenderingTypes(types);
    RegisterUITypes(types);
    RegisterShopTypes(types);
    RegisterSimTypes(types);
    RegisterSimPageTypes(types);
    RegisterCrowdTypes(types);
    RegisterAppTypes(types);
    RegisterBattlePassTypes(types);
    RegisterBoostTypes(types);
    RegisterFleetTypes(types);
    RegisterFlightTypes(types);
    RegisterAirRouteTypes(types);
    RegisterGachaTypes(types);
    RegisterLostFoundTypes(types);
    RegisterOrderTypes(types);
    RegisterProgressionTypes(types);
    RegisterGrowthFundTypes(types);
    RegisterOnlineDurationTypes(types);
    RegisterSignInTypes(types);
    RegisterRankTypes(types);
    RegisterTurntableTypes(types);
}

} // namespace AppLogic
