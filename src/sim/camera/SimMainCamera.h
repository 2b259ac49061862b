#pragma once

#include "app/Prelude.h"
#include "platform/graphics/Geometry.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Component.h"

#include <vector>

namespace Platform {
class Camera;
class Gestures;
class GroundBounds;
class UiRect;
class VirtualCamera;
} // namespace Platform

namespace AppLogic {

/// The player's view of the map: it follows the fingers, glides on, and is moved by script to frame things.
/// An offset is the point on the ground that it looks at; a size is half the visible height. All times are unscaled.
class SimMainCamera final : public Component {
public:
    /// How far to move along the ground, and to what size, so that something fills a part of the screen.
    struct Framing {
        Vec3 Offset{0};
        float Size = 0;
    };

    float groundHeight = 0;
    float speed = 6.5f; // how fast the view catches up with its target, per second
    bool isActive = true;
    bool isDisableInput = false; // no drags and no wheel; a pinch still zooms
    bool disableTranslation = false;
    Vec2 sizeMinMax{5, 35};
    float maxTranslationSpeed = 12; // metres a frame
    bool enableTranslationInertia = true;
    float translationInertiaForce = 4; // divides the speed of the last drag
    float translationMaxIntertia = 27; // metres a second
    float focusTweenDuration = 1;
    Ease focusEase = Ease::InOutCubic;
    float FocusTweenDuration_DevZoneOrFacility = 1;
    Ease FocusEase_DevZoneOrFacility = Ease::InOutCubic;
    bool IsCapInBoundaries = false;
    OptionalLink<SceneObject> Ears; // a child, which it keeps at the point that it looks at

    template <class F> void Fields(F& f)
    {
        FIELDS(f, groundHeight, speed, disableTranslation, sizeMinMax, maxTranslationSpeed, enableTranslationInertia,
            translationInertiaForce, translationMaxIntertia, focusTweenDuration, focusEase,
            FocusTweenDuration_DevZoneOrFacility, FocusEase_DevZoneOrFacility, Ears);
    }

    /// Takes the authored pose and lens as its start. Only the first call counts.
    void Init();

    /// True while the player can't move it: it has been told so, or it is on its way to a focus.
    bool DisableMoves() const { return _isDisableMoves || IsFocusing(); }
    void SetDisableMoves(bool disable) { _isDisableMoves = disable; }
    bool IsFocusing() const { return _focusTween.IsAlive(); }

    float Size() const { return _size; }
    const Vec3& FinalPosition() const { return _finalPosition; }
    const Vec3& FinalOffset() const { return _finalOffset; }
    void SetFinalOffset(const Vec3& offset) { _finalOffset = offset; }

    /// Places it at once, also at a size outside the zoom range.
    void DirectSet(const Vec3& offset, float size);

    // At its present rotation
    Vec3 CalculateNewPosition(const Vec3& centre) const; // from where it looks at that point
    Vec3 CalculateOffsetFromPosition(const Vec3& position) const; // the other way round
    Vec3 CalculateNewCenter(const Vec3& position) const; // the ground in the middle of the screen, seen from there

    Vec3 ClampPointsXZ(const Vec3& point) const; // into the boundary
    bool IsUsingCameraEdgeBoundaries() const; // the screen's corners are kept inside it, too
    static bool IsPressed(); // by one or two fingers that didn't start on a page

    // Scripted moves. Each takes over from where the view really is.
    void FocusCameraOnPosition(const Vec3& offset, float cameraSize);
    void FocusCameraOnDevZoneOrFacility(const Bounds& bounds, const Rect& screenArea);
    void FocusCameraOnBound(const Bounds& bounds, const Rect& screenArea); // not limited to the zoom range
    Framing CalculateOffset(const Bounds& bounds, const Rect& screenArea, bool clampSize) const;
    void PushCameraState();
    void PopCameraState(bool keepCurrentOffset, bool maxSize);

    /// No touch reaches the pages or the map until it is over.
    Task<> PlayCameraZoomIn(float fromSize, float toSize, float duration, float startDelay);

    /// The full width of the screen from the lower edge of `rect` up to that of `topRect`, in pixels.
    static Rect GetAvailableSpaceUpon(const UiRect& rect, const UiRect* topRect);

protected:
    void Update() override;

private:
    struct View {
        Vec3 Offset{0};
        float Size = 0;
    };

    void Drag(const Gestures& gestures, float zoomRatio);
    void ClampCameraCorners();
    void LookAt(const Vec3& offset);
    void ApplyToCamera(bool isDirect);

    void ClearInertia();
    void CalculateInertia();
    void ApplyInertia();

    Vec3 GroundAtViewport(Vec2 viewport) const;

    View TakeOver();
    void GlideBetween(const View& from, const View& to);

    Ref<Camera> _cam;
    Ref<VirtualCamera> _vcam;
    Ref<GroundBounds> _camBounds;
    bool _isInitialised = false;
    bool _isDisableMoves = false;
    float _initDistance = 20; // to the point that it looks at
    Vec2 _defaultSizeMinMax{0};

    float _size = 5;
    Vec3 _finalOffset{0};
    Vec3 _finalPosition{0};
    Vec3 _lastOffset{0};
    Vec3 _glideVelocity{0};

    TweenSlot _focusTween;
    std::vector<View> _cameraStateStack;
};

} // namespace AppLogic
