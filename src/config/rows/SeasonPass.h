#pragma once

#include "config/ConfigBean.h"
#include "config/rows/Conditions.h"
#include "config/rows/Currency.h"
#include "config/rows/GameItems.h"
#include "platform/core/OrderedMap.h"

#include <optional>
#include <vector>

namespace cfg {

struct GoodsItemInfo;

/// Each track grants its item, or else its currency.
struct BattlePassRewards {
    NoneOrOneOf<GameItem> RewardFree;
    std::optional<GameCurrencyNum> RewardFreeCurrency;
    NoneOrOneOf<GameItem> RewardPremium;
    std::optional<GameCurrencyNum> RewardPremiumCurrency;
    NoneOrOneOf<GameItem> RewardLuxury;
    std::optional<GameCurrencyNum> RewardLuxuryCurrency;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, RewardFree, RewardFreeCurrency, RewardPremium, RewardPremiumCurrency, RewardLuxury,
            RewardLuxuryCurrency);
    }
};

struct BattlePassLevelData : BattlePassRewards {
    static constexpr int TypeId = 1319079517;

    int ExpNeeded = 0;
    int DiamondNeeded = 0; // buy the level in place of the experience

    template <class F> void Fields(F& f)
    {
        FIELDS(f, ExpNeeded, DiamondNeeded);
        BattlePassRewards::Fields(f);
    }
};

struct BattlePassExtraRewardData : BattlePassRewards {
    static constexpr int TypeId = -1536833160;

    int BattlePassLevelRequired = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, BattlePassLevelRequired);
        BattlePassRewards::Fields(f);
    }
};

/// The season pass of one map.
struct BattlePassInfo {
    static constexpr int TypeId = -757742017;

    int Id = 0;
    int LevelId = 0; // the map
    OneOf<ConditionBase> DevZoneUnlockRequired;
    int OpenDays = 0;
    int ClosingDays = 0;
    int ReopenCD = 0; // seconds, not days
    int PremiumGradeGoodsItemId = 0;
    const GoodsItemInfo* PremiumGradeGoodsItemId_Ref = nullptr;
    int LuxuryGradeGoodsItemId = 0;
    const GoodsItemInfo* LuxuryGradeGoodsItemId_Ref = nullptr;
    std::vector<BattlePassLevelData> LevelsData; // level 1 first
    std::vector<BattlePassExtraRewardData> ExtraRewardsData;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id, LevelId, DevZoneUnlockRequired, OpenDays, ClosingDays, ReopenCD);
        f("PremiumGradeGoodsItemId", PremiumGradeGoodsItemId, PremiumGradeGoodsItemId_Ref);
        f("LuxuryGradeGoodsItemId", LuxuryGradeGoodsItemId, LuxuryGradeGoodsItemId_Ref);
        FIELDS(f, LevelsData, ExtraRewardsData);
    }
};

struct SimLevelStarDropInfo {
    static constexpr int TypeId = -1968554684;

    int SimLevelId = 0;
    Platform::OrderedMap<int, float> DevZoneStarDropConfigMap; // the drop rate by zone id

    template <class F> void Fields(F& f) { FIELDS(f, SimLevelId, DevZoneStarDropConfigMap); }
};

} // namespace cfg
