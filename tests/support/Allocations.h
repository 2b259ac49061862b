#pragma once

#include <functional>

/// How often this thread asks for memory while the work runs.
int CountAllocations(const std::function<void()>& work);
