/*
 * Holds the console's colours as red, green, blue and opacity, from 0 to 1.
 */
#pragma once

#include <imgui.h>

namespace Vornet::ConsoleColours {

inline const ImVec4 Red{1, 0, 0, 1};
inline const ImVec4 Yellow{1, 0.92f, 0.016f, 1};
inline const ImVec4 Green{0, 1, 0, 1};
inline const ImVec4 Grey{0.8f, 0.8f, 0.8f, 1};
inline const ImVec4 White{1, 1, 1, 1};

} // namespace Vornet::ConsoleColours
