#pragma once

#include "platform/motion/Tween.h"

namespace Platform {

class Picture;
class UiGraphic;
class UiGroup;
class UiRect;

// Positions are those of `UiRect::Position`, from the anchors.
Tween Move(UiRect& rect, Vec2 to, const Motion& motion);
Tween Move(UiRect& rect, Vec2 from, Vec2 to, const Motion& motion);
Tween MoveX(UiRect& rect, float to, const Motion& motion);
Tween MoveX(UiRect& rect, float from, float to, const Motion& motion);
Tween MoveY(UiRect& rect, float to, const Motion& motion);
Tween MoveY(UiRect& rect, float from, float to, const Motion& motion);

Tween ResizeHeight(UiRect& rect, float to, const Motion& motion);

Tween Fade(UiGraphic& graphic, float to, const Motion& motion);
Tween Fade(UiGraphic& graphic, float from, float to, const Motion& motion);
Tween Fade(UiGroup& group, float to, const Motion& motion);
Tween Fade(UiGroup& group, float from, float to, const Motion& motion);

Tween FillTo(Picture& picture, float to, const Motion& motion);
Tween FillTo(Picture& picture, float from, float to, const Motion& motion);

} // namespace Platform
