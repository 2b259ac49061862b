/*
 * Derives an aircraft's state from its table rows and from what the manager has saved about it.
 * The constructor reads everything once; later each Update method rereads one part, and the
 * manager must call the right one after changing its archive. Rank sets the level caps, equipment
 * levels set each share of the attributes, and UpdateAttribute adds those shares to the base. The
 * comparers at the end give the sort orders for aircraft.
 */
#include "fleet/AircraftModel.h"

#include "app/App.h"
#include "config/TableManager.h"
#include "fleet/AircraftManager.h"

#include <algorithm>
#include <limits>

namespace AppLogic {
namespace {

const AircraftManager& Fleet()
{
    return App::Instance().AircraftManager();
}

template <class Entry> const Entry* EntryAt(const std::vector<Entry>& list, int64_t index)
{
    // The index is 64-bit so that callers can ask for level + 1 without overflow at the largest
    // int. In a list of 3, index 2 is the last entry and 3 gives null.
    return index >= 0 && index < std::ssize(list) ? &list[static_cast<size_t>(index)] : nullptr;
}

AircraftAttributes ProvidedBy(const AircraftEquipmentLevelData& level)
{
    AircraftAttributes sum;
    for (const OneOf<AircraftAttributeInfo>& attribute : level.AttributeProvideList) {
        // Several entries of one kind add up, and a kind not named here adds nothing.
        if (const auto* price = attribute->As<Attribute_TicketPrice>())
            sum.TicketPrice += price->Value;
        else if (const auto* seats = attribute->As<Attribute_PassengerCapacity>())
            sum.PassengerCapacity += seats->Value;
        else if (const auto* cargo = attribute->As<Attribute_CargoCapacity>())
            sum.CargoCapacity += cargo->Value;
    }
    return sum;
}

/// By the key, rising; among equals the greater `SortInSameQuality` comes first.
int CompareBy(const AircraftModel* first, const AircraftModel* second, auto keyOf)
{
    // Null counts as smallest: null against a model gives 0 - 1 = -1, and two nulls give 0.
    if (!first || !second)
        return (first != nullptr) - (second != nullptr);
    // The sort numbers are swapped between the sides to reverse their order. With equal keys and
    // sort numbers 5 and 3, the pairs end in 3 and 5, so the result is -1 and the 5 comes first.
    const auto order = std::pair(keyOf(*first), second->Info.SortInSameQuality)
        <=> std::pair(keyOf(*second), first->Info.SortInSameQuality);
    return (order > 0) - (order < 0);
}

} // namespace

AircraftAttributes& AircraftAttributes::operator+=(const AircraftAttributes& other)
{
    TicketPrice += other.TicketPrice;
    PassengerCapacity += other.PassengerCapacity;
    CargoCapacity += other.CargoCapacity;
    return *this;
}

bool IsAircraftFragment(GameCurrencyType type)
{
    using enum GameCurrencyType;
    return type == AircraftFragmentNormal || type == AircraftFragmentRare || type == AircraftFragmentEpic
        || type == AircraftFragmentLegend;
}

const std::vector<AircraftEquipmentLevelData>& LevelDatasOf(
    const AircraftQualityData& quality, AircraftEquipmentType equipmentType)
{
    // Indexed by equipment type, so the order here must follow the enum's values.
    const PerEquipment<const std::vector<AircraftEquipmentLevelData>*> lists{{&quality.TicketPriceEquipmentLevelDatas,
        &quality.PassengerCapacityEquipmentLevelDatas, &quality.CargoCapacityEquipmentLevelDatas}};
    return *lists[equipmentType];
}

PerEquipment<int> CapsOf(const AircraftRankData& rank)
{
    PerEquipment<int> caps;
    const std::vector<int>& listed = rank.EquipmentsLevelCap;
    // Copies no more than both sides hold. A list of {10, 8} gives caps 10, 8 and 0, and a cap of
    // 0 puts that equipment at its maximum from level 0.
    std::copy_n(listed.begin(), std::min(listed.size(), caps.Values.size()), caps.Values.begin());
    return caps;
}

AircraftEquipmentModel::AircraftEquipmentModel(const AircraftModel& owner, AircraftEquipmentType equipmentType)
    : BelongedAircraft(owner), EquipmentType(equipmentType)
{
    UpdateLevel();
}

int AircraftEquipmentModel::MaxLevel() const
{
    // Read from the owner at each call, so a change of rank needs no update of the equipment.
    return BelongedAircraft.RankLimit[EquipmentType];
}

void AircraftEquipmentModel::UpdateLevel()
{
    Level = Fleet().GetEquipmentLevel(BelongedAircraft.Id, EquipmentType);
    const auto& levels = LevelDatasOf(BelongedAircraft.QualityData, EquipmentType);
    const AircraftEquipmentLevelData* current = EntryAt(levels, Level);
    const AircraftEquipmentLevelData* next = EntryAt(levels, int64_t{Level} + 1);
    // The price of leaving a level stands in that level's own entry.
    NextLevelCosts = current ? &current->UpgradeCost : nullptr;
    // An entry holds the whole share at its level, not the gain over the one before, so it
    // replaces the old value.
    AttributeCurrent = current ? ProvidedBy(*current) : AircraftAttributes{};
    AttributeNextLevel = next ? ProvidedBy(*next) : AttributeCurrent;
}

// The equipments read Id and QualityData of the half-built owner, so those members must stay
// declared ahead of them in the class. App must already be able to hand out the manager, since the
// equipments and the Update calls ask it.
AircraftModel::AircraftModel(const AircraftInfo& info)
    : Id(info.Id),
      Info(info),
      QualityData(TableManager::Tables().TbAircraftUpgrade.Get(info.QualityType)),
      TicketPriceEquipment(*this, AircraftEquipmentType::TicketPrice),
      PassengerCapacityEquipment(*this, AircraftEquipmentType::PassengerCapacity),
      CargoCapacityEquipment(*this, AircraftEquipmentType::CargoCapacity)
{
    UpdateIsUnlocked();
    UpdateRank();
    UpdateAttribute();
    EvaluateBestAttribute();
    UpdateNeverCheckByPlayer();
    UpdateSpecialty();
}

AircraftAttributes AircraftModel::AttributeBase() const
{
    return {Info.BaseTicketPrice, Info.BasePassengerCapacity, Info.BaseCargoCapacity};
}

bool AircraftModel::IsMaxRank() const
{
    return Rank >= AircraftManager::GetMaxRank(QualityType());
}

int AircraftModel::Level() const
{
    // A save may hold any level.
    const int64_t level =
        int64_t{1} + TicketPriceEquipment.Level + PassengerCapacityEquipment.Level + CargoCapacityEquipment.Level;
    return static_cast<int>(std::min<int64_t>(level, std::numeric_limits<int>::max()));
}

AircraftEquipmentModel& AircraftModel::Equipment(AircraftEquipmentType equipmentType)
{
    const PerEquipment<AircraftEquipmentModel*> all{
        {&TicketPriceEquipment, &PassengerCapacityEquipment, &CargoCapacityEquipment}};
    return *all[equipmentType];
}

void AircraftModel::UpdateIsUnlocked()
{
    IsUnlocked = Fleet().IsAircraftUnlocked(Id);
}

void AircraftModel::UpdateRank()
{
    Rank = Fleet().GetRank(Id);
    const AircraftRankData* current = EntryAt(QualityData.RankDatas, Rank);
    const AircraftRankData* next = EntryAt(QualityData.RankDatas, int64_t{Rank} + 1);
    NextRankCosts = current ? &current->UpgradeCost : nullptr;
    RankLimit = current ? CapsOf(*current) : PerEquipment<int>{};
    NextRankLimit = next ? CapsOf(*next) : RankLimit;
}

void AircraftModel::UpdateAllEquipment()
{
    for (const AircraftEquipmentType type : ValuesOf<AircraftEquipmentType>())
        UpdateEquipment(type);
}

void AircraftModel::UpdateAttribute()
{
    // Starts again from the base, so repeated calls don't pile up.
    AttributeCurrent = AttributeBase();
    for (const AircraftEquipmentType type : ValuesOf<AircraftEquipmentType>())
        AttributeCurrent += Equipment(type).AttributeCurrent;
}

void AircraftModel::EvaluateBestAttribute()
{
    MaxLevel = 1;
    AttributeBest = AttributeBase();
    for (const AircraftEquipmentType type : ValuesOf<AircraftEquipmentType>()) {
        const auto& levels = LevelDatasOf(QualityData, type);
        // Lists start at level 0, so 11 entries allow level 10. Three such lists give 1 + 10 + 10
        // + 10 = 31, counted the same way as Level().
        MaxLevel += static_cast<int>(levels.size()) - 1;
        if (!levels.empty())
            AttributeBest += ProvidedBy(levels.back());
    }
}

void AircraftModel::UpdateNeverCheckByPlayer()
{
    IsNeverCheckByPlayer = Fleet().GetAircraftIsNeverCheck(Id);
}

void AircraftModel::UpdateSpecialty()
{
    CurrentSpecialtyData = Fleet().GetAircraftSpecialty(Id);
}

void AircraftModel::UpdateScheduleAssignState(std::optional<int> terminalId, int scheduleIndex)
{
    AssignedTerminalId = terminalId;
    AssignedScheduleIndex = scheduleIndex;
}

// Quality outweighs level: a level 5 aircraft of a greater quality value sorts after a level 30
// one of a smaller.
int AircraftComparerQuality(const AircraftModel* first, const AircraftModel* second)
{
    return CompareBy(first, second, [](const AircraftModel& a) { return std::pair(a.QualityType(), a.Level()); });
}

int AircraftComparerLevel(const AircraftModel* first, const AircraftModel* second)
{
    return CompareBy(first, second, [](const AircraftModel& a) { return std::pair(a.Level(), a.QualityType()); });
}

int AircraftComparerRank(const AircraftModel* first, const AircraftModel* second)
{
    return CompareBy(first, second, [](const AircraftModel& a) { return std::pair(a.Rank, a.Level()); });
}

} // namespace AppLogic
