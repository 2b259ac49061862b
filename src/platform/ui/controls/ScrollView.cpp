#include "platform/ui/controls/ScrollView.h"

#include "platform/host/Clock.h"

#include <algorithm>
#include <utility>

namespace Platform {

namespace {

constexpr float Friction = 2.5f; // a glide's speed falls to 1/e this many times a second
constexpr float Springiness = 14; // likewise the way back from beyond an end
constexpr float SlowestGlide = 25; // units a second
constexpr float Give = 0.35f; // how far it follows the finger beyond an end
constexpr float WheelStep = 160;

} // namespace

float ScrollView::Range() const
{
    return std::max(Content->Size()[Axis()] - OwnRect().Size()[Axis()], 0.0f);
}

float ScrollView::Position() const
{
    return Clamp01(Offset() / Range());
}

void ScrollView::SetPosition(float position)
{
    SetOffset(Clamp01(position) * Range());
}

// Measured between the two leading edges, so that the content may be anchored in any way.
float ScrollView::Offset() const
{
    const Rect view = OwnRect().LocalRect();
    const Rect content = Content->LocalRect();
    const Vec2 pivot = view.Min + view.Size() * glm::mix(Content->AnchorMin(), Content->AnchorMax(), Content->Pivot())
        + Content->Position();
    return Axis() == Upright ? pivot.y + content.Max.y - view.Max.y : view.Min.x - pivot.x - content.Min.x;
}

void ScrollView::SetOffset(float offset)
{
    _speed = 0;
    MoveTo(Confined(offset));
}

float ScrollView::Confined(float offset) const
{
    return std::clamp(offset, 0.0f, Range());
}

bool ScrollView::StopGliding()
{
    const float beyond = Offset() - Confined(Offset());
    return std::abs(std::exchange(_speed, 0.0f) - Springiness * beyond) > SlowestGlide;
}

void ScrollView::DragBegan(Vec2 point)
{
    _isDragged = true;
    _lastOffset = Offset();
    _grip = _lastOffset - Along(point);
}

void ScrollView::Dragged(Vec2 point)
{
    const float wanted = _grip + Along(point);
    MoveTo(glm::mix(Confined(wanted), wanted, Give));
}

void ScrollView::DragEnded()
{
    _isDragged = false;
    if (!Inertia)
        _speed = 0;
}

void ScrollView::WheelTurned(float notches)
{
    SetOffset(Offset() - notches * WheelStep);
}

void ScrollView::LateUpdate()
{
    const float seconds = FrameTime().Unscaled;
    if (!_isDragged) {
        Glide(seconds);
    } else if (seconds > 0) {
        const float offset = Offset();
        _speed = glm::mix(_speed, (offset - _lastOffset) / seconds, Clamp01(seconds * 20));
        _lastOffset = offset;
    }
}

void ScrollView::Disabled()
{
    _isDragged = false;
    _speed = 0;
}

float ScrollView::Along(Vec2 point) const
{
    return Axis() == Upright ? point.y : -point.x;
}

void ScrollView::MoveTo(float offset)
{
    const float way = offset - Offset();
    if (way == 0)
        return;
    Content->SetPosition(Content->Position() + (Axis() == Upright ? Vec2(0, way) : Vec2(-way, 0)));
    Scrolled();
    Changed.Call(Position());
}

void ScrollView::Glide(float seconds)
{
    const float offset = Offset();
    const float inside = Confined(offset);
    const float beyond = offset - inside;
    const bool isBeyond = std::abs(beyond) > 0.01f;

    _speed *= std::exp(-(isBeyond ? 2 * Springiness : Friction) * seconds);
    if (std::abs(_speed) < SlowestGlide)
        _speed = 0;
    if (_speed == 0 && !isBeyond)
        return;
    const float stillBeyond = std::abs(beyond) > 0.5f ? beyond * std::exp(-Springiness * seconds) : 0;
    MoveTo(inside + stillBeyond + _speed * seconds);
}

} // namespace Platform
