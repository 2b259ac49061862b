#pragma once

#include "platform/core/Math.h"
#include "platform/scene/Component.h"

namespace Platform {

/// Offered by components that want to hear a finger or the mouse's left button. The events go to all such components
/// of the nearest object at or above what was touched. Every `PointerDown` is followed by a `PointerUp`.
class PointerListener {
public:
    virtual void PointerEntered() { }
    virtual void PointerExited() { }
    virtual void PointerDown() { }
    virtual void PointerUp() { }
    virtual void PointerClicked() { }
    virtual void Selected() { }
    virtual void Deselected() { }

protected:
    ~PointerListener() = default;
};

/// Offered by components that take a pointer over once it has moved more than 10 canvas units, which cancels its
/// click. Points are in the local space of the component's object.
class DragListener {
public:
    /// A finger has come down. True if something glided: the finger then presses nothing.
    virtual bool StopGliding() { return false; }
    virtual void DragBegan(Vec2 point) = 0;
    virtual void Dragged(Vec2 point) = 0;
    virtual void DragEnded() = 0;
    virtual void WheelTurned(float /*notches*/) { }

protected:
    ~DragListener() = default;
};

/// Offered by components of the map that can be tapped, on a `BoxShape` of layer "Sim" on their object or below it.
class Selectable {
public:
    virtual void Selected() = 0;

protected:
    ~Selectable() = default;
};

} // namespace Platform
