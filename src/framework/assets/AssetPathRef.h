#pragma once

#include "framework/assets/GameAssetHelper.h"

namespace Platform {
class ContentValue;
}

namespace Vornet {

/// Names an asset without holding it: it is found only while a package that has it is loaded.
/// Content writes it as a plain address.
class AssetPathRef {
public:
    AssetPathRef() = default;
    explicit AssetPathRef(std::string address) : _address(std::move(address)) { }

    const std::string& Address() const { return _address; }
    bool IsEmpty() const { return _address.empty(); }
    AssetGuid GetAssetGuid() const { return AssetGuid::OfAddress(_address); }

    /// Whether the manifest knows the asset, loaded or not.
    bool IsValid() const;

    /// None, with a warning, while it isn't loaded. An empty reference gives none without a word.
    template <class T> T* FindGameAsset() const
    {
        return IsEmpty() ? nullptr : GameAssetHelper::FindAsset<T>(_address);
    }

    void Read(const Platform::ContentValue& value);

    friend bool operator==(const AssetPathRef&, const AssetPathRef&) = default;

private:
    std::string _address;
};

} // namespace Vornet
