/*
 * Collects keys, pointers, wheel and text in `_next`, and makes them readable as `_now` when
 * `BeginFrame` swaps the two. Held keys change at once, held pointers only when `BeginFrame`
 * follows the events.
 */
#include "platform/host/Input.h"

namespace Platform {

void Input::PressKey(Key key)
{
    // A key released again before the next frame still counts as pressed in it.
    _next.KeysDown.set(static_cast<size_t>(key));
    _heldKeys.set(static_cast<size_t>(key));
    if (key == Key::Backspace)
        _next.Text += '\b'; // in its place among the letters: a slow frame brings several keys
}

void Input::ReleaseKey(Key key)
{
    _heldKeys.reset(static_cast<size_t>(key));
}

bool Input::TakeKey(Key key)
{
    const bool wentDown = WentDown(key);
    _now.KeysDown.reset(static_cast<size_t>(key));
    return wentDown;
}

void Input::BeginFrame()
{
    std::swap(_now, _next);
    _next.KeysDown.reset();
    _next.Pointers.clear();
    _next.Wheel = 0;
    _next.Text.clear();
    _textField.reset();

    for (const PointerEvent& event : _now.Pointers)
        Follow(event);
}

void Input::Follow(const PointerEvent& event)
{
    _lastPointerPosition = event.Position;
    for (HeldPointer& held : _heldPointers)
        if (held.Id == event.Id)
            held.Position = event.Position;
    if (event.Action == PointerAction::Move)
        return;

    // A Down also removes its own finger and button first, so a repeated Down replaces the entry
    // instead of doubling it.
    std::erase_if(
        _heldPointers, [&](const HeldPointer& held) { return held.Id == event.Id && held.Button == event.Button; });
    if (event.Action == PointerAction::Down)
        _heldPointers.push_back({event.Id, event.Button, event.Position});
}

} // namespace Platform
