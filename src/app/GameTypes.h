#pragma once

#include "app/Prelude.h"

namespace Platform {
class Types;
}

namespace AppLogic {

/// Registers every class that content can name, room by room.
void RegisterGameTypes(Platform::Types& types);

void RegisterAirRouteTypes(Platform::Types& types);
void RegisterAppTypes(Platform::Types& types);
void RegisterBattlePassTypes(Platform::Types& types);
void RegisterBoostTypes(Platform::Types& types);
void RegisterFleetTypes(Platform::Types& types);
void RegisterFlightTypes(Platform::Types& types);
void RegisterGachaTypes(Platform::Types& types);
void RegisterLostFoundTypes(Platform::Types& types);
void RegisterOrderTypes(Platform::Types& types);
void RegisterProgressionTypes(Platform::Types& types);
void RegisterGrowthFundTypes(Platform::Types& types);
void RegisterOnlineDurationTypes(Platform::Types& types);
void RegisterSignInTypes(Platform::Types& types);
void RegisterRankTypes(Platform::Types& types);
void RegisterTurntableTypes(Platform::Types& types);

} // namespace AppLogic
