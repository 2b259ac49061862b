/*
 * Shows bubbles over scene objects, taking them from a pool and giving them back when they have
 * closed. Opening places and sorts a bubble before its hook and animation run. Closing uses the
 * same tokens as pages do, but there is no stack: the bubble's own flow flag tells whether it is
 * closing already.
 */
#include "ui/pages/UIManager.h"
#include "framework/utility/GameUtility.h"
#include "platform/core/Log.h"
#include "platform/core/Text.h"
#include "platform/host/Host.h"
#include "platform/scene/Pools.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"
#include "platform/tasks/Running.h"
#include "platform/ui/Canvas.h"
#include "ui/pages/UIPreloadManager.h"
#include "ui/pages/WorldUIElement.h"

#include <algorithm>

namespace Vornet {

using namespace Platform;

namespace {

/// The canvas faces the camera and draws its children in order: a new bubble goes under those that are nearer.
void SortByDepth(SceneObject& bubble)
{
    const std::vector<SceneObject*>& shown = bubble.Parent()->Children();
    // Children run from far to near, and a smaller z is nearer. Among 9, 5 and 2, a new bubble at
    // 4 gets index 2, just before the 2. With none nearer it keeps its place.
    const auto nearer = std::ranges::find_if(
        shown, [&](const SceneObject* other) { return other->LocalPosition().z < bubble.LocalPosition().z; });
    if (nearer != shown.end())
        bubble.SetSiblingIndex(static_cast<int>(nearer - shown.begin()));
}

} // namespace

WorldUIElement& UIManager::OpenWorldUI(
    WorldUIId id, SceneObject& showTransform, bool needAnim, bool needFollowTransform, Vec3 offset)
{
    Link<const Template>& original = _worldUITemplates[id];
    // Loaded at the first opening of each kind. After a failed load the link stays empty, so the
    // next call tries again.
    if (!original)
        original = GameAssetsLoader::LoadUIObjectSync(id);
    if (!original)
        throw std::runtime_error(Fill("The bubble {0} has no template", id));

    SceneObject& object = Host::Current().Pools().Take(*original, &_worldUICanvas->Object());
    WorldUIElement* bubble = object.Get<WorldUIElement>();
    if (!bubble) {
        object.Destroy();
        throw std::runtime_error(Fill("The template of the bubble {0} carries no bubble", id));
    }
    object.SetPosition(showTransform.Position() + offset);
    // Needs the position set just above, since it compares depths.
    SortByDepth(object);
    bubble->Init(id, needFollowTransform ? &showTransform : nullptr, offset);

    const CancelToken token = bubble->BeginFlow();
    bubble->OnOpenBefore();
    StartFor(*bubble, FinishOpening(*bubble, needAnim, token));
    return *bubble;
}

void UIManager::CloseWorldUI(WorldUIElement& whichOne, bool needAnim)
{
    // Read before `BeginFlow`, which clears the flag. A second close without animation thus
    // cancels the first and finishes at once, without running `OnCloseBefore` twice.
    const bool wasClosing = whichOne._isInFlow;
    if (!_worldUITemplates.Contains(whichOne.ID()) || !whichOne.Object().OwnActive() || (wasClosing && needAnim))
        return;

    const CancelToken token = whichOne.BeginFlow();
    whichOne._isInFlow = true;
    if (!wasClosing)
        Guarded("OnCloseBefore", [&] { whichOne.OnCloseBefore(); });
    StartFor(whichOne, FinishClosing(whichOne, needAnim, token));
}

Task<> UIManager::FinishClosing(WorldUIElement& bubble, bool needAnim, CancelToken token)
{
    if (needAnim)
        co_await bubble.CloseAnim(token);
    if (token.IsCancelled())
        co_return;
    // The hook runs while the bubble is still its own; once given back, the pool may hand it out
    // again. The flow flag stays set until the next opening's `BeginFlow`.
    bubble.OnCloseAfter();
    if (!GameUtility::IsApplicationQuit())
        Host::Current().Pools().GiveBack(bubble.Object());
}

} // namespace Vornet
