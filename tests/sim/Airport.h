#pragma once

#include "app/states/SimLevelSwitchState.h"
#include "config/TableManager.h"
#include "framework/messages/MessageSystem.h"
#include "platform/scene/Scenes.h"
#include "sim/SimConfig.h"
#include "sim/SimEvents.h"
#include "sim/SimManager.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/Facility.h"
#include "sim/zones/FacilityModel.h"
#include "support/TestGame.h"

#include <gmock/gmock.h>

/// The first map's places by name, and what the stories about it have in common.
namespace Airport {

using namespace AppLogic;

constexpr int Forecourt = 101, CheckIn = 102, WaitingHall = 104, PowerYard = 105, Food = 106, Coffee = 107;
constexpr int DutyFree = 108;
constexpr int BusStop = 10101, Desk1 = 10201, Desk2 = 10202, Desk3 = 10203, Seats1 = 10401, Seats2 = 10402;
constexpr int Generator = 10501, FoodCounter = 10601;

inline SimManager& TheSim()
{
    return SimManager::Instance();
}

inline DevZoneModel& Zone(int id)
{
    return TheSim().DevZoneModels().Get(id);
}

inline FacilityModel& FacilityOf(int id)
{
    return TheSim().FacilityModels().Get(id);
}

/// Whether the first object of that name below a zone or facility can be seen.
inline bool Shows(const SimObjectModel& model, std::string_view name)
{
    const SceneObject* object = model.Controller()->Object().FirstBelowNamed(name);
    if (!object)
        throw std::runtime_error("No object is named " + std::string(name));
    return object->IsActive();
}

/// Buys the next level, with a gift of its price.
inline void Buy(TestGame& game, SimObjectModel& model)
{
    for (const GameCurrencyNum& cost : model.UpgradeCost())
        game.Account().AddCurrency(cost.Type, cost.Num);
    if (!TheSim().TryUpgradeSimObject(model))
        throw std::runtime_error("The upgrade of " + std::to_string(model.Id()) + " was refused");
}

/// The three stars that the food court asks for, and power to spare.
inline void UnlockFood(TestGame& game)
{
    Buy(game, Zone(PowerYard));
    Buy(game, FacilityOf(Generator));
    Buy(game, Zone(Forecourt));
    Buy(game, Zone(CheckIn));
}

/// Kills the game one frame from now, when the saves of this frame have reached the disk.
inline void RestartSoon(TestGame& game, double secondsLater = 0)
{
    game.Step();
    game.KillAndRestart(secondsLater);
}

inline void StartTravelTo(int mapId)
{
    AppStateMachine::Instance().GoTo(
        AppStateId::SimLevelSwitchState, false, SimLevelSwitchState::StateParam::New(mapId));
}

/// A table row to change, before the launch.
template <class Row> Row& Edit(const Row& row)
{
    return const_cast<Row&>(row);
}

inline std::vector<DevZoneLevelInfo>& EditZoneLevels(int id)
{
    return Edit(TableManager::Tables().TbDevZoneUpgrade.Get(id)).LevelData;
}

/// Keeps the messages of one kind, from its making on.
template <class Event> struct Heard : std::vector<Event> {
    Subscription Ear = MessageSystem::Subscribe<Event>([this](const Event& event) { this->push_back(event); });
};

} // namespace Airport
