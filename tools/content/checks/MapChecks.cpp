/*
 * Compares the runtime and art scenes of each map with the tables and with the rules that tapping,
 * camera, points and effects rely on. CheckMaps finds both scenes for each row of TbSimLevel and
 * hands them to a MapCheck, whose Run calls one method per topic. The methods change nothing and
 * pass nothing to each other, so their order doesn't matter and a new one can be added anywhere in
 * Run. Require turns a broken rule into a refusal under the path of the object.
 */
#include "content/checks/MapChecks.h"

#include "config/TableManager.h"
#include "config/rows/Facilities.h"
#include "config/rows/Maps.h"
#include "config/rows/Zones.h"
#include "content/ContentBuild.h"
#include "crowd/places/InteractionPoint.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/GroundBounds.h"
#include "platform/graphics/Renderer.h"
#include "platform/scene/BoxShape.h"
#include "platform/scene/Layers.h"
#include "platform/scene/SceneObject.h"
#include "rendering/effects/FlipBook.h"
#include "sim/SimConfig.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/camera/SimMainCameraFocusBox.h"
#include "sim/zones/ArtControls.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/DevZoneBubble.h"
#include "sim/zones/Facility.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>

namespace Content {

using namespace AppLogic;

namespace {

// Climbs to the root: one inactive parent is enough to make the object inactive.
bool IsActiveInFile(const SceneObject& object)
{
    return object.OwnActive() && (!object.Parent() || IsActiveInFile(*object.Parent()));
}

/// The objects that are shown and hidden by level or state.
std::vector<const SceneObject*> SwitchedArtOf(const SceneObject& scene)
{
    // Entries without art are kept as null, so whoever reads the list must test each one.
    std::vector<const SceneObject*> arts;
    for (const auto* control : scene.AllBelow<ArtControlUpgradable>()) {
        for (const auto& look : control->UpgradableItemLevelArts)
            arts.push_back(look.Art.Get());
    }
    for (const auto* control : scene.AllBelow<ArtControlDevZoneState>()) {
        for (const auto* list : {&control->BeforeBuildArts, &control->BuiltArts, &control->UpgradingArts,
                 &control->CanBuildArts, &control->CannotBuildArts, &control->CanUpgradeArts}) {
            for (const auto& art : *list)
                arts.push_back(art.Get());
        }
    }
    return arts;
}

// Holds references alone, so the build and both scenes must outlive it. CheckMaps makes one for
// each map and drops it after Run.
struct MapCheck {
    ContentBuild& Build;
    int MapId;
    const SceneObject& RuntimeScene;
    const SceneObject& ArtScene;

    void Run() const;

private:
    void CheckRowsHaveObjects() const;
    void CheckZones() const;
    void CheckOwners() const;
    void CheckPoints() const;
    void CheckLayers() const;
    void CheckCamera() const;
    void CheckFlipBooks() const;

