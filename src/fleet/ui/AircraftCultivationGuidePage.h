/*
 * Writes five of an aircraft's present figures into labels, as plain numbers.
 */
#pragma once

#include "fleet/AircraftModel.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/NoticePage.h"

namespace AppLogic {

/// Explains an aircraft's figures beside their present values.
class AircraftCultivationGuidePage final : public NoticePage {
public:
    Link<Label> ticketPriceText, passengerCapacityText, cargoCapacityText, levelText, rankText;

    template <class F> void Fields(F& f)
    {
        NoticePage::Fields(f);
        FIELDS(f, ticketPriceText, passengerCapacityText, cargoCapacityText, levelText, rankText);
    }

    // The figures are turned into text once, so a later change to the aircraft shows only after
    // another call. The page keeps no reference to the aircraft, which needn't outlive the call.
    void Init(const AircraftModel& aircraft)
    {
        ticketPriceText->SetText(std::to_string(aircraft.AttributeCurrent.TicketPrice));
        passengerCapacityText->SetText(std::to_string(aircraft.AttributeCurrent.PassengerCapacity));
        cargoCapacityText->SetText(std::to_string(aircraft.AttributeCurrent.CargoCapacity));
        levelText->SetText(std::to_string(aircraft.Level()));
        rankText->SetText(std::to_string(aircraft.Rank));
    }
};

} // namespace AppLogic
