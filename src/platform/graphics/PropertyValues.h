#pragma once

#include "platform/core/Math.h"
#include "platform/core/Ref.h"

#include <string_view>
#include <vector>

namespace Platform {

class Texture;

/// Stands for the name of a shader's input, the same for the whole process: `const auto Tint = PropertyIdOf("_Color")`.
enum class PropertyId : int { };
PropertyId PropertyIdOf(std::string_view name);

/// Inputs of shaders by name. A renderer's values override its material's, and those the global ones.
/// Numbers and colours are kept as vectors. What isn't set reads as zero, or none.
class PropertyValues {
public:
    void SetFloat(PropertyId id, float value) { SetVector(id, {value, 0, 0, 0}); }
    void SetColour(PropertyId id, const Colour& value) { SetVector(id, {value.R, value.G, value.B, value.A}); }
    void SetVector(PropertyId id, const Vec4& value);
    void SetTexture(PropertyId id, Texture* texture);
    void Clear();

    float GetFloat(PropertyId id) const { return GetVector(id).x; }
    Colour GetColour(PropertyId id) const;
    Vec4 GetVector(PropertyId id) const;
    Texture* GetTexture(PropertyId id) const;
    const Vec4* Find(PropertyId id) const;
    bool IsEmpty() const { return _vectors.empty() && _textures.empty(); }

private:
    template <class T> struct Entry {
        PropertyId Id;
        T Value;
    };

    std::vector<Entry<Vec4>> _vectors;
    std::vector<Entry<Ref<Texture>>> _textures;
};

} // namespace Platform
