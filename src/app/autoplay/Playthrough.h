#pragma once

#include "app/autoplay/ScriptedPlayer.h"
#include "platform/core/Math.h"

#include <array>
#include <string>
#include <vector>

namespace AppLogic {

/// A new game, played by the scripted player as fast as the current host steps.
class Playthrough {
public:
    static constexpr float FrameSeconds = 1.0f / 30;
    static constexpr std::array PictureMinutes{0, 1, 10, 60}; // at which the airport is worth a look

    /// Plays the launch, which `StartGame` has begun. Throws when that doesn't reach the map.
    Playthrough();

    const ScriptedPlayer& Player() const { return *_player; }

    void PlayToMinute(double minute);
    /// The same, but the last moments go to closing the page and looking back at the airport, which is saved as
    /// "minute-N.png" there.
    void PlayToPicture(int minute, const std::string& folder);

    /// Plays on until passengers board, and saves their aircraft as "aircraft.png". Throws when no flight comes.
    void PlayToAircraftPicture(const std::string& folder);

    /// Plays a first sitting of two hours, and then three visits a day, until it has met every feature or that day
    /// ends.
    void PlayUntilAllIsMet(int lastDay);
    /// Stays in the background until the next visit, and plays it.
    void PlayVisit();
    /// The features whose chores it has not yet done once.
    std::vector<std::string_view> FeaturesNeverMet() const;

    /// What has happened so far, in words.
    std::string Story() const;

private:
    void LeanBack();
    void LookAndSave(const Vec3& place, const std::string& file);

    std::unique_ptr<ScriptedPlayer> _player;
    Vec3 _firstLookedAt{0};
    float _firstViewSize = 0;
    int _visits = 0;
};

} // namespace AppLogic
