/*
 * Runs the checks of the game's tables and holds those on currencies, ads, maps, crowd, goods and
 * shop packs. TableCheck::Run calls them one after another on the same constant tables; none uses
 * the result of another, so their order only decides the order of the reports. Breaches pass
 * through TableCheck::Refuse, which words the place from table, row and field and calls OnBreach.
 * As no check ends the run, later ones meet rows that earlier ones have refused, and must cope
 * with references that are null.
 */
#include "content/checks/TableChecks.h"

#include "config/rows/AdEvents.h"
#include "config/rows/Crowd.h"
#include "config/rows/Goods.h"
#include "config/rows/Maps.h"
#include "config/rows/ShopPages.h"

#include <algorithm>
#include <set>

namespace Content {
namespace {

using namespace cfg;

// The pages that sell what the player lacks jump to these.
constexpr int DiamondCategoryId = 4;
// Also the last category that CheckSales looks for, now 1 to 5: another number here changes that
// range as well.
constexpr int CashCategoryId = 5;

void CheckCurrenciesAndAds(const TableCheck& check)
{
    // Walks the enumerators and not the rows, since a currency without a row would otherwise go
    // unnoticed. The ad events below are walked for the same reason.
    for (const GameCurrencyType type : Platform::ValuesOf<GameCurrencyType>()) {
        const GameCurrency* currency = check.Tables.TbGameCurrency.GetByCurrencyType(type);
        if (!currency) {
            check.Refuse("TbGameCurrency", type, "CurrencyType", "every currency needs a row");
            continue;
        }
        if (currency->Id != static_cast<int>(type))
            check.Refuse("TbGameCurrency", type, "Id", "must be the number of its currency: saves refer to it");
        if (currency->ValueType != GameCurrencyValueType::Long)
            check.Refuse("TbGameCurrency", type, "ValueType", "must be Long");
        if (type == GameCurrencyType::Diamond && currency->ScopeType != GameCurrencyScopeType::Account)
            check.Refuse("TbGameCurrency", type, "ScopeType", "diamonds belong to the account");
    }
    for (const AdEventId id : Platform::ValuesOf<AdEventId>()) {
        if (!check.Tables.TbAdEvent.GetOrDefault(id))
            check.Refuse("TbAdEvent", id, "Id", "every ad event needs a row");
    }
}

void CheckMapsAndCrowd(const TableCheck& check)
{
    // A reference that found no row is null and doesn't count as ordinary. One ordinary kind is
    // enough for a map; one with nothing but VIPs or weights of 0 is refused.
    const auto isOrdinary = [](const CrowdActorInfo* kind) { return kind && !kind->IsVip && kind->Weight > 0; };
    for (const SimLevelInfo& map : check.Tables.TbSimLevel.DataList()) {
        if (std::ranges::none_of(map.ContainedCrowdActors_Ref, isOrdinary))
            check.Refuse("TbSimLevel", map.Id, "ContainedCrowdActors", "needs an ordinary kind with a weight above 0");
        const ExCashData* extraCash = check.Tables.TbExCash.GetOrDefault(map.Id);
        if (!extraCash || extraCash->DatasInSimLevel.empty())
            check.Refuse("TbExCash", map.Id, "DatasInSimLevel", "every map needs a tier");
    }
    for (const CrowdActorInfo& kind : check.Tables.TbCrowdActor.DataList()) {
        // The check of the references lets a luggage id of 0 pass, as a kind may have no bag. Only
        // here is that 0 held against HasLuggage.
        if (kind.HasLuggage && kind.LuggageId == 0)
            check.Refuse("TbCrowdActor", kind.Id, "LuggageId", "a kind with luggage needs its bag");
    }
    for (const SimActorLinesGroupInfo& group : check.Tables.TbSimActorLinesGroup.DataList()) {
        if (group.LinesInGrp.empty())
            check.Refuse("TbSimActorLinesGroup", group.Id, "LinesInGrp", "needs a line");
    }
}

void CheckGoods(const TableCheck& check)
{
    for (const GoodsItemInfo& goods : check.Tables.TbGameGoods.DataList()) {
        if (goods.GoodsContentList.empty())
            check.Refuse("TbGameGoods", goods.Id, "GoodsContentList", "needs a content");
        if (goods.PaymentType == GoodsPaymentType::IAP && !goods.IAPId)
            check.Refuse("TbGameGoods", goods.Id, "IAPId", "goods of the store need a product");
        if (goods.PaymentType == GoodsPaymentType::Exchange && !goods.ExchangeCost)
            check.Refuse("TbGameGoods", goods.Id, "ExchangeCost", "goods for exchange need a price");
    }
}

void CheckSales(const TableCheck& check)
{
    // Collects the products of the goods seen so far. The first goods with a product pass, and
    // each later row with the same one is refused, since its insert fails.
    std::set<IAPID> products;
    for (const GoodsItemInfo& goods : check.Tables.TbGameGoods.DataList()) {
        const auto lacksCondition = [](const GoodsContentInfo* content) {
            return content && !content->UsePriorityCondition;
        };
        // A single content needs no condition. Of two or more, one without UsePriorityCondition is
        // enough to refuse the goods. Contents that are null are skipped here and left to the
        // check of the references.
        if (goods.GoodsContentList.size() > 1 && std::ranges::any_of(goods.GoodsContentList_Ref, lacksCondition))
            check.Refuse("TbGameGoods", goods.Id, "GoodsContentList", "each of several contents needs a condition");
        if (goods.IAPId && !products.insert(*goods.IAPId).second)
            check.Refuse("TbGameGoods", goods.Id, "IAPId", "other goods have this product");
        if (goods.IAPId_Ref && goods.IAPId_Ref->PriceHub <= 0)
            check.Refuse("TbGameGoods", goods.Id, "IAPId", "its product has no price");

        const bool canBePushed = goods.NeedPackPush && goods.NeedExternalDisplay
            && !goods.ExternalDisplayIconPath.empty() && goods.PushTimes > 0 && goods.PushCoolDown > 0;
        // Either the flag or a preset timing makes the goods an offer, and an offer must meet the
        // whole of canBePushed. Goods with a timing but without NeedPackPush are therefore
        // refused, while goods with neither need none of it.
        if ((goods.NeedPackPush || !goods.PresetPushTiming.empty()) && !canBePushed)
            check.Refuse(
                "TbGameGoods", goods.Id, "NeedPackPush", "an offer needs both flags, an icon, a limit and a cool-down");
    }
    for (int category = 1; category <= CashCategoryId; ++category) {
        if (!check.Tables.TbShopPageCategory.GetOrDefault(category))
            check.Refuse("TbShopPageCategory", category, "Id", "pages jump to this category");
    }
}

// Null stands both for a missing category and for a template of another layout, so callers need
// only one test.
template <class Layout> const Layout* LayoutOf(const Tables& tables, int categoryId)
{
    const ShopPageCategoryInfo* category = tables.TbShopPageCategory.GetOrDefault(categoryId);
    return category ? category->AssembleTemplate->As<Layout>() : nullptr;
}

// Looks at the first content only. The result is null if the goods are missing, have no content,
// or name a first content that has no row.
const GoodsContentInfo* FirstContentOf(const Tables& tables, int goodsId)
{
    const GoodsItemInfo* goods = tables.TbGameGoods.GetOrDefault(goodsId);
    return goods && !goods->GoodsContentList_Ref.empty() ? goods->GoodsContentList_Ref.front() : nullptr;
}

/// Such a pack sets the rate at which missing cash is bought.
bool SellsCashForDiamonds(const Tables& tables, int goodsId)
{
    const GoodsContentInfo* content = FirstContentOf(tables, goodsId);
    if (!content || !FirstOf<GameItemDynamicCash>(content->GameItemContent))
        return false;
    // Content was found for this id, so the row exists and can be indexed without another test.
    const std::optional<GameCurrencyNum>& price = tables.TbGameGoods[goodsId].ExchangeCost;
    return price && price->Type == GameCurrencyType::Diamond && price->Num > 0;
}

// Takes the first diamond entry of the first content; goods that are missing or hold no diamonds
// count as 0.
std::int64_t DiamondsIn(const Tables& tables, int goodsId)
{
    const GoodsContentInfo* content = FirstContentOf(tables, goodsId);
    if (!content)
        return 0;
    const auto diamonds =
        std::ranges::find(content->CurrencyContent, GameCurrencyType::Diamond, &GameCurrencyNum::Type);
    return diamonds == content->CurrencyContent.end() ? 0 : diamonds->Num;
}

void CheckPacks(const TableCheck& check)
{
    const auto* cash = LayoutOf<CategoryAssembleTemplate_Cash>(check.Tables, CashCategoryId);
    const auto setsRate = [&](int id) { return SellsCashForDiamonds(check.Tables, id); };
    // One pack that sets the rate is enough, wherever it stands in the list. A missing layout is
    // refused in the same way as a list without such a pack.
    if (!cash || std::ranges::none_of(cash->CashAreaUIContainerList, setsRate))
        check.Refuse(
            "TbShopPageCategory", CashCategoryId, "AssembleTemplate", "needs a pack of dynamic cash for diamonds");

    const auto* diamonds = LayoutOf<CategoryAssembleTemplate_Diamond>(check.Tables, DiamondCategoryId);
    // Tells of a neighbouring pair that breaks the order, and equal sizes break it too: 100, 200,
    // 500 passes, while 100, 200, 200 is refused.
    const auto failsToRise = [&](int a, int b) { return DiamondsIn(check.Tables, a) >= DiamondsIn(check.Tables, b); };
    // A missing category or layout gives an empty list, which the next test refuses.
    const std::vector<int> packs = diamonds ? diamonds->DiamondAreaUIContainerList : std::vector<int>();
    if (packs.empty() || std::ranges::adjacent_find(packs, failsToRise) != packs.end())
        check.Refuse("TbShopPageCategory", DiamondCategoryId, "AssembleTemplate", "needs diamond packs of rising size");
}

} // namespace

void TableCheck::Run() const
{
    CheckTableFields(*this);
    CheckCurrenciesAndAds(*this);
    CheckMapsAndCrowd(*this);
    CheckZoneTables(*this);
    CheckGoods(*this);
    CheckSales(*this);
    CheckPacks(*this);
}

// The row is a FillArgument so that it can be named by a number or by an enumerator, as for
// currencies and ad events.
void TableCheck::Refuse(
    std::string_view table, const Platform::FillArgument& row, std::string_view field, std::string_view why) const
{
    OnBreach(Platform::Fill("{0}: row {1}, {2}", SourceOfTable(table), row, field), why);
}

} // namespace Content
