/*
 * Holds the design tables as members of one object that its constructor fills in a single call. A
 * member's type decides how its file is read and looked up: by an int or enum key, by id and kind,
 * as a family of row types, or as exactly one row. Fields pairs the members with their table
 * names, and both the loading and the search for companion rows go through it. A new table
 * therefore needs a member and an entry there; without the entry it stays empty and companions of
 * its row type are never set.
 */
#pragma once

#include "config/Table.h"
#include "platform/core/Fields.h"

#include <functional>

namespace cfg {

// A declaration is enough to name the Loader type. Code that makes or calls a loader needs the
// full type from config/format/TableByteReader.h.
class TableByteReader;
// With the underlying type given, these enums can serve as keys without their headers. It must be
// the same as in the full definition, or code that sees both doesn't compile.
enum class AdEventId : int;
enum class AircraftQualityType : int;
enum class CommonBuffType : int;
enum class EmployeeBuffType : int;
enum class GameCurrencyType : int;
enum class IAPID : int;

// The key is the row's first int field and the kind its first GameCurrencyType field. Each must be
// unique across the rows, or loading throws.
struct CurrencyTable : TwoIndexTable<GameCurrencyType, struct GameCurrency> {
    const GameCurrency* GetByCurrencyType(GameCurrencyType type) const { return GetByKind(type); }
};

struct EmployeeBuffTable : TwoIndexTable<EmployeeBuffType, struct EmployeeBuffInfo> {
    // Null when no row has this type, as with GetById. Get and operator[] take the id and throw
    // instead.
    const EmployeeBuffInfo* GetByBuffType(EmployeeBuffType type) const { return GetByKind(type); }
};

/// All the game's design data. Rows are only named here: include the header in config/rows of those that you read.
struct Tables {
    using Loader = std::function<TableByteReader(const std::string& fileName)>;

    /// Tables without rows.
    Tables();
    /// Reads every table in order, then fills every `_Ref`. Throws TableFormatError.
    explicit Tables(const Loader& loader);
    // A copy's indexes and companions would still point at the rows of the original. Declaring
    // this also suppresses the implicit move constructor, so the tables stay where they were
    // built.
    Tables(const Tables&) = delete;
    ~Tables();

    /// "TbAdEvent" lies in "idlegame_tbadevent".
    static std::string FileNameOf(std::string_view tableName);

