/*
 * Turns the pointer events of a frame into one summary of centre, pinch and wheel. Sum runs once a
 * frame: it passes each event to Follow, which keeps the list of fingers, and then computes the
 * summary from those still down. TouchController switches all of this on and off.
 */
#include "platform/graphics/Gestures.h"

#include "platform/core/RunState.h"
#include "platform/host/Host.h"
#include "platform/ui/UiSystem.h"

#include <algorithm>

namespace Platform {
namespace {

constexpr float WheelPerNotch = 0.1f;
constexpr float LeastSpread = 1; // pixels

} // namespace

Gestures& Gestures::Current()
{
    return RunState<Gestures>();
}

void Gestures::SwitchOn(bool on)
{
    _isSwitchedOn = on;
    if (!on) {
        // A finger held down across the switch stays unknown until it goes down again.
        _fingers.clear();
        _sum = {};
    }
}

bool Gestures::IsButtonHeld(PointerButton button) const
{
    return std::ranges::any_of(
        _fingers, [&](const Finger& finger) { return finger.Id == 0 && finger.Button == button; });
}

bool Gestures::IsPointerOverUi() const
{
    return _isSwitchedOn && UiSystem::Get().IsOverUi(Host::Current().Input().LastPointerPosition());
}

void Gestures::Follow(const PointerEvent& event)
{
    const auto finger = std::ranges::find(_fingers, event.Id, &Finger::Id);
    if (finger == _fingers.end()) {
        // A press on UI is never stored, so its later moves and release find no finger and are
        // ignored.
        if (event.Action == PointerAction::Down && !UiSystem::Get().IsOverUi(event.Position))
            _fingers.push_back({event.Id, event.Button, event.Position, event.Position});
    } else if (event.Action == PointerAction::Move) {
        finger->Position = event.Position;
    } else if (event.Action != PointerAction::Down && event.Button == finger->Button) {
        _fingers.erase(finger);
    }
}

void Gestures::Sum(const Input& input)
{
    if (!_isSwitchedOn)
        return;

    // This comes before the events, so that the last and present positions differ by just this
    // frame's movement.
    for (Finger& finger : _fingers)
        finger.LastPosition = finger.Position;
    for (const PointerEvent& event : input.PointerEvents())
        Follow(event);

    // Starts afresh, with a PinchRatio of 1. Three notches of the wheel give 0.3.
    _sum = {.FingerCount = static_cast<int>(_fingers.size()), .Wheel = input.Wheel() * WheelPerNotch};
    for (const Finger& finger : _fingers) {
        _sum.Centre += finger.Position / static_cast<float>(_fingers.size());
        _sum.LastCentre += finger.LastPosition / static_cast<float>(_fingers.size());
    }
    if (_fingers.size() == 2) {
        // Fingers spreading from 100 to 200 pixels give 0.5. LeastSpread keeps fingers on one spot
        // from dividing by zero.
        _sum.PinchRatio = std::max(glm::distance(_fingers[0].LastPosition, _fingers[1].LastPosition), LeastSpread)
            / std::max(glm::distance(_fingers[0].Position, _fingers[1].Position), LeastSpread);
    }
}

void TouchController::Enabled()
{
    Gestures::Current().SwitchOn(true);
}

void TouchController::Disabled()
{
    Gestures::Current().SwitchOn(false);
}

} // namespace Platform
