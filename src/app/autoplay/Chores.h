#pragma once

#include "app/Prelude.h"
#include "platform/tasks/Task.h"

#include <functional>
#include <string_view>
#include <vector>

namespace AppLogic {

/// What a player who spends no diamonds and watches no videos does for one feature. It counts as done when it was due
/// before the taps and isn't after them.
struct Chore {
    std::string_view Feature; // several chores may serve one
    std::function<bool()> IsDue;
    std::function<Task<>()> Do; // begins on the main page, and may end anywhere
};

/// In the order of a round: what is earned comes before what it is spent on.
std::vector<Chore> AllChores();

} // namespace AppLogic
