#pragma once

#include "platform/graphics/MeshBatches.h"

#include <map>
#include <vector>

namespace Vornet {

/// What instances must share to be drawn by one command.
struct DrawGroupKey {
    int SubMeshIndex = 0;
    Platform::BatchMaterialId BatchMaterialID{};
    Platform::BatchMeshId BatchMeshID{};
    Platform::BatchFilter FilterSettings;
    bool IsNegativeScale = false;

    friend auto operator<=>(const DrawGroupKey&, const DrawGroupKey&) = default;
};

/// Numbers the keys that instances hold. The number of a key that nobody holds goes to the next new one.
class DrawGroupKeys {
public:
    static constexpr size_t MaxCount = 3000;

    int Hold(const DrawGroupKey& key); // throws when all numbers are taken
    void Release(int index);
    const DrawGroupKey& operator[](int index) const { return _entries[index].Key; }

private:
    struct Entry {
        DrawGroupKey Key;
        int Holders = 0;
    };

    std::map<DrawGroupKey, int> _indexOf;
    std::vector<Entry> _entries;
    std::vector<int> _freeIndices;
};

} // namespace Vornet
