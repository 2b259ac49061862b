#pragma once

#include "platform/content/Asset.h"
#include "platform/core/Math.h"
#include "platform/tasks/Task.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <typeinfo>
#include <vector>

namespace Platform {

class Types;

/// An address that content names, as the content build hears of it.
struct AssetMention {
    std::string Address;
    AssetTest Test; // none: any kind will do
    std::string Where; // file, object and field
    std::string File;
};

/// What the content build wrote: built-in resources, which are there at once, and bundles, which are opened and closed.
/// A file in an open bundle is decoded when it is first asked for.
class Assets {
public:
    static constexpr std::string_view ResourceFolder = "Resources";
    static constexpr std::string_view BundleFolder = "AssetBundles";
    static constexpr std::string_view BuiltInBundle = "BuiltIn"; // open from the start

    Assets(const Types& types, std::string contentFolder);
    ~Assets();

    // Built-in resources, by path without extension; a miss gives none
    std::optional<std::string> ResourceBytes(std::string_view path) const;
    template <class T> T* Resource(std::string_view path) { return static_cast<T*>(Resource(path, typeid(T))); }
    Asset* Resource(std::string_view path, const std::type_info& registeredType); // read once and kept
    std::optional<Colour> NamedColour(std::string_view name); // of the resource "Palette"

    /// Ends in a later frame. Throws, naming the bundle, when it can't be read.
    Task<> OpenBundle(std::string name);
    void OpenBundleNow(const std::string& name);
    /// Everything loaded from the bundle goes with it.
    void CloseBundle(std::string_view name);
    bool IsBundleOpen(std::string_view name) const;

    /// The first asset of that type in the file at this address, if an open bundle holds it.
    template <class T> T* Find(std::string_view address) { return static_cast<T*>(Find(address, &IsAssetOf<T>)); }
    template <class T> T& Get(std::string_view address) { return static_cast<T&>(Get(address, &IsAssetOf<T>)); }
    Asset* Find(std::string_view address, AssetTest test);
    Asset& Get(std::string_view address, AssetTest test); // throws with the address
    bool Contains(std::string_view address) const;

    // For tests and the content build: content that comes from no file. It hides a file of the same name.
    void Add(std::string address, std::string bytes, std::string extension = "json");
    void AddResource(std::string path, std::string bytes);
    std::function<void(const AssetMention&)> OnMention;

    // For the host and its frame loop
    void FreeClosed();
    void CloseAll();

private:
    struct File;
    struct State;

    void Decode(const std::string& address, File& file);

    std::unique_ptr<State> _state;
};

} // namespace Platform
