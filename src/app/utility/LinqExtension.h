#pragma once

#include "app/Prelude.h"

#include <ranges>
#include <span>
#include <stdexcept>

namespace AppLogic {

/// The source as rows of `size`, the last one holding the rest. The rows look into the source and copy nothing.
auto Chunk(const std::ranges::contiguous_range auto& source, int size)
{
    if (size < 1)
        throw std::out_of_range("size is below 1");

    const std::span all(source);
    const auto width = static_cast<size_t>(size);
    const auto rowAt = [=](size_t row) { return all.subspan(row * width, std::min(width, all.size() - row * width)); };
    return std::views::iota(size_t{0}, (all.size() + width - 1) / width) | std::views::transform(rowAt);
}

} // namespace AppLogic
