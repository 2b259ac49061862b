#pragma once

#include "platform/core/Math.h"
#include "platform/core/Ref.h"

#include <memory>
#include <vector>

namespace Platform {

class Canvas;
class PointerRouter;
class SceneObject;
class UiBatch;

/// All canvases of the running game: lays them out, says what lies under a finger, and draws them.
class UiSystem {
public:
    static UiSystem& Get();

    UiSystem();
    ~UiSystem();

    // Once a frame, in this order
    void RoutePointers();
    void LayOut();
    void Draw(); // into the bound frame buffer: world canvases, pages, overlays

    /// The quads that `Draw` would send, made without a device.
    const UiBatch& Batch();

    /// The topmost object that takes a touch at a pixel, counted from the lower left.
    /// A page that takes no input, since it still opens or closes, can be looked through.
    SceneObject* ObjectAt(Vec2 pixel, bool looksThroughSilentPages = false);
    bool IsOverUi(Vec2 pixel) { return ObjectAt(pixel) != nullptr; }

    /// One object is selected: the control that was pressed last. A press elsewhere clears it.
    SceneObject* SelectedObject() const;
    void Select(SceneObject* object);

    PointerRouter& Pointers();

    /// The canvases that work, outer and inner ones alike, in the order in which they began to.
    const std::vector<Canvas*>& Canvases() const { return _canvases; }

private:
    friend class Canvas;
    struct Workings;

    std::vector<Canvas*> _canvases;
    std::unique_ptr<Workings> _workings;
};

} // namespace Platform
