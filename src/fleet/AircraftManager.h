#pragma once

#include "app/RestingRecorder.h"
#include "config/enums/AircraftQualityType.h"

namespace Platform {
class Sprite;
}

namespace AppLogic {

/// The player's aircraft. At rest: the fleet is empty.
class AircraftManager final : public RestingRecorder {
public:
    void Init() { }
    void UnlockAircraft(int /*aircraftId*/) { }
    void TryTriggerGetNewAircraftUIHint() { }
    void SetHasAnyAircraftCanUpgradeRedPoint() { }

    Sprite* GetQualityIcon(AircraftQualityType) const { return nullptr; }
    int SAircraftCount() const { return 0; }
    int AAircraftCount() const { return 0; }
    int BAircraftCount() const { return 0; }
    int CAircraftCount() const { return 0; }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
