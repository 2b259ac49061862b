#pragma once

#include "crowd/spawn/CrowdSpawnerEffect_Vehicle.h"
#include "framework/messages/Listening.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/Facility.h"

#include <functional>
#include <string>
#include <vector>

namespace AppLogic {

class CrowdActor;

NAMED_ENUM(CrowdSpawnMethod, int, SpawnedByFacility, SpawnedByAd, SpawnedByPassword);
NAMED_ENUM(CrowdSpawnerEffectType, int, SpawnCrowdDirect, Vehicle);
NAMED_ENUM(CrowdSpawnerUnlockConditionType, int, DevZoneLevel);

struct CrowdSpawnerUnlockCondition {
    CrowdSpawnerUnlockConditionType Type{};
    Link<AppLogic::DevZone> DevZone;
    int DevZoneLevel = 0; // at least

    template <class F> void Fields(F& f) { FIELDS(f, Type, DevZone, DevZoneLevel); }
};

/// Asks the spawners with this trigger key for one wave each.
struct SpawnByPasswordEvent {
    std::string Password;
    int CrowdNum = 0;
    std::string VehicleName{}, FirstCustomerName{};
};

/// Asks the spawners that ads set off for one wave each.
struct SpawnAdCrowd {
    int CrowdNum = 0;
};

/// Asks locked spawners to test their conditions again.
struct ConditionUpdateEvent { };

/// Sends waves of passengers into the crowd-flow graph: as many as its facility brings, or when a message asks.
/// The spawners of one facility form a group, whose first runs the clock for all.
class CrowdSpawner final : public Listening<Component> {
public:
    CrowdSpawnMethod SpawnMethod = CrowdSpawnMethod::SpawnedByFacility;
    OptionalLink<Facility> OwnerFacility;
    std::vector<CrowdSpawnerUnlockCondition> UnlockConditions;
    std::string CrowdSpawnPassword; // the trigger key
    std::string TransitStateId; // the node at which its passengers enter
    CrowdSpawnerEffect_IntervalSpawn::Config SpawnEffect_IntervalSpawn_Config;
    CrowdSpawnerEffect_Vehicle::Config SpawnEffect_Vehicle_Config;
    CrowdSpawnerEffectType SpawnEffectType{};

    std::function<void(CrowdActor&)> OnSpawnEvent; // hears of each passenger that stays

    template <class F> void Fields(F& f)
    {
        f("spawnMethod", SpawnMethod);
        f("ownerFacility", OwnerFacility);
        FIELDS(f, UnlockConditions);
        f("crowdSpawnPassword", CrowdSpawnPassword);
        FIELDS(f, TransitStateId, SpawnEffect_IntervalSpawn_Config, SpawnEffect_Vehicle_Config, SpawnEffectType);
    }

    void Init(); // on entering the map
    void UnInit(); // on leaving it
    /// Takes the real seconds by which the map's clock has advanced.
    void Tick(double deltaSimTime);

    void SpawnOneWave(int spawnCount, std::string vehicleName = {}, std::string firstCustomerName = {});
    /// Throws unless it is active and sends vehicles.
    CrowdSpawnerEffect_Vehicle& SpecialSpawn_OpeningGuide(
        int spawnCount, std::string firstActorName, std::vector<int> specificActorIds);
    /// Hands a new passenger to the graph. One that the graph refuses is despawned.
    void OnSpawn(CrowdActor& actor);

    bool IsUnlocked() const { return _isUnlocked; }
    bool IsGroupFirst() const { return _isGroupFirst; }
    int CustomerFlow() const { return _customerFlow; } // passengers in a spawn cycle
    int CustomerCountPerWave() const;
    bool SendsVehicles() const { return SpawnEffectType == CrowdSpawnerEffectType::Vehicle; }
    double SpawnInterval() const { return _spawnInterval; }
    double SpawnCountdown() const { return _nextWaveTimer; }
    const std::vector<Ref<CrowdSpawnerEffect>>& EffectList() const { return _effectList; } // the waves under way

protected:
    void Enabled() override;

private:
    bool IsInGroupOf(const CrowdSpawner& other) const;
    void TrySetSpawnerGroupFirst();
    void TryUnlocked();
    int OwnerCustomerFlow() const;
    void CalculateCustomerWaveData();
    void OnDevZoneUpgrade();
    void OnSpawnAdCrowd(const SpawnAdCrowd& message);
    void TickWaveClock(double deltaTime);
    void TickEffects();
    CrowdSpawnerEffect_Vehicle& SendVehicle(int spawnCount, CrowdSpawnerEffect_Vehicle::Cast cast);

    bool _isUnlocked = false;
    bool _isGroupFirst = false;
    int _customerFlow = 0;
    double _spawnInterval = 0;
    double _nextWaveTimer = 0;
    std::vector<Ref<CrowdSpawnerEffect>> _effectList;
    std::vector<Subscription> _whileOnMap;
};

} // namespace AppLogic
