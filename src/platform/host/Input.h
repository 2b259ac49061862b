#pragma once

#include "platform/core/Math.h"

#include <bitset>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Platform {

enum class Key { Back, Enter, Backspace, Other }; // Back: Escape, and the phone's back key
enum class PointerButton { Left, Right, Middle }; // a finger is Left
enum class PointerAction { Down, Move, Up, Cancel };

/// Positions are pixels from the screen's lower left corner.
struct PointerEvent {
    PointerAction Action = PointerAction::Down;
    Vec2 Position{0};
    int Id = 0; // each finger has its own; the mouse is 0, and also moves without being down
    PointerButton Button = PointerButton::Left;
};

/// Keys and pointers as data: the window or a test sends them, and they count from the next frame.
class Input {
public:
    struct HeldPointer {
        int Id;
        PointerButton Button;
        Vec2 Position;
    };

    void Send(const PointerEvent& event) { _next.Pointers.push_back(event); }
    void PressKey(Key key);
    void ReleaseKey(Key key);
    void TurnWheel(float notches) { _next.Wheel += notches; }
    void Type(std::string_view text) { _next.Text += text; }

    // What came in for this frame; readable until it ends
    bool WentDown(Key key) const { return _now.KeysDown[static_cast<size_t>(key)]; }
    bool TakeKey(Key key); // as `WentDown`, but nobody who asks later hears of it
    const std::vector<PointerEvent>& PointerEvents() const { return _now.Pointers; }
    float Wheel() const { return _now.Wheel; }
    const std::string& TypedText() const { return _now.Text; } // a backspace stands in it as "\b"

    const std::vector<HeldPointer>& HeldPointers() const { return _heldPointers; } // in the order of going down
    Vec2 LastPointerPosition() const { return _lastPointerPosition; }
    bool IsAnyHeld() const { return _heldKeys.any() || !_heldPointers.empty(); }

    /// The field that takes what is typed in this frame, in pixels. The list of Chinese characters opens below it.
    const std::optional<Rect>& TextField() const { return _textField; }
    void SetTextField(const Rect& field) { _textField = field; }

    void BeginFrame();

private:
    using Keys = std::bitset<static_cast<size_t>(Key::Other) + 1>;

    struct Arrivals {
        Keys KeysDown;
        std::vector<PointerEvent> Pointers;
        float Wheel = 0;
        std::string Text;
    };

    void Follow(const PointerEvent& event);

    Arrivals _now, _next;
    Keys _heldKeys;
    std::vector<HeldPointer> _heldPointers;
    Vec2 _lastPointerPosition{0};
    std::optional<Rect> _textField;
};

} // namespace Platform
