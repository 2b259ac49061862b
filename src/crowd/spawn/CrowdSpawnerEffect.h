/*
 * Gives a spawner one interface for its waves, with a shared count of expected and pending
 * passengers, and the simplest wave, which ends when none is pending.
 */
#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

namespace AppLogic {

class CrowdSpawner;

/// Carries out one wave of passengers for a spawner.
class CrowdSpawnerEffect : public Component {
public:
    // Having no pending passengers isn't enough for each kind of wave: one that comes by vehicle
    // lasts until the vehicle is gone.
    virtual bool IsDone() const = 0;
    virtual void Tick(double deltaTime) = 0;

    int PendingCustomerCount() const { return _pendingCustomerCount; }
    int ExpectedCustomerCount() const { return _expectedCustomerCount; }
    // Includes passengers forgone at the crowd limit: with 5 expected and 3 pending it gives 2,
    // even if nobody appeared.
    int SpawnedCustomerCount() const { return _expectedCustomerCount - _pendingCustomerCount; }

protected:
    void Init(CrowdSpawner& owner, int spawnCount);

    Ref<CrowdSpawner> _owner;
    int _expectedCustomerCount = 0;
    int _pendingCustomerCount = 0;
};

/// Releases its passengers at the spawner, one by one.
class CrowdSpawnerEffect_IntervalSpawn final : public CrowdSpawnerEffect {
public:
    struct Config {
        int CustomerCount = 5; // of a wave
        bool IsVIP = false;
        Vec2 IntervalRange{0.3f, 1}; // seconds

        template <class F> void Fields(F& f) { FIELDS(f, CustomerCount, IsVIP, IntervalRange); }
    };

    void Init(CrowdSpawner& owner, int spawnCount, const Config& config);

    bool IsDone() const override { return _pendingCustomerCount < 1; }
    void Tick(double deltaTime) override;

private:
    Config _config;
    double _spawnCountdown = 0;
};

} // namespace AppLogic
