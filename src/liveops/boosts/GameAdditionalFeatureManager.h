#pragma once

#include "app/RestingRecorder.h"

namespace AppLogic {

enum class GameAdditionalFeatureId { ShopExtraCash = 5 };

struct GameAdditionalFeatureCoolDownEvent {
    GameAdditionalFeatureId FeatureId{};
};

struct GameAdditionalFeatureTriggerEvent {
    GameAdditionalFeatureId FeatureId{};
};

/// The boosts that a video pays for. At rest: none is offered.
class GameAdditionalFeatureManager final : public RestingRecorder {
public:
    void Init() { }
    void Update() { }
    void ResetOnDayPass() { }
    void SetReadyForce() { } // of extra cash
    bool TriggerFeature(GameAdditionalFeatureId) { return false; }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
