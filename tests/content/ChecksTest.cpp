/*
 * Breaks copies of the game's content on purpose and expects the build to refuse each mistake with
 * a message that says where it is. Each Draft is one test: its slips are edited into a private
 * copy of `content`, one build goes over them all, and the list of refusals is then searched for
 * each slip's pattern. This rests on the build going on after a refusal, as otherwise one slip
 * would hide the next. Refusals beyond the expected ones don't fail a test.
 */
#include "app/GameTypes.h"
#include "content/ContentBuild.h"
#include "content/Steps.h"
#include "content/TextFiles.h"
#include "content/tables/TableSteps.h"
#include "content/texts/Texts.h"
#include "support/TestHost.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <fstream>

using namespace Content;
namespace fs = std::filesystem;

namespace {

/// A designer's mistake: the first `From` in the file becomes `To`.
struct Slip {
    // `File` is relative to the source folder and has no ".json", which Plant adds. `From` is
    // plain text, not a pattern, and must match the file to the last space. Unless bad JSON is the
    // point, the edit has to leave the file readable: a `To` such as `{
    // "acceptEveryRedemptionCode": true,` ends with a comma because the first entry of the object
    // follows it.
    std::string File, From, To;
    // It may match any part of a refusal. A dot matches any character, so `Outputs.0.` also fits
    // an index in brackets, without escapes, and `.*` skips numbers or paths that may change. The
    // refusal can name another file than the slip: two buttons instead of three in
    // pages/AircraftEditSpecialtyPage are reported for TbAircraftSpecialty.json, and fewer guest
    // kinds in tables/TbSimLevel are reported for VipCars.
    std::string Refusal; // a regular expression
};

// Plant compares `From` with this text and doesn't search the file for it. With a `To`, the file
// gets that as its entire content: "[]" makes a table without rows, which is another mistake than
// a table that isn't there. This constant and the next two strings must stay above Drafts, because
// globals of one source file are initialised from top to bottom and Drafts copies them.
const std::string Whole = "<whole file>"; // as `From`; an empty `To` then removes the file
// Such a slip brings only another refusal to look for, and its `To` stays empty. Take the pool
// with the Id 9 that one slip adds to tables/TbGachaPool: that slip expects the missing slots, and
// the ones below it expect that no aircraft names the pool, that it has no price, no box and no
// switch cell. Don't put one below a slip that removes its file, as Plant still reads and writes
// the file.
const std::string Same = ""; // as `From`: the slip above is refused for this reason too

/// Slips that don't hide each other, and so share one build.
struct Draft {
    // Becomes the last part of the test's name, so GoogleTest needs it to be unique and made of
    // letters, digits and underscores only. "Fleet" runs as
    // ContentChecks.RefuseEachSlipAndSayWhereItIs/Fleet.
    std::string Name;
    // Either RunAllSteps or OnlyTables. The latter does for slips whose refusal comes from the
    // tables alone. The choice also decides whether the test copies the cache of drawn and
    // recorded things, so a new function here would run without that cache.
    void (*Build)(ContentBuild&);
    // Planted from first to last, and a later slip sees the text that the earlier ones left. In
    // tables/TbGameLevelOrder two slips look for "[0, 119]": the first turns one occurrence into
    // "[]", so the second finds the next one. A duplicate key has a draft to itself in KeyTwice,
    // CurrencyTwice and BuffTwice, because such an error stops the loading of the tables and would
    // hide whatever comes after it.
    std::vector<Slip> Slips;
};

// The shorter build, for drafts whose slips show up in the tables. A draft that uses it can expect
// only refusals that these four steps give; slips in scenes, props, pages or graphs belong in a
// draft with RunAllSteps.
void OnlyTables(ContentBuild& build)
{
    // The checks come last because their rules reach across tables. When 10402 becomes 10403 in
    // TbFacilityUpgrade, one refusal is about TbFacility, whose row 10402 has lost its partner,
    // and another is about the row 10403 that has none.
    BuildConfigs(build);
    BuildTexts(build);
    BuildTables(build);
    CheckTables(build);
}

// The rule of facility 10101 as it stands in tables/TbFacilityUpgrade, so a change there must be
// made here too. The Levels draft swaps it for three handwritten levels numbered 1, 3 and 3, and
// expects five refusals from that one edit. They count levels by position: the second entry is
// called level 2 although it says 3. That entry also lacks a price and has a wrong buff and a
// wrong unlock condition, and the third is priced in wrenches.
const std::string BusStopRule =
    R"("LevelRule": { "Count": 10, "Price": 60, "Growth": 2, "Score": 1, "Customer": [12, 2] })";

// clang-format off
const Draft Drafts[] = {
    {"UnreadableTables", OnlyTables, {
        {"tables/TbAircraft", Whole, "", "TbAircraft.json: can't be read"},
        {"tables/TbGrowthFundSystemConfig", Whole, "[]", "TbGrowthFundSystemConfig.json: holds exactly one row"},
        {"tables/TbLuggage", "PrefabPath", "Model", "TbLuggage.json, field .0..Model: there is no such field"},
        {"tables/TbSimLevel", "1", "3000000000", "TbSimLevel.json, field .0..Id: must lie between"},
        {"tables/TbGameGoodsContent", "GameItemDynamicCash", "BuffInfo_Cash", "Kind: BuffInfo_Cash is no GameItem"}}},
    {"KeyTwice", OnlyTables, {
        {"tables/TbCrowdActor", R"("Id": 3)", R"("Id": 2)", "TbCrowdActor: row 3, field Id: duplicate key 2"}}},
    {"CurrencyTwice", OnlyTables, {
        {"tables/TbGameCurrency", R"("Gold")", R"("Cash")", "TbGameCurrency: row 3, field CurrencyType: duplicate key"}}},
    {"BuffTwice", OnlyTables, {
        {"tables/TbEmployeeBuff", Whole, R"([{ "Id": 1 }, { "Id": 2 }])", "TbEmployeeBuff: row 2, field BuffType: duplicate"}}},

    {"Fleet", RunAllSteps, {
        {"configs/AccountConfig", "121", "999", "DefaultUnlockAircraftIdList: there is no aircraft 999"},
        {"tables/TbAircraftUpgrade", "[4, 4, 4]", "[4, 4]", "row Normal: rank 0 needs three caps"},
        {"tables/TbAircraftUpgrade", "[11, 11, 11]", "[11, 7, 11]", "rank 2 caps PassengerCapacity below the rank before"},
        {"tables/TbAircraftUpgrade", "[20, 20, 20]", "[20, 20, 21]", "rank 5 caps CargoCapacity beyond its levels"},
        {"tables/TbAircraftUpgrade", R"({ "Type": "Gold", "Num": 13 })", "", "TicketPrice level 1 has no cost"},
        {"tables/TbAircraftUpgrade", R"({ "Type": "Widget", "Num": 25 })", R"({ "Type": "Widget", "Num": 25 }, { "Type": "Gold", "Num": 1 })",
            "rank 1 has more costs than its page shows"},
        {"pages/AircraftEditSpecialtyPage", R"("repeat": 3)", R"("repeat": 2)", "TbAircraftSpecialty.json: its page has 2 buttons"},
        {"tables/TbAircraftSystemConfig", "Diamond", "Gold", "ChangeSpecialtyCost: must be diamonds"},
        {"tables/TbAircraftExchange", "AircraftFragmentEpic", "Gold", "row 3 must ask for fragments"},
        {"tables/TbAircraftExchange", R"("Rare")", R"("Epic")", "the second row must be Rare"},
        {"tables/TbAircraftExchange", Same, "", "TbAircraftExchange.json: lacks Rare"}}},

    {"Gacha", RunAllSteps, {
        {"tables/TbGachaPoolV2", R"("Num": 1 })", R"("Num": 2 })", "V2.json: row 1, DedicatedCurrencyPrice: must be one"},
        {"tables/TbGachaPoolV2", R"("PriceDiscount": 90)", R"("PriceDiscount": 0)", "V2.json: row 1, PriceDiscount"},
        {"tables/TbGachaPoolV2", R"("OpenLevel": 0)", R"("OpenLevel": 5)", "row 1, GachaSlotList: needs odds at"},
        {"tables/TbGachaPoolV2", R"("Rare",)", R"("Legend",)", "row 1, SpecialGroupQuality: needs a quality"},
        {"tables/TbGachaPoolV2", R"("Normal", "Weight": 55)", R"("Legend", "Weight": 55)", "row 1, DrawFromPoolWeight"},
        {"tables/TbGachaPoolV2", R"( "FirstTenGachaGuaranteeQuality": "Epic",)", "", "row 2, FirstTenGachaGuarantee"},
        {"tables/TbGachaPoolV2", R"("ScoreConsume": 60)", R"("ScoreConsume": 0)", "row 4, ScoreConsume"},
        {"tables/TbGachaExtraRewardV2", R"("Min": 0.8)", R"("Min": 1.8)", "V2.json: row 1, Id: Normal needs an extra"},
        {"tables/TbGachaDuplicateRefund", Whole, "[]", "TbGachaPool.json: row 3, Id: Legend needs a refund"},
        {"tables/TbGachaPool", "[0, 1, 2]", "[0, 1, 1]", "row 1, SpecialGroupOrderList"},
        {"tables/TbGachaPool", "[", R"([{ "Id": 9, "DedicatedCurrencyExchangePrice": { "Type": "Diamond" } },)",
            "row 9, GachaSlotList: needs at least two"},
        {"tables/TbGachaPool", Same, "", "row 9, Id: no aircraft names this pool"},
        {"tables/TbGachaPool", Same, "", "row 9, DedicatedCurrencyPrice: needs a price"},
        {"tables/TbGachaPool", Same, "", "pool 9 needs a box"},
        {"tables/TbGachaPool", Same, "", "GachaPage: needs one switch cell"},
        {"props/gacha/SlotGroupsScene", ", [2.6, -0.9, 0]", "", "has too few slots for pool 1"},
        {"tables/TbAircraftActor", "props/gacha/", "props/", "props/aircraft/111: the gacha needs this tree"},
        {"pages/GachaResultPageV2", Whole, "", "GachaResultPageV2: the gacha needs this tree"}}},

    {"Flights", RunAllSteps, {
        {"tables/TbTerminalScheduleConfig", R"("SpecialtyIdRequire": 2)", R"("SpecialtyIdRequire": 3)", "terminal 110 needs a row with the specialty 2"},
        {"props/zones/Terminal2", R"("RunwayID": 110)", R"("RunwayID": 109)", "Terminal2.*another runway has this RunwayID"},
        {"props/zones/Terminal1", "109,", R"(109, "ArrivalsAreaID": 2, "LadderActor": null,)", "Terminal1: its ArrivalsAreaID names no area"},
        {"props/zones/Terminal1", Same, "", "Terminal1: needs a ladder"},
        {"props/zones/Terminal", "points/Queue", "points/Standing", "Terminal2: needs a line"},
        {"props/ArrivalsHall", R"("ArrivalArea")", R"("CheckInCounter")", "PathController: a carousel needs the usage"},
        {"graphs/map-1", R"("Waiting")", R"("Food")", "map-1.json: flights need a standing crowd"},
        {"configs/SimConfig", R"("PassengerToQueueStartTime": 24)", R"("PassengerToQueueStartTime": 22, "EarningApplyStartTime": 90)", "at least 3 s after"},
        {"configs/SimConfig", Same, "", "must be paid before it closes"},
        {"configs/SimConfig", R"("SimTimeSpeed": 60)", R"("SimTimeSpeed": 20)", "on map 1 .* the next but one has landed"},
        {"configs/SimConfig", Same, "", "on map 1 .* the next one's guests get off"},
        {"props/aircraft/Aircraft", R"("AircraftActor": {})", "", "row 111, SimPrefabPath: needs an AircraftActor"}}},

    {"WheelAndLostAndFound", RunAllSteps, {
        {"tables/TbTurntableConfig", R"("ExactlyNum": 40)", R"("ExactlyNum": 0)", "ExactlyNum: must be at least 1"},
        {"tables/TbTurntableWheelReward", "2880", "0", "row 1: LifeTime must be at least 1"},
        {"tables/TbTurntableWheelReward", R"("Id": 6)", R"("Id": 5)", "row 1: slot 5 is there twice"},
        {"tables/TbTurntableWheelReward", Same, "", "TbTurntableGuarantees.json: row 1: there is no slot 6"},
        {"tables/TbTurntableWheelReward", R"(, "Bigprobability": 1, "IsBig": 1)", "", "row 1: needs a big slot"},
        {"tables/TbTurntableWheelReward", Same, "", "row 1: Probability and Bigprobability must"},
        {"tables/TbTurntableWheelReward", R"(DynamicCash", "RewardMinutes": 3)", R"(Aircraft", "AircraftId": 411)", "row 1: reward 3 must be"},
        {"tables/TbTurntableProcessReward", R"("GroupId": 2)", R"("GroupId": 3)", "ProcessReward.json: row 2: is missing"},
        {"tables/TbLostFoundLostItem", "lostfound/Teddy", "lostfound/Dog", "lostfound/Dog: a lost item needs a Luggage"},
        {"configs/LostFoundConfig", "[-1, 1]", "[-4, 1]", "share can fall below 0"},
        {"configs/LostFoundConfig", "180", "0", "every duration and cool-down"},
        {"scenes/SimLevel_1", R"(turntable/Wheel")", R"(turntable/Wheel" }, { "template": "props/turntable/Wheel")", "map 1: has more than one"},
        {"scenes/SimLevel_2", "turntable/Wheel", "lostfound/Stage", "map 2: needs one props/lostfound/Stage"},
        {"bubbles/LostFoundBubble", Whole, "", "LostFoundBubble: the game opens it"}}},

    {"Gifts", RunAllSteps, {
        {"tables/TbGrowthFundGrade", "190", "900", "target 310: no player has more than"},
        {"tables/TbGrowthFundGrade", "Diamond", "Gold", "target 101: a fund pays diamonds"},
        {"tables/TbGrowthFundGrade", R"("GoodsItemId": 47)", R"("GoodsItemId": 50)", "row 1: its pack lacks what the page sells"},
        {"tables/TbSevenDaySignIn", R"("Day": 3)", R"("Day": 4)", "TbSevenDaySignIn.json: row 3: must be day 3"},
        {"tables/TbSevenDaySignInLoop", Whole, "[]", "TbSevenDaySignInLoop.json: needs a row"},
        {"tables/TbSevenDaySignInConfig", "45", "48", "TbSevenDaySignInConfig.json: its pack must be sold once"},
        {"tables/TbOnlineDurationFreeReward", "900", "200", "row 2: must ask for more than the row before"},
        {"tables/TbOnlineDurationAdReward", R"("Number": 4)", R"("Number": 5)", "row 2: asks for more free rewards"}}},
    {"Leaderboard", RunAllSteps, {
        {"tables/TbRankConfig", "120", "0", "RankRobotTime: must be at least 1"},
        {"tables/TbRankInit", "15,", "50,", "TbRobotName.json: has fewer names"},
        {"tables/TbRankPhaseReward", "150", "50", "row 2: its points must rise"},
        {"tables/TbRankReward", "[]", R"([{ "Type": "Gold", "Num": 1 }])", "row 21: the last row is never paid"}}},

    {"Orders", RunAllSteps, {
        {"tables/TbGameLevelOrderSlot", Whole, R"([{ "LevelId": 1, "SlotInfoList": [{ "SlotId": 1 }, { "SlotId": 1 }] }])",
            "TbGameLevelOrderSlot.json: map 2: needs a row"},
        {"tables/TbGameLevelOrderSlot", Same, "", "map 1: slot 1 stands twice"},
        {"tables/TbGameLevelOrderSlot", Same, "", "map 1: slot 1 never opens"},
        {"tables/TbSimLevelOrderRating", "[12,", "[0,", "TbSimLevelOrderRating.json: map 1: needs steps"},
        {"tables/TbFixedOrderRule", "13", "19", "TbFixedOrderRule.json: map 1: there is no order 19"},
        {"tables/TbGameLevelOrder", "OrderResource1", "Gold", "map 1: order 11 must cost order resources"},
        {"tables/TbGameLevelOrder", "[0, 119]", "[]", "map 1: needs two open orders"},
        {"tables/TbGameLevelOrder", "[0, 119]", "[0, 50]", "map 1: needs two open orders at upgrade counter 51"},
        {"tables/TbOrderGroupRule", "AllNotEnough", "PartEnough", "no rule takes an order with 0 of 1 costs"},
        {"tables/TbOrderGroupRule", "[0]", "[0, 9]", "row 1: has no weight for 10 deliveries"},
        {"tables/TbTerminalOrderSystemConfig", "110", "111", "terminal 110: needs a row"},
        {"tables/TbTerminalOrderSystemConfig", R"("Weight": 1 })", R"("Weight": 1 }, { "CurrencyType": "Gold" })",
            "terminal 109: Gold needs a weight and room"},
        {"tables/TbTerminalOrderSystemConfig", Same, "", "terminal 109: needs 5 anchors"},
        {"configs/DoubleIncomeConfig", "300", "0", "DurationList: needs durations"},
        {"configs/DoubleIncomeConfig", "14400", "0", "MaxActiveTime: must be above 0"},
        {"tables/TbEmployeeBuff", R"("Id": 2)", R"("Id": 7)", "TbEmployeeActor.json: row 2: has no buff"},
        {"tables/TbGameGoodsContent", R"("AssistantId": 2)", R"("AssistantId": 7)", "row 2: its goods don't hire it"},
        {"tables/TbEmployeeActor", "props/managers/NightManager", "props/Suitcase", "row 1: has no figure"},
        {"tables/TbEmployeeActor", R"("Priority": 1)", R"("Priority": 2)", "row 5: shares its priority"},
        {"props/managers/Posts", R"("EmployeeId": 4)", R"("EmployeeId": 5)", "SimLevel_2: manager 4 needs one post"}}},

    {"Rows", RunAllSteps, {
        {"tables/TbLuggage", "props/Suitcase", "props/Trunk", "TbLuggage.json: row 1, PrefabPath: there is no asset"},
        {"tables/TbSimActorLinesGroup", "Line_2_1", "Line_9", "row 2, LinesIDT: there is no text Line_9"},
        {"tables/TbSimActorLinesGroup", "[", R"([{ "Id": 99 },)", "row 99, LinesInGrp: needs a line"},
        {"tables/TbGameCurrency", "Long", "Int", "TbGameCurrency.json: row Cash, ValueType"},
        {"tables/TbGameCurrency", "Account", "SimLevel", "row Diamond, ScopeType"},
        {"tables/TbGameCurrency", R"("Id": 2,)", R"("Id": 20,)", "row Diamond, Id"},
        {"tables/TbGameCurrency", R"({ "Id": 3, "CurrencyType": "Gold", "ValueType": "Long", "ScopeType": "Account" },)", "",
            "row Gold, CurrencyType: every currency needs a row"},
        {"tables/TbAdEvent", Whole, "[]", "TbAdEvent.json: row OfflineReward, Id: every ad event needs a row"},
        {"tables/TbCrowdActor", R"("LuggageId": 1)", R"("LuggageId": 0)", "row 2, LuggageId: a kind with luggage"},
        {"tables/TbSimLevel", "[1, 2, 3, 4, 5]", "[]", "TbSimLevel.json: row 2, ContainedCrowdActors"},
        {"tables/TbSimLevel", "[", R"([{ "Id": 3 },)", "row 3, Id: every map needs a zone"},
        {"tables/TbSimLevel", Same, "", "TbExCash.json: row 3, DatasInSimLevel"},
        {"tables/TbShopPageCategory", "[51, 52, 53]", "[1, 54]", "row 5, CashAreaUIContainerList: there is no row 54"},
        {"tables/TbShopPageCategory", Same, "", "row 5, AssembleTemplate: needs a pack of dynamic cash"},
        {"tables/TbGameGoodsContent", "500", "100", "row 4, AssembleTemplate: needs diamond packs of rising size"},
        {"tables/TbGameGoods", R"("IAP")", R"("Exchange")", "TbGameGoods.json: row 1, ExchangeCost"},
        {"tables/TbGameGoods", R"("Diamond500")", "null", "row 2, IAPId"},
        {"tables/TbGameGoods", "[53]", "[53, 51]", "row 53, GoodsContentList: each of several contents"},
        {"tables/TbGameGoods", "Diamond2880", "Diamond1200", "row 4, IAPId: other goods have this product"},
        {"tables/TbGameGoods", R"("PushCoolDown": 600)", R"("PushCoolDown": 0)", "row 21, NeedPackPush"},
        {"tables/TbIAP", "7.99", "0", "row 16, IAPId: its product has no price"},
        {"tables/TbShopPageCategory", R"("Id": 3)", R"("Id": 6)", "row 3, Id: pages jump to this category"},
        {"tables/TbGameGoods", "[52]", "[]", "row 52, GoodsContentList: needs a content"}}},

    {"Levels", OnlyTables, {
        {"tables/TbFacility", R"("DevZone": 201)", R"("DevZone": 0)", "row 20101, DevZone: there is no row 0"},
        {"tables/TbFacilityUpgrade", "10402", "10403", "TbFacility.json: row 10402, Id: there is no row"},
        {"tables/TbFacilityUpgrade", Same, "", "TbFacilityUpgrade.json: row 10403, Id: there is no row"},
        {"tables/TbFacilityUpgrade", "-0.3", "-1", "row 10201, level 7, BuffList: the service time"},
        {"tables/TbFacilityUpgrade", BusStopRule, R"("LevelData": [{ "Level": 1 },
            { "Level": 3, "BuffList": [{ "Kind": "BuffInfo_Tip" }], "UnlockConditions": [{ "Kind": "Condition_GlobalLevel" }] },
            { "Level": 3, "UpgradeCost": [{ "Type": "Wrench", "Num": 1 }] }])", "row 10101, level 2, Level: levels run"},
        {"tables/TbFacilityUpgrade", Same, "", "row 10101, level 2, UpgradeCost: needs one price"},
        {"tables/TbFacilityUpgrade", Same, "", "row 10101, level 2, BuffList: a figure stands once"},
        {"tables/TbFacilityUpgrade", Same, "", "row 10101, level 2, UnlockConditions"},
        {"tables/TbFacilityUpgrade", Same, "", "row 10101, level 3, UpgradeCost: is paid in"},
        {"tables/TbFacilityUpgrade", "[20, 10]", R"([20, 10], "UsePower": 1)", "row 10501, level 1, ConsumeList"},
        {"tables/TbDevZone", "45, 50]", "45]", "row 102, RatingTargetScoreList: must rise to exactly 50"},
        {"tables/TbDevZone", R"("Customer")", R"("InteractionDuration")", "row 101, DevzoneUiPropertyList"},
        {"tables/TbDevZoneUpgrade", R"("Rating": 26)", R"("Rating": 300)", "row 108, level 1, UnlockConditions"},
        {"tables/TbDevZoneUpgrade", R"("UsePower": 1)", R"("UsePower": 20)", "use 390 power, and it makes 270"},
        {"tables/TbDevZoneUpgrade", R"("Growth": 2)", R"("Growth": 1)", "row 101, level 3, UpgradeCost: prices rise"},
        {"tables/TbDevZoneUpgrade", R"("Growth": 2)", R"("Growth": 20)", "row 102, level 8, UpgradeCost: .* fit 32 bits"}}},

