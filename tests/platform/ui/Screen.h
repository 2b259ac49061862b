#pragma once

#include "platform/scene/SceneObject.h"
#include "platform/ui/UiRect.h"
#include "support/TestHost.h"

#include <gtest/gtest.h>

/// A host with one page canvas. At the default size a unit is a pixel.
class Screen : public TestHost {
public:
    using TestHost::TestHost;

    /// Fills the canvas with these children, as content text, and runs a frame.
    void Show(const std::string& children)
    {
        _canvas = &Make(R"({ "components": { "Canvas": {} }, "children": [)" + children + "] }");
        Step();
    }

    Platform::SceneObject& Object(std::string_view name) const { return *_canvas->AllBelowNamed(name).at(0); }
    template <class T> T& Get(std::string_view name) const { return *Platform::Ref<T>(Object(name).Get<T>()); }

    /// Left, bottom, width and height, in whole pixels.
    std::vector<int> Box(std::string_view name) const
    {
        const Platform::Rect area = Get<Platform::UiRect>(name).ScreenRect();
        const glm::ivec4 box = glm::round(Platform::Vec4(area.Min, area.Size()));
        return {box.x, box.y, box.z, box.w};
    }

private:
    Platform::SceneObject* _canvas = nullptr;
};
