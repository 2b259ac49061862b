#pragma once

#include "config/ConfigBean.h"
#include "config/enums/CurrencyEnums.h"
#include "platform/core/Fields.h"

namespace cfg {

struct AircraftInfo;

/// A reward that isn't an amount of currency.
struct GameItem : ConfigBean {
    using Members = Family<struct GameCurrency, struct GameItemAircraft, struct GameItemAssistant,
        struct GameItemBattlePass, struct GameItemDynamicCash, struct GameItemGrowthFund, struct GameItemNoAd,
        struct GameItemSevenDaySignIn, struct GameItemNoviceThreeDaySignIn>;
};

/// How the balance of one currency is kept. The general grant refuses it as a reward.
struct GameCurrency : MemberOf<GameItem, -1418285781> {
    int Id = 0; // the key of the balance in a save
    GameCurrencyType CurrencyType{};
    GameCurrencyValueType ValueType{};
    GameCurrencyScopeType ScopeType{};

    template <class F> void Fields(F& f) { FIELDS(f, Id, CurrencyType, ValueType, ScopeType); }
};

struct GameItemAircraft : MemberOf<GameItem, 1230562147> {
    int AircraftId = 0;
    const AircraftInfo* AircraftId_Ref = nullptr;

    template <class F> void Fields(F& f) { f("AircraftId", AircraftId, AircraftId_Ref); }
};

/// A hired manager's bonus.
struct GameItemAssistant : MemberOf<GameItem, 801718321> {
    int AssistantId = 0; // a row of TbEmployeeBuff

    template <class F> void Fields(F& f) { FIELDS(f, AssistantId); }
};

/// A paid grade of a map's season pass.
struct GameItemBattlePass : MemberOf<GameItem, -237966858> {
    int BattlePassType = 0; // 1 premium, 2 luxury
    int SimLevelId = 0;

    template <class F> void Fields(F& f) { FIELDS(f, BattlePassType, SimLevelId); }
};

/// Cash worth so many minutes of the income at the time of granting.
struct GameItemDynamicCash : MemberOf<GameItem, 1717492901> {
    float RewardMinutes = 0;

    template <class F> void Fields(F& f) { FIELDS(f, RewardMinutes); }
};

struct GameItemGrowthFund : MemberOf<GameItem, 887429689> {
    int GrowthFundGradeId = 0;

    template <class F> void Fields(F& f) { FIELDS(f, GrowthFundGradeId); }
};

struct GameItemNoAd : MemberOf<GameItem, -816343919> { };

struct GameItemSevenDaySignIn : MemberOf<GameItem, -355146882> { };

struct GameItemNoviceThreeDaySignIn : MemberOf<GameItem, -73293693> { };

} // namespace cfg