    {"WishesAndWaiting", OnlyTables, {
        {"tables/TbDevZoneUpgrade", R"("OrderPickup", "Count": 2 })", R"("OrderPickup", "Count": 3 }, { "Type": "OrderPickup" })",
            "row 106, level 3, SatisfactoryConditions: asks for 3 of OrderPickup at level 3, and the zone has 2"},
        {"tables/TbDevZoneUpgrade", Same, "", "SatisfactoryConditions: OrderPickup must stand once"},
        {"tables/TbDevZoneUpgrade", R"("OrderPickup", "Behind")", R"("CheckInCounter", "Behind")", "PassingConditions: CheckInCounter must stand once"},
        {"tables/TbDevZoneUpgrade", Same, "", "PassingConditions: asks for 1 of CheckInCounter at level 1, and the zone has 0"},
        {"tables/TbDevZone", R"("Id": 107,)", R"("Id": 107, "ActiveDependent": [108],)", "row 107, ActiveDependent: waits"},
        {"tables/TbDevZone", R"("Id": 108,)", R"("Id": 108, "ActiveDependent": [107],)", "row 108, ActiveDependent: waits"}}},

    {"Configuration", RunAllSteps, {
        {"configs/TutorialConfig", Whole, "", "TutorialConfig.json: is missing"},
        {"configs/OrderConfig", "OrderSystem", "Order", "configs/OrderConfig, field OrderUnlockLevel: there is no such field"},
        {"configs/AudioConfig", "sounds/ClickUI", "sounds/Click", "configs/AudioConfig, .*ClickUI: there is no asset"},
        {"configs/GameCurrencyUIConfig", R"("pictures/icons/diamond")", "null", "CurrencySpriteDict: has no icon for Diamond"},
        {"configs/CurrencyGainEffectConfig", R"("pictures/icons/gold")", "null", "CurrencyGainEffectDic: lacks Gold"},
        {"configs/CurrencyGainEffectConfig", R"("Exp": "pictures/icons/star",)", "", "CurrencyGainEffectDic: lacks Exp"},
        {"configs/DevZoneUIConfig", "pictures/icons/tip", "", "DevZonePagePropertyUI: lacks Tip"},
        {"configs/DevZoneUIConfig", R"("Power":)", R"("Tip":)", "DevZonePagePropertyUI: lacks Power"},
        {"configs/GameMessageUIConfig", "MainPage_BulletBar_Tips", "Bar", "BulletBar_TipIdt: there is no text"},
        {"configs/AppLaunchConfig", "Tip_1", "Tip_0", R"(LoadTips: there is no text "Tip_0")"},
        {"configs/GameConsoleConfig", "false", "true", "GameConsoleConfig.json: IsDebug"},
        {"configs/AppConfig", "{", R"({ "acceptEveryRedemptionCode": true,)", "AppConfig.json: acceptEveryRedemptionCode"},
        {"configs/AppConfig_Android_GooglePlay", "{", R"({ "mediationSdkKey": "key",)", "GooglePlay.json: mediationSdkKey"},
        {"configs/OfflineEarningsConfig", "0.2", "0", "OfflineEarningsConfig.json, Offline_B1: must be above 0"},
        {"configs/OfflineEarningsConfig", "7200", "0", "OfflineEarningsBaseMaxTime: must be above 0"},
        {"configs/OfflineEarningsConfig", "120", "0", "OfflineOrderRewardProductivity: must be above 0"},
        {"configs/QuickBuyConfig", "1.2", "0", "QuickBuyConfig.json, CompleteCashCostDiamondMultiple"},
        {"configs/SimConfig", "0.75", "0", "SimConfig.json, CashMultiple_Angry: must be above 0"},
        {"configs/SimConfig", R"("SatisfactionUnlockLevel")", R"("DevZoneUpgradeAccelerateRangeDatas": [], "SatisfactionUnlockLevel")",
            "DevZoneUpgradeAccelerateRangeDatas: must not be empty"},
        {"configs/SimConfig", R"("firstLevelId": 1)", R"("firstLevelId": 7)", "firstLevelId: names no configured map"},
        {"configs/SimConfig", R"("2": 60)", R"("3": 60)", "map 2, CrowdSpawnCycleTimeDic"},
        {"configs/SimConfig", R"("Id": 2)", R"("Id": 3)", "map 2: has no entry in SimLevelConfigs"},
        {"configs/SimConfig", R"(MoveEndAnimGroup": "Stand")", R"(MoveEndAnimGroup": "Rest")", "MoveEndAnimGroup: there is no"},
        {"configs/SimConfig", R"(["#F5CBA7", "#A46D4D", "#E8B894", "#7E5039", "#DBA27C"])", "[]", "GuestColours: needs a colour of each kind"},
        {"configs/SimConfig", R"("IsMoveAnim": true,)", "", "CrowdActorMoveAnimGroup: .* holds a clip that is no walk"},
        {"configs/SimConfig", R"("Sit", "TagList": ["adult"])", R"("Sit", "TagList": ["child"])", R"("Sit" has no clip for the tag)"},
        {"models/people/skeleton", R"("LookAround")", R"("Gaze")", R"(ActorAnimList: .* has no clip "LookAround")"},
        {"props/Greeter", R"("SkeletalMeshAsset")", R"("RenderMode": "VertexAnimation", "SkeletalMeshAsset")",
            "Greeter: its model has no vertex-animation texture"},
        {"props/Suitcase", R"("Luggage": { "localPosInPath": [0, 0.13, -0.45], "localRotInPath": [90, 0, 0] })", "", "TbLuggage.json: row 1, PrefabPath: .* needs a Luggage"}}},

    {"SeasonPass", RunAllSteps, {
        {"tables/TbBattlePass", R"("OpenDays": 26)", R"("OpenDays": 0)", "row 1: must be open for a day"},
        {"tables/TbBattlePass", R"("Id": 108)", R"("Id": 201)", "row 1: must be unlocked by a zone of its map"},
        {"tables/TbBattlePass", R"("ExpNeeded": 30)", R"("ExpNeeded": 0)", "level 2 needs ExpNeeded"},
        {"tables/TbBattlePass", R"("GameItemDynamicCash", "RewardMinutes": 5)", R"("GameItemNoAd")", "level 4 must pay one currency"},
        {"tables/TbBattlePass", R"(ItemId": 41)", R"(ItemId": 16)", "goods 16 must be paid in the store, and unlimited"},
        {"tables/TbBattlePass", R"(ItemId": 42)", R"(ItemId": 41)", "goods 41 must unlock track 2 of map 1"},
        {"tables/TbBattlePass", R"("LevelId": 2)", R"("LevelId": 1)", "row 2: its map has a pass already"},
        {"tables/TbBattlePass_DropStarDevZone", "0.03", "3", "the rate of zone 102 is out of range"},
        {"tables/TbBattlePass_DropStarDevZone", R"("106")", R"("201")", "row 1: the map has no zone 201"},
        {"configs/ShopUIConfig", R"("2": "pictures/icons/season)", R"("3": "pictures/icons/season)", "lacks track 2 of map 1"}}},

    {"GuidesAndQuests", RunAllSteps, {
        {"configs/TutorialConfig", R"(["AppLaunch"])", "[]", "guide 2: has no trigger"},
        {"graphs/guides/Welcome", R"("Seconds": 8)", R"("Seconds": 7)", "step 2: the opening takes 7.5 s"},
        {"graphs/guides/Welcome", "102", "201", "Welcome.json, step 5: map 1 has no zone 201"},
        {"graphs/guides/Welcome", "Guide_Welcome", "Hello", "Welcome.json, step 5: there is no text"},
        {"graphs/guides/Welcome", "10101", "10201", "step 3: facility 10201 sends no vehicles"},
        {"graphs/guides/FirstCargo", "OrderBubble", "Bubble", "nothing registers the id Bubble"},
        {"graphs/guides/FirstFlight", R"("DelayNode", "Seconds": 1.5)", R"("SpawnByPasswordNode", "Password": "Hi")", "has the key Hi"},
        {"tables/TbChapterTask", "[3]", "[25]", "row 1011: map 1 reaches 24 at most"},
        {"tables/TbChapterTask", "[2, 2]", "[2]", "row 1013: needs 2 parameters"},
        {"tables/TbChapterTask", R"("DevZoneId": 102)", R"("DevZoneId": 202)", "row 1012: needs a zone of map 1"},
        {"tables/TbChapterTask", "[3, 5]", "[3, 11]", "row 1043: map 1 reaches 0 at most"},
        {"tables/TbChapterTask", "[78]", "[178]", "row 1084: map 1 reaches"},
        {"configs/SimConfig", R"("firstLevelId")", R"("ExtraRewardThreshold": [0, 3], "firstLevelId")", "needs a range above 0"},
        {"tables/TbChaptersData", R"("Id": 201)", R"("Id": 101)", "chapter 101: the id is used twice"},
        {"tables/TbGameLevelMap", "78", "178", "row 2: the maps before it give only"},
        {"tables/TbGameLevelMap", R"(ChapterCount": 8)", R"(ChapterCount": 9)", "row 1: its reward must ask for 1 to 8"},
        {"graphs/guides/FirstCargo", R"(, "Seconds": 4)", "", "FirstCargo.json, step 5: needs Seconds"},
        {"graphs/guides/ExtraGuests", "ExtraGuests", "Friends", "SimLevel_2.*one spawner with the key"},
        {"graphs/guides/ExtraCash", "7.5", "75", "ExtraCash.json: must be over within half a minute"}}},

    {"Maps", RunAllSteps, {
        {"tables/TbDevZoneUpgrade", "[8, 2]", "[8, 3]", "row 104, level 9: promises 32 places"},
        {"props/zones/CheckInHall", "10203", "10202", "SimLevel_1.*facility 10203 has 0 objects for 1 rows"},
        {"props/zones/Security", "103 }", "201 }", "zone 201 has 1 objects for 0 rows"},
        {"props/zones/Security", R"({ "Size": [16, 1, 11] })", "null", "Security: needs a BoxShape"},
        {"scenes/SimLevel_2", R"(Lounge",)", R"(Lounge", "change": { "区域位置": { "name": "Middle" } },)", "Lounge: needs a child"},
        {"props/zones/WaitingHall", R"("区域位置": { "children": [)", R"("区域位置": { "children": [{ "template": "props/facilities/Generator" },)",
            "WaitingHall/区域位置: facilities must stand beside"},
        {"props/facilities/SecurityGate", R"("Staff")", R"("FocusBox": { "SimMainCameraFocusBox": null }, "Staff")", "Gate1: needs a focus box"},
        {"props/zones/CoffeeCorner", R"(bindDevZoneId": 107)", R"(bindDevZoneId": 106)", "StarsSign: must name the zone"},
        {"props/zones/Shop", R"(Index": 1)", R"(Index": 3)", "FoodCourt/区域位置/FocusBox: BoxSizePresetIndex"},
        {"props/zones/PowerYard", R"("Generator2",)", R"("Generator2", "active": false,)", "Generator2: must be active"},
        {"props/points/Standing", "{", R"({ "active": false,)", "Standing: must be active"},
        {"props/facilities/CheckInDesk", R"({ "name": "Ropes",)", R"({ "template": "props/points/Queue" }, { "name": "Ropes", "layer": "Default",)",
            "Open/Queue: lies below art"},
        {"props/facilities/CheckInDesk", Same, "", "Desk1/Open/Ropes: must be on layer"},
        {"scenes/SimLevel_1", "[66, 77.1", "[200, 77.1", "SimMainCamera: starts outside its boundary"},
        {"props/MapBasics", "22", "40", "SimMainCamera: starts outside its zoom range"},
        {"scenes/SimArtLevel_1", "scenery/pond", "scenery/lake", "SimArtLevel_1.*Pond.*Mesh: there is no asset"},
        {"scenes/SimArtLevel_1", R"("FlipBookManager": { "playSpeed": 4, "row": 8, "col": 8 },)", "", "Ripples.*its FlipBookManager loads later"},
        {"models/scenery/bush", R"("leaf")", R"("lime")", R"(bush.json, field solids.0.: the palette has no colour "lime")"}}},

    {"Ways", RunAllSteps, {
        {"graphs/map-1", R"("ExitRouteGroupId": "Depart")", R"("ExitRouteGroupId": "Gate")", R"(map-1.json: Depart: .*no route "Gate")"},
        {"graphs/map-1", R"("Waiting")", R"("Restroom")", "Hall: the map has no zone of the type Restroom"},
        {"graphs/map-1", R"("CoffeeCheckout")", R"("WashBasin")", "Coffee: the map has no facility of the type WashBasin"},
        {"graphs/map-1", R"("Weight": 2)", R"("Weight": 0)", "Airside: the weight of an output must be above 0"},
        {"graphs/map-1", R"("ActorLineGroupId": 2)", R"("ActorLineGroupId": 9)", "Food: TbSimActorLinesGroup has no row 9"},
        {"graphs/map-1", R"("ExitOutput": "Depart")", R"("ExitOutput": "Seats")", "Hall: it lies on a ring"},
        {"props/facilities/CheckInDesk", R"("SpeedOnPath": 0.7)", R"("SpeedOnPath": 0)", "Desk1/Belt: SpeedOnPath must be above 0"},
        {"props/facilities/CheckInDesk", "[0, 0, 1.15]", "[0, 0, -0.1]", "Desk1/Belt: its spline has no length"},
        {"props/points/Service", R"("Type")", R"("IsCheckInPoint": true, "Type")", "Gate1/Service: a check-in point must lie"},
        {"graphs/map-1", R"({ "Name": "CheckIn",)", R"({ "Name": "Porch", "Kind": "CrowdFlowNode_EntranceRange", "EntranceRangeId": "Mat",
            "FailOutput": "TurnedAway" }, { "Name": "CheckIn",)", R"(Porch: the map has no volume "Mat")"},
        {"tables/TbSimLevel", "[1, 2, 3, 4, 5]", "[1, 2]", "VipCars: the map has no VIP kind"},
        {"props/landside/Road", R"("at": [57,)", R"("at": [58,)", "Road/End: lies on no knot"},
        {"props/landside/Road", Same, "", "Buses: needs a chain of roads"},
        {"props/zones/Forecourt", R"("Type": "Bus",)", R"("Type": "Bus", "DepartureInterval": 3,)", "Buses: its largest wave takes"},
        {"props/zones/Forecourt", R"("Type": "Taxi",)", R"("Type": "Taxi", "DepartureInterval": 0,)", "Taxis: DepartureInterval"},
        {"configs/SimConfig", R"(["props/vehicles/Limousine"])", "[]", "VipCars: SimConfig lists no model"},
        {"configs/SimConfig", "props/vehicles/Taxi", "props/Arrow", "Taxis: props/Arrow needs a RoadNetworkAgent"},
        {"props/vehicles/Bus", "[-1.7, 0.3, -2.2]", "[17, 0.3, -2.2]", "Buses: it is too far from the walkable ground"},
        {"props/facilities/Sauna", R"("SmokingRoomAnimController": {},)", "", "Sauna/Looks/Level1: this look lacks its controller"},
        {"props/facilities/BoardingGate", R"("BoardingGateAnimController": {})", "", "BoardingGate: a look lacks the controller"},
        {"props/facilities/DanceMachine", "points/Service", "points/Queue", "DanceMachine/Queue: a place to wait"},
        {"graphs/map-2", R"(["Door"])", R"(["Entry"])", "Entry: it lies on a ring"},
        {"graphs/map-2", Same, "", "Entry: no way from here ends in an exit"},
        {"scenes/SimLevel_1", "[8, 0, -3.8]", "[-7, 0, 1.5]", "Routes/Exit: no path leads to .-7, 1.5."},
        {"scenes/SimLevel_2", "[48, 0, -23.8]", "[80, 0, -3.8]", "Routes/Exit: it is too far from the walkable ground"},
        {"props/facilities/Till", "points/Service", "points/Queue", "Till: its line leads to no service point"},
        {"props/facilities/CoffeeBar", R"("step": [0, 0, -1])", R"("step": [0, 0, -1.6])", "Bar/Queue: .* more than 1.5 m behind"},
        {"props/zones/Forecourt", R"("Entry")", R"("Door")", R"(Buses: .*no transit node "Door")"},
        {"props/zones/Forecourt", R"("ownerFacility": "../CarPark",)", "", "PrivateCars: ownerFacility is missing"},
        {"props/points/Seat", R"(["Sit"])", R"(["Lie"])", R"(Seats1/Seat: there is no animation group "Lie")"}}},

    {"LitterAndSounds", RunAllSteps, {
        {"configs/SimInteractablePropConfig", R"(Min": 100)", R"(Min": 101)", "row from 101: the rows must follow each other"},
        {"configs/SimInteractablePropConfig", "2147483647", "500", "the last row must reach"},
        {"configs/SimInteractablePropConfig", R"(Max": 2,)", R"(Max": 0,)", "row from 0: TrashNumMax must be at least 1"},
        {"configs/SimInteractablePropConfig", R"(Max": 3,)", R"(Max": 30,)", "SimLevel_1 has fewer than 30 spots"},
        {"configs/SimInteractablePropConfig", R"(Min": 60)", R"(Min": 160)", "row from 0: the least delay"},
        {"configs/SimInteractablePropConfig", "0.05", "0.5", "TrashRewardFloat: is above"},
        {"configs/SimInteractablePropConfig", R"("props/litter/Cup", "props/litter/Paper", "props/litter/BananaSkin")", "", "needs a model"},
        {"props/litter/Piece", R"("PlayName": "Arrow")", R"("PlayName": "Dart")", "TrashBasePrefab: .* three clips"},
        {"bubbles/TrashBubble", Whole, "", "litter needs bubbles/TrashBubble"},
        {"scenes/SimLevel_1", "[10.5, 0, -2]", "[10.5, 0, -7.5]", "Spot: .10.5, -7.5. is off the walkable ground"},
        {"props/sounds/GeneratorHum", R"("Radius": 9)", R"("Radius": 0)", "GeneratorHum: a radius must be above 0"},
        {"props/sounds/GeneratorHum", R"("Is3D": true)", R"("IsBGM": true, "LayerId": 99)", "GeneratorHum: its layer must be below 99"},
        {"props/sounds/BusArrival", R"({ "TriggerCenter": ".", "Radius": 10 })", "", "BusArrival: needs a circle"},
        {"configs/AudioConfig", R"("KitchenSizzle": "sounds/KitchenSizzle",)", "", "KitchenSizzle: AudioConfig has no clip"},
        {"props/zones/PowerYard", R"(GeneratorHum",)", R"(GeneratorHum", "at": [400, 0, 0],)", "GeneratorHum: the camera never reaches"}}},

    {"PagesAndPackages", RunAllSteps, {
        {"pages/NetWorkWaitingPage", "tranSpin", "Spinner", "pages/NetWorkWaitingPage.*tranSpin: no"},
        {"pages/CommonPopPage", Whole, R"({ "template": "ui/PageFading", "components": { "NetWorkWaitingPage": {} },
            "children": [{ "name": "tranSpin", "components": { "UiRect": {} }, "repeat": 2 }] })", "CommonPopPage.*tranSpin: both"},
        {"pages/SettingPage", Whole, "", "pages/SettingPage: the game opens it, but it has no template"},
        {"bubbles/CrowdEmojiBubble", Whole, "", "bubbles/CrowdEmojiBubble: the game opens it"},
        {"pages/HintToastPage", Whole, R"({ "components": { "HintToastPage": { "LayerName": "Attic" } } })", R"(HintToastPage, LayerName: .*"Attic")"},
        {"pages/HintToastPage", Same, "", "HintToastPage: a page needs a UiGroup"},
        {"pages/HintToastPage", Same, "", R"(HintToastPage: has no clip "OpenPage")"},
        {"pages/ConfirmDeletePop", R"("Close", "Next": "Shown")", R"("Close")", R"(ConfirmDeletePop: needs a state "Closing")"},
        {"pages/DailySpecialOffersPage", R"("DailySpecialOffersPage": { "GoodsIds": [35, 8, 38, 39] })", "", "its root needs the component DailySpecial"},
        {"ui/main/RankButton", R"("HintId": 1100)", R"("HintId": 1)", "RankButton, RedPoint, HintId: TbGameUIHint has no row 1"},
        {"pages/CDKeyPop", "CDKeyPop_Hint", "Later", R"(CDKeyPop, Hint, LocalizationText.IDT: there is no text "Later")"},
        {"pages/ShopPage", R"("IDT": "ShopPage_Title")", R"("FontStyleName": "")", R"(ShopPage, Title, .*with style "")"},
        {"props/Arrow", Whole, R"({ "components": { "Label": {} } })", "props/Arrow, Arrow, Label: needs a LocalizationText"},
        {"texts/app/en", "{", R"({ "Smile": "😀",)", "texts/app/zh-Hant.json, Smile: is missing"},
        {"texts/app/en", Same, "", "texts/app/en.json, Smile: .* no glyph for U.1F600"},
        {"texts/app/en", "{", R"({ "Tip_1": "",)", "texts/app/en.json, Tip_1: stands twice"},
        {"texts/shop/en", "{", R"({ "Tip_2": "",)", "texts/shop/en.json, Tip_2: also stands in texts/app/en.json"},
        {"texts/ui/zh-Hant", "{0}", "{7}", "texts/ui/zh-Hant.json, .*: has other placeholders"},
        {"configs/LocalizationConfig", "zh-Hant", "fr", "EnableLanguages: no room of texts/ has a fr.json"},
        {"configs/AppLaunchConfig", Whole, "{}", "LoadTips: is empty"},
        {"packages", R"(["Level_2"])", "[]", R"(packages.json: no package holds the bundle "Level_2")"},
        {"addresses", "props/SpendMoney", "props/Coins", "addresses.json, .*SpendMoney.prefab: there is no asset"},
        {"scenes/Launch", "[", R"([{ "template": "props/Passenger" },)", R"(Launch.*is built in, but "props/Passenger" isn't)"},
        {"graphs/map-1", R"("NoSitPort": "Hall",)", "", "map-1.*Seats.*NoSitPort"},
        {"graphs/map-2", R"(["Door"])", R"(["Gate"])", R"(map-2.*Outputs.0.: there is no node "Gate")"}}},
};
// clang-format on

