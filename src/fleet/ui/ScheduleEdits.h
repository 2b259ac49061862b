#pragma once

#include <functional>

namespace AppLogic {

/// Asks whether to save or discard the live schedule's changes, and then goes on. Without changes it goes on at once.
void SettleScheduleEditsThen(std::function<void()> next);

} // namespace AppLogic
