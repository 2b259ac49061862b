#include "platform/ui/UiSystem.h"

#include "platform/core/RunState.h"
#include "platform/host/Host.h"
#include "platform/host/Input.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/DrawList.h"
#include "platform/ui/UiGraphic.h"
#include "platform/ui/controls/Control.h"
#include "platform/ui/controls/PointerRouter.h"
#include "platform/ui/drawing/UiBatch.h"
#include "platform/ui/drawing/UiPainter.h"
#include "platform/ui/text/GlyphAtlas.h"

namespace Platform {

namespace {

bool Takes(const DrawList::Item& item, Vec2 pixel)
{
    if (!item.Around.BlocksTouches || !item.Around.Clip.Contains(pixel))
        return false;

    const UiRect::Parts& parts = item.Rect->OwnParts();
    Rect area = item.Rect->PlacedRect();
    if (IfOn(parts.OwnControl)) {
        const Vec2 margin = glm::max(Control::LeastTouchSize - area.Size(), 0.0f) / 2.0f;
        area = {area.Min - margin, area.Max + margin};
    } else if (!parts.Graphic->TakesTouches) {
        return false;
    }
    return area.Contains(item.Map.ToLocal(pixel));
}

} // namespace

struct UiSystem::Workings {
    DrawList List;
    UiBatch Batch;
    PointerRouter Pointers;
    std::optional<UiPainter> Painter;
};

UiSystem& UiSystem::Get()
{
    return RunState<UiSystem>();
}

UiSystem::UiSystem() : _workings(std::make_unique<Workings>())
{
}

UiSystem::~UiSystem() = default;

void UiSystem::RoutePointers()
{
    Pointers().Route(Host::Current().Input());
}

void UiSystem::LayOut()
{
    for (Canvas* canvas : _canvases) {
        if (!canvas->IsRoot())
            continue;
        canvas->FitScreen();
        RebuildNow(canvas->OwnRect());
    }
}

const UiBatch& UiSystem::Batch()
{
    const auto items = _workings->List.Collect(_canvases);
    _workings->Batch.Build(items);
    if (GlyphAtlas::Get().EmptyIfFull())
        _workings->Batch.Build(items);
    return _workings->Batch;
}

void UiSystem::Draw()
{
    if (_canvases.empty() || Batch().QuadCount() == 0)
        return;
    if (!_workings->Painter)
        _workings->Painter.emplace();
    _workings->Painter->Paint(_workings->Batch);
}

SceneObject* UiSystem::ObjectAt(Vec2 pixel, bool looksThroughSilentPages)
{
    const auto items = _workings->List.Collect(_canvases);
    for (auto item = items.rbegin(); item != items.rend(); ++item)
        if (Takes(*item, pixel) && (!looksThroughSilentPages || GroupsTakeInput(item->Rect->Object())))
            return &item->Rect->Object();
    return nullptr;
}

SceneObject* UiSystem::SelectedObject() const
{
    return _workings->Pointers.SelectedObject();
}

void UiSystem::Select(SceneObject* object)
{
    Pointers().Select(object);
}

PointerRouter& UiSystem::Pointers()
{
    return _workings->Pointers;
}

} // namespace Platform
