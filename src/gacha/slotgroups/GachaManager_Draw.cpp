/*
 * Turns a payment into a granted aircraft. Both ways to pay end in DoGachaProcess, which charges,
 * deals a group if there is none, picks a slot and grants its content. The caller gets a copy of
 * the slots as they were before the roll, so the result stays usable after the group itself has
 * been dropped. The order of these steps matters, because the price, the source name and the
 * snapshot all depend on which slots are claimed.
 */
#include "gacha/slotgroups/GachaManager.h"

#include "app/App.h"
#include "app/ads/AdEventManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "config/TableManager.h"
#include "framework/messages/MessageSystem.h"
#include "framework/utility/ListExtensions.h"
#include "gacha/GachaEvents.h"
#include "gacha/GachaRewards.h"
#include "platform/core/CountUp.h"

#include <array>

namespace AppLogic {

using namespace Gacha;

// Names the source by the slots already claimed: 0 gives the first entry and 2 the third, while 3
// or more fall outside the array and give an empty name.
static std::string_view GetHubResource(const GachaPoolModel& pool)
{
    constexpr std::array sources{"create_slot_group1", "extract_slot_group2", "extract_slot_group3"};
    const int draws = pool.GetGachaSlotGroupDrawTimes();
    return IsInRange(sources, draws) ? sources[draws] : "";
}

std::optional<GachaProcessData> GachaManager::TryStartGachaProcessGameCurrency(int poolId)
{
    const GachaPoolModel* pool = TryGetGachaPoolModel(poolId);
    if (!pool || !pool->GetCurrentDrawPrice().CheckOrOfferDiamonds())
        return std::nullopt;
    return DoGachaProcess(poolId, GachaPaymentMethod::GameCurrency);
}

bool GachaManager::TryStartGachaProcessAdEvent(int poolId, const OnSuccess& onSuccess)
{
    const GachaPoolModel* pool = TryGetGachaPoolModel(poolId);
    // Videos pay only for the draw that deals a group, so a pool that has one is refused even with
    // videos left.
    if (!pool || pool->AdsPayTimesLeft() == 0 || pool->HasGachaSlotGroupNow())
        return false;

    // Settled before any video starts, so the draw is counted under the method it began with.
    const bool isFree = pool->IsFreeDrawReady();
    // Holds copies and the pool's id, as it may run long after this call has returned. If a group
    // has been dealt by then, the draw takes a slot from that one.
    const auto draw = [this, poolId, isFree, onSuccess] {
        const GachaProcessData result =
            DoGachaProcess(poolId, isFree ? GachaPaymentMethod::FreeOfChargeAdsPay : GachaPaymentMethod::AdsPay);
        if (onSuccess)
            onSuccess(result);
    };
    if (!isFree)
        return App::Instance().AdEventManager().TryCallAdEvent(AdEventId::FreeGachaBox, draw);
    draw();
    return true;
}

GachaProcessData GachaManager::DoGachaProcess(int poolId, GachaPaymentMethod paymentMethod)
{
    GachaPoolModel& pool = PoolOf(poolId);
    const bool isBought = paymentMethod == GachaPaymentMethod::GameCurrency;
    // Read before the roll, since Claim changes the count that the name is based on.
    const std::string_view source = isBought ? GetHubResource(pool) : "ads_create_slot_group";

    // The payment is inside, so that no save holds the price without the aircraft.
    RecordTransaction transaction(ETransactionName::GachaDoProcess, /*isEssential=*/true);
    if (isBought)
        pool.GetCurrentDrawPrice().Pay(source, source);
    else
        pool.CountAdsPay(paymentMethod == GachaPaymentMethod::FreeOfChargeAdsPay);

    // Noted before dealing, after which a group exists in either case.
    GachaProcessData result{.IsCreateSlotGroup = !pool.HasGachaSlotGroupNow()};
    if (result.IsCreateSlotGroup)
        pool.StartGachaSlotGroup();
    // Taken before the reward is granted, so IsNew and IsClaimed still tell what held before this
    // draw. The rolled index points into this same list.
    result.BeforeRollSlotDatas = pool.Slots();
    result.RolledSlotDataIndex = pool.RollFromGachaSlotGroup();
    ApplyGachaSlotGroupReward(pool, result, source);

    AnalyticsManager::HubUserAdd("total_chestopen", "1");
    CheckAndUnlockGachaPool();
    MessageSystem::Send(GachaRewardApplyEvent{});
    return result;
}

void GachaManager::ApplyGachaSlotGroupReward(GachaPoolModel& pool, const ProcessData& draw, std::string_view source)
{
    const GachaSlotCinematicData& slot = draw.Obtained();
    const auto* refund =
        TableManager::Tables().TbGachaDuplicateRefund.GetOrDefault(QualityOfAircraft(slot.RewardItemId));

    RecordTransaction transaction(ETransactionName::GachaApplyReward, /*isEssential=*/true);
    GachaReward{slot.RewardItemId, refund, slot.FinalExtraReward}.Grant(source, source);
    // Claiming the last slot drops the whole group. The slot used above belongs to the draw's own
    // copy, so it outlives that.
    pool.Claim(draw.RolledSlotDataIndex);
    CountUp(_saved.GlobalGachaCounter);
}

} // namespace AppLogic
