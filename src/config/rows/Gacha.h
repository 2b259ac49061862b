#pragma once

#include "config/ConfigBean.h"
#include "config/enums/AircraftQualityType.h"
#include "config/rows/Conditions.h"
#include "config/rows/Currency.h"

#include <optional>
#include <string>
#include <vector>

namespace cfg {

struct AircraftInfo;

/// A quality that is missing from a list of these weighs 0.
struct GachaWeightInfo {
    AircraftQualityType AircraftQuality{};
    int Weight = 0;

    template <class F> void Fields(F& f) { FIELDS(f, AircraftQuality, Weight); }
};

/// Factors of the base amount.
struct GachaExtraRewardRandomRange {
    static constexpr int TypeId = 1413498229;

    float Min = 0; // included
    float Max = 0; // excluded

    template <class F> void Fields(F& f) { FIELDS(f, Min, Max); }
};

/// One slot of a first-version slot group.
struct GachaSlotInfo {
    static constexpr int TypeId = 564667750;

    std::vector<GachaWeightInfo> DrawFromPoolWeight; // when the slot is filled
    std::vector<GachaWeightInfo> SlotBePickWeight; // when a draw picks a slot
    std::vector<GachaWeightInfo> NewAircraftBonusWeight; // added while its aircraft isn't owned

    template <class F> void Fields(F& f) { FIELDS(f, DrawFromPoolWeight, SlotBePickWeight, NewAircraftBonusWeight); }
};

/// A pool of the first version, dealt out as timed groups of slots.
struct GachaPoolInfo {
    static constexpr int TypeId = -2008640380;

    int Id = 0;
    std::vector<OneOf<ConditionBase>> UnlockConditions; // any one of them opens the pool
    std::string OddsDisplayIDT;
    std::vector<GameCurrencyNum> DedicatedCurrencyPrice; // by draws made in the group; the last goes on
    GameCurrencyNum DedicatedCurrencyExchangePrice; // per missing unit of the draw currency
    std::vector<int> PriceDiscount; // percent of the exchange part, by draws made
    int SlotGroupDuration = 0; // seconds
    int AdsPayMaxTimes = 0;
    int AdsPayResetCD = 0; // seconds
    std::optional<int> FreeOfChargeAdsPayCD; // seconds; none: no free draw
    std::vector<GachaSlotInfo> GachaSlotList;
    bool IsFirstGachaSlotGroupSpecial = false; // the two lists below script the first group
    std::vector<AircraftQualityType> SpecialGroupQualityList;
    std::vector<int> SpecialGroupOrderList;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id, UnlockConditions, OddsDisplayIDT, DedicatedCurrencyPrice, DedicatedCurrencyExchangePrice,
            PriceDiscount, SlotGroupDuration, AdsPayMaxTimes, AdsPayResetCD, FreeOfChargeAdsPayCD, GachaSlotList,
            IsFirstGachaSlotGroupSpecial, SpecialGroupQualityList, SpecialGroupOrderList);
    }
};

/// The pools that hold one aircraft.
struct GachaRewardItemInfo {
    static constexpr int TypeId = -1297802038;

    int Id = 0;
    const AircraftInfo* Id_Ref = nullptr;
    std::vector<int> HasThisAircraftPool;
    std::vector<const GachaPoolInfo*> HasThisAircraftPool_Ref;

    template <class F> void Fields(F& f)
    {
        f("Id", Id, Id_Ref);
        f("HasThisAircraftPool", HasThisAircraftPool, HasThisAircraftPool_Ref);
    }
};

/// What comes with each drawn aircraft of a quality.
struct GachaExtraRewardInfo {
    static constexpr int TypeId = 565436883;

    AircraftQualityType AircraftQuality{};
    GameCurrencyNum ExtraReward;
    GachaExtraRewardRandomRange RandomRange;

    template <class F> void Fields(F& f) { FIELDS(f, AircraftQuality, ExtraReward, RandomRange); }
};

/// What is granted in place of an aircraft that is already owned.
struct GachaDuplicateRefundInfo {
    static constexpr int TypeId = 1998593495;

    AircraftQualityType AircraftQuality{};
    GameCurrencyNum RefundContent;

    template <class F> void Fields(F& f) { FIELDS(f, AircraftQuality, RefundContent); }
};

/// One set of odds.
struct GachaSlotInfoV2 {
    static constexpr int TypeId = 1479831170;

    int OpenLevel = 0; // the global rating from which it applies
    std::vector<GachaWeightInfo> DrawFromPoolWeight;
    std::string OddsDisplayIDT;

    template <class F> void Fields(F& f) { FIELDS(f, OpenLevel, DrawFromPoolWeight, OddsDisplayIDT); }
};

/// A pool of the second version, with single draws and ten-draws.
struct GachaPoolInfoV2 {
    static constexpr int TypeId = -1863086560;

    int Id = 0;
    int ScoreConsume = 0; // to open it as the score box
    int ScoreAdd = 0; // per aircraft drawn
    std::optional<GameCurrencyNum> DedicatedCurrencyPrice; // of one draw
    std::optional<GameCurrencyNum> DedicatedCurrencyExchangePrice; // per missing unit of the draw currency
    int PriceDiscount = 0; // percent of the exchange part that a ten-draw pays
    int AdsPlayerLvLimit = 0;
    int AdsPayMaxTimes = 0;
    int AdsPayResetCD = 0; // seconds
    std::optional<int> FreeOfChargeAdsPayCD; // seconds; none: no free draw
    std::vector<GachaSlotInfoV2> GachaSlotList;
    bool IsFirstTenGachaGuarantee = false;
    std::optional<AircraftQualityType> FirstTenGachaGuaranteeQuality;
    bool IsFirstGachaSlotGroupSpecial = false;
    std::optional<AircraftQualityType> SpecialGroupQuality;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id, ScoreConsume, ScoreAdd, DedicatedCurrencyPrice, DedicatedCurrencyExchangePrice, PriceDiscount,
            AdsPlayerLvLimit, AdsPayMaxTimes, AdsPayResetCD, FreeOfChargeAdsPayCD, GachaSlotList,
            IsFirstTenGachaGuarantee, FirstTenGachaGuaranteeQuality, IsFirstGachaSlotGroupSpecial, SpecialGroupQuality);
    }
};

struct GachaRewardItemInfoV2 {
    static constexpr int TypeId = -1647239962;

    int Id = 0;
    const AircraftInfo* Id_Ref = nullptr;
    std::vector<int> HasThisAircraftPool;
    std::vector<const GachaPoolInfoV2*> HasThisAircraftPool_Ref;

    template <class F> void Fields(F& f)
    {
        f("Id", Id, Id_Ref);
        f("HasThisAircraftPool", HasThisAircraftPool, HasThisAircraftPool_Ref);
    }
};

struct GachaExtraRewardInfoV2 : GachaExtraRewardInfo {
    static constexpr int TypeId = -2075999313;
};

struct GachaDuplicateRefundInfoV2 : GachaDuplicateRefundInfo {
    static constexpr int TypeId = 797970099;
};

} // namespace cfg
