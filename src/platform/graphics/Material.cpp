/*
 * Builds materials from a shader's name and named values. Content is read into the authored maps
 * first; `AfterLoad` then turns their names into property ids and writes the values where lookups
 * find them.
 */
#include "platform/graphics/Material.h"

#include "platform/content/ContentValue.h"
#include "platform/core/RunState.h"
#include "platform/graphics/Texture.h"

#include <algorithm>

namespace Platform {

Material::Material(std::string_view shaderName) : _shader{FindShader(shaderName)}
{
    if (!_shader.Source)
        throw std::invalid_argument("There is no shader " + std::string(shaderName));
}

void Material::ShaderChoice::Read(const ContentValue& value)
{
    // Without an entry, the shader that the constructor chose stays.
    if (!value.IsGiven())
        return;
    const ShaderSource* named = FindShader(value.AsText());
    if (!named)
        value.Refuse("there is no such shader");
    Source = named;
}

void Material::AfterLoad()
{
    for (const auto& [name, number] : _authored.Numbers)
        SetFloat(PropertyIdOf(name), number);
    // Authored vectors have three parts, so the fourth is stored as 0.
    for (const auto& [name, vector] : _authored.Vectors)
        SetVector(PropertyIdOf(name), Vec4(vector, 0));
    for (const auto& [name, colour] : _authored.Colours)
        SetColour(PropertyIdOf(name), colour);
    for (const auto& [name, texture] : _authored.Textures)
        SetTexture(PropertyIdOf(name), texture.Get());
}

Material& Material::Default()
{
    return RunState<Material>();
}

std::unique_ptr<Material> Material::Copy() const
{
    // The copy's authored maps stay empty: after `AfterLoad` their values are among the property
    // values.
    auto copy = std::make_unique<Material>(Shader().Name);
    // The cast limits the assignment to the values and leaves the copy its own `Asset` part.
    static_cast<PropertyValues&>(*copy) = *this;
    copy->EnableInstancing = EnableInstancing;
    copy->_keywords = _keywords;
    return copy;
}

bool Material::HasKeyword(std::string_view keyword) const
{
    return std::ranges::find(_keywords, keyword) != _keywords.end();
}

void Material::SetKeyword(std::string_view keyword, bool isOn)
{
    if (!isOn)
        std::erase(_keywords, keyword);
    else if (!HasKeyword(keyword))
        _keywords.emplace_back(keyword);
}

} // namespace Platform
