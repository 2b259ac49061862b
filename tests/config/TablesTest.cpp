/*
 * Loads sets of small table files and checks what comes out: row order, lookup by key, references
 * between tables, and the error for damaged bytes. These tests start from a TableFileSet and
 * replace only the files in question. Other tests check the text forms of records and money
 * without loading anything. The last one goes through TableManager, which takes its files from the
 * host's assets and keeps the tables once a load has succeeded.
 */
#include "config/TableManager.h"
#include "config/format/TextForm.h"
#include "fuzz/DamagedTable.h"
#include "platform/content/Assets.h"
#include "support/TestHost.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

using namespace cfg;
using testing::HasSubstr;
using testing::ThrowsMessage;

TEST(Tables, ReadsRowsInFileOrderAndFindsThemByKey)
{
    TableFileSet files;
    // Two rows, each led by its type id in the five-byte int form. The second id, 0xA29E624D,
    // makes row 4 a PermanentHint.
    files["TbGameUIHint"] = {2, 0xF0, 0x58, 0x0C, 0xA3, 0x72, 9, 1, 'a', 1, 30, 0xF0, 0xA2, 0x9E, 0x62, 0x4D, 4};
    files["TbBuffType"] = {1, 7, 3, 0, 0, 0, 0xAA}; // keyed by its second field; what follows the rows is ignored
    // A row count of -1 loads as an empty table, whereas the same count for a list inside a row is
    // refused, as a case further down shows.
    files["TbLuggage"] = {0xF0, 0xFF, 0xFF, 0xFF, 0xFF};
    files.Put<EmployeeBuffInfo>("TbEmployeeBuff", {{3, "", EmployeeBuffType::OrderStorage, 2.5f}});
    // The keys are out of order on purpose: the loaded map must keep 5 before 2 and not sort them.
    files.Put<RankSystemConfig>("TbRankConfig", {{.RankAreaPoint = {{5, 50}, {2, 20}}, .RankOfflineTime = 60}});

    const Tables tables = files.Load();

    EXPECT_EQ(TextOf(tables.TbGameUIHint.DataList()), "[{ Id:9,HintIdt:a,CoolDownSeconds:30,},{ Id:4,}]");
    EXPECT_TRUE(tables.TbGameUIHint[4].Is<PermanentHint>());
    EXPECT_EQ(tables.TbBuffType[CommonBuffType::AllProfit].Id, 7);
    EXPECT_EQ(tables.TbEmployeeBuff.GetByBuffType(EmployeeBuffType::OrderStorage)->BuffValue, 2.5f);
    EXPECT_EQ(TextOf(tables.TbRankConfig->RankAreaPoint), "{5:50,2:20,}");
    EXPECT_EQ(tables.TbRankConfig->RankOfflineTime, 60);
    EXPECT_EQ(tables.TbLuggage.GetOrDefault(1), nullptr);
    EXPECT_THAT([&] { tables.TbLuggage.Get(812); }, ThrowsMessage<std::out_of_range>("TbLuggage: no row 812"));
}

TEST(Tables, ReferencesReachLaterTablesAndMissingRowsStayEmpty)
{
    // Put turns the row into bytes, so the loaded condition is a new object and has to be reached
    // through the tables.
    auto condition = std::make_shared<Condition_DevZoneLevel>();
    condition->Id = 101;
    TableFileSet files;
    files.Put<BattlePassInfo>("TbBattlePass", {{.Id = 1, .DevZoneUnlockRequired = condition}});
    files.Put<AirRouteMapInfo>(
        "TbAirRouteMap", {{.Id = 1, .ContainedAirRouteSlots = {{1, {.BindSimTerminalZoneId = 102}}}}});
    files.Put<DevZoneInfo>("TbDevZone", {{.Id = 101, .ActiveDependent = {102, 999, 101}}, {.Id = 102}});
    files.Put<IAPItemInfo>("TbIAP", {{.Id = IAPID::Diamond180}});
    files.Put<GoodsItemInfo>("TbGameGoods", {{.Id = 1, .IAPId = IAPID::Diamond180}, {.Id = 2}});

    const Tables tables = files.Load();

    // Load returns its result in place, so these addresses can be compared with the references
    // that were set during the load.
    const DevZoneInfo* first = &tables.TbDevZone[101];
    const DevZoneInfo* second = &tables.TbDevZone[102];
    EXPECT_EQ(tables.TbBattlePass[1].DevZoneUnlockRequired->As<Condition_DevZoneLevel>()->Id_Ref, first);
    EXPECT_EQ(tables.TbAirRouteMap[1].ContainedAirRouteSlots.At(1).BindSimTerminalZoneId_Ref, second);
    // The resolved list keeps one entry for each id, in the same order: 999 has no row and leaves
    // a null between the two others.
    EXPECT_THAT(first->ActiveDependent_Ref, testing::ElementsAre(second, nullptr, first));
    EXPECT_EQ(first->Id_Ref, nullptr);
    EXPECT_EQ(tables.TbGameGoods[1].IAPId_Ref, &tables.TbIAP[IAPID::Diamond180]);
    EXPECT_EQ(tables.TbGameGoods[2].IAPId_Ref, nullptr);
}

