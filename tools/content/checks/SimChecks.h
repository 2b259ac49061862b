#pragma once

namespace Content {

class ContentBuild;

/// The values without which the airport earns nothing, and that every map's tables, settings and scene agree.
void CheckSimulation(ContentBuild& build);

} // namespace Content
