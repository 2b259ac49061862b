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
    /// Plays to that minute, too, but the last moments go to closing the page and looking back at the airport, which is
    /// saved as "minute-N.png" there.
    void PlayToPicture(int minute, const std::string& folder);

    /// Plays on until passengers board, and saves their aircraft as "aircraft.png". Throws when no flight comes.
    void PlayToAircraftPicture(const std::string& folder);

    /// Plays a first sitting of two hours, and from the second day on three visits a day, until that day ends.
    void PlayToEndOfDay(int day, const std::function<bool()>& endsEarly = {});
    /// Plays like `PlayToEndOfDay`, but no longer than it takes to meet every feature.
    void PlayUntilAllIsMet(int lastDay);
    /// The features whose chores it has not yet done once.
    std::vector<std::string_view> FeaturesNeverMet() const;

    /// What has happened so far, in words.
    std::string Story() const;

private:
    void PlayVisit();
    void LeanBack();
    void LookAndSave(const Vec3& place, const std::string& file);

    std::unique_ptr<ScriptedPlayer> _player;
    Vec3 _firstLookedAt{0}; // from the first rest on
    float _firstViewSize = 0;
    int _visits = 0;
};

} // namespace AppLogic
