#pragma once

#include "config/Table.h"

#include <functional>

namespace cfg {

class TableByteReader;
enum class AdEventId : int;
enum class AircraftQualityType : int;
enum class CommonBuffType : int;
enum class EmployeeBuffType : int;
enum class GameCurrencyType : int;
enum class IAPID : int;

struct CurrencyTable : TwoIndexTable<GameCurrencyType, struct GameCurrency> {
    const GameCurrency* GetByCurrencyType(GameCurrencyType type) const { return GetByKind(type); }
};

struct EmployeeBuffTable : TwoIndexTable<EmployeeBuffType, struct EmployeeBuffInfo> {
    const EmployeeBuffInfo* GetByBuffType(EmployeeBuffType type) const { return GetByKind(type); }
};

/// All the game's design data. Rows are only named here: include the header in config/rows of those that you read.
struct Tables {
    using Loader = std::function<TableByteReader(const std::string& fileName)>;

    /// Tables without rows.
    Tables();
    /// Reads every table in order, then fills every `_Ref`. Throws TableFormatError.
    explicit Tables(const Loader& loader);
    Tables(const Tables&) = delete;
    ~Tables();

    /// "TbAdEvent" lies in "idlegame_tbadevent".
    static std::string FileNameOf(std::string_view tableName);

