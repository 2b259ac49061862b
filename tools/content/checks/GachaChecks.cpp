/*
 * Checks that both versions of the gacha can be drawn from, paid for and shown. CheckPools works
 * on the tables alone: for each pool it builds a PoolCheck, whose stock of aircraft decides which
 * qualities may be drawn and which need rewards and refunds. The tree checks then hold the pages
 * and scenes against the same tables, so that boxes, rows, slots and clips match the pools.
 * CheckGacha joins the two by turning table breaches into refusals of the build. Adding a pool
 * therefore usually means changing a page or scene as well.
 */
#include "content/checks/GachaChecks.h"

#include "config/TableManager.h"
#include "config/rows/Aircraft.h"
#include "content/ContentBuild.h"
#include "content/checks/TableChecks.h"
#include "gacha/boxes/GachaManagerV2.h"
#include "gacha/scene/GachaCinematicController.h"
#include "gacha/scene/GachaCinematicControllerV2.h"
#include "gacha/ui/GachaPage.h"
#include "gacha/ui/GachaPageV2.h"
#include "gacha/ui/GachaResultPageV2.h"
#include "platform/motion/TimelinePlayer.h"

#include <numeric>

using namespace AppLogic;

namespace Content {
namespace {

/// What holds for a pool of either version.
struct PoolCheck {
    // Held by reference, so the TableCheck must outlive this object; the pool checks build theirs
    // on the stack and drop it on return.
    const TableCheck& Check;
    std::string_view Table;
    int Id = 0;
    GachaStock Stock;

    void Require(bool holds, std::string_view field, std::string_view why) const
    {
        if (!holds)
            Check.Refuse(Table, Id, field, why);
    }

    // An unset quality is refused just like one that the pool has no aircraft for.
    void RequireQuality(std::optional<AircraftQualityType> quality, std::string_view field) const
    {
        Require(quality && Stock.Has(*quality), field, "needs a quality of which the pool has an aircraft");
    }

    void RequireOdds(const std::vector<GachaWeightInfo>& weights) const
    {
        // The weight itself serves as the test, and anything but 0 counts as true. An empty list
        // or one of zeros fails here; a negative weight gets past this line but is refused in the
        // loop.
        Require(std::ranges::any_of(weights, &GachaWeightInfo::Weight), "DrawFromPoolWeight", "needs a weight");
        for (const GachaWeightInfo& info : weights) {
            Require(info.Weight >= 0, "DrawFromPoolWeight", "a weight is below 0");
            // A quality with weight 0 can't be drawn, so the pool needn't stock it.
            if (info.Weight > 0)
                RequireQuality(info.AircraftQuality, "DrawFromPoolWeight");
        }
    }

    void RequireRewards(const auto& extras, const auto& refunds) const
    {
        Require(!Stock.IsEmpty(), "Id", "no aircraft names this pool");
        for (const AircraftQualityType quality : ValuesOf<AircraftQualityType>()) {
            // Rewards and refunds are needed only for qualities that this pool can give.
            if (!Stock.Has(quality))
                continue;
            const GachaExtraRewardInfo* extra = extras.GetOrDefault(quality);
            // Min may equal Max, which makes the reward a fixed amount.
            Require(extra && extra->RandomRange.Min <= extra->RandomRange.Max, "Id",
                ToString(quality) + " needs an extra reward whose Min isn't above its Max");
            Require(refunds.GetOrDefault(quality), "Id", ToString(quality) + " needs a refund for duplicates");
        }
    }

