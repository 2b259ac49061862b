#pragma once

#include "app/Prelude.h"
#include "platform/core/Random.h"
#include "platform/host/Host.h"

#include <algorithm>

namespace AppLogic {

/// Between the two numbers of a range, both included.
inline float RandomIn(const Vec2& range)
{
    return Host::Current().Random().Float(range.x, range.y);
}

/// A turn about the vertical axis by an angle in that range of degrees.
inline Quat RandomYaw(const Vec2& degrees)
{
    return FromEuler({0, RandomIn(degrees), 0});
}

/// One of the references that pass the test, each with the same chance; none when none does.
template <class List, class Test> auto* RandomWhere(const List& list, Test passes)
{
    const auto isCandidate = [&](const auto& entry) { return entry && passes(*entry); };
    const auto count = static_cast<int>(std::ranges::count_if(list, isCandidate));
    int toSkip = count > 0 ? Host::Current().Random().Int(0, count) : 0;
    const auto chosen =
        std::ranges::find_if(list, [&](const auto& entry) { return isCandidate(entry) && toSkip-- == 0; });
    return chosen == list.end() ? nullptr : chosen->Get();
}

/// One of the elements, by their whole weights; none when nothing has weight.
template <class List, class WeightOf> auto* RandomByWeight(const List& list, WeightOf weightOf)
{
    int total = 0;
    for (const auto& element : list)
        total += weightOf(element);
    int left = Host::Current().Random().Int(0, total);
    const auto chosen =
        std::ranges::find_if(list, [&](const auto& element) { return (left -= weightOf(element)) < 0; });
    return chosen == list.end() ? nullptr : &*chosen;
}

} // namespace AppLogic
