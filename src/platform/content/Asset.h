#pragma once

#include "platform/core/Ref.h"

#include <string>
#include <string_view>

namespace Platform {

/// Something loaded from content and shared by all who use it. It goes with its bundle.
class Asset : public Referable {
public:
    /// The file's path below content/, without extension; empty for one made at run time.
    const std::string& Address() const { return _address; }
    std::string_view Name() const { return std::string_view(_address).substr(_address.rfind('/') + 1); }

    /// Runs once the authored fields are read.
    virtual void AfterLoad() { }

private:
    friend class Assets;

    std::string _address;
};

using AssetTest = bool (*)(const Asset&);

template <class T> bool IsAssetOf(const Asset& asset)
{
    return dynamic_cast<const T*>(&asset) != nullptr;
}

/// The first asset of that file which passes the test, among the current host's open bundles.
Asset* FindAsset(std::string_view address, AssetTest test);

/// A field that names an asset by its address. It is looked up when it is read, so it may be loaded before its asset's
/// bundle is open, and reads as none while that is closed.
template <class T> class AssetLink {
public:
    using Target = T;

    AssetLink() = default;
    AssetLink(std::nullptr_t) { }
    explicit AssetLink(std::string address) : _address(std::move(address)) { }
    AssetLink(T* asset) : _address(asset ? asset->Address() : std::string()), _found(asset) { }
    AssetLink(T& asset) : AssetLink(&asset) { }

    const std::string& Address() const { return _address; }

    T* Get() const
    {
        if (!_found && !_address.empty())
            _found = static_cast<T*>(FindAsset(_address, &IsAssetOf<T>));
        return _found.Get();
    }
    T& operator*() const { return *operator->(); }
    T* operator->() const
    {
        Get();
        return _found.operator->();
    }
    explicit operator bool() const { return Get() != nullptr; }

private:
    std::string _address;
    mutable Link<T> _found;
};

} // namespace Platform
