#pragma once

#include "fleet/AircraftEvents.h"
#include "fleet/AircraftModel.h"
#include "records/IRecorderHandler.h"

#include <deque>

namespace Platform {
class Sprite;
}

namespace AppLogic {

class AircraftActor;

/// What is saved of one owned aircraft.
struct AircraftArchive {
    int Id = 0;
    int Rank = 0;
    PerEquipment<int> EquipmentLevels;
    bool NeverCheckByPlayer = false;
    std::optional<int> CurrentSpecialtyId;
};

/// The player's aircraft, which belong to the account and so to every map.
class AircraftManager final : public IRecorderHandler {
public:
    static constexpr float BoardingLadderHeight = 2.631f;
    static constexpr int CanUpgradeHintId = 100;
    static constexpr int NewAircraftHintId = 101;

    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;
    void Init();

    // Models stand in table order, and live as long as the manager.
    AircraftModel* GetAircraftModel(int aircraftId) const;
    const std::vector<AircraftModel*>& GetAllAircraftModel() const { return _aircraftModelList; }
    void GetAircraftCurrentHave(std::vector<AircraftModel*>& list) const;
    /// Adds the aircraft that are owned and in no hour of the schedule.
    void GetVudaAircraftAtCurrentLevel(std::vector<AircraftModel*>& list) const;
    static AircraftComparer GetComparer(AircraftModelSortType sortType);

    bool IsAircraftUnlocked(int aircraftId) const { return FindArchive(aircraftId) != nullptr; }
    int GetRank(int aircraftId) const;
    int GetEquipmentLevel(int aircraftId, AircraftEquipmentType equipmentType) const;
    bool GetAircraftIsNeverCheck(int aircraftId) const;
    const AircraftSpecialtyData* GetAircraftSpecialty(int aircraftId) const;
    static const AircraftSpecialtyData* GetAircraftSpecialtyData(int specialtyId);
    static int GetMaxRank(AircraftQualityType quality);
    int GetMaxEquipmentLevel(int aircraftId, AircraftEquipmentType equipmentType) const; // at the last rank
    static GameCurrencyNum ChangeSpecialtyCost();

    int UnlockedAircraftCount() const;
    int TotalAircraftCount() const { return static_cast<int>(_aircraftModelList.size()); }
    int SAircraftCount() const { return CountOwned(AircraftQualityType::Legend); }
    int AAircraftCount() const { return CountOwned(AircraftQualityType::Epic); }
    int BAircraftCount() const { return CountOwned(AircraftQualityType::Rare); }
    int CAircraftCount() const { return CountOwned(AircraftQualityType::Normal); }

    static bool CanRankUpAircraft(const AircraftModel& aircraft);
    static bool CanLevelUpAircraftEquipment(const AircraftEquipmentModel& equipment);
    /// Whether an owned aircraft can be given a star or a level now. Cargo counts once the order board is open.
    static bool CanUpgrade(const AircraftModel& aircraft);

    void UnlockAircraft(int aircraftId);
    // Both upgrades throw for an aircraft that isn't owned. A refused change pays nothing.
    bool RankUpAircraft(AircraftModel& aircraft, bool needCost);
    bool LevelUpAircraftEquipment(AircraftModel& aircraft, AircraftEquipmentType equipmentType, bool needCost);
    bool ChangeAircraftSpecialty(int aircraftId, int targetSpecialtyId, bool needCost);
    // Fragments for an aircraft of the offer's quality that isn't owned yet, or for diamonds.
    bool ExchangeForAircraft(const AircraftExchangeData& offer, const AircraftModel& aircraft);
    static bool ExchangeForDiamonds(const AircraftExchangeData& offer);
    void SetAircraftInfoChecked(int aircraftId);
    /// Free levels for every owned aircraft. They fill one equipment after the other, whatever its rank allows.
    void DebugGiveLevels(int levels);

    void SetHasAnyAircraftCanUpgradeRedPoint();
    void TryTriggerGetNewAircraftUIHint();
    void CloseUIHintState() { _hasNewAircraftToBeView = false; }

    AircraftActor& SpawnAircraftActor(int aircraftId) const; // throws for an unknown aircraft
    static void DespawnAircraftActor(AircraftActor& actor);

    // White or none for what isn't configured.
    static Colour GetQualityColor(AircraftQualityType quality);
    static Sprite* GetQualityIcon(AircraftQualityType quality);
    static Sprite* GetAircraftListCellBg(AircraftQualityType quality);
    static Sprite* GetAircraftInfoPageBg(AircraftQualityType quality);
    static Sprite* GetFlightSchedulePageBigBg(AircraftQualityType quality);
    static Sprite* GetFlightSchedulePageSmallBg(AircraftQualityType quality);
    static Sprite* GetAircraftDefaultImage(int aircraftId);
    static Sprite* GetSpecialtyIcon(int specialtyId);

private:
    const AircraftArchive* FindArchive(int aircraftId) const;
    AircraftArchive* FindArchive(int aircraftId);
    int CountOwned(AircraftQualityType quality) const;
    void RaiseEquipmentLevel(AircraftModel& aircraft, AircraftEquipmentType equipmentType); // of an owned one

    void AddDebugPanel();

    std::deque<AircraftModel> _models;
    std::vector<AircraftModel*> _aircraftModelList;
    std::deque<AircraftArchive> _aircraftArchiveList; // in the order of unlocking; also ids that have no row
    bool _hasNewAircraftToBeView = false;
};

} // namespace AppLogic
