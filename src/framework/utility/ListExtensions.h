#pragma once

#include "framework/utility/GameUtility.h"

#include <iterator>
#include <span>
#include <utility>
#include <vector>

namespace Vornet {

template <class List> bool IsInRange(const List& list, int index)
{
    return index >= 0 && index < std::ssize(list);
}

/// Throws on an empty list.
template <class List> auto& RandomElement(List& list)
{
    return list.at(GameUtility::RandomIndex(static_cast<int>(list.size())));
}

/// The last element takes the removed one's place. Throws when there is no such index.
template <class T> void RemoveAtFast(std::vector<T>& list, size_t index)
{
    T& removed = list.at(index);
    if (&removed != &list.back())
        removed = std::move(list.back());
    list.pop_back();
}

/// Removes the first occurrence, or the last, at the cost of the order; false when there is none.
template <class T, class Element> bool RemoveFast(std::vector<T>& list, const Element& element, bool isLast = false)
{
    for (size_t step = 0; step < list.size(); ++step) {
        const size_t index = isLast ? list.size() - 1 - step : step;
        if (list[index] == element) {
            RemoveAtFast(list, index);
            return true;
        }
    }
    return false;
}

template <class List> void Shuffle(List& list)
{
    for (int count = static_cast<int>(list.size()); count > 1; --count)
        std::swap(list[GameUtility::RandomIndex(count)], list[count - 1]);
}

/// Picks one of `count` indices by weight; 0 when no weight reaches 1, or when weights are missing (with a warning).
int WeightedRandomIndex(size_t count, std::span<const int> weights);

template <class List> int WeightedRandom(const List& list, std::span<const int> weights)
{
    return WeightedRandomIndex(list.size(), weights);
}

} // namespace Vornet
