#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"

namespace AppLogic {

/// When the boosts unlock, and what they do.
struct GameAdditionalFeatureConfig final : GameConfig<GameAdditionalFeatureConfig> {
    int ExtraCashUnlockLevel = 0;
    int CrowdActorMoveAccelerationUnlockLevel = 5;
    float CrowdActorMoveAccelerationFactor = 2;
    float CrowdActorInteractAccelerationFactor = 2;
    int ExtraCrowdUnlockLevel = 7;
    int BattlePassStarDropUnlockLevel = 10; // a level of the season pass; the others are global ratings
    int BattlePassStarDropFactor = 2; // stars in one drop while the boost runs
    int ShopExtraCashUnlockLevel = 0;
    int InvestUnlockLevel = 0;
    int FreeCheatUnlockLevel = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, ExtraCashUnlockLevel, CrowdActorMoveAccelerationUnlockLevel, CrowdActorMoveAccelerationFactor,
            CrowdActorInteractAccelerationFactor, ExtraCrowdUnlockLevel, BattlePassStarDropUnlockLevel,
            BattlePassStarDropFactor, ShopExtraCashUnlockLevel, InvestUnlockLevel, FreeCheatUnlockLevel);
    }
};

} // namespace AppLogic
