#pragma once

#include "platform/content/Asset.h"

#include <memory>
#include <string>

namespace Platform {

class SceneObject;

/// A tree of objects and components as content gives it: a scene, a page, a prop. `Scenes::Copy` and `Pools::Take`
/// make objects of it; docs/content.md shows its text.
class Template final : public Asset {
public:
    /// Takes the parsed text.
    explicit Template(std::shared_ptr<const void> json) : _authored(std::move(json)) { }

    /// A copy outside of any scene, with its fields bound and no hook run. For the content build's checks.
    std::unique_ptr<SceneObject> Inspect() const;

private:
    friend class Pools;
    friend class Scenes;
    friend class TreeExpander;

    std::unique_ptr<SceneObject> Build(const SceneObject* parent = nullptr) const; // of which it takes the layer
    const void* Expanded() const; // with nested templates, repeats and changes written out

    std::shared_ptr<const void> _authored;
    mutable std::shared_ptr<const void> _expanded;
    mutable bool _isExpanding = false;
};

} // namespace Platform
