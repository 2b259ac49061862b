#pragma once

#include "platform/core/Math.h"

#include <cstdint>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

namespace Platform {

/// The characters of a text, each with what the tags around it say. What isn't a known tag stays as written.
class MarkedText {
public:
    struct Marks {
        std::optional<Colour> Tint;
        std::optional<float> Size;
    };

    void Read(std::string_view text, bool hasTags);

    std::span<const uint32_t> Characters() const { return _characters; }
    const Marks& MarksAt(size_t index) const { return _marks[index]; }

private:
    bool TakeTag(std::string_view& text);
    bool Apply(std::string_view tag);

    std::vector<uint32_t> _characters;
    std::vector<Marks> _marks;
    std::vector<std::optional<Colour>> _openColours;
    std::vector<std::optional<float>> _openSizes;
};

} // namespace Platform