    void Require(bool holds, const SceneObject& object, std::string_view why) const;
};

void MapCheck::Run() const
{
    CheckRowsHaveObjects();
    CheckZones();
    CheckOwners();
    CheckPoints();
    CheckLayers();
    CheckCamera();
    CheckFlipBooks();
}

// The runtime scene loads first.
void MapCheck::CheckFlipBooks() const
{
    // Carried over from the runtime scene to the art scene. A manager in the runtime scene
    // therefore serves the books of both, while one in the art scene comes too late for books in
    // the runtime scene.
    bool hasManager = false;
    for (const SceneObject* scene : {&RuntimeScene, &ArtScene}) {
        hasManager |= !scene->AllBelow<FlipBookManager>().empty();
        for (const FlipBook* book : scene->AllBelow<FlipBook>())
            Require(hasManager, book->Object(), "its FlipBookManager loads later, or not at all");
    }
}

void MapCheck::Require(bool holds, const SceneObject& object, std::string_view why) const
{
    if (!holds)
        Build.Refuse("scenes/" + object.Path(), why);
}

void MapCheck::CheckRowsHaveObjects() const
{
    struct Count {
        int Rows = 0, Objects = 0;
    };
    // Looking up a key creates it with zeros, so an id known to just the table or just the scene
    // gets an entry too. The kind is part of the key because a zone and a facility may have the
    // same number.
    std::map<std::pair<std::string_view, int>, Count> counts;

    const cfg::Tables& tables = TableManager::Tables();
    // Adds 1 for a row of this map and 0 for a row of another.
    for (const auto& row : tables.TbDevZone.DataList())
        counts[{"zone", row.Id}].Rows += row.Level == MapId;
    for (const auto& row : tables.TbFacility.DataList())
        counts[{"facility", row.Id}].Rows += row.DevZone_Ref->Level == MapId;
    for (const DevZone* zone : RuntimeScene.AllBelow<DevZone>())
        ++counts[{"zone", zone->DevZoneId}].Objects;
    for (const Facility* facility : RuntimeScene.AllBelow<Facility>())
        ++counts[{"facility", facility->FacilityId}].Objects;

    for (const auto& [id, count] : counts) {
        // Catches both directions: a row without its object (0 for 1), an object placed twice (2
        // for 1), and an object whose row is missing or belongs to another map (1 for 0). Rows of
        // other maps stand at 0 for 0 and pass.
        Require(count.Rows == count.Objects, RuntimeScene,
            fmt::format(
                "{} {} has {} objects for {} rows of this map", id.first, id.second, count.Objects, count.Rows));
    }
}

void MapCheck::CheckZones() const
{
    for (const DevZone* zone : RuntimeScene.AllBelow<DevZone>()) {
        const SceneObject& object = zone->Object();
        Require(object.Get<BoxShape>() && object.Layer() == Layers::Sim, object,
            "needs a BoxShape on layer \"Sim\" to be tapped");

        const SceneObject* position = object.Child(DevZone::PositionChildName);
        Require(position, object, fmt::format("needs a child \"{}\"", DevZone::PositionChildName));
        // A missing child has been refused just above; this guard keeps it from being read.
        if (position)
            Require(!position->FirstBelow<Facility>(), *position, "facilities must stand beside this, not below it");
        // A sign is optional, but one that is there must carry the id of its zone.
        if (const auto* sign = object.FirstBelow<DevZoneNameCanvas>())
            Require(sign->bindDevZoneId == zone->DevZoneId, sign->Object(), "must name the zone on which it stands");
    }
}

void MapCheck::CheckOwners() const
{
    // The same rules hold for the position child of a zone and for a facility, so both loops below
    // use this.
    const auto check = [this](const SceneObject& content) {
        Require(IsActiveInFile(content), content, "must be active");

        const auto* box = content.FirstBelow<SimMainCameraFocusBox>();
        const auto presets = std::ssize(SimConfig::Instance().CameraFocusBoxSizeList);
        Require(box, content, "needs a focus box");
        // The index counts just when the box uses a preset. With 3 presets it may be 0 to 2.
        if (box && box->UsePreset)
            Require(box->BoxSizePresetIndex >= 0 && box->BoxSizePresetIndex < presets, box->Object(),
                "BoxSizePresetIndex names no preset");
    };

    for (const DevZone* zone : RuntimeScene.AllBelow<DevZone>()) {
        // A zone without this child is passed over here, because CheckZones refuses it.
        if (const SceneObject* position = zone->Object().Child(DevZone::PositionChildName))
            check(*position);
    }
    for (const Facility* facility : RuntimeScene.AllBelow<Facility>())
        check(facility->Object());
}

void MapCheck::CheckPoints() const
{
    const std::vector<const SceneObject*> arts = SwitchedArtOf(RuntimeScene);
    for (const InteractionPoint* point : RuntimeScene.AllBelow<InteractionPoint>()) {
        const SceneObject& object = point->Object();
        Require(IsActiveInFile(object), object, "must be active");
        // Points below art that is hidden at the time of counting would be missed for good, so no
        // switched art may stand anywhere above a point. Null entries of the list are skipped.
        Require(std::ranges::none_of(arts, [&](const SceneObject* art) { return art && object.IsBelow(*art); }), object,
            "lies below art that is switched, but points are counted only once");
    }
}

void MapCheck::CheckLayers() const
{
    // Both scenes are searched, so a renderer on the wrong layer is found in the art scene too.
    for (const SceneObject* scene : {&RuntimeScene, &ArtScene}) {
        for (const Renderer* renderer : scene->AllBelow<Renderer>())
            Require(
                renderer->Object().Layer() == Layers::Sim, renderer->Object(), "must be on layer \"Sim\" to be seen");
    }
}

void MapCheck::CheckCamera() const
{
    const auto* camera = RuntimeScene.FirstBelow<SimMainCamera>();
    const auto* view = camera ? camera->Object().Get<VirtualCamera>() : nullptr;
    Require(view, RuntimeScene, "needs a SimMainCamera with its VirtualCamera");
    // Everything below reads the view and its camera; a view also proves that the camera exists.
    if (!view)
        return;

    const SceneObject& object = camera->Object();
    const float size = view->Lens.OrthographicSize;
    // Both ends of the zoom range are allowed as a start.
    Require(size >= camera->sizeMinMax.x && size <= camera->sizeMinMax.y, object, "starts outside its zoom range");

    // Follows the camera's line of sight to the level plane at groundHeight. From (0, 10, 0),
    // looking equally down and along z, with the ground at 0, it meets (0, 0, 10).
    const auto lookedAt = Ray{object.Position(), object.Forward()}.OnPlane({0, camera->groundHeight, 0}, {0, 1, 0});
    const auto* boundary = object.Get<GroundBounds>();
    // The point looked at must be inside the boundary, not the camera itself. Without a boundary
    // any point will do, but a line of sight that never meets the ground is refused.
    Require(lookedAt && (!boundary || boundary->ClosestTo(*lookedAt).WasInside), object, "starts outside its boundary");
}

} // namespace

void CheckMaps(ContentBuild& build)
{
    const SimConfig& config = SimConfig::Instance();
    for (const auto& map : TableManager::Tables().TbSimLevel.DataList()) {
        // Reports a missing scene under its own address, so the map can be skipped below without a
        // further message.
        const auto sceneOf = [&](const std::string& prefix) {
            const std::string address = fmt::format("scenes/{}{}", prefix, map.Id);
            if (!build.HasAsset(address))
                build.Refuse(address, "is missing");
            return build.Tree(address);
        };
        const SceneObject* runtime = sceneOf(config.SimRuntimeLevelPrefix);
        const SceneObject* art = sceneOf(config.SimArtLevelPrefix);
        // MapCheck holds references to both scenes, so it runs only when both trees are there.
        if (runtime && art)
            MapCheck{build, map.Id, *runtime, *art}.Run();
    }
}

} // namespace Content
