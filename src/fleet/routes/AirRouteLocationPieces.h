#pragma once

#include "fleet/routes/AirRouteModels.h"
#include "fleet/ui/FleetPieces.h"

// What the route pages show a location with.

namespace AppLogic {

/// A level as stars: a place for each level that there is, and a star on those reached.
class AirRouteLocationLevelUnit final : public Component {
public:
    std::vector<Link<SceneObject>> levelStarsOn, levelStars;

    template <class F> void Fields(F& f) { FIELDS(f, levelStarsOn, levelStars); }

    void SetLevel(int level, int maxLevel);
};

/// A location's picture, name, quality and level.
class AirRouteLocationFace final : public Component {
public:
    Link<Picture> imgLocationIcon, imgQuality;
    Link<Label> textLocationName;
    Link<AirRouteLocationLevelUnit> levelUnit;

    template <class F> void Fields(F& f) { FIELDS(f, imgLocationIcon, imgQuality, textLocationName, levelUnit); }

    void Show(const AirRouteLocationModel& location);
};

/// The way to a location's next level.
class AirRouteExpBar final : public Component {
public:
    Link<Picture> imgProgress;
    Link<Label> textProgress;

    template <class F> void Fields(F& f) { FIELDS(f, imgProgress, textProgress); }

    void Show(const AirRouteLocationModel& location);
    void ShowMax();
};

} // namespace AppLogic
