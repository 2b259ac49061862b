#pragma once

#include "app/RestingRecorder.h"

namespace AppLogic {

/// The boosts that a video pays for. At rest: none is offered.
class GameAdditionalFeatureManager final : public RestingRecorder {
public:
    void Init() { }
    void Update() { }
    void ResetOnDayPass() { }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
