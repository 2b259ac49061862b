/*
 * Moves the main camera to frame a place, a box or a saved view, and plays a zoom-in that shuts
 * out the player's input. A box and the free part of the screen become a size and a shift over the
 * ground. TakeOver then stops the running glide and reads where the camera is, and GlideBetween
 * blends from there to the target. Duration and easing are members that a glide reads as it
 * starts, so they must be set first.
 */
#include "sim/camera/SimMainCamera.h"

#include "app/App.h"
#include "platform/core/Log.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/UiRect.h"

namespace AppLogic {

namespace {

// Replaces sizeMinMax during the zoom-in, so that sizes beyond the usual limits, such as the
// overshoot of Ease::OutBack, stay within the range.
constexpr Vec2 ZoomInRange{0, 100};

void AllowTouches(bool allow)
{
    App::Instance().SetRootCanvasInteractable(allow);
    App::Instance().SetTouchActive(allow);
}

} // namespace

void SimMainCamera::FocusCameraOnPosition(const Vec3& offset, float cameraSize)
{
    Init();
    ClearInertia();
    // The size is clamped before it is compared: with limits of 5 to 20, a request for 30 at the
    // same offset while the size is 20 counts as being there, and no glide starts.
    const View target{offset, glm::clamp(cameraSize, sizeMinMax.x, sizeMinMax.y)};
    const bool isThere = glm::distance(offset, _finalOffset) < 1e-5f && glm::abs(_size - target.Size) <= 0.01f;
    if (!isThere)
        GlideBetween(TakeOver(), target);
}

void SimMainCamera::FocusCameraOnDevZoneOrFacility(const Bounds& bounds, const Rect& screenArea)
{
    focusTweenDuration = FocusTweenDuration_DevZoneOrFacility;
    focusEase = FocusEase_DevZoneOrFacility;
    FocusCameraOnBound(bounds, screenArea);
}

void SimMainCamera::FocusCameraOnBound(const Bounds& bounds, const Rect& screenArea)
{
    const Framing framing = CalculateOffset(bounds, screenArea, /*clampSize=*/false);
    const View start = TakeOver();
    // The framing's offset is a displacement from where the camera stands, so it is added to the
    // offset that TakeOver read from the real position, not to an earlier target.
    GlideBetween(start, {start.Offset + framing.Offset, framing.Size});
}

SimMainCamera::Framing SimMainCamera::CalculateOffset(
    const Bounds& bounds, const Rect& screenArea, bool clampSize) const
{
    const Vec2 viewport(App::Instance().ViewportPixelWidth(), App::Instance().ViewportPixelHeight());
    const float aspect = viewport.x / viewport.y;
    const Rect area{screenArea.Min / viewport - 0.5f, screenArea.Max / viewport - 0.5f}; // from the screen's middle
    const Vec3 seen = bounds.Transformed(Object().ToLocal()).Size();

    // Size is half the height of the view. On a 1000 x 2000 screen (aspect 0.5) whose upper half
    // is free, the area is 1 x 0.5; a box seen as 10 x 8 needs max(10 / 1 / 0.5, 8 / 0.5) / 2 =
    // 10. The area must have width and height.
    float size = glm::max(seen.x / area.Size().x / aspect, seen.y / area.Size().y) / 2;
    if (clampSize)
        size = glm::clamp(size, sizeMinMax.x, sizeMinMax.y);

    // What the middle of the area will show if the camera stays where it is, at the height of the box's centre
    const Vec2 shift = area.Centre() * Vec2(aspect, 1) * (2 * size);
    const Vec3 eye = Object().Position() + Object().Right() * shift.x + Object().Up() * shift.y;
    const Vec3 forward = Object().Forward();
    const Vec3 centre = bounds.Centre();
    // Follows the view direction from the eye to the height of the box's centre: from 50 down to 0
    // with forward.y = -0.5 takes 100 units. The camera must not look level, as forward.y would be
    // 0.
    const Vec3 shown = eye + forward * ((centre.y - eye.y) / forward.y);
    return {{centre.x - shown.x, 0, centre.z - shown.z}, size};
}

Rect SimMainCamera::GetAvailableSpaceUpon(const UiRect& rect, const UiRect* topRect)
{
    const App& app = App::Instance();
    const Vec2 corner = rect.ScreenRect().Min;
    // Without a top rect the area reaches the upper edge of the viewport.
    const float top = topRect ? topRect->ScreenRect().Min.y : static_cast<float>(app.ViewportPixelHeight());
    return {corner, {corner.x + static_cast<float>(app.ViewportPixelWidth()), top}};
}

void SimMainCamera::PushCameraState()
{
    _cameraStateStack.push_back({_finalOffset, _size});
}

void SimMainCamera::PopCameraState(bool keepCurrentOffset, bool maxSize)
{
    if (_cameraStateStack.empty()) {
        Log::Error("Camera state stack is empty");
        return;
    }
    const View saved = _cameraStateStack.back();
    // The entry goes even if both flags make its values unused, so that each push keeps its own
    // pop.
    _cameraStateStack.pop_back();

    // Framing a zone above its sheet may have taken the view beyond the boundary, off the airport
    const View start = TakeOver();
    GlideBetween(
        start, {keepCurrentOffset ? ClampPointsXZ(start.Offset) : saved.Offset, maxSize ? sizeMinMax.y : saved.Size});
}

Task<> SimMainCamera::PlayCameraZoomIn(float fromSize, float toSize, float duration, float startDelay)
{
    // Gives control back however the task ends.
    struct Restorer {
        Ref<SimMainCamera> Owner;

        ~Restorer()
        {
            if (Owner) { // the map may have been left meanwhile
                Owner->isDisableInput = false;
                Owner->sizeMinMax = Owner->_defaultSizeMinMax;
            }
            if (!Host::Current().HasQuit()) // else the screen is being taken down
                AllowTouches(true);
        }
    } const restorer{this};

    isDisableInput = true;
    sizeMinMax = ZoomInRange;
    AllowTouches(false);
    Vary(fromSize, toSize, {.Seconds = duration, .Easing = Ease::OutBack, .Delay = startDelay, .Unscaled = true},
        [this](float size) { _size = size; })
        .For(*this);

    co_await UnscaledSeconds(duration);
}

/// Stops whatever moves the camera, and gives the view that it really has.
SimMainCamera::View SimMainCamera::TakeOver()
{
    Init();
    // Stopped before the view is read, or the old glide would go on writing the size and offset.
    _focusTween.Stop();
    _finalOffset = CalculateOffsetFromPosition(Object().Position());
    ClearInertia();
    return {_finalOffset, _size};
}

void SimMainCamera::GlideBetween(const View& from, const View& to)
{
    const auto step = [this, from, to](float eased) {
        // An easing that overshoots is cut off here: 1.1 counts as 1, so a glide never passes its
        // target.
        const float share = Clamp01(eased);
        _size = Blend(from.Size, to.Size, share);
        LookAt(Blend(from.Offset, to.Offset, share));
        ApplyToCamera(/*isDirect=*/true);
        ClearInertia();
    };
    _focusTween = Vary(0, 1, {.Seconds = focusTweenDuration, .Easing = focusEase, .Unscaled = true}, step).For(*this);
}

} // namespace AppLogic
