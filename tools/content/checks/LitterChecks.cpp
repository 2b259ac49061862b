/*
 * Checks the litter settings by themselves first, then against the scenes. CheckLitter takes the
 * one SimInteractablePropConfig and goes through its reward, the rows that set amount and delay by
 * level, and the model with its clips. Then it visits each scene tree to see that there are enough
 * spots and that they lie on walkable ground. Broken rules go to `build` under the field or the
 * spot concerned.
 */
#include "content/checks/LitterChecks.h"

#include "content/ContentBuild.h"
#include "platform/scene/SceneObject.h"
#include "platform/walking/WalkMesh.h"
#include "sim/litter/SimInteractablePropConfig.h"
#include "sim/litter/SimInteractablePropContent.h"
#include "sim/litter/TrashObject.h"

#include <fmt/format.h>

#include <limits>

namespace Content {
namespace {

using namespace AppLogic;

// Measured in all three dimensions, so a spot that floats too high above the mesh is refused too.
constexpr float OnTheMesh = 0.15f; // metres

// `why` is built before the call even when `holds` is true, so it must not read anything that the
// condition guards.
void Require(ContentBuild& build, bool holds, std::string_view field, std::string_view why)
{
    if (!holds)
        build.Refuse(fmt::format("configs/SimInteractablePropConfig.json, {}", field), why);
}

void CheckRefreshRows(ContentBuild& build, const std::vector<TrashRefreshData>& rows)
{
    // The first level that no row covers yet. It is 64 bits wide because the last row ends at the
    // greatest int, and one more would overflow.
    int64_t next = 0;
    for (const TrashRefreshData& row : rows) {
        const std::string field = fmt::format("row from {}", row.LevelUpgradeMin);
        // Rows 0-4 and 5-9 move `next` from 0 to 5 to 10. If the second began at 6 it would leave
        // a gap and be refused, but `next` still follows its end, so a third row from 10 passes.
        Require(build, row.LevelUpgradeMin == next && row.LevelUpgradeMax >= next, field,
            "the rows must follow each other from 0, without gap or overlap");
        Require(build, row.TrashNumMax >= 1, field, "TrashNumMax must be at least 1");
        Require(build, row.TrashRefrushIntervalMin <= row.TrashRefrushIntervalMax, field,
            "the least delay is above the greatest");
        next = int64_t{row.LevelUpgradeMax} + 1;
    }
    // True just when the last row ends at 2147483647. An empty list leaves `next` at 0 and is
    // refused here as well.
    Require(
        build, next > std::numeric_limits<int>::max(), "TrashTrashRefreshDatas", "the last row must reach 2147483647");
}

void CheckLooks(ContentBuild& build, const SimInteractablePropConfig& config)
{
    Require(build, !config.TrashPrefabs.empty(), "TrashPrefabs", "needs a model");
    Require(build, build.HasAsset("bubbles/TrashBubble"), "TrashUnlockLevel", "litter needs bubbles/TrashBubble");
    const SceneObject* tree = build.Tree(config.TrashBasePrefab.Address());
    const auto* piece = tree ? tree->Get<TrashObject>() : nullptr;
    // The clips are looked up after `piece` is known to exist; a missing tree and a missing
    // TrashObject end in the same refusal.
    Require(build,
        piece && piece->Animation->GetClip(TrashObject::SpawnClip) && piece->Animation->GetClip(TrashObject::CleanClip)
            && piece->ArrowAnimation->GetClip(TrashObject::ArrowClip),
        "TrashBasePrefab", "needs a TrashObject with its three clips");
}

void CheckSpots(ContentBuild& build, const SimInteractablePropConfig& config, const SceneObject& scene)
{
    const auto* content = scene.FirstBelow<SimInteractablePropContent>();
    // A scene without litter content has nothing to check.
    if (!content)
        return;
    // Each row must fit into every scene with litter: a row with a TrashNumMax of 8 needs 8 spots
    // in each.
    for (const TrashRefreshData& row : config.TrashTrashRefreshDatas)
        Require(build, row.TrashNumMax <= std::ssize(content->Spots()), "TrashNumMax",
            fmt::format("{} has fewer than {} spots", scene.Name(), row.TrashNumMax));

    const auto* ground = scene.FirstBelow<WalkSurface>();
    for (const SceneObject* spot : content->Spots()) {
        const Vec3 place = spot->Position();
        // Stays empty when the scene has no surface or no mesh, and then each spot is refused.
        const auto nearest = ground && ground->Mesh ? ground->Mesh->Nearest(place) : std::nullopt;
        if (!nearest || glm::distance(nearest->Position, place) > OnTheMesh)
            build.Refuse(
                "scenes/" + spot->Path(), fmt::format("({}, {}) is off the walkable ground", place.x, place.z));
    }
}

} // namespace

void CheckLitter(ContentBuild& build)
{
    const SimInteractablePropConfig& config = SimInteractablePropConfig::Instance();
    Require(build, config.TrashRewardFloat <= config.TrashRewardBase, "TrashRewardFloat", "is above TrashRewardBase");
    CheckRefreshRows(build, config.TrashTrashRefreshDatas);
    CheckLooks(build, config);
    // Goes by the scenes that exist, not by the map table; those without litter drop out in
    // CheckSpots.
    for (const std::string& address : build.TreeAddresses("scenes/"))
        if (const SceneObject* scene = build.Tree(address))
            CheckSpots(build, config, *scene);
}

} // namespace Content
