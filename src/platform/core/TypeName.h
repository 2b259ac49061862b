#pragma once

#include <string_view>

namespace Platform {

/// The simple name of a class, without its namespaces: "SimConfig".
template <class T> constexpr std::string_view TypeName()
{
    std::string_view name = __PRETTY_FUNCTION__; // "... [T = AppLogic::SimConfig]"
    name = name.substr(name.find("T = ") + 4);
    name.remove_suffix(1);
    const size_t scope = name.substr(0, name.find('<')).rfind("::");
    return scope == std::string_view::npos ? name : name.substr(scope + 2);
}

using TypeKey = const void*;

/// Stands for exactly this type: a subclass has another. For lookups only, never for an order.
template <class T> TypeKey TypeId()
{
    static char mark;
    return &mark;
}

} // namespace Platform
