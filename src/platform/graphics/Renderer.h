#pragma once

#include "platform/content/Asset.h"
#include "platform/graphics/Geometry.h"
#include "platform/graphics/PropertyValues.h"
#include "platform/scene/Component.h"

#include <functional>
#include <vector>

namespace Platform {

class Camera;
class Material;
class Mesh;

/// Something that the main camera draws while it works. `SwitchOn` shows and hides it.
class Renderer : public Component {
public:
    /// One for each sub-mesh. Without any, the renderer's default serves all.
    std::vector<AssetLink<Material>> Materials;

    /// Overrides the materials' values for this renderer alone.
    PropertyValues Values;

    /// Off for what is carried about: the shadow map is drawn again wherever a caster moves.
    bool CastsShadow = true;

    /// For what drives or flies: it casts a shadow, but doesn't darken the ground at its foot.
    bool Moves = false;

    template <class F> void Fields(F& f) { FIELDS(f, Materials, CastsShadow, Moves); }

    /// A lit mesh dissolves while "_FadeAmount", of its own values or its material, is below 1. At 0 it is gone.
    bool IsDissolving() const;
    bool CastsShadowNow() const { return CastsShadow && !IsDissolving(); }

    Material* SharedMaterial(int subMesh = 0) const;
    void SetSharedMaterial(Material* material); // none: nothing is drawn

    virtual Mesh* SharedMesh() const = 0;
    virtual Mat4 MeshToWorld() const;
    Bounds WorldBounds() const;

    /// Hears, also headless, when the renderer comes into the main camera's view and when it leaves it.
    void WatchVisibility(std::function<void(bool isVisible)> listener);

    /// While a batch draws its mesh, the renderer itself doesn't.
    bool IsBatched() const { return _isBatched; }
    void SetBatched(bool isBatched);

protected:
    void Enabled() override;
    void Disabled() override;

    virtual Material* DefaultMaterial() const;

    /// The last chance to shape the mesh before a frame is drawn.
    virtual void PrepareFor(const Camera&) { }

private:
    friend class RendererList;

    /// What the shadow map holds of this renderer.
    struct Shadow {
        const Mesh* Of = nullptr;
        Mat4 ToWorld{1};
        Bounds Box;
    };

    void UpdateListing();

    bool _isShown = false;
    bool _isBatched = false;
    int _placeInList = -1;
    Shadow _shadow;
};

/// Draws a mesh at its object's place: `"MeshRenderer": { "Mesh": "models/bench" }`.
class MeshRenderer : public Renderer {
public:
    template <class F> void Fields(F& f)
    {
        f("Mesh", _mesh);
        Renderer::Fields(f);
    }

    Mesh* SharedMesh() const override;
    void SetSharedMesh(Mesh* mesh);

private:
    AssetLink<Mesh> _mesh;
};

} // namespace Platform
