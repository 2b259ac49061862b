#pragma once

#include "app/RestingRecorder.h"

namespace AppLogic {

/// The destinations that terminals fly to. At rest: no route, no bonus.
class AirRouteManager final : public RestingRecorder {
public:
    void Init() { }
    void OnSimLevelEnter() { }
    void OnSimLevelExit() { }
    void ApplyAirRouteExpEarning(int /*terminalId*/, int /*aircraftId*/) { }

    bool IsInited() const { return false; }
    int GetAirRouteSlotBonusByTerminalId(int /*terminalId*/) const { return 0; }
    int MapTicketPriceBonus() const { return 0; }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
