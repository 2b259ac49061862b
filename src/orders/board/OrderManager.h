#pragma once

#include "app/account/GlobalRating.h"
#include "framework/messages/Subscriptions.h"
#include "orders/board/OrderEvents.h"
#include "orders/board/OrderSlotModel.h"
#include "platform/core/Ref.h"
#include "records/IRecorderHandler.h"
#include "records/layout/OrderRecords.h"

#include <map>
#include <vector>

namespace Platform {
class SceneObject;
}

namespace AppLogic {

class AircraftModel;
class AirportTerminalZone;
class OrderResourceBubble;

// Between saves, the boards live in the very records that are saved
using GameLevelOrderArchive = GameLevelOrdersRecord;
using OrderSlotArchive = OrderSlotRecord;
using TerminalStorageArchive = TerminalStorageRecord;

/// The order board of every map, the stars that it has earned, and the resources that wait at the terminals.
class OrderManager final : public IGlobalRatingProvider, public IRecorderHandler {
public:
    void Init();
    void Update();
    void EnterSimLevel();
    void ExitSimLevel();
    void ResetOnDayPass();
    void OnOrderRevenueBuffAcquire() { RebuildSlotModels(); }
    bool IsUnlock() const;

    // The current map's board
    const std::vector<OrderSlotModel>& Slots() const { return _slotModels; }
    const OrderSlotModel* FindSlot(int slotId) const;
    /// Sends the order off, or asks for its video, or offers the resources that are missing.
    void TryDeliver(int slotId, Ref<SceneObject> rewardsFlyFrom = {});
    /// False when the slot isn't for sale, or can't be paid.
    bool TryUnlockSlot(int slotId);

    // Fresh orders in exchange for all that wait, but for a video order: the player has earned it
    bool IsRefreshUnlocked() const; // once the map's opening orders are used up, so that they still teach
    bool HasOrderToRefresh() const;
    int FreeRefreshesLeftToday() const;
    int AdsRefreshesLeftToday() const;
    bool CanRefreshOrders() const;
    /// Takes a free one, or asks for a video.
    void TryRefreshOrders();

    // The order rating
    int CurrentSimLevelOrderRating() const { return _board ? _board->CurrentRating : 0; }
    int CurrentRatingExp() const { return _board ? _board->CurrentRatingExp : 0; }
    std::optional<int> NextRatingExp() const; // none at the highest rating
    int GetRating() const override;
    std::string GetProviderName() const override { return "订单系统"; }
    void OnGMConsoleDraw() override { }

    // Order resources
    static std::optional<int> UnlockRatingOf(GameCurrencyType resource); // none for what no terminal brings
    static bool IsResourceUnlocked(GameCurrencyType resource);
    void EvaluateOrderResourceMaxStorage();
    int64_t GetOrderResourceMaxStorage(GameCurrencyType resource) const; // of the account
    void SpawnOrderResource(int terminalId, int howMany);
    void SpawnOrderResource(int mapId, int terminalId, int howMany);
    void SpawnOrderResourceAircraftAction(const AirportTerminalZone& zone, const AircraftModel& aircraft);
    void RefreshOrderResBubble(int terminalId);
    /// False when the account is at its cap. The gain isn't announced: its flying icons do that.
    bool CollectOrderResourceFromTerminalStorage(int terminalId, GameCurrencyType type);
    int64_t GetTerminalStoredCurrency(int terminalId, GameCurrencyType type) const;
    int GetTerminalMaxStorageByCurrencyType(int terminalId, GameCurrencyType type) const;

    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;

private:
    static constexpr int NoOrder = -1;
    static constexpr int ReadyHintId = 400, NewOrderHintId = 401, CollectedHintId = 402;

    void OnGlobalRatingChange();
    void RebuildSlotModels();
    void UpdateRedDot() const;
    bool IsAnyOrderReady() const;
    OrderSlotArchive* FindArchive(int slotId) const;
    void OpenDueSlots();
    void OpenSlot(int slotId);
    void FillDueSlots();

    void RefreshOrders(int& countToday);
    /// Its own order never comes again at once; those to avoid only when there is no other.
    void Roll(OrderSlotArchive& slot, std::vector<int> avoidedOrderIds = {});
    const std::vector<int>& OpeningOrders() const;
    const OrderInfo* TakeFixedOrder();
    const OrderInfo* DrawOrder(const std::vector<int>& excludedOrderIds) const;
    const GameLevelOrderData& Pool() const;

    void Deliver(OrderSlotModel slot, Ref<SceneObject> rewardsFlyFrom);
    void AddRatingExp(int exp);

    void OpenBubbles();
    void CloseBubbles();

    // Saved
    std::map<int, GameLevelOrderArchive> _archives; // by map
    int _freeRefreshOrderCountToday = 0;
    int _adsRefreshOrderCountToday = 0;
    int _succeedOrderCountToday = 0;
    int _readyToSpawnAdsOrderCount = 0;

    bool _isInit = false;
    std::map<GameCurrencyType, int64_t> _maxStorage;

    // Of the current map
    GameLevelOrderArchive* _board = nullptr; // none between maps
    std::vector<OrderSlotModel> _slotModels;
    std::optional<int> _videoSlotId; // whose video was asked for last
    std::multimap<int, Ref<OrderResourceBubble>> _bubbles; // by terminal
    float _tickTimer = 0;
    Subscriptions _subscriptions;
};

} // namespace AppLogic
