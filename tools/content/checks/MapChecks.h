#pragma once

#include <functional>
#include <string_view>

namespace Platform {
class SceneObject;
}

namespace Content {

class ContentBuild;

/// What the game takes for granted about the two scenes of a map: that they match its rows in the tables, that zones
/// and facilities are laid out as their components expect, and that the camera can show it all.
struct MapCheck {
    int MapId;
    const Platform::SceneObject& RuntimeScene;
    const Platform::SceneObject& ArtScene;
    std::function<void(std::string_view where, std::string_view why)> OnBreach;

    void Run() const;

private:
    void CheckRowsHaveObjects() const;
    void CheckZones() const;
    void CheckOwners() const;
    void CheckPoints() const;
    void CheckLayers() const;
    void CheckCamera() const;

    void Require(bool holds, const Platform::SceneObject& object, std::string_view why) const;
};

/// Checks every map of the tables.
void CheckMaps(ContentBuild& build);

} // namespace Content
