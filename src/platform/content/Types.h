#pragma once

#include "platform/content/ReadContent.h"
#include "platform/scene/Component.h"

#include <deque>
#include <map>
#include <memory>
#include <typeindex>
#include <unordered_map>

namespace Platform {

/// A class that content can name: a component, a described asset, a graph node.
struct DescribedType {
    std::string_view Name;
    const std::type_info* Info = nullptr;
    size_t Index = 0; // in order of registration
    std::unique_ptr<Referable> (*Make)() = nullptr;
    void (*Read)(Referable&, FieldReader&) = nullptr;
    FrameHooks Hooks;
};

/// Turns one packed file into the assets that it holds, in their fixed order.
using AssetLoader = std::vector<std::unique_ptr<Asset>> (*)(const std::string& address, std::string bytes);

/// Every class and file kind that content can name. Each room registers its own in one plain list, and this header,
/// with the readers that it makes, is needed only there.
class Types {
public:
    /// Takes classes by their simple names, in any number. A class without `Fields` has none.
    template <class... T> void Add() { (AddOne<T>(), ...); }

    /// Files of other extensions than "json", which holds a tree, or a described asset with its "Kind".
    void AddFileKind(std::string extension, AssetLoader loader);

    const std::deque<DescribedType>& All() const { return _types; }
    const DescribedType* Find(std::string_view name) const;
    const DescribedType& Get(const std::type_info& type) const; // throws when it isn't registered
    AssetLoader LoaderOf(std::string_view extension) const;

private:
    template <class T> void AddOne()
    {
        DescribedType type{.Name = TypeName<T>(), .Info = &typeid(T)};
        type.Make = []() -> std::unique_ptr<Referable> { return std::unique_ptr<Referable>(new T()); };
        type.Read = []([[maybe_unused]] Referable& target, [[maybe_unused]] FieldReader& reader) {
            if constexpr (requires(T& described) { described.Fields(reader); })
                static_cast<T&>(target).Fields(reader);
        };
        if constexpr (std::is_base_of_v<Component, T>)
            type.Hooks = FrameHooks::Of<T>();
        Register(type);
    }

    void Register(DescribedType type);

    std::deque<DescribedType> _types;
    std::unordered_map<std::string_view, const DescribedType*> _byName;
    std::unordered_map<std::type_index, const DescribedType*> _byInfo;
    std::map<std::string, AssetLoader, std::less<>> _loaders;
};

/// The platform's own list; the host registers it.
void RegisterPlatformTypes(Types& types);

} // namespace Platform
