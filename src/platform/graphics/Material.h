#pragma once

#include "platform/content/Asset.h"
#include "platform/core/Fields.h"
#include "platform/core/OrderedMap.h"
#include "platform/graphics/PropertyValues.h"
#include "platform/graphics/shaders/Shaders.h"

#include <memory>
#include <string>
#include <vector>

namespace Platform {

class ContentValue;

/// A shader with the values of its inputs. In content:
///     { "Kind": "Material", "Shader": "Highlight", "Colours": { "_BaseColor": "#FFFFFF40" } }
class Material : public Asset, public PropertyValues {
public:
    Material() : Material(StaticMeshShaderName) { }
    explicit Material(std::string_view shaderName); // throws when there is no such shader

    bool EnableInstancing = true; // renderers with this material and the same mesh are drawn in one call

    template <class F> void Fields(F& f)
    {
        f("Shader", _shader);
        f("Keywords", _keywords);
        FIELDS(f, EnableInstancing);
        f("Numbers", _authored.Numbers);
        f("Vectors", _authored.Vectors);
        f("Colours", _authored.Colours);
        f("Textures", _authored.Textures);
    }
    void AfterLoad() override;

    /// The lit material of the scenery, which takes its colours from the mesh.
    static Material& Default();

    std::unique_ptr<Material> Copy() const;

    const ShaderSource& Shader() const { return *_shader.Source; }
    const std::vector<std::string>& Keywords() const { return _keywords; }
    bool HasKeyword(std::string_view keyword) const;
    void SetKeyword(std::string_view keyword, bool isOn);

private:
    struct ShaderChoice {
        const ShaderSource* Source = nullptr;
        void Read(const ContentValue& value);
    };

    struct Authored {
        OrderedMap<std::string, float> Numbers;
        OrderedMap<std::string, Vec3> Vectors;
        OrderedMap<std::string, Colour> Colours;
        OrderedMap<std::string, AssetLink<Texture>> Textures;
    };

    ShaderChoice _shader;
    std::vector<std::string> _keywords;
    Authored _authored;
};

} // namespace Platform
