#pragma once

#include "platform/graphics/Renderer.h"

#include <span>
#include <string>
#include <vector>

namespace Vornet {

/// Lets art pulse: copies of its meshes are drawn over it with one half-transparent material that breathes.
/// Art that is inactive shows as a ghost.
class ModelHighlightPreview {
public:
    struct Settings {
        Platform::Material* Material = nullptr;
        Platform::Colour Colour;
        float Alpha = 0; // what the colour's alpha breathes to
        float BreathInterval = 1; // seconds of one way
        std::vector<std::string> ShaderNames; // or paths; only meshes with such a shader are copied
    };

    static void Init(const Settings& settings);

    /// Shows these and no others.
    static void Highlight(std::span<Platform::SceneObject* const> artObjects);

    /// Builds the object's copy when it has none yet, and shows it.
    static void Show(Platform::SceneObject& target, bool isHideLast);
    static void HideAll();

    /// Destroys every copy.
    static void Resets();
};

/// One mesh of a highlight copy. It keeps to its original, also while a clip moves or scales that.
class HighlightRenderer final : public Platform::MeshRenderer {
public:
    Platform::Link<Platform::SceneObject> Original;
    Platform::Mat4 MeshToOriginal{1};

    Platform::Mesh* SharedMesh() const override;
    Platform::Mat4 MeshToWorld() const override;
};

} // namespace Vornet
