#pragma once

namespace AppLogic {

/// An order has set off and is paid. Sent inside the delivery's transaction.
struct OrderDeliveredEvent {
    int OrderId = 0;
};

/// A slot has opened, or holds something else than before.
struct OrderBoardChangeEvent { };

struct OrderResetOnDayPassEvent { };

/// The player has exchanged the waiting orders.
struct OrdersRefreshedEvent { };

} // namespace AppLogic
