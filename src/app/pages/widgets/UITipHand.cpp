/*
 * Builds the endless tween of a pointing hand and times it from a config. Created must have stored
 * the two times before PlayAnim reads them.
 */
#include "app/pages/widgets/UITipHand.h"

#include "orders/doubleincome/DoubleIncomeConfig.h"
#include "platform/motion/Sequence.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/UiTweens.h"
#include "platform/ui/pictures/Picture.h"
#include "sim/SimConfig.h"

namespace AppLogic {

Tween PointingHand::Loop(float seconds, float pause) const
{
    const Vec2 from = rectHandStartPos->Position(), to = rectHandEndPos->Position();
    return Sequence({.Endless = true})
        .Then(Fade(*imgHand, 0, 1, {.Seconds = seconds, .Shape = &handFadeCurve}))
        .With(Move(*rectHand, from, to, {.Seconds = seconds, .Shape = &handMoveCurve}))
        .Wait(pause);
}

void UITipHand::Created()
{
    Component::Created();
    const auto takeTimesOf = [this](const auto& config) {
        _showTime = config.HandShowDuration;
        _intervalTime = config.HandShowInterval;
    };
    if (showHandType == HandType::Task)
        takeTimesOf(SimConfig::Instance());
    else
        takeTimesOf(DoubleIncomeConfig::Instance());
}

void UITipHand::Enabled()
{
    Component::Enabled();
    // Disabled stopped the loop, so it is built again, but only for a visible hand.
    if (_hand.imgHand->Object().IsActive())
        PlayAnim();
}

} // namespace AppLogic
