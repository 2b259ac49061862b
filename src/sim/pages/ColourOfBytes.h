#pragma once

#include "app/Prelude.h"

namespace AppLogic {

constexpr Colour ColourOfBytes(float red, float green, float blue)
{
    return {red / 255, green / 255, blue / 255, 1};
}

} // namespace AppLogic
