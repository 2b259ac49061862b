#pragma once

#include "platform/core/Math.h"
#include "platform/core/Ref.h"

#include <vector>

namespace Platform {

class SceneObject;

/// The taps since the player last paused. When something else comes up under the finger, the next tap may still be
/// meant for what lay there before. All questions are asked before that tap is added.
class RecentTaps {
public:
    /// Once a frame.
    void Watch();

    /// One that nothing heard may have been meant for anything.
    void Add(Vec2 pixel, bool isHeard);
    void Forget() { _taps.clear(); }

    /// Whether a tap there would go on, without a pause, from taps on something that has gone.
    bool GoOnAt(Vec2 pixel) const;

    /// Whether something has come up near the taps, and less than this ago.
    bool ComeTooSoonAt(Vec2 pixel, float secondsToNotice) const;

    /// Whether a price there could be paid by who hasn't noticed it.
    bool ComeTooSoonToPayAt(Vec2 pixel) const;

private:
    /// What lies at a pixel. A `Ref` alone wouldn't tell what was destroyed since from the map.
    struct Sight {
        Ref<const SceneObject> Object;
        bool IsMap = false;
        bool operator==(const SceneObject* there) const { return there ? Object == there : IsMap; }
    };
    struct Tap {
        Vec2 Place;
        Sight Meant;
        float SecondsAgo = 0;
    };

    static Sight Look(const SceneObject* there) { return {there, !there}; }
    bool MeanAnotherAt(Vec2 pixel, float reach, float leastSecondsAgo) const; // within so many canvas units
    float SecondsInView() const;

    std::vector<Tap> _taps; // the last one at the end
    Sight _there; // at the last one's place
    float _secondsInView = 0; // of what is there
};

} // namespace Platform
