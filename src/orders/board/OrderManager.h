#pragma once

#include "app/RestingRecorder.h"
#include "config/enums/CurrencyEnums.h"

namespace AppLogic {

class AircraftModel;
class AirportTerminalZone;

/// The order board. At rest: locked.
class OrderManager final : public RestingRecorder {
public:
    void Init() { }
    void Update() { }
    void EnterSimLevel() { }
    void ExitSimLevel() { }
    void ResetOnDayPass() { }
    void OnOrderRevenueBuffAcquire() { }
    void EvaluateOrderResourceMaxStorage() { }
    void SpawnOrderResource(int /*terminalId*/, int /*howMany*/) { }
    void SpawnOrderResource(int /*mapId*/, int /*terminalId*/, int /*howMany*/) { }
    void SpawnOrderResourceAircraftAction(AirportTerminalZone&, const AircraftModel&) { }
    void RefreshOrderResBubble(int /*terminalId*/) { }

    bool CollectOrderResourceFromTerminalStorage(int /*terminalId*/, GameCurrencyType) { return true; }
    int GetTerminalStorageByCurrencyType(int /*terminalId*/, GameCurrencyType) const { return 0; }
    int GetTerminalMaxStorageByCurrencyType(int /*terminalId*/, GameCurrencyType) const { return 0; }
    bool IsUnlock() const { return false; }
    int CurrentSimLevelOrderRating() const { return 0; }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