TEST(Tables, DamageStopsTheLoadAndSaysWhere)
{
    // Offsets count from the start of the file. In {1, 1, 5, 'a'} they are the row count, the Id
    // and the text length, so the missing text is reported at byte 3. The bytes 0x83, 0xE8 are a
    // count of 1000, refused because only three bytes follow. -1566678451 is 0xA29E624D read as a
    // signed int.
    const std::tuple<const char*, Platform::Bytes, const char*> cases[] = {
        {"TbLuggage", {}, "TbLuggage: byte 0, field (row count): the data ends early"},
        {"TbLuggage", {1, 1, 5, 'a'}, "byte 3, field PrefabPath: the data ends early"},
        {"TbLuggage", {0xEF, 0xFF, 0xFF, 0xFF, 1, 0}, "a count of 268435455 with 2 bytes left"},
        {"TbLuggage", {2, 1, 0, 1, 0}, "row 2, field Id: duplicate key 1"},
        {"TbFixedOrderRule", {1, 1, 0x83, 0xE8, 1, 2, 3}, "field FixedOrderIdList: a count of 1000"},
        {"TbFixedOrderRule", {1, 1, 0xF0, 0xFF, 0xFF, 0xFF, 0xFF}, "a count of -1"},
        {"TbGameCurrency", {2, 1, 1, 1, 0, 2, 1, 1, 0}, "field CurrencyType: duplicate key Cash"},
        {"TbBattlePass_DropStarDevZone", {1, 1, 2, 7, 0, 0, 0, 0, 7, 0, 0, 0, 0}, "duplicate key 7"},
        {"TbGrowthFundGrade", {1, 0xF0, 0xA2, 0x9E, 0x62, 0x4D, 4, 0}, "type id -1566678451 isn't allowed here"},
        {"TbGrowthFundSystemConfig", {0}, "table mode=one, but size != 1"},
        {"TbGrowthFundSystemConfig", {2, 1, 1}, "table mode=one, but size != 1"},
    };
    for (const auto& [table, bytes, message] : cases) {
        TableFileSet files;
        files[table] = bytes;
        // The other files are loadable defaults, so the error can only come from the damaged one.
        EXPECT_THAT([&] { files.Load(); }, ThrowsMessage<TableFormatError>(HasSubstr(message)));
    }
}

TEST(Tables, SurvivesWhatTheFuzzerFound)
{
    int loaded = 0, refused = 0;
    // The path is relative, so the tests must run from the folder that holds `tests`.
    for (const auto& entry : std::filesystem::directory_iterator("tests/fuzz/table_corpus")) {
        std::ifstream file(entry.path(), std::ios::binary);
        const Platform::Bytes input(std::istreambuf_iterator<char>(file), {});
        ++(LoadDamagedTable(input) ? loaded : refused);
    }
    // Both counts must be above 0, or an empty corpus, or one that always ends the same way, would
    // pass unnoticed.
    EXPECT_GT(loaded, 0);
    EXPECT_GT(refused, 0);
}

TEST(Tables, SomeRecordsLowerTheLabelsOfTheirTextForm)
{
    EXPECT_EQ(TextOf(GameCurrencyNum{GameCurrencyType::Cash, 100}), "{ type:Cash,num:100,}");
    EXPECT_EQ(TextOf(RankPhaseRewardInfo{1, 50}), "{ id:1,points:50,Rewards:,GameItemReward:,}");
    EXPECT_EQ(TextOf(Attribute_CargoCapacity()), "{ value:0,}");
    EXPECT_EQ(TextOf(GameItemNoAd()), "{ }");
}

TEST(Currency, OnlyMoneyIsShownInMillions)
{
    using enum GameCurrencyType;
    // Cash changes its form at exactly ten million. Diamonds are rounded, not cut: 12,345,678
    // becomes 12.35M. Gold keeps its digits at the same size, and ad tickets have no separators.
    const std::pair<GameCurrencyNum, const char*> cases[] = {{{Cash, 9'999'999}, "9,999,999"},
        {{Cash, 10'000'000}, "10.00M"}, {{Diamond, 12'345'678}, "12.35M"}, {{Gold, 12'345'678}, "12,345,678"},
        {{AdTicket, 1234}, "1234"}, {{}, "0"}};
    for (const auto& [amount, text] : cases)
        EXPECT_EQ(amount.FormatValue(), text);
}

TEST(TableManager, StartsAgainAfterAFailedLoadAndThenKeepsTheTables)
{
    // The first load can only fail if nothing has loaded the tables before it.
    TestHost host;
    const auto supply = [&](const TableFileSet& files) {
        for (const auto& [name, bytes] : files.Files)
            host->Assets().AddResource("Data/" + name, std::string(Platform::AsText(bytes)));
    };
    TableFileSet files;
    // No bytes at all, so even the row count is missing. {0} below is a valid table without rows.
    files["TbLuggage"] = {};
    supply(files);
    EXPECT_THROW(Vornet::TableManager::Tables(), TableFormatError);

    files["TbLuggage"] = {0};
    files.Put<AdEventInfo>("TbAdEvent", {{.Id = AdEventId::Invest}});
    supply(files);
    EXPECT_EQ(Vornet::TableManager::Tables().TbAdEvent.DataList().size(), 1u);

    // This set has no ad events, so a second load would bring the size down to 0.
    supply(TableFileSet());
    EXPECT_EQ(Vornet::TableManager::Tables().TbAdEvent.DataList().size(), 1u);
}
