#pragma once

#include "platform/core/Enums.h"

namespace cfg {

/// Saves and table files hold these numbers.
NAMED_ENUM(GameCurrencyType, int, Cash = 1, Diamond, Gold, Widget, AircraftFragmentRare, AircraftFragmentEpic,
    AircraftFragmentLegend, Wrench, AircraftFragmentNormal, AdTicket, OrderResource1, OrderResource2, OrderResource3,
    OrderResource4, AdvancedWidget, SliverWrench, GoldenWrench, TurntableRaffleTicket);

/// One balance for the whole account, or one for each map.
NAMED_ENUM(GameCurrencyScopeType, int, Account, SimLevel);

/// A balance of 32 or of 64 bits.
NAMED_ENUM(GameCurrencyValueType, int, Int, Long);

/// The variants of a currency's icon.
NAMED_ENUM(GameCurrencySpriteType, int, Standard, Few, Moderate, Plenty);

} // namespace cfg
