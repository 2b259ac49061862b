/*
 * Checks that each guide of TutorialConfig has a trigger and that what it names exists on the
 * guide's own map. CheckGuides looks at the guide itself and passes its graph to CheckGraph, which
 * picks the rule by the type of each step and adds up the time. The helpers look up zones and
 * facilities in the tables, and spawners and the opening in the built scenes, so a scene that
 * can't be had shows up as a refusal of the step that needs it. Refusals go to `build` with the
 * guide or step that caused them.
 */
#include "content/checks/GuideChecks.h"

#include "config/TableManager.h"
#include "config/rows/Facilities.h"
#include "config/rows/Zones.h"
#include "content/ContentBuild.h"
#include "content/texts/Texts.h"
#include "crowd/spawn/CrowdSpawner.h"
#include "progression/guides/OpeningTutorialCinematicController.h"
#include "progression/guides/TutorialConfig.h"
#include "progression/guides/TutorialNodes.h"
#include "progression/guides/TutorialUiRef.h"
#include "sim/SimConfig.h"
#include "sim/zones/Facility.h"

#include <fmt/format.h>

#include <algorithm>

using namespace AppLogic;

namespace Content {
namespace {

// The greatest times of all steps together must stay below this.
constexpr float LongestGuideSeconds = 30;

void RequireZone(ContentBuild& build, std::string_view where, int zoneId, int mapId)
{
    const DevZoneInfo* zone = TableManager::Tables().TbDevZone.GetOrDefault(zoneId);
    // A zone that exists on another map counts as missing, because the guide plays on `mapId`
    // alone.
    if (!zone || zone->Level != mapId)
        build.Refuse(where, fmt::format("map {} has no zone {}", mapId, zoneId));
}

void RequireFacility(ContentBuild& build, std::string_view where, int facilityId, int mapId)
{
    const FacilityInfo* facility = TableManager::Tables().TbFacility.GetOrDefault(facilityId);
    // A facility row is tied to its map through its zone, hence the step over DevZone_Ref.
    if (!facility || facility->DevZone_Ref->Level != mapId)
        build.Refuse(where, fmt::format("map {} has no facility {}", mapId, facilityId));
}

// Searches the runtime scene of the map. Without that scene the answer is false, so the caller
// refuses the step.
bool HasSpawner(ContentBuild& build, int mapId, const std::function<bool(const CrowdSpawner*)>& fits)
{
    const SceneObject* scene =
        build.Tree(fmt::format("scenes/{}{}", SimConfig::Instance().SimRuntimeLevelPrefix, mapId));
    return scene && std::ranges::any_of(scene->AllBelow<CrowdSpawner>(), fits);
}

void RequireVehicles(ContentBuild& build, std::string_view where, int facilityId, int mapId)
{
    const auto sendsThem = [=](const CrowdSpawner* spawner) {
        // OwnerFacility can be null, so it is tested before its id is read.
        return spawner->SendsVehicles() && spawner->OwnerFacility && spawner->OwnerFacility->FacilityId == facilityId;
    };
    if (!HasSpawner(build, mapId, sendsThem))
        build.Refuse(where, fmt::format("facility {} sends no vehicles on map {}", facilityId, mapId));
}

void RequireSpawnKey(ContentBuild& build, std::string_view where, std::string_view key, int mapId)
{
    if (!HasSpawner(build, mapId, [=](const CrowdSpawner* spawner) { return spawner->CrowdSpawnPassword == key; }))
        build.Refuse(where, fmt::format("no spawner of map {} has the key {}", mapId, key));
}

void CheckOpening(ContentBuild& build, std::string_view where, float seconds, int mapId)
{
    // The opening stands in the art scene, unlike the spawners, which are sought in the runtime
    // scene.
    const SceneObject* scene = build.Tree(fmt::format("scenes/{}{}", SimConfig::Instance().SimArtLevelPrefix, mapId));
    const auto* opening = scene ? scene->FirstBelow<OpeningTutorialCinematicController>() : nullptr;
    // The three cases exclude each other: no opening, one that outlasts its step, or one that fits
    // and then needs its greeting text. An opening exactly as long as the step fits.
    if (!opening)
        build.Refuse(where, fmt::format("map {} has no opening", mapId));
    else if (opening->Length() > seconds)
        build.Refuse(where, fmt::format("the opening takes {} s", opening->Length()));
    else
        RequireText(build, where, opening->Greeting);
}

void CheckGraph(ContentBuild& build, const TutorialFlowGraphModel& graph, int mapId)
{
    float seconds = 0;
    int number = 0;
    for (const auto& step : graph.Steps) {
        // Steps are counted from 1, so the first step of a graph is reported as "step 1".
        const std::string where = fmt::format("{}.json, step {}", graph.Address(), ++number);
        // Takes the longest time of each step, so the sum is the worst case for the whole guide.
        seconds += step->MaxSeconds();
        // Stands apart from the chain below, so that a timed step also gets the check of its own
        // type.
        if (dynamic_cast<const TimedNode*>(step.get()) && step->MaxSeconds() <= 0)
            build.Refuse(where, "needs Seconds above 0");

        // The first cast that succeeds decides and the rest are skipped, so a type derived from
        // one tested earlier would never reach its own branch. A step of a type not named here
        // gets just the time checks; a new node that names a zone, facility or key needs a branch.
        if (const auto* line = dynamic_cast<const SpeakNode*>(step.get())) {
            RequireZone(build, where, line->DevZoneId, mapId);
            RequireText(build, where, line->Idt);
        } else if (dynamic_cast<const OpeningCinematicNode*>(step.get())) {
            CheckOpening(build, where, step->MaxSeconds(), mapId);
        } else if (const auto* choice = dynamic_cast<const SelectDevZoneNode*>(step.get())) {
            RequireZone(build, where, choice->DevZoneId, mapId);
        } else if (const auto* cargo = dynamic_cast<const SpawnOrderResourceNode*>(step.get())) {
            RequireZone(build, where, cargo->DevZoneId, mapId);
        } else if (const auto* star = dynamic_cast<const SpawnBattlePassStarNode*>(step.get())) {
            RequireZone(build, where, star->DevZoneId, mapId);
        } else if (const auto* wave = dynamic_cast<const OpeningWaveNode*>(step.get())) {
            RequireVehicles(build, where, wave->FacilityId, mapId);
        } else if (const auto* arrival = dynamic_cast<const WaitForOpeningWaveNode*>(step.get())) {
            RequireVehicles(build, where, arrival->FacilityId, mapId);
        } else if (const auto* guest = dynamic_cast<const WaitForPassengerNode*>(step.get())) {
            RequireFacility(build, where, guest->FacilityId, mapId);
        } else if (const auto* call = dynamic_cast<const SpawnByPasswordNode*>(step.get())) {
            RequireSpawnKey(build, where, call->Password, mapId);
        } else if (const auto* point = dynamic_cast<const PointNode*>(step.get())) {
            // An id that a guide is to point at must be listed in KnownIds.
            if (std::ranges::count(TutorialUiRef::KnownIds, point->Id) == 0)
                build.Refuse(where, "nothing registers the id " + point->Id);
        }
    }
    // The limit itself is refused: steps of 12 and 18 seconds make 30 and fail, while 12 and 17.5
    // pass.
    if (seconds >= LongestGuideSeconds)
        build.Refuse(graph.Address() + ".json", "must be over within half a minute: nothing is saved meanwhile");
}

} // namespace

void CheckGuides(ContentBuild& build)
{
    for (const auto& [id, guide] : TutorialConfig::Instance().AllGuideInfos) {
        const std::string where = fmt::format("configs/TutorialConfig.json, guide {}", id);
        if (guide.Triggers.empty())
            build.Refuse(where, "has no trigger");
        // TriggerPage is asked for just when PageOpen is among the triggers; other triggers do
        // without it.
        if (std::ranges::count(guide.Triggers, GuideTrigger::PageOpen) > 0 && !guide.TriggerPage)
            build.Refuse(where, "needs a TriggerPage");
        if (guide.UnlockDevZoneId)
            RequireZone(build, where, *guide.UnlockDevZoneId, guide.LevelId);
        // A guide may come without a graph; then its triggers and zone are all there is to check.
        if (guide.TutorialFlowGraph)
            CheckGraph(build, *guide.TutorialFlowGraph, guide.LevelId);
    }
}

} // namespace Content
