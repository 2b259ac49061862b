#pragma once

#include "config/enums/AircraftQualityType.h"
#include "framework/config/ConfigBase.h"
#include "platform/core/OrderedMap.h"
#include "platform/ui/pictures/Sprite.h"
#include "ui/rewards/Reward.h"

namespace AppLogic {

/// The icons and names of the items that look the same whatever they hold, by the name of their class.
struct GameItemUIConfig final : GameConfig<GameItemUIConfig> {
    struct Entry {
        AssetLink<Sprite> Icon;
        std::string NameIdt;

        template <class F> void Fields(F& f) { FIELDS(f, Icon, NameIdt); }
    };

    OrderedMap<std::string, Entry> Items;

    template <class F> void Fields(F& f) { FIELDS(f, Items); }
};

/// What a page shows of a reward.
struct RewardLook {
    Sprite* Icon = nullptr; // a pile for a large amount
    std::string Value; // the amount, or the name
    std::string Minutes; // "30 min", for cash that follows the income
    std::optional<AircraftQualityType> Quality; // of an aircraft

    static RewardLook Of(const Reward& reward);
    /// Of what the player would get now: an aircraft that is owned already pays its refund.
    static RewardLook OfPayment(const Reward& reward);
};

} // namespace AppLogic
