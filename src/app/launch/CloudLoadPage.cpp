/*
 * Draws a curtain of clouds over the screen and opens it again, each cloud with a random delay of
 * its own. The way out starts from the middle markers, where the way in ends, so the two belong in
 * that order.
 */
#include "app/launch/CloudLoadPage.h"

#include "platform/core/Random.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/tasks/Running.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/UiTweens.h"

namespace AppLogic {

Task<> CloudMoveAnimationController::PlayCloudMoveIn()
{
    // The clouds are laid out for the least canvas; in a wider or taller window they grow to cover it.
    const Vec2 spare = RootCanvasOf(Object())->OwnRect().Size() / Canvas::LeastSize;
    // The larger ratio serves all axes, so the clouds keep their shape: 1.5 times the width and
    // 1.2 times the height give 1.5.
    Object().SetLocalScale(Vec3(std::max(spare.x, spare.y)));
    return MoveClouds(rectCloudStartList, rectCloudMiddleList, {.Seconds = 1.2f, .Easing = Ease::OutBack});
}

Task<> CloudMoveAnimationController::PlayCloudMoveOut()
{
    return MoveClouds(rectCloudMiddleList, rectCloudEndList, {.Seconds = 0.7f, .Easing = Ease::InQuad});
}

void CloudMoveAnimationController::MoveIn()
{
    StartFor(*this, PlayCloudMoveIn());
}

void CloudMoveAnimationController::MoveOut()
{
    StartFor(*this, PlayCloudMoveOut());
}

Task<> CloudMoveAnimationController::MoveClouds(const Rects& from, const Rects& to, Motion motion)
{
    // The curtain moves on even when game time is slowed or stopped.
    motion.Unscaled = true;
    std::vector<Tween> moves;
    for (size_t cloud = 0; cloud < rectCloudList.size(); ++cloud) {
        motion.Delay = Host::Current().Random().Float(0.1f, 0.3f);
        // Each marker list needs an entry for every cloud; at() throws when one is missing.
        moves.push_back(Move(*rectCloudList[cloud], from.at(cloud)->Position(), to.at(cloud)->Position(), motion));
    }
    // The moves run side by side, so this ends with the slowest.
    for (const Tween& move : moves)
        co_await move;
}

Task<> CloudLoadPage::WaitUntilCloudIn()
{
    return cloudAnimController->PlayCloudMoveIn();
}

Task<> CloudLoadPage::WaitUntilCloudOut()
{
    co_await cloudAnimController->PlayCloudMoveOut();
    CloseSelf();
}

} // namespace AppLogic