    void RequireExchange(const std::optional<GameCurrencyNum>& price) const
    {
        Require(price && price->Num > 0, "DedicatedCurrencyExchangePrice", "needs a price");
    }
};

void CheckBox(const TableCheck& check, const GachaPoolInfoV2& info)
{
    const PoolCheck pool{check, "TbGachaPoolV2", info.Id, {info.Id, check.Tables.TbGachaRewardItemV2.DataList()}};
    pool.RequireRewards(check.Tables.TbGachaExtraRewardV2, check.Tables.TbGachaDuplicateRefundV2);
    // Entries for higher levels are optional, but one must be open from level 0.
    pool.Require(std::ranges::count(info.GachaSlotList, 0, &GachaSlotInfoV2::OpenLevel) > 0, "GachaSlotList",
        "needs odds at OpenLevel 0");
    for (const GachaSlotInfoV2& odds : info.GachaSlotList)
        pool.RequireOdds(odds.DrawFromPoolWeight);
    if (info.IsFirstGachaSlotGroupSpecial)
        pool.RequireQuality(info.SpecialGroupQuality, "SpecialGroupQuality");
    if (info.IsFirstTenGachaGuarantee)
        pool.RequireQuality(info.FirstTenGachaGuaranteeQuality, "FirstTenGachaGuaranteeQuality");

    // The score box is paid for with score, so its check ends here and the wrench price, exchange
    // price and discount below aren't asked of it.
    if (info.Id == GachaManagerV2::ScoreBoxId)
        return pool.Require(info.ScoreConsume >= 1, "ScoreConsume", "must be at least 1");
    const std::optional<GameCurrencyNum>& price = info.DedicatedCurrencyPrice;
    pool.Require(price && IsWrench(price->Type) && price->Num == 1, "DedicatedCurrencyPrice", "must be one wrench");
    pool.RequireExchange(info.DedicatedCurrencyExchangePrice);
    // A value of 80 means that 80 percent is paid, not that 80 percent is taken off.
    pool.Require(info.PriceDiscount > 0, "PriceDiscount", "is the percent that is paid, and must be above 0");
}

void CheckSlotGroupPool(const TableCheck& check, const GachaPoolInfo& info)
{
    const PoolCheck pool{check, "TbGachaPool", info.Id, {info.Id, check.Tables.TbGachaRewardItem.DataList()}};
    pool.RequireRewards(check.Tables.TbGachaExtraReward, check.Tables.TbGachaDuplicateRefund);
    pool.Require(info.GachaSlotList.size() >= 2, "GachaSlotList", "needs at least two slots");
    for (const GachaSlotInfo& slot : info.GachaSlotList)
        pool.RequireOdds(slot.DrawFromPoolWeight);
    pool.Require(!info.DedicatedCurrencyPrice.empty(), "DedicatedCurrencyPrice", "needs a price");
    pool.RequireExchange(info.DedicatedCurrencyExchangePrice);
    // An empty list passes, since all_of holds when there is nothing to test.
    pool.Require(std::ranges::all_of(info.PriceDiscount, [](int percent) { return percent > 0; }), "PriceDiscount",
        "is the percent that is paid, and must be above 0");
    if (!info.IsFirstGachaSlotGroupSpecial)
        return;

    std::vector<int> slots(info.GachaSlotList.size());
    std::iota(slots.begin(), slots.end(), 0);
    // The slots are numbered from 0, so with three of them the order 2, 0, 1 passes, while 0, 1, 1
    // and 1, 2, 3 are refused.
    pool.Require(std::ranges::is_permutation(info.SpecialGroupOrderList, slots), "SpecialGroupOrderList",
        "must name each slot once");
    std::vector<AircraftQualityType> qualities = info.SpecialGroupQualityList;
    // Fits the list to the number of slots: with three slots and one quality given, the other two
    // count as Rare, and qualities beyond the third are dropped. A pool with a short list must
    // therefore stock a Rare aircraft.
    qualities.resize(slots.size(), AircraftQualityType::Rare);
    for (const AircraftQualityType quality : qualities)
        pool.RequireQuality(quality, "SpecialGroupQualityList");
}

/// The component on the root of a tree that must exist.
template <class T> const T* RootOf(ContentBuild& build, const std::string& address)
{
    // Tree is asked only for an address that exists. A missing asset, a tree that can't be had and
    // a root without the class all end in the one refusal below.
    const SceneObject* tree = build.HasAsset(address) ? build.Tree(address) : nullptr;
    const T* root = tree ? tree->Get<T>() : nullptr;
    if (!root)
        build.Refuse(address, "the gacha needs this tree, with its class on the root");
    return root;
}

void RequireClip(ContentBuild& build, const std::string& address, const auto* root)
{
    // A null root was refused by RootOf already, so it is passed over here.
    if (root && !root->Animation->GetClip(root->ClipName))
        build.Refuse(address, Fill("has no clip \"{0}\" to play", root->ClipName));
}

void CheckBoxTrees(ContentBuild& build, const Tables& tables)
{
    const std::string scene = "props/gacha/BoxesScene", result = "pages/GachaResultPageV2";
    RequireClip(build, scene, RootOf<GachaCinematicControllerV2>(build, scene));
    RequireClip(build, result, RootOf<GachaResultPageV2>(build, result));

    if (const auto* page = RootOf<GachaPageV2>(build, "pages/GachaPageV2")) {
        for (const GachaItemV2* item : page->Object().AllBelow<GachaItemV2>()) {
            // The score box exists in the table but isn't sold for currency, so a sales item that
            // names it is refused like an unknown id.
            if (!tables.TbGachaPoolV2.GetOrDefault(item->BoxId()) || item->BoxId() == GachaManagerV2::ScoreBoxId)
                build.Refuse("pages/GachaPageV2", Fill("no box {0} is for sale", item->BoxId()));
        }
    }
    if (const auto* odds = RootOf<GachaPopTipsPage>(build, "pages/GachaPopTipsPage")) {
        const auto& pools = tables.TbGachaPoolV2.DataList();
        // Both the number of rows and the ids in them must agree with the table. Order counts: the
        // ids 1, 3, 2 are refused against a table of 1, 2, 3, so reordering the table means
        // reordering this page.
        if (odds->RowCount() != pools.size()
            || !std::ranges::equal(odds->BoxIds(), pools, {}, {}, &GachaPoolInfoV2::Id))
            build.Refuse("pages/GachaPopTipsPage", "needs a row for each box, in the table's order");
    }
}

void CheckSlotGroupTrees(ContentBuild& build, const Tables& tables)
{
    const auto& pools = tables.TbGachaPool.DataList();
    const auto* page = RootOf<GachaPage>(build, "pages/GachaPage");
    if (page && page->poolSwitchCellList.size() != pools.size())
        build.Refuse("pages/GachaPage", "needs one switch cell for each pool");

    const std::string address = "props/gacha/SlotGroupsScene";
    const auto* scene = RootOf<GachaCinematicController>(build, address);
    if (!scene)
        return;
    for (const GachaPoolInfo& pool : pools) {
        // One scene serves all these pools, so it needs as many slots as the largest of them.
        if (pool.GachaSlotList.size() > scene->SlotControllers.size())
            build.Refuse(address, Fill("has too few slots for pool {0}", pool.Id));
        // The box must belong to this pool, and its timeline must last at least OpenSeconds.
        const auto opensIt = [&](const Link<GachaBoxController>& box) {
            return box->PoolId == pool.Id && box->director->Length() >= GachaBoxController::OpenSeconds;
        };
        // One such box is enough; others with the same PoolId may have shorter timelines.
        if (std::ranges::none_of(scene->boxControllerList, opensIt))
            build.Refuse(address, Fill("pool {0} needs a box whose opening is long enough", pool.Id));
    }
}

// Needs no ContentBuild: breaches go to the callback in the TableCheck, so the table rules stay
// independent of pages and scenes.
void CheckPools(const TableCheck& check)
{
    if (!check.Tables.TbGachaPoolV2.GetOrDefault(GachaManagerV2::ScoreBoxId))
        check.Refuse("TbGachaPoolV2", GachaManagerV2::ScoreBoxId, "Id", "the score box is missing");
    for (const GachaPoolInfoV2& info : check.Tables.TbGachaPoolV2.DataList())
        CheckBox(check, info);
    for (const GachaPoolInfo& info : check.Tables.TbGachaPool.DataList())
        CheckSlotGroupPool(check, info);
}

} // namespace

void CheckGacha(ContentBuild& build)
{
    const Tables& tables = TableManager::Tables();
    // The callback captures build by reference, and the temporary TableCheck lives until
    // CheckPools returns. Nothing may keep either of them beyond this call.
    CheckPools({.Tables = tables,
        .OnBreach = [&](std::string_view where, std::string_view why) { build.Refuse(where, why); }});
    CheckBoxTrees(build, tables);
    CheckSlotGroupTrees(build, tables);
    // Called for its refusal alone; the component it returns isn't needed.
    for (const AircraftActorInfo& actor : tables.TbAircraftActor.DataList())
        RootOf<GachaAircraftActor>(build, actor.GachaPrefabPath);
}

} // namespace Content
