#pragma once

#include "platform/core/Enums.h"

namespace cfg {

/// Paid in game currency, or through the store.
NAMED_ENUM(GoodsPaymentType, int, Exchange, IAP);

/// Whether the count of purchases starts anew each UTC day.
NAMED_ENUM(GoodsReplenishType, int, Never, Everyday);

/// The products of the store.
NAMED_ENUM(IAPID, int, Diamond180, Diamond500, Diamond1200, Diamond2880, Diamond11000, Diamond26000,
    Discount_Pack_Develop, Daily_Pack_Key, Daily_Pack_Golden, Discount_Pack_Starter, Manager_Offline, Manager_Income,
    Manager_Order1, Manager_Order2, Manager_Noads, Daily_Pack_VIP, Discount_Pack_Once, Pass_Premium, Pass_Luxury,
    Daily_Pack_Airplane, Daily_Pack_Diamond1, Daily_Pack_Diamond2, Daily_Pack_Diamond3, Seven_Sign, Manager_Rank,
    GrowthFundIAPGrade1, GrowthFundIAPGrade2, OnlineDuration, Turntable_Pack, Pass0_Premium_0, Pass0_Luxury_0,
    Daily_Pack_Key_s, Fragment_Pack, GrowthFundIAPGrade99, Daily_Pack_Key_l, Daily_Pack_Key_p, Discount_Pack_3Day,
    Manager_Clean);

} // namespace cfg
