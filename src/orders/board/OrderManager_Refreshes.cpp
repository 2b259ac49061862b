#include "orders/board/OrderManager.h"
#include "app/App.h"
#include "app/ads/AdEventManager.h"
#include "orders/board/OrderConfig.h"
#include "platform/core/CountUp.h"
#include "records/RecordTransaction.h"

#include <algorithm>
#include <ranges>

namespace AppLogic {

static bool CanBeExchanged(const OrderSlotModel& slot)
{
    return slot.Phase == OrderSlotPhase::Waiting && !slot.IsAdsOrder;
}

bool OrderManager::IsRefreshUnlocked() const
{
    return IsUnlock() && _board && _board->FixedOrderIndex >= std::ssize(OpeningOrders());
}

bool OrderManager::HasOrderToRefresh() const
{
    return std::ranges::any_of(_slotModels, CanBeExchanged);
}

int OrderManager::FreeRefreshesLeftToday() const
{
    return std::max(0, OrderConfig::Instance().FreeRefreshOrderTimesInDay - _freeRefreshOrderCountToday);
}

int OrderManager::AdsRefreshesLeftToday() const
{
    return std::max(0, OrderConfig::Instance().AdsRefreshOrderTimesInDay - _adsRefreshOrderCountToday);
}

bool OrderManager::CanRefreshOrders() const
{
    return IsRefreshUnlocked() && HasOrderToRefresh() && FreeRefreshesLeftToday() + AdsRefreshesLeftToday() > 0;
}

void OrderManager::TryRefreshOrders()
{
    if (!CanRefreshOrders())
        return;
    if (FreeRefreshesLeftToday() > 0)
        return RefreshOrders(_freeRefreshOrderCountToday);
    App::Instance().AdEventManager().TryCallAdEvent(AdEventId::RefreshOrder, [this] {
        if (CanRefreshOrders())
            RefreshOrders(_adsRefreshOrderCountToday);
    });
}

void OrderManager::RefreshOrders(int& countToday)
{
    RecordTransaction transaction(ETransactionName::OrderRefresh, /*isEssential=*/true);
    CountUp(countToday);
    auto waiting = std::views::filter(_slotModels, CanBeExchanged);
    std::vector<int> seen; // what waited, and what has come instead
    for (const OrderSlotModel& slot : waiting)
        seen.push_back(slot.Order->OrderId);
    for (const OrderSlotModel& slot : waiting) {
        OrderSlotArchive& archive = *FindArchive(slot.Id());
        Roll(archive, seen);
        seen.push_back(archive.OrderId);
    }
    RebuildSlotModels();
    MessageSystem::Send(OrdersRefreshedEvent{});
}

} // namespace AppLogic
