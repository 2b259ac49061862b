#include "orders/board/OrderManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/utility/GameCurrencyUtility.h"
#include "config/TableManager.h"
#include "orders/board/OrderConfig.h"
#include "orders/board/OrderRules.h"
#include "orders/employees/EmployeeIds.h"
#include "platform/host/Host.h"
#include "records/RecordTransaction.h"
#include "sim/SimManager.h"
#include "ui/hints/GameUIHintManager.h"

#include <algorithm>

namespace AppLogic {

static constexpr float TickInterval = 0.5f;

void OrderManager::Init()
{
    _isInit = true;
    EvaluateOrderResourceMaxStorage();
    App::Instance().AccountManager().RegisterGlobalRatingProvider(*this);
    EnterSimLevel();
}

bool OrderManager::IsUnlock() const
{
    return App::Instance().AccountManager().GlobalRating() >= OrderConfig::Instance().OrderSystemUnlockLevel;
}

void OrderManager::EnterSimLevel()
{
    if (!_isInit)
        return;
    const int mapId = SimManager::Instance().TargetLevelId();
    _board = &_archives.try_emplace(mapId, GameLevelOrderArchive{.GameLevelId = mapId}).first->second;
    RebuildSlotModels();
    OnGlobalRatingChange();
    OpenBubbles();
    _subscriptions.Add<GlobalRatingChangeEvent>([this] { OnGlobalRatingChange(); });
    _subscriptions.Add<AccountManager::CurrencyChangedEvent>([this] { UpdateRedDot(); });
}

void OrderManager::ExitSimLevel()
{
    _subscriptions.Clear();
    CloseBubbles();
    _board = nullptr;
    _slotModels.clear();
    _videoSlotId.reset();
}

void OrderManager::Update()
{
    _tickTimer += FrameTime().Unscaled;
    if (_tickTimer < TickInterval)
        return;
    _tickTimer = 0;
    FillDueSlots();
}

void OrderManager::ResetOnDayPass()
{
    _freeRefreshOrderCountToday = _adsRefreshOrderCountToday = _succeedOrderCountToday = 0;
    if (!_board)
        return;

    // A delivery was paid when it set off: the new order is all that completes it. A video may still be running, and
    // then delivers the order that it was asked for.
    RecordTransaction transaction(ETransactionName::OrderRefresh, /*isEssential=*/true);
    const std::optional<int> videoSlotId = std::exchange(_videoSlotId, std::nullopt);
    for (OrderSlotArchive& slot : _board->UnlockedOrderSlots)
        slot.IsAdsOrder = slot.IsAdsOrder && slot.SlotId == videoSlotId && slot.OrderPhase != OrderState::Delivering;
    for (OrderSlotArchive& slot : _board->UnlockedOrderSlots) {
        if (!slot.IsAdsOrder)
            Roll(slot);
    }
    RebuildSlotModels();
    MessageSystem::Send(OrderResetOnDayPassEvent{});
}

void OrderManager::OnGlobalRatingChange()
{
    OpenDueSlots();
    FillDueSlots();
}

void OrderManager::OpenDueSlots()
{
    const int rating = App::Instance().AccountManager().GlobalRating();
    const auto isDue = [&](const OrderSlotModel& slot) {
        const std::optional<int> needed = slot.UnlockRating();
        return slot.Phase == OrderSlotPhase::Locked && (slot.Info->UnlockDefault || (needed && rating >= *needed));
    };
    for (size_t i = 0; i < _slotModels.size(); ++i) {
        if (isDue(_slotModels[i]))
            OpenSlot(_slotModels[i].Id());
    }
}

bool OrderManager::TryUnlockSlot(int slotId)
{
    const OrderSlotModel* slot = FindSlot(slotId);
    const GameCurrencyNum* cost = slot && slot->Phase == OrderSlotPhase::Locked ? slot->UnlockCost() : nullptr;
    if (!cost || !GameCurrencyUtility::Check(*cost))
        return false;

    RecordTransaction transaction(ETransactionName::OrderSlotUnlock, /*isEssential=*/true);
    GameCurrencyUtility::Cost(*cost);
    OpenSlot(slotId);
    AnalyticsManager::OnCurrencyConsume("order_slot", cost->Type, cost->Num);
    AnalyticsManager::OnOrderSlotUnlock(slotId);
    return true;
}

void OrderManager::OpenSlot(int slotId)
{
    RecordTransaction transaction(ETransactionName::OrderSlotUnlock, /*isEssential=*/false);
    _board->UnlockedOrderSlots.push_back({.SlotId = slotId, .OrderId = NoOrder});
    RebuildSlotModels();
    FillDueSlots();
}

void OrderManager::FillDueSlots()
{
    // A launch may be about to turn the day, which would throw away an opening order or an earned video order
    if (!App::Instance().InitCompleted())
        return;
    const auto isDue = [](const OrderSlotModel& slot) {
        return slot.Phase == OrderSlotPhase::Empty
            || (slot.Phase == OrderSlotPhase::Delivering && slot.SecondsLeft() <= 0);
    };
    if (!IsUnlock() || std::ranges::none_of(_slotModels, isDue))
        return;

    RecordTransaction transaction(ETransactionName::OrderComplete, /*isEssential=*/false);
    for (const OrderSlotModel& slot : _slotModels) {
        if (isDue(slot))
            Roll(*FindArchive(slot.Id()));
    }
    RebuildSlotModels();
}

void OrderManager::RebuildSlotModels()
{
    if (!_board)
        return;
    const AccountManager& account = App::Instance().AccountManager();
    const float multiple = 1 + account.GetCurrentEmployeeBuffFactor(EmployeeBuffType::OrderRevenue);

    _slotModels.clear();
    for (const OrderSlotInfo& info :
        TableManager::Tables().TbGameLevelOrderSlot.Get(_board->GameLevelId).SlotInfoList) {
        OrderSlotModel& slot = _slotModels.emplace_back(OrderSlotModel{.Info = &info});
        const OrderSlotArchive* archive = FindArchive(info.SlotId);
        if (!archive)
            continue;
        slot.Phase = OrderSlotPhase::Empty;
        slot.Order = OrderRules::FindOrder(Pool(), archive->OrderId);
        if (!slot.Order)
            continue;
        slot.Phase =
            archive->OrderPhase == OrderState::Delivering ? OrderSlotPhase::Delivering : OrderSlotPhase::Waiting;
        slot.StartTime = archive->OrderStartTimeStamp;
        slot.IsAdsOrder = archive->IsAdsOrder;
        slot.NeedsVideo = slot.IsAdsOrder && !account.IsEmployeeBuffBought(EmployeeId::OrderAssistant);
        slot.Rewards = slot.Order->Rewards;
        for (GameCurrencyNum& reward : slot.Rewards)
            GameCurrencyUtility::RoundNumbers(reward, multiple, RoundNumbersType::Round);
    }
    UpdateRedDot();
    MessageSystem::Send(OrderBoardChangeEvent{});
}

bool OrderManager::IsAnyOrderReady() const
{
    return std::ranges::any_of(_slotModels, &OrderSlotModel::IsReadyToDeliver);
}

void OrderManager::UpdateRedDot() const
{
    App::Instance().GameUIHintManager().SetPermanentStateHint(ReadyHintId, IsAnyOrderReady());
}

const OrderSlotModel* OrderManager::FindSlot(int slotId) const
{
    const auto slot = std::ranges::find(_slotModels, slotId, &OrderSlotModel::Id);
    return slot == _slotModels.end() ? nullptr : &*slot;
}

OrderSlotArchive* OrderManager::FindArchive(int slotId) const
{
    const auto slot = std::ranges::find(_board->UnlockedOrderSlots, slotId, &OrderSlotArchive::SlotId);
    return slot == _board->UnlockedOrderSlots.end() ? nullptr : &*slot;
}

const GameLevelOrderData& OrderManager::Pool() const
{
    return TableManager::Tables().TbGameLevelOrder.Get(_board->GameLevelId);
}

} // namespace AppLogic
