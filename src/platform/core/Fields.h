#pragma once

#include <utility>

/// Fields are described once: a type lists them in `Fields`, and every reader and writer comes from that list.
///
///     struct LuggageInfo {
///         int Id = 0;
///         std::string ActorPrefabPath;
///
///         template <class F> void Fields(F& f) { f("Id", Id); f("ActorPrefabPath", ActorPrefabPath); }
///     };
///
/// A visitor is anything that can be called as `f("Name", member)`. A derived type lists its base's fields first:
/// `Base::Fields(f);`. Kinds that every reader knows: bool, whole numbers, float, double, std::string, named enums,
/// Vec2, Vec3, Quat, Colour, Rect, Curve, std::vector, OrderedMap, std::optional, and types with `Fields` of their own.
namespace Platform {

struct AnyVisitor {
    template <class T> void operator()(const char*, T&) { }
};

template <class T>
concept HasFields = requires(T& value, AnyVisitor& visitor) { value.Fields(visitor); };

/// Visits the fields of a value that isn't to be changed. The visitor must only read.
template <class T, class F> void ReadFields(const T& value, F& visitor)
{
    const_cast<T&>(value).Fields(visitor);
}

} // namespace Platform
