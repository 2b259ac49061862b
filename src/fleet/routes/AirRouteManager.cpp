/*
 * Keeps exp, levels, unlocked regions and slot choices in two archives, by map id and by location
 * id, and mirrors them into the linked models. Load and Save move the archives from and to the
 * game record. SwitchOn takes the models and derives their state from the archives and the config
 * tables; Load doesn't touch the models, so it has to run before that. A change goes into the
 * archive first, and the models' Update methods then pull it back through the getters here.
 * Flights reach a location by terminal id through _slotsByTerminal.
 */
#include "fleet/routes/AirRouteManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/ads/AdEventManager.h"
#include "app/utility/GameCurrencyUtility.h"
#include "config/TableManager.h"
#include "fleet/AircraftManager.h"
#include "fleet/routes/AirRouteLocationPages.h"
#include "framework/messages/MessageSystem.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"
#include "sim/SimManager.h"
#include "ui/pages/UIManager.h"

#include <algorithm>
#include <ranges>

namespace AppLogic {
namespace {

// Points into the map itself, so a write through it changes the stored entry.
auto* Find(auto& byId, int id)
{
    const auto entry = byId.find(id);
    return entry == byId.end() ? nullptr : &entry->second;
}

// A level is an index into LevelInfoList: five rows give levels 0 to 4. An empty list gives 0
// rather than -1.
int TopLevelOf(const AirRouteLocationInfo& location)
{
    return std::max(static_cast<int>(location.LevelInfoList.size()) - 1, 0);
}

bool IsRatingReached(const AirRouteRegionInfo& region)
{
    return App::Instance().AccountManager().GlobalRating() >= region.UnlockSimLevelScore;
}

} // namespace

void AirRouteManager::SwitchOn(AirRouteModels models)
{
    _models = std::move(models);
    // The current map and _slotsByTerminal point into _models, so both are derived anew whenever
    // the models are replaced.
    _currentMapModel = Find(_models.Maps, CurrentAirRouteMapId());
    _slotsByTerminal.clear();
    for (const AirRouteSlotModel& slot : GetAllAirRouteSlotModel())
        _slotsByTerminal[slot.TerminalId()] = &slot;

    // Locations come before maps, because the map bonus sums what UpdateCurrentLevelData writes
    // into them.
    for (AirRouteLocationModel& location : _models.Locations | std::views::values) {
        location.UpdateCurrentExp();
        location.UpdateCurrentLevelData();
    }
    for (AirRouteRegionModel& region : _models.Regions | std::views::values)
        region.UpdateUnlockState();
    for (AirRouteMapModel& map : _models.Maps | std::views::values) {
        map.UpdateMapTicketPriceBonus();
        for (AirRouteSlotModel& slot : map.ContainedSlotModelList)
            slot.UpdateTargetLocationModel();
    }
    _isInited = true;
}

void AirRouteManager::OnSimLevelEnter()
{
    // On a map with models, terminals find no slot until SwitchOn fills the table again, so
    // flights there bring no exp and no slot bonus before that.
    if (_isInited && _models.Maps.contains(CurrentAirRouteMapId()))
        _slotsByTerminal.clear();
}

void AirRouteManager::Load(const GameRecord& record)
{
    _mapArchiveDict.clear();
    for (const auto& [mapId, map] : record.AirRouteSystemRecord.MapRecords) {
        AirRouteMapArchive& archive = _mapArchiveDict[mapId];
        archive.UnlockedRegionIds = map.UnlockedRegionIds;
        for (const auto& [slotId, slot] : map.AirRouteSlotRecords)
            archive.TargetLocationIds[slotId] = slot.TargetLocationId;
    }

    _locationArchiveDict.clear();
    for (const auto& [locationId, saved] : record.AirRouteSystemRecord.LocationRecords)
        _locationArchiveDict[locationId] = {saved.CurrentLevel, saved.CurrentExp, saved.IsMaxLevelRewardApplied};
}

void AirRouteManager::Save(GameRecord& record)
{
    if (_mapArchiveDict.empty() && _locationArchiveDict.empty())
        return; // the record stays as a fresh game has it

    // Merges into the record: an archived entry overwrites its own values, and nothing is removed.
    AirRouteSystemRecord& saved = record.AirRouteSystemRecord;
    saved.Version = AirRouteSystemVersion::Init;
    for (const auto& [mapId, archive] : _mapArchiveDict) {
        AirRouteMapRecord& map = saved.MapRecords[mapId];
        map.Id = mapId;
        map.UnlockedRegionIds = archive.UnlockedRegionIds;
        for (const auto& [slotId, locationId] : archive.TargetLocationIds)
            map.AirRouteSlotRecords[slotId].TargetLocationId = locationId;
    }
    for (const auto& [locationId, archive] : _locationArchiveDict) {
        saved.LocationRecords[locationId] = {.CurrentLevel = archive.CurrentLevel,
            .CurrentExp = archive.CurrentExp,
            .IsMaxLevelRewardApplied = archive.IsMaxLevelRewardApplied};
    }
}

int AirRouteManager::CurrentAirRouteMapId()
{
    // A route map shares its id with the sim level it belongs to.
    return App::Instance().SimManager().TargetLevelId();
}

std::span<AirRouteSlotModel> AirRouteManager::GetAllAirRouteSlotModel() const
{
    return _currentMapModel ? _currentMapModel->ContainedSlotModelList : std::span<AirRouteSlotModel>();
}

AirRouteLocationModel* AirRouteManager::GetLocationModel(int locationId)
{
    return Find(_models.Locations, locationId);
}

AirRouteSlotModel* AirRouteManager::FindSlot(int slotId) const
{
    return _currentMapModel ? _currentMapModel->FindSlot(slotId) : nullptr;
}

const AirRouteSlotModel* AirRouteManager::SlotOfTerminal(int terminalId) const
{
    const auto* slot = Find(_slotsByTerminal, terminalId);
    return slot ? *slot : nullptr;
}

// Exp and levels

void AirRouteManager::ApplyAirRouteExpEarning(int terminalId, int aircraftId)
{
    // A terminal without a slot, a slot without a location and a location at its top level earn
    // nothing and send no event.
    const AirRouteSlotModel* slot = SlotOfTerminal(terminalId);
    if (!slot || !slot->HasTargetLocation() || slot->TargetLocationModel->IsMaxLevel())
        return;
    const AircraftModel* aircraft = App::Instance().AircraftManager().GetAircraftModel(aircraftId);
    if (!aircraft)
        return;

    {
        RecordTransaction transaction(ETransactionName::AirRouteLocationAddExp, /*isEssential=*/false);
        // A flight is worth the aircraft's current capacity, however many have boarded: a capacity
        // of 180 adds 180 exp.
        AddExpToLocation(slot->TargetLocationModel->Id(), aircraft->AttributeCurrent.PassengerCapacity);
    }
    // Sent after the block above has closed its transaction, so listeners run outside it.
    MessageSystem::Send(OnAirRouteExpApplyEventData{slot->Id});
}

void AirRouteManager::AddExpToLocation(int locationId, int addExpValue)
{
    const AirRouteLocationInfo* info = TableManager::Tables().TbAirRouteLocation.GetOrDefault(locationId);
    if (!info)
        return;
    // Makes the entry at level 0 on a location's first exp, but not before the table has confirmed
    // the id.
    AirRouteLocationArchive& archive = _locationArchiveDict[locationId];
    if (archive.CurrentLevel >= TopLevelOf(*info))
        return;

    // Summed in 64 bits so that the sum can't overflow before the clamp: 499,999,900 plus 180 is
    // held at MaxExp, and a negative amount stops at 0. Exp may pile up past the next level's need
    // until CheckAndApplyLocationLevelUp spends it.
    archive.CurrentExp = static_cast<int>(std::clamp<int64_t>(int64_t{archive.CurrentExp} + addExpValue, 0, MaxExp));
    if (AirRouteLocationModel* location = GetLocationModel(locationId))
        location->UpdateCurrentExp();
}

std::optional<AirRouteManager::LevelUp> AirRouteManager::CheckAndApplyLocationLevelUp(int locationId)
{
    const AirRouteLocationInfo* info = TableManager::Tables().TbAirRouteLocation.GetOrDefault(locationId);
    AirRouteLocationArchive* archive = Find(_locationArchiveDict, locationId);
    if (!info || !archive)
        return std::nullopt;

    const int fromLevel = std::max(archive->CurrentLevel, 0);
    int level = fromLevel;
    // Pays for one level after another and keeps the rest. With 250 exp at level 0 and needs of
    // 100, 120 and 200, it reaches level 2 with 30 left. The last row's need is not charged, since
    // the loop ends at the top level.
    for (; level < TopLevelOf(*info); ++level) {
        const int required = info->LevelInfoList[static_cast<size_t>(level)].NextLevelExpRequire;
        if (archive->CurrentExp < required)
            break;
        archive->CurrentExp -= required;
    }
    if (level == fromLevel)
        return std::nullopt;

    archive->CurrentLevel = level;
    // The location takes over its new level before the map bonus is summed below, or the sum would
    // still hold the old share.
    if (AirRouteLocationModel* location = GetLocationModel(locationId)) {
        location->UpdateCurrentExp();
        location->UpdateCurrentLevelData();
    }
    if (_currentMapModel)
        _currentMapModel->UpdateMapTicketPriceBonus();
    return LevelUp{fromLevel, level};
}

bool AirRouteManager::TryLevelUpLocation(int locationId)
{
    if (!CheckAndApplyLocationLevelUp(locationId))
        return false;
    // The level is applied by now, so a location without a model skips the page and the answer is
    // still true.
    if (const AirRouteLocationModel* location = GetLocationModel(locationId)) {
        UIPage& page = UIManager::Instance().OpenPage(UIPageId::AirRouteLocationLevelUpPage);
        page.As<AirRouteLocationLevelUpPage>().SetData(*location);
    }
    return true;
}

int AirRouteManager::GetLocationExp(int locationId) const
{
    const AirRouteLocationArchive* archive = Find(_locationArchiveDict, locationId);
    return archive ? archive->CurrentExp : 0;
}

AirRouteManager::LevelData AirRouteManager::GetLocationCurrentLevelData(int locationId) const
{
    const AirRouteLocationInfo& info = TableManager::Tables().TbAirRouteLocation.Get(locationId);
    const AirRouteLocationArchive* archive = Find(_locationArchiveDict, locationId);
    // A saved level may lie beyond the rows that the table has: 7 with five rows reads as 4, while
    // the archive keeps its 7. An empty list still throws in at().
    const int level = std::clamp(archive ? archive->CurrentLevel : 0, 0, TopLevelOf(info));
    return {level, info.LevelInfoList.at(static_cast<size_t>(level))};
}

// Bonuses

int AirRouteManager::GetAirRouteSlotBonusByTerminalId(int terminalId) const
{
    const AirRouteSlotModel* slot = SlotOfTerminal(terminalId);
    return slot && slot->HasTargetLocation() ? slot->TargetLocationModel->AirRouteSlotTicketPriceBonusCurrent : 0;
}

int AirRouteManager::EvaluateCurrentMapTicketPriceBonus(int mapId) const
{
    const AirRouteMapInfo* map = TableManager::Tables().TbAirRouteMap.GetOrDefault(mapId);
    if (!map)
        return 0;

    int bonus = 0;
    // Walks the config tables rather than the linked regions; an id without a row or a model adds
    // nothing.
    for (const int regionId : map->ContainedRegionIds) {
        const AirRouteRegionInfo* region = TableManager::Tables().TbAirRouteRegion.GetOrDefault(regionId);
        if (!region)
            continue;
        for (const int locationId : region->ContainedLocationIds) {
            if (const AirRouteLocationModel* location = Find(_models.Locations, locationId))
                bonus += location->AirRouteMapTicketPriceBonusCurrent;
        }
    }
    return bonus;
}

// Regions

AirRouteRegionUnlockState AirRouteManager::GetRegionUnlockState(int regionId) const
{
    using enum AirRouteRegionUnlockState;
    const AirRouteRegionInfo* region = TableManager::Tables().TbAirRouteRegion.GetOrDefault(regionId);
    if (!region)
        return Locked;
    const auto hasUnlocked = [&](const AirRouteMapArchive& map) { return map.UnlockedRegionIds.contains(regionId); };
    // Tested before the rating, so an unlocked region stays so if the rating falls later.
    if (region->IsDefaultUnlock || std::ranges::any_of(_mapArchiveDict | std::views::values, hasUnlocked))
        return Unlock;
    return IsRatingReached(*region) ? ReadyToUnlock : Locked;
}

bool AirRouteManager::TryUnlockRegion(AirRouteRegionModel& region)
{
    // Compares addresses, so the argument has to be the linked model of the current map and not a
    // copy.
    if (!_currentMapModel || std::ranges::count(_currentMapModel->ContainedRegionModels, &region) == 0)
        return false;
    std::set<int>& unlocked = _mapArchiveDict[CurrentAirRouteMapId()].UnlockedRegionIds;
    if (unlocked.contains(region.Id()) || !IsRatingReached(region.Info))
        return false;

    RecordTransaction transaction(ETransactionName::AirRouteRegionUnlock, /*isEssential=*/true);
    // The archive is changed first, because UpdateUnlockState reads the state back from it.
    unlocked.insert(region.Id());
    region.UpdateUnlockState();
    return true;
}

// Slots

void AirRouteManager::StartAssignAirRouteLocation(int slotId, int locationId, bool isPayByAds, AssignResult onResult)
{
    if (!onResult)
        onResult = [](bool) { };
    const AirRouteLocationModel* location = GetLocationModel(locationId);
    // FindSlot gives null without a current map, so it has to be tested before _currentMapModel is
    // dereferenced.
    if (!FindSlot(slotId) || !_currentMapModel->IsContainLocationAndRegionUnlocked(locationId) || !location
        || location->IsAssigned())
        return onResult(false);

    // May run after this method has returned, so it copies the ids and the callback.
    const auto assign = [this, slotId, locationId, onResult] {
        ApplyAirRouteLocationAssign(slotId, locationId);
        onResult(true);
    };
    if (isPayByAds) {
        if (!App::Instance().AdEventManager().TryCallAdEvent(AdEventId::AssignAirRouteLocation, assign))
            onResult(false);
        return;
    }

    if (!GameCurrencyUtility::Check(location->Info.SignCost))
        return onResult(false);
    // Spans both the payment and the assignment. ApplyAirRouteLocationAssign opens its own as
    // well, which covers the way by video, where this one isn't reached.
    RecordTransaction transaction(ETransactionName::AirRouteSlotChangeLocation, /*isEssential=*/true);
    GameCurrencyUtility::Cost(location->Info.SignCost);
    assign();
}

void AirRouteManager::ApplyAirRouteLocationAssign(int slotId, int locationId)
{
    if (!FindSlot(slotId))
        return;

    RecordTransaction transaction(ETransactionName::AirRouteSlotChangeLocation, /*isEssential=*/true);
    _mapArchiveDict[CurrentAirRouteMapId()].TargetLocationIds[slotId] = locationId;
    for (AirRouteSlotModel& slot : GetAllAirRouteSlotModel()) // another may lose or regain its default
        slot.UpdateTargetLocationModel();
}

AirRouteLocationModel* AirRouteManager::GetSlotTargetLocation(int mapId, int slotId)
{
    const AirRouteMapArchive* archive = Find(_mapArchiveDict, mapId);
    const int* chosenId = archive ? Find(archive->TargetLocationIds, slotId) : nullptr;
    // A chosen id that has no model falls through to the default.
    if (AirRouteLocationModel* chosen = chosenId ? GetLocationModel(*chosenId) : nullptr)
        return chosen;

    const AirRouteMapInfo& map = TableManager::Tables().TbAirRouteMap.Get(mapId);
    const int defaultId = map.ContainedAirRouteSlots.At(slotId).DefaultLocationId;
    // Say slot 1 has the default 10 and no choice. Once slot 2 is given 10, slot 1 has no target;
    // when slot 2 moves on to 11, slot 1 gets 10 back.
    const bool isTaken = archive && std::ranges::count(archive->TargetLocationIds | std::views::values, defaultId) > 0;
    return isTaken ? nullptr : GetLocationModel(defaultId);
}

std::optional<int> AirRouteManager::GetLocationAssignedSlot(int locationId) const
{
    for (const AirRouteSlotModel& slot : GetAllAirRouteSlotModel()) {
        // The default of an unbuilt terminal thus still counts as free, and another slot can be
        // given it.
        if (slot.IsAvailable() && slot.HasTargetLocation() && slot.TargetLocationModel->Id() == locationId)
            return slot.Id;
    }
    return std::nullopt;
}

} // namespace AppLogic
