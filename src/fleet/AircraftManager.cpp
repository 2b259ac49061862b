/*
 * Keeps the account's aircraft in two forms: a model for each table row, built by Init, and an
 * archive for each saved or unlocked id, which Load and Save exchange with the game record.
 * Queries for rank, level or specialty go through FindArchive, and give zero, false or null for an
 * aircraft that isn't owned. The lists and counts of owned aircraft read the models' IsUnlocked
 * instead, so a change of ownership must reach both forms.
 */
#include "fleet/AircraftManager.h"

#include "app/account/AccountConfig.h"
#include "config/TableManager.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"

#include <algorithm>
#include <utility>

namespace AppLogic {

// Brings a saved record into range: negative numbers become 0, missing levels stay 0 and surplus
// ones are ignored. Saved levels of {4, -1} load as 4, 0, 0.
static AircraftArchive ArchiveOf(const AircraftRecord& record)
{
    AircraftArchive archive{
        .Id = record.Id, .Rank = std::max(record.Rank, 0), .NeverCheckByPlayer = record.NeverCheckByPlayer};
    auto& levels = archive.EquipmentLevels.Values;
    for (size_t i = 0; i < std::min(levels.size(), record.EquipmentsLevelList.size()); ++i)
        levels[i] = std::max(record.EquipmentsLevelList[i], 0);
    // Anything below 1 means no specialty, which RecordOf writes as 0.
    if (record.CurrentSpecialtyId >= 1)
        archive.CurrentSpecialtyId = record.CurrentSpecialtyId;
    return archive;
}

static AircraftRecord RecordOf(const AircraftArchive& archive)
{
    const auto& levels = archive.EquipmentLevels.Values;
    return {.Id = archive.Id,
        .Rank = archive.Rank,
        .EquipmentsLevelList = std::vector(levels.begin(), levels.end()),
        .NeverCheckByPlayer = archive.NeverCheckByPlayer,
        .CurrentSpecialtyId = archive.CurrentSpecialtyId.value_or(0)};
}

void AircraftManager::Load(const GameRecord& record)
{
    _aircraftArchiveList.clear();
    for (const AircraftRecord& saved : record.AircraftSystemRecord.AircraftRecords) {
        // The first record of an id wins and later duplicates are dropped. Ids without a table row
        // are kept here, and FindArchive hides them.
        if (std::ranges::find(_aircraftArchiveList, saved.Id, &AircraftArchive::Id) == _aircraftArchiveList.end())
            _aircraftArchiveList.push_back(ArchiveOf(saved));
    }
}

void AircraftManager::Save(GameRecord& record)
{
    // Writes the archives without a table row too, so progress isn't lost while its row is absent.
    std::vector<AircraftRecord> records;
    std::ranges::transform(_aircraftArchiveList, std::back_inserter(records), RecordOf);
    record.AircraftSystemRecord = {AircraftRecordVersion::Init, std::move(records)};
}

void AircraftManager::Init()
{
    // The list points into a deque, which leaves its elements in place as it grows at the end; a
    // vector could move them and leave the pointers dangling. Nothing is cleared first, so a
    // second call would list each aircraft twice.
    for (const AircraftInfo& info : TableManager::Tables().TbAircraft.DataList())
        _aircraftModelList.push_back(&_models.emplace_back(info));
    SetHasAnyAircraftCanUpgradeRedPoint();
    AddDebugPanel();

    // There is no map yet, without which nothing is saved: entering it saves these.
    RecordTransaction transaction(ETransactionName::AircraftUnlock, /*isEssential=*/false);
    // A default id that has no model is passed over.
    for (const int aircraftId : AccountConfig::Instance().DefaultUnlockAircraftIdList) {
        if (GetAircraftModel(aircraftId))
            UnlockAircraft(aircraftId);
    }
}

AircraftModel* AircraftManager::GetAircraftModel(int aircraftId) const
{
    const auto found = std::ranges::find(_aircraftModelList, aircraftId, &AircraftModel::Id);
    return found == _aircraftModelList.end() ? nullptr : *found;
}

void AircraftManager::GetAircraftCurrentHave(std::vector<AircraftModel*>& list) const
{
    // Replaces what the caller's list held, so one list can be used again and again.
    list.clear();
    std::ranges::copy_if(_aircraftModelList, std::back_inserter(list), &AircraftModel::IsUnlocked);
}

void AircraftManager::GetVudaAircraftAtCurrentLevel(std::vector<AircraftModel*>& list) const
{
    GetAircraftCurrentHave(list);
    std::erase_if(list, [](const AircraftModel* aircraft) { return aircraft->AssignedTerminalId.has_value(); });
}

AircraftComparer AircraftManager::GetComparer(AircraftModelSortType sortType)
{
    // The sort type's value is the index, so this order must match its enumeration; a value beyond
    // the end throws.
    constexpr std::array comparers{AircraftComparerQuality, AircraftComparerLevel, AircraftComparerRank};
    return comparers.at(static_cast<size_t>(sortType));
}

const AircraftArchive* AircraftManager::FindArchive(int aircraftId) const
{
    const auto found = std::ranges::find(_aircraftArchiveList, aircraftId, &AircraftArchive::Id);
    // An archive alone doesn't make an aircraft owned: its id must also have a row in the table.
    if (found == _aircraftArchiveList.end() || !TableManager::Tables().TbAircraft.GetOrDefault(aircraftId))
        return nullptr;
    return &*found;
}

AircraftArchive* AircraftManager::FindArchive(int aircraftId)
{
    // Casting const away is allowed, as this overload runs only on a manager that isn't const.
    return const_cast<AircraftArchive*>(std::as_const(*this).FindArchive(aircraftId));
}

int AircraftManager::GetRank(int aircraftId) const
{
    const AircraftArchive* archive = FindArchive(aircraftId);
    return archive ? archive->Rank : 0;
}

int AircraftManager::GetEquipmentLevel(int aircraftId, AircraftEquipmentType equipmentType) const
{
    const AircraftArchive* archive = FindArchive(aircraftId);
    return archive ? archive->EquipmentLevels[equipmentType] : 0;
}

bool AircraftManager::GetAircraftIsNeverCheck(int aircraftId) const
{
    const AircraftArchive* archive = FindArchive(aircraftId);
    return archive && archive->NeverCheckByPlayer;
}

const AircraftSpecialtyData* AircraftManager::GetAircraftSpecialty(int aircraftId) const
{
    const AircraftArchive* archive = FindArchive(aircraftId);
    // Null can mean an aircraft that isn't owned, one without a specialty, or a specialty id that
    // has no row.
    return archive && archive->CurrentSpecialtyId ? GetAircraftSpecialtyData(*archive->CurrentSpecialtyId) : nullptr;
}

const AircraftSpecialtyData* AircraftManager::GetAircraftSpecialtyData(int specialtyId)
{
    return TableManager::Tables().TbAircraftSpecialty.GetOrDefault(specialtyId);
}

int AircraftManager::GetMaxRank(AircraftQualityType quality)
{
    const AircraftQualityData* ladder = TableManager::Tables().TbAircraftUpgrade.GetOrDefault(quality);
    // Ranks count from 0, so a ladder of 5 rows ends at rank 4. An empty one gives 0 rather than
    // -1.
    return ladder ? std::max(static_cast<int>(ladder->RankDatas.size()) - 1, 0) : 0;
}

int AircraftManager::GetMaxEquipmentLevel(int aircraftId, AircraftEquipmentType equipmentType) const
{
    const AircraftModel* aircraft = GetAircraftModel(aircraftId);
    // Taking the last rank of an empty ladder would be undefined, so it gives 0 like an unknown
    // aircraft.
    if (!aircraft || aircraft->QualityData.RankDatas.empty())
        return 0;
    return CapsOf(aircraft->QualityData.RankDatas.back())[equipmentType];
}

GameCurrencyNum AircraftManager::ChangeSpecialtyCost()
{
    return TableManager::Tables().TbAircraftSystemConfig->ChangeSpecialtyCost;
}

int AircraftManager::UnlockedAircraftCount() const
{
    // Goes by the models, so a saved id without a table row isn't counted.
    return static_cast<int>(std::ranges::count_if(_models, &AircraftModel::IsUnlocked));
}

int AircraftManager::CountOwned(AircraftQualityType quality) const
{
    return static_cast<int>(std::ranges::count_if(_models,
        [&](const AircraftModel& aircraft) { return aircraft.IsUnlocked && aircraft.QualityType() == quality; }));
}

} // namespace AppLogic
