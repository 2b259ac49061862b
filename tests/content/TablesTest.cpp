#include "config/format/TableByteReader.h"
#include "config/format/TextForm.h"
#include "config/rows/Facilities.h"
#include "config/rows/Zones.h"
#include "content/ContentBuild.h"
#include "content/checks/TableChecks.h"

#include <gmock/gmock.h>

using namespace cfg;
using namespace Content;
using testing::HasSubstr;

namespace {

/// A designer's slip: the first match in one table's text is replaced.
struct Edit {
    std::string Table, From, To;
};

/// The game's own tables, built and checked.
struct BuiltTables {
    std::unique_ptr<Tables> Loaded;
    std::string Refusals;

    explicit BuiltTables(const Edit& edit = {})
    {
        const Refusal refuse = [&](auto where, auto why) { Refusals += Platform::Fill("{0}: {1}\n", where, why); };
        const auto read = [&](const std::string& source) {
            std::string text = SourceFile{"content/" + source}.Read();
            return source == SourceOfTable(edit.Table) ? text.replace(text.find(edit.From), edit.From.size(), edit.To)
                                                       : text;
        };
        const TableFiles files = CompileTables(read, refuse);
        if (!Refusals.empty())
            return;
        Loaded = std::make_unique<Tables>([&](const std::string& name) { return TableByteReader(files.at(name)); });
        const auto exists = [](std::string_view name) { return name != "nothing"; };
        TableCheck{*Loaded, exists, exists, refuse}.Run();
    }
};

std::int64_t SumOfPrices(const auto& levels)
{
    std::int64_t sum = 0;
    for (const auto& level : levels)
        sum += level.UpgradeCost.empty() ? 0 : level.UpgradeCost.front().Num;
    return sum;
}

} // namespace

TEST(TableContent, TheRulesWriteOutTheEconomyOfTheFirstMap)
{
    const BuiltTables built;
    ASSERT_EQ(built.Refusals, "");
    const Tables& tables = *built.Loaded;

    std::int64_t prices = 0;
    std::size_t stars = 0;
    for (const DevZoneInfo& zone : tables.TbDevZone.DataList()) {
        prices += zone.Level == 1 ? SumOfPrices(zone.Id_Ref->LevelData) : 0;
        stars += zone.Level == 1 ? zone.RatingTargetScoreList.size() : 0;
    }
    for (const FacilityInfo& facility : tables.TbFacility.DataList())
        prices += facility.DevZone_Ref->Level == 1 ? SumOfPrices(facility.Id_Ref->LevelData) : 0;
    EXPECT_EQ(prices, 5'912'080);
    EXPECT_EQ(stars, 62u);

    const std::vector<DevZoneLevelInfo>& food = tables.TbDevZoneUpgrade[106].LevelData;
    EXPECT_EQ(TextOf(food[0].UnlockConditions), "[{ level:3,}]");
    EXPECT_EQ(food[0].UpgradeTime, 20);
    EXPECT_EQ(food[3].UpgradeTime, 30);
    EXPECT_EQ(FirstOf<ConsumeInfo_Power>(food[3].ConsumeList)->Value, 12);

    const std::vector<FacilityLevelInfo>& desk = tables.TbFacilityUpgrade[10203].LevelData;
    EXPECT_EQ(TextOf(desk[0].UnlockConditions), "[{ level:2,}]");
    EXPECT_EQ(FirstOf<BuffInfo_Cash>(desk[1].BuffList)->Value, 6); // 6.5 goes to the even amount
    EXPECT_EQ(FirstOf<BuffInfo_Cash>(desk[9].BuffList)->Value, 53);
    EXPECT_FLOAT_EQ(FirstOf<BuffInfo_InteractionTime>(desk[9].BuffList)->Value, 3.3f);
}

TEST(TableContent, AWrongRowIsRefusedWithItsPlace)
{
    const auto busStopWith = [](const std::string& secondLevel) {
        return Edit{"TbFacilityUpgrade",
            R"("LevelRule": { "Count": 10, "Price": 60, "Growth": 2, "Score": 1, "Customer": [12, 2] })",
            R"("LevelData": [{ "Level": 1 }, { )" + secondLevel + " }]"};
    };
    const std::pair<Edit, const char*> cases[] = {
        {{"TbLuggage", "PrefabPath", "Model"}, "Model"},
        {{"TbLuggage", "1", "3000000000"}, "Id"},
        {{"TbGameGoodsContent", "GameItemDynamicCash", "BuffInfo_Cash"}, "BuffInfo_Cash is no GameItem"},
        {{"TbGrowthFundSystemConfig", R"({ "UnlockGlobalLevel": 999 })", "[]"}, "exactly one row"},
        {{"TbLuggage", "props/Suitcase", "nothing"}, "tables/TbLuggage.json: row 1, PrefabPath: there is no asset"},
        {{"TbSimActorLinesGroup", "Line_2_1", "nothing"}, "row 2, LinesIDT: there is no text"},
        {{"TbFacility", R"("DevZone": 101)", R"("DevZone": 0)"}, "row 10101, DevZone: there is no row 0"},
        {{"TbShopPageCategory", "53", "54"}, "row 5, CashAreaUIContainerList: there is no row 54"},
        {{"TbGameCurrency", "Long", "Int"}, "row Cash, ValueType"},
        {{"TbCrowdActor", R"("LuggageId": 1)", R"("LuggageId": 0)"}, "row 2, LuggageId: a kind with luggage"},
        {{"TbSimLevel", "[1, 2]", "[]"}, "row 2, ContainedCrowdActors"},
        {{"TbDevZone", "35, 40]", "35]"}, "row 101, RatingTargetScoreList: must rise to exactly 40"},
        {{"TbDevZone", R"("Customer")", R"("InteractionDuration")"}, "row 101, DevzoneUiPropertyList"},
        {{"TbDevZoneUpgrade", R"("Rating": 26)", R"("Rating": 63)"}, "row 108, level 1, UnlockConditions"},
        {{"TbDevZoneUpgrade", R"("UsePower": 1)", R"("UsePower": 20)"}, "use 340 power, and it makes 270"},
        {{"TbDevZoneUpgrade", R"("Growth": 2)", R"("Growth": 1)"}, "row 101, level 3, UpgradeCost: prices rise"},
        {{"TbDevZoneUpgrade", R"("Growth": 2)", R"("Growth": 20)"}, "fit 32 bits"},
        {{"TbFacilityUpgrade", "-0.3", "-1"}, "row 10201, level 7, BuffList: the service time"},
        {busStopWith(R"("Level": 3)"), "row 10101, level 2, Level"},
        {busStopWith(R"("Level": 2)"), "level 2, UpgradeCost: needs one price"},
        {busStopWith(R"("BuffList": [{ "Kind": "BuffInfo_Tip" }])"), "level 2, BuffList: a figure stands once"},
        {busStopWith(R"("UnlockConditions": [{ "Kind": "Condition_GlobalLevel" }])"), "level 2, UnlockConditions"},
        {{"TbGameGoodsContent", "500", "100"}, "row 4, AssembleTemplate: needs diamond packs of rising size"},
        {{"TbShopPageCategory", "[51, 52, 53]", "[1]"}, "row 5, AssembleTemplate"},
        {{"TbGameGoods", R"("IAP")", R"("Exchange")"}, "row 1, ExchangeCost"},
    };
    for (const auto& [edit, refusal] : cases)
        EXPECT_THAT(BuiltTables(edit).Refusals, HasSubstr(refusal));
}
