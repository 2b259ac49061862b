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

    /// One that nothing heard may have been meant for anything. On a page that still closes it was for what lies behind
    /// it, and on a price that the player knows, for that price.
    void Add(Vec2 pixel, bool isHeard);
    /// That tap was for this price: who soon taps there again knows what it costs.
    void Pay(const SceneObject& price);
    void Forget() { *this = {}; }

    /// Whether a tap there would go on, without a pause, from taps on something that has gone.
    bool GoOnAt(Vec2 pixel) const;

    /// Whether something has come up near the taps, and less than this ago.
    bool ComeTooSoonAt(Vec2 pixel, float secondsToNotice) const;

    /// Whether the price that lies there could be paid by who hasn't noticed it.
    bool ComeTooSoonToPay(const SceneObject& price, Vec2 pixel) const;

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
    bool IsKnown(const SceneObject& price) const;
    bool MeanAnotherAt(Vec2 pixel, float reach, float leastSecondsAgo) const; // within so many canvas units
    float SecondsInView() const;

    std::vector<Tap> _taps; // the last one at the end
    Sight _there; // at the last one's place
    float _secondsInView = 0; // of what is there
    Ref<const SceneObject> _paid; // the last price that took a tap
    float _secondsSincePaid = 0;
};

} // namespace Platform
