#pragma once

#include "app/Prelude.h"
#include "platform/content/Asset.h"
#include "platform/core/Curve.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Component.h"

namespace AppLogic {

/// How propellers wind down and spin up.
struct AircraftCinematicConfig final : Asset {
    Curve AircraftLandingPropellerCurve;
    float AircraftLandingPropellerDuration = 4;
    float AircraftLandingPropellerZAngle = 1440;
    Curve AircraftTakeoffPropellerCurve;
    float AircraftTakeOffPropellerDuration = 4;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, AircraftLandingPropellerCurve, AircraftLandingPropellerDuration, AircraftLandingPropellerZAngle,
            AircraftTakeoffPropellerCurve, AircraftTakeOffPropellerDuration);
    }
};

/// Turns about its own z axis.
class AircraftActorPropeller final : public Component {
public:
    AssetLink<AircraftCinematicConfig> Config;
    bool IsClockwise = false;

    template <class F> void Fields(F& f) { FIELDS(f, Config, IsClockwise); }

    void PlayLandingAnim();
    void PlayTakeOffAnim();

private:
    void Disabled() override { _spin.Stop(); }
    Vec3 TurnedBy(float degrees) const;

    TweenSlot _spin;
};

/// A door that swings out, and then slides along the body.
class AircraftDoorAnimation final : public Component {
public:
    Link<SceneObject> target;
    Ease EaseType = Ease::OutBack;
    Vec3 openedPos{-0.15f, 0, -0.45f}, midPos{-0.15f, 0, 0}, closedPos{0}; // from the leaf's place at rest

    template <class F> void Fields(F& f) { FIELDS(f, target, EaseType, openedPos, midPos, closedPos); }

    Tween PlayDoorOpen() { return Slide(closedPos, openedPos); }
    Tween PlayDoorClose() { return Slide(openedPos, closedPos); }
    void Shut(); // at once

private:
    void Created() override;
    Tween Slide(const Vec3& from, const Vec3& to);

    Vec3 _initPos{0};
    TweenSlot _slide;
};

/// An aircraft in the map.
class AircraftActor final : public Component {
public:
    Link<SceneObject> ActorRoot, transDoor;
    Link<AircraftDoorAnimation> doorAnimation;

    template <class F> void Fields(F& f) { FIELDS(f, ActorRoot, transDoor, doorAnimation); }

    void Init(const Vec3& spawnPos);
    void ApplyBoardingLadderHeightOffset();
    Tween PlayDoorOpenOrClose(bool isOpen);
    void PlayLandingAnim();
    void PlayTakeOffAnim();
};

} // namespace AppLogic
