#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"
#include "progression/guides/TutorialFlowGraphModel.h"

namespace AppLogic {

/// When the boosts unlock, and what they do. Unlock levels are global ratings; durations and cool-downs are seconds.
/// A "Succeed" cool-down follows a boost that was taken, a "Failed" one follows one that was declined.
struct GameAdditionalFeatureConfig final : GameConfig<GameAdditionalFeatureConfig> {
    int ExtraCashUnlockLevel = 0;
    int ExtraCashTriggerSucceedCD = 0, ExtraCashTriggerFailedCD = 0;
    int ExtraCashTriggerFromShopMaxTimesInDay = 3; // the limit that holds

    int CrowdActorMoveAccelerationUnlockLevel = 5;
    float CrowdActorMoveAccelerationFactor = 2;
    float CrowdActorInteractAccelerationFactor = 2;
    int CrowdActorSpeedUpDuration = 20;
    int CrowdActorSpeedUpTriggerSucceedCD = 0, CrowdActorSpeedUpTriggerFailedCD = 0;

    int ExtraCrowdUnlockLevel = 7;
    int ExtraCrowdNum = 10; // as promised; the graph brings them
    AssetLink<TutorialFlowGraphModel> ExtraCrowdFlowGraphModel;
    int ExtraCrowdActorTriggerSucceedCD = 0, ExtraCrowdActorTriggerFailedCD = 0;

    int BattlePassStarDropUnlockLevel = 10; // a level of the season pass
    int BattlePassStarDropFactor = 2;
    int BattlePassStarDropEffectDuration = 20;
    int BattlePassStarDropEffectSucceedCD = 0, BattlePassStarDropEffectFailedCD = 0;

    int ShopExtraDiamond = 2;
    int ShopExtraCashUnlockLevel = 0;
    int ShopExtraCashCD = 0;
    int ShopExtraCashMaxTriggerTimesInDay = 5; // the limit that is shown

    int InvestUnlockLevel = 0;
    int InvestTriggerFailedCD = 0, InvestClaimedRewardCD = 0;
    float InvestRewardMultiple = 0; // of the base
    float InvestMultiple = 0; // the price, as a share of the day's income
    int InvestMaxOffers = 1; // the most that one brings, in offers of the map on which it is collected

    int FreeCheatUnlockLevel = 0;
    int FreeCheatPostponeCD = 0, FreeCheatTrggierCD = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, ExtraCashUnlockLevel, ExtraCashTriggerSucceedCD, ExtraCashTriggerFailedCD,
            ExtraCashTriggerFromShopMaxTimesInDay);
        FIELDS(f, CrowdActorMoveAccelerationUnlockLevel, CrowdActorMoveAccelerationFactor,
            CrowdActorInteractAccelerationFactor, CrowdActorSpeedUpDuration, CrowdActorSpeedUpTriggerSucceedCD,
            CrowdActorSpeedUpTriggerFailedCD);
        FIELDS(f, ExtraCrowdUnlockLevel, ExtraCrowdNum, ExtraCrowdFlowGraphModel, ExtraCrowdActorTriggerSucceedCD,
            ExtraCrowdActorTriggerFailedCD);
        FIELDS(f, BattlePassStarDropUnlockLevel, BattlePassStarDropFactor, BattlePassStarDropEffectDuration,
            BattlePassStarDropEffectSucceedCD, BattlePassStarDropEffectFailedCD);
        FIELDS(f, ShopExtraDiamond, ShopExtraCashUnlockLevel, ShopExtraCashCD, ShopExtraCashMaxTriggerTimesInDay);
        FIELDS(f, InvestUnlockLevel, InvestTriggerFailedCD, InvestClaimedRewardCD, InvestRewardMultiple, InvestMultiple,
            InvestMaxOffers);
        FIELDS(f, FreeCheatUnlockLevel, FreeCheatPostponeCD, FreeCheatTrggierCD);
    }
};

} // namespace AppLogic