    KeyedTable<AdEventId, struct AdEventInfo> TbAdEvent;
    KeyedTable<int, struct AirRouteMapInfo> TbAirRouteMap;
    KeyedTable<int, struct AirRouteRegionInfo> TbAirRouteRegion;
    KeyedTable<int, struct AirRouteLocationInfo> TbAirRouteLocation;
    SingleRowTable<struct AircraftSystemConfig> TbAircraftSystemConfig;
    KeyedTable<int, struct AircraftSpecialtyData> TbAircraftSpecialty;
    KeyedTable<int, struct AircraftInfo> TbAircraft;
    KeyedTable<int, struct AircraftActorInfo> TbAircraftActor;
    KeyedTable<AircraftQualityType, struct AircraftQualityData> TbAircraftUpgrade;
    KeyedTable<int, struct AircraftExchangeData> TbAircraftExchange;
    KeyedTable<int, struct BattlePassInfo> TbBattlePass;
    KeyedTable<int, struct SimLevelStarDropInfo> TbBattlePassDropStarDevZone;
    KeyedTable<CommonBuffType, struct BuffTypeData> TbBuffType;
    KeyedTable<int, struct CDKeyRedeemItemInfo> TbCDKeyRedeemItem;
    KeyedTable<int, struct LevelChapterData> TbChaptersData;
    KeyedTable<int, struct ChapterTaskData> TbChapterTask;
    KeyedTable<int, struct ExCashData> TbExCash;
    KeyedTable<int, struct TerminalScheduleAttribute> TbTerminalScheduleConfig;
    KeyedTable<int, struct GachaPoolInfo> TbGachaPool;
    KeyedTable<int, struct GachaRewardItemInfo> TbGachaRewardItem;
    KeyedTable<AircraftQualityType, struct GachaExtraRewardInfo> TbGachaExtraReward;
    KeyedTable<AircraftQualityType, struct GachaDuplicateRefundInfo> TbGachaDuplicateRefund;
    KeyedTable<int, struct GachaPoolInfoV2> TbGachaPoolV2;
    KeyedTable<int, struct GachaRewardItemInfoV2> TbGachaRewardItemV2;
    KeyedTable<AircraftQualityType, struct GachaExtraRewardInfoV2> TbGachaExtraRewardV2;
    KeyedTable<AircraftQualityType, struct GachaDuplicateRefundInfoV2> TbGachaDuplicateRefundV2;
    CurrencyTable TbGameCurrency;
    FamilyTable<int, struct GameUIHintBase> TbGameUIHint;
    SingleRowTable<struct GrowthFundSystemConfig> TbGrowthFundSystemConfig;
    KeyedTable<int, struct GrowthFundInfo> TbGrowthFund;
    FamilyTable<int, struct GrowthFundGrade> TbGrowthFundGrade;
    KeyedTable<IAPID, struct IAPItemInfo> TbIAP;
    KeyedTable<int, struct GameLevelMapData> TbGameLevelMap;
    KeyedTable<int, struct LostFoundNpcData> TbLostFoundNpc;
    KeyedTable<int, struct LostFoundLostItemData> TbLostFoundLostItem;
    SingleRowTable<struct EmployeeActorConfig> TbEmployeeActorConfig;
    EmployeeBuffTable TbEmployeeBuff;
    KeyedTable<int, struct EmployeeActorInfo> TbEmployeeActor;
    KeyedTable<int, struct ThreeDaySignInInfo> TbNoviceThreeDaySignIn;
    SingleRowTable<struct ThreeDaySignInSystemConfig> TbNoviceThreeDaySignInConfig;
    KeyedTable<int, struct OnlineDurationFreeRewardData> TbOnlineDurationFreeReward;
    KeyedTable<int, struct OnlineDurationAdRewardData> TbOnlineDurationAdReward;
    KeyedTable<int, struct OnlineDurationPurchaseRewardData> TbOnlineDurationPurchaseReward;
    SingleRowTable<struct OnlineDurationConfigData> TbOnlineDurationConfig;
    KeyedTable<int, struct RankRewardInfo> TbRankReward;
    KeyedTable<int, struct RankPhaseRewardInfo> TbRankPhaseReward;
    KeyedTable<int, struct RankInitInfo> TbRankInit;
    KeyedTable<int, struct RankVolatilityInfo> TbRankVolatility;
    SingleRowTable<struct RankSystemConfig> TbRankConfig;
    KeyedTable<int, struct SimLevelOrderRatingInfo> TbSimLevelOrderRating;
    KeyedTable<int, struct GameLevelOrderSlotData> TbGameLevelOrderSlot;
    KeyedTable<int, struct GameLevelOrderData> TbGameLevelOrder;
    KeyedTable<int, struct OrderGroupRuleInfo> TbOrderGroupRule;
    KeyedTable<int, struct FixedOrderData> TbFixedOrderRule;
    KeyedTable<int, struct TerminalOrderSystemConfig> TbTerminalOrderSystemConfig;
    KeyedTable<GameCurrencyType, struct OrderResourceUnlockInfo> TbOrderResourceUnlockInfo;
    KeyedTable<int, struct RobotNameInfo> TbRobotName;
    KeyedTable<int, struct SevenDaySignInInfo> TbSevenDaySignIn;
    KeyedTable<int, struct SevenDaySignInLoopInfo> TbSevenDaySignInLoop;
    SingleRowTable<struct SevenDaySignInSystemConfig> TbSevenDaySignInConfig;
    KeyedTable<int, struct GoodsContentInfo> TbGameGoodsContent;
    KeyedTable<int, struct GoodsItemInfo> TbGameGoods;
    KeyedTable<int, struct ShopPageCategoryInfo> TbShopPageCategory;
    KeyedTable<int, struct ShopPageTabInfo> TbShopPageTab;
    KeyedTable<int, struct GoodsUIContainerInfo> TbGoodsUIContainer;
    KeyedTable<int, struct SimLevelInfo> TbSimLevel;
    KeyedTable<int, struct SimActorLinesContainerInfo> TbSimActorLinesContainer;
    KeyedTable<int, struct SimActorLinesGroupInfo> TbSimActorLinesGroup;
    KeyedTable<int, struct CrowdActorInfo> TbCrowdActor;
    KeyedTable<int, struct LuggageInfo> TbLuggage;
    KeyedTable<int, struct DevZoneInfo> TbDevZone;
    KeyedTable<int, struct DevZoneUpgradeInfo> TbDevZoneUpgrade;
    KeyedTable<int, struct FacilityInfo> TbFacility;
    KeyedTable<int, struct FacilityUpgradeInfo> TbFacilityUpgrade;
    KeyedTable<int, struct TurntableWheelRewardInfo> TbTurntableWheelReward;
    KeyedTable<int, struct TurntableGuaranteesInfo> TbTurntableGuarantees;
    KeyedTable<int, struct TurntableProcessRewardInfo> TbTurntableProcessReward;
    SingleRowTable<struct TurntableConfigInfo> TbTurntableConfig;

