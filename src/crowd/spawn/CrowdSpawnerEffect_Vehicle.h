#pragma once

#include "crowd/spawn/CrowdSpawnerEffect.h"
#include "crowd/spawn/Vehicle.h"
#include "platform/tasks/Task.h"

namespace AppLogic {

class CrowdActor;

NAMED_ENUM(VehicleType, int, PrivateCar, Taxi, Bus, VICar);

/// Brings its passengers by road: drives up, lets them out one by one, and drives off.
class CrowdSpawnerEffect_Vehicle final : public CrowdSpawnerEffect {
public:
    enum class State { Moving, Spawning, Done };

    struct Config {
        VehicleType Type{};
        float DepartureInterval = 20; // seconds
        bool IsVIP = false;
        OptionalLink<WorldEffect> ParticleCrowdSpawn;
        OptionalLink<Waypoint> StartPoint, CustomerDropOffPoint, EndPoint;

        int CustomerCountPerWave(int customerFlow, int cycleSeconds) const; // rounded up

        template <class F> void Fields(F& f)
        {
            FIELDS(f, Type, DepartureInterval, IsVIP, ParticleCrowdSpawn, StartPoint, CustomerDropOffPoint, EndPoint);
        }
    };

    /// What a guide needs in order to find a wave again.
    struct Cast {
        std::string VehicleName, FirstCustomerName;
        std::vector<int> SpecificActorIds; // the kinds of the first passengers
    };

    static const std::vector<AssetLink<Template>>& ModelsOf(VehicleType type);
    /// The least seconds between two passengers of such a wave; up to one more is drawn.
    static float CrowdSpawnIntervalBase(int spawnCount);

    void Init(CrowdSpawner& owner, int spawnCount, const Config& config, Cast cast);

    bool IsDone() const override { return !_vehicle; }
    void Tick(double deltaTime) override;

    State CurrState() const { return IsDone() ? State::Done : _state; }
    AppLogic::Vehicle* Vehicle() const { return _vehicle.Get(); }
    CrowdActor* LastSpawnActor() const;
    /// Ends when the next passenger has been let out, or the wave is over.
    Task<> OpeningGuide_WaitForTheFirstActorSpawn();

protected:
    void Disabled() override; // takes its vehicle off the road

private:
    void DriveOff();
    void ReleasePassenger();

    Config _config;
    Cast _cast;
    Ref<AppLogic::Vehicle> _vehicle;
    State _state = State::Moving;
    double _spawnCountdown = 0;
    Ref<CrowdActor> _lastSpawnActor;
};

} // namespace AppLogic
