#pragma once

#include "config/ConfigBean.h"
#include "config/rows/Currency.h"
#include "config/rows/GameItems.h"

#include <optional>
#include <vector>

namespace cfg {

struct GoodsItemInfo;

/// What a day pays: the currencies and the item together.
struct SevenDaySignInRewardInfo {
    static constexpr int TypeId = -591117482;

    std::optional<GameCurrencyNum> GameCurrencyReward;
    NoneOrOneOf<GameItem> GameItemReward;

    template <class F> void Fields(F& f) { FIELDS(f, GameCurrencyReward, GameItemReward); }
};

struct SevenDaySignInInfo {
    static constexpr int TypeId = 1037043271;

    int Id = 0;
    int Day = 0;
    SevenDaySignInRewardInfo FreeReward;
    SevenDaySignInRewardInfo WatchAdReward;
    SevenDaySignInRewardInfo PurchaseReward;

    template <class F> void Fields(F& f) { FIELDS(f, Id, Day, FreeReward, WatchAdReward, PurchaseReward); }
};

struct SevenDaySignInLoopRewardInfo {
    static constexpr int TypeId = 726193306;

    std::vector<GameCurrencyNum> GameCurrencyReward;
    std::vector<OneOf<GameItem>> GameItemReward;

    template <class F> void Fields(F& f) { FIELDS(f, GameCurrencyReward, GameItemReward); }
};

/// The daily reward once the listed days are over. The first row is offered.
struct SevenDaySignInLoopInfo {
    static constexpr int TypeId = -1436820853;

    int Id = 0;
    SevenDaySignInLoopRewardInfo LoopSignInReward;

    template <class F> void Fields(F& f) { FIELDS(f, Id, LoopSignInReward); }
};

struct SevenDaySignInSystemConfig {
    static constexpr int TypeId = 565983978;

    int SignInUnlockLevel = 0;
    int PremiumGoodsID = 0; // unlocks the purchase track
    const GoodsItemInfo* PremiumGoodsID_Ref = nullptr;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, SignInUnlockLevel);
        f("PremiumGoodsID", PremiumGoodsID, PremiumGoodsID_Ref);
    }
};

/// The currency is granted, or else the item.
struct ThreeDaySignInRewardInfo {
    static constexpr int TypeId = 2022910501;

    std::optional<GameCurrencyNum> GameCurrencyReward;
    NoneOrOneOf<GameItem> GameItemReward;

    template <class F> void Fields(F& f) { FIELDS(f, GameCurrencyReward, GameItemReward); }
};

struct ThreeDaySignInInfo {
    static constexpr int TypeId = 2102129750;

    int Id = 0;
    int Day = 0; // 1 is the day of the purchase
    std::vector<ThreeDaySignInRewardInfo> SignReward;

    template <class F> void Fields(F& f) { FIELDS(f, Id, Day, SignReward); }
};

struct ThreeDaySignInSystemConfig {
    static constexpr int TypeId = 91007481;

    int PremiumGoodsID = 0;
    const GoodsItemInfo* PremiumGoodsID_Ref = nullptr;

    template <class F> void Fields(F& f) { f("PremiumGoodsID", PremiumGoodsID, PremiumGoodsID_Ref); }
};

} // namespace cfg
