#pragma once

#include "config/ConfigBean.h"
#include "config/rows/Currency.h"
#include "config/rows/GameItems.h"

#include <optional>

namespace cfg {

struct GoodsItemInfo;

/// The currency is granted, or else the item.
struct OnlineDurationRewardInfo {
    static constexpr int TypeId = -347033620;

    std::optional<GameCurrencyNum> GameCurrencyReward;
    NoneOrOneOf<GameItem> GameItemReward;

    template <class F> void Fields(F& f) { FIELDS(f, GameCurrencyReward, GameItemReward); }
};

struct OnlineDurationFreeRewardData {
    static constexpr int TypeId = -611268876;

    int Id = 0;
    int Time = 0; // seconds online today
    OnlineDurationRewardInfo FreeReward;

    template <class F> void Fields(F& f) { FIELDS(f, Id, Time, FreeReward); }
};

struct OnlineDurationAdRewardData {
    static constexpr int TypeId = -222989397;

    int Id = 0;
    int Number = 0; // free rewards claimed today
    OnlineDurationRewardInfo AdReward;

    template <class F> void Fields(F& f) { FIELDS(f, Id, Number, AdReward); }
};

/// When the offer opens. The first row is used.
struct OnlineDurationPurchaseRewardData {
    static constexpr int TypeId = -2060406839;

    int Id = 0;
    int Time = 0; // seconds online today

    template <class F> void Fields(F& f) { FIELDS(f, Id, Time); }
};

struct OnlineDurationConfigData {
    static constexpr int TypeId = -1206899333;

    int OnlineOpen = 0; // a global rating
    int OnlinePurchaseGoodsId = 0;
    const GoodsItemInfo* OnlinePurchaseGoodsId_Ref = nullptr;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, OnlineOpen);
        f("OnlinePurchaseGoodsId", OnlinePurchaseGoodsId, OnlinePurchaseGoodsId_Ref);
    }
};

} // namespace cfg
