/*
 * Checks a reference against the manifest and reads it from content, where null becomes an empty
 * address.
 */
#include "framework/assets/AssetPathRef.h"

#include "platform/content/ContentValue.h"

namespace Vornet {

bool AssetPathRef::IsValid() const
{
    // An empty address gives an all-zero id, which is refused before any lookup.
    const AssetGuid guid = GetAssetGuid();
    return !guid.HasZeroWord() && GameAssetHelper::IsAssetExistInManifest(guid);
}

void AssetPathRef::Read(const Platform::ContentValue& value)
{
    _address = value.IsNull() ? std::string() : value.AsText();
    if (!IsEmpty())
        value.Mention(_address);
}

} // namespace Vornet
