#pragma once

#include "platform/ui/UiElement.h"

namespace Platform {

/// In order of drawing: in the world and seen by the main camera, the pages, over everything.
NAMED_ENUM(CanvasKind, int, World, Pages, Overlay);

/// The root of a tree of rects that is laid out, drawn and touched. On the screen its rect is the whole screen, never
/// smaller than 1080 x 2340 units, and its middle is its object's place.
/// A canvas inside another takes the outermost one's kind, and may have an order of its own.
class Canvas final : public UiElement {
public:
    static constexpr Vec2 LeastSize{1080, 2340};

    /// Pixels to a unit of a screen canvas.
    static float ScreenScale();

    CanvasKind Kind = CanvasKind::Pages;
    std::optional<int> Order; // higher lies on top; none: that of the canvas around it, or 0

    bool IsRoot() const;

    /// Takes world points to the screen's -1 to 1. None for a world canvas while there is no main camera.
    std::optional<Mat4> WorldToClip() const;

    /// Gives a root canvas on the screen the screen's size.
    void FitScreen();

    template <class F> void Fields(F& f) { FIELDS(f, Kind, Order); }

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Join(UiRect::Parts& parts) override { parts.OwnCanvas = this; }
};

/// The outermost canvas at or above the object.
Canvas* RootCanvasOf(const SceneObject& object);

} // namespace Platform
