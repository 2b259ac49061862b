#pragma once

#include "config/ConfigBean.h"
#include "config/enums/AircraftQualityType.h"
#include "config/rows/Currency.h"

#include <string>
#include <vector>

namespace cfg {

/// The models of one aircraft: on the map, and in the draw scene.
struct AircraftActorInfo {
    static constexpr int TypeId = -91416635;

    int Id = 0;
    std::string SimPrefabPath;
    std::string GachaPrefabPath;

    template <class F> void Fields(F& f) { FIELDS(f, Id, SimPrefabPath, GachaPrefabPath); }
};

struct AircraftSpecialtyData {
    static constexpr int TypeId = 1826537546;

    int Id = 0;
    std::string NameIdt;
    float BuffFactor = 0; // a terminal that asks for it pays the tickets times 1 + this
    std::string SpecialtyIconPath;

    template <class F> void Fields(F& f) { FIELDS(f, Id, NameIdt, BuffFactor, SpecialtyIconPath); }
};

/// One aircraft type. Its equipment adds to the base figures.
struct AircraftInfo {
    static constexpr int TypeId = -1656183828;

    int Id = 0;
    AircraftQualityType QualityType{};
    std::string NameIdt;
    std::string DescIdt;
    int BaseTicketPrice = 0;
    int BasePassengerCapacity = 0;
    int BaseCargoCapacity = 0;
    int DefaultSpecialtyId = 0;
    const AircraftSpecialtyData* DefaultSpecialtyId_Ref = nullptr;
    int SortInSameQuality = 0;
    std::string DefaultAircraftImagePath;
    int DefaultActorId = 0;
    const AircraftActorInfo* DefaultActorId_Ref = nullptr;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id, QualityType, NameIdt, DescIdt, BaseTicketPrice, BasePassengerCapacity, BaseCargoCapacity);
        f("DefaultSpecialtyId", DefaultSpecialtyId, DefaultSpecialtyId_Ref);
        FIELDS(f, SortInSameQuality, DefaultAircraftImagePath);
        f("DefaultActorId", DefaultActorId, DefaultActorId_Ref);
    }
};

struct AircraftSystemConfig {
    static constexpr int TypeId = 291726223;

    GameCurrencyNum ChangeSpecialtyCost;

    template <class F> void Fields(F& f) { FIELDS(f, ChangeSpecialtyCost); }
};

/// An offer of an aircraft for fragments.
struct AircraftExchangeData {
    static constexpr int TypeId = -1423226453;

    int Id = 0;
    AircraftQualityType ExchangeType{};
    GameCurrencyNum ExchangeRequireType;
    int ExchangeDiamondValue = 0; // granted when the player picks diamonds instead

    template <class F> void Fields(F& f) { FIELDS(f, Id, ExchangeType, ExchangeRequireType, ExchangeDiamondValue); }
};

/// What a level of equipment adds. Entries of one kind add up.
struct AircraftAttributeInfo : ConfigBean {
    using Members =
        Family<struct Attribute_TicketPrice, struct Attribute_PassengerCapacity, struct Attribute_CargoCapacity>;
};

struct Attribute_TicketPrice : MemberOf<AircraftAttributeInfo, 164908626> {
    int Value = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Value); }
};

struct Attribute_PassengerCapacity : MemberOf<AircraftAttributeInfo, -972789655> {
    int Value = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Value); }
};

struct Attribute_CargoCapacity : MemberOf<AircraftAttributeInfo, 570194955> {
    int Value = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Value); }
};

struct AircraftRankData {
    static constexpr int TypeId = -1006294476;

    std::vector<GameCurrencyNum> UpgradeCost; // from this rank to the next
    std::vector<int> EquipmentsLevelCap; // ticket price, passenger capacity, cargo capacity

    template <class F> void Fields(F& f) { FIELDS(f, UpgradeCost, EquipmentsLevelCap); }
};

struct AircraftEquipmentLevelData {
    static constexpr int TypeId = 1853485598;

    std::vector<GameCurrencyNum> UpgradeCost; // from this level to the next
    std::vector<OneOf<AircraftAttributeInfo>> AttributeProvideList;

    template <class F> void Fields(F& f) { FIELDS(f, UpgradeCost, AttributeProvideList); }
};

/// The ladders that all aircraft of a quality share. Ranks and levels count from 0.
struct AircraftQualityData {
    static constexpr int TypeId = 1010256971;

    AircraftQualityType QualityType{};
    std::string NameIdt;
    std::vector<AircraftRankData> RankDatas;
    std::vector<AircraftEquipmentLevelData> TicketPriceEquipmentLevelDatas;
    std::vector<AircraftEquipmentLevelData> PassengerCapacityEquipmentLevelDatas;
    std::vector<AircraftEquipmentLevelData> CargoCapacityEquipmentLevelDatas;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, QualityType, NameIdt, RankDatas, TicketPriceEquipmentLevelDatas, PassengerCapacityEquipmentLevelDatas,
            CargoCapacityEquipmentLevelDatas);
    }
};

} // namespace cfg
