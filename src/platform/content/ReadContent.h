#pragma once

#include "platform/content/ContentValue.h"
#include "platform/core/Curve.h"
#include "platform/core/Enums.h"
#include "platform/core/Fields.h"
#include "platform/core/Math.h"
#include "platform/core/OrderedMap.h"
#include "platform/core/TypeName.h"
#include "platform/scene/SceneObject.h"

#include <array>
#include <limits>
#include <optional>
#include <vector>

/// Reads content text into anything that lists its `Fields`. What the text leaves out keeps its default.
///
/// A type with a form of its own has a member `void Read(const ContentValue&)`, or a function
/// `void ReadGiven(const ContentValue&, T&)` beside it; both are called only for what the text gives.
namespace Platform {

template <class T> void ReadContent(const ContentValue& value, T& target);

void ReadGiven(const ContentValue& value, bool& target);
void ReadGiven(const ContentValue& value, float& target);
void ReadGiven(const ContentValue& value, double& target);
void ReadGiven(const ContentValue& value, std::string& target);
void ReadGiven(const ContentValue& value, Vec2& target); // [x, y], or one number for all
void ReadGiven(const ContentValue& value, Vec3& target);
void ReadGiven(const ContentValue& value, Vec4& target);
void ReadGiven(const ContentValue& value, Quat& target); // Euler angles
void ReadGiven(const ContentValue& value, Colour& target); // "#RRGGBB", "#RRGGBBAA", "teal", "teal 0.5", [r, g, b, a]
void ReadGiven(const ContentValue& value, Rect& target); // [left, bottom, right, top]
void ReadGiven(const ContentValue& value, Curve& target);

/// The visitor that reads one record, and refuses members that are no field of it.
class FieldReader {
public:
    explicit FieldReader(const ContentValue& record) : _record(record) { }

    template <class T> void operator()(const char* name, T& field) { ReadContent(Take(name), field); }

    ContentValue Take(std::string_view name);
    void RefuseUnknown() const;

private:
    ContentValue _record;
    std::vector<std::string_view> _taken;
};

/// Reads a record field by field; for a `Read` member that adds a short form to the usual one.
template <class T> void ReadRecord(const ContentValue& value, T& target)
{
    FieldReader reader(value);
    target.Fields(reader);
    reader.RefuseUnknown();
}

namespace Reading {

using Pick = void* (*)(SceneObject&); // the wanted part of an object, if it has one

template <class T> void* PickFrom(SceneObject& object)
{
    if constexpr (std::is_same_v<std::remove_const_t<T>, SceneObject>)
        return &object;
    else
        return object.Get<std::remove_const_t<T>>();
}

void* BindOne(const ContentValue& value, Pick pick, std::string_view typeName, bool isRequired);
std::vector<void*> BindMany(const ContentValue& value, Pick pick, std::string_view typeName);
ContentValue WithinOwnObject(const ContentValue& record);
long long ReadEnum(const ContentValue& value, std::string_view text, const EnumNames& names);
long long ReadWholeKey(const ContentValue& entry, const std::string& key);
const DescribedType& KindOf(const ContentValue& record);
std::unique_ptr<Referable> ReadKind(const ContentValue& value, bool (*isWanted)(const Referable&));

template <class T> void Read(const ContentValue& value, Link<T>& link)
{
    static_assert(!std::is_base_of_v<Asset, T>, "a field names an asset by AssetLink");
    link = static_cast<T*>(BindOne(value, &PickFrom<T>, TypeName<T>(), true));
}

template <class T> void Read(const ContentValue& value, OptionalLink<T>& link)
{
    link = static_cast<T*>(BindOne(value, &PickFrom<T>, TypeName<T>(), false));
}

template <class T> void Read(const ContentValue& value, AssetLink<T>& link)
{
    if (!value.IsGiven())
        return;
    link = AssetLink<T>(value.IsNull() ? std::string() : value.AsText());
    value.Mention(link.Address(), &IsAssetOf<T>);
}

template <class T> void Read(const ContentValue& value, std::vector<T>& list)
{
    if constexpr (requires { requires std::is_same_v<T, Link<typename T::Target>>; }) {
        using Target = T::Target;
        list.clear();
        for (void* found : BindMany(value, &PickFrom<Target>, TypeName<Target>()))
            list.emplace_back(static_cast<Target*>(found));
    } else if (value.IsGiven()) {
        list.clear();
        for (size_t i = 0; i < value.ItemCount(); ++i) {
            T item{};
            ReadContent(value[i], item);
            list.push_back(std::move(item));
        }
    }
}

template <class T, size_t Count> void Read(const ContentValue& value, std::array<T, Count>& items)
{
    if (!value.IsGiven())
        return;
    if (value.ItemCount() != Count)
        value.Refuse("needs " + std::to_string(Count) + " items");
    for (size_t i = 0; i < Count; ++i)
        ReadContent(value[i], items[i]);
}

template <class K, class V> void Read(const ContentValue& value, OrderedMap<K, V>& map)
{
    if (!value.IsGiven())
        return;
    map.clear();
    for (size_t i = 0; i < value.MemberCount(); ++i) {
        const std::string& key = value.KeyAt(i);
        if constexpr (NamedEnum<K>)
            ReadContent(value[i], map[static_cast<K>(ReadEnum(value[i], key, NamesOf(K{})))]);
        else if constexpr (std::is_integral_v<K>)
            ReadContent(value[i], map[static_cast<K>(ReadWholeKey(value[i], key))]);
        else
            ReadContent(value[i], map[key]);
    }
}

template <class T> void Read(const ContentValue& value, std::optional<T>& maybe)
{
    if (value.IsNull())
        maybe.reset();
    else if (value.IsGiven())
        ReadContent(value, maybe.emplace());
}

/// A member of a family of registered types: a record with its class name under "Kind".
template <std::derived_from<Referable> T> void Read(const ContentValue& value, std::unique_ptr<T>& owned)
{
    if (!value.IsGiven())
        return;
    const auto isWanted = [](const Referable& made) { return dynamic_cast<const T*>(&made) != nullptr; };
    owned.reset(static_cast<T*>(ReadKind(value, isWanted).release()));
}

} // namespace Reading

template <class T> void ReadContent(const ContentValue& value, T& target)
{
    if constexpr (requires { target.Read(value); }) {
        if (value.IsGiven())
            target.Read(value);
    } else if constexpr (requires { ReadGiven(value, target); }) {
        if (value.IsGiven())
            ReadGiven(value, target);
    } else if constexpr (requires { Reading::Read(value, target); }) {
        Reading::Read(value, target);
    } else if constexpr (NamedEnum<T>) {
        if (value.IsNumber())
            target = static_cast<T>(value.AsWhole(std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
        else if (value.IsGiven())
            target = static_cast<T>(Reading::ReadEnum(value, value.AsText(), NamesOf(T{})));
    } else if constexpr (std::is_integral_v<T>) {
        using Limits = std::numeric_limits<std::conditional_t<sizeof(T) == sizeof(long long), long long, T>>;
        if (value.IsGiven())
            target = static_cast<T>(value.AsWhole(std::numeric_limits<T>::min(), Limits::max()));
    } else {
        static_assert(HasFields<T>, "content can't hold this kind of field");
        ReadRecord(Reading::WithinOwnObject(value), target);
    }
}

} // namespace Platform
