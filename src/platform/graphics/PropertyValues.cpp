/*
 * Stores shader inputs as lists of id and value that are searched from the front. Names become ids
 * through one list for the process. Setting an id again replaces its value, so an id occurs at
 * most once in each list.
 */
#include "platform/graphics/PropertyValues.h"

#include "platform/graphics/Texture.h"

#include <algorithm>
#include <string>

namespace Platform {
namespace {

template <class Entries> auto* EntryOf(Entries& entries, PropertyId id)
{
    const auto found = std::ranges::find_if(entries, [id](const auto& entry) { return entry.Id == id; });
    return found == entries.end() ? nullptr : &*found;
}

} // namespace

PropertyId PropertyIdOf(std::string_view name)
{
    // An id is a name's place in this list, the first being 0, so names are only ever appended.
    static std::vector<std::string> names;
    auto found = std::ranges::find(names, name);
    if (found == names.end())
        found = names.emplace(found, name);
    return static_cast<PropertyId>(found - names.begin());
}

void PropertyValues::SetVector(PropertyId id, const Vec4& value)
{
    if (auto* entry = EntryOf(_vectors, id))
        entry->Value = value;
    else
        _vectors.push_back({id, value});
}

void PropertyValues::SetTexture(PropertyId id, Texture* texture)
{
    if (auto* entry = EntryOf(_textures, id))
        entry->Value = texture;
    else
        _textures.push_back({id, texture});
}

void PropertyValues::Clear()
{
    _vectors.clear();
    _textures.clear();
}

const Vec4* PropertyValues::Find(PropertyId id) const
{
    // None tells an unset value from one set to zero, which `GetVector` can't. The pointer may go
    // dead when another vector is added or the values are cleared.
    const auto* entry = EntryOf(_vectors, id);
    return entry ? &entry->Value : nullptr;
}

Vec4 PropertyValues::GetVector(PropertyId id) const
{
    const Vec4* value = Find(id);
    return value ? *value : Vec4(0);
}

Colour PropertyValues::GetColour(PropertyId id) const
{
    const Vec4 value = GetVector(id);
    return {value.r, value.g, value.b, value.a};
}

Texture* PropertyValues::GetTexture(PropertyId id) const
{
    const auto* entry = EntryOf(_textures, id);
    return entry ? entry->Value.Get() : nullptr;
}

} // namespace Platform