void Plant(const Slip& slip, const fs::path& sources)
{
    // The extension is added to the text of the name, so a folder within `File` stays as it is.
    // `File` must not start with a slash, because joining an absolute path would drop `sources`
    // and reach outside the private copy.
    const fs::path file = sources / (slip.File + ".json");
    // Removal is settled before anything is read or written, since writing an empty `To` would
    // leave an empty file, and the build could answer that with another refusal than a missing
    // one. `From` has to be tested as well: in an ordinary slip an empty `To` just cuts the found
    // text out, as with the FlipBookManager in scenes/SimArtLevel_1.
    if (slip.From == Whole && slip.To.empty()) {
        // `remove` returns false when there was no such file, so a slip for a page that has since
        // been renamed fails here and doesn't pass as a successful removal. The assertion leaves
        // Plant only: the test goes on with the other slips and the build, and still counts as
        // failed.
        ASSERT_TRUE(fs::remove(file));
        return;
    }
    // The copy is read afresh for each slip, so edits to the same file add up. In texts/app/en two
    // slips replace the first "{": after the first the file begins with `{ "Smile": "😀",` and
    // after the second with `{ "Tip_1": "",` followed by the Smile entry.
    std::string text = SourceFile{file}.Read();
    // Only the first occurrence counts. If the text stands in several rows, `From` must hold
    // enough of its surroundings to hit the right one, as `"Normal", "Weight": 55` does where
    // "Normal" alone could be found elsewhere.
    const size_t place = text.find(slip.From);
    // Catches slips that the content has outgrown: when a designer changes a number that a slip
    // looks for, the message names the file and the lost text. It also guards the line below,
    // since `replace` throws std::out_of_range for the place npos. A slip for the whole file is
    // let through, as its `From` is never in the text.
    ASSERT_TRUE(slip.From == Whole || place != text.npos) << slip.File << " no longer holds " << slip.From;
    // Opening the stream empties the file, which is harmless because its text is already in
    // memory. `replace` runs only for an ordinary slip, and the new text may be longer or shorter
    // than the old. The temporary stream closes with the statement, so the next slip or the build
    // reads the finished file.
    std::ofstream(file) << (slip.From == Whole ? slip.To : text.replace(place, slip.From.size(), slip.To));
}

