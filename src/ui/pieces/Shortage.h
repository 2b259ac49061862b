#pragma once

namespace Platform {
class Label;
}

namespace AppLogic {

/// Gives a figure on a board the look that every price has while the player can't pay it.
void MarkShortage(Platform::Label& figure, bool isShort);

} // namespace AppLogic
