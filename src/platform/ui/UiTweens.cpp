#include "platform/ui/UiTweens.h"

#include "platform/ui/UiGroup.h"
#include "platform/ui/pictures/Picture.h"

#include <functional>

namespace Platform {

namespace {

template <class Value, class Target, class Read, class Write>
Tween VaryOf(Target& target, std::optional<Value> from, Value to, const Motion& motion, Read read, Write write)
{
    return VaryProperty<Value>(
        target, from, to, motion, [&target, read] { return std::invoke(read, target); },
        [&target, write](Value value) { std::invoke(write, target, value); });
}

float XOf(const UiRect& rect)
{
    return rect.Position().x;
}

float YOf(const UiRect& rect)
{
    return rect.Position().y;
}

float AlphaOf(const UiGraphic& graphic)
{
    return graphic.Tint().A;
}

void SetGroupAlpha(UiGroup& group, float alpha)
{
    group.Alpha = alpha;
}

} // namespace

Tween Move(UiRect& rect, Vec2 to, const Motion& motion)
{
    return VaryOf<Vec2>(rect, {}, to, motion, &UiRect::Position, &UiRect::SetPosition);
}

Tween Move(UiRect& rect, Vec2 from, Vec2 to, const Motion& motion)
{
    return VaryOf<Vec2>(rect, from, to, motion, &UiRect::Position, &UiRect::SetPosition);
}

Tween MoveX(UiRect& rect, float to, const Motion& motion)
{
    return VaryOf<float>(rect, {}, to, motion, XOf, &UiRect::SetX);
}

Tween MoveX(UiRect& rect, float from, float to, const Motion& motion)
{
    return VaryOf<float>(rect, from, to, motion, XOf, &UiRect::SetX);
}

Tween MoveY(UiRect& rect, float to, const Motion& motion)
{
    return VaryOf<float>(rect, {}, to, motion, YOf, &UiRect::SetY);
}

Tween MoveY(UiRect& rect, float from, float to, const Motion& motion)
{
    return VaryOf<float>(rect, from, to, motion, YOf, &UiRect::SetY);
}

Tween ResizeHeight(UiRect& rect, float to, const Motion& motion)
{
    return VaryOf<float>(rect, {}, to, motion, &UiRect::Height, &UiRect::SetHeight);
}

Tween Fade(UiGraphic& graphic, float to, const Motion& motion)
{
    return VaryOf<float>(graphic, {}, to, motion, AlphaOf, &UiGraphic::SetAlpha);
}

Tween Fade(UiGraphic& graphic, float from, float to, const Motion& motion)
{
    return VaryOf<float>(graphic, from, to, motion, AlphaOf, &UiGraphic::SetAlpha);
}

Tween Fade(UiGroup& group, float to, const Motion& motion)
{
    return VaryOf<float>(group, {}, to, motion, &UiGroup::Alpha, SetGroupAlpha);
}

Tween Fade(UiGroup& group, float from, float to, const Motion& motion)
{
    return VaryOf<float>(group, from, to, motion, &UiGroup::Alpha, SetGroupAlpha);
}

Tween FillTo(Picture& picture, float to, const Motion& motion)
{
    return VaryOf<float>(picture, {}, to, motion, &Picture::FillAmount, &Picture::SetFillAmount);
}

Tween FillTo(Picture& picture, float from, float to, const Motion& motion)
{
    return VaryOf<float>(picture, from, to, motion, &Picture::FillAmount, &Picture::SetFillAmount);
}

} // namespace Platform
