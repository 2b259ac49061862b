#include "sim/SimManager.h"
#include "config/TableManager.h"
#include "framework/messages/MessageSystem.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "sim/SimEvents.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/Facility.h"
#include "sim/zones/FacilityModel.h"

#include <algorithm>

namespace AppLogic {
namespace {

template <class Value> const Value* FindIn(const std::map<int, Value>& map, int key)
{
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

template <class Entry> std::span<const Entry> GroupIn(const std::map<int, std::vector<Entry>>& groups, int key)
{
    const std::vector<Entry>* group = FindIn(groups, key);
    return group ? std::span(*group) : std::span<const Entry>();
}

/// Binds the scene's zones or facilities to their models, in order of id. Those without a model stay as they are.
template <class Controller, class Model, class Type>
void BindControllers(int Controller::* id, const Registry<Model, Type>& models, Registry<Controller, Type>& controllers)
{
    std::vector<Controller*> inScene = Host::Current().Scenes().All<Controller>();
    std::ranges::sort(inScene, {}, id);
    for (Controller* controller : inScene) {
        if (Model* model = models.Find(controller->*id)) {
            controllers.Add(model->Id(), model->Info().Type, *controller);
            controller->Object().SetActive(true);
            controller->Init(*model);
        }
    }
}

template <class Event> void ChangeTotal(int& total, int newTotal)
{
    const int oldTotal = std::exchange(total, newTotal);
    if (newTotal != oldTotal)
        MessageSystem::Send(Event{oldTotal, newTotal});
}

} // namespace

void SimManager::RebuildSimContrastTable()
{
    const Tables& tables = TableManager::Tables();
    _simLevelDevZoneContrastMap.clear();
    for (const DevZoneInfo& zone : tables.TbDevZone.DataList())
        _simLevelDevZoneContrastMap[zone.Level].push_back(&zone);
    _devZoneFacilityContrastMap.clear();
    for (const FacilityInfo& facility : tables.TbFacility.DataList())
        _devZoneFacilityContrastMap[facility.DevZone].push_back(&facility);
}

std::span<const DevZoneInfo* const> SimManager::GetTargetLevelDevZoneInfo(int simLevelId) const
{
    return GroupIn(_simLevelDevZoneContrastMap, simLevelId);
}

std::span<const FacilityInfo* const> SimManager::FacilitiesOf(int devZoneId) const
{
    return GroupIn(_devZoneFacilityContrastMap, devZoneId);
}

std::span<DevZoneModel* const> SimManager::SwitchGroupOf(const DevZoneModel& devZoneModel) const
{
    const std::optional<int>& group = devZoneModel.Info().SwitchGroup;
    return group ? GroupIn(_devZoneSwitchMap, *group) : std::span<DevZoneModel* const>();
}

const DevZoneArchive* SimManager::GetDevZoneArchive(int devZoneId) const
{
    return FindIn(_devZoneArchiveMap, devZoneId);
}

const FacilityArchive* SimManager::GetFacilityArchive(int facilityId) const
{
    return FindIn(_facilityArchiveMap, facilityId);
}

int SimManager::SavedLevel(const DevZoneInfo& zone) const
{
    const DevZoneArchive* archive = GetDevZoneArchive(zone.Id);
    return archive ? archive->Level : zone.InitBuilt ? 1 : 0;
}

int SimManager::SavedLevel(const FacilityInfo& facility) const
{
    const FacilityArchive* archive = GetFacilityArchive(facility.Id);
    const auto maxLevel = static_cast<int>(TableManager::Tables().TbFacilityUpgrade.Get(facility.Id).LevelData.size());
    return std::min(archive ? archive->Level : facility.DefaultLevel, maxLevel);
}

DevZoneState SimManager::GetDevZoneCurrentState(int devZoneId) const
{
    const DevZoneInfo* zone = TableManager::Tables().TbDevZone.GetOrDefault(devZoneId);
    if (!zone)
        return DevZoneState::Inactive;
    if (const DevZoneArchive* archive = GetDevZoneArchive(devZoneId))
        return archive->State;
    if (!IsMeetDevZoneDependent(*zone))
        return DevZoneState::Inactive;
    return zone->InitBuilt ? DevZoneState::Operational : DevZoneState::Unbuilt;
}

bool SimManager::IsMeetDevZoneDependent(const DevZoneInfo& devZoneInfo) const
{
    return std::ranges::all_of(
        devZoneInfo.ActiveDependent_Ref, [&](const DevZoneInfo* needed) { return needed && SavedLevel(*needed) >= 1; });
}

bool SimManager::CheckDevZoneLevel(int devZoneId, int targetLevel) const
{
    const DevZoneModel* zone = _devZoneModels.Find(devZoneId);
    return zone && zone->Level() >= targetLevel;
}

int SimManager::GetTerminalZoneUnlockSimLevelScore(int terminalZoneId) const
{
    const Tables& tables = TableManager::Tables();
    const DevZoneInfo* zone = tables.TbDevZone.GetOrDefault(terminalZoneId);
    if (!zone || zone->Type != DevZoneType::Terminal)
        return -1;
    const DevZoneLevelInfo& firstLevel = tables.TbDevZoneUpgrade.Get(terminalZoneId).LevelData.at(0);
    const auto* condition = FirstOf<Condition_SimLevelScore>(firstLevel.UnlockConditions);
    return condition ? condition->TargetScore : 0;
}

void SimManager::LevelInit_DevZoneAndFacility()
{
    // The models report their figures as they are made
    _totalTip = 0;
    _maxStandCount = 0;
    BuildDevZoneAndFacilityModels();
    BuildSwitchGroups();
    BindSceneControllers();
    TryShowUnlockProcessBar();
}

void SimManager::BuildDevZoneAndFacilityModels()
{
    _devZoneModels.Clear();
    _facilityModels.Clear();
    _upgradingDevZoneModels.clear();
    _ownedModels.clear();

    const auto own = [&]<class Model>(std::unique_ptr<Model> model) -> Model& {
        return static_cast<Model&>(*_ownedModels.emplace_back(std::move(model)));
    };
    const Tables& tables = TableManager::Tables();
    for (const DevZoneInfo* zoneInfo : GetTargetLevelDevZoneInfo(_targetLevelId)) {
        auto& zone = own(std::make_unique<DevZoneModel>(*this, *zoneInfo, tables.TbDevZoneUpgrade.Get(zoneInfo->Id)));
        _devZoneModels.Add(zoneInfo->Id, zoneInfo->Type, zone);
        if (zone.IsUpgrading())
            _upgradingDevZoneModels.push_back(&zone);

        for (const FacilityInfo* info : FacilitiesOf(zoneInfo->Id)) {
            auto& facility =
                own(std::make_unique<FacilityModel>(*this, *info, tables.TbFacilityUpgrade.Get(info->Id), zone));
            _facilityModels.Add(info->Id, info->Type, facility);
            zone.AddFacility(facility);
        }
    }

    // Satisfaction and conditions look at other models, so they are only right once all are there
    for (const std::unique_ptr<SimObjectModel>& model : _ownedModels) {
        model->RefreshFinalCash();
        model->CheckAndUpdateNextLvUnlockCondition();
    }
}

void SimManager::BuildSwitchGroups()
{
    const auto numberOf = [](const DevZoneModel* zone) { return zone->Info().SwitchNumber; }; // none sorts first
    _devZoneSwitchMap.clear();
    for (DevZoneModel* zone : _devZoneModels.List()) {
        if (!zone->Info().SwitchGroup)
            continue;
        std::vector<DevZoneModel*>& group = _devZoneSwitchMap[*zone->Info().SwitchGroup];
        group.insert(std::ranges::upper_bound(group, numberOf(zone), {}, numberOf), zone);
    }
}

void SimManager::BindSceneControllers()
{
    _devZoneControllers.Clear();
    _facilityControllers.Clear();
    BindControllers(&DevZone::DevZoneId, _devZoneModels, _devZoneControllers);
    BindControllers(&Facility::FacilityId, _facilityModels, _facilityControllers);
}

void SimManager::OnLeaveLevel_DevZoneAndFacility()
{
    // Announced, since a next map without power has no change of its own to tell the top bar
    ChangeTotal<TotalPowerGenerationUpdateEvent>(_totalPowerGeneration, 0);
    ChangeTotal<TotalElectricityConsumptionUpdateEvent>(_totalElectricityConsumption, 0);
    UpdateSurplusElectricity();
    CloseUnlockProcessBar();
}

void SimManager::OnUpdatePowerGeneration(int oldValue, int newValue)
{
    ChangeTotal<TotalPowerGenerationUpdateEvent>(_totalPowerGeneration, _totalPowerGeneration + newValue - oldValue);
    UpdateSurplusElectricity();
}

void SimManager::OnUpdateElectricityConsumption(int oldValue, int newValue)
{
    ChangeTotal<TotalElectricityConsumptionUpdateEvent>(
        _totalElectricityConsumption, _totalElectricityConsumption + newValue - oldValue);
    UpdateSurplusElectricity();
}

void SimManager::UpdateSurplusElectricity()
{
    ChangeTotal<SurplusElectricityUpdateEvent>(
        _surplusElectricity, std::max(0, _totalPowerGeneration - _totalElectricityConsumption));
}

} // namespace AppLogic
