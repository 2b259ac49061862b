/*
 * Steps an object through named states, each posed by a clip. Requests by name or trigger end in
 * `Enter` at once while the animator works, and otherwise wait for `Enabled`. `Update` advances
 * the fraction of the current clip and goes on to the next state when it is over. `Enter` tells
 * the behaviours on the object about each change.
 */
#include "platform/motion/StateAnimator.h"

#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace Platform {

// The result points into `States`, and `_current` and `_waiting` keep such pointers, so the list
// must not be resized or reordered while they are set.
const StateAnimator::State* StateAnimator::Find(std::string_view name) const
{
    const auto found = std::ranges::find(States, name, &State::Name);
    return found == States.end() ? nullptr : &*found;
}

void StateAnimator::Play(std::string_view name, float fraction)
{
    const State* state = Find(name);
    if (!state)
        throw std::invalid_argument(fmt::format("{} has no state \"{}\"", Object().Path(), name));
    _waiting = IsWorking() ? nullptr : state;
    _waitingFraction = fraction;
    if (!_waiting)
        Enter(state, fraction);
}

void StateAnimator::SetTrigger(std::string_view trigger)
{
    const auto state = std::ranges::find(States, trigger, &State::Trigger);
    if (state == States.end())
        throw std::invalid_argument(fmt::format("{} has no trigger \"{}\"", Object().Path(), trigger));
    Play(state->Name);
}

void StateAnimator::ResetTrigger(std::string_view trigger)
{
    if (_waiting && _waiting->Trigger == trigger)
        _waiting = nullptr;
}

void StateAnimator::Enabled()
{
    // A waiting request goes before the first state. It is cleared before `Enter`, since
    // behaviours called there may ask for another state.
    if (_waiting)
        Enter(std::exchange(_waiting, nullptr), _waitingFraction);
    else if (!_current && !States.empty())
        Enter(&States.front(), 0);
}

void StateAnimator::Update()
{
    if (!_current)
        return;
    const float length = _current->Clip ? _current->Clip->Length() : 0;
    // The step that crosses the end still poses, so the last pose is reached; later steps leave
    // the object alone.
    const bool wasOver = _fraction >= 1 && !_current->Looping;
    // A frame of 0.1 seconds adds 0.2 with a clip of 0.5 seconds. Without a clip or length the
    // state is over at once, and `Next` follows in this update.
    _fraction = length > 0 ? _fraction + (Unscaled ? FrameTime().Unscaled : FrameTime().Scaled) / length : 1;
    if (!wasOver)
        Pose();
    if (_fraction >= 1 && !_current->Next.empty())
        Play(_current->Next);
}

void StateAnimator::Enter(const State* state, float fraction)
{
    const State* left = std::exchange(_current, state);
    _fraction = fraction;
    Pose();
    Tell(left, &StateBehaviour::StateLeft);
    if (_current == state) // a behaviour may have led it on already
        Tell(state, &StateBehaviour::StateEntered);
}

void StateAnimator::Pose() const
{
    // A looping fraction of 2.25 poses at 0.25 of the clip; otherwise the clip holds its last keys
    // past 1.
    if (const Clip* clip = _current ? _current->Clip.Get() : nullptr)
        clip->Pose(Object(), (_current->Looping ? glm::fract(_fraction) : _fraction) * clip->Length());
}

void StateAnimator::Tell(const State* state, void (StateBehaviour::*event)()) const
{
    // By index: a behaviour may add components.
    for (size_t index = 0; state && index < Object().Components().size(); ++index) {
        auto* behaviour = dynamic_cast<StateBehaviour*>(Object().Components()[index].get());
        if (behaviour && behaviour->State == state->Name)
            (behaviour->*event)();
    }
}

} // namespace Platform
