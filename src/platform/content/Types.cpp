/*
 * Keeps the registry through which content finds classes by name or by type, and loaders by file
 * extension. Registration has to come before the lookups.
 */
#include "platform/content/Types.h"

#include <stdexcept>

namespace Platform {

void Types::Register(DescribedType type)
{
    // Registering a class again changes nothing, but a second class under a taken name throws.
    if (_byInfo.contains(*type.Info))
        return;
    if (_byName.contains(type.Name))
        throw std::logic_error("Two classes are registered as " + std::string(type.Name));
    type.Index = _types.size();
    // A deque doesn't move its elements when it grows at the end, so the pointers in both maps
    // stay valid.
    const DescribedType& kept = _types.emplace_back(type);
    _byName[kept.Name] = &kept;
    _byInfo[*kept.Info] = &kept;
}

void Types::AddFileKind(std::string extension, AssetLoader loader)
{
    _loaders[std::move(extension)] = loader;
}

const DescribedType* Types::Find(std::string_view name) const
{
    const auto found = _byName.find(name);
    return found == _byName.end() ? nullptr : found->second;
}

const DescribedType& Types::Get(const std::type_info& type) const
{
    const auto found = _byInfo.find(type);
    if (found == _byInfo.end())
        throw std::logic_error(std::string("This class is in no room's list of types: ") + type.name());
    return *found->second;
}

AssetLoader Types::LoaderOf(std::string_view extension) const
{
    const auto found = _loaders.find(extension);
    return found == _loaders.end() ? nullptr : found->second;
}

} // namespace Platform
