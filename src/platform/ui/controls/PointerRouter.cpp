#include "platform/ui/controls/PointerRouter.h"

#include "platform/core/Log.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Gestures.h"
#include "platform/host/Host.h"
#include "platform/scene/BoxShape.h"
#include "platform/scene/Layers.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/ScreenMap.h"
#include "platform/ui/UiSystem.h"
#include "platform/ui/controls/Control.h"

#include <algorithm>
#include <utility>

namespace Platform {

namespace {

constexpr int MouseId = 0;

template <class Listener> Component* NearestOffering(const SceneObject* object)
{
    for (; object; object = object->Parent())
        for (const auto& component : object->Components())
            if (component->IsWorking() && dynamic_cast<Listener*>(component.get()))
                return component.get();
    return nullptr;
}

bool Answers(const SceneObject& object)
{
    const Control* control = object.Get<Control>();
    return control ? control->TakesInput() : object.IsActive() && GroupsTakeInput(object);
}

SceneObject* ListenerFor(const SceneObject* touched)
{
    const Component* listener = NearestOffering<PointerListener>(touched);
    return listener && Answers(listener->Object()) ? &listener->Object() : nullptr;
}

/// Whether the object takes no tap there yet, since that may be meant for what lay there until just now.
bool IsSilent(const SceneObject& listener, const RecentTaps& taps, Vec2 pixel)
{
    const MomentGuard* guard = listener.Get<MomentGuard>();
    return (listener.Get<SecondTapGuard>() && taps.ComeTooSoonToPay(listener, pixel))
        || (guard && taps.ComeTooSoonAt(pixel, guard->Seconds));
}

Component* DraggableFor(const SceneObject* touched)
{
    Component* listener = NearestOffering<DragListener>(touched);
    return listener && Answers(listener->Object()) ? listener : nullptr;
}

void Tell(SceneObject* object, void (PointerListener::*event)())
{
    // By index: a listener may add components, or destroy the object.
    for (size_t index = 0; object && !object->IsDestroyed() && index < object->Components().size(); ++index) {
        Component& component = *object->Components()[index];
        if (auto* listener = dynamic_cast<PointerListener*>(&component); listener && component.IsWorking())
            Guarded("pointer event", [&] { (listener->*event)(); });
    }
}

template <class... Arguments>
void Tell(Component* draggable, void (DragListener::*event)(Arguments...), Arguments... arguments)
{
    if (auto* listener = dynamic_cast<DragListener*>(draggable))
        Guarded("drag event", [&] { (listener->*event)(arguments...); });
}

Vec2 LocalPoint(const SceneObject& object, Vec2 pixel)
{
    const Canvas* canvas = RootCanvasOf(object);
    const Mat4 worldToClip = (canvas ? canvas->WorldToClip() : std::nullopt).value_or(Mat4(1));
    return ScreenMap::Of(worldToClip, object.ToWorld(), ScreenPixels()).ToLocal(pixel);
}

void TapMap(Vec2 pixel)
{
    const Camera* camera = Camera::Main();
    if (!camera || !Gestures::Current().IsSwitchedOn())
        return;

    const Ray ray = camera->ScreenToRay(pixel);
    const BoxShape* nearest = nullptr;
    float nearestDistance = std::numeric_limits<float>::infinity();
    for (const BoxShape* box : Host::Current().Scenes().All<BoxShape>(Inactive::No)) {
        const bool counts = box->IsWorking() && box->Object().Layer() == Layers::Sim
            && box->Object().OnSelfOrAbove<Selectable>(); // boundaries and regions are boxes too
        if (const auto distance = counts ? box->Hit(ray.Origin, ray.Direction) : std::nullopt;
            distance && *distance < nearestDistance) {
            nearest = box;
            nearestDistance = *distance;
        }
    }
    if (nearest)
        Guarded("tap on the map", [&] { nearest->Object().OnSelfOrAbove<Selectable>()->Selected(); });
}

} // namespace

void PointerRouter::Route(const Input& input)
{
    DropLostControls();
    _taps.Watch();
    for (const PointerEvent& event : input.PointerEvents())
        Handle(event);
    if (input.Wheel() != 0) {
        _taps.Forget();
        Tell(DraggableFor(UiSystem::Get().ObjectAt(input.LastPointerPosition())), &DragListener::WheelTurned,
            input.Wheel());
    }
}

void PointerRouter::Handle(const PointerEvent& event)
{
    if (event.Button != PointerButton::Left)
        return;

    const auto press = std::ranges::find(_presses, event.Id, &Press::Id);
    if (event.Action == PointerAction::Move) {
        if (press != _presses.end())
            Move(*press, event.Position);
        else if (event.Id == MouseId)
            Hover(ListenerAt(event.Position));
        return;
    }

    if (press != _presses.end()) {
        const Press ended = *press;
        _presses.erase(press);
        End(ended, event);
    }
    if (event.Action == PointerAction::Down)
        Begin(event);
}

void PointerRouter::Select(SceneObject* object)
{
    if (_selected == object)
        return;
    Tell(std::exchange(_selected, object).Get(), &PointerListener::Deselected);
    Tell(object, &PointerListener::Selected);
}

SceneObject* PointerRouter::ListenerAt(Vec2 pixel)
{
    SceneObject* listener = ListenerFor(UiSystem::Get().ObjectAt(pixel));
    return listener && IsSilent(*listener, UiSystem::Get().Pointers()._taps, pixel) ? nullptr : listener;
}

void PointerRouter::Begin(const PointerEvent& event)
{
    const SceneObject* touched = UiSystem::Get().ObjectAt(event.Position);
    SceneObject* pressed = ListenerAt(event.Position);
    Component* draggable = DraggableFor(touched);
    if (auto* list = dynamic_cast<DragListener*>(draggable); list && list->StopGliding())
        pressed = nullptr;

    // Two fingers on the map are a pinch, and neither is a tap.
    bool isAlone = true;
    for (Press& other : _presses)
        if (!touched && std::exchange(other.MayTapMap, false))
            isAlone = false;
    const bool mayTapMap = !touched && isAlone && Gestures::Current().IsSwitchedOn() && !_taps.GoOnAt(event.Position);
    _presses.push_back({event.Id, event.Position, pressed, draggable, false, mayTapMap});
    _taps.Add(event.Position, pressed || mayTapMap);
    if (pressed && pressed->Get<SecondTapGuard>())
        _taps.Pay(*pressed);

    Hover(pressed);
    Select(pressed);
    Tell(pressed, &PointerListener::PointerDown);
}

void PointerRouter::Move(Press& press, Vec2 pixel)
{
    const bool isFar = glm::distance(pixel, press.Start) > DragDistance * Canvas::ScreenScale();
    if (isFar && std::exchange(press.MayTapMap, false))
        _taps.Forget();

    Component* draggable = press.Draggable.Get();
    if (draggable && isFar && !std::exchange(press.IsDragging, true)) {
        _taps.Forget();
        Tell(std::exchange(press.Pressed, nullptr).Get(), &PointerListener::PointerUp);
        Tell(draggable, &DragListener::DragBegan, LocalPoint(draggable->Object(), press.Start));
    }
    if (draggable && press.IsDragging)
        Tell(draggable, &DragListener::Dragged, LocalPoint(draggable->Object(), pixel));
    Hover(press.IsDragging ? nullptr : ListenerFor(UiSystem::Get().ObjectAt(pixel)));
}

void PointerRouter::End(Press press, const PointerEvent& event)
{
    const bool isLifted = event.Action == PointerAction::Up;
    if (isLifted)
        Move(press, event.Position);
    if (press.IsDragging)
        Tell(press.Draggable.Get(), &DragListener::DragEnded);

    const bool clicks = isLifted && press.Pressed && press.Pressed == _hovered;
    Tell(press.Pressed.Get(), &PointerListener::PointerUp);
    if (clicks)
        Tell(press.Pressed.Get(), &PointerListener::PointerClicked);
    if (isLifted && press.MayTapMap)
        TapMap(event.Position);
    if (event.Id != MouseId || !isLifted)
        Hover(nullptr);
}

void PointerRouter::Hover(SceneObject* object)
{
    if (_hovered == object)
        return;
    Tell(std::exchange(_hovered, object).Get(), &PointerListener::PointerExited);
    Tell(object, &PointerListener::PointerEntered);
}

void PointerRouter::DropLostControls()
{
    const bool isFocused = Host::Current().IsFocused();
    for (Press& press : _presses) {
        if (press.Pressed && !(isFocused && Answers(*press.Pressed)))
            Tell(std::exchange(press.Pressed, nullptr).Get(), &PointerListener::PointerUp);
        if (press.Draggable && !Answers(press.Draggable->Object())) {
            Component* lost = std::exchange(press.Draggable, nullptr).Get();
            Tell(press.IsDragging ? lost : nullptr, &DragListener::DragEnded);
        }
    }
}

} // namespace Platform
