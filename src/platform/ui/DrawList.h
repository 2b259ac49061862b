#pragma once

#include "platform/ui/Canvas.h"
#include "platform/ui/ScreenMap.h"

#include <span>
#include <vector>

namespace Platform {

/// What can be seen or touched on all canvases, from the bottom to the top.
class DrawList {
public:
    /// What a rect has from the canvases, groups, masks and effects at and above it.
    struct Surroundings {
        CanvasKind Kind = CanvasKind::Pages;
        int Order = 0;
        Rect Clip; // in pixels
        float Alpha = 1;
        float Grey = 0;
        bool BlocksTouches = true;
    };

    struct Item {
        const UiRect* Rect;
        ScreenMap Map;
        Surroundings Around;
        size_t Sequence;
    };

    std::span<const Item> Collect(std::span<Canvas* const> canvases);

private:
    void Add(const SceneObject& object, Surroundings around);

    std::vector<Item> _items;
    Mat4 _worldToClip{1};
    Vec2 _screen{0};
};

} // namespace Platform
