/*
 * Goes through every packed tree and looks for facilities whose moving parts could not be driven.
 * Two overloads of Check hold the rules, one for animated facilities and one for boarding gates,
 * and the type found in the tree picks between them. Both read the trees as bound by ContentBuild,
 * with no hook run, and only add refusals.
 */
#include "content/checks/AnimatedFacilityChecks.h"

#include "content/ContentBuild.h"
#include "crowd/places/InteractionPoint.h"
#include "platform/scene/SceneObject.h"
#include "sim/zones/AnimatedFacilities.h"
#include "sim/zones/ArtControls.h"
#include "sim/zones/BoardingGateFacility.h"

#include <algorithm>

namespace Content {
namespace {

using namespace AppLogic;

void Check(ContentBuild& build, const std::string& address, const AnimatedFacility& facility)
{
    // Every look of every level is asked for, not just the first, because a facility shows another
    // look once it is upgraded.
    for (const auto* control : facility.Object().AllBelow<ArtControlUpgradable>())
        for (const ArtUpgradableItemLevelInfo& look : control->UpgradableItemLevelArts)
            if (!facility.TargetOf(*control, *look.Art))
                build.Refuse(address + ": " + look.Art->Path(), "this look lacks its controller");
    // Only fixed points may lie below such a facility; each other one is refused by its own path.
    for (const InteractionPoint* point : facility.Object().AllBelow<InteractionPoint>())
        if (!point->IsFixed())
            build.Refuse(address + ": " + point->Object().Path(), "a place to wait would work the door or machine");
}

/// A hut's doors may be a look of their own, beside those that change with its level.
void Check(ContentBuild& build, const std::string& address, const BoardingGateFacility& gate)
{
    const auto alwaysShowsDoors = [](const ArtControlUpgradable* control) {
        return std::ranges::all_of(control->UpgradableItemLevelArts, [](const ArtUpgradableItemLevelInfo& look) {
            return look.Art->Get<BoardingGateAnimController>() != nullptr;
        });
    };
    // One control whose looks all carry the controller is enough. A hut whose level looks lack it
    // still passes if a second control holds the doors and has it on each of its looks.
    if (std::ranges::none_of(gate.Object().AllBelow<ArtControlUpgradable>(), alwaysShowsDoors))
        build.Refuse(address + ": " + gate.Object().Path(), "a look lacks the controller of its doors");
}

} // namespace

void CheckAnimatedFacilities(ContentBuild& build)
{
    for (const std::string& address : build.TreeAddresses()) {
        const SceneObject* tree = build.Tree(address);
        // A tree that is missing or was refused comes back as null, and there is nothing in it to
        // judge.
        if (!tree)
            continue;
        for (const AnimatedFacility* facility : tree->AllBelow<AnimatedFacility>())
            Check(build, address, *facility);
        for (const BoardingGateFacility* gate : tree->AllBelow<BoardingGateFacility>())
            Check(build, address, *gate);
    }
}

} // namespace Content
