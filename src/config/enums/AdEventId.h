#pragma once

#include "platform/core/Enums.h"

namespace cfg {

/// The places where the game offers a rewarded video.
NAMED_ENUM(AdEventId, int, ExtraCash, CrowdActorSpeedUp, ExtraCrowdActor, FreeGachaBox, DevZoneUpgradeAccelerate,
    RefreshOrder, GetOrderResource, DeliverOrder, OfflineReward, DoubleIncome, ChapterTaskExtraReward,
    ExtraBattlePassStar, ShopExtraDiamond, SevenDaySignIn, GrowthFundClaim, OnlineDurationReward, ShopExtraCash,
    TurntableRaffleTicket, AssignAirRouteLocation, Invest, LostFount);

} // namespace cfg
