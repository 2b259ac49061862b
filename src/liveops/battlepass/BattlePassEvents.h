#pragma once

#include "app/Prelude.h"
#include "records/layout/BattlePassRecords.h"

namespace AppLogic {

struct CurrBattlePassStateChangeEvent {
    BattlePassState NewBattlePassState{};
};

struct GetBattlePassExpEvent { };
struct CurrBattlePassLevelUp { };
struct ClaimBattlePassRewardEvent { };
struct CurrBattlePassUnlockedEvent { }; // a track has been bought

} // namespace AppLogic
