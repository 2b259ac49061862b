#include "sim/SimManager.h"
#include "app/utility/GameCurrencyUtility.h"
#include "config/TableManager.h"
#include "config/rows/Facilities.h"
#include "config/rows/Leaderboard.h"
#include "config/rows/Zones.h"
#include "framework/messages/MessageSystem.h"
#include "framework/time/AppTimeUtil.h"
#include "platform/core/CountUp.h"
#include "platform/core/Random.h"
#include "platform/host/Host.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"
#include "sim/SimConfig.h"
#include "sim/SimEvents.h"

#include <algorithm>
#include <cmath>

namespace AppLogic {
namespace {

constexpr int FreeNameChanges = 2;

/// A time from a save may be any bit pattern.
template <class Seconds> void RepairTime(Seconds& time)
{
    if (!std::isfinite(time) || time < 0)
        time = 0;
}

void Repair(SimLevelRecordState& clock)
{
    for (double* time : {&clock.SimTime, &clock.RealTime, &clock.LastUpdateAppNow, &clock.OfflineTime})
        RepairTime(*time);
}

void Repair(DevZoneArchive& zone, const DevZoneUpgradeInfo& upgrades)
{
    zone.Level = std::clamp(zone.Level, 0, static_cast<int>(upgrades.LevelData.size()));
    if (!IsDeclared(zone.State))
        zone.State = zone.Level > 0 ? DevZoneState::Operational : DevZoneState::Unbuilt;
    zone.NearestUpgradingStateAcceleratedCount = std::max(zone.NearestUpgradingStateAcceleratedCount, 0);
    RepairTime(zone.AcceleratedUpgrade);
    for (auto* stamp : {&zone.LastStartUpgradeTimeStamp, &zone.LastUpgradeAccelerateTimeStamp}) {
        RepairTime(*stamp);
        *stamp = std::min(*stamp, AppTimeUtil::GetNow()); // the device's clock may have been set back
    }
}

const GameCurrencyNum& RenamePrice()
{
    return TableManager::Tables().TbRankConfig->RenameConsumption;
}

} // namespace

void SimManager::Load(const GameRecord& record)
{
    const SimSystemRecord& saved = record.SimSystemRecord;
    const bool hasMap =
        saved.SimVersion != SimRecordVersion::NoVersion && SimConfig::GetLevelConfig(saved.CurrentSimLevelId);
    _targetLevelId = hasMap ? saved.CurrentSimLevelId : SimConfig::Instance().firstLevelId;
    _needExtraGlobalRating070 = saved.SimVersion == SimRecordVersion::Init || saved.NeedExtraGlobalRating070;
    _playerName = saved.playerName;
    _nameChangeCount = saved.nameChangeCount;

    _levelRecordStates = saved.SimLevelRecords;
    for (auto& [id, clock] : _levelRecordStates) {
        clock.LevelId = id;
        Repair(clock);
    }

    const Tables& tables = TableManager::Tables();
    _devZoneArchiveMap = saved.DevZoneRecords;
    for (auto& [id, zone] : _devZoneArchiveMap) {
        if (const DevZoneUpgradeInfo* upgrades = tables.TbDevZoneUpgrade.GetOrDefault(id))
            Repair(zone, *upgrades);
    }

    _facilityArchiveMap = saved.FacilityRecords;
    for (auto& [id, facility] : _facilityArchiveMap) {
        if (tables.TbFacility.GetOrDefault(id))
            facility.Level = std::max(facility.Level, 0);
    }
}

void SimManager::Save(GameRecord& record)
{
    record.SimSystemRecord = {
        .SimVersion = SimRecordVersion::Version070,
        .CurrentSimLevelId = _targetLevelId,
        .DevZoneRecords = _devZoneArchiveMap,
        .FacilityRecords = _facilityArchiveMap,
        .SimLevelRecords = _levelRecordStates,
        .playerName = _playerName.empty() ? RecordText() : RecordText(_playerName),
        .nameChangeCount = _nameChangeCount,
        .NeedExtraGlobalRating070 = _needExtraGlobalRating070,
    };
}

const std::string& SimManager::GetPlayerName()
{
    if (_playerName.empty())
        SetPlayerName(GenerateRandomName());
    return _playerName;
}

std::string SimManager::GenerateRandomName()
{
    return "Player" + std::to_string(Host::Current().Random().Int(1000, 10000));
}

bool SimManager::ChangePlayerName(std::string newPlayerName, bool isCountNum)
{
    const bool isFree = IsCanFreeChangeName();
    if (!isFree && !IsChangeCostEnough())
        return false;

    RecordTransaction transaction(ETransactionName::PlayerNameChange, /*isEssential=*/true);
    if (!isFree)
        GameCurrencyUtility::Cost(RenamePrice());
    if (isCountNum)
        CountUp(_nameChangeCount);
    SetPlayerName(std::move(newPlayerName));
    return true;
}

void SimManager::SetPlayerName(std::string name)
{
    RecordTransaction transaction(ETransactionName::PlayerNameChange, /*isEssential=*/true);
    _playerName = std::move(name);
    MessageSystem::Send(PlayerNameChangeEvent{});
}

bool SimManager::IsCanFreeChangeName() const
{
    return _nameChangeCount < FreeNameChanges;
}

bool SimManager::IsChangeCostEnough() const
{
    return GameCurrencyUtility::Check(RenamePrice());
}

} // namespace AppLogic
