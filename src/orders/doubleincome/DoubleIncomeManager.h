#pragma once

#include "app/RestingRecorder.h"

namespace AppLogic {

struct DoubleIncomeActiveStateChangeEvent {
    bool IsActive = false;
    int ActivationCount = 0;
    int AdsActivationCount = 0;
    bool IsNormalToActive = false;
    bool PageNeedAnim = false;
};

/// The timed income multiplier. At rest: locked and never active.
class DoubleIncomeManager final : public RestingRecorder {
public:
    void Init() { }
    void Tick() { }
    void SetTipHandState() { }

    bool IsUnlock() const { return false; }
    bool IsActive() const { return false; }
    float BuffFactor() const { return 1; }
    double BuffEndTime() const { return 0; } // Unix seconds
    double BuffActiveTime() const { return 0; } // seconds left

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
