#pragma once

#include "config/ConfigBean.h"
#include "platform/core/Fields.h"

namespace cfg {

/// A moment at which an offer may be pushed. The type id travels in ShopPackPushTimingEvent.
struct ShopPackPushTiming : ConfigBean {
    using Members = Family<struct ShopPackPushTiming_ReachPlayerLevel,
        struct ShopPackPushTiming_NotEnoughCashForSimBuilding, struct ShopPackPushTiming_NotEnoughGoldForSimBuilding,
        struct ShopPackPushTiming_CloseGachaBoxOpenPage, struct ShopPackPushTiming_NotEnoughMaterialWhenLevelUpAirplane,
        struct ShopPackPushTiming_RefuseWatchAds, struct ShopPackPushTiming_AdsWatch>;
};

struct ShopPackPushTiming_ReachPlayerLevel : MemberOf<ShopPackPushTiming, -657407756> {
    int TargetLevel = 0;

    template <class F> void Fields(F& f) { FIELDS(f, TargetLevel); }
};

struct ShopPackPushTiming_NotEnoughCashForSimBuilding : MemberOf<ShopPackPushTiming, 724687860> { };

struct ShopPackPushTiming_NotEnoughGoldForSimBuilding : MemberOf<ShopPackPushTiming, 341364321> { };

struct ShopPackPushTiming_CloseGachaBoxOpenPage : MemberOf<ShopPackPushTiming, -2018038442> { };

struct ShopPackPushTiming_NotEnoughMaterialWhenLevelUpAirplane : MemberOf<ShopPackPushTiming, -226638959> { };

struct ShopPackPushTiming_RefuseWatchAds : MemberOf<ShopPackPushTiming, -1421125159> { };

struct ShopPackPushTiming_AdsWatch : MemberOf<ShopPackPushTiming, -64069309> {
    int TargetTimes = 0;

    template <class F> void Fields(F& f) { FIELDS(f, TargetTimes); }
};

} // namespace cfg
