#pragma once

#include "app/Prelude.h"

#include <array>
#include <stdexcept>

namespace AppLogic {

NAMED_ENUM(AircraftEquipmentType, int, TicketPrice, PassengerCapacity, CargoCapacity);

/// One value for each equipment, in the order of a rank's caps and of the saved levels.
template <class T> struct PerEquipment {
    std::array<T, 3> Values{};

    T& operator[](AircraftEquipmentType equipmentType) { return Values[IndexOf(equipmentType)]; }
    const T& operator[](AircraftEquipmentType equipmentType) const { return Values[IndexOf(equipmentType)]; }

private:
    size_t IndexOf(AircraftEquipmentType equipmentType) const
    {
        const auto index = static_cast<size_t>(equipmentType);
        if (index >= Values.size())
            throw std::out_of_range("equipmentType");
        return index;
    }
};

} // namespace AppLogic
