#pragma once

#include <optional>
#include <string_view>

/// The layers of scene objects, by which cameras choose what they show and taps what they hit.
namespace Platform::Layers {

inline constexpr int Default = 0;
inline constexpr int UI = 1;
inline constexpr int Sim = 2;
inline constexpr int GachaCinematic = 3;

constexpr std::optional<int> Named(std::string_view name)
{
    if (name == "Default")
        return Default;
    if (name == "UI")
        return UI;
    if (name == "Sim")
        return Sim;
    if (name == "GachaCinematic")
        return GachaCinematic;
    return std::nullopt;
}

} // namespace Platform::Layers
