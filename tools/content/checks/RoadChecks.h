#pragma once

namespace Platform {
class SceneObject;
}

namespace Content {

class ContentBuild;

/// That every vehicle of a map finds its way, and has left its bay before the next one is due.
void CheckRoads(ContentBuild& build, int mapId, const Platform::SceneObject& scene);

} // namespace Content
