#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace Vornet {

/// The id of an asset file. It follows from the file's address, and none of its words is zero.
struct AssetGuid {
    std::array<uint32_t, 4> Words{};

    static AssetGuid OfAddress(std::string_view address); // all zero for an empty one

    bool HasZeroWord() const;
    std::string ToString() const; // 8-4-4-4-12 hexadecimal digits

    friend auto operator<=>(const AssetGuid&, const AssetGuid&) = default;
};

} // namespace Vornet
