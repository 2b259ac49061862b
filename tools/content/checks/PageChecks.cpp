/*
 * Compares the ids that code can open with the templates in the content, in both directions, and
 * then tests the components on each template's root. CheckPages runs CheckFolder once for pages
 * and once for bubbles; the overloads of CheckElement add what a page needs beyond a bubble, and
 * both end in CheckClips. CheckHints is separate and goes through the trees of the whole build,
 * whatever their folder.
 */
#include "content/checks/PageChecks.h"

#include "config/TableManager.h"
#include "config/rows/Hints.h"
#include "content/ContentBuild.h"
#include "platform/content/Types.h"
#include "platform/ui/UiGroup.h"
#include "ui/hints/UIHintViews.h"
#include "ui/pages/PageAnimStates.h"
#include "ui/pages/UIConfig.h"
#include "ui/pages/UIPage.h"
#include "ui/pages/WorldUIElement.h"
#include "ui/widgets/SimpleAnimation.h"

#include <algorithm>

namespace Content {
namespace {

using namespace Platform;
using namespace Vornet;

/// Ids that nothing opens. Every other one has its template.
std::vector<UIPageId> UnusedPages()
{
    using enum UIPageId;
    // Adding an id here turns its test round: a template under that name is then refused instead
    // of required.
    return {SimLevelSwitchPage, GetOrderResourcePopUpPage, Tutorial_DisableUIInput, Tutorial_Dialog, Tutorial_Mask,
        Tutorial_Input, GameLevelTransitionPage};
}

/// A page without such a state would wait for ever for the end of its animation.
void CheckMarkedState(
    ContentBuild& build, const std::string& address, const PageAnimState* mark, std::string_view trigger)
{
    // The mark is optional, and so is the animator beside it. Without either there is no state to
    // look for, and the element passes.
    const StateAnimator* animator = mark ? mark->Object().Get<StateAnimator>() : nullptr;
    if (!animator)
        return;
    const StateAnimator::State* state = animator->Find(mark->State);
    // The named state must exist, start on the given trigger and lead to a Next that exists too. A
    // Next that names no state is refused just like a missing one.
    if (!state || state->Trigger != trigger || !animator->Find(state->Next))
        build.Refuse(
            address, fmt::format("needs a state \"{}\" with the Trigger \"{}\" and a Next", mark->State, trigger));
}

void CheckClips(ContentBuild& build, const std::string& address, const UIObject& element)
{
    const auto* player = element.Object().Get<SimpleAnimation>();
    // A clip is needed only where the element is set to play through SimpleAnimation, and it must
    // then be known to the player on the same object. Opening and closing are set apart, so one
    // may need a clip while the other doesn't.
    const auto require = [&](UIAnimControllType type, const std::string& clip) {
        if (type == UIAnimControllType::SimpleAnimation && !(player && player->GetClip(clip)))
            build.Refuse(address, "has no clip \"" + clip + "\" to play");
    };
    require(element.OpenAnimType, element.OpenAnimName);
    require(element.CloseAnimType, element.CloseAnimName);
    CheckMarkedState(build, address, element.Object().Get<PageOpenState>(), "Open");
    CheckMarkedState(build, address, element.Object().Get<PageCloseState>(), "Close");
}

void CheckElement(ContentBuild& build, const std::string& address, const UIPage& page)
{
    const auto& layers = UIConfig::Instance().LayerSetting;
    // Layers are matched by name, so renaming one in UIConfig breaks the pages that still use the
    // old name.
    if (std::ranges::find(layers, page.LayerName, &UILayerConfig::LayerName) == layers.end())
        build.Refuse(address + ", LayerName", "UIConfig has no layer \"" + page.LayerName + "\"");
    if (!page.Object().Get<UiGroup>())
        build.Refuse(address, "a page needs a UiGroup on its root");
    CheckClips(build, address, page);
}

void CheckElement(ContentBuild& build, const std::string& address, const WorldUIElement& bubble)
{
    CheckClips(build, address, bubble);
}

template <class Element, class Id>
void CheckFolder(ContentBuild& build, const std::string& folder, const std::vector<Id>& unused)
{
    for (const Id id : ValuesOf<Id>()) {
        const std::string name = ToString(id), address = folder + name;
        const bool isUnused = std::ranges::count(unused, id) > 0;
        // One comparison covers both mistakes: a template for an id listed as unused (true and
        // true), and no template for an id in use (false and false).
        if (build.HasAsset(address) == isUnused) {
            build.Refuse(address,
                isUnused ? "is listed among those that nothing opens" : "the game opens it, but it has no template");
        }
        // The tree is asked for only if the asset exists, as a missing one has been dealt with
        // above. A template of an unused id is still examined after its refusal.
        const SceneObject* root = build.HasAsset(address) ? build.Tree(address) : nullptr;
        if (!root)
            continue;

        const Element* element = root->Get<Element>();
        // Finding the base class isn't enough: the component's described class name must equal the
        // id's name. A template copied from another page without changing its component is caught
        // here.
        if (element && element->DescribedAs().Name == name)
            CheckElement(build, address, *element);
        else
            build.Refuse(address, "its root needs the component " + name);
    }
}

} // namespace

void CheckPages(ContentBuild& build)
{
    CheckFolder<UIPage>(build, "pages/", UnusedPages());
    // The list of unused bubbles is empty, so each value of WorldUIId must have a template.
    CheckFolder<WorldUIElement>(build, "bubbles/", std::vector<WorldUIId>());
}

void CheckHints(ContentBuild& build)
{
    const auto& hints = TableManager::Tables().TbGameUIHint;
    for (const std::string& address : build.TreeAddresses()) {
        const SceneObject* tree = build.Tree(address);
        if (!tree)
            continue;
        for (const auto* view : tree->AllBelow<AppLogic::UIHintController>()) {
            // A piece may be given its id where it is used, and a bubble may be shown by its page instead.
            const bool needsNone = address.starts_with("ui/") || dynamic_cast<const AppLogic::UIHintBubble*>(view);
            // Only an id of 0 is excused, and only in those two cases. Any other id must have its
            // row, even on a piece under ui/ or on a bubble.
            if (!(needsNone && view->HintId == 0) && !hints.GetOrDefault(view->HintId)) {
                build.Refuse(fmt::format("{}, {}, HintId", address, view->Object().Name()),
                    fmt::format("TbGameUIHint has no row {}", view->HintId));
            }
        }
    }
}

} // namespace Content
