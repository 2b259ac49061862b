#pragma once

#include <utility>

/// Fields are described once: a type lists them in `Fields`, and every reader and writer comes from that list.
///
///     struct LuggageInfo {
///         int Id = 0;
///         std::string ActorPrefabPath;
///
///         template <class F> void Fields(F& f) { FIELDS(f, Id, ActorPrefabPath); }
///     };
///
/// A visitor is anything that can be called as `f("Name", member)`, which is also how to list a member under another
/// name than its own. A derived type lists its base's fields first: `Base::Fields(f);`. Kinds that every reader knows:
/// bool, whole numbers, float, double, std::string, named enums, Vec2, Vec3, Quat, Colour, Rect, Curve, std::vector,
/// OrderedMap, std::optional, and types with `Fields` of their own.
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

/// Lists members under their own names, in order: FIELDS(f, Id, Name) is f("Id", Id); f("Name", Name). Up to 80 a line.
#define FIELDS(f, ...)                                                                                                 \
    do {                                                                                                               \
        FIELDS_SCAN64(FIELDS_FIRST(f, __VA_ARGS__))                                                                    \
    } while (false)

// A macro can't call itself, so each member leaves the call for the next one to a further scan.
#define FIELDS_FIRST(f, member, ...)                                                                                   \
    f(#member, member);                                                                                                \
    __VA_OPT__(FIELDS_NEXT FIELDS_LATER(f, __VA_ARGS__))
#define FIELDS_NEXT() FIELDS_FIRST
#define FIELDS_LATER ()
#define FIELDS_SCAN64(...) FIELDS_SCAN16(FIELDS_SCAN16(FIELDS_SCAN16(FIELDS_SCAN16(__VA_ARGS__))))
#define FIELDS_SCAN16(...) FIELDS_SCAN4(FIELDS_SCAN4(FIELDS_SCAN4(FIELDS_SCAN4(__VA_ARGS__))))
#define FIELDS_SCAN4(...) FIELDS_SCAN(FIELDS_SCAN(FIELDS_SCAN(FIELDS_SCAN(__VA_ARGS__))))
#define FIELDS_SCAN(...) __VA_ARGS__
