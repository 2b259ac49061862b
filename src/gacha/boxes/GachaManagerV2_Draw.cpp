/*
 * Takes the payment for a draw, rolls the aircraft and grants them. The public methods check
 * whether a way of paying is open, then all lead to one process that pays, rolls and grants within
 * a single transaction and returns what the presentation needs. An aircraft is granted before the
 * next is rolled, so a second copy within a ten-opening already counts as a duplicate. A video
 * draw changes nothing until the video's callback runs.
 */
#include "gacha/boxes/GachaManagerV2.h"

#include "app/App.h"
#include "app/ads/AdEventManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "config/TableManager.h"
#include "framework/messages/MessageSystem.h"
#include "gacha/GachaEvents.h"
#include "gacha/GachaRewards.h"
#include "platform/core/CountUp.h"

namespace AppLogic {

using namespace GachaV2;

namespace {

constexpr int Ten = 10;
constexpr int EverGuaranteedPoolId = 1; // its ten-openings aren't counted, so they never use up a guarantee

std::string_view GetHubResource(int poolId)
{
    return poolId == 2 ? "open_box2" : poolId == 3 ? "open_box3" : "open_box1";
}

int RollAircraft(const GachaPoolModelV2& pool, bool isGuaranteeDue)
{
    // A special aircraft takes precedence over a guarantee that falls on the same opening. In both
    // cases a due roll without a configured quality throws.
    if (pool.IsNextAircraftSpecial())
        return pool.Stock.RollFromPoolQuality(pool.Info.SpecialGroupQuality.value());
    if (isGuaranteeDue)
        return pool.Stock.RollFromPoolQuality(pool.Info.FirstTenGachaGuaranteeQuality.value());
    return pool.Stock.RollFromPool(pool.GetCurrentGachaSlotInfo().DrawFromPoolWeight);
}

void Merge(std::vector<GameCurrencyNum>& sums, GameCurrencyNum reward)
{
    // Rewards of one type are summed: 5 and then 7 of a currency become one entry of 12.
    if (const auto sum = std::ranges::find(sums, reward.Type, &GameCurrencyNum::Type); sum != sums.end())
        sum->Num += reward.Num;
    else
        sums.push_back(reward);
}

void Tell(const GachaManagerV2::OnSuccess& onSuccess, const GachaProcessData& result)
{
    // Calling an empty std::function would throw, so callers may pass none.
    if (onSuccess)
        onSuccess(result);
}

} // namespace

GachaPrice GachaManagerV2::GetCurrentDrawPrice(int poolId, bool isTen) const
{
    const GachaPoolModelV2* pool = TryGetGachaPoolModel(poolId);
    if (!pool)
        return {};
    // Both prices must be configured for a pool that is paid with currency, or value() throws.
    GameCurrencyNum price = pool->Info.DedicatedCurrencyPrice.value();
    // At 1 wrench an opening, ten cost 10; with 4 held, 6 are exchanged, and the pool's discount
    // applies to those 6.
    price.Num *= isTen ? Ten : 1;
    return GachaPrice::Of(price, pool->Info.DedicatedCurrencyExchangePrice.value(),
        isTen ? pool->Info.PriceDiscount : GachaPrice::NoDiscount);
}

std::optional<GachaProcessData> GachaManagerV2::TryStartGachaProcessGameCurrency(int poolId, bool isTenGacha)
{
    // An unknown pool is refused first, because its price would have no lines to check.
    if (!TryGetGachaPoolModel(poolId) || !GetCurrentDrawPrice(poolId, isTenGacha).CheckOrOfferDiamonds())
        return std::nullopt;
    return DoGachaProcess(poolId, GachaPaymentMethod::GameCurrency, isTenGacha);
}

bool GachaManagerV2::TryStartSingleGachaProcess(int poolId, const OnSuccess& onSuccess)
{
    const GachaPoolModelV2* pool = TryGetGachaPoolModel(poolId);
    // Wrenches come first, so this branch needs them to be lacking. A player who has neither
    // unlocked the videos nor a free draw ready goes on to the diamonds below.
    if (pool && !pool->CanPayOnce() && pool->AdsPayTimesLeft() > 0 && (pool->IsAdsUnlock() || pool->IsFreeDrawReady()))
        return TryStartGachaProcessAdEvent(poolId, onSuccess);

    const std::optional<GachaProcessData> result = TryStartGachaProcessGameCurrency(poolId, /*isTenGacha=*/false);
    if (result)
        Tell(onSuccess, *result);
    return result.has_value();
}

bool GachaManagerV2::TryStartGachaProcessAdEvent(int poolId, const OnSuccess& onSuccess)
{
    const GachaPoolModelV2* pool = TryGetGachaPoolModel(poolId);
    // Free draws use up the same allowance as videos, so once it is spent neither is possible.
    if (!pool || pool->AdsPayTimesLeft() == 0)
        return false;
    if (pool->IsFreeDrawReady()) {
        Tell(onSuccess, DoGachaProcess(poolId, GachaPaymentMethod::FreeOfChargeAdsPay));
        return true;
    }
    // The lambda keeps its own copy of the callback, since the caller's may be gone when the video
    // ends. The draw then counts as paid by video, even if a free one has come due meanwhile.
    return App::Instance().AdEventManager().TryCallAdEvent(AdEventId::FreeGachaBox,
        [this, poolId, onSuccess] { Tell(onSuccess, DoGachaProcess(poolId, GachaPaymentMethod::AdsPay)); });
}

bool GachaManagerV2::TryOpenScoreBox(const OnSuccess& onSuccess)
{
    if (!CanOpenScoreBox())
        return false;
    Tell(onSuccess, DoGachaProcess(ScoreBoxId, GachaPaymentMethod::Score));
    return true;
}

GachaProcessData GachaManagerV2::DoGachaProcess(int poolId, GachaPaymentMethod paymentMethod, bool isTenGacha)
{
    // The pools aren't const objects, so the cast only takes off what the lookup added.
    auto& pool = const_cast<GachaPoolModelV2&>(PoolOf(poolId));
    GachaProcessData result{.GachaModelID = poolId, .IsTenGacha = isTenGacha, .IsScoreGacha = poolId == ScoreBoxId};
    const int openings = isTenGacha ? Ten : 1;

    // The payment is inside, so that no save holds the price without the aircraft.
    RecordTransaction transaction(ETransactionName::GachaDoProcess, /*isEssential=*/true);
    // Paying before the rolls keeps the extra rewards from changing the balance that the price is
    // based on.
    const GachaPrice paid = Pay(pool, paymentMethod, isTenGacha);

    bool owesGuarantee = isTenGacha && pool.HasGuarantee();
    for (int opening = 1; opening <= openings; ++opening) {
        // The guarantee is held back until the last opening: if the first nine bring nothing good
        // enough, the tenth is forced.
        const int aircraftId = RollAircraft(pool, owesGuarantee && opening == openings);
        result.SlotDatas.push_back(ApplyGachaSlotGroupReward(pool, aircraftId));
        // A negative setting counts as zero, so an opening never lowers the score here.
        CountUp(_saved.GachaScore, std::max(pool.Info.ScoreAdd, 0));
        // An aircraft of the guaranteed quality or better settles the debt, and the tenth opening
        // is then rolled as usual.
        if (QualityOfAircraft(aircraftId) >= pool.Info.FirstTenGachaGuaranteeQuality)
            owesGuarantee = false;
        if (isTenGacha)
            Merge(result.FinalExtraRewards, result.SlotDatas.back().FinalExtraReward);
    }
    // Outside the exempt pool, a ten-opening raises the score once more, on top of what its
    // openings added.
    if (isTenGacha && poolId != EverGuaranteedPoolId) {
        CountUp(pool.Archive().TenGachaCounter);
        CountUp(_saved.GachaScore);
    }

    AnalyticsManager::HubUserAdd("total_chestopen", std::to_string(openings));
    AnalyticsManager::OnGachaBoxOpen(poolId, paymentMethod, isTenGacha, paid.Diamonds(), paid.Wrenches());
    // Paying by video or score changes no wrench balance, so the currency event can't be relied on
    // to refresh the dots.
    SetRedDotUIHint();
    MessageSystem::Send(GachaSuccessEvent{});
    return result;
}

GachaPrice GachaManagerV2::Pay(GachaPoolModelV2& pool, GachaPaymentMethod paymentMethod, bool isTenGacha)
{
    // This stays empty unless currency is used, and then both amounts are reported as 0.
    GachaPrice price;
    if (paymentMethod == GachaPaymentMethod::GameCurrency) {
        price = GetCurrentDrawPrice(pool.Id(), isTenGacha);
        price.Pay(GetHubResource(pool.Id()), isTenGacha ? "open_box_ten" : "open_box_one");
    } else if (paymentMethod == GachaPaymentMethod::Score) {
        // The score was checked before the process began: with 130 held and 100 needed, 30 remain.
        _saved.GachaScore -= pool.Info.ScoreConsume;
    } else {
        // A free draw also restarts its cool-down.
        pool.CountAdsPay(paymentMethod == GachaPaymentMethod::FreeOfChargeAdsPay);
    }
    return price;
}

GachaSlotCinematicData GachaManagerV2::ApplyGachaSlotGroupReward(GachaPoolModelV2& pool, int aircraftId)
{
    const Tables& tables = TableManager::Tables();
    const AircraftQualityType quality = QualityOfAircraft(aircraftId);
    // This must be read before the grant, which unlocks the aircraft and would make it look owned.
    const bool isNew = IsNewAircraft(aircraftId);
    const GachaReward reward{aircraftId, tables.TbGachaDuplicateRefundV2.GetOrDefault(quality),
        RollExtraReward(tables.TbGachaExtraRewardV2.Get(quality))};

    reward.Grant(GetHubResource(pool.Id()), "open_box");
    // One counter spans all the pools; the other belongs to this pool, whose archive is created if
    // it has none yet.
    CountUp(_saved.GlobalGachaCounter);
    CountUp(pool.Archive().GachaCounter);
    MessageSystem::Send(GachaRewardApplyEvent{});
    return {aircraftId, isNew, reward.Extra};
}

} // namespace AppLogic
