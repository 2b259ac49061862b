#pragma once

#include "app/Prelude.h"
#include "platform/core/Curve.h"
#include "platform/graphics/WorldEffect.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"
#include "platform/walking/Splines.h"

#include <string>

namespace AppLogic {

/// The opening of a map: an aircraft comes in to land, and the view goes with it and on to somebody who waves, until
/// the whole airport is in sight. A map need not have one. The curves and starts are in seconds.
class OpeningTutorialCinematicController final : public Component {
public:
    int AircraftId = 0; // for its looks: it is scenery, of which no schedule knows
    Link<Splines> AircraftPath;
    Curve AircraftProgress; // along its path; it is gone where this ends
    Link<WorldEffect> Dust;
    float TouchdownStart = 0;

    Link<TimelinePlayer> Greeter;
    Link<SceneObject> GreetingPlace;
    std::string Greeting; // a text's id
    float GreetingStart = 0;

    Curve ViewProgress; // from 0, on the aircraft, to 1, on the place of the greeting
    Curve ViewSize;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, AircraftId, AircraftPath, AircraftProgress, Dust, TouchdownStart, Greeter, GreetingPlace, Greeting,
            GreetingStart, ViewProgress, ViewSize);
    }

    float Length() const { return ViewSize.Length(); }
    bool IsPlaying() const { return _isPlaying; }

    /// Hides the map's pages meanwhile. A tap skips to its end.
    Task<> Play();

private:
    class Stage;

    void StartWhatBegins(float after, float upTo);

    bool _isPlaying = false;
};

} // namespace AppLogic
