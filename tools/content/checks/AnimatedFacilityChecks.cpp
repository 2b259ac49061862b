#include "content/checks/AnimatedFacilityChecks.h"

#include "content/ContentBuild.h"
#include "crowd/places/InteractionPoint.h"
#include "platform/scene/SceneObject.h"
#include "sim/zones/AnimatedFacilities.h"
#include "sim/zones/ArtControls.h"

namespace Content {
namespace {

using namespace AppLogic;

void Check(ContentBuild& build, const std::string& address, const AnimatedFacility& facility)
{
    for (const auto* control : facility.Object().AllBelow<ArtControlUpgradable>())
        for (const ArtUpgradableItemLevelInfo& look : control->UpgradableItemLevelArts)
            if (!facility.TargetOf(*control, *look.Art))
                build.Refuse(address + ": " + look.Art->Path(), "this look lacks its controller");
    for (const InteractionPoint* point : facility.Object().AllBelow<InteractionPoint>())
        if (!point->IsFixed())
            build.Refuse(address + ": " + point->Object().Path(), "a place to wait would work the door or machine");
}

} // namespace

void CheckAnimatedFacilities(ContentBuild& build)
{
    for (const std::string& address : build.TreeAddresses())
        if (const SceneObject* tree = build.Tree(address))
            for (const AnimatedFacility* facility : tree->AllBelow<AnimatedFacility>())
                Check(build, address, *facility);
}

} // namespace Content
