#pragma once

#include "crowd/roads/RoadNetworkAgent.h"
#include "platform/graphics/WorldEffect.h"
#include <string_view>
#include <vector>

namespace Platform {
class Template;
}

namespace AppLogic {

/// Where a passenger steps out of a vehicle.
class VehicleSpawnLocation final : public Component { };

/// A car or bus on the road. It lives on its pooled model, so a `Ref` to it goes dead with the despawn.
class Vehicle final : public Component {
public:
    static Vehicle& New(const Template& model, float speed, Waypoint& start, std::string_view vehicleName = {});
    static void DespawnAll();
    static const std::vector<Vehicle*>& AllVehicleList();

    void Despawn(); // does nothing when it isn't live
    RoadNetworkAgent& Agent() const;
    const std::vector<VehicleSpawnLocation*>& SpawnLocationList() const { return _spawnLocationList; }
    void SetCarSmokeActive(bool isActive);

protected:
    void Created() override;
    void Disabled() override;

private:
    std::string _modelName;
    std::vector<VehicleSpawnLocation*> _spawnLocationList;
    std::vector<WorldEffect*> _allCarSmoke;
    bool _isCarSmokeActive = false;
};

} // namespace AppLogic
