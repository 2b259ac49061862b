/*
 * Gives equal draw group keys one shared index and counts its holders, so each `Hold` needs one
 * matching `Release`.
 */
#include "rendering/batch/DrawGroupKeys.h"

#include <stdexcept>

namespace Vornet {

int DrawGroupKeys::Hold(const DrawGroupKey& key)
{
    if (const auto known = _indexOf.find(key); known != _indexOf.end()) {
        ++_entries[known->second].Holders;
        return known->second;
    }

    if (_freeIndices.empty()) {
        if (_entries.size() >= MaxCount)
            throw std::length_error("DrawGroupKey count exceeds the limit.");
        _freeIndices.push_back(static_cast<int>(_entries.size()));
        _entries.emplace_back();
    }
    const int index = _freeIndices.back();
    _freeIndices.pop_back();
    _entries[index] = {key, 1};
    _indexOf.emplace(key, index);
    return index;
}

void DrawGroupKeys::Release(int index)
{
    if (--_entries[index].Holders > 0)
        return;
    // From here on the index can go to another key; the entry stays in the vector, so no other
    // index shifts.
    _indexOf.erase(_entries[index].Key);
    _freeIndices.push_back(index);
}

} // namespace Vornet
