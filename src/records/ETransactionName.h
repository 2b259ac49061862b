#pragma once

#include "platform/core/Enums.h"

namespace Vornet {

/// The changes that cause saves. The values are stored: add at the end, and remove none.
NAMED_ENUM(ETransactionName, int, SimEntryLevel, DevZoneUpgrade, DevZoneUpgradeComplete, FacilityUpgrade, Debug,
    AddCurrency, CostCurrency, OrderDeliver, OrderComplete, OrderRefresh, OrderSlotUnlock, OrderSkipDeliver,
    CostOrderResource, AddOrderResource, OrderResourceSpawn, AdEventApplyReward, AircraftUnlock, AircraftUpgrade,
    AircraftChangeSpecialty, FlightScheduleTableChange, TipSettlement, TradeSettlement, OfflineEarnings,
    SimOfflineTimeSave, GoodsItemUnlock, GoodsItemPurchase, GoodsItemReplenish, DoubleIncomeAddTime = 28,
    CompleteChapterTask, StartNewChapter, GachaCreateNewSlotGroup, GachaApplyReward, GachaDoProcess,
    GachaPoolAdsPayTimesReset, Tutorial, ShopPackChange, RefreshDailyData, ExtraCash, AccountRevenueChange,
    AnalyticsChange, BattlePassPurchase, CollectShopDiamond, SevenDaySignInNewDay, SevenDaySignInClaimReward,
    SevenDaySignInUnlockPurchase, GrowthFundClaimReward, GrowthFundGradePurchase, OnlineDurationNewDay,
    OnlineDurationClaimReward, OnlineDurationTimeSave, RankPhaseTakeReward, RankPlayerScoreAdd, RankChange,
    RankScoreChange, RankEnd, NewRankStart, RankRewardTake, PlayerNameChange, TurnTableWheelStart, TurntableGroupChange,
    TurntableDailyWheelReset, TurntableWheelAdsWheelReward, WheelProcessScoreChange, TurntableWheelProcessRewardChange,
    WheelCountChange, WheelGuaranteesCountChange, TurntableWheelReward, WheelAdsWathchNumChange, GameLevelSystemUnlock,
    GameLevelUnlockMap, ClaimGameLevelReward, AirRouteSlotChangeLocation, AirRouteRegionUnlock, AirRouteLocationAddExp,
    TriggerInvest, PostponeInvest, ClaimInvestReward, PostponeFreeCheat, LogInSuccess, CDKeyUse, LostFoundTrigger,
    TrashClean, ThreeDaySignIn, ThreeDaySignInClaimReward, ThreeDaySignInUnlockPurchase);

} // namespace Vornet
