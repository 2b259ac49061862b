#pragma once

#include "app/Prelude.h"

// What the pages of the simulation are made of, by name only.
namespace Platform {
class Button;
class GreyEffect;
class Label;
class Picture;
class SceneObject;
class Slider;
class Sprite;
class Template;
class TimelinePlayer;
class UiParticles;
class UiRect;
class VirtualGrid;
} // namespace Platform

namespace AppLogic {

constexpr Colour ColourOfBytes(float red, float green, float blue)
{
    return {red / 255, green / 255, blue / 255, 1};
}

} // namespace AppLogic
