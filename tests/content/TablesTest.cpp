/*
 * Holds the loaded tables to known figures: the total price and the stars of the first map, then
 * single levels of one zone and one facility. A change to the rules that shifts the economy shows
 * up here as a changed sum.
 */
#include "config/TableManager.h"
#include "config/format/TextForm.h"
#include "config/rows/Facilities.h"
#include "config/rows/Zones.h"
#include "support/TestHost.h"

#include <gtest/gtest.h>

using namespace cfg;

namespace {

// Only the first cost of a level counts, and a level without a cost adds nothing. Zone levels and
// facility levels both fit the parameter.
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
    const TestHost host;
    const Tables& tables = Vornet::TableManager::Tables();

    std::int64_t prices = 0;
    std::size_t stars = 0;
    for (const DevZoneInfo& zone : tables.TbDevZone.DataList()) {
        prices += zone.Level == 1 ? SumOfPrices(zone.Id_Ref->LevelData) : 0;
        stars += zone.Level == 1 ? zone.RatingTargetScoreList.size() : 0;
    }
    // A facility has no level of its own to go by here, so its zone's decides whether it counts.
    for (const FacilityInfo& facility : tables.TbFacility.DataList())
        prices += facility.DevZone_Ref->Level == 1 ? SumOfPrices(facility.Id_Ref->LevelData) : 0;
    EXPECT_EQ(prices, 8'024'880);
    EXPECT_EQ(stars, 78u);

    // LevelData counts from 0, so food[3] is the fourth entry.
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
