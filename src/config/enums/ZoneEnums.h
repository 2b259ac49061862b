#pragma once

#include "platform/core/Enums.h"

namespace cfg {

NAMED_ENUM(DevZoneType, int, Arrival, CheckInHall, Security, Waiting, Power, Baggage, Restroom, Food, Entertainment,
    VIPLounge, BookStore, DutyFree, Coffee, Terminal);

/// The figures on a zone's page.
NAMED_ENUM(DevZoneUiPropertyType, int, Customer, Power, Tip, CustomerEfficiency, MaxCrowdCount, TotalSettlementAmount,
    PowerGeneration, InteractionDuration);

/// What the next level of a zone or facility improves.
NAMED_ENUM(SimObjectUiPropertyType, int, CustomerUp, TipUp, InteractionTimeDown, MaxCrowdCountUp,
    TotalSettlementAmountUp, PowerGenerationUp, TicketPriceUp, PowerConsumptionUp, MaxCrowdStandCountUp);

} // namespace cfg
