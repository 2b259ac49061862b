#pragma once

#include "app/Prelude.h"
#include "records/IRecorderHandler.h"

namespace AppLogic {

/// With every activation, and when the boost ends.
struct DoubleIncomeActiveStateChangeEvent {
    bool IsActive = false;
    int ActivationCount = 0;
    int AdsActivationCount = 0;
    bool IsNormalToActive = false;
    bool PageNeedAnim = false;
};

/// The income multiplier that videos keep running. Each one earns a point, and with all points it triples.
class DoubleIncomeManager final : public IRecorderHandler {
public:
    void Init();
    void Tick();
    void SetTipHandState() const;
    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;

    bool IsUnlock() const;
    bool IsActive() const { return BuffActiveTime() > 0; }
    float BuffFactor() const;
    double BuffEndTime() const { return _buffEndTime; } // Unix seconds
    double BuffActiveTime() const; // seconds left
    int ProcessPointCount() const { return _processPointCount; }
    bool HasAllProcessPoints() const;
    int NextDuration() const; // seconds
    bool TakesMoreTime() const;

    /// Asks for the video; its reward may come later, and always counts.
    void TryActivate();

private:
    void Activate(bool isForAVideo);
    void EndIfOver();
    void Announce(bool isNormalToActive, bool pageNeedAnim) const;

    double _buffEndTime = 0;
    int _activationCount = 0;
    int _adsActivationCount = 0;
    int _processPointCount = 0;
    bool _wasActive = false;
    float _tickTimer = 0;
};

} // namespace AppLogic
