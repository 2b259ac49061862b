/*
 * Puts pooled models on the road as vehicles and keeps a list of the live ones. New dresses a
 * model for its trip and lists it; Despawn gives the object back to its pool, and Disabled strikes
 * it off the list.
 */
#include "crowd/spawn/Vehicle.h"
#include "platform/core/RunState.h"
#include "platform/host/Host.h"
#include "platform/scene/Pools.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"

namespace AppLogic {
namespace {

struct Traffic {
    Link<SceneObject> Container;
    std::vector<Vehicle*> Vehicles;
};

} // namespace

Vehicle& Vehicle::New(const Template& model, float speed, Waypoint& start, std::string_view vehicleName)
{
    Traffic& traffic = RunState<Traffic>();
    if (!traffic.Container) {
        traffic.Container = Host::Current().Scenes().Make("VehicleContainer");
        Host::Current().Scenes().KeepAlive(*traffic.Container);
    }
    Vehicle& vehicle = Host::Current().Pools().Take(model, traffic.Container.Get()).GetOrAdd<Vehicle>();
    // A reused object may still bear the name of an earlier trip, so without a new one it gets its
    // model's name back.
    vehicle.Object().SetName(vehicleName.empty() ? vehicle._modelName : std::string(vehicleName));
    vehicle.SetCarSmokeActive(false);
    vehicle.Agent().Init(start, speed);
    traffic.Vehicles.push_back(&vehicle);
    return vehicle;
}

void Vehicle::Created()
{
    // Read before New renames the object, since New falls back on it.
    _modelName = Object().Name();
    _spawnLocationList = Object().AllBelow<VehicleSpawnLocation>();
    _allCarSmoke = Object().AllBelow<WorldEffect>();
    std::erase_if(_allCarSmoke, [](const WorldEffect* effect) { return effect->Object().Name() != "FX_CarSmoke"; });
}

void Vehicle::Disabled()
{
    std::erase(RunState<Traffic>().Vehicles, this);
}

void Vehicle::Despawn()
{
    Host::Current().Pools().GiveBack(Object());
}

void Vehicle::DespawnAll()
{
    // Relies on Disabled having shortened the list by the time Despawn returns; otherwise the loop
    // wouldn't end.
    while (!AllVehicleList().empty())
        AllVehicleList().back()->Despawn();
}

const std::vector<Vehicle*>& Vehicle::AllVehicleList()
{
    return RunState<Traffic>().Vehicles;
}

RoadNetworkAgent& Vehicle::Agent() const
{
    return *Object().Get<RoadNetworkAgent>();
}

void Vehicle::SetCarSmokeActive(bool isActive)
{
    // Stores the new state and compares the old one, so a wave can call this on every tick and the
    // effects are touched only on a change.
    if (std::exchange(_isCarSmokeActive, isActive) == isActive)
        return;
    for (WorldEffect* smoke : _allCarSmoke)
        isActive ? smoke->Play() : smoke->Stop();
}

} // namespace AppLogic
