#pragma once

#include "platform/host/Input.h"
#include "platform/scene/Component.h"

#include <vector>

namespace Platform {

/// What the fingers do on the map, summed once a frame. Those that began on UI don't count; a mouse is a finger.
/// Screen points are pixels from the bottom left corner.
class Gestures {
public:
    static Gestures& Current();

    /// While it is off, all reads as untouched.
    bool IsSwitchedOn() const { return _isSwitchedOn; }
    void SwitchOn(bool on);

    int FingerCount() const { return _sum.FingerCount; }
    Vec2 Centre() const { return _sum.Centre; }
    Vec2 LastCentre() const { return _sum.LastCentre; } // of the fingers that touch now, so nothing jumps
    float PinchRatio() const { return _sum.PinchRatio; } // last spread to present; 1 unless exactly two touch
    float Wheel() const { return _sum.Wheel; } // a tenth for each notch away from the player
    bool IsButtonHeld(PointerButton button) const;
    bool IsPointerOverUi() const;

    /// The frame loop calls this before the UI hears of the pointers, which may close what was under them.
    void Sum(const Input& input);

private:
    struct Finger {
        int Id;
        PointerButton Button;
        Vec2 Position;
        Vec2 LastPosition;
    };

    struct Summary {
        int FingerCount = 0;
        Vec2 Centre{0};
        Vec2 LastCentre{0};
        float PinchRatio = 1;
        float Wheel = 0;
    };

    void Follow(const PointerEvent& event);

    bool _isSwitchedOn = true;
    std::vector<Finger> _fingers;
    Summary _sum;
};

/// The scene's switch for touch on the map: gestures are on while it works.
class TouchController final : public Component {
protected:
    void Enabled() override;
    void Disabled() override;
};

} // namespace Platform
