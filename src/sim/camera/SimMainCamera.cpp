/*
 * Turns touches and the wheel into a target view, then lets the camera object catch up with it.
 * Each Update settles the size, moves the target by drag, wheel or glide, pulls the corners inside
 * the boundary if asked, and applies the result. LookAt keeps _finalOffset, the point on the
 * ground, and _finalPosition, the camera's place, in step. Init must have run, since it supplies
 * the camera and the distance that links the two.
 */
#include "sim/camera/SimMainCamera.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/Gestures.h"
#include "platform/graphics/GroundBounds.h"
#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"

namespace AppLogic {

namespace {

constexpr float GlideKeptEachFrame = 0.96f;
constexpr float SlowestGlide = 0.2f; // metres a second

// Keeps the direction: (6, 0, 8) with a limit of 5 becomes (3, 0, 4). A zero vector passes through
// without a division.
Vec3 NoLongerThan(const Vec3& vector, float limit)
{
    const float length = glm::length(vector);
    return length > limit ? vector * (limit / length) : vector;
}

} // namespace

void SimMainCamera::Init()
{
    if (_isInitialised)
        return;
    _isInitialised = true;
    IsCapInBoundaries = true;
    _cam = Camera::Main();
    _vcam = Object().Get<VirtualCamera>();
    _camBounds = Object().Get<GroundBounds>();
    _size = _vcam->Lens.OrthographicSize;
    _defaultSizeMinMax = sizeMinMax;

    const Vec3 position = Object().Position();
    // Distance along the view ray, not the height: 20 above the ground with forward.y = -0.5 gives
    // 40. The camera must not look level, or this divides by zero.
    _initDistance = glm::abs((position.y - groundHeight) / Object().Forward().y);
    if (Ears)
        Ears->SetLocalPosition({0, 0, _initDistance});
    LookAt(CalculateOffsetFromPosition(position));
    ClearInertia();
}

void SimMainCamera::DirectSet(const Vec3& offset, float size)
{
    // LookAt needs _initDistance, and a first Init after this call would put the authored pose
    // back.
    Init();
    _focusTween.Stop();
    _size = size;
    LookAt(offset);
    ApplyToCamera(/*isDirect=*/true);
    ClearInertia();
}

void SimMainCamera::Update()
{
    if (DisableMoves() || !isActive || !_isInitialised || !_cam)
        return;

    const Gestures& gestures = Gestures::Current();
    const float oldSize = _size;
    const bool isWheeled = gestures.Wheel() != 0 && !isDisableInput && !gestures.IsPointerOverUi();
    // A wheel value of 0.1 gives 0.9, so a size of 20 becomes 18.
    const float wheelFactor = isWheeled ? 1 - gestures.Wheel() : 1;
    _size = glm::clamp(wheelFactor * _size * gestures.PinchRatio(), sizeMinMax.x, sizeMinMax.y);

    if (IsPressed() && !isDisableInput) {
        // Taken after the clamp: at a zoom limit the ratio is 1, and the view doesn't slide while
        // the fingers go on pinching.
        Drag(gestures, _size / oldSize);
    } else {
        if (wheelFactor != 1)
            _finalOffset = ClampPointsXZ(GroundAtViewport({0.5f, 0.5f}));
        else
            ApplyInertia();
        LookAt(_finalOffset);
    }

    if (IsUsingCameraEdgeBoundaries())
        ClampCameraCorners();
    ApplyToCamera(/*isDirect=*/false);
}

bool SimMainCamera::IsPressed()
{
    const int fingers = Gestures::Current().FingerCount();
    return fingers == 1 || fingers == 2;
}

bool SimMainCamera::IsUsingCameraEdgeBoundaries() const
{
    return _camBounds && _camBounds->Mode == GroundBoundsMode::CameraEdges;
}

/// Zooms about the fingers, and lets the ground follow them.
void SimMainCamera::Drag(const Gestures& gestures, float zoomRatio)
{
    const Vec3 underFingers = _cam->ScreenToGround(gestures.Centre(), groundHeight);
    const Vec3 moved = underFingers - _cam->ScreenToGround(gestures.LastCentre(), groundHeight);
    const Vec3 pan = disableTranslation ? Vec3(0) : NoLongerThan(moved, maxTranslationSpeed);

    const Vec3 pivot = ClampPointsXZ(underFingers);
    // Scales the distance to the pivot: pivot x 10, camera x 0 and ratio 0.5 give 5. The pan is
    // subtracted, as the camera moves against the fingers. The height scales too, so the centre is
    // projected anew and LookAt restores the distance.
    const Vec3 position = pivot + (_finalPosition - pivot) * zoomRatio - pan;
    LookAt(ClampPointsXZ(CalculateNewCenter(position)));
    CalculateInertia();
}

void SimMainCamera::ClampCameraCorners()
{
    Vec3 overshoot{0};
    for (const Vec2 corner : {Vec2(0, 0), Vec2(1, 0), Vec2(1, 1), Vec2(0, 1)}) {
        const Vec3 ground = GroundAtViewport(corner);
        // Opposite overshoots cancel: 2 beyond the left and 2 beyond the right add up to 0, and
        // the view stays put.
        overshoot += ClampPointsXZ(ground) - ground;
    }
    if (overshoot == Vec3(0))
        return;

    // At 60 frames a second an elasticity of 0.9 corrects a tenth each frame; 1 corrects nothing.
    // The clamp keeps a long frame from applying more than the whole.
    const float share = Clamp01(FrameTime().Unscaled * (1 - _camBounds->Elasticity) * 60);
    LookAt(_finalOffset + overshoot * share);
    CalculateInertia();
}

void SimMainCamera::LookAt(const Vec3& offset)
{
    _finalOffset = offset;
    _finalPosition = CalculateNewPosition(offset);
}

void SimMainCamera::ApplyToCamera(bool isDirect)
{
    if (!_cam)
        return;
    // At speed 6.5 and 60 frames a second, about 11% of the remaining way. The size isn't blended
    // but set at once.
    const float share = Clamp01(speed * FrameTime().Unscaled);
    Object().SetPosition(isDirect ? _finalPosition : Blend(Object().Position(), _finalPosition, share));
    _vcam->Lens.OrthographicSize = _size;
}

void SimMainCamera::ClearInertia()
{
    _lastOffset = _finalOffset;
    _glideVelocity = Vec3(0);
}

void SimMainCamera::CalculateInertia()
{
    // Moving 1 metre in 0.02 s with a force of 4 gives 12.5 metres a second. A zero divisor leaves
    // no glide.
    const float divisor = FrameTime().Unscaled * translationInertiaForce;
    _glideVelocity = divisor > 0 ? (_finalOffset - _lastOffset) / divisor : Vec3(0);
    _lastOffset = _finalOffset;
}

void SimMainCamera::ApplyInertia()
{
    if (!enableTranslationInertia)
        return;
    _glideVelocity = NoLongerThan(_glideVelocity, translationMaxIntertia);
    if (glm::length(_glideVelocity) <= SlowestGlide)
        return;
    // Applied per frame, not per second: from 27 metres a second, the glide takes about 120 frames
    // to fall to SlowestGlide.
    _glideVelocity *= GlideKeptEachFrame;
    _finalOffset = ClampPointsXZ(_lastOffset + _glideVelocity * FrameTime().Unscaled);
    _lastOffset = _finalOffset;
}

Vec3 SimMainCamera::CalculateNewPosition(const Vec3& centre) const
{
    return centre - Object().Forward() * _initDistance;
}

Vec3 SimMainCamera::CalculateOffsetFromPosition(const Vec3& position) const
{
    return position + Object().Forward() * _initDistance;
}

// Works from any height, whereas CalculateOffsetFromPosition assumes the fixed distance. It needs
// a view that isn't level.
Vec3 SimMainCamera::CalculateNewCenter(const Vec3& position) const
{
    const Vec3 forward = Object().Forward();
    const Vec3 ground = position + forward * ((groundHeight - position.y) / forward.y);
    return {ground.x, groundHeight, ground.z};
}

Vec3 SimMainCamera::GroundAtViewport(Vec2 viewport) const
{
    return _cam->ScreenToGround(viewport * Vec2(_cam->PixelWidth(), _cam->PixelHeight()), groundHeight);
}

Vec3 SimMainCamera::ClampPointsXZ(const Vec3& point) const
{
    // Returned untouched, height included; otherwise the point is first put at groundHeight.
    if (!IsCapInBoundaries || !_camBounds)
        return point;
    return _camBounds->ClosestTo({point.x, groundHeight, point.z}).Point;
}

} // namespace AppLogic
