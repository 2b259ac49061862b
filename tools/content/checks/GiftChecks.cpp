/*
 * Holds the rows of the growth fund, sign-in and online time tables against what their pages can
 * show and sell, and hands each broken rule to `build` with its place and reason. CheckGifts
 * fetches the tables once and runs one check per feature; these share the helpers for rewards, day
 * numbers, rising figures and packs. No result is returned: here `build` just takes the refusals,
 * while the data comes from TableManager. The code is written to go on after a refusal, and leaves
 * early where a later step would read the thing that was refused.
 */
#include "content/checks/GiftChecks.h"

#include "app/Prelude.h"
#include "config/TableManager.h"
#include "config/rows/AllRows.h"
#include "content/ContentBuild.h"
#include "platform/core/Text.h"

#include <set>

using namespace AppLogic;

namespace Content {
namespace {

// `Too` lets an aircraft pass besides dynamic cash. The day-by-day sign-ins use it; the sign-in
// loop and online time pass `No`.
enum class Aircraft { Too, No };

// Names the place of a refusal: RowOf("TbGrowthFund", 3) gives "tables/TbGrowthFund.json: row 3".
std::string RowOf(std::string_view table, int id)
{
    return Fill("tables/{0}.json: row {1}", table, id);
}

void CheckItem(ContentBuild& build, const std::string& where, const GameItem& item, Aircraft aircraft)
{
    // Dynamic cash passes everywhere and an aircraft just with `Too`; a page that learns to show
    // another kind of item needs that kind added here.
    if (!item.Is<GameItemDynamicCash>() && !(aircraft == Aircraft::Too && item.Is<GameItemAircraft>()))
        build.Refuse(where, "its page can't show this kind of item");
}

void CheckReward(ContentBuild& build, const std::string& where, const auto& reward, Aircraft aircraft)
{
    // The two flags are equal when both are set or when neither is, so one comparison refuses both
    // cases. After it exactly one is set, and a currency needs no further check.
    if (reward.GameCurrencyReward.has_value() == static_cast<bool>(reward.GameItemReward))
        build.Refuse(where, "a reward is one currency or one item");
    else if (reward.GameItemReward)
        CheckItem(build, where, *reward.GameItemReward, aircraft);
}

void CheckDays(ContentBuild& build, std::string_view table, const auto& days)
{
    // Days must count 1, 2, 3 in table order. `expected` rises even after a refusal, so days 1, 2,
    // 4 refuse the third row with "must be day 3", and a following 5 is refused as well, since it
    // should be 4.
    for (int expected = 1; const auto& day : days) {
        if (day.Day != expected)
            build.Refuse(RowOf(table, day.Id), Fill("must be day {0}", expected));
        ++expected;
    }
}

template <class Row>
void CheckRising(ContentBuild& build, std::string_view table, const std::vector<Row>& rows, auto figure)
{
    // Starting at 0 is what makes the first figure at least 1.
    for (int before = 0; const Row& row : rows) {
        // The exchange returns the former figure and stores this one, so a row is compared with
        // its direct neighbour and not with the highest so far: 5, 5, 3, 4 refuses the second and
        // third rows but accepts the 4.
        if (row.*figure <= std::exchange(before, row.*figure))
            build.Refuse(RowOf(table, row.Id), "must ask for more than the row before, and at least 1");
    }
}

/// `holdsIt` says whether a content of the pack is what its page sells.
void CheckPack(ContentBuild& build, const std::string& where, const GoodsItemInfo* pack, bool isDaily, auto holdsIt)
{
    // Leaves at once, because each rule below reads the pack.
    if (!pack)
        return build.Refuse(where, "needs its pack");
    // Both are needed: a payment type other than Exchange, and an IAPId.
    if (pack->PaymentType == GoodsPaymentType::Exchange || !pack->IAPId)
        build.Refuse(where, "its pack must be paid in the store");
    // Compares two flags: the pack must replenish every day exactly when `isDaily` is true. A
    // daily pack on a one-time page is refused just like a one-time pack on a daily page.
    if (pack->Quantity != 1 || (pack->ReplenishType == decltype(pack->ReplenishType)::Everyday) != isDaily)
        build.Refuse(where, isDaily ? "its pack must be sold once a day" : "its pack must be sold once");
    // Each content in the list has to pass `holdsIt`; a single one that fails refuses the pack.
    if (!std::ranges::all_of(pack->GoodsContentList_Ref, [&](const auto* content) { return holdsIt(*content); }))
        build.Refuse(where, "its pack lacks what the page sells");
}

// True when at least one item of the content is an `Item`; its currencies are not looked at. Its
// address is passed to CheckPack as `holdsIt`.
template <class Item> bool Holds(const GoodsContentInfo& content)
{
    return std::ranges::any_of(content.GameItemContent, [](const auto& item) { return item->template Is<Item>(); });
}

// The most stars that the tables can give, as the upper limit for the targets of a fund.
int TopRating(const Tables& tables)
{
    size_t stars = 0;
    for (const DevZoneInfo& zone : tables.TbDevZone.DataList())
        stars += zone.RatingTargetScoreList.size();
    // An order list gives one star fewer than it has entries: 4 entries give 3. The max keeps an
    // empty list at 0, where subtracting 1 from an unsigned 0 would wrap to a huge number.
    for (const auto& orders : tables.TbSimLevelOrderRating.DataList())
        stars += std::max<size_t>(orders.RatingMaxExpList.size(), 1) - 1;
    return static_cast<int>(stars);
}

// `grade` is generic so that free and paid grades share these rules. `idsOfFund` belongs to the
// caller and is filled across the grades of one fund.
void CheckGrade(ContentBuild& build, const auto& grade, int topRating, std::set<int>& idsOfFund)
{
    const std::string where = RowOf("TbGrowthFundGrade", grade.Id);
    if (grade.TargetList.empty())
        build.Refuse(where, "needs a target");
    // `before` starts again at 0 for each grade, so the first target needs at least 1 star, and
    // two grades may ask for the same stars.
    for (int before = 0; const GrowthFundTarget& target : grade.TargetList) {
        const std::string which = Fill("{0}, target {1}", where, target.Id);
        // insert reports false when the id is already there, be it from this grade or from an
        // earlier one of the same fund.
        if (!idsOfFund.insert(target.Id).second)
            build.Refuse(which, "stands twice in its fund");
        if (target.TargetGlobalRating <= std::exchange(before, target.TargetGlobalRating))
            build.Refuse(which, "its stars must rise");
        // The limit itself is allowed: with 40 stars in the tables, a target of 40 passes and 41
        // is refused.
        if (target.TargetGlobalRating > topRating)
            build.Refuse(which, Fill("no player has more than {0} stars", topRating));
        if (target.GameCurrencyReward.Type != GameCurrencyType::Diamond)
            build.Refuse(which, "a fund pays diamonds");
    }
}

void CheckFunds(ContentBuild& build, const Tables& tables)
{
    if (tables.TbGrowthFund.DataList().empty())
        build.Refuse("tables/TbGrowthFund.json", "needs a fund");
    for (const GrowthFundInfo& fund : tables.TbGrowthFund.DataList()) {
        // Made anew for each fund, so target ids must be unique within a fund but may return in
        // another.
        std::set<int> targetIds;
        for (const GrowthFundGrade* grade : fund.GradeList_Ref) {
            if (const auto* free = dynamic_cast<const GrowthFundGradeFree*>(grade))
                CheckGrade(build, *free, TopRating(tables), targetIds);
            else if (const auto* paid = dynamic_cast<const GrowthFundGradeIAP*>(grade))
                CheckGrade(build, *paid, TopRating(tables), targetIds);
        }

        const std::string where = RowOf("TbGrowthFund", fund.Id);
        const auto* paid = dynamic_cast<const GrowthFundGradeIAP*>(fund.IAPGradeId_Ref);
        // The null test comes first, since the count reads paid->Id. The grade must be a paid one
        // and also stand in this fund's own GradeList.
        if (!paid || std::ranges::count(fund.GradeList, paid->Id) == 0) {
            build.Refuse(where, "IAPGradeId must be a paid grade of its list");
            // The pack check below reads `paid`, so it can't run for this fund.
            continue;
        }
        // Any growth fund item is not enough: its grade id must match, or the pack would unlock
        // the grade of another fund.
        CheckPack(build, where, paid->GoodsItemId_Ref, /*isDaily=*/false, [&](const GoodsContentInfo& content) {
            return std::ranges::any_of(content.GameItemContent, [&](const auto& item) {
                const auto* grade = dynamic_cast<const GameItemGrowthFund*>(&*item);
                return grade && grade->GrowthFundGradeId == paid->Id;
            });
        });
    }
}

void CheckSignIns(ContentBuild& build, const Tables& tables)
{
    CheckDays(build, "TbSevenDaySignIn", tables.TbSevenDaySignIn.DataList());
    for (const SevenDaySignInInfo& day : tables.TbSevenDaySignIn.DataList()) {
        // Pointers to the three rewards let one loop check them without copying.
        for (const auto* reward : {&day.FreeReward, &day.WatchAdReward, &day.PurchaseReward})
            CheckReward(build, RowOf("TbSevenDaySignIn", day.Id), *reward, Aircraft::Too);
    }
    if (tables.TbSevenDaySignInLoop.DataList().empty())
        build.Refuse("tables/TbSevenDaySignInLoop.json", "needs a row");
    for (const SevenDaySignInLoopInfo& loop : tables.TbSevenDaySignInLoop.DataList()) {
        // A loop reward is checked for its items alone, and aircraft are not among those its page
        // can show.
        for (const auto& item : loop.LoopSignInReward.GameItemReward)
            CheckItem(build, RowOf("TbSevenDaySignInLoop", loop.Id), *item, Aircraft::No);
    }
    CheckPack(build, "tables/TbSevenDaySignInConfig.json", tables.TbSevenDaySignInConfig->PremiumGoodsID_Ref,
        /*isDaily=*/false, &Holds<GameItemSevenDaySignIn>);

    CheckDays(build, "TbNoviceThreeDaySignIn", tables.TbNoviceThreeDaySignIn.DataList());
    for (const ThreeDaySignInInfo& day : tables.TbNoviceThreeDaySignIn.DataList()) {
        for (const ThreeDaySignInRewardInfo& reward : day.SignReward)
            CheckReward(build, RowOf("TbNoviceThreeDaySignIn", day.Id), reward, Aircraft::Too);
    }
    CheckPack(build, "tables/TbNoviceThreeDaySignInConfig.json",
        tables.TbNoviceThreeDaySignInConfig->PremiumGoodsID_Ref,
        /*isDaily=*/false, &Holds<GameItemNoviceThreeDaySignIn>);
}

void CheckOnlineTime(ContentBuild& build, const Tables& tables)
{
    const auto& free = tables.TbOnlineDurationFreeReward.DataList();
    // Each free reward must ask for a longer time than the one before it.
    CheckRising(build, "TbOnlineDurationFreeReward", free, &OnlineDurationFreeRewardData::Time);
    for (const OnlineDurationFreeRewardData& row : free)
        CheckReward(build, RowOf("TbOnlineDurationFreeReward", row.Id), row.FreeReward, Aircraft::No);

    const auto& videos = tables.TbOnlineDurationAdReward.DataList();
    CheckRising(build, "TbOnlineDurationAdReward", videos, &OnlineDurationAdRewardData::Number);
    for (const OnlineDurationAdRewardData& row : videos) {
        CheckReward(build, RowOf("TbOnlineDurationAdReward", row.Id), row.AdReward, Aircraft::No);
        // Number counts free rewards, so it can't exceed the rows of the free table: with 6 rows,
        // 6 passes and 7 is refused. ssize keeps the comparison signed.
        if (row.Number > std::ssize(free))
            build.Refuse(RowOf("TbOnlineDurationAdReward", row.Id), "asks for more free rewards than there are");
    }
    if (videos.empty())
        build.Refuse("tables/TbOnlineDurationAdReward.json", "needs a row");
    if (tables.TbOnlineDurationPurchaseReward.DataList().empty())
        build.Refuse("tables/TbOnlineDurationPurchaseReward.json", "needs a row");
    // This pack sells currency instead of a special item, and it is the one pack here that must
    // replenish every day.
    CheckPack(build, "tables/TbOnlineDurationConfig.json", tables.TbOnlineDurationConfig->OnlinePurchaseGoodsId_Ref,
        /*isDaily=*/true, [](const GoodsContentInfo& content) { return !content.CurrencyContent.empty(); });
}

} // namespace

void CheckGifts(ContentBuild& build)
{
    const Tables& tables = TableManager::Tables();
    CheckFunds(build, tables);
    CheckSignIns(build, tables);
    CheckOnlineTime(build, tables);
}

} // namespace Content
