#pragma once

#include "config/enums/AdEventId.h"
#include "platform/core/Fields.h"

#include <optional>
#include <string>

namespace cfg {

/// One place where the game offers a rewarded video.
struct AdEventInfo {
    static constexpr int TypeId = 452352381;

    AdEventId Id{};
    std::optional<int> AdTicketCost; // tickets that pay in place of the video; none: 1
    std::string HubEventEventPageParam; // the page name that analytics are told
    std::string AdjustEventIdAdEventRevealGooglePlay;
    std::string AdjustEventIdAdEventRevealIOS;
    std::string AdjustEventIdAdEventWatchedGooglePlay;
    std::string AdjustEventIdAdEventWatchedIOS;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id, AdTicketCost, HubEventEventPageParam, AdjustEventIdAdEventRevealGooglePlay,
            AdjustEventIdAdEventRevealIOS, AdjustEventIdAdEventWatchedGooglePlay, AdjustEventIdAdEventWatchedIOS);
    }
};

} // namespace cfg
