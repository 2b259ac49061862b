#pragma once

#include "crowd/luggage/LuggagePathController.h"
#include "sim/zones/Facility.h"

namespace AppLogic {

/// A desk with a belt, on which the bags that are handed in ride away.
class CheckInCounterFacility final : public Facility {
public:
    Link<AppLogic::LuggagePathController> LuggagePathController;

    template <class F> void Fields(F& f)
    {
        Facility::Fields(f);
        FIELDS(f, LuggagePathController);
    }
};

} // namespace AppLogic
