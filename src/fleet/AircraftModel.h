#pragma once

#include "config/rows/Aircraft.h"
#include "fleet/AircraftEquipmentType.h"

#include <optional>

namespace AppLogic {

class AircraftModel;

/// What an aircraft carries and earns, or an equipment's share of that.
struct AircraftAttributes {
    int TicketPrice = 0;
    int PassengerCapacity = 0;
    int CargoCapacity = 0;

    AircraftAttributes& operator+=(const AircraftAttributes& other);
    friend bool operator==(const AircraftAttributes&, const AircraftAttributes&) = default;
};

bool IsAircraftFragment(GameCurrencyType type);
const std::vector<AircraftEquipmentLevelData>& LevelDatasOf(const AircraftQualityData&, AircraftEquipmentType);
/// The level caps of a rank; 0 for each that it doesn't name.
PerEquipment<int> CapsOf(const AircraftRankData& rank);

/// One of an aircraft's three equipments, at its saved level.
class AircraftEquipmentModel {
public:
    AircraftEquipmentModel(const AircraftModel& owner, AircraftEquipmentType equipmentType);

    const AircraftModel& BelongedAircraft;
    const AircraftEquipmentType EquipmentType;
    int Level = 0;
    const std::vector<GameCurrencyNum>* NextLevelCosts = nullptr; // none beyond the list
    AircraftAttributes AttributeCurrent, AttributeNextLevel;

    int MaxLevel() const; // at the aircraft's present rank
    bool IsMaxLevel() const { return Level >= MaxLevel(); }

    void UpdateLevel();
};

/// One aircraft type, owned or not. It keeps nothing that is saved: the manager tells it when to look again.
class AircraftModel {
public:
    /// Throws when the quality has no ladder.
    explicit AircraftModel(const AircraftInfo& info);
    AircraftModel(const AircraftModel&) = delete;
    AircraftModel& operator=(const AircraftModel&) = delete;

    const int Id;
    const AircraftInfo& Info;
    const AircraftQualityData& QualityData;

    bool IsUnlocked = false;
    bool IsNeverCheckByPlayer = false;
    int Rank = 0;
    int MaxLevel = 0; // with every equipment at the end of its list
    PerEquipment<int> RankLimit, NextRankLimit;
    const std::vector<GameCurrencyNum>* NextRankCosts = nullptr; // none beyond the list
    AircraftEquipmentModel TicketPriceEquipment, PassengerCapacityEquipment, CargoCapacityEquipment;
    AircraftAttributes AttributeCurrent, AttributeBest;
    const AircraftSpecialtyData* CurrentSpecialtyData = nullptr;
    std::optional<int> AssignedTerminalId;
    int AssignedScheduleIndex = 0;

    const std::string& NameIdt() const { return Info.NameIdt; }
    AircraftQualityType QualityType() const { return Info.QualityType; }
    const std::string& QualityNameIdt() const { return QualityData.NameIdt; }
    const std::string& DefaultAircraftImagePath() const { return Info.DefaultAircraftImagePath; }
    AircraftAttributes AttributeBase() const;
    bool HasSpecialty() const { return CurrentSpecialtyData != nullptr; }
    bool IsMaxRank() const;
    int Level() const; // 1 and the three equipments' levels
    AircraftEquipmentModel& Equipment(AircraftEquipmentType equipmentType);

    void UpdateIsUnlocked();
    void UpdateRank();
    void UpdateAllEquipment();
    void UpdateEquipment(AircraftEquipmentType equipmentType) { Equipment(equipmentType).UpdateLevel(); }
    void UpdateAttribute();
    void UpdateNeverCheckByPlayer();
    void UpdateSpecialty();
    void UpdateScheduleAssignState(std::optional<int> terminalId, int scheduleIndex);

private:
    void EvaluateBestAttribute();
};

NAMED_ENUM(AircraftModelSortType, int, Quality, Level, Rank);

/// Negative when the first sorts before the second. None sorts before any model.
using AircraftComparer = int (*)(const AircraftModel*, const AircraftModel*);
int AircraftComparerQuality(const AircraftModel* first, const AircraftModel* second);
int AircraftComparerLevel(const AircraftModel* first, const AircraftModel* second);
int AircraftComparerRank(const AircraftModel* first, const AircraftModel* second);

} // namespace AppLogic