// GoogleTest finds this by its argument's type, so it must stay in the same namespace as Draft. It
// serves the failure messages and, through PrintToStringParamName, the names of the tests. Without
// it a Draft would be printed as raw bytes, which can't be a test name.
void PrintTo(const Draft& draft, std::ostream* out)
{
    *out << draft.Name;
}

// Holds no state of its own. What a run needs comes from GetParam, and the folders are set up in
// the test body, so no draft sees the slips of another.
class ContentChecks : public testing::TestWithParam<Draft> { };

} // namespace

// Prepares a private copy of the sources, plants the slips of one draft in it, builds once and
// compares. The order matters: the cache is located before the test's own host exists, and all
// slips are in place before the build is created.
TEST_P(ContentChecks, RefuseEachSlipAndSayWhereItIs)
{
    // A host with default options is made just to ask where the built content lies, and it is gone
    // at the end of this statement, before the next one starts. The suffix is added to the
    // folder's name, so this is a sibling of the built content and not a folder within it. The
    // content must have been built before the tests run, or the copy below throws.
    const fs::path builtCache = TestHost()->Options().ContentFolder + "-cache";
    // This host is pointed at a folder without built content, so that a refusal can't be avoided
    // because something was found in the finished game content. What the build sees comes from the
    // copied sources.
    TestHost host({.ContentFolder = "nowhere"});
    // Needed before the build, which has to know the game's types and their fields to tell a real
    // name from a mistaken one, such as OrderUnlockLevel in the slip that breaks
    // configs/OrderConfig.
    AppLogic::RegisterGameTypes(host->Types());
    // Sources, output and cache all go below the host's home folder, which keeps the slips out of
    // the real `content`.
    const fs::path home = host->Options().HomeFolder;

    // Each draft gets a fresh copy of everything, subfolders included. The path is relative, so
    // the tests must be started from the folder that holds `content`.
    fs::copy("content", home / "sources", fs::copy_options::recursive);
    // OnlyTables has no use for the cache, so its drafts skip this copy. The target is named like
    // the output folder `built` with "-cache" added, just as the source is named after the content
    // folder, and the two names must change together. Without the recursive option `copy` takes
    // the files directly in the folder but not those in subfolders, so this relies on a flat
    // cache.
    if (GetParam().Build == RunAllSteps)
        fs::copy(builtCache, home / "built-cache"); // saves drawing and recording everything again
    // All the slips go in before the one build, in the order of the list. A slip that can't be
    // planted marks the test as failed, but the rest are still planted, so one run shows every
    // slip that is out of date.
    for (const Slip& slip : GetParam().Slips)
        Plant(slip, home / "sources");

    // The first folder is read and the second receives the output. The build is created only now,
    // when the sources have their final, broken state.
    ContentBuild build(home / "sources", home / "built");
    // The refusals are collected in `build` and don't come as exceptions, so an exception that
    // leaves this call fails the draft as a whole. The list is read only after the call, when it
    // is complete.
    GetParam().Build(build);

    // One expectation for each slip, including those marked Same, which changed nothing
    // themselves. The loop goes on after a miss, so that a single run lists all the patterns that
    // found no refusal.
    for (const Slip& slip : GetParam().Slips) {
        // The match is turned into a bool first, because EXPECT_THAT would print the whole list of
        // refusals for each slip that misses. This way the message has just the slip's file and
        // pattern, and the list follows once below.
        EXPECT_TRUE(testing::Value(build.Refusals(), testing::Contains(testing::ContainsRegex(slip.Refusal))))
            << slip.File << ": " << slip.Refusal;
    }
    // Also true when Plant failed, not only when a pattern found nothing. The full list shows
    // whether a refusal is missing or merely worded differently, in which case the pattern needs
    // the new words.
    if (HasFailure())
        fmt::print("The build said:\n{}\n", fmt::join(build.Refusals(), "\n"));
}

INSTANTIATE_TEST_SUITE_P(, ContentChecks, testing::ValuesIn(Drafts), testing::PrintToStringParamName());
