#pragma once

#include "crowd/luggage/LuggageClaimArea.h"
#include "crowd/places/CrowdRoute.h"
#include "framework/utility/ListExtensions.h"

namespace AppLogic {

/// The hall in which arriving passengers fetch their bags, and their way out of it.
class ArrivalsAreaCinematicController final : public Component {
public:
    int ID = 1;
    Link<CrowdRoute> ArrivalExitRoute;
    std::vector<Link<LuggageClaimArea>> BaggageClaimAreas;

    template <class F> void Fields(F& f) { FIELDS(f, ID, ArrivalExitRoute, BaggageClaimAreas); }

    /// A free point at one carousel, drawn by lot; none when that one is full.
    LuggageClaimPoint* TryRollBaggagePoint() const
    {
        return BaggageClaimAreas.empty() ? nullptr : RandomElement(BaggageClaimAreas)->TryGetEmptyBaggageClaimPoint();
    }
};

} // namespace AppLogic
