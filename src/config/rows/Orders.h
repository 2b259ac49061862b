#pragma once

#include "config/ConfigBean.h"
#include "config/rows/Conditions.h"
#include "config/rows/Currency.h"
#include "platform/core/Enums.h"

#include <string>
#include <vector>

namespace cfg {

struct AircraftSpecialtyData;
struct DevZoneInfo;

NAMED_ENUM(OrderGroupRuleCondition, int, AllNotEnough, PartEnough, AllEnough);

struct OrderInfo {
    static constexpr int TypeId = 2069726996;

    int OrderId = 0; // unique within its map
    std::vector<GameCurrencyNum> Costs;
    std::vector<GameCurrencyNum> Rewards;
    int OrderRatingExp = 0;
    int CompletionTime = 0; // seconds of the game clock
    int Weight = 0;
    NoneOrOneOf<ConditionBase> RequiredCondition;
    std::vector<int> SimLevelUpgradeCounterRange; // []: only 0; [a]: from a on; [a, b]: a to b

    template <class F> void Fields(F& f)
    {
        FIELDS(f, OrderId, Costs, Rewards, OrderRatingExp, CompletionTime, Weight, RequiredCondition,
            SimLevelUpgradeCounterRange);
    }
};

/// The orders that one map can offer.
struct GameLevelOrderData {
    static constexpr int TypeId = -147206514;

    int LevelId = 0;
    std::vector<OrderInfo> OrderInfoList;

    template <class F> void Fields(F& f) { FIELDS(f, LevelId, OrderInfoList); }
};

/// How a locked order slot opens.
struct OrderSlotUnlockConditionBase : ConfigBean {
    using Members = Family<struct OrderSlotUnlockCondition_Currency, struct OrderSlotUnlockCondition_GlobalRating>;
};

struct OrderSlotUnlockCondition_Currency : MemberOf<OrderSlotUnlockConditionBase, 770293181> {
    GameCurrencyNum UnlockCosts;

    template <class F> void Fields(F& f) { FIELDS(f, UnlockCosts); }
};

struct OrderSlotUnlockCondition_GlobalRating : MemberOf<OrderSlotUnlockConditionBase, 492057292> {
    int TargetGlobalRating = 0;

    template <class F> void Fields(F& f) { FIELDS(f, TargetGlobalRating); }
};

struct OrderSlotInfo {
    static constexpr int TypeId = -1457515726;

    int SlotId = 0; // unique within its map
    bool UnlockDefault = false;
    NoneOrOneOf<OrderSlotUnlockConditionBase> UnlockCondition;

    template <class F> void Fields(F& f) { FIELDS(f, SlotId, UnlockDefault, UnlockCondition); }
};

struct GameLevelOrderSlotData {
    static constexpr int TypeId = 1714285484;

    int LevelId = 0;
    std::vector<OrderSlotInfo> SlotInfoList;

    template <class F> void Fields(F& f) { FIELDS(f, LevelId, SlotInfoList); }
};

struct GroupWeightInfo {
    static constexpr int TypeId = 2096841501;

    std::vector<int> SucceedOrderRange; // orders delivered today, in the form of SimLevelUpgradeCounterRange
    int Weight = 0;

    template <class F> void Fields(F& f) { FIELDS(f, SucceedOrderRange, Weight); }
};

/// Groups the candidates of a draw by how far the stock covers their costs.
struct OrderGroupRuleInfo {
    static constexpr int TypeId = 343027139;

    int GroupRuleId = 0;
    OrderGroupRuleCondition GroupRuleCondition{};
    std::vector<GroupWeightInfo> GroupWeightList; // the first that fits applies

    template <class F> void Fields(F& f) { FIELDS(f, GroupRuleId, GroupRuleCondition, GroupWeightList); }
};

struct OrderResourceUnlockInfo {
    static constexpr int TypeId = -2104437594;

    GameCurrencyType CurrencyType{};
    int UnlockGlobalLevel = 0;

    template <class F> void Fields(F& f) { FIELDS(f, CurrencyType, UnlockGlobalLevel); }
};

/// The orders that a map hands out before any is drawn.
struct FixedOrderData {
    static constexpr int TypeId = 641625100;

    int LevelId = 0;
    std::vector<int> FixedOrderIdList;

    template <class F> void Fields(F& f) { FIELDS(f, LevelId, FixedOrderIdList); }
};

struct SimLevelOrderRatingInfo {
    static constexpr int TypeId = 767589668;

    int SimLevelId = 0;
    std::vector<int> RatingMaxExpList; // entry r leads from rating r to r + 1

    template <class F> void Fields(F& f) { FIELDS(f, SimLevelId, RatingMaxExpList); }
};

struct OrderResourceWeight {
    static constexpr int TypeId = 715066124;

    GameCurrencyType CurrencyType{};
    int Weight = 0;

    template <class F> void Fields(F& f) { FIELDS(f, CurrencyType, Weight); }
};

/// What one terminal produces and stores for the order board.
struct TerminalOrderSystemConfig {
    static constexpr int TypeId = -793142373;

    int TerminalId = 0;
    std::vector<OrderResourceWeight> OrderResourceWeights;
    int OrderResource1StorageMax = 0;
    int OrderResource2StorageMax = 0;
    int OrderResource3StorageMax = 0;
    int OrderResource4StorageMax = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, TerminalId, OrderResourceWeights, OrderResource1StorageMax, OrderResource2StorageMax,
            OrderResource3StorageMax, OrderResource4StorageMax);
    }
};

/// How one terminal is named, and which aircraft it asks for.
struct TerminalScheduleAttribute {
    static constexpr int TypeId = -1597754207;

    int TerminalId = 0;
    const DevZoneInfo* TerminalId_Ref = nullptr;
    int TerminalNumber = 0;
    std::string ShortNameIdt;
    int SpecialtyIdRequire = 0;
    const AircraftSpecialtyData* SpecialtyIdRequire_Ref = nullptr;
    int AssignMinLevelRequire = 0;

    template <class F> void Fields(F& f)
    {
        f("TerminalId", TerminalId, TerminalId_Ref);
        FIELDS(f, TerminalNumber, ShortNameIdt);
        f("SpecialtyIdRequire", SpecialtyIdRequire, SpecialtyIdRequire_Ref);
        FIELDS(f, AssignMinLevelRequire);
    }
};

} // namespace cfg
