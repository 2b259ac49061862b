#pragma once

#include "platform/ui/UiRect.h"

#include <vector>

namespace Platform {

/// Sizes and places a tree of rects: all widths first, then all heights, since a text's height follows its width.
/// It keeps nothing between runs but its memory, so there is no change that it could miss.
class LayoutPass {
public:
    void Run(UiRect& root);

private:
    struct Wish {
        float Smallest = 0;
        float Preferred = 0;
        float Flexible = 0;
        bool IsOwn = false; // a length that was given, not measured
    };

    /// Nodes lie in the tree's order, so that a node's children follow it, up to `End`.
    struct Node {
        UiRect* Rect;
        size_t Parent;
        size_t End;
        bool IsInLine; // its parent's row or column places it
        Wish Asks;
    };

    void Collect(const SceneObject& object, size_t parent, bool isLinedUp);
    template <class Visit> void ForEachInLine(size_t index, Visit visit);

    Wish Measure(size_t index, UiAxis axis);
    Wish MeasureContent(size_t index, UiAxis axis);
    Wish MeasureLine(size_t index, const Layout& layout, UiAxis axis);

    void Fit(const Node& node, const Rect& parentArea, UiAxis axis);
    void ArrangeAlong(size_t index, const Layout& layout);
    void ArrangeAthwart(size_t index, const Layout& layout, UiAxis axis);
    static void Give(UiRect& rect, UiAxis axis, float low, float length);

    std::vector<Node> _nodes;
};

} // namespace Platform
