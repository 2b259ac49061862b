#pragma once

#include "platform/graphics/Renderer.h"

#include <span>

namespace Platform {

/// The renderers that work, and what follows from their coming, going and moving.
class RendererList {
public:
    void Add(Renderer& renderer);
    void Remove(Renderer& renderer);
    std::span<Renderer* const> All() const { return _renderers; }

    void Watch(Renderer& renderer, std::function<void(bool)> listener);
    void TellWatchers(const Camera* camera);

    /// Lets every renderer shape its mesh, and notes where shadows have changed.
    void PrepareFor(const Camera& camera);

private:
    struct Watcher {
        Link<Renderer> Target;
        std::function<void(bool)> Listener;
        bool IsVisible = false;
    };

    static void SetShadow(Renderer& renderer, const Mesh* mesh);

    std::vector<Renderer*> _renderers;
    std::vector<Watcher> _watchers;
};

} // namespace Platform
