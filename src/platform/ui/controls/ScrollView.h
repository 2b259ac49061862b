#pragma once

#include "platform/ui/controls/Control.h"

namespace Platform {

NAMED_ENUM(ScrollDirection, int, Down, Sideways);

/// A window on a larger `Content`, a child that is dragged along one direction and springs back from beyond its ends.
/// Its own rect is the viewport; put a `Mask` beside it.
class ScrollView : public Control, public DragListener {
public:
    ScrollDirection Direction = ScrollDirection::Down;
    bool Inertia = true;
    Link<UiRect> Content;

    Handlers<float> Changed; // with the new position

    /// 0 shows the start (top, left), 1 the end.
    float Position() const;
    void SetPosition(float position);

    /// The position in canvas units, from 0 to `Range`; beyond that while it is pulled too far.
    float Offset() const;
    void SetOffset(float offset);
    float Range() const;

    bool StopGliding() override;
    void DragBegan(Vec2 point) override;
    void Dragged(Vec2 point) override;
    void DragEnded() override;
    void WheelTurned(float notches) override;

    template <class F> void Fields(F& f)
    {
        Control::Fields(f);
        FIELDS(f, Direction, Inertia, Content);
    }

protected:
    UiAxis Axis() const { return Direction == ScrollDirection::Down ? Upright : Across; }
    float Speed() const { return _speed; } // of the offset, a second
    virtual float Confined(float offset) const; // the nearest at which it can rest
    virtual void Scrolled() { }

    void LateUpdate() override;
    void Disabled() override;

private:
    float Along(Vec2 point) const;
    void MoveTo(float offset);
    void Glide(float seconds);

    bool _isDragged = false;
    float _grip = 0; // the offset minus the finger's place, which a drag keeps
    float _lastOffset = 0;
    float _speed = 0;
};

} // namespace Platform
