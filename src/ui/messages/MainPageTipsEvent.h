#pragma once

#include "app/Prelude.h"

namespace AppLogic {

NAMED_ENUM(MainPageTipType, int, LostFound, InteractionDelay, Managers, Cleaner, CleanerOffline);

/// How many things of one kind wait for the player on the map; the main page shows the count.
struct MainPageTipsEvent {
    MainPageTipType Type{};
    int TipsNumber = 0;
    std::string IconAddress;
};

} // namespace AppLogic
