/*
 * Runs a wave that arrives by road. Init puts a random model of the configured type at the start
 * point and sends it to the drop-off point, where a callback switches the state to Spawning. From
 * then on Tick uses up one passenger after each gap, and when none is pending DriveOff sends the
 * vehicle to the end point, where it despawns. The wave is done when its vehicle is gone, whatever
 * the state says.
 */
#include "crowd/spawn/CrowdSpawnerEffect_Vehicle.h"
#include "crowd/Chance.h"
#include "crowd/CrowdManager.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/spawn/CrowdSpawner.h"
#include "framework/utility/ListExtensions.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"
#include "platform/tasks/Waits.h"
#include "sim/SimConfig.h"

namespace AppLogic {

int CrowdSpawnerEffect_Vehicle::Config::CustomerCountPerWave(int customerFlow, int cycleSeconds) const
{
    // With a flow of 30, a cycle of 60 seconds and a departure every 20, there are 3 waves of 10;
    // a flow of 31 gives 10.33 and so 11. Narrowing to float before rounding up drops tiny errors
    // of the division, which could otherwise add a passenger.
    const double wavesInACycle = cycleSeconds / static_cast<double>(DepartureInterval);
    return static_cast<int>(std::ceil(static_cast<float>(customerFlow / wavesInACycle)));
}

const std::vector<AssetLink<Template>>& CrowdSpawnerEffect_Vehicle::ModelsOf(VehicleType type)
{
    const CrowdConfig& config = CrowdConfig::Current();
    switch (type) {
    case VehicleType::PrivateCar:
        return config.CrowdSpawnerEffect_PrivateCarConfigList;
    case VehicleType::Taxi:
        return config.CrowdSpawnerEffect_TaxiConfigList;
    case VehicleType::Bus:
        return config.CrowdSpawnerEffect_BusConfigList;
    case VehicleType::VICar:
        return config.CrowdSpawnerEffect_VICarConfigList;
    }
    throw std::out_of_range("There is no such type of vehicle");
}

/// Three passengers take their time; nine or more hurry.
float CrowdSpawnerEffect_Vehicle::CrowdSpawnIntervalBase(int spawnCount)
{
    const Vec2 gaps = CrowdConfig::Current().CrowdSpawningInterval_vehicle;
    // Three or fewer give gaps.y, nine or more gaps.x; six give (6 - 3) / 6 = 0.5, halfway between
    // them.
    return std::lerp(gaps.y, gaps.x, Clamp01(static_cast<float>(spawnCount - 3) / 6));
}

void CrowdSpawnerEffect_Vehicle::Init(CrowdSpawner& owner, int spawnCount, const Config& config, Cast cast)
{
    CrowdSpawnerEffect::Init(owner, spawnCount);
    _config = config;
    _cast = std::move(cast);
    _state = State::Moving;
    _lastSpawnActor.Reset();

    _vehicle = AppLogic::Vehicle::New(*RandomElement(ModelsOf(config.Type)),
        CrowdConfig::Current().CrowdSpawnerEffect_CarSpeed, *config.StartPoint, _cast.VehicleName);
    // Without a drop-off point the state never becomes Spawning, so the vehicle only drives
    // through and its passengers stay pending.
    if (!config.CustomerDropOffPoint)
        return DriveOff();
    _vehicle->Agent().SetDestinationAndSetOff(*config.CustomerDropOffPoint, [this] {
        _state = State::Spawning;
        _spawnCountdown = 0;
    });
}

void CrowdSpawnerEffect_Vehicle::Tick(double deltaTime)
{
    if (IsDone())
        return;
    // A vehicle held up on its way stays Moving but has no speed, so it doesn't smoke.
    _vehicle->SetCarSmokeActive(_state == State::Moving && _vehicle->Agent().CurrActualSpeed() > 0);
    if (_state != State::Spawning || (_spawnCountdown -= deltaTime) > 0)
        return;

    // The gap rests on the expected count, so it doesn't change its range as the wave empties. It
    // also follows the last passenger: the vehicle waits once more before it leaves.
    _spawnCountdown = CrowdSpawnIntervalBase(_expectedCustomerCount) + RandomIn({0, 1});
    if (_pendingCustomerCount < 1)
        return DriveOff();
    if (std::ssize(CrowdActor::AllActorList()) < SimConfig::Instance().CrowdMaxCount)
        ReleasePassenger();
    if (_config.ParticleCrowdSpawn)
        _config.ParticleCrowdSpawn->Play();
    // Must come after ReleasePassenger, which takes the spawned count as this passenger's number
    // from 0. Counting earlier would skip the first customer's name and the first specific id.
    --_pendingCustomerCount;
}

void CrowdSpawnerEffect_Vehicle::DriveOff()
{
    _state = State::Moving;
    _vehicle->Agent().SetDestinationAndSetOff(*_config.EndPoint, [this] { _vehicle->Despawn(); });
}

void CrowdSpawnerEffect_Vehicle::ReleasePassenger()
{
    const int number = SpawnedCustomerCount();
    // With the ids {7, 9}, passenger 0 is of kind 7, passenger 1 of kind 9, and later ones are
    // drawn at random.
    const int kind = IsInRange(_cast.SpecificActorIds, number) ? _cast.SpecificActorIds[number]
                                                               : CrowdManager::RandomCrowdActorId(_config.IsVIP);
    const auto& doors = _vehicle->SpawnLocationList();
    const SceneObject& place = doors.empty() ? _owner->Object() : RandomElement(doors)->Object();
    _lastSpawnActor = CrowdActor::Spawn(kind, place.Position(), place.Rotation(), /*forceDisableLuggage=*/false,
        number == 0 ? _cast.FirstCustomerName : "");
    _owner->OnSpawn(*_lastSpawnActor);
}

CrowdActor* CrowdSpawnerEffect_Vehicle::LastSpawnActor() const
{
    return _lastSpawnActor.Get();
}

/// It counts releases, since a passenger whom the graph refuses is gone at once.
Task<> CrowdSpawnerEffect_Vehicle::OpeningGuide_WaitForTheFirstActorSpawn()
{
    _lastSpawnActor.Reset();
    // The wave can vanish between two frames, so the loop tests this reference before it reads the
    // count.
    const Ref<CrowdSpawnerEffect_Vehicle> wave = this;
    const int released = SpawnedCustomerCount();
    while (wave && !wave->IsDone() && wave->SpawnedCustomerCount() == released)
        co_await NextFrame();
}

void CrowdSpawnerEffect_Vehicle::Disabled()
{
    if (_vehicle)
        _vehicle->Despawn();
}

} // namespace AppLogic