    // Naming `struct AdEventInfo` inside the member's type declares it in namespace cfg, not
    // within Tables, so the row's definition belongs in cfg as well. The same goes for the row
    // types below.
    KeyedTable<AdEventId, struct AdEventInfo> TbAdEvent;
    KeyedTable<int, struct AirRouteMapInfo> TbAirRouteMap;
    KeyedTable<int, struct AirRouteRegionInfo> TbAirRouteRegion;
    KeyedTable<int, struct AirRouteLocationInfo> TbAirRouteLocation;
    // Loading fails unless the file has exactly one row. On tables built without rows, `->` throws
    // std::out_of_range.
    SingleRowTable<struct AircraftSystemConfig> TbAircraftSystemConfig;
    KeyedTable<int, struct AircraftSpecialtyData> TbAircraftSpecialty;
    KeyedTable<int, struct AircraftInfo> TbAircraft;
    KeyedTable<int, struct AircraftActorInfo> TbAircraftActor;
    // At most one row for each quality. The key is the row's first field of the enum type, even if
    // int fields come before it.
    KeyedTable<AircraftQualityType, struct AircraftQualityData> TbAircraftUpgrade;
    KeyedTable<int, struct AircraftExchangeData> TbAircraftExchange;
    KeyedTable<int, struct BattlePassInfo> TbBattlePass;
    KeyedTable<int, struct SimLevelStarDropInfo> TbBattlePassDropStarDevZone;
    KeyedTable<CommonBuffType, struct BuffTypeData> TbBuffType;
    KeyedTable<int, struct CDKeyRedeemItemInfo> TbCDKeyRedeemItem;
    KeyedTable<int, struct LevelChapterData> TbChaptersData;
    KeyedTable<int, struct ChapterTaskData> TbChapterTask;
    KeyedTable<int, struct ExCashData> TbExCash;
    // Keyed in spite of its name, like TbTerminalOrderSystemConfig: it can hold several rows and
    // is read with Get(key), not with `->` as the single-row configs are.
    KeyedTable<int, struct TerminalScheduleAttribute> TbTerminalScheduleConfig;
    KeyedTable<int, struct GachaPoolInfo> TbGachaPool;
    KeyedTable<int, struct GachaRewardItemInfo> TbGachaRewardItem;
    KeyedTable<AircraftQualityType, struct GachaExtraRewardInfo> TbGachaExtraReward;
    KeyedTable<AircraftQualityType, struct GachaDuplicateRefundInfo> TbGachaDuplicateRefund;
    // The V2 tables have row types of their own, and companions depend on that. The resolver picks
    // a table by key and row type, so if two tables shared both, each would set the companion and
    // the later one in Fields would win.
    KeyedTable<int, struct GachaPoolInfoV2> TbGachaPoolV2;
    KeyedTable<int, struct GachaRewardItemInfoV2> TbGachaRewardItemV2;
    KeyedTable<AircraftQualityType, struct GachaExtraRewardInfoV2> TbGachaExtraRewardV2;
    KeyedTable<AircraftQualityType, struct GachaDuplicateRefundInfoV2> TbGachaDuplicateRefundV2;
    CurrencyTable TbGameCurrency;
    // DataList holds shared pointers to the members, while Get and DataMap give the base.
    // As<Member>() leads from there to the concrete row and is null for another member.
    FamilyTable<int, struct GameUIHintBase> TbGameUIHint;
    SingleRowTable<struct GrowthFundSystemConfig> TbGrowthFundSystemConfig;
    KeyedTable<int, struct GrowthFundInfo> TbGrowthFund;
    // Each stored row starts with a type id that decides which member is built. An id outside the
    // family's Members fails the load.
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
    // The file follows the table's name and not the row type's: "idlegame_tbfixedorderrule" holds
    // the FixedOrderData rows.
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
        // When several files are damaged, the error names the first in this order. Companions
        // don't depend on it, as they are set after the last table is read.
        FIELDS(f, TbAdEvent, TbAirRouteMap, TbAirRouteRegion, TbAirRouteLocation, TbAircraftSystemConfig,
            TbAircraftSpecialty, TbAircraft, TbAircraftActor, TbAircraftUpgrade, TbAircraftExchange, TbBattlePass);
        // Named by hand because the table's name has an underscore that the member's lacks. The
        // file is thus "idlegame_tbbattlepass_dropstardevzone".
        f("TbBattlePass_DropStarDevZone", TbBattlePassDropStarDevZone);
        // A second list, so that the table named by hand keeps its place between TbBattlePass and
        // TbBuffType.
        FIELDS(f, TbBuffType, TbCDKeyRedeemItem, TbChaptersData, TbChapterTask, TbExCash, TbTerminalScheduleConfig,
            TbGachaPool, TbGachaRewardItem, TbGachaExtraReward, TbGachaDuplicateRefund, TbGachaPoolV2,
            TbGachaRewardItemV2, TbGachaExtraRewardV2, TbGachaDuplicateRefundV2, TbGameCurrency, TbGameUIHint,
            TbGrowthFundSystemConfig, TbGrowthFund, TbGrowthFundGrade, TbIAP, TbGameLevelMap, TbLostFoundNpc,
            TbLostFoundLostItem, TbEmployeeActorConfig, TbEmployeeBuff, TbEmployeeActor, TbNoviceThreeDaySignIn,
            TbNoviceThreeDaySignInConfig, TbOnlineDurationFreeReward, TbOnlineDurationAdReward,
            TbOnlineDurationPurchaseReward, TbOnlineDurationConfig, TbRankReward, TbRankPhaseReward, TbRankInit,
            TbRankVolatility, TbRankConfig, TbSimLevelOrderRating, TbGameLevelOrderSlot, TbGameLevelOrder,
            TbOrderGroupRule, TbFixedOrderRule, TbTerminalOrderSystemConfig, TbOrderResourceUnlockInfo, TbRobotName,
            TbSevenDaySignIn, TbSevenDaySignInLoop, TbSevenDaySignInConfig, TbGameGoodsContent, TbGameGoods,
            TbShopPageCategory, TbShopPageTab, TbGoodsUIContainer, TbSimLevel, TbSimActorLinesContainer,
            TbSimActorLinesGroup, TbCrowdActor, TbLuggage, TbDevZone, TbDevZoneUpgrade, TbFacility, TbFacilityUpgrade,
            TbTurntableWheelReward, TbTurntableGuarantees, TbTurntableProcessReward, TbTurntableConfig);
    }
};

} // namespace cfg
