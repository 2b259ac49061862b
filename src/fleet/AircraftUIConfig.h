/*
 * Holds, per aircraft quality, the colour and sprites that AircraftManager's quality getters look
 * up.
 */
#pragma once

#include "app/Prelude.h"
#include "config/enums/AircraftQualityType.h"
#include "framework/config/ConfigBase.h"
#include "platform/core/OrderedMap.h"
#include "platform/ui/pictures/Sprite.h"

namespace AppLogic {

struct AircraftQualityUIData {
    Colour QualityColor;
    AssetLink<Sprite> QualityIcon;
    AssetLink<Sprite> AircraftListCellBg;
    AssetLink<Sprite> AircraftInfoPageBg;
    AssetLink<Sprite> FlightSchedulePageSmallBg;
    AssetLink<Sprite> FlightSchedulePageBigBg;

    // The visitor is given the members named in this list, so a new one has to be added here as
    // well.
    template <class F> void Fields(F& f)
    {
        FIELDS(f, QualityColor, QualityIcon, AircraftListCellBg, AircraftInfoPageBg, FlightSchedulePageSmallBg,
            FlightSchedulePageBigBg);
    }
};

/// How each quality of aircraft is shown.
struct AircraftUIConfig final : GameConfig<AircraftUIConfig> {
    // May lack a quality; the getters then fall back to white or a null sprite.
    OrderedMap<AircraftQualityType, AircraftQualityUIData> AircraftQualityDict;

    template <class F> void Fields(F& f) { FIELDS(f, AircraftQualityDict); }
};

} // namespace AppLogic
