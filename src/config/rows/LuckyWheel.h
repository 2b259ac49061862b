#pragma once

#include "config/ConfigBean.h"
#include "config/rows/Currency.h"
#include "config/rows/GameItems.h"

#include <optional>
#include <string>
#include <vector>

namespace cfg {

struct GoodsItemInfo;

struct TurntableConfigInfo {
    static constexpr int TypeId = 1218991961;

    int WheelEnable = 0; // a global rating
    int IAPID = 0; // the ticket pack: a goods id, not a store product
    const GoodsItemInfo* IAPID_Ref = nullptr;
    int ADS = 0; // spins a day that a video pays for
    int Rewards = 0;
    int Costs = 0; // diamonds a spin
    int ExactlyNum = 0; // this spin since the last big prize is drawn with the big weights
    std::string IDT;
    int FreeUseCountLimite = 0; // free spins in all

    template <class F> void Fields(F& f)
    {
        FIELDS(f, WheelEnable);
        f("IAPID", IAPID, IAPID_Ref);
        FIELDS(f, ADS, Rewards, Costs, ExactlyNum, IDT, FreeUseCountLimite);
    }
};

/// One slot of a wheel. The currency is granted, or else the item.
struct TurntableItemInfo {
    static constexpr int TypeId = 1628994794;

    int Id = 0;
    std::optional<GameCurrencyNum> CurrencyReward;
    NoneOrOneOf<GameItem> ItemReward;
    int Probability = 0;
    int Bigprobability = 0; // its weight in a draw for a big prize
    int IsBig = 0; // 1: a big prize

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id, CurrencyReward, ItemReward, Probability, Bigprobability, IsBig);
    }
};

/// One wheel.
struct TurntableWheelRewardInfo {
    static constexpr int TypeId = -252824689;

    int GroupId = 0;
    int RequireLevel = 0;
    std::string DescIDT;
    int LifeTime = 0; // minutes open
    int CD = 0; // minutes of rest after that
    std::vector<TurntableItemInfo> TurntableItemList;

    template <class F> void Fields(F& f) { FIELDS(f, GroupId, RequireLevel, DescIDT, LifeTime, CD, TurntableItemList); }
};

struct GuaranteesItemInfo {
    static constexpr int TypeId = -219961484;

    int Id = 0; // the number of the spin, from 1
    int RewardId = 0; // the slot that it wins

    template <class F> void Fields(F& f) { FIELDS(f, Id, RewardId); }
};

struct TurntableGuaranteesInfo {
    static constexpr int TypeId = 968596994;

    int GroupId = 0;
    std::vector<GuaranteesItemInfo> GuaranteesItemList;

    template <class F> void Fields(F& f) { FIELDS(f, GroupId, GuaranteesItemList); }
};

struct ProcessRewardInfo {
    static constexpr int TypeId = 792459844;

    int Id = 0;
    int ContionValue = 0; // spins needed
    std::optional<GameCurrencyNum> CurrencyReward;
    NoneOrOneOf<GameItem> ItemReward;

    template <class F> void Fields(F& f) { FIELDS(f, Id, ContionValue, CurrencyReward, ItemReward); }
};

struct TurntableProcessRewardInfo {
    static constexpr int TypeId = 359322595;

    int GroupId = 0;
    std::vector<ProcessRewardInfo> ProcessRewardList;

    template <class F> void Fields(F& f) { FIELDS(f, GroupId, ProcessRewardList); }
};

} // namespace cfg
