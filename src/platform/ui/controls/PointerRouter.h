#pragma once

#include "platform/core/Ref.h"
#include "platform/host/Input.h"
#include "platform/ui/controls/RecentTaps.h"

#include <vector>

namespace Platform {

class Component;
class SceneObject;

/// Decides who gets each finger: the topmost thing on a canvas that takes touches, else the map.
class PointerRouter {
public:
    static constexpr float DragDistance = 10; // canvas units

    void Route(const Input& input);

    /// One event, at once. `Route` does this for all that arrived.
    void Handle(const PointerEvent& event);

    SceneObject* SelectedObject() const { return _selected.Get(); }
    void Select(SceneObject* object);

    /// The object that would hear of a press at this pixel; none where only paper or the map lies, or nothing answers.
    static SceneObject* ListenerAt(Vec2 pixel);

private:
    struct Press {
        int Id;
        Vec2 Start;
        Ref<SceneObject> Pressed; // has heard "down" and waits for "up"
        Ref<Component> Draggable;
        bool IsDragging = false;
        bool MayTapMap = false;
    };

    void Begin(const PointerEvent& event);
    void Move(Press& press, Vec2 pixel);
    void End(Press press, const PointerEvent& event);
    void Hover(SceneObject* object);
    void DropLostControls();

    std::vector<Press> _presses;
    Ref<SceneObject> _hovered;
    Ref<SceneObject> _selected;
    RecentTaps _taps; // forgotten when the player drags or scrolls
};

} // namespace Platform