    /// In the order of loading.
    template <class F> void Fields(F& f)
    {
        f("TbAdEvent", TbAdEvent);
        f("TbAirRouteMap", TbAirRouteMap);
        f("TbAirRouteRegion", TbAirRouteRegion);
        f("TbAirRouteLocation", TbAirRouteLocation);
        f("TbAircraftSystemConfig", TbAircraftSystemConfig);
        f("TbAircraftSpecialty", TbAircraftSpecialty);
        f("TbAircraft", TbAircraft);
        f("TbAircraftActor", TbAircraftActor);
        f("TbAircraftUpgrade", TbAircraftUpgrade);
        f("TbAircraftExchange", TbAircraftExchange);
        f("TbBattlePass", TbBattlePass);
        f("TbBattlePass_DropStarDevZone", TbBattlePassDropStarDevZone);
        f("TbBuffType", TbBuffType);
        f("TbCDKeyRedeemItem", TbCDKeyRedeemItem);
        f("TbChaptersData", TbChaptersData);
        f("TbChapterTask", TbChapterTask);
        f("TbExCash", TbExCash);
        f("TbTerminalScheduleConfig", TbTerminalScheduleConfig);
        f("TbGachaPool", TbGachaPool);
        f("TbGachaRewardItem", TbGachaRewardItem);
        f("TbGachaExtraReward", TbGachaExtraReward);
        f("TbGachaDuplicateRefund", TbGachaDuplicateRefund);
        f("TbGachaPoolV2", TbGachaPoolV2);
        f("TbGachaRewardItemV2", TbGachaRewardItemV2);
        f("TbGachaExtraRewardV2", TbGachaExtraRewardV2);
        f("TbGachaDuplicateRefundV2", TbGachaDuplicateRefundV2);
        f("TbGameCurrency", TbGameCurrency);
        f("TbGameUIHint", TbGameUIHint);
        f("TbGrowthFundSystemConfig", TbGrowthFundSystemConfig);
        f("TbGrowthFund", TbGrowthFund);
        f("TbGrowthFundGrade", TbGrowthFundGrade);
        f("TbIAP", TbIAP);
        f("TbGameLevelMap", TbGameLevelMap);
        f("TbLostFoundNpc", TbLostFoundNpc);
        f("TbLostFoundLostItem", TbLostFoundLostItem);
        f("TbEmployeeActorConfig", TbEmployeeActorConfig);
        f("TbEmployeeBuff", TbEmployeeBuff);
        f("TbEmployeeActor", TbEmployeeActor);
        f("TbNoviceThreeDaySignIn", TbNoviceThreeDaySignIn);
        f("TbNoviceThreeDaySignInConfig", TbNoviceThreeDaySignInConfig);
        f("TbOnlineDurationFreeReward", TbOnlineDurationFreeReward);
        f("TbOnlineDurationAdReward", TbOnlineDurationAdReward);
        f("TbOnlineDurationPurchaseReward", TbOnlineDurationPurchaseReward);
        f("TbOnlineDurationConfig", TbOnlineDurationConfig);
        f("TbRankReward", TbRankReward);
        f("TbRankPhaseReward", TbRankPhaseReward);
        f("TbRankInit", TbRankInit);
        f("TbRankVolatility", TbRankVolatility);
        f("TbRankConfig", TbRankConfig);
        f("TbSimLevelOrderRating", TbSimLevelOrderRating);
        f("TbGameLevelOrderSlot", TbGameLevelOrderSlot);
        f("TbGameLevelOrder", TbGameLevelOrder);
        f("TbOrderGroupRule", TbOrderGroupRule);
        f("TbFixedOrderRule", TbFixedOrderRule);
        f("TbTerminalOrderSystemConfig", TbTerminalOrderSystemConfig);
        f("TbOrderResourceUnlockInfo", TbOrderResourceUnlockInfo);
        f("TbRobotName", TbRobotName);
        f("TbSevenDaySignIn", TbSevenDaySignIn);
        f("TbSevenDaySignInLoop", TbSevenDaySignInLoop);
        f("TbSevenDaySignInConfig", TbSevenDaySignInConfig);
        f("TbGameGoodsContent", TbGameGoodsContent);
        f("TbGameGoods", TbGameGoods);
        f("TbShopPageCategory", TbShopPageCategory);
        f("TbShopPageTab", TbShopPageTab);
        f("TbGoodsUIContainer", TbGoodsUIContainer);
        f("TbSimLevel", TbSimLevel);
        f("TbSimActorLinesContainer", TbSimActorLinesContainer);
        f("TbSimActorLinesGroup", TbSimActorLinesGroup);
        f("TbCrowdActor", TbCrowdActor);
        f("TbLuggage", TbLuggage);
        f("TbDevZone", TbDevZone);
        f("TbDevZoneUpgrade", TbDevZoneUpgrade);
        f("TbFacility", TbFacility);
        f("TbFacilityUpgrade", TbFacilityUpgrade);
        f("TbTurntableWheelReward", TbTurntableWheelReward);
        f("TbTurntableGuarantees", TbTurntableGuarantees);
        f("TbTurntableProcessReward", TbTurntableProcessReward);
        f("TbTurntableConfig", TbTurntableConfig);
    }
};

} // namespace cfg
