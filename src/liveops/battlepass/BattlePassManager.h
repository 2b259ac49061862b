#pragma once

#include "app/RestingRecorder.h"
#include "platform/scene/Component.h"

namespace AppLogic {

class AircraftAction;
class BattlePassStar;

/// The season pass of each map. At rest: locked, and no star drops.
class BattlePassManager final : public RestingRecorder {
public:
    void Init() { }
    void Tick(float /*frameTime*/) { }
    void OnEnterSimLevel(int /*mapId*/, int /*globalRating*/) { }
    void DespawnAllStar() { }
    void TrySpawnStar(Component& /*zoneOrFacility*/) { }
    void TutorialTrySpawnStar(int /*devZoneId*/) { }
    void TrySpawnStar(const AircraftAction&) { }
    void OnStarClicked(BattlePassStar&) { }
    void UnlockCurrBattlePassPremium(int /*mapId*/) { }
    void UnlockCurrBattlePassLuxury(int /*mapId*/) { }

    bool IsUnlock() const { return false; }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
